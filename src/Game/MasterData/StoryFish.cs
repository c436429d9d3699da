namespace Game.MasterData;

/// <summary>The fish of the story that more than one class knows by id.</summary>
public static class StoryFish
{
    /// <summary>The opening: the very first catch, and the first lord.</summary>
    public const int First = 900, FirstLord = 902;

    public const int SmallFry = 904, Shy = 906, Undying = 909, Pixels = 936, Dancer = 947, RainbowGuardian = 961;

    /// <summary>Lords that are fought twice in a row, the second time under another id.</summary>
    public const int Coelacanth = 917, CoelacanthAgain = 918, Megalodon = 956, MegalodonAgain = 957;

    /// <summary>The last of the lords as it looks until it has been answered.</summary>
    public const int MegalodonDark = 959;
}
