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
    const string ChangedText =
        "セーブデータに、こわれた\nところがあります。\n<size=80%>つづきからあそべますが、何かが\nなくなっているかもしれません。\nいまのファイルも、\n";
    const string KeptText = "\nという名前でのこします。</size>";
    const string EarlierText =
        "前のバージョンのセーブデータが\nこわれています。\n<size=80%>つづけると、読めるところだけを\n引きつぎます。読めなければ、\nはじめからになります。\nもとのファイルは、そのままのこります。</size>";

    Pops? pops;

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
            if (button == SaveTroublePop.BtnGoOn) GoOn();
            else App.Quit();
        }
    }

    void Ask()
    {
        var pop = pops!.Get<SaveTroublePop>();
        string kept = Path.GetFileName(SaveStart.AsidePath());
        switch (MainEngine.Instance.Trouble)
        {
            case SaveTrouble.Disk: pop.SetTexts(DiskText, "もう一度"); break;
            case SaveTrouble.Changed: pop.SetTexts(ChangedText + kept + KeptText, "つづける"); break;
            case SaveTrouble.Earlier: pop.SetTexts(EarlierText, "つづける"); break;
            default: pop.SetTexts(DamagedText + kept + KeptText, "タイトルへ"); break;
        }
        pop.Open();
    }

    static void GoOn() => MainEngine.Instance.Begin(SaveStart.GoOn(MainEngine.Instance.Trouble));
}

public sealed class SaveTroublePop : PopBase
{
    public const int BtnGoOn = 2;

    [Wired] Label message;

    public void SetTexts(string text, string goOn)
    {
        message.Text = text;
        buttons[1].All<Label>()[0].Text = goOn;
    }

    protected override void Init() => SetButtons(BtnClose, BtnGoOn);
}
