using Engine;

namespace Game.Battle;

// Fish of the story, each of which is fought in its own way.
public sealed partial class FishingBattle
{
    /// <summary>HP at which the last of the lords stops fighting for a first time.</summary>
    const int HalfTime = 6000;

    /// <summary>The charm that the class gave the player; it helps once, without being used up.</summary>
    const int ClassCharm = 20;

    /// <summary>The event of the last fight, which the player cannot leave.</summary>
    public const int LastFight = 17702;

    static class Ids
    {
        /// <summary>While this event runs, the dancing lord sets the pointer's pace.</summary>
        public const int DanceEvent = 17113;

        /// <summary>Fish that start an event when they are beaten, instead of being landed.</summary>
        public static readonly Dictionary<int, int> GoesOn = new() { [StoryFish.Coelacanth] = 11903, [StoryFish.Megalodon] = LastFight };

        /// <summary>Fish whose escape starts an event.</summary>
        public static readonly Dictionary<int, int> StoryOfEscape =
            new() { [StoryFish.FirstLord] = 10014, [StoryFish.Shy] = 11181, [StoryFish.Undying] = 11211 };
    }

    public static bool IsMegalodon(int? fishID) => fishID is StoryFish.Megalodon or StoryFish.MegalodonAgain;

    protected override bool IsBeaten => base.IsBeaten || m_target?.id == StoryFish.Megalodon && m_enemyHP <= HalfTime;
    protected override bool MayLeave => m_target?.id != StoryFish.MegalodonAgain;
    protected override bool CountsCriticals => !IsMegalodon(m_target?.id);

    protected override int ShownHP() => Math.Max(m_enemyHP, m_target?.id switch { StoryFish.Megalodon => HalfTime, StoryFish.Coelacanth => 1, _ => 0 });

    /// <summary>The second half against the thunder lord: the next hit wins.</summary>
    public IEnumerator<Wait> CoelacanthRetry()
    {
        yield return Again(StoryFish.CoelacanthAgain);
        yield return m_battleManager.Run(m_battleManager.UseDrink(ClassCharm));
        OnlyTap();
    }

    /// <summary>The second half against the last lord: every hit is a critical one.</summary>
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
