using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Something went wrong on the server, and it has made up for it with diamonds.</summary>
public sealed class ApologyPop : PopBase
{
    [Wired] Label diaText;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        diaText.Text = $"{MyUtil.numberFormat(ServerAccessManager.Instance.ApologyDiaCount)} {GAME_DEF.ITEM_COUNT}";
        base.Open(willCloseCallback, didCloseCallback);
    }
}

/// <summary>What the island's meeting has decided: two things, of which the second is still being talked over.</summary>
public sealed class NewsProjectPop : PopBase
{
    public enum BtnState { Close = 1, News1, Twitter = 4 }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UserData.Instance.systemData.ShowNewProjectPop();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, (int)BtnState.News1, (int)BtnState.Twitter);
}

/// <summary>The first of the two: the fan shop.</summary>
public sealed class NewProject1Pop : PopBase
{
    public enum BtnState { Close = 1, FanShop, Sns = 4 }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UserData.Instance.systemData.ShowNewProject1();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, (int)BtnState.Sns, (int)BtnState.FanShop);
}

/// <summary>A purchase whose answer was lost has been settled at the login.</summary>
public sealed class LateDeliveryPop : PopBase;
