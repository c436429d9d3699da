using System.Numerics;
using Engine;
using Game.Save;
using Game.World;

namespace Game.Battle;

/// <summary>A fish, as one sees it from above the water. Its place is that of its head.</summary>
public sealed class FishShadow : Enemy
{
    /// <summary>Seconds for each of its pictures.</summary>
    const float SPEED = 0.5f;

    const float AppearTime = 1, VanishTime = 0.5f, TurnTime = 0.25f;

    static readonly Vector2 soles = new(0, MapLayer.SOLES);

    /// <summary>What turns; the head lies in it.</summary>
    [Wired] GameObject m_shadow, m_headPos;

    List<Sprite> m_spriteList = [];
    Tween? m_sequence;

    public void Init(int fishID, Vector2 startPos)
    {
        Init(fishID, startPos, true);
        m_shadow.Angle = Chance.Float(-180, 180);
        m_spriteList = GameMasterData.Instance.fishData.GetFishShadowSpriteList(fishID);
        if (m_spriteList.Count > 0) m_headPos.X = m_spriteList[0].Size.X / 2;
    }

    public override int GetEnemyLv() => GameMasterData.Instance.fishData.GetFishData(m_id)?.lv ?? -1;
    public override bool IsNew() => !UserData.Instance.fishData.CheckFishState(m_id);
    public override float GetSize() => m_spriteList.Count > 0 ? m_spriteList[0].Size.X / 2 : 0;

    public override Vector2 GetPos() => m_headPos.World + soles;
    public override void SetPos(Vector2 pos) => Object.World += pos - GetPos();

    public override void SetMove(Vector2 pos, float sec)
    {
        m_sequence?.Kill();
        var way = pos - GetPos();
        if (way.LengthSquared() < 1e-10f) return;
        float angle = MathF.Atan2(way.Y, way.X);
        var head = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * m_headPos.X;
        m_sequence = new Sequence(this)
            .Append(this.MoveTo(pos - head, sec, Space.World))
            .Join(m_shadow.TurnTo(angle * (180 / MathF.PI), sec));
    }

    /// <summary>Its head comes to point at a player who looks this way.</summary>
    public override void FixDirection(Direction direction)
    {
        m_sequence?.Kill();
        if (direction is Direction.NONE) return;
        m_sequence = m_shadow.TurnTo(direction switch { Direction.UP => -90, Direction.DOWN => 90, Direction.RIGHT => 180, _ => 0 }, TurnTime);
    }

    public void EnemySpawnAnime()
    {
        m_sequence?.Kill();
        Active = true;
        m_spriteRenderer.Color = Color.Clear;
        m_sequence = m_spriteRenderer.ColorTo(Color.White, AppearTime).Finally(() => m_spriteRenderer.Color = Color.White);
    }

    public override IEnumerator<Wait> EnemyDestroyAnime(bool isEscape, bool isReplenish)
    {
        m_sequence?.Kill();
        m_sequence = m_spriteRenderer.ColorTo(Color.Clear, VanishTime).Finally(EnemyDestroy);
        yield return Wait.Step;
    }

    public override void EnemyDestroy()
    {
        base.EnemyDestroy();
        Active = false;
    }

    /// <summary>There and back through its pictures.</summary>
    protected override void Step()
    {
        if (!m_initFlg || m_destroyFlg || m_spriteList.Count == 0) return;
        int turn = Math.Max(1, 2 * m_spriteList.Count - 2), frame = (int)(Clock.Now / SPEED) % turn;
        m_spriteRenderer.Sprite = m_spriteList[Math.Min(frame, turn - frame)];
    }
}
