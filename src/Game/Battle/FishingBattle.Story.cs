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
        public const int First = 900, Shy = 906, Undying = 909, Coelacanth = 917, CoelacanthAgain = 918, Dancer = 947, Megalodon = 956, MegalodonAgain = 957;

        /// <summary>While it runs, the dancer sets the pace.</summary>
        public const int DanceEvent = 17113;

        /// <summary>Beaten, they bring the story on instead of coming ashore.</summary>
        public static readonly Dictionary<int, int> GoesOn = new() { [Coelacanth] = 11903, [Megalodon] = LastFight };

        /// <summary>Their escape belongs to the story.</summary>
        public static readonly Dictionary<int, int> StoryOfEscape = new() { [902] = 10014, [Shy] = 11181, [Undying] = 11211 };
    }

    public static bool IsMegalodon(int? fishID) => fishID is Ids.Megalodon or Ids.MegalodonAgain;

    protected override bool IsBeaten => base.IsBeaten || m_target?.id == Ids.Megalodon && m_enemyHP <= HalfTime;
    protected override bool MayLeave => m_target?.id != Ids.MegalodonAgain;
    protected override bool CountsCriticals => !IsMegalodon(m_target?.id);

    protected override int ShownHP() => Math.Max(m_enemyHP, m_target?.id switch { Ids.Megalodon => HalfTime, Ids.Coelacanth => 1, _ => 0 });

    /// <summary>Everybody cheers: the next hit is the last.</summary>
    public IEnumerator<Wait> CoelacanthRetry()
    {
        yield return Again(Ids.CoelacanthAgain);
        yield return m_battleManager.Run(m_battleManager.UseDrink(ClassCharm));
        OnlyTap();
    }

    /// <summary>The second half: every hit is a critical one.</summary>
    public IEnumerator<Wait> MegalodonRetry()
    {
        yield return Again(Ids.MegalodonAgain);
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
