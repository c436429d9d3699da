using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

// What the player wears, holds and steers.
public sealed partial class Player
{
    const string Near = "_near";

    /// <summary>What he wears, as it looks on land.</summary>
    List<Sprite?> outfit = [];

    /// <summary>Body, rod and boat, hidden while the mining animation plays.</summary>
    [Wired] GameObject m_character;
    [Wired] MiningAnime m_miningAnime;
    [Wired] Held m_fishingRod;
    [Wired] GameObject m_sweat;
    [Wired] Held m_walkHammer;
    /// <summary>Shines while an item works.</summary>
    [Wired] Clip m_effect;

    void InitLooks()
    {
        m_character.Active = true;
        m_ship.Active = m_fishingRod.Active = m_fishSprite.Active = m_walkHammer.Active = false;
        m_pigPoint[(int)Direction.DOWN].Index = 0;          // there the pig sits behind the rider
        m_fishingRod.Grips = Held.FishingRod;
        m_walkHammer.Grips = Held.CarriedHammer;
        m_boat.Grips = m_boatFront.Grips = Held.Boat;
        m_splash.Object.SetParent(gameManager.Object);
        m_miningAnime.Init();
        m_tug.Init(this, m_body, m_fishingRod, m_line, m_sweat);
        SetBodySkin(null);
        SetRodSkin();
        SetBoatSkin();
        SetHammerSkin();
        m_effect.Active = m_damageText.Active = false;
        if (UserData.Instance.effectData.IsInEffectAll()) EffectAnimeStart();
    }

    /// <param name="list">Null: what the player has chosen.</param>
    public void SetBodySkin(List<Sprite?>? list)
    {
        m_miningAnime.SetPlayerSkin();
        outfit = list ?? UserData.Instance.systemData.GetBodySkinSpriteList();
        DressForGround();
    }

    /// <summary>In the boat he is without those who walk beside him.</summary>
    void DressForGround() =>
        Dress(m_tileTag is TileTag.SEA ? [.. outfit.Select(sprite => sprite is null ? null : Content.Sprite(sprite.Name.Replace(":", "@boat:")))] : outfit);

    public void ChangeBodySkin(int id) => SetBodySkin(UserData.Instance.systemData.GetBodySkinSpriteList(id));

    public void SetRodSkin()
    {
        var looks = UserData.Instance.systemData;
        if (looks.GetRodSkinSpriteList() is not [var left, var up, var down, ..]) return;
        m_fishingRod.SetSprites(left, up, down, Content.Sprite($"{looks.GetRodSkinID()}_e"));
        Carry($"{looks.GetRodSkinID()}");
        gameManager.SetActionsSwitchStatus();
    }

    public void SetBoatSkin()
    {
        var list = UserData.Instance.systemData.GetBoatSpriteList();
        m_boat.SetSprites(list);
        m_boatFront.SetSprites([.. list.Select(sprite => sprite is null ? null : Content.Sprite(sprite.Name + Near))]);
    }

    public void SetHammerSkin()
    {
        m_miningAnime.SetHammerSkin();
        m_walkHammer.SetSprites(UserData.Instance.systemData.GetHammerSpriteListWalk());
    }

    /// <summary>In a mine the hammer takes the rod's place.</summary>
    public void SetMiningMode(bool isMining)
    {
        SetRodActive(!isMining);
        m_walkHammer.Active = isMining;
        Stop();
    }

    public void EffectAnimeStart()
    {
        m_effect.Active = true;
        m_effect.Play();
    }

    public void EffectUpdate()
    {
        if (m_effect.Active && !UserData.Instance.effectData.IsInEffectAll()) m_effect.Active = false;
    }

    /// <summary>Turns only what is drawn: a rider looks about while the boat keeps its course.</summary>
    public void SetCharaDirection(Direction direction)
    {
        Stand(direction);
        m_fishingRod.Active = false;
        m_fishingRod.Show(direction);
        m_walkHammer.Show(direction);
    }

    /// <summary>Lets the player spin, and answers how long that takes.</summary>
    public float StartCharaRollAnime(int count, Direction startDirection)
    {
        var (queue, facing) = (InitAnime(), startDirection);
        for (int i = 0; i < 4 * count; i++) queue.Pause(RollSec).Call(() => SetCharaDirection(facing = GameUtils.Clockwise(facing)));
        return 4 * count * RollSec;
    }

    void ShowGear(Direction direction)
    {
        m_walkHammer.Show(direction);
        m_fishingRod.Show(direction);
        m_boat.Show(direction);
        m_boatFront.Show(direction);
    }

    /// <summary>Into the boat or out of it: a leap, a splash, and the boat rocks.</summary>
    void ChangeVehicle(bool isBoat)
    {
        m_shadow.Active = !isBoat;
        DressForGround();
        if (!gameManager.IsOperation) return;
        Leap(LeapHeight);
        if (isBoat)
        {
            m_ship.Scale = new(0.7f);
            m_ship.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        }
        // Where the water is: before whoever boards, behind whoever lands.
        ShowSplash(GetPos() + GameUtils.GetDirection(m_direction) * (isBoat ? 20 : -40) - new Vector2(0, MapLayer.SOLES));
        SoundManager.Instance.playSE(GAME_DEF.SE_2_POCHA);
    }

    void ShowSplash(Vector2 at)
    {
        m_splash.Object.World = at;
        m_splash.Play();
    }

    /// <summary>The boat lies on the waves, with all who sit in it, and draws a wake behind it.</summary>
    void Rock()
    {
        bool isBoat = m_tileTag is TileTag.SEA;
        m_character.Y = isBoat ? (float)Math.Sin(Clock.Now * 2.6) * 1.6f : 0;
        if (!isBoat) return;
        var way = GameUtils.GetDirection(m_direction);
        m_foam.Scale = new(way.X != 0 ? 1 : 0.62f, 1);
        m_wake.Local = new Vector2(0, -50) - way * (way.X != 0 ? 56 : 20);
        var wake = m_wake.Get<Emitter>()!;
        wake.Toward = GameUtils.GetAngle(-way);
        if (m_moveFlg && gameManager.IsOperation) wake.Play();
        else wake.Stop();
    }

    // Places around the player, one for each direction

    public GameObject GetPigPoint() => m_pigPoint[(int)m_direction];
    public Vector2 GetPigPos() => GetPigPoint().Local;

    /// <summary>A little above the water, where the line ends.</summary>
    public Vector2 GetFloatPos() => m_floatPoint[(int)m_direction].World + new Vector2(0, 7);

    public Vector2 GetCastPos() => m_castPoint[(int)m_direction].World;
}
