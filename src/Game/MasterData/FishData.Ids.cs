namespace Game.MasterData;

/// <summary>The fish that code knows by id.</summary>
public sealed partial class FishData
{
    /// <summary>Fish of story events have ids from here on, up to the seasonal ones.</summary>
    public const int EventFishID = 900;
    public const int SeasonFishID = 10000;

    public const int TUTORIAL_MADAI_ID = 9001;

    // The four legends of the mystery islands.
    public const int PISHI_NUSHI = 136;
    public const int POGA_NUSHI = 279;
    public const int PANEGA_NUSHI = 397;
    public const int POKINAWA_NUSHI = 513;

    /// <summary>Rank of legends.</summary>
    public const int LR_RANK = 99;

    public static readonly Dictionary<ZukanType, FISH_AREA[]> zukanAreaList = new()
    {
        [ZukanType.Default] =
        [
            FISH_AREA.SEA, FISH_AREA.FORD, FISH_AREA.RIVER, FISH_AREA.LAKE, FISH_AREA.SWAMP, FISH_AREA.POND, FISH_AREA.DEEP_SEA, FISH_AREA.Rainbow,
        ],
        [ZukanType.Island] = [FISH_AREA.ISLAND],
        [ZukanType.Season] = [FISH_AREA.SEASON],
    };

    // Fish that saves of versions 300 and 452 hold by mistake, and what two of them should have been.
    public static readonly int[] removeList_300 = [93, 560, 561, 562, 563, 564, 565, 566];
    public static readonly int[] RemoveIDList452 = [538, 566, 575, 577, 583, 595, 608];
    public static readonly Dictionary<int, int> ConvertIDList452 = new() { [566] = 567, [583] = 584 };

    static readonly HashSet<int> bosses = [902, 903, 905, 908, 909, 917, 918, 921, 922, 923, 924, 925, 933, 934, 936, 956];

    static readonly HashSet<int> dark =
        [927, 928, 929, 930, 931, 932, 935, 937, 938, 939, 940, 941, 942, 943, 944, 945, 946, 947, 950, 951, 952, 953, 954, 955];

    /// <summary>From a fish of a story event to the fish whose pictures it shows.</summary>
    public static readonly Dictionary<int, int> BorrowedPictures = new()
    {
        [900] = 29, [901] = 25, [902] = 96, [903] = 514, [904] = 244, [905] = 511, [906] = 515, [907] = 515,
        [908] = 516, [909] = 36, [911] = 515, [912] = 515, [913] = 507, [914] = 509, [915] = 508, [916] = 506,
        [917] = 36, [918] = 36, [921] = 544, [922] = 543, [923] = 326, [924] = 926, [925] = 591, [927] = 410,
        [928] = 26, [929] = 434, [930] = 91, [931] = 96, [932] = 40, [933] = 408, [934] = 617, [935] = 370,
        [936] = 618, [937] = 619, [938] = 616, [939] = 620, [940] = 106, [941] = 622, [942] = 621, [943] = 623,
        [944] = 624, [945] = 626, [946] = 628, [947] = 627, [950] = 82, [951] = 87, [952] = 86, [953] = 381,
        [954] = 516, [955] = 543, [958] = 632, [962] = 632, [963] = 632,
    };
}
