using System.Numerics;
using Engine;
using Game.Popups.SocialQuest;
using Game.World;

namespace Game.Battle;

/// <summary>From the cast to the catch. A fish bites, swims to the line and is fought, unless the player reels in before.</summary>
public sealed partial class FishingBattle : BattleBase
{
    /// <summary>Seconds until the player feels a bite, and between the strike and the fight.</summary>
    const float BiteTime = 0.7f, StrikeTime = 0.3f;

    /// <summary>Least and most seconds in which a fish swims to the line.</summary>
    const float SwimMin = 0.2f, SwimMax = 1;

    /// <summary>Fish so many levels above the player are fought like lords.</summary>
    const int Overwhelming = 10;

    /// <summary>Seconds without a bite after which the player is told where fish bite.</summary>
    const float Patience = 6;
    const string NoShadowText = "サカナのかげの近くに\nウキを投げてみよう。";

    [Wired] Splashes m_splashes;

    /// <summary>The line is out, and nothing has bitten.</summary>
    bool m_fishingFlg;

    /// <summary>Seconds since the cast.</summary>
    float waited;

    /// <summary>The fish hangs on the line and goes where that goes.</summary>
    bool m_fishingAnimeFlg;

    public override bool IsBattle => m_battleFlg || m_fishingFlg;

    static FishData Fish => GameMasterData.Instance.fishData;
    Player Angler => World.player;

    public FishParam? GetTargetFishData() => m_target is null ? null : Fish.GetFishData(m_target.id);

    public override void StartBattle()
    {
        if (!Angler.IsCast)
        {
            m_battleManager.Run(CancelBattle(true));
            return;
        }
        Sound.playSE(GAME_DEF.SE_74_ROD1);
        m_battleUI.SetBattleUIActive(false);
        m_battleUI.SetActive(true);
        m_battleUI.SetBackButtonActive(true);
        Angler.FishingStart();
        FightCamera.ShowLine(Angler.GetPos(), Angler.GetCastPos() - new Vector2(0, MapLayer.SOLES));
        (m_fishingFlg, waited) = (true, 0);
    }

    public override void _update()
    {
        base._update();
        if (!m_fishingFlg) return;
        m_spawnerManager.TargetUpdate();
        if (m_spawnerManager.GetTarget is not null) m_hit = Run(HitFishing());
        else if (waited < Patience && (waited += Clock.Delta) >= Patience) PassingNote.Show(NoShadowText);
    }

    public void _lateUpdate()
    {
        if (!m_fishingAnimeFlg || m_target is null) return;
        m_target.SetPos(Angler.Tug.Hook + new Vector2(0, MapLayer.SOLES));
        m_splashes.Object.World = Angler.Tug.Hook;
        Angler.Tug.Aloft = m_splashes.Aloft;
    }

    public override void Retry()
    {
        base.Retry();
        m_fishingAnimeFlg = true;
    }

    protected override void EndBattle()
    {
        base.EndBattle();
        m_fishingFlg = false;
    }

    /// <summary>Ends a lost fight. The player is offered another try, except against a fish that leaves no critical bar.</summary>
    protected override void Lose()
    {
        base.Lose();
        m_fishingAnimeFlg = false;
        if (GetEnemyPower() < BattleUI.NoCritical) Screen.FishingRetryPopOpen();
        else m_battleManager.Run(CancelBattle(true));
    }

    protected override void ShowHit(HitRank hitRank)
    {
        Angler.Tug.Answer(hitRank);
        m_splashes.Answer(hitRank);
        base.ShowHit(hitRank);
    }

    /// <summary>The angler leaps to his feet, the fish comes up, and the view closes in on both. The radar no longer marks the other fish.</summary>
    void ShowStrike(FishShadow shadow)
    {
        m_spawnerManager.RadarMode(false);
        Angler.FishingAnimeStart();
        m_fishingAnimeFlg = true;
        var body = shadow.Hook(Angler.direction, Angler.GetCastPos());
        m_splashes.Begin(shadow, Angler.Tug.Hook, body);
        World.FightCamera.Show(Angler.GetPos(), Angler.Tug.Hook, Angler.Tug.Hook + body);
    }

    /// <summary>Plays a bite. The fight begins if a moment later the fish is still there.</summary>
    IEnumerator<Wait> HitFishing()
    {
        m_fishingFlg = false;
        m_battleFlg = true;
        Angler.FishingPull();
        Sound.playSE(GAME_DEF.SE_2_POCHA);
        yield return BiteTime;
        if (m_spawnerManager.GetTarget is { IsDestroy: false } fish) yield return m_start = Run(BattleStart(fish));
        else m_battleManager.Run(CancelBattle(true));
        m_hit = null;
    }

    IEnumerator<Wait> BattleStart(Enemy target)
    {
        m_target = target;
        target.SetInfo(false);
        target.IsBattle = true;
        if (GetTargetFishData() is not { } fish) yield break;

        float speed = Math.Max(0.1f, Chance.Float(fish.agility, fish.agility + 20));
        float time = Math.Clamp(Vector2.Distance(Angler.GetPos(), target.GetPos()) / speed * 0.7f, SwimMin, SwimMax);
        target.SetMove(Angler.GetCastPos(), time);
        yield return time;
        if (fish.id == StoryFish.Shy)
        {
            yield return StrikeTime;
            m_battleManager.Run(CancelBattle(true));
            yield break;
        }

        m_battleUI.SetBattleRangeSize(GetEnemyPower(), 0, 1, fish.id);
        m_enemyHP = fish.hp;
        m_battleUI.SetEnemyStatus(fish.lv, fish.hp);
        if (Fish.LooksLordly(fish.id)) m_battleUI.ShowLord(Fish.GetSilhouette(fish.id));
        m_battleUI.HitPopAnime();
        ShowStrike((FishShadow)target);
        Sound.playSE(GAME_DEF.SE_75_ROD2);
        VibrationUtil.Vibrate(VibrationPattern.Week2);
        yield return StrikeTime;

        m_battleUI.InitBattle(fish.id == StoryFish.Dancer && User.eventData.IsUnderWay(Ids.DanceEvent) ? fish.agility / 100 : POINTER_ANIME_SPEED);
        if (MusicFor(fish) is { } music) Screen.PlayBgm(music, 0);
        User.achieveData.AddAchieveCount(AchieveType.FISH_HIT, 1);
        if (fish.id == StoryFish.First) Screen.TutrialPopOpen((int)TutorialType.FISH_B, false);
        m_battleManager.SetUseItemID();
        m_start = null;
    }

    protected override IEnumerator<Wait> Clear(bool isClear)
    {
        EndBattle();
        m_fishingAnimeFlg = false;

        // While the player still holds up the catch, its shadow already becomes another fish.
        var (target, fish) = (m_target, GetTargetFishData());
        if (isClear && fish is not null && Ids.GoesOn.TryGetValue(fish.id, out int story))
        {
            yield return Run(GoOn(story));
            yield break;
        }
        if (!isClear) yield return Run(Escape(target));
        else if (fish is not null) yield return Run(Land(target!, fish));

        if (fish is not null && IsGreat(fish)) Screen.StopBgm(1);
        m_target = null;
        if (m_battleManager.IsRadarEffect) m_spawnerManager.RadarMode(true);
        if (isClear && fish is not null) Book(fish);
    }

    /// <summary>Hands over to an event of the story, with the fish still on the line.</summary>
    IEnumerator<Wait> GoOn(int story)
    {
        m_fishingAnimeFlg = true;
        World.ScriptTriggerEventReady(story);
        yield return World.FadeOut(GameManager.FADE_FRONT, 1);
        World.EventStart(0);
        World.FadeIn(GameManager.FADE_FRONT, 1);
    }

    IEnumerator<Wait> Land(Enemy target, FishParam fish)
    {
        if (fish.id is StoryFish.CoelacanthAgain or StoryFish.MegalodonAgain)
        {
            m_fishingAnimeFlg = true;
            World.SetFadeColor(GameManager.FADE_FRONT, Color.White);
            yield return World.FadeOut(GameManager.FADE_FRONT, 2);
            if (fish.id == StoryFish.MegalodonAgain) Sound.stopFadeBGM(1);
            m_fishingAnimeFlg = false;
        }
        m_battleManager.Run(target.EnemyDestroyAnime(isEscape: false, isReplenish: true));
        Angler.FishingAnimationCatch(fish.id);
        m_splashes.End(isCaught: true);
        Sound.playSE(GAME_DEF.SE_1_BASHA);
        yield return 1f;
    }

    IEnumerator<Wait> Escape(Enemy? target)
    {
        Angler.FishingAnimationCatch(-1);
        m_splashes.End(isCaught: false);
        Sound.playSE(GAME_DEF.SE_77_PUCHI);
        VibrationUtil.Vibrate(VibrationPattern.Week2);
        if (target is not null)
        {
            if (Ids.StoryOfEscape.TryGetValue(target.id, out int story)) World.ScriptTriggerEventReady(story);
            else User.achieveData.AddAchieveCount(AchieveType.FISH_ESCAPE, 1);
            m_battleManager.Run(target.EnemyDestroyAnime(isEscape: true, isReplenish: target.id != StoryFish.Undying));
        }
        yield return 1f;
        m_enemyHP = 0;
    }

    void Book(FishParam fish)
    {
        float size = GetSizeRandom(fish);
        long before = User.mainData.GetExp();
        User.SetFishingData(fish.id, size);
        long after = User.mainData.GetExp();
        if (World.IsMysteryIsland())
        {
            User.islandData.ResetIslandState();
            User.achieveData.AddAchieveCount(AchieveType.IslandFishing, 1);
        }
        World.FishingClear(fish.id, size, before, after);
    }

    /// <summary>The music for the fight with a fish; null keeps what plays.</summary>
    string? MusicFor(FishParam fish) => Fish.GetFishArea(fish.id) switch
    {
        FISH_AREA.DEEP_SEA or FISH_AREA.Rainbow => GAME_DEF.BGM_9_BATTLE,
        _ when Fish.isDark(fish.id) => GAME_DEF.BGM_24_BATTLE,
        _ when !IsGreat(fish) => null,
        _ => IsMegalodon(fish.id) ? GAME_DEF.BGM_49_MEGA : GAME_DEF.BGM_9_BATTLE,
    };

    static bool IsGreat(FishParam fish) => Fish.IsBoss(fish.id) || fish.lv >= User.mainData.GetLv() + Overwhelming;
}
