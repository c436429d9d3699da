using System.Globalization;
using Engine;
using Game.Save;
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
    const string ChoiceText =
        "セーブデータに、こわれた\nところがあります。\n<size=80%>つづけると、何かがなくなって\nいるかもしれません。\n\n"
        + "つづける：{0}\nバックアップ：{1}の\n{2}\n\nどちらでも、いまのファイルを\n";
    const string KeptText = "\nという名前でのこします。</size>";
    const string EarlierText =
        "前のバージョンのセーブデータが\nこわれています。\n<size=80%>つづけると、読めるところだけを\n引きつぎます。読めなければ、\nはじめからになります。\nもとのファイルは、そのままのこります。</size>";

    Pops? pops;

    /// <summary>What the built-in server has in place of a damaged save, and the button that takes it.</summary>
    (byte[] File, BackupSummary Summary)? backup;
    int backupButton;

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
            if (button == PopBase.BtnClose) App.Quit();
            else if (button == backupButton && backup is { } whole) TakeBackup(whole.File);
            else GoOn();
        }
    }

    void Ask()
    {
        var pop = pops!.Get<SaveTroublePop>();
        var trouble = MainEngine.Instance.Trouble;
        backup = null;
        try { backup = SaveStart.FindBackup(trouble); }
        catch (Exception e) when (SaveRestore.IsFileTrouble(e))
        {
            // Nobody should begin anew, or go on with less, because a full disk hides his backup.
            Log.Warn($"the backups cannot be looked at: {e.Message}");
            trouble = MainEngine.Instance.Trouble = SaveTrouble.Disk;
        }
        string kept = Path.GetFileName(SaveStart.AsidePath());
        string? other = null;
        backupButton = SaveTroublePop.BtnGoOn;
        switch (trouble)
        {
            case SaveTrouble.Disk: pop.SetTexts(DiskText, "もう一度"); break;
            case SaveTrouble.Changed when backup is { } whole:
                var (lv, coins) = SaveStart.Left;
                pop.SetTexts(string.Format(CultureInfo.InvariantCulture, ChoiceText, Stand(lv, coins), Day(whole.Summary.SavedAt),
                    Stand(whole.Summary.Lv, whole.Summary.Coins)) + kept + KeptText, "つづける");
                (backupButton, other) = (SaveTroublePop.BtnOther, "バックアップ");
                break;
            case SaveTrouble.Changed: pop.SetTexts(ChangedText + kept + KeptText, "つづける"); break;
            case SaveTrouble.Earlier: pop.SetTexts(EarlierText, "つづける"); break;
            case var _ when backup is { } whole:
                pop.SetTexts(string.Format(CultureInfo.InvariantCulture, BackupText, Day(whole.Summary.SavedAt)) + kept + KeptText, "つづきから");
                other = "はじめから";
                break;
            default: pop.SetTexts(DamagedText + kept + KeptText, "タイトルへ"); break;
        }
        pop.Offer(other);
        pop.Open();
    }

    /// <summary>A backup's date as players write it.</summary>
    static string Day(string savedAt) =>
        DateTime.TryParse(savedAt, CultureInfo.InvariantCulture, out var time) ? time.ToString("yyyy年M月d日 H:mm", CultureInfo.InvariantCulture) : "前";

    /// <summary>What a player has who goes on from there, so that he can choose.</summary>
    static string Stand(int lv, int coins) => string.Format(CultureInfo.InvariantCulture, "レベル{0}・{1:N0}コイン", lv, coins);

    static void TakeBackup(byte[] file) => MainEngine.Instance.Begin(SaveRestore.ReplaceDamaged(file) ? SaveTrouble.None : SaveTrouble.Disk);

    static void GoOn() => MainEngine.Instance.Begin(SaveStart.GoOn(MainEngine.Instance.Trouble));
}

public sealed class SaveTroublePop : PopBase
{
    public const int BtnOther = 2, BtnGoOn = 3;

    /// <summary>How wide the buttons are when there are three.</summary>
    static readonly float[] narrow = [112, 176, 176];

    [Wired] Label message;

    public void SetTexts(string text, string goOn)
    {
        message.Text = text;
        buttons[2].All<Label>()[0].Text = goOn;
    }

    /// <summary>Offers the player another way than going on; null: there is none.</summary>
    public void Offer(string? other)
    {
        buttons[1].Active = other is not null;
        if (other is null) return;
        buttons[1].All<Label>()[0].Text = other;
        foreach (var (button, width) in buttons.Zip(narrow)) button.Size = button.Size with { X = width };
    }

    protected override void Init() => SetButtons(BtnClose, BtnOther, BtnGoOn);
}
