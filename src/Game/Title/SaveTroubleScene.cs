using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Title;

/// <summary>Comes in place of the title when the save cannot be loaded. Nothing happens to the file before the player has chosen.</summary>
public sealed class SaveTroubleScene : SceneTemplate
{
    const string DiskText = "セーブデータをひらけません。\nディスクの空きと、書きこめるか\nどうかを、たしかめてください。";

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
        if (MainEngine.Instance.Trouble is SaveTrouble.Disk) pop.SetTexts(DiskText, "もう一度");
        else pop.SetTexts(DamagedText(), "タイトルへ");
        pop.Open();
    }

    static string DamagedText() =>
        "セーブデータがこわれていて、\n読みこめません。\n<size=80%>タイトルから、はじめからあそぶか、\nバックアップを引きつげます。\n"
        + $"いまのファイルは消さずに、\n{Path.GetFileName(SaveStart.AsidePath())}\nという名前でのこします。</size>";

    void GoOn()
    {
        var engine = MainEngine.Instance;
        engine.Begin(engine.Trouble is SaveTrouble.Damaged ? SaveStart.SetAsideAndOpen() : SaveStart.Open());
    }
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
