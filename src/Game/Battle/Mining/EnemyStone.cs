using System.Numerics;
using Engine;
using Game.World;

namespace Game.Battle;

/// <summary>A stone on a floor of the mine, from a small rock to the master of the last floor.</summary>
public sealed class EnemyStone : Enemy
{
    const int Looks = 26, BOX_STONE_SPRITE_ID = 27;

    /// <summary>Blocks of floors whose stone is brown, grey and violet.</summary>
    const int Brown = 1, Grey = 2, Violet = 4;

    /// <summary>The hammer reaches a stone from this far off its edge.</summary>
    const float Reach = 60;

    /// <summary>Parts of its HP below which a stone has its first cracks, more, and most.</summary>
    static readonly float[] cracks = [0.8f, 0.5f, 0.25f];

    /// <summary>Size of a stone on which the drawings of the cracks fit as they are.</summary>
    static readonly Vector2 crackedSize = new(125, 95);

    [Wired] Circle m_collider;
    [Wired] Image m_crack;

    /// <summary>Where it stands on the ground, as large as its kind.</summary>
    [Wired] GameObject m_foot;
    [Wired] StoneDestroyAnime m_destroyAnime;

    Build build = null!;
    Tween? trembling;
    int floor;

    /// <param name="Picture">Without the letter that says whole or broken.</param>
    /// <param name="Block">Whose rubble flies when it is struck.</param>
    /// <param name="Y">Where a master stands in his room.</param>
    sealed record Build(string Picture, int Block, float Radius, float Scale = 1, float Y = 0);

    public LaidStone Laid { get; private set; }
    public StoneKind Kind => Laid.Kind;

    /// <summary>A master's picture, which shows his face.</summary>
    public Sprite? Picture => m_spriteRenderer.Sprite;

    public void Init(LaidStone laid, int floorNum)
    {
        (Laid, floor) = (laid, floorNum);
        int block = MiningSpawner.BlockOf(floor), look = Chance.Int(1, Looks);
        build = Kind switch
        {
            StoneKind.Ordinary => new($"採掘_岩{look:00}", look % 2 == 1 ? Brown : Grey, 38),
            StoneKind.Treasure => new($"採掘_岩{BOX_STONE_SPRITE_ID}", Violet, 46, 1.2f),
            StoneKind.MidBoss => new($"採掘_中ボス岩{block:00}", block, 105, 1.7f, 273),
            _ when floor == CaveManager.LastFloor => new($"採掘_ボス岩{block:00}", block, 185, 2.3f, 287),
            _ => new($"採掘_ボス岩{block:00}", block, 110, 1.55f, 248.1f),
        };
        bool isMaster = Kind is StoneKind.MidBoss or StoneKind.Boss;
        Init(laid.Row.id, isMaster ? AreaManager.INSIDE_POS + new Vector2(0, build.Y) : laid.Cell, fishFlag: false);
        m_bossFlg = isMaster;

        m_collider.Radius = build.Radius;
        m_foot.Y = -MapLayer.SOLES - (isMaster ? build.Radius * 0.6f : 12);
        m_foot.Scale = new(build.Scale);
        Object.Get<Sort>()!.Foot = m_foot.Y;
        m_spriteRenderer.Sprite = Content.Sprite(build.Picture + "a");
    }

    public override int GetEnemyLv() => GameMasterData.Instance.stoneData.GetStoneLv(m_id, floor);
    public override bool IsNew() => false;
    public override float GetSize() => build.Radius;

    public bool IsInReach(Vector2 player) => Object.ActiveInHierarchy && Vector2.Distance(player, GetPos()) <= build.Radius + Reach;

    /// <summary>Shows a hit of the hammer: the better, the more flies off.</summary>
    public void Chip(HitRank hitRank)
    {
        var (sec, pieces, size) = hitRank switch { HitRank.NICE => (0.3f, 3, 0.45f), HitRank.GREAT => (0.4f, 5, 0.5f), _ => (0.55f, 9, 0.6f) };
        Tremble(sec);
        m_destroyAnime.ThrowRubble(build.Block, pieces, size);
    }

    /// <summary>Shows how much the stone still bears.</summary>
    /// <param name="left">Of its HP, from 0 to 1.</param>
    public void Crack(float left)
    {
        int level = cracks.Count(part => left < part);
        m_crack.Active = level > 0;
        if (level == 0 || m_spriteRenderer.Sprite is not { } stone) return;
        m_crack.Sprite = Content.Sprite($"stone-crack-{level}");
        m_crack.Object.Scale = new(MathF.Min(stone.Size.X / crackedSize.X, stone.Size.Y / crackedSize.Y));
        m_crack.Object.Y = stone.Size.Y * 0.36f;
    }

    public void Tremble(float sec)
    {
        trembling?.Complete();
        trembling = m_spriteRenderer.Shake(sec, strength: 5, times: (int)(sec * 20));
    }

    public override void EnemyDestroy()
    {
        base.EnemyDestroy();
        m_spriteRenderer.Active = m_collider.Enabled = false;
    }

    public override IEnumerator<Wait> EnemyDestroyAnime(bool isEscape, bool isReplenish)
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_39_MINING);
        EnemyDestroy();
        var tables = GameMasterData.Instance;
        var ore = Kind is StoneKind.Treasure ? null : tables.itemData.GetItemSprite(tables.stoneData.GetStoneData(m_id)!.itemID);
        m_destroyAnime.ThrowRubble(build.Block, IsBoss ? 11 : 6, IsBoss ? 1 : 0.65f);
        yield return m_destroyAnime.DestroyAnimeStart(Content.Sprite(build.Picture + "b"), ore, IsBoss ? 2.4f : 1.4f);
    }
}
