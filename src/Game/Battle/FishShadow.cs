using System.Numerics;
using Engine;
using Game.Save;
using Game.World;

namespace Game.Battle;

/// <summary>A fish, as one sees it from above the water. Its place is that of its head.</summary>
public class FishShadow : Enemy
{
    /// <summary>Seconds for each of its pictures, while it swims and on the hook.</summary>
    const float SPEED = 0.5f, StruggleSpeed = 0.1f;

    /// <summary>Degrees by which the body sways with the tail: swimming, and struggling.</summary>
    const float Sway = 2.5f, StruggleSway = 8;

    const float AppearTime = 1, VanishTime = 0.5f, TurnTime = 0.25f;

    /// <summary>The longest time that a fish takes to turn toward its goal.</summary>
    const float LongestTurn = 1.5f;

    /// <summary>Seconds that a fish rests at first, swims, and waits before it looks for the next way.</summary>
    const float RestMax = 5, SwimMin = 15, SwimMax = 30, SwimInterval = 25;

    /// <summary>How far an escaping fish shoots off backward, and how quickly it turns.</summary>
    const float FlightWay = 150, FlightTurn = 0.1f;

    /// <summary>The last id of the story's fish, nearly all of which lie still.</summary>
    const int LastStill = 999;

    /// <summary>Scale of the last lord's shadow, under both its ids.</summary>
    const float MegalodonScale = 1.6f;

    const int FacingTries = 12;

    /// <summary>How many pictures a hooked fish has, which has come up under the surface.</summary>
    const int HookedFrames = 5;
    const float ThrashSpeed = 0.045f, LordThrashSpeed = 0.085f, RiseTime = 0.3f;

    /// <summary>Length of a hooked fish, by <see cref="FishParam.Size"/>.</summary>
    static readonly Dictionary<FishParam.Size, float> hookedLengths = new()
    {
        [FishParam.Size.XS] = 72, [FishParam.Size.S] = 86, [FishParam.Size.M] = 106, [FishParam.Size.L] = 136, [FishParam.Size.XL] = 250,
    };

    /// <summary>Degrees beside the line's direction in which it tries to lie: the first of those that have most water under it.</summary>
    static readonly float[] alongLine = [0, 35, -35, 70, -70, 95, -95], acrossLine = [72, -72, 90, -90, 50, -50, 0];

    static readonly Vector2 soles = new(0, MapLayer.SOLES);

    /// <summary>What turns; the head lies in it.</summary>
    [Wired] GameObject m_shadow, m_headPos;

    /// <summary>Each effect is made when it first shows: few of the island's many shadows ever need one.</summary>
    GameObject? m_bossEffect, m_darkEffect, m_deepEffect, m_rareEffect, rainbowEffect;

    SpawnFishState state;
    FishSpawner? m_parentArea;
    List<Sprite> m_spriteList = [];
    float m_animeCnt;

    /// <summary>Seconds for each picture while it thrashes on the hook; 0 before that.</summary>
    float thrash;

    /// <summary>The fish was called by an item, and waits where it is.</summary>
    bool m_itemFlg;

    /// <summary>The fish swims about by itself.</summary>
    bool FreeMoveFlag;

    /// <summary>The running move or turn, and the running fade. A new one ends the last.</summary>
    Tween? m_sequence, fade;

    static FishData Species => GameMasterData.Instance.fishData;

    /// <summary>Sets up a fish that only moves when it is told to.</summary>
    public void Init(int fishID, Vector2 startPos) => Init(new SpawnFishState(fishID), startPos, null);

    public void Init(SpawnFishState fish, Vector2 startPos, FishSpawner? area, bool isItem = false)
    {
        Init(fish.ID, startPos, true);
        (state, m_parentArea, m_itemFlg) = (fish, area, isItem);
        m_bossFlg = fish.ID is >= FishData.EventFishID and <= LastStill and not (StoryFish.SmallFry or StoryFish.Shy);
        FreeMoveFlag = area is not null && !isItem && !m_bossFlg && !Species.IsBoss(fish.ID);
        Object.Scale = new(fish.ID is StoryFish.Megalodon or StoryFish.MegalodonAgain ? MegalodonScale : 1);
        Figure.Anchored = default;
        (Figure.Angle, m_shadow.Scale, thrash) = (0, Vector2.One, 0);

        m_spriteList = Species.GetFishShadowSpriteList(fish.ID);
        m_headPos.X = GetSize();
        m_animeCnt = Chance.Float(0, m_spriteList.Count);
        if (m_bossFlg) m_shadow.Angle = fish.ID == StoryFish.Coelacanth ? 90 : 180;
        else Face();
    }

    /// <summary>One of the pictures that it shows now.</summary>
    public Sprite? Body => m_spriteList.ElementAtOrDefault(m_spriteList.Count / 2);

    public override int GetEnemyLv() => Species.GetFishData(m_id)?.lv ?? -1;
    public override bool IsNew() => !UserData.Instance.fishData.CheckFishState(m_id);
    public override float GetSize() => m_spriteList.Count > 0 ? m_spriteList[0].Size.X / 2 : 0;

    public override Vector2 GetPos() => m_headPos.World + soles;
    public override void SetPos(Vector2 pos) => Object.World += pos - GetPos();

    public override void SetMove(Vector2 pos, float sec)
    {
        m_sequence?.Kill();
        var way = pos - GetPos();
        if (way.LengthSquared() < 1e-10f) return;
        var middle = m_shadow.World + soles - Object.World;
        var head = middle + Vector2.Normalize(way) * (m_headPos.X * Object.Scale.X);
        m_sequence = new Sequence(this)
            .Append(this.MoveTo(pos - head, sec, Space.World))
            .Join(m_shadow.TurnTo(GameUtils.GetAngle(way), Math.Min(sec, LongestTurn)));
    }

    /// <summary>Backs away, to as far beyond the point as it was before it.</summary>
    public void SetBackMove(Vector2 pos, float sec)
    {
        m_sequence?.Kill();
        m_sequence = this.MoveTo(Object.World + 2 * (pos - GetPos()), sec, Space.World);
    }

    /// <summary>Turns the fish at once; at 0 degrees it looks to the right.</summary>
    public void SetRotate(float degrees) => m_shadow.Angle = degrees;

    public void MoveRotate(float degrees, float sec)
    {
        m_sequence?.Kill();
        m_sequence = m_shadow.TurnTo(degrees, sec);
    }

    /// <summary>Lets the hooked fish come up and thrash, its head toward the player. If he looks up or down, it lies across the line.</summary>
    /// <param name="hook">The cell's place, not where that is painted.</param>
    /// <returns>From its head to its tail.</returns>
    public Vector2 Hook(Direction direction, Vector2 hook)
    {
        bool isLord = Species.LooksLordly(m_id);
        float length = hookedLengths[isLord ? FishParam.Size.XL : Species.GetSize(m_id)], before = 2 * GetSize();
        float away = GameUtils.GetAngle(GameUtils.GetDirection(direction));
        var ways = direction is Direction.UP or Direction.DOWN ? acrossLine : alongLine;
        var body = ways.Select(Body).MaxBy(tail => m_parentArea?.WaterUnder(hook, hook + tail) ?? 0);

        string looks = m_id == StoryFish.Pixels ? "pixels" : isLord ? "lord" : "fish";
        m_spriteList = [.. Enumerable.Range(1, HookedFrames).Select(frame => Content.Sprite($"hooked-{looks}-{frame}")!)];
        foreach (var frame in m_spriteList) frame.Prepare();
        (m_headPos.X, Figure.Angle, thrash) = (GetSize(), 0, isLord ? LordThrashSpeed : ThrashSpeed);
        m_shadow.Scale = new(before / (2 * GetSize()));
        m_bossEffect?.Active = false;
        m_sequence?.Kill();
        m_sequence = new Sequence(this)
            .Append(m_shadow.TurnTo(GameUtils.GetAngle(-body), TurnTime))
            .Join(m_shadow.ScaleTo(length / (2 * GetSize()), RiseTime).Ease(Ease.OutBack));
        return body;

        Vector2 Body(float beside) => Vector2.Transform(new(length * Object.Scale.X, 0), Matrix3x2.CreateRotation(float.DegreesToRadians(away + beside)));
    }

    /// <summary>Hides the shadow while the fish is in the air.</summary>
    public void SetSubmerged(bool isUnder) => m_shadow.Active = isUnder;

    /// <summary>Lets the shadow rise out of the deep.</summary>
    public void EnemySpawnAnime()
    {
        fade?.Kill();
        Active = true;
        ShowEffects(false);
        m_spriteRenderer.Color = Color.Clear;
        fade = m_spriteRenderer.ColorTo(Color.White, AppearTime).OnEnd(() => ShowEffects(true));
    }

    public override IEnumerator<Wait> EnemyDestroyAnime(bool isEscape, bool isReplenish)
    {
        m_sequence?.Kill();
        fade?.Kill();
        ShowEffects(false);
        fade = m_spriteRenderer.ColorTo(Color.Clear, VanishTime).OnEnd(() => EnemyDestroy(isEscape, isReplenish));
        if (isEscape && IsBattle)
            m_sequence = new Sequence(this).Append(Figure.TurnTo(180, FlightTurn)).Join(Figure.MoveXTo(-FlightWay, VanishTime));
        yield return Wait.Step;
    }

    /// <summary>Removes the fish at once, without an animation.</summary>
    public override void EnemyDestroy()
    {
        base.EnemyDestroy();
        m_sequence?.Kill();
        fade?.Kill();
        Active = false;
    }

    protected override void OnEnable()
    {
        if (FreeMoveFlag) Run(FreeMove());
    }

    /// <summary>Plays the shadow's pictures forth and back.</summary>
    protected override void Step()
    {
        if (!m_initFlg || m_destroyFlg || m_spriteList.Count == 0) return;
        m_animeCnt += Clock.Delta / (thrash > 0 ? thrash : IsBattle ? StruggleSpeed : SPEED);
        int turn = Math.Max(1, 2 * m_spriteList.Count - 2), frame = (int)m_animeCnt % turn;
        m_spriteRenderer.Sprite = m_spriteList[Math.Min(frame, turn - frame)];
        if (thrash == 0 && fade is null or { IsOver: true }) Figure.Angle = MathF.Sin(m_animeCnt * MathF.Tau / turn) * (IsBattle ? StruggleSway : Sway);
    }

    GameObject Figure => m_spriteRenderer.Object;

    /// <summary>Turns the fish so that it has most water under it, and no bank over it.</summary>
    void Face()
    {
        var (best, most) = (0f, -1);
        for (int i = 0; i < FacingTries && most < FishSpawner.AllWater; i++)
        {
            m_shadow.Angle = Chance.Float(-180, 180);
            var head = GetPos() - Object.World;
            int water = m_parentArea?.WaterAround(Object.World + head, Object.World - head) ?? FishSpawner.AllWater;
            if (water > most) (best, most) = (m_shadow.Angle, water);
        }
        m_shadow.Angle = best;
    }

    void EnemyDestroy(bool isEscape, bool isReplenish)
    {
        EnemyDestroy();
        if (m_itemFlg && isEscape)
        {
            Init(state, Object.World, m_parentArea, isItem: true);
            EnemySpawnAnime();
        }
        else if (!m_itemFlg && isReplenish) m_parentArea?.AddEnemy(isEscape, true);
    }

    IEnumerator<Wait> FreeMove()
    {
        while (true)
        {
            yield return Chance.Float(0, RestMax);
            if (IsBattle || m_destroyFlg || m_parentArea is null) yield break;
            SetMove(m_parentArea.SelectMovePos(GetPos(), 2 * GetSize()), Chance.Float(SwimMin, SwimMax));
            yield return SwimInterval;
        }
    }

    void ShowEffects(bool isShown)
    {
        Show(ref m_bossEffect, "ShadowRings", Species.IsBoss(m_id));
        Show(ref m_darkEffect, "ShadowMurk", Species.isDark(m_id));
        Show(ref m_deepEffect, "ShadowBubbles", state.DeepFlag);
        Show(ref m_rareEffect, "ShadowGlitter", state.RareFlag);
        Show(ref rainbowEffect, "ShadowRainbow", state.RainbowFlag);

        void Show(ref GameObject? effect, string layout, bool fits)
        {
            if (isShown && fits && effect is null)
            {
                var radarPlate = m_lvText.Object.Parent!;
                effect = Content.Make(layout, radarPlate.Parent);
                effect?.Index = radarPlate.Index;
            }
            effect?.Active = isShown && fits;
        }
    }
}
