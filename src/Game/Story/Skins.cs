namespace Game.Story;

/// <summary>What islanders wear in the scenes of more than one script.</summary>
static class Skins
{
    public const string KenWithoutGlasses = "ken02_", KalInDress = "caryu02_";

    /// <summary>Everyday clothes, where a script has to name them.</summary>
    public const string Umi = "umi01_", Tetra = "tetra01_";

    public const string UmiOnBeach = "umi02_", PodOnBeach = "pod02_";

    /// <summary>The black suit of Sio's house, for an angler who keeps his own face and hair.</summary>
    public static string BlackSuit(int npc) => $"{npc}:kuro01_";
}
