using System.Globalization;
using Engine;
using Game.Save;

namespace Game.Popups.Aquarium;

/// <summary>Another pond.</summary>
public sealed class AquaReleasePop : OfferPop
{
    [Wired] Label ikesuName, ikesuNum, fishNum;

    /// <summary>It was asked for where one chooses a pond for fish that move.</summary>
    public bool isList { get; private set; }

    public void SetInitData(int slot, bool fromList)
    {
        isList = fromList;
        ikesuName.Text = $"いけす{slot + 1}";
        ikesuNum.Text = (slot + 1).ToString("D2", CultureInfo.InvariantCulture);
        fishNum.Text = GAME_DEF.GetFractionText(0, UserAquaData.AQUA_SIZE);
    }
}

/// <summary>A snack: the fish of a pond grow for half a day.</summary>
public sealed class IkesuOyatuPop : OfferPop;
