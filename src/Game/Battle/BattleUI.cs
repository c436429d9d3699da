using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Ui;
using Game.World;

namespace Game.Battle;

/// <summary>The screen of a fight: both sides, the timing gauge, the large button. Fishing and mining share it.</summary>
public sealed partial class BattleUI : Component
{
    const int ONIGIRI_INTERVAL = 62, OnigiriInRow = 5;

    /// <summary>Scales of the pictures of the player and his enemy.</summary>
    const float PlayerIconScale = 0.55f, FishIconScale = 0.72f, StoneIconScale = 0.55f, LordIconSize = 76;

    /// <summary>The differences in strength at which the enemy's remark on the player changes.</summary>
    static readonly int[] opinions = [10, 4, -3, -9];

    static readonly Color calm = Color.Parse("#0F204A"), danger = Color.Parse("#F42867"), locked = Color.Parse("#BDB4C8");

    /// <summary>Colours behind the picture of an ordinary enemy, and of a lord.</summary>
    static readonly Color shallows = Color.Parse("#6FD3EE"), lordly = Color.Parse("#F42867");

    [Wired] GameObject m_battleUI;
    [Wired] Image m_tapButton, m_backButton;
    [Wired] BattleStatus m_fishingPlayerStatus, m_miningPlayerStatus, m_enemyStatus;
    [Wired] Image m_hammerIcon;
    [Wired] GameObject m_lordMarks;

    /// <summary>The text on the button that says which bar to aim at.</summary>
    [Wired] Label m_tapAim;

    /// <summary>Lines that close in on a good hit.</summary>
    [Wired] Clip m_focus;
    [Wired] Group m_enemyComment;
    [Wired] Label m_enemyCommentText;
    [Wired] DamagePop m_playerDamagePop, m_enemyDamagePop;

    /// <summary>The word for a tap, by hit rank.</summary>
    [Wired] SwitchObj m_damagePop;
    [Wired] Image m_hitAnime;

    /// <summary>The first rice ball; further ones are copies of it.</summary>
    [Wired] Onigiri m_onigiri;

    readonly List<Onigiri> m_onigiriList = [];
    BattleManager m_battleManager;
    Tween? m_enemyCommentSequence, m_hitAnimeSequence;

    bool IsMining => m_battleManager.gameManager.IsMining;
    MainScene Screen => m_battleManager.gameManager.mainScene;
    BattleStatus PlayerStatus => IsMining ? m_miningPlayerStatus : m_fishingPlayerStatus;

    static UserData User => UserData.Instance;

    public void Init(BattleManager battleManager)
    {
        m_battleManager = battleManager;
        var clicks = MyClickManager.Instance;
        clicks.addEventListenerDown(m_tapButton.Object, battleManager.OnTapBtn);
        clicks.addEventListener(m_backButton.Object, battleManager.OnCancelBtn);
        SetPointerAnimeSpeed(0);
        m_onigiri.Active = false;
        m_onigiriList.Add(m_onigiri);
        m_hitAnime.Active = false;
        SetCriticalLines(true);
        SetActive(false);
    }

    public void SetActive(bool isActive) => Active = isActive;

    /// <summary>Shows or hides the gauge and all buttons; the back button can then be shown alone.</summary>
    public void SetBattleUIActive(bool isActive)
    {
        m_damagePop.Init();         // else the word for the last fight's last tap plays again
        m_battleUI.Active = isActive;
        SetTapBtnInteractive(isActive);
        SetBackButtonActive(isActive);
        Screen.SetItemBtnActive(isActive, true);
    }

    public void InitBattle(float speed)
    {
        m_tapButton.Sprite = Content.Sprite(IsMining ? "採掘_ボタン" : "釣り_ボタン");
        m_pointerImage.Sprite = Content.Sprite(IsMining ? "採掘_ゲージ_岩" : "釣り_ゲージ_魚");
        m_pointerImage.SetNativeSize();
        SetBattleUIActive(true);
        SetPlayerStatus();
        SetPointerAnimeSpeed(speed);
        ShowOnigiriEffect(0);
        m_tapButton.Object.Scale = new(1);
    }

    /// <summary>Sets the screen up for another try in the same fight.</summary>
    public void Retry()
    {
        SetActive(true);
        SetBattleUIActive(true);
        SetPlayerStatus();
        RestartPointerAnime();
    }

    public void SetPlayerStatus()
    {
        var (main, status) = (User.mainData, PlayerStatus);
        m_fishingPlayerStatus.Active = !IsMining;
        m_miningPlayerStatus.Active = IsMining;
        status.Init(main.GetLv(), main.GetMaxHP());
        status.SetHP(main.GetHP(), HitRank.NICE);
        status.SetSubHP();
        ShowFace(Moods.Set);
        if (!IsMining || GameMasterData.Instance.itemData.GetItemData(User.systemData.GetHammerSkinID()) is not { } hammer) return;
        status.SetText(hammer.name);
        m_hammerIcon.Sprite = Content.Sprite($"{hammer.id}_a");
    }

    public void SetEnemyStatus(int lv, int hp)
    {
        m_enemyStatus.Init(lv, hp);
        m_enemyStatus.SetRound(shallows);
        m_lordMarks.Active = false;
        m_focus.ShowLast();
        if (IsMining) m_enemyStatus.SetIcon(Content.Sprite("敵石"), StoneIconScale);
        else m_enemyStatus.SetIcon(Content.Sprite("gyo_M_b"), FishIconScale);

        int strength = IsMining ? (int)User.systemData.GetMiningPower() : User.mainData.GetLv();
        int opinion = Array.FindIndex(opinions, least => strength - lv >= least) is var found and >= 0 ? found : opinions.Length;
        m_enemyCommentText.Text = (IsMining ? GAME_DEF.STONE_COMMENT : GAME_DEF.FISH_COMMENT)[opinion];
        m_enemyStatus.SetColor(opinion == opinions.Length ? danger : calm);
        CommentShowAnime();
    }

    /// <summary>The enemy's plate shows a lord: its own shape, under a crown.</summary>
    public void ShowLord(Sprite? shape)
    {
        if (shape is not null) m_enemyStatus.SetIcon(shape, LordIconSize / MathF.Max(shape.Size.X, shape.Size.Y * 1.3f));
        m_enemyStatus.SetRound(lordly);
        m_lordMarks.Active = true;
    }

    public void CommentShowAnime()
    {
        SetEnemyCommentActive(true);
        m_enemyComment.Alpha = 0;
        m_enemyCommentSequence?.Kill();
        m_enemyCommentSequence = m_enemyComment.FadeTo(1, 0.2f);
    }

    /// <summary>Shows the banner for a fish on the hook.</summary>
    public void HitPopAnime()
    {
        m_hitAnimeSequence?.Kill();
        m_hitAnime.Active = true;
        m_hitAnime.Object.Scale = new(1);
        m_hitAnime.Color = Color.Clear;
        m_hitAnimeSequence = new Sequence(this)
            .Append(m_hitAnime.ScaleTo(1.1f, 0.35f)).Join(m_hitAnime.ColorTo(Color.White, 0.35f))
            .Append(m_hitAnime.ScaleTo(1, 0.15f))
            .Call(() => m_hitAnime.Active = false);
    }

    /// <summary>Shows a tap's result, while the pointer stands where it was tapped.</summary>
    public IEnumerator<Wait> PlayerDamageAnimation(HitRank hitRank)
    {
        var status = PlayerStatus;
        status.SetHP(User.mainData.GetHP(), hitRank);
        SetPointerAnimeSpeed(0);
        if (hitRank is HitRank.BAD) status.Flinch();
        ShowFace(hitRank is HitRank.BAD ? Moods.Startled : Moods.Heaving);
        yield return 0.4f;
        yield return Wait.Until(status.UpdateSubHP);
    }

    public IEnumerator<Wait> EnemyDamageAnimation(HitRank hitRank, int enemyHP)
    {
        m_enemyStatus.SetHP(enemyHP, hitRank);
        if (hitRank is not HitRank.BAD) m_enemyStatus.Flinch();
        yield return 0.4f;
        yield return Wait.Until(m_enemyStatus.UpdateSubHP);
    }

    public void ShowPlayerDamagePop(int damage, HitRank hitRank) => m_playerDamagePop.Show(damage, hitRank is HitRank.CRITICAL);
    public void ShowEnemyDamagePop(int damage, HitRank hitRank) => m_enemyDamagePop.Show(damage, hitRank is HitRank.CRITICAL);

    public void ShowDamagePop(HitRank hitRank)
    {
        m_damagePop.SwitchDisplay((int)hitRank);
        if (hitRank is not HitRank.BAD) Beat(m_hitGauge[(int)hitRank]);
        if (hitRank is HitRank.GREAT or HitRank.CRITICAL) m_focus.Play($"{hitRank}");
    }

    public void SetEnemyCommentActive(bool isActive) => m_enemyComment.Active = isActive;

    public void TapBtnDown() => m_tapButton.Object.Scale = new(0.95f);
    public void TapBtnUp() => m_tapButton.ScaleTo(1, 0.1f);

    public void SetTapBtnInteractive(bool isActive)
    {
        MyClickManager.Instance.SetMouseEnable(m_tapButton.Object, isActive);
        m_tapButton.Color = isActive ? Color.White : locked;
        m_tapAim.Active = isActive;
        if (isActive) ShowFace(Moods.Set);
    }

    /// <summary>The back button is hidden in the fight with the last lord.</summary>
    public void SetBackButtonActive(bool isActive) => m_backButton.Active = isActive
        && !(FishingBattle.IsMegalodon(m_battleManager.GetTargetID())
            && User.eventData.GetEventState(FishingBattle.LastFight) is UserEventData.EventState.START);

    public void ChangeBattleButton(bool isActive)
    {
        m_tapButton.Active = isActive;
        SetBackButtonActive(isActive);
        Screen.SetItemBtnActive(isActive, true);
    }

    /// <summary>Shows one rice ball for each bad tap that is still absorbed.</summary>
    public void ShowOnigiriEffect(int num)
    {
        while (m_onigiriList.Count < num) m_onigiriList.Add(m_onigiri.Object.Clone(m_onigiri.Object.Parent).Get<Onigiri>()!);
        for (int i = 0; i < m_onigiriList.Count; i++)
        {
            if (i >= num)
            {
                m_onigiriList[i].Active = false;
                continue;
            }
            m_onigiriList[i].Init();
            m_onigiriList[i].Object.Anchored = new(
                ONIGIRI_INTERVAL * (i % OnigiriInRow) - ONIGIRI_INTERVAL / 2 * Math.Min(num - 1, OnigiriInRow - 1),
                ONIGIRI_INTERVAL * (i / OnigiriInRow));
        }
    }

    public void UseOnigiriEffect() => m_onigiriList.Find(onigiri => !onigiri.IsUse)?.StartAnime();

    void ShowFace(string mood)
    {
        if (User.systemData.GetBodySkinSprite("u") is { } face) PlayerStatus.SetIcon(Moods.Of(face, mood), PlayerIconScale);
    }

    protected override void OnDestroy()
    {
        m_enemyCommentSequence?.Kill();
        m_hitAnimeSequence?.Kill();
    }
}
