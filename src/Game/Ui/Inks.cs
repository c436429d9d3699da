using Engine;

namespace Game.Ui;

/// <summary>Colours that mean the same in every window.</summary>
public static class Inks
{
    /// <summary>The colour of an amount that is too small.</summary>
    public const string Alarm = "#C9453B";

    /// <summary>The colour of silhouettes, for what the player does not know yet.</summary>
    public static readonly Color Shape = Color.Parse("#1E140040");

    /// <summary>The colour of an amount that is held or asked for.</summary>
    public static Color Amount(bool isEnough) => Color.Parse(isEnough ? GAME_DEF.DEFAULT_BLUE : Alarm);

    public static Color Picture(bool isKnown) => isKnown ? Color.White : Shape;
}
