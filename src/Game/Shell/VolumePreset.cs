namespace Game.Shell;

/// <summary>Effects that are played softer or louder than they are written.</summary>
static class VolumePreset
{
    static readonly (float Factor, string[] Names)[] presets =
    [
        (0.5f, [GAME_DEF.SE_36_RAIN, GAME_DEF.SE_50_ZISSEKI, GAME_DEF.SE_51_HANKO, GAME_DEF.SE_63_DEEP_SEA]),
        (0.6f, [GAME_DEF.SE_11_COIN]),
        (0.7f, [GAME_DEF.SE_13_CRACKER, GAME_DEF.SE_24_KIRA, GAME_DEF.SE_43_BUBBLE, GAME_DEF.SE_44_AURA, GAME_DEF.SE_47_BON,
            GAME_DEF.SE_55_GLASS, GAME_DEF.SE_56_UFO, GAME_DEF.SE_66_FRIEND, GAME_DEF.SE_86_HANABI, GAME_DEF.SE_110_alert]),
        (0.8f, [GAME_DEF.SE_1_BASHA, GAME_DEF.SE_40_MINING, GAME_DEF.SE_46_HATO, GAME_DEF.SE_53_SUMAPO, GAME_DEF.SE_59_TELEPHONE,
            GAME_DEF.SE_60_HORROR, GAME_DEF.SE_80_KAICHIKU2]),
        (1.5f, [GAME_DEF.SE_61_DOOR, GAME_DEF.SE_87_HANABI, GAME_DEF.SE_89_KEYBOARD]),
        (2.0f, [GAME_DEF.SE_52_SUMAPO, GAME_DEF.SE_97_SIGN]),
    ];

    /// <summary>Volume factors by the effect's name; 1 for effects that are not listed.</summary>
    public static Dictionary<string, float> Factors => presets.SelectMany(p => p.Names, (p, name) => (name, p.Factor)).ToDictionary();
}
