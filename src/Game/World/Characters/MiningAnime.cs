using System.Numerics;
using Engine;
using Game.Battle;
using Game.Save;

namespace Game.World;

/// <summary>
/// The player at a stone, in place of his usual body: he holds the hammer raised, knocks now and then, and strikes with a
/// tap. A bad one bounces off and throws him back.
/// </summary>
public sealed class MiningAnime : Component
{
    /// <summary>Seconds until the hammer is on the stone, and until it is raised again.</summary>
    const float StrikeTime = 0.06f, RaiseTime = 0.4f;

    /// <summary>How far a full strike carries him toward the stone, and a bad one away from it.</summary>
    const float Lunge = 9, Stagger = 15;

    /// <summary>The force of a blow that only shows that he is at work.</summary>
    const float Light = 0.35f;

    /// <param name="Letter">Of the figure's picture.</param>
    /// <param name="Raised">Angle of the raised hammer.</param>
    /// <param name="Struck">Its angle on the stone, and in <paramref name="Back"/> that after it has bounced off.</param>
    /// <param name="Reach">From the hand's place to where it is at a strike.</param>
    /// <param name="Lean">Degrees at a full strike.</param>
    /// <param name="Front">So far he and his hammer are drawn before where he stands, to lie over the stone; 0: the stone is behind him.</param>
    readonly record struct Stance(char Letter, Vector2 Hand, float Raised, float Struck, float Back, Vector2 Reach, float Lean, float Front);

    /// <summary>In the order of <see cref="Direction"/>.</summary>
    static readonly Stance[] stances =
    [
        new('v', new(-17, -15), 18, 70, -100, new(-4, 8), 10, 30),
        new('w', new(20, -9), -48, 14, -100, new(-14, 26), 0, 0),
        new('x', new(10, -17), -60, -176, -45, new(-8, -2), 0, 100),
        new('y', new(17, -15), -18, -70, 100, new(4, 8), -10, 30),
    ];

    /// <summary>Before a stone he is drawn a little aside, so that his back does not hide it.</summary>
    static readonly Vector2 aside = new(-34, 0);

    static readonly Vector2 soles = new(0, -MapLayer.SOLES);

    [Wired] GameObject m_figure;
    [Wired] Image m_player;
    [Wired] Held m_hammer;

    List<Sprite?> body = [];
    Sprite? ready, heaving, startled, glad;
    Direction facing;
    Tween? strike;

    /// <summary>Where the hammer is: 0 raised, 1 on the stone, -1 thrown back.</summary>
    float swing;

    /// <summary>The force of the running strike; 1 is a full one.</summary>
    float force;

    /// <summary>The player's place among what stands on the map.</summary>
    Sort? Place => Object.Parent?.Get<Sort>();

    /// <summary>Where his figure is between two strikes.</summary>
    Vector2 Ground => facing is Direction.UP ? aside : default;

    public void Init()
    {
        SetPlayerSkin();
        SetHammerSkin();
        Active = false;
    }

    public void SetPlayerSkin() => body = UserData.Instance.systemData.GetSitSkinSpriteList();

    public void SetHammerSkin()
    {
        if (UserData.Instance.systemData.GetHammerSpriteList() is [_, var left, var up, var down, _, _, _, var right])
            m_hammer.SetSprites(left, up, down, right);
    }

    public void AnimeStart(Direction direction)
    {
        AnimeStop();
        facing = direction;
        (ready, heaving, startled, glad) = (Pose(Moods.Set), Pose(Moods.Heaving), Pose(Moods.Startled), Pose(Moods.Glad));
        m_player.Sprite = ready;
        Place?.Foot = soles.Y - stances[(int)facing].Front;
        m_figure.Anchored = Ground;
        Active = true;
    }

    public void Knock() => Strike(Light, hold: 0.05f);

    /// <summary>The blow that answers a tap.</summary>
    public void Strike(HitRank hitRank)
    {
        if (hitRank is HitRank.BAD) BounceOff();
        else Strike(hitRank switch { HitRank.NICE => 0.7f, HitRank.GREAT => 1, _ => 1.35f }, hold: hitRank is HitRank.CRITICAL ? 0.3f : 0.18f);
    }

    public void AnimeStop() => strike?.Complete();

    /// <summary>The stone has given way.</summary>
    public void Cheer()
    {
        AnimeStop();
        m_player.Sprite = glad;
        strike = new Sequence(this).Append(m_figure.Hop(18, 0.34f)).Append(m_figure.Hop(10, 0.28f));
    }

    protected override void OnDisable() => Place?.Foot = soles.Y;

    protected override void Step()
    {
        var stance = stances[(int)facing];
        var toStone = GameUtils.GetDirection(facing);
        float tremble = force == 0 ? 2.5f * MathF.Sin((float)Clock.Now * 3.2f) : 0, pressed = MathF.Max(0, swing) * force;
        var hand = stance.Hand + stance.Reach * MathF.Max(0, swing);
        float angle = float.Lerp(stance.Raised, swing < 0 ? stance.Back : stance.Struck, MathF.Abs(swing)) + tremble;
        m_hammer.Show(new(hand.X, hand.Y, angle, Behind: stance.Front == 0, Mirrored: facing is Direction.RIGHT), m_hammer.SpriteFor(facing));
        if (force == 0) return;
        float lean = stance.Lean * (swing < 0 ? 1.2f * swing : pressed);
        m_figure.Angle = lean;
        m_figure.Anchored = Ground + soles - Vector2.Transform(soles, Matrix3x2.CreateRotation(float.DegreesToRadians(lean)))
            + toStone * (swing < 0 ? Stagger * swing : Lunge * pressed);
    }

    void Strike(float strength, float hold)
    {
        Begin(strength, strength > Light ? heaving : ready)
            .Append(this.Number(swing, 1, StrikeTime, s => swing = s).Ease(Ease.Linear))
            .Pause(hold)
            .Append(this.Number(1, 0, RaiseTime, s => swing = s).Ease(Ease.InOutQuart));
    }

    void BounceOff()
    {
        Begin(1, startled)
            .Append(this.Number(swing, 0.8f, StrikeTime, s => swing = s).Ease(Ease.Linear))
            .Append(this.Number(0.8f, -1, 0.12f, s => swing = s))
            .Pause(0.35f)
            .Append(this.Number(-1, 0, RaiseTime, s => swing = s).Ease(Ease.InOutQuart));
    }

    Sequence Begin(float strength, Sprite? face)
    {
        var (last, blow) = (strike, new Sequence(this));
        strike = blow;
        last?.Kill();
        (force, m_player.Sprite) = (strength, face);
        blow.Finally(() =>
        {
            if (strike != blow) return;
            (swing, force, m_figure.Angle, m_figure.Anchored, m_player.Sprite) = (0, 0, 0, Ground, ready);
        });
        return blow;
    }

    Sprite? Pose(string mood)
    {
        if (body.ElementAtOrDefault((int)facing) is not { } seated) return null;
        return Content.Sprite($"{seated.Name[..^1]}{stances[(int)facing].Letter}~{mood}", isOptional: true) ?? Moods.Of(seated, mood);
    }
}
