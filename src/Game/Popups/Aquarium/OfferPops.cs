using System.Globalization;
using Engine;
using Game.Save;

namespace Game.Popups.Aquarium;

/// <summary>Offers another pond.</summary>
public sealed class AquaReleasePop : OfferPop
{
    [Wired] Label ikesuName, ikesuNum, fishNum;

    /// <summary>The offer was opened from the window that chooses a pond for moving fish.</summary>
    public bool isList { get; private set; }

    public void SetInitData(int slot, bool fromList)
    {
        isList = fromList;
        ikesuName.Text = $"いけす{slot + 1}";
        ikesuNum.Text = (slot + 1).ToString("D2", CultureInfo.InvariantCulture);
        fishNum.Text = GAME_DEF.GetFractionText(0, UserAquaData.AQUA_SIZE);
    }
}

/// <summary>Offers a snack, with which the fish of a pond grow for half a day.</summary>
public sealed class IkesuOyatuPop : OfferPop;
