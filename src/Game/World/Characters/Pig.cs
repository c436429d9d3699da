using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>ピグ, who is always there. It wears what the player has chosen, unless a scene lends it something.</summary>
public sealed class Pig : Follower
{
    public const int RibbonID = 3037;

    const string Sio = "sio03_", Umi = "umi07_", Mirror = "kagami04_", Ribbon = "pig037_";

    /// <summary>Where it sits in the boat in these two skins, by its own direction.</summary>
    static readonly Vector2[] SIO_PIG_POS = [new(-6, 16), new(0, 10), new(0, 5), new(6, 6)];

    public override void Init(NpcManager npcManager, int id)
    {
        base.Init(npcManager, id);
        Active = true;
    }

    protected override Vector2 SeatOffset => m_spriteName is Sio or Umi ? SIO_PIG_POS[(int)m_direction] : Vector2.Zero;

    protected override bool Avoids(TileTag tag) => tag is TileTag.SEA or TileTag.BLOCK;

    public override void SetBodySkin()
    {
        m_spriteName = "";
        Wear(GameMasterData.Instance.itemData.GetPigSkinSpriteList(UserData.Instance.systemData.GetPigSkinID()));
    }

    /// <summary>Dresses the pig in the skin that the player has chosen, unless a scene has lent it one.</summary>
    public void ChangePigSkin()
    {
        if (m_spriteName == "") SetBodySkin();
    }

    public void SetBodySkinSio() => ChangeBodySkin(Sio);
    public void SetBodySkinUmi() => ChangeBodySkin(Umi);
    public void SetBodySkinMirror() => ChangeBodySkin(Mirror);

    public void SetBodySkinRibbon()
    {
        if (m_spriteName == Ribbon) return;
        m_spriteName = Ribbon;
        Wear([.. "abcdef".Select(letter => Content.Sprite(Ribbon + letter))]);
    }

    void Wear(List<Sprite?> skin) => Dress(Frames(skin));

    /// <summary>Orders a pig's pictures as <see cref="Character.BodySkin"/> has them. It has six, or eight with the other step.</summary>
    public static List<Sprite?> Frames(List<Sprite?> skin)
    {
        var (side, sideStep, front, frontStep, back, backStep) = (skin[0], skin[1], skin[2], skin[3], skin[4], skin[5]);
        return [side, sideStep, sideStep, back, backStep, skin.ElementAtOrDefault(7), front, frontStep, skin.ElementAtOrDefault(6),
            null, null, null, side, back, front, null];
    }
}
