using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>A bridge that lifts for boats. Its cells are water only while it is all the way up.</summary>
public sealed class MoveableBridge : Component
{
    const float MOVE_Y = 100, MOVE_SEC = 1.2f;

    /// <summary>The picture of the open or moving bridge, the span within that, and the picture of the closed bridge.</summary>
    public GameObject m_open = null!, m_openAnime = null!, m_close = null!;

    bool m_openFlg;
    Tween? m_sequence;

    public bool m_isOpen => m_openFlg;

    public void Init()
    {
        m_openAnime.Local = m_openAnime.Local with { Y = 0 };
        Show(isOpen: false);
    }

    public void SetOpen(bool isOpen)
    {
        if (isOpen) PlayOpenAnime();
        else PlayCloseAnime();
    }

    public void PlayOpenAnime()
    {
        Show(isOpen: true);
        MoveTo(MOVE_Y, () => m_openFlg = true);
    }

    public void PlayCloseAnime()
    {
        m_openFlg = false;
        MoveTo(0, () => Show(isOpen: false));
    }

    /// <summary>Moves the bridge from where it is, in the time that this part of its way takes.</summary>
    void MoveTo(float y, Action end)
    {
        m_sequence?.Kill();
        m_sequence = m_openAnime.MoveYTo(y, MathF.Abs(y - m_openAnime.Local.Y) / MOVE_Y * MOVE_SEC, Space.Local).Ease(Ease.Linear).OnEnd(end);
    }

    void Show(bool isOpen) => (m_open.Active, m_close.Active) = (isOpen, !isOpen);
}

/// <summary>The bridge between the inner bay and the eastern sea, with the zones that move it.</summary>
public sealed class MoveableBridgeManager : Component
{
    MoveableBridge m_bridge = null!;

    /// <summary>Builds the bridge where the drawing has its cells.</summary>
    public void Build(MapDrawing island)
    {
        m_bridge = Object.Add<MoveableBridge>();
        var cells = new CellGrid(island.Shapes("bridge"), island.Cell);
        var (size, low) =
            (new Vector2(cells.Width, cells.Height) * island.Cell, new Vector2(cells.Left, cells.Low) * island.Cell - new Vector2(0, MapLayer.SOLES));
        string deck = $"planks/{cells.Width}x{cells.Height}";

        m_bridge.m_close = Deck("Closed", Object);
        m_bridge.m_open = new GameObject("Open", Object);
        var shadow = new GameObject("Shadow", m_bridge.m_open) { Local = low + size / 2, Size = size }.Add<Image>();
        (shadow.Sprite, shadow.Color, shadow.Alpha) = (Content.Sprite("plain"), Color.Parse("#123A3A"), 0.2f);
        m_bridge.m_openAnime = new GameObject("Span", m_bridge.m_open);
        m_bridge.m_openAnime.Add<Sort>().Layer = MapLayer.FRONT;        // boats pass below it
        Deck("Deck", m_bridge.m_openAnime);

        foreach (var zone in island.Things("things").Where(thing => thing.Kind == "bridge zone"))
        {
            var trigger = new GameObject("Zone", Object) { Size = zone.Size, Local = zone.At }.Add<MoveableBridgeTrigger>();
            (trigger.m_parent, trigger.m_openFlg) = (m_bridge, zone["look"] == "opens");
            trigger.Object.Add<Box>().Trigger = true;
        }

        GameObject Deck(string name, GameObject parent)
        {
            var image = new GameObject(name, parent) { Local = low + size / 2 }.Add<Image>();
            (image.Sprite, image.Order) = (Content.Sprite(deck), 1);
            return image.Object;
        }
    }

    public void Init() => m_bridge.Init();

    /// <summary>What the bridge's cells are now: water while it is open, else ground.</summary>
    public TileTag GetTile() => m_bridge.m_isOpen ? TileTag.SEA : TileTag.BASE;

    public void SetActive(bool isActive) => Active = isActive;
}

/// <summary>Water beside the bridge opens it, its banks close it.</summary>
public sealed class MoveableBridgeTrigger : Component
{
    public MoveableBridge? m_parent;
    public bool m_openFlg;

    protected override void OnEnter(Collider other)
    {
        if (other.Object.Tag == Player.TAG) m_parent?.SetOpen(m_openFlg);
    }
}
