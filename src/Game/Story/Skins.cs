namespace Game.Story;

/// <summary>What islanders wear in the scenes of more than one script.</summary>
static class Skins
{
    public const string KenWithoutGlasses = "ken02_";

    /// <summary>Several anglers change into it, and each keeps face and hair.</summary>
    public static string BlackSuit(int npc) => $"{npc}:kuro01_";
}
