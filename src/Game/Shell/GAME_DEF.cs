namespace Game.Shell;

/// <summary>The sheet of fixed numbers and words that every feature reads.</summary>
public sealed partial class GAME_DEF
{
    public static readonly GAME_DEF Instance = new();

    GAME_DEF() { }

    public const int COIN_NUM_MAX = 99_999_999;
    /// <summary>The most diamonds that are shown; the balance itself may be higher.</summary>
    public const int DIA_NUM_MAX = 99_999;
    public const int TICKET_NUM_MAX = 9999;
    public const int ITEM_NUM_MAX = 999;
    public const int ACCESSORY_MAX = 99;
    public const int ACCE_MAXNUM = 10;
    public const int FOLLOW_MAX_NUM = 40;
    public const int SHARE_IMAGE_NUM = 14;
    public const int LV1_HP = 150;
    public const int POWER_GROW_VALUE = 6;
    public const int POWER_UP_LV_MAX = 150;
    public const long FISHING_Lv_MAX = 999;
    public const long FISHING_EXP_MAX = 4_975_840_735;
    public const long MINING_EXP_MAX = 3_341_325;
    public const int COINTREE_TIMES = 30;
    public const int DEEP_FISH_ITEM_LV = 20;
    /// <summary>Minutes in which a pond fish grows from its smallest to its largest size.</summary>
    public const int GROW_MAX_TIME = 720;
    /// <summary>Hours until a ticket that spares a notice is there again.</summary>
    public const int ADSKIP_RESPAWN_TIME = 6;

    public const float ErrorTolerance = 0.001f;
    public const float CAMERA_FADE_SEC = 0.8f;
    public const float FISHING_CURSOR_SPEED = 1.5f;
    public const float FISHING_POWER = 1.15f;
    public const float SCROLL_CLICK_TIME = 0.25f;
    public const float SCROLL_MOVE_Y = 5f;
    public const float REWARD_HP_HEAL = 1f;
    public const float PIG_DISTANCE = 68f;
    public const float NPC_DISTANCE = 100f;

    // Items, islanders, gachas, events and quests that code knows by id.
    public const int NPC_ID_UMI = 2;
    public const int NPC_ID_TETRA = 3;
    public const int NPC_ID_SIO = 4;
    public const int PreGachaRod1 = 1001;
    public const int PreGachaRod2 = 1002;
    public const int PreGachaHouse1 = 1011;
    public const int PreGachaSkin1 = 1021;
    public const int PreGachaSkin2 = 1022;
    public const int PreGachaSkin3 = 1023;
    public const int PreGachaFuwamo1 = 1025;
    public const int PreGachaFuwamo2 = 1026;
    public const int TUTORIAL_GACHA_ID = 1999;
    public const int GACHA_TICKET = 13;
    public const int PRE_TICKET_ID = 4;
    public const int NORMAL_TICKET_ID = 5;
    public const int ROD_TRADE_ID = 3040;
    public const int RADER_BODY = 26;
    public const int RADER_50 = 213;
    public const int RADER_100 = 214;
    public const int RAG_BATTERY = 215;
    public const int GOOD_BATTERY = 216;
    public const int CLEANING_TOOL_ID = 22;
    public const int ZUKAN_QUEST_ID = 23;
    // No events: a quest whose first step is one of these waits for a further chapter.
    public const int EVENT_UPDATE1_ID = 12001;
    public const int EVENT_UPDATE2_ID = 13599;
    public const int EVENT_UPDATE3_ID = 14199;
    public const int EVENT_UPDATE4_ID = 14599;

    public const string DEFAULT_BLUE = "#0F204A";
    public const string GAUGE_DEFAULTBLUE = "#1899D6";
    public const string GAUGE_BLUE = "#32F5FB";
    public const string GAUGE_RED = "#F42867";
    public const string GAUGE_ORANGE = "#F47C28";

    public const VibrationPattern VIB_FISH_START = VibrationPattern.VeryWeek1;
    public const VibrationPattern VIB_FISH_HIT = VibrationPattern.Week2;
    public const VibrationPattern VIB_FISH_CATCH = VibrationPattern.None;
    public const VibrationPattern VIB_FISH_RELEASE = VibrationPattern.Week2;
    public const VibrationPattern VIB_SCENARIO_STRONG = VibrationPattern.Week2;

    // Rates in percent and tickets for each prize, by rarity: N, R, SR, UR.
    public readonly float[] PRE_TURI_GACHA_RATE = [0, 87, 10, 3];
    public readonly float[] PRE_TURI_GACHA_10REN_RATE = [0, 0, 97, 3];
    public readonly int[] PRE_TURI_GACHA_TICKET = [0, 20, 160, 500];
    public readonly float[] PRE_SKIN_GACHA_RATE = [0, 60, 30, 10];
    public readonly int[] PRE_SKIN_GACHA_TICKET = [0, 4, 9, 30];
    public readonly float[] PRE_HOUSE_GACHA_RATE = [0, 50, 30, 20];
    public readonly int[] PRE_HOUSE_GACHA_TICKET = [0, 4, 9, 17];
    public readonly float[] PRE_ACCESSORY_GACHA_RATE = [0, 75, 18.75f, 6.25f];
    public readonly int[] PRE_ACCESSORY_GACHA_TICKET = [0, 4, 15, 45];

    // Minutes until something is there again.
    public readonly long BOX_RESPAWN_MIN = 1440;
    public readonly long LOST_ITEM_RESPAWN_MIN = 1440;
    public readonly long HARVEST_RESPAWN_MIN = 60;
    public readonly long PRESENT_INTERVAL_MIN = 1440;

    /// <summary>Hours of the day at which the diamond fountain fills.</summary>
    public readonly int[] DIA_RESPAWN_TIME = [6, 12, 18];

    /// <summary>Share of the full HP that picking up a lost item costs.</summary>
    public readonly float PICK_DAMAGE = 0.1f;

    /// <summary>Points for each further stage of a friendship.</summary>
    public readonly int[] NPC_FRIEND_POINT = [0, 10, 50, 100, 300];
    public readonly int[] RARITY_NPC_FRIEND_POINT = [1, 3, 5, 10];
    public readonly int[] LIKE_NPC_FRIEND_POINT = [-2, -1, 5, 10];

    // The pages about new projects show after these times of the server's clock.
    public static readonly DateTime NewProjectActive = new(2024, 8, 9, 15, 0, 0);
    public static readonly DateTime NewProjectFirst = new(2024, 8, 21, 15, 0, 0);

    public static bool GetNewProjectFlag() => ServerClock.Now > NewProjectActive;
}
