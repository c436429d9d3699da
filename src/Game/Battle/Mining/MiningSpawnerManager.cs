using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Battle;

/// <summary>All that comes and goes with a floor of the mine: its stones, the stairs, the treasure box and the sign with its number.</summary>
public sealed class MiningSpawnerManager : SpawnerManager
{
    /// <summary>By this number the story hides the stones, and shows them again.</summary>
    public const int SPAWNER_ID = 0;

    [Wired] GameObject m_stones, m_floorSign;
    [Wired] Label m_floorText;
    [Wired] MiningWarp m_warp;
    [Wired] public CaveBox_2 m_caveBox;

    readonly List<EnemyStone> m_enemyList = [];

    public int floorNum { get; private set; } = 1;

    public IEnumerable<EnemyStone> Stones => m_enemyList.Where(stone => !stone.IsDestroy);

    public override void Init(GameManager gameManager)
    {
        base.Init(gameManager);
        MiningExit();
    }

    /// <summary>Targets the nearest stone in reach.</summary>
    public override void _update()
    {
        var player = m_gameManager.player.GetPos();
        m_target = Stones.Where(stone => stone.IsInReach(player)).MinBy(stone => Vector2.DistanceSquared(stone.GetPos(), player));
    }

    public void FloorInit(CaveArea area, int floor)
    {
        MiningExit();
        (floorNum, m_stones.Active) = (floor, true);
        (m_floorSign.Active, m_floorSign.World, m_floorText.Text) = (true, area.SignPos, $"B{floor}F");
        foreach (var laid in MiningSpawner.Lay(floor, area.StoneCells))
        {
            var stone = Content.Make(nameof(EnemyStone), m_stones)!.Get<EnemyStone>()!;
            stone.Init(laid, floor);
            stone.SetInfo(m_gameManager.IsRadarEffect);
            m_enemyList.Add(stone);
            if (stone.IsBoss) Guard(stone);
        }
    }

    /// <summary>Clears the floor when the player leaves the mine.</summary>
    public void MiningExit()
    {
        foreach (var stone in m_enemyList) stone.Object.Destroy();
        m_enemyList.Clear();
        m_target = null;
        m_warp.Active = m_floorSign.Active = false;
        m_caveBox.FloorInit();
    }

    /// <summary>A stone is beaten: it breaks, and shows what lay under it.</summary>
    public IEnumerator<Wait> Break(EnemyStone stone)
    {
        if (stone.Kind is StoneKind.Boss)
        {
            yield return 0.5f;
            m_gameManager.EventCameraShake(1);
            stone.Tremble(2);
            yield return 2f;
        }
        Run(stone.EnemyDestroyAnime(isEscape: false, isReplenish: false));
        if (stone.IsBoss)
        {
            m_caveBox.FadeIn();
            m_warp.FadeIn();
        }
        if (stone.Kind is StoneKind.Treasure)
        {
            m_caveBox.SetBox(CaveBox_2.BoxType.TREASURE, floorNum, stone.GetPos() - new Vector2(0, 8));
            m_caveBox.FadeIn();
            yield return 1f;
            yield break;
        }
        if (stone is { IsBoss: false, Laid.HidesStairs: true }) m_warp.SetOpen(stone.Laid.Cell, $"階段{MiningSpawner.BlockOf(floorNum):00}", isAnime: true);
        yield return stone.IsBoss ? 1.5f : 0.5f;
        if (stone.IsBoss) m_warp.SetActive(true);
        SoundManager.Instance.playSE(GAME_DEF.SE_40_MINING);
        yield return 1f;
    }

    public override void RadarMode(bool isShow)
    {
        foreach (var stone in Stones) stone.SetInfo(isShow);
    }

    public override void SetEventState(int areaID, SpawnArea.EventState eventState) => m_stones.Active = eventState is not SpawnArea.EventState.INACTIVE;

    /// <summary>Puts the stairs and the box under a master: neither shows or opens before he is beaten.</summary>
    void Guard(EnemyStone master)
    {
        bool isLast = floorNum == CaveManager.LastFloor;
        var place = isLast ? master.Laid.Cell : master.GetPos() + new Vector2(0, master.Kind is StoneKind.MidBoss ? 100 : 1);
        m_caveBox.SetBox(isLast ? CaveBox_2.BoxType.BIG_BOSS : CaveBox_2.BoxType.BOSS, floorNum, place);
        m_caveBox.Conceal();
        if (!master.Laid.HidesStairs) return;
        m_warp.SetOpen(master.Laid.Cell, "階段ボス01", isAnime: false);
        m_warp.SetActive(false);
        m_warp.Conceal();
    }
}
