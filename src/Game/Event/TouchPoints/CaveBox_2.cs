using System.Numerics;
using Engine;
using Game.Save;
using Game.Server;

namespace Game.Event;

/// <summary>
/// The one treasure box of the mine. It stands where a treasure stone or a master was, and opens by itself when the fight is
/// over. A master's box holds diamonds and the badge of his floor, once.
/// </summary>
public sealed class CaveBox_2 : CustomEvent
{
    public enum BoxType { TREASURE, BOSS, BIG_BOSS }

    /// <summary>The badge of the entrance; each master has the next one.</summary>
    public const int BADGE_ID = 2001;

    const int Found = 2;

    [Wired] Image m_open, m_close;
    [Wired] GameObject m_shine;

    List<MapBoxItemParam> contents = [];
    BoxType m_boxType;
    int m_floorNum, m_upHp;
    Tween? m_sequence;

    /// <summary>The box holds something that has not been taken.</summary>
    public bool isBoxSet => contents.Count > 0;

    DiaAdd Grant => m_boxType is BoxType.BIG_BOSS ? DiaAdd.MiningBigBoss : DiaAdd.MiningBoss;

    static UserData User => UserData.Instance;

    public void FloorInit()
    {
        m_sequence?.Kill();
        (contents, Active) = ([], false);
    }

    /// <summary>Fills it and puts it down, locked. An empty one is not there at all.</summary>
    public void SetBox(BoxType boxType, int floor, Vector2 pos)
    {
        m_sequence?.Kill();
        (m_boxType, m_floorNum, m_upHp) = (boxType, floor, 0);
        contents = boxType is BoxType.TREASURE ? DrawTreasure() : MastersGifts();
        (Object.World, Active) = (pos, isBoxSet);
        (m_open.Alpha, m_close.Alpha) = (1, 1);
        ShowOpen(false);
        Object.Get<Collider>()!.Enabled = false;
    }

    public void Conceal() => m_close.Alpha = 0;

    public void FadeIn()
    {
        Conceal();
        m_sequence = m_close.FadeTo(1, 0.5f).Delay(0.4f);
    }

    /// <summary>Unlocks the box after its master or treasure stone is beaten.</summary>
    /// <param name="upHp">The HP that the fight has added; the player is told when he has seen what is inside.</param>
    public void Unlock(int upHp)
    {
        m_upHp = upHp;
        Object.Get<Collider>()!.Enabled = true;
    }

    /// <summary>Opens the box. A master's diamonds come from the server: without its answer the box stays closed for another try.</summary>
    public override bool EventStart()
    {
        if (!isBoxSet) return false;
        if (m_boxType is BoxType.TREASURE) Run(Open());
        else User.mainData.AddDia(Grant, $"{m_floorNum}", () =>
        {
            Run(Open());
            ServerAccessManager.Instance.SendSaveDataRequest(delay: true);
        }, failure =>
        {
            if (failure is not ApiResult.NetworkError) World.Run(World.EventEnd());       // else the answer may still come
        });
        return true;
    }

    public override void EventEnd()
    {
        if (!isBoxSet && m_boxType is BoxType.TREASURE) m_sequence = m_open.FadeTo(0, 1).Delay(1).OnEnd(() => Active = false);
        m_shine.Active = false;
    }

    List<MapBoxItemParam> DrawTreasure() =>
        GameMasterData.Instance.mapBoxData.GetBoxData(MapBoxData.MINING_BOX_ID + m_floorNum / 10) is { mapBoxItem: { Count: > 0 } items }
            ? [items[Chance.Int(0, items.Count - 1)]] : [];

    List<MapBoxItemParam> MastersGifts()
    {
        int badge = BADGE_ID + m_floorNum / 5;
        return User.itemData.IsGetItem(badge) ? [] : [new(ItemData.DIA_ID, Grant.FreeDia()), new(badge, 1)];
    }

    IEnumerator<Wait> Open()
    {
        var found = contents;
        contents = [];
        Object.Get<Collider>()!.Enabled = false;
        foreach (var (id, count) in found)
        {
            if (id != ItemData.DIA_ID) User.itemData.AddItem(id, count);
            World.AddCaveResultItem(id, count);
        }
        yield return m_close.Shake(0.5f, strength: 5, times: 10);

        ShowOpen(true);
        World.OpenItemGetWindow(found[0].id, found[0].count, Found);
        foreach (var (id, count) in found.Skip(1)) World.InsertItemMessage(id, count, Found);
        if (m_upHp > 0) World.SetEventCallBack(() => World.mainScene.MiningHpUpPopOpen(User.mainData.GetMaxHP(), m_upHp));
    }

    void ShowOpen(bool isOpen) => (m_open.Active, m_shine.Active, m_close.Active) = (isOpen, isOpen, !isOpen);
}
