using System.Numerics;
using Engine;

namespace Game.Battle;

// The timing gauge: bars that lie over one another, and the pointer that runs to and fro over them.
public sealed partial class BattleUI
{
    const float HIT_GAUGE_WIDTH = 507, HIT_GAUGE_HEIGHT = 49;
    const string POINTER_ANIME_NAME = "FishingMove";

    /// <summary>The factor on the pointer's speed in an ordinary fight.</summary>
    const float Pace = 1.5f;

    /// <summary>From this power on there is no critical bar.</summary>
    public const float NoCritical = 100;

    /// <summary>No bar gets narrower by power alone, and no critical one lies farther from the middle.</summary>
    const float Narrowest = 50, CriticalReach = 203.5f;

    /// <summary>Width of the nice bar and the great bar, as parts of what the enemy leaves.</summary>
    static readonly float[] HIT_GAUGE_RATE = [1, 0.3f];

    /// <summary>By hit rank: nice, great, critical.</summary>
    [Wired] List<Image> m_hitGauge;
    [Wired] Clip m_pointer;
    [Wired] Image m_pointerImage;
    [Wired] GameObject? _criticalLineL, _criticalLineR;

    readonly List<Tween> sizing = [];
    float m_pointerSpeed;

    Image Critical => m_hitGauge[(int)HitRank.CRITICAL];

    /// <param name="time">Seconds in which the bars take their width.</param>
    /// <param name="drinkPower">1: no drink; the critical bar goes to another place.</param>
    public void SetBattleRangeSize(float power, float time, float drinkPower, int enemyID)
    {
        EndSizing();
        Critical.Active = power < NoCritical;
        m_tapAim.Text = Critical.Active ? "赤をねらえ" : "黄色をねらえ";
        if (drinkPower == 1) Critical.Object.X = Chance.Float(-CriticalReach, CriticalReach);

        bool onlyCritical = FishingBattle.IsMegalodon(enemyID);
        float room = Math.Max(Narrowest, HIT_GAUGE_WIDTH - 5 * power) * drinkPower;
        for (int i = 0; i < HIT_GAUGE_RATE.Length; i++)
        {
            m_hitGauge[i].Active = !onlyCritical;
            Resize(m_hitGauge[i], Math.Min(HIT_GAUGE_WIDTH, room * HIT_GAUGE_RATE[i]), time);
        }
    }

    /// <summary>Sizes the bars so that every tap is a critical hit.</summary>
    public void SetBattleRangeSize67()
    {
        EndSizing();
        Critical.Object.X = 0;
        Resize(Critical, HIT_GAUGE_WIDTH, 1);
        SetCriticalLines(false);
    }

    /// <summary>Sets the pointer's speed; at 0 it stands still until <see cref="RestartPointerAnime"/>.</summary>
    public void SetPointerAnimeSpeed(float speed)
    {
        if (m_pointer.Speed != 0) m_pointerSpeed = m_pointer.Speed;
        m_pointer.Speed = speed * Pace;
        if (!m_pointer.IsPlaying && speed != 0) m_pointer.Play(POINTER_ANIME_NAME);
    }

    public void RestartPointerAnime()
    {
        m_pointer.Speed = m_pointerSpeed;
        if (!m_pointer.IsPlaying) m_pointer.Play(POINTER_ANIME_NAME);
    }

    public Vector2 GetPointerPos() => m_pointer.Object.Anchored;

    /// <summary>Whether the pointer lies on a bar, edges included.</summary>
    public static bool TapClearCheck(Vector2 pointer, Image bar) => MathF.Abs(pointer.X - bar.Object.X) <= bar.Object.Size.X / 2;

    /// <summary>The best of the bars under the pointer.</summary>
    public HitRank GetHitRank()
    {
        int best = m_hitGauge.FindLastIndex(bar => bar.Active && TapClearCheck(GetPointerPos(), bar));
        return best < 0 ? HitRank.BAD : (HitRank)best;
    }

    void Resize(Image bar, float width, float time)
    {
        if (time > 0) sizing.Add(bar.SizeTo(new(width, HIT_GAUGE_HEIGHT), time));
        else bar.Object.Size = new(width, HIT_GAUGE_HEIGHT);
    }

    /// <summary>Lets the bar that was hit jump.</summary>
    static void Beat(Image bar)
    {
        bar.Object.Scale = new(1, 1.35f);
        bar.ScaleTo(1, 0.3f);
    }

    void EndSizing()
    {
        foreach (var tween in sizing) tween.Kill();
        sizing.Clear();
    }

    void SetCriticalLines(bool isActive)
    {
        _criticalLineL?.Active = isActive;
        _criticalLineR?.Active = isActive;
    }
}
