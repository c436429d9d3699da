using System.Globalization;
using System.Text.Json;
using Engine;
using Game.Save;
using Protocol;

namespace Game.Server;

/// <summary>The notices that this device has received, and which of them were opened and whose gifts were taken.</summary>
sealed class InfoData
{
    const string LOG_TAG = "[ServerAccessManager.InfoData]:";
    const string OpenedKey = "AppServer.OpenedMessageNoList", ReceivedKey = "AppServer.ReceivedDiaMessageNoList";

    MySQL? so;

    /// <summary>The newest notice received, for everybody and for this player; the server sends what is newer.</summary>
    public int InfoAllLastNo { get; private set; }
    public int InfoOnlyLastNo { get; private set; }

    public int InfoAllNum { get; private set; }
    public int InfoOnlyNum { get; private set; }

    public int UnopenedMessageNum { get; private set; }

    /// <summary>The notices, the highest number first.</summary>
    public List<InfoMessage> Messages { get; private set; } = [];

    public List<int> OpenedMessageNoList { get; private set; } = [];
    public List<int> ReceivedDiaMessageNoList { get; private set; } = [];

    public bool IsAttached => so is not null;

    static string Folder => Path.Combine(App.DataFolder, "Messages");
    public static string SavePath => Path.Combine(Folder, "received.json");

    /// <summary>Makes the server send all notices again: a save from another computer comes without them.</summary>
    public static void AskForAllAgain(MySQL so) => (so.data["AppServer.InfoAllLastNo"], so.data["AppServer.InfoOnlyLastNo"]) = (0, 0);

    public void Detach() => so = null;

    public void Initialize(MySQL so)
    {
        this.so = so;
        (InfoAllLastNo, InfoAllNum) = (Counter("InfoAllLastNo"), Counter("InfoAllNum"));
        (InfoOnlyLastNo, InfoOnlyNum) = (Counter("InfoOnlyLastNo"), Counter("InfoOnlyNum"));
        (OpenedMessageNoList, ReceivedDiaMessageNoList) = (Numbers(OpenedKey), Numbers(ReceivedKey));
        Messages = [];
        LoadReceivedMessage();
        if (Messages.Count == 0) Messages.Add(InfoMessage.Campaign(this));
        RefreshMessagesStatus();
    }

    /// <summary>Takes in an answer: a notice that comes again replaces the old one.</summary>
    public void UpdateFromJson(JsonElement answer)
    {
        (InfoAllLastNo, InfoAllNum) = (answer.Int("info_all_last_no"), answer.Int("info_all_num"));
        (InfoOnlyLastNo, InfoOnlyNum) = (answer.Int("info_only_last_no"), answer.Int("info_only_num"));
        var received = answer.GetProperty("info") is { ValueKind: JsonValueKind.Array } info
            ? info.EnumerateArray().Select(item => InfoMessage.Create(item, this)).ToList()
            : [];
        Messages.RemoveAll(IsFromAWrongDay);
        Take(received);
        RefreshMessagesStatus();
        if (!SaveReceivedMessage()) return;         // at the next start the server sends them again
        var data = so!.data;
        (data["AppServer.InfoAllLastNo"], data["AppServer.InfoAllNum"]) = (InfoAllLastNo, InfoAllNum);
        (data["AppServer.InfoOnlyLastNo"], data["AppServer.InfoOnlyNum"]) = (InfoOnlyLastNo, InfoOnlyNum);
        UserData.SaveSoon();
    }

    public void RefreshMessagesStatus()
    {
        foreach (var message in Messages) message.RefreshStatus();
        UnopenedMessageNum = Messages.Count(message => !message.IsOpened);
    }

    /// <summary>Removes a notice that the server has withdrawn.</summary>
    public void DeleteMessage(int no)
    {
        if (Messages.Find(message => message.No == no) is { } message) Messages.Remove(message);
        RefreshMessagesStatus();
        SaveReceivedMessage();
        UserData.SaveSoon();
    }

    internal void MarkOpened(int no) => Mark(OpenedKey, OpenedMessageNoList = Numbers(OpenedKey), no);

    internal void MarkReceived(int no) => Mark(ReceivedKey, ReceivedDiaMessageNoList = Numbers(ReceivedKey), no);

    void Mark(string key, List<int> numbers, int no)
    {
        numbers.Add(no);
        so!.data[key] = MyUtil.ListToString(numbers);
        UserData.SaveSoon();
        RefreshMessagesStatus();
    }

    /// <summary>A notice that came while the clock was wrong. The server sends it again, news on their true day.</summary>
    static bool IsFromAWrongDay(InfoMessage message)
    {
        if (ServerClock.Now < ServerClock.Release) return message.No < 0;
        return message.No < 0
            || string.CompareOrdinal(message.Date, Day(ServerClock.Now.AddDays(2))) > 0         // a server far to the east is ahead
            || message is { Div: "all", No: > 0 } && string.CompareOrdinal(message.Date, Day(ServerClock.Release)) < 0;

        static string Day(DateTime time) => time.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    // Merges received notices into the list; of two with one number the newer stays.
    void Take(List<InfoMessage> received)
    {
        int before = Messages.Count;
        Messages = [.. received.AsEnumerable().Reverse().Concat(Messages).DistinctBy(message => message.No).OrderByDescending(message => message.No)];
        if (Messages.Count != before + received.Count)
            Log.Debug($"{LOG_TAG} SortAndFix() @ メッセージ数に変化あり。{before + received.Count} > {Messages.Count}");
    }

    void LoadReceivedMessage()
    {
        if (!File.Exists(SavePath))
        {
            Log.Debug($"{LOG_TAG} Not exists saved message files");
            return;
        }
        try
        {
            foreach (var item in JsonDocument.Parse(File.ReadAllBytes(SavePath)).RootElement.EnumerateArray()) Messages.Add(InfoMessage.Create(item, this));
        }
        catch (Exception e)
        {
            Log.Error($"{LOG_TAG} Received message load failed. {e}");
            InfoAllLastNo = InfoOnlyLastNo = 0;     // the server sends them all again, with gifts that nobody has taken yet
        }
    }

    /// <summary>Saves the received notices. False when they could not be written.</summary>
    bool SaveReceivedMessage()
    {
        try
        {
            Directory.CreateDirectory(Folder);
            // Written under another name and then moved, so that a crash leaves the old file whole.
            string beside = SavePath + ".new";
            File.WriteAllBytes(beside, JsonSerializer.SerializeToUtf8Bytes(Messages.Select(message => message.ToDictionary())));
            File.Move(beside, SavePath, overwrite: true);
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"{LOG_TAG} Received message save failed. {e}");
            return false;
        }
    }

    /// <summary>Numbers below 0 come from a clock that showed a day before the year 2000; the server knows none.</summary>
    int Counter(string name) => Math.Max(0, so!.data.Get($"AppServer.{name}", 0));

    List<int> Numbers(string key) => so!.data.Get(key, "") != "" ? SavedList.Ints(so.data, key) : [];
}
