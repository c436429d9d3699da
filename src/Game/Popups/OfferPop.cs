using Engine;
using Game.Battle;
using Game.Ui;

namespace Game.Popups;

/// <summary>Offers something for watching a notice, or for a ticket that skips it.</summary>
public abstract class OfferPop : PopBase
{
    public const int BtnWatch = 2, BtnSkip = 3;

    [Wired] AdSkipObj adSkip;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        adSkip.Refresh();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Any button that the layout lists after the offer's three closes the window too.</summary>
    protected override void Init() => SetButtons([BtnClose, BtnWatch, BtnSkip, .. buttons.Skip(3).Select(_ => BtnClose)]);
}

/// <summary>A treasure box of the map. It opens once.</summary>
public sealed class BoxPop : OfferPop;
