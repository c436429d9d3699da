using System.Numerics;
using Engine;
using Game.Battle;
using Game.Save;

namespace Game.World;

// Fishing and mining: how the world makes room for a fight, and what follows a catch.
public sealed partial class GameManager
{
    [Wired] public BattleManager m_battleManager;
    [Wired] public FightCamera FightCamera;

    /// <summary>The gauge lies over the lower half of the view, and the word for a hit over the upper.</summary>
    static readonly Vector2 overGauge = new(0, -150), underWord = new(0, 70), atStone = new(0, -10);

    /// <summary>The line is out, or a fight runs.</summary>
    public bool IsBattle => m_battleManager.IsBattle;

    /// <summary>Starts a cast or a fight with a stone; the caller has checked the player's HP.</summary>
    public void StartBattle()
    {
        IsOperation = false;
        Camera.Main.Hides.Add(SignLayer);
        UserData.Instance.mainData.IsAutoRecharge = false;
        LookBeyondPlayer(IsMining ? atStone : m_player.direction switch { Direction.DOWN => overGauge, Direction.UP => underWord, _ => default });
        m_battleManager.StartBattle();
    }

    /// <summary>Ends a fight. An event that waits may start then, a little later when the catch flies into its pond.</summary>
    public void EndBattle(bool isEventStart, bool isIkesuBtnActive)
    {
        IsOperation = true;
        Camera.Main.Hides.Remove(SignLayer);
        LookBeyondPlayer(default);
        FightCamera.Leave();
        m_player.BattleEnd();
        SetActionsSwitchStatus();
        mainScene.EndBattle();
        PlayAreaBGM(0);
        UserData.Instance.mainData.IsAutoRecharge = true;
        StartQuestClearAnime();
        if (!isEventStart || !IsReadyEvent()) return;
        EventStart(isIkesuBtnActive ? 1 : 0);
        SetEventMode(true);
        if (isIkesuBtnActive) mainScene.SetIkesuBtnActive(true, true);
    }

    /// <summary>A fish is ashore and booked. What waited for it hears of it before the player sees the card.</summary>
    public void FishingClear(int fishID, float size, long preExp, long nowExp)
    {
        m_eventManager.CheckBattleEvent(fishID);
        m_eventManager.CheckBattleEventMin(fishID, size);
        m_eventManager.CheckBattleEventMax(fishID, size);
        int water = GetOutsideAreaID(m_battleManager.GetSpawnAreaPos(m_battleManager.GetSpawnerID())), shore = m_areaManager.GetNowAreaID();
        m_eventManager.CheckAreaBattleEvent(water);
        if (shore != water) m_eventManager.CheckAreaBattleEvent(shore);
        CountFirstCatch(fishID);
        CountForSeason(fishID);
        CheckAchieve();
        // Their catch ends a chapter instead of showing a card.
        if (fishID is StoryFish.MegalodonAgain or StoryFish.CoelacanthAgain) Run(CoelacanthFishingClear());
        else mainScene.FishingResultPopOpen(fishID, size, preExp, nowExp, IsResultAnime(fishID), IsMysteryIsland());
    }

    public void CheckAchieve()
    {
        foreach (var type in (ReadOnlySpan<AchieveType>)[AchieveType.Zukan600, AchieveType.ZukanStar2, AchieveType.ZukanStar3])
            UserData.Instance.achieveData.UpdateAchieveMaxCount(type, UserData.Instance.fishData.GetAchieveFishNum(type), true);
    }

    /// <summary>Whether a catch flies from its card into the pond.</summary>
    public static bool IsResultAnime(int fishID) => fishID != StoryFish.First && !GameMasterData.Instance.fishData.IsBoss(fishID);

    public IEnumerator<Wait> CoelacanthFishingClear()
    {
        EndBattle(false, false);
        yield return Run(EventEnd());
    }

    public IEnumerator<Wait> MegalodonFishingClear() => CoelacanthFishingClear();

    // A fight that was lost, or that the story has interrupted, goes on.

    public void FishingRetryPopSuccess() => m_battleManager.FishingRetry();
    public void CoelacanthRetry() => m_battleManager.CoelacanthRetry();
    public void MegalodonRetry() => m_battleManager.MegalodonRetry();

    public void CanselBattle() => m_battleManager.Run(m_battleManager.CancelBattle(true));
    public void CancelBait() => m_battleManager.CancelBait();

    /// <summary>The fish that is fought; -1: none.</summary>
    public int GetFishTargetID() => m_battleManager.GetTargetID();

    // Fishing spots, which the story opens, closes and marks.

    public void SetSpawnerEventState(int id, SpawnArea.EventState eventState) => m_battleManager.SetSpawnerEventState(id, eventState);
    public void SetSpawnerEventIcon(int id, EventData.EventCategory eventCategory, int wantedFish = 0) =>
        m_battleManager.SetSpawnerEventIcon(id, eventCategory, wantedFish);
    public bool HasSpawner(int id) => m_battleManager.HasSpawner(id);
    public Vector2 GetSpawnAreaPos(int areaID) => m_battleManager.GetSpawnAreaPos(areaID);
    public void UpdateSpawner() => m_battleManager.UpdateSpawner();
    public void UpdateSpawner(int id) => m_battleManager.UpdateSpawner(id);

    /// <summary>Gives the trip island a new fish, for each trip.</summary>
    public void FishIslandSpawnerReset() => UpdateSpawner(FishSpawner.MYSTERY_AREA);

    void LookBeyondPlayer(Vector2 lead) => m_virtualCamera.Follow?.Get<CameraTarget>()?.Lead = lead;

    void CountForSeason(int fishID)
    {
        var seasons = GameMasterData.Instance.SeasonalFishData;
        if (!seasons.CheckSeasonFish(fishID)) return;
        int points = (int)(UserData.Instance.GetPointBonus() * seasons.GetSeasonalFishPoint(fishID));
        if (points < 1) return;
        UserData.Instance.seasonalData.AddSeasonalPoint(Seasons.currentEventID, points);
        CountSeasonPoints();                                // the fight's end celebrates
    }

    /// <summary>Counts a fish that is new to the picture book for the challenges that ask for kinds.</summary>
    void CountFirstCatch(int fishID)
    {
        if (UserData.Instance.fishData.GetFishCount(fishID) != 1 || !GameMasterData.Instance.fishData.GetFishIDList(ZukanType.Default).Contains(fishID)) return;
        foreach (var (eventID, questID) in kindChallenges)
        {
            Events.AddCount(eventID, 1);
            CheckChallengeEvent(eventID, questID);
        }
    }
}
