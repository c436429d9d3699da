using System.Numerics;
using Engine;

namespace Game.Popups.Aquarium;

public enum AcceState { None, Move, Remove }

/// <summary>
/// Accessories in the water, which the player drags about or taps away. It saves nothing: its owner asks for
/// <see cref="Positions"/> or <see cref="Removed"/> when the player is done, and shows them anew.
/// </summary>
public sealed class AcceListObj : Component
{
    [Wired] AcceNode nodeBase;

    /// <summary>The area out of which no accessory can be dragged.</summary>
    [Wired] GameObject moveArea;

    readonly List<AcceNode> nodeList = [];
    int range;

    /// <summary>The accessory that is dragged, and its offset from the pointer.</summary>
    (AcceNode Node, Vector2 Offset)? held;

    public AcceState State
    {
        get;
        set
        {
            (field, held) = (value, null);
            foreach (var node in nodeList) node.SetState(value);
        }
    }

    /// <summary>The accessories' present places, in the order in which they were given.</summary>
    public List<Vector2> Positions => [.. nodeList.Take(range).Select(node => node.Object.Anchored)];

    /// <summary>Indices of the accessories that were tapped away, the highest first.</summary>
    public List<int> Removed => [.. Enumerable.Range(0, range).Where(i => nodeList[i].IsRemoved).Reverse()];

    /// <summary>Later ones lie in front. An id that is no item leaves its place empty.</summary>
    public void Show(IReadOnlyList<int> ids, IReadOnlyList<Vector2> positions)
    {
        (range, held) = (ids.Count, null);
        while (nodeList.Count < range) AddNode();
        foreach (var (i, node) in nodeList.Index()) node.Show(ids.ElementAtOrDefault(i), positions.ElementAtOrDefault(i));
    }

    protected override void Step()
    {
        if (held is not var (node, offset)) return;
        var (area, half) = (moveArea.Bounds, node.Object.Bounds.Size / 2);
        node.Object.World = Vector2.Clamp(Input.Position + offset, area.Min + half, area.Max - half);
        if (Input.Phase is Phase.Began or Phase.Held) return;
        held = null;
        SoundManager.Instance.playSE(GAME_DEF.SE_2_POCHA);
    }

    void AddNode()
    {
        var node = nodeBase.Object.Clone(Object, $"Accessory{nodeList.Count}").Get<AcceNode>()!;
        node.SetState(State);
        nodeList.Add(node);
        MyClickManager.Instance.addEventListenerDown(node.Object, touch =>
        {
            if (State is AcceState.Move) held = (node, node.Object.World - new Vector2(touch.x, touch.y));
        });
        MyClickManager.Instance.addEventListener(node.Object, _ =>
        {
            if (State is AcceState.Remove) node.Remove();
        });
    }
}

/// <summary>One accessory. Its mark says what a touch will do.</summary>
public sealed class AcceNode : Component
{
    [Wired] Image acceImage;
    [Wired] GameObject moveMark, removeMark;

    public bool IsRemoved { get; private set; }

    public void Show(int id, Vector2 at)
    {
        var items = GameMasterData.Instance.itemData;
        (Active, IsRemoved, acceImage.Sprite) = (items.GetItemData(id) is not null, false, items.GetItemSprite(id));
        Object.Anchored = at;
        if (Active) acceImage.SetNativeSize();
    }

    public void SetState(AcceState state)
    {
        acceImage.Hit = state is not AcceState.None;
        (moveMark.Active, removeMark.Active) = (state is AcceState.Move, state is AcceState.Remove);
    }

    public void Remove()
    {
        (Active, IsRemoved) = (false, true);
        SoundManager.Instance.playSE(GAME_DEF.SE_20_PAGE);
    }
}
