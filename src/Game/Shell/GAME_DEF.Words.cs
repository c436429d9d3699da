using System.Globalization;

namespace Game.Shell;

/// <summary>Words of buttons, windows and messages.</summary>
public sealed partial class GAME_DEF
{
    public const string DEFAULT_NAME = "つり太郎";
    public const string DEFAULT_INTRO_TEXT = "よろしくお願いします！";
    public const string MONEY = "コイン";
    public const string DIA = "ダイヤ";
    public const string TICKET = "チケット";
    public const string FISH_COUNTER = "匹";
    public const string LV = "Lv.";
    public const string HP = "HP";
    public const string POWER = "パワー";
    public const string BASEMENT_TEXT = "B";
    public const string FLOOR_TEXT = "F";
    public const string NPC_BTN_TEXT = "話す";
    public const string TARGET_BTN_TEXT = "調べる";
    public const string DOOR_BTN_TEXT = "入る";
    public const string FISHING_BTN_TEXT = "釣る！";
    public const string MINING_BTN_TEXT = "掘る！";
    public const string LOST_ITEM_EVENT_TEXT = "落とし物";
    public const string GACHA_EVENT_TEXT = "カプセルマシン";
    public const string BOX_EVENT_TEXT = "宝箱";
    public const string PRE_SHOP_MONEY = "￥";
    public const string PRE_GACHA_TIME = "回";
    public const string ITEM_COUNT = "個";
    public const string TICKET_COUNT = "枚";
    public const string ITEM_GET_TEXT_WO = "を";
    public const string MINING_FLOOR_NAME = "地下";
    public const string START_TEXT = "階から始める";
    public const string MINING_QUIT_TEXT_1 = "現在";
    public const string MINING_QUIT_TEXT_2 = "Fに挑戦中です";
    public const string STATUS_TEXT = "のステータス";
    public const string GACHA_SERIES_TEXT = "シリーズ";
    public const string UI_ON_TEXT = "UI ON";
    public const string UI_OFF_TEXT = "UI OFF";
    public const string MAP_JUMP_TEXT = "まで\nジャンプで移動しますか？";
    public const string ZUKAN_NUMBER_TEXT = "No.";
    public const string AREA_UNKNOWN = "不明";
    public const string ITEM_BUTTON_USE = "使う";
    public const string ITEM_BUTTON_EAT = "食べる";
    public const string ITEM_BUTTON_DRINK = "飲む";
    public const string ITEM_BUTTON_SET = "つける";
    public const string ITEM_BUTTON_PASS = "渡す";
    public const string RESET_TIME_TEXT = "更新まで：";
    public const string ISLAND_GO_TEXT = "で行く";

    public const string NAME_SETTING_TEXT = "<color=#0F204A>さん\nこれでいいですか？</color>";
    public const string ITEM_PASS_TEXT_WO = "<color=#0F204A>を</color>";
    public const string ITEM_USE_TEXT = "<color=#0F204A>を使いますか？</color>";
    public const string ITEM_USE_EVENT_TEXT = "<color=#0F204A>個使いますか？</color>";
    public const string ITEM_EAT_TEXT = "<color=#0F204A>を食べますか？</color>";
    public const string ITEM_DRINK_TEXT = "<color=#0F204A>を飲みますか？</color>";
    public const string ITEM_PASS_TEXT = "<color=#0F204A>個わたしますか？</color>";

    // Words in capitals are replaced by those who show the text.
    public const string FRACTION_TEXT = "NUM/BOT";
    public const string SIZE_UNIT = "NUMcm";
    public const string UNIT_HOUR_TEXT = "時間";
    public const string SEASON_EVENT_PERIOD = "開催期間：TIMEまで";
    public const string SALES_PERIOD = "販売期間：TIMEまで";
    public const string LOOP_REWARD_TEXT = "POINT ptごとに入手";
    public const string REWARD_POINT_TEXT = "POINT pt";

    public static readonly string[] RARITY = ["N", "R", "SR", "UR"];
    public static readonly string[] PRE_GACHA_TEXT = ["まわす", "ショップへ"];
    public static readonly string[] PREGACHA_TITLE = ["1回まわす、10回まわす(1～9回目)提供割合", "10回まわす(10回目)提供割合"];
    public static readonly string[] TURIMART_BUTTON_TEXT = ["買う", "見る"];
    public static readonly string[] SHOP_BUTTON_TEXT = ["買う", "ショップへ"];
    /// <summary>By the number in an item's column "obtain".</summary>
    public static readonly string[] OBTAIN_TEXT =
        ["", "つりマートで入手", "カプセルマシンで入手", "プレミアムカプセルマシンで入手", "交換所で入手", "宝箱で入手", "イベントで入手", "つりざおコイン・チケット交換所で入手", "期間限定イベントで入手", "なみのこ島ファンショップで入手", "？？？"];
    public static readonly string[] FISH_COMMENT = ["ひえ～たすけて～", "やばい…釣られる…！", "いい勝負", "おれ、強いよ？", "お前には無理"];
    public static readonly string[] STONE_COMMENT = ["ひえ～やめて～", "見逃してください", "なかなかやりおる", "めちゃよゆー", "出直してこい"];
    public static readonly string[] TUTORIAL_TITLE_TEXT =
        ["歩き方", "エリア解放", "クエストの進め方", "釣りバトル", "釣りテク", "アイテム", "売却", "もようがえ", "採取", "採掘", "よくある質問", "期間限定イベント", "お土産", "エサやり", "遊び方"];
    public static readonly string[] TUTORIAL_BTN_TEXT = ["何をするゲームなの？", "無料でプレイできる？", "つりざおを手に入れるには？", "アバターを手に入れるには？",
        "いけすの「水」「砂」「テーマ」を\n手に入れるには？", "家具を手に入れるには？", "歩き方", "エリア開放", "クエストの進め方", "", "", "", "釣りバトル", "釣りテク", "アイテム", "", "", ""];
    public static readonly string[] ITEM_CATEGORY = ["", "釣り", "食べ物", "いけす", "回復", "素材", "食材", "ロッド", "ボート", "アバター", "いけす_テーマ", "いけす_背景", "いけす_床", "アクセサリー",
        "採掘", "ハンマー", "壁紙", "窓", "照明", "床", "でかマット", "ちびマット", "テーブル", "ちび家具", "水槽", "棚", "トロフィー", "ちょい家具", "でか家具", "パーテーション", "だいじなもの", "宝物", "お土産", "ピグ着せ替え"];
    public static readonly string[] GACHA_CATEGORY_NAME = ["", "アバター", "アクセサリー", "家具", "プレミアム"];
    public static readonly string[] EVENT_CATEGORY = ["メインクエスト", "サブクエスト", "限定クエスト", "スペシャルクエスト", "", ""];
    public static readonly string[] QUEST_POP_TEXT = ["迷ったときは、まずこれ！", "期間限定のクエスト"];
    public static readonly string[] ITEM_GET_TEXT = ["もらった！", "ひろった！", "いただいた！", "授かった"];
    public static readonly string[] AQUA_SORT_TEXT = ["レア度", "入手順", "大きさ", "売値"];
    public static readonly string[] ITEM_SORT_TEXT = ["通常", "所持数", "売値", "選択中"];
    public static readonly string[] MAP_DISPLAY_TEXT = ["コイン", "素材", "交換所"];
    public static readonly string[] JUMP_OBJ_NAME = ["の家", "家"];
    public static readonly string[] MAP_JUMP_ICON = ["つりマート", "ファンシーショップ", "ヤド家具店", "売却屋", "ボート交換所", "料理交換所", "鉱山交換所"];
    public static readonly string[] ITEM_EXP_TEXT = ["釣りで使えるお役立ちアイテム", "食べておいしいお役立ちアイテム", "いろいろなアイテムを作るのに必要な素材", "大切なアイテム"];
    public static readonly string[] SHARE_STR = ["現在プレイ中！", " を釣り上げた！", "称号シール「", "」をGET！", "へ到達！", "トロフィー「"];
    /// <summary>What a typed text never holds: it would break lists, placeholders or colours.</summary>
    public static readonly string[] PROHIBITED_STRING = ["@", "<", ">", ","];
    public static readonly string[] WORD_CATEGORY = ["釣り", "会話", "人", "気持ち", "単語", "名前", "状態", "語尾"];
    public static readonly string[] WALL_STR = ["の壁紙", "な壁紙", "壁紙"];

    public static string GetFractionText(int num, int bot) => FRACTION_TEXT.Replace("NUM", $"{num}").Replace("BOT", $"{bot}");

    public static string GetSizeUnit(float size) =>
        SIZE_UNIT.Replace("NUM", Math.Round((double)size, 1).ToString(CultureInfo.InvariantCulture));

    public static string GetFishCountUnit(int count) => $"{count}{FISH_COUNTER}";
    public static string GetTimeCountUnit(int hour) => $"{hour}{UNIT_HOUR_TEXT}";
}
