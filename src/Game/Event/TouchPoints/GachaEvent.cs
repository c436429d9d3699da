using Engine;
using Game.Popups.GachaShop;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>A capsule machine; its id is the list from which it draws.</summary>
public sealed class GachaEvent() : PlainEvent(EventType.GACHA)
{
    /// <summary>Plays the machine's animation, until the capsule has sprung open.</summary>
    public IEnumerator<Wait> PlayAnim()
    {
        var show = Content.Make(nameof(CapsuleShow), Object)!.Get<CapsuleShow>()!;
        show.Object.World = GetPos() - new System.Numerics.Vector2(0, MapLayer.SOLES);
        show.Play();
        yield return Wait.Until(() => !show.IsPlaying);
        show.Object.Destroy();
    }
}
