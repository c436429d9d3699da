using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// A figure on the map: the player, the islanders, the pig. It stands, walks and sits in four directions, and plays what
/// scenes ask of it one after the other.
/// </summary>
public abstract class Character : Component
{
    /// <summary>The pictures: three for each direction, the first standing; then four sitting.</summary>
    public enum BodySkin
    {
        LEFT_1, LEFT_2, LEFT_3, UP_1, UP_2, UP_3, DOWN_1, DOWN_2, DOWN_3, RIGHT_1, RIGHT_2, RIGHT_3,
        SIT_LEFT, SIT_UP, SIT_DOWN, SIT_RIGHT,
    }

    protected const int SKIN_MOVE_OFFSET = 3;
    protected const BodySkin SKIN_SIT_START = BodySkin.SIT_LEFT;

    /// <summary>Seconds for each picture of the walk.</summary>
    protected const float SPEED = 0.2f;

    /// <summary>How high one leaps into a boat or out of it.</summary>
    protected const float LeapHeight = 26;

    /// <summary>Seconds for each quarter of a turn.</summary>
    protected const float RollSec = 0.1f;

    const float JumpSec = 0.4f, JumpHeight = 20, ShakeHeadSec = 0.3f;

    /// <summary>The order of the walk's pictures: stand, step, stand, the other step.</summary>
    static readonly int[] walk = [0, 1, 0, 2];

    /// <summary>Frames that a skin may leave out, and those that are mirrored in their place.</summary>
    static readonly Dictionary<BodySkin, BodySkin> mirrors = new()
    {
        [BodySkin.UP_3] = BodySkin.UP_2, [BodySkin.DOWN_3] = BodySkin.DOWN_2,
        [BodySkin.RIGHT_1] = BodySkin.LEFT_1, [BodySkin.RIGHT_2] = BodySkin.LEFT_2, [BodySkin.RIGHT_3] = BodySkin.LEFT_3,
        [BodySkin.SIT_RIGHT] = BodySkin.SIT_LEFT,
    };

    readonly (Sprite? Sprite, bool Mirrored)[] frames = new (Sprite?, bool)[16];
    GameManager? m_gameManager;
    Sequence? m_animeSequence;
    Tween? leap;
    BodySkin shown = BodySkin.DOWN_1;
    string? mood;

    [Wired] protected Body m_rb;
    [Wired] protected Circle? m_collider;
    /// <summary>What hops, trembles and turns, while the figure keeps its place.</summary>
    [Wired] protected GameObject m_figure;
    [Wired] protected Image m_body;
    [Wired] protected GameObject m_shadow;
    [Wired] protected Held? m_walkRod;

    protected bool m_moveFlg, m_animeFlg, m_moveAnimeFlg;
    public bool m_handFlg, m_sitFlg;
    protected float m_animeCnt = 1;
    protected Direction m_direction = Direction.DOWN;
    protected Vector2 m_initPos, m_calcPos;
    protected Direction m_initDirection = Direction.DOWN;
    protected bool m_initSitFlg;
    protected int m_initAreaID = -1;

    public GameManager gameManager => m_gameManager!;
    public Direction direction => m_direction;
    public bool isMoveAnime => m_moveAnimeFlg;

    public virtual void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        Show(BodySkin.DOWN_1);
        SetRodActive(false);
    }

    protected override void OnDestroy() => KillAnime();

    /// <summary>Called in every step in which the world runs.</summary>
    public virtual void _update()
    {
        if (m_moveAnimeFlg) MoveAnime(true);
    }

    public Vector2 GetPos() => Object.World;

    /// <summary>Places the figure at once.</summary>
    public virtual void SetPos(float x, float y)
    {
        Place(new(x, y));
        MoveAnime(true);
        Stop();
    }

    public void SetPos(Vector2 pos) => SetPos(pos.X, pos.Y);

    protected void Place(Vector2 at)
    {
        Object.World = at;
        m_rb.Stay();
    }

    /// <summary>Moves the figure toward a place in this step; solids may be in the way.</summary>
    public void MovePosition(float x, float y) => m_rb.MoveTo(new(x, y));

    public void SetDirection(Direction direction)
    {
        if (direction is not Direction.NONE) m_direction = direction;
        Stop();
    }

    public void SetEndingPos() => SetDirection(Direction.DOWN);

    public void SetActive(bool flag) => Active = flag;

    public virtual void MoveAnime(bool isMove)
    {
        if (isMove) Walk();
        else
        {
            m_animeCnt = 1;
            Show((BodySkin)((int)m_direction * SKIN_MOVE_OFFSET));
        }
    }

    public virtual void ChangeSitFlag(bool flag)
    {
        m_sitFlg = flag;
        Stop();
    }

    public virtual void Stop()
    {
        m_animeCnt = 1;
        Stand(m_direction);
    }

    public void SetHandFlg(bool flag) => m_handFlg = flag;
    public void SetSitFlg(bool flag) => m_sitFlg = flag;

    public void SetRodActive(bool flag)
    {
        if (m_walkRod is not null) m_walkRod.Active = flag;
    }

    public bool GetRodActive() => m_walkRod is { Active: true };

    public void SetRodImage(int id) => SetRodImageName($"{id}");

    public void SetRodImageName(string rodName)
    {
        SetRodActive(true);
        Carry(rodName);
    }

    protected void Carry(string rod)
    {
        var sprite = Content.Sprite($"{rod}_d");
        m_walkRod?.SetSprites(sprite, sprite, sprite, Content.Sprite($"{rod}_f"));
    }

    public void ShiftRod(Vector2 by)
    {
        if (m_walkRod is null) return;
        m_walkRod.Shift = by;
        m_walkRod.Show(m_direction);
    }

    public void SetCollider(bool flag)
    {
        if (m_collider is not null) m_collider.Enabled = flag;
    }

    // What scenes ask for plays one after the other, in the order in which it was asked for.

    public void KillAnime() => m_animeSequence?.Kill();

    /// <summary>Breaks off whatever it does, and stands upright with its hand down.</summary>
    public void Rest()
    {
        KillAnime();
        (m_handFlg, m_figure.Angle, m_figure.Anchored) = (false, 0, default);
        Stop();
    }

    public void SetDirection(Direction direction, float sec) => InitAnime().Pause(sec).Call(() => SetDirection(direction));

    public virtual void StartMoveAnime(float x, float y, float sec) => Go(_ => new(x, y), sec, back: false);
    public void StartAddMoveAnime(float x, float y, float sec) => Go(from => from + new Vector2(x, y), sec, back: false);

    /// <summary>Walks backwards.</summary>
    public void StartBackMoveAnime(float x, float y, float sec) => Go(_ => new(x, y), sec, back: true);

    /// <summary>Hops on the spot. Like the turns below, it answers how many seconds it takes.</summary>
    public float StartJumpAnime(int count, bool isSE)
    {
        var queue = InitAnime();
        for (int i = 0; i < count; i++)
        {
            if (isSE) queue.Call(() => SoundManager.Instance.playSE(GAME_DEF.SE_22_JUMP));
            queue.Append(m_figure.Hop(JumpHeight, JumpSec));
        }
        return count * JumpSec;
    }

    public float StartRollAnime(int count) => Roll(count, GameUtils.Clockwise);
    public float StartBackrollAnime(int count) => Roll(count, GameUtils.CounterCleckwise);

    public float StartShakeHeadAnime(int count)
    {
        var (queue, start, turns) = (InitAnime(), m_direction, 2 * count + 1);
        queue.Call(() =>
        {
            start = m_direction;
            SetDirection(GameUtils.Clockwise(start));
        });
        for (int i = 0; i < turns; i++) queue.Pause(ShakeHeadSec).Call(() => SetDirection(GameUtils.Clockwise(GameUtils.Clockwise(m_direction))));
        queue.Call(() => SetDirection(start));
        return turns * ShakeHeadSec;
    }

    public void StartShakeAnime(float sec) => InitAnime().Append(m_figure.Shake(sec, strength: 3, times: 15));

    public void StartHandAnime(float sec)
    {
        InitAnime().Call(() => Raise(true)).Pause(sec).Call(() => Raise(false));

        void Raise(bool up)
        {
            m_handFlg = up;
            Stop();
        }
    }

    /// <summary>Tilts the figure by z degrees; x and y have no effect in a flat picture.</summary>
    [SuppressMessage("Style", "IDE0060", Justification = "Scenes give all three angles.")]
    public void StartRotateAnime(float x, float y, float z, float sec) => InitAnime().Append(m_figure.TurnTo(z, sec));

    public void SetWait(float sec) => InitAnime().Pause(sec);

    /// <summary>Leaps into a boat or out of it, at once. An earlier leap is ended on the ground.</summary>
    protected void Leap(float height)
    {
        leap?.Complete();
        leap = m_figure.Hop(height, 0.32f);
    }

    protected Sequence InitAnime()
    {
        if (m_animeFlg) return m_animeSequence!;
        leap?.Complete();
        m_animeFlg = true;
        m_animeSequence = new Sequence(this);
        m_animeSequence.Finally(() => m_animeFlg = m_moveAnimeFlg = false);
        return m_animeSequence;
    }

    void Go(Func<Vector2, Vector2> target, float sec, bool back)
    {
        Vector2 from = default, to = default;
        InitAnime()
            .Call(() =>
            {
                (from, to) = (GetPos(), target(GetPos()));
                SetDirection(GameUtils.GetDirection(back ? from - to : to - from));
                m_moveAnimeFlg = true;
            })
            .Append(this.Number(0, 1, sec, t => Object.World = Vector2.Lerp(from, to, t)).Ease(Ease.Linear))
            .Call(() =>
            {
                m_moveAnimeFlg = false;
                SetPos(to);
            });
    }

    float Roll(int count, Func<Direction, Direction> turn)
    {
        var queue = InitAnime();
        for (int i = 0; i < 4 * count; i++) queue.Pause(RollSec).Call(() => SetDirection(turn(m_direction)));
        return 4 * count * RollSec;
    }

    // Pictures

    /// <summary>Puts on a skin: its pictures in the order of <see cref="BodySkin"/>. A missing one leaves what was there.</summary>
    protected void Dress(IReadOnlyList<Sprite?> skin)
    {
        for (int i = 0; i < skin.Count && i < frames.Length; i++)
        {
            if (skin[i] is { } sprite) frames[i] = (sprite, false);
            else if (mirrors.TryGetValue((BodySkin)i, out var other) && skin[(int)other] is { } mirrored) frames[i] = (mirrored, true);
        }
        Show(shown);
    }

    protected void Dress(BodySkin frame, Sprite? sprite, bool mirrored = false)
    {
        if (sprite is not null) frames[(int)frame] = (sprite, mirrored);
    }

    public Sprite? SpriteOf(BodySkin frame) => frames[(int)frame].Sprite;

    /// <summary>Its picture at rest: standing or sitting, as it faces.</summary>
    public Sprite? AtRest => SpriteOf(m_sitFlg ? SKIN_SIT_START + (int)m_direction : (BodySkin)((int)m_direction * SKIN_MOVE_OFFSET));

    protected void Show(BodySkin frame)
    {
        shown = frame;
        (m_body.Sprite, m_body.Mirrored) = frames[(int)frame];
        if (mood is not null) m_body.Sprite = InMood(m_body.Sprite);
    }

    /// <summary>Shows a mood in the figure's face, until the next one; null for its usual face.</summary>
    public void Feel(string? mood)
    {
        this.mood = mood;
        Show(shown);
    }

    /// <summary>A picture of the figure, as the figure feels.</summary>
    [return: NotNullIfNotNull(nameof(picture))]
    public Sprite? InMood(Sprite? picture) => picture is null || mood is null ? picture : Moods.Of(picture, mood);

    /// <summary>The next picture of the walk. Whoever begins to walk begins with a step.</summary>
    protected void Walk()
    {
        m_animeCnt = (m_animeCnt + Clock.Delta) % (walk.Length * SPEED);
        Show((BodySkin)((int)m_direction * SKIN_MOVE_OFFSET + walk[(int)(m_animeCnt / SPEED)]));
        m_walkRod?.Show(m_direction);
    }

    /// <summary>Shows the standing picture of a direction, without turning the figure itself.</summary>
    protected void Stand(Direction direction)
    {
        Show(m_sitFlg ? SKIN_SIT_START + (int)direction : (BodySkin)((int)direction * SKIN_MOVE_OFFSET + (m_handFlg ? 1 : 0)));
        m_walkRod?.Show(direction);
    }
}
