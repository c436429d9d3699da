using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.AchieveData;

namespace Game.Popups.SocialQuest;

/// <summary>One achievement. Before it is reached, a secret tells only how far off it is, and a trophy nothing.</summary>
public sealed class ZissekiKakuninPop : PopBase
{
    public const int BtnShare = 2;

    const string Unknown = "？？？";

    [Wired] Sticker icon;
    [Wired] Image stage;
    [Wired] Label number, zissekiName, zissekiText;
    [Wired] GameObject unknownObj;

    AchieveParam shown;

    public Sprite? curImage => GameMasterData.Instance.achieveData.GetSprite(shown.id);
    public Sprite? curBg => Content.Sprite("シェア_実績" + Sticker.NameOf(shown.category));

    public string GetShareText() => GAME_DEF.SHARE_STR[shown.category is AchieveCategory.TROPHY ? 5 : 2] + shown.name + GAME_DEF.SHARE_STR[3];

    public void SetZissekiNum(int id)
    {
        shown = GameMasterData.Instance.achieveData.GetAchieveData(id)!;
        var counters = UserData.Instance.achieveData;
        bool isAchieved = counters.GetClearFlag(id);
        number.Text = Sticker.NumberOf(shown);
        (zissekiName.Text, zissekiText.Text) = (isAchieved, shown.category) switch
        {
            (false, AchieveCategory.TROPHY) => (Unknown, Unknown),
            (false, AchieveCategory.SECRET) =>
                (Unknown, $"達成まで {MyUtil.numberFormat(counters.GetAchieveCount(shown.type))}/{MyUtil.numberFormat(shown.value)}"),
            _ => (shown.name, SetRemarkApart(GameUtils.ReplaceText(shown.text))),
        };
        stage.Sprite = Content.Sprite(shown.category switch
        {
            AchieveCategory.SECRET => "prize-back-ur",
            AchieveCategory.TROPHY => "prize-back-sr",
            _ => "prize-back-r",
        });
        icon.Show(id, isAchieved);
        unknownObj.Active = !isAchieved;
        buttons[1].Active = isAchieved;
    }

    protected override void Init() => SetButtons(BtnClose, BtnShare);

    /// <summary>Breaks the line after the first sentence, which says what was done; the rest is a remark.</summary>
    static string SetRemarkApart(string text) => text.IndexOf('。') is >= 0 and var end && end + 1 < text.Length ? text.Insert(end + 1, "\n") : text;
}
