using Engine;

namespace Game.World;

/// <summary>
/// The player's figure. On land it goes on foot, on water by boat, and changes between them where the shore lets
/// it. What it wears and how it fishes stands in files of their own.
/// </summary>
public sealed partial class Player : Character
{
    public const string TAG = "Player";

    public const float WalkerRadius = 15, BoatRadius = 40;

    [Wired] BathEffect bathFaceLayer;
    /// <summary>The boat with what swims around it; its near wall lies over rider and pig.</summary>
    [Wired] GameObject m_ship, m_foam, m_wake;
    [Wired] Held m_boat, m_boatFront;
    /// <summary>For each direction: where a cast lands, where the float lies, where the pig sits in the boat.</summary>
    [Wired] List<GameObject> m_castPoint, m_floatPoint, m_pigPoint;

    TileTag m_tileTag = TileTag.BASE;
    bool m_castFlg, _bathFlag;

    public TileTag tileTag => m_tileTag;

    /// <summary>A cast from here would land on water.</summary>
    public bool IsCast => m_castFlg;

    public override void Init(GameManager gameManager)
    {
        base.Init(gameManager);
        InitLooks();
        MoveAnime(true);
        MoveAnime(false);
        SetRodActive(true);
        bathFaceLayer.SetPos(AreaManager.ANOTHER_POS);
    }

    /// <summary>Called in every step, before bodies move.</summary>
    public override void _update()
    {
        base._update();
        StayOnGround();
        if (gameManager.IsOperation && !m_animeFlg) MoveAnime(Move());
        Rock();
        CheckCastPoint();
        EffectUpdate();
    }

    public override void SetPos(float x, float y)
    {
        Place(new(x, y));
        MoveAnime(true);
        MoveAnime(false);
    }

    /// <summary>Animates the player on foot or by boat, as the ground says.</summary>
    public override void MoveAnime(bool isMove)
    {
        if (!isMove)
        {
            Stop();
            return;
        }
        var before = m_tileTag;
        m_tileTag = gameManager.m_areaManager.GetAreaTileTag(GetPos().X, GetPos().Y);
        bool isBoat = m_tileTag is TileTag.SEA;
        m_collider!.Radius = isBoat ? BoatRadius : WalkerRadius;
        if (isBoat != before is TileTag.SEA) ChangeVehicle(isBoat);
        if (isBoat) MoveAnimeSea();
        else MoveAnimeLandscape();
    }

    public void MoveAnimeLandscape()
    {
        m_ship.Active = false;
        Walk();
        m_walkHammer.Show(m_direction);
    }

    public void MoveAnimeSea()
    {
        m_ship.Active = true;
        Stop();
    }

    public override void Stop()
    {
        base.Stop();
        m_tug.Release();
        m_fishingRod.Active = false;
        ShowGear(m_direction);
    }
}
