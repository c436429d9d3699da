namespace Game.Story;

/// <summary>What islanders wear in the scenes of more than one script.</summary>
static class Skins
{
    public const string KenWithoutGlasses = "ken02_", BlackSuit = "kuro01_";
}
