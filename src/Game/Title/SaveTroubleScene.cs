using System.Globalization;
using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Title;

/// <summary>Comes in place of the title when the save cannot be loaded. Nothing happens to the file before the player has chosen.</summary>
public sealed class SaveTroubleScene : SceneTemplate
{
    const string DiskText = "セーブデータをひらけません。\nディスクの空きと、書きこめるか\nどうかを、たしかめてください。";
    const string DamagedText =
        "セーブデータがこわれていて、\n読みこめません。\n<size=80%>タイトルから、はじめからあそぶか、\nバックアップを引きつげます。\nいまのファイルは消さずに、\n";
    const string BackupText =
        "セーブデータがこわれていて、\n読みこめません。\n<size=80%>でも、{0}の\nバックアップがあります。\nそこから、つづきをあそべます。\nいまのファイルは消さずに、\n";
    const string ChangedText =
        "セーブデータに、こわれた\nところがあります。\n<size=80%>つづきからあそべますが、何かが\nなくなっているかもしれません。\nいまのファイルも、\n";
    const string KeptText = "\nという名前でのこします。</size>";
    const string EarlierText =
        "前のバージョンのセーブデータが\nこわれています。\n<size=80%>つづけると、読めるところだけを\n引きつぎます。読めなければ、\nはじめからになります。\nもとのファイルは、そのままのこります。</size>";

    Pops? pops;

    /// <summary>What the built-in server has in place of a damaged save.</summary>
    (byte[] File, BackupSummary Summary)? backup;

    public override void _start()
    {
        pops = new(popLayer);
        Ask();
    }

    protected override void Step()
    {
        if (pops is null) return;
        foreach (var (_, button) in pops.TakePressed())
        {
            if (button == SaveTroublePop.BtnGoOn && backup is { } whole) TakeBackup(whole.File);
            else if (button is SaveTroublePop.BtnGoOn or SaveTroublePop.BtnAnew) GoOn();
            else App.Quit();
        }
    }

    void Ask()
    {
        var pop = pops!.Get<SaveTroublePop>();
        var trouble = MainEngine.Instance.Trouble;
        try { backup = trouble is SaveTrouble.Damaged ? SaveRestore.FindNewest(BuiltInServer.Backups()) : null; }
        catch (Exception e) when (SaveRestore.IsFileTrouble(e))
        {
            // Nobody should begin anew because a full disk hides his backup.
            Log.Warn($"the backups cannot be looked at: {e.Message}");
            trouble = MainEngine.Instance.Trouble = SaveTrouble.Disk;
        }
        string kept = Path.GetFileName(SaveStart.AsidePath());
        switch (trouble)
        {
            case SaveTrouble.Disk: pop.SetTexts(DiskText, "もう一度"); break;
            case SaveTrouble.Changed: pop.SetTexts(ChangedText + kept + KeptText, "つづける"); break;
            case SaveTrouble.Earlier: pop.SetTexts(EarlierText, "つづける"); break;
            case var _ when backup is { } whole:
                pop.SetTexts(string.Format(CultureInfo.InvariantCulture, BackupText, Day(whole.Summary.SavedAt)) + kept + KeptText, "つづきから");
                break;
            default: pop.SetTexts(DamagedText + kept + KeptText, "タイトルへ"); break;
        }
        pop.OfferChoice(backup is not null);
        pop.Open();
    }

    /// <summary>A backup's date as players write it.</summary>
    static string Day(string savedAt) =>
        DateTime.TryParse(savedAt, CultureInfo.InvariantCulture, out var time) ? time.ToString("yyyy年M月d日 H:mm", CultureInfo.InvariantCulture) : "前";

    static void TakeBackup(byte[] file) => MainEngine.Instance.Begin(SaveRestore.ReplaceDamaged(file) ? SaveTrouble.None : SaveTrouble.Disk);

    static void GoOn() => MainEngine.Instance.Begin(SaveStart.GoOn(MainEngine.Instance.Trouble));
}

public sealed class SaveTroublePop : PopBase
{
    public const int BtnAnew = 2, BtnGoOn = 3;

    /// <summary>How wide the buttons are when there are three.</summary>
    static readonly float[] narrow = [112, 176, 176];

    [Wired] Label message;

    public void SetTexts(string text, string goOn)
    {
        message.Text = text;
        buttons[2].All<Label>()[0].Text = goOn;
    }

    /// <summary>Lets the player begin anew instead of going on.</summary>
    public void OfferChoice(bool isOffered)
    {
        buttons[1].Active = isOffered;
        if (!isOffered) return;
        foreach (var (button, width) in buttons.Zip(narrow)) button.Size = button.Size with { X = width };
    }

    protected override void Init() => SetButtons(BtnClose, BtnAnew, BtnGoOn);
}
