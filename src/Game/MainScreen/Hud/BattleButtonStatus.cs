using System.Numerics;
using Engine;
using Game.Battle;
using Game.Save;

namespace Game.MainScreen;

/// <summary>The face of the action button that casts the rod or swings the hammer, with the player's level and HP below.</summary>
public sealed class BattleButtonStatus : BattleStatus
{
    /// <summary>Opacity of the tool and the word on the grey disc, while there is nothing to fish for.</summary>
    const float INACTIVE_ALPHA = 0.45f;

    /// <summary>Opacity of it all while the player stands behind it, and of the disc in rooms without water; how fast it changes in a step.</summary>
    const float SheerAlpha = 0.3f, SheerStep = 0.05f;

    /// <summary>How far from the button's middle somebody is hidden by it.</summary>
    static readonly Vector2 cover = new(125, 165);

    [Wired] Button m_fishingButton;
    [Wired] GameObject m_lv;
    [Wired] Image m_lvGauge;
    [Wired] Label m_nowHpText, m_maxHpText, m_buttonText, m_hammerName;

    bool? isPossible;

    static UserMainData Player => UserData.Instance.mainData;
    static UserSystemData System => UserData.Instance.systemData;

    public void Init()
    {
        SetFishingActive(false);
        SetFishingStatus();
        Active = true;
    }

    /// <summary>Follows the HP, which comes back by itself, and lets the player be seen who stands behind a button that he cannot use.</summary>
    /// <param name="player">His place on the screen.</param>
    /// <param name="isOfUse">Somewhere in this place the button can be used.</param>
    public void _update(Vector2 player, bool isOfUse)
    {
        var off = Vector2.Abs(player - Object.World);
        bool isHiding = isPossible == false && off.X < cover.X && off.Y < cover.Y;
        Fade(Object, isHiding);
        Fade(m_fishingButton.Object, isPossible == false && !isOfUse);
        var (hp, max) = (Player.GetHP(), Player.GetMaxHP());
        if (!Object.ActiveInHierarchy || (hp, max) == (m_hp, m_maxHP)) return;
        m_maxHP = max;
        SetHP(hp, HitRank.NICE);
    }

    static void Fade(GameObject part, bool isSheer)
    {
        var group = part.GetOrAdd<Group>();
        group.Alpha = Math.Clamp(group.Alpha + (isSheer ? -SheerStep : SheerStep), SheerAlpha, 1);
    }

    public void SetFishingStatus()
    {
        int lv = Player.GetLv();
        Show(System.GetRodSkinID(), 0.4f, 57, GAME_DEF.FISHING_BTN_TEXT);
        SetText($"{lv}");
        (m_lv.Active, m_hammerName.Active) = (true, false);
        m_lvGauge.Fill = Player.GetLvProgress();
    }

    public void SetMiningStatus()
    {
        Show(System.GetHammerSkinID(), 0.8f, 47, GAME_DEF.MINING_BTN_TEXT);
        (m_lv.Active, m_hammerName.Active) = (false, true);
        m_hammerName.Text = GameMasterData.Instance.itemData.GetItemData(System.GetHammerSkinID())?.name ?? "";
    }

    public void SetFishingActive(bool flg)
    {
        Active = true;
        if (isPossible == flg) return;
        isPossible = flg;
        m_fishingButton.Object.Get<Image>()!.Sprite = Content.Sprite(flg ? "action-disc" : "action-disc-dead");
        m_icon.Alpha = m_buttonText.Alpha = flg ? 1 : INACTIVE_ALPHA;
        m_fishingButton.Interactable = flg;
    }

    protected override void DisplayHP()
    {
        base.DisplayHP();
        (m_nowHpText.Text, m_maxHpText.Text) = ($"{m_hp:0}", $"{m_maxHP:0}");
    }

    void Show(int toolID, float scale, float y, string verb)
    {
        Init(Player.GetLv(), Player.GetMaxHP());
        SetIcon(GameMasterData.Instance.itemData.GetItemSprite(toolID), scale);
        m_icon.Object.Y = y;
        SetHP(Player.GetHP(), HitRank.NICE);
        m_buttonText.Text = verb;
    }
}
