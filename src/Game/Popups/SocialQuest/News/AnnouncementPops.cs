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

/// <summary>The first of two announcements of new things: the fan shop.</summary>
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

/// <summary>The island's card for the new year, which the player may send on.</summary>
public sealed class NewYearPop : PopBase
{
    public const int BtnShare = 2;

    [Wired] Label shareText;

    public static string GetShareText() => SharePop.WithoutOwnLinks($"新年もなみのこ島＋をプレイしよう！\nDLはこちら → {MyUtil.DownloadLink}{SharePop.ShareTag}");

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UserData.Instance.systemData.ShowNewYearCard();
        shareText.Text = GetShareText();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnShare);
}

/// <summary>What a new version has brought.</summary>
public sealed class UpdatePop : PopBase
{
    public const int BtnSns = 2;

    protected override void Init() => SetButtons(BtnClose, BtnSns);
}

/// <summary>A furniture maker from over the sea has filled two capsule machines. Either of his two windows counts as having heard of it.</summary>
public abstract class FuwamoNewsPop : PopBase
{
    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UserData.Instance.systemData.ShowFuwamoNewsPop();
        base.Open(willCloseCallback, didCloseCallback);
    }
}

/// <summary>The long form of the furniture maker's news, which leads to his page.</summary>
public sealed class FuwamonPop : FuwamoNewsPop
{
    public enum BtnState { Close = 1, Sns }

    protected override void Init() => SetButtons(BtnClose, (int)BtnState.Sns);
}

/// <summary>The short form of the furniture maker's news.</summary>
public sealed class FuwamoCollabPop : FuwamoNewsPop;

/// <summary>A purchase whose answer was lost has been settled at the login.</summary>
public sealed class LateDeliveryPop : PopBase;
