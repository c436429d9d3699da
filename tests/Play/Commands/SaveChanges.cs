using System.Globalization;
using System.Text;
using Engine;
using Game.MasterData;
using Game.Save;

namespace Play;

/// <summary>Commands that change the save.</summary>
static class SaveChanges
{
    /// <summary>The save has been changed behind the back of the stores, which may know it otherwise until the next start.</summary>
    public static bool HasSetKeys { get; private set; }

    /// <summary>Nobody can tell what the next life finds.</summary>
    public static bool HasDamagedSave { get; private set; }

    /// <summary>The story has been changed without its scenes, and the map knows nothing of it until the next start.</summary>
    public static bool HasSetStage { get; set; }

    /// <summary>
    /// "set KEY VALUE" changes the save, as the same kind of value that it holds; "set event ID STATE" where the story
    /// stands, "set event 10000-10102 STATE" for all events in a row.
    /// </summary>
    public static Doing Set(Line line)
    {
        HasSetStage |= line[0] is "event" or "quest";
        if (line[0] == "event")
        {
            var state = Enum.Parse<UserEventData.EventState>(line[2], ignoreCase: true);
            var (first, last) = line.Range(1);
            foreach (int id in GameMasterData.Instance.eventData.GetEventIDList())
                if (id >= first && id <= last) UserData.Instance.eventData.ResetEventState(id, state);
            yield break;
        }
        if (line[0] == "quest")
        {
            UserData.Instance.questData.SetQuestState((int)line.Float(1), Enum.Parse<UserQuestData.QuestState>(line[2], ignoreCase: true));
            yield break;
        }
        string key = line[0], text = line.Rest(1);
        var area = MySqlLiteManager.Areas.FirstOrDefault(a => a.data.ContainsKey(key)) ?? MySqlLiteManager.so;
        area.data[key] = area.data[key] switch
        {
            null => int.TryParse(text, CultureInfo.InvariantCulture, out int n) ? n : text,
            var old => Convert.ChangeType(text, old.GetType(), CultureInfo.InvariantCulture),
        };
        area.flush();
        HasSetKeys = true;
        yield break;
    }

    /// <summary>"achieve COUNTER COUNT": adds to a counter of achievements.</summary>
    public static Doing Achieve(Line line)
    {
        UserData.Instance.achieveData.AddAchieveCount(Enum.Parse<AchieveType>(line[0]), (int)line.Float(1));
        yield break;
    }

    /// <summary>"give ID COUNT", "give all COUNT": items; "give diamonds": three hundred, from the server; "give fortune": three thousand.</summary>
    public static Doing Give(Line line)
    {
        var user = UserData.Instance;
        if (line.IsNumber(0) && line.Float(1) < 0) user.itemData.RemoveItem((int)line.Float(0), -(int)line.Float(1));
        else if (line.IsNumber(0)) user.itemData.AddItem((int)line.Float(0), (int)line.Float(1));
        else if (line[0] == "all") foreach (int id in GameMasterData.Instance.itemData.Records.Keys) user.itemData.AddItem(id, (int)line.Float(1));
        else if (line[0] == "fortune") user.mainData.AddDia(Game.MasterData.DiaAdd.ZukanCompReward, null);
        else user.mainData.AddDia(Game.MasterData.DiaAdd.ScenarioReward, "1");
        yield return null;
    }

    /// <summary>"stock POND KIND SIZE" puts a fish into a pond, from 0 on. Ponds open as they are needed.</summary>
    public static Doing Stock(Line line)
    {
        Stock((int)line.Float(0), (int)line.Float(1), line.Float(2));
        yield break;
    }

    public static void Stock(int pond, int kind, float size)
    {
        var user = UserData.Instance;
        while (user.aquaData.GetAquaSize() <= pond) user.aquaData.AddAqua();
        if (!user.aquaData.AddAquaState(user.fishItemData.AddFishItem(kind, size), pond)) throw new PlayFailed("there is no room for it");
    }

    /// <summary>book FIRST-LAST [small] [large]: these fish have been caught, at a middle size or at the ends of theirs.</summary>
    public static Doing Book(Line line)
    {
        var (first, last) = line.Range(0);
        foreach (var fish in GameMasterData.Instance.fishData.GetFishDataList().Where(fish => fish.id >= first && fish.id <= last))
        {
            if (line.Count == 1) UserData.Instance.fishData.SetFishState(fish.id, (fish.sizeMin + fish.sizeMax) / 2);
            for (int i = 1; i < line.Count; i++) UserData.Instance.fishData.SetFishState(fish.id, line[i] == "small" ? fish.sizeMin : fish.sizeMax);
        }
        yield break;
    }

    /// <summary>points COUNT: for the season's event.</summary>
    public static Doing Points(Line line)
    {
        UserData.Instance.seasonalData.AddSeasonalPoint(GameMasterData.Instance.seasonalEventData.currentEventID, (int)line.Float(0));
        GameObject.First<Game.World.GameManager>()!.CheckSeasonEvent();
        yield break;
    }

    /// <summary>
    /// damage FILE [SECTOR | TEXT]: a file in the data folder loses 512 bytes, at its beginning or in another sector; a text stands for the sector
    /// that holds it last. A restart should follow.
    /// </summary>
    public static Doing Damage(Line line)
    {
        const int sector = 512;
        string path = Path.Combine(App.DataFolder, line[0]);
        int lost = line.Count < 2 ? 0 : line.IsNumber(1) ? (int)line.Float(1)
            : MySqlLiteManager.ReadDBFile(path).AsSpan().LastIndexOf(Encoding.UTF8.GetBytes(line[1])) / sector;
        using var file = File.Open(path, FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        file.Position = lost * sector;
        file.Write(new byte[sector]);
        HasSetKeys = true;
        HasDamagedSave |= file.Name == MySqlLiteManager.LivePath;
        yield break;
    }
}
