using Engine;

namespace Game.Battle;

// Fish of the story, each of which is fought in its own way.
public sealed partial class FishingBattle
{
    /// <summary>HP at which the last of the lords stops fighting for a first time.</summary>
    const int HalfTime = 6000;

    /// <summary>What the class gave the player helps once, without being used up.</summary>
    const int ClassCharm = 20;

    /// <summary>The event in which nobody leaves the water.</summary>
    public const int LastFight = 17702;

    static class Ids
    {
        /// <summary>While it runs, the dancer sets the pace.</summary>
        public const int DanceEvent = 17113;

        /// <summary>Beaten, they bring the story on instead of coming ashore.</summary>
        public static readonly Dictionary<int, int> GoesOn = new() { [StoryFish.Coelacanth] = 11903, [StoryFish.Megalodon] = LastFight };

        /// <summary>Their escape belongs to the story.</summary>
        public static readonly Dictionary<int, int> StoryOfEscape =
            new() { [StoryFish.FirstLord] = 10014, [StoryFish.Shy] = 11181, [StoryFish.Undying] = 11211 };
    }

    public static bool IsMegalodon(int? fishID) => fishID is StoryFish.Megalodon or StoryFish.MegalodonAgain;

    protected override bool IsBeaten => base.IsBeaten || m_target?.id == StoryFish.Megalodon && m_enemyHP <= HalfTime;
    protected override bool MayLeave => m_target?.id != StoryFish.MegalodonAgain;
    protected override bool CountsCriticals => !IsMegalodon(m_target?.id);

    protected override int ShownHP() => Math.Max(m_enemyHP, m_target?.id switch { StoryFish.Megalodon => HalfTime, StoryFish.Coelacanth => 1, _ => 0 });

    /// <summary>Everybody cheers: the next hit is the last.</summary>
    public IEnumerator<Wait> CoelacanthRetry()
    {
        yield return Again(StoryFish.CoelacanthAgain);
        yield return m_battleManager.Run(m_battleManager.UseDrink(ClassCharm));
        OnlyTap();
    }

    /// <summary>The second half: every hit is a critical one.</summary>
    public IEnumerator<Wait> MegalodonRetry()
    {
        yield return Again(StoryFish.MegalodonAgain);
        m_battleUI.SetBattleRangeSize67();
        Sound.playSE(GAME_DEF.SE_9_STATEUP);
        yield return 1f;
        m_battleUI.ChangeBattleButton(true);
        OnlyTap();
    }

    float Again(int fishID)
    {
        m_target?.ChangeID(fishID);
        m_battleUI.Retry();
        m_fishingAnimeFlg = true;
        m_battleUI.ChangeBattleButton(false);
        return 1;
    }

    void OnlyTap()
    {
        m_battleUI.SetBackButtonActive(false);
        Screen.SetItemBtnActive(false, true);
    }
}
