using Engine;
using static Game.MasterData.GachaData;

namespace Game.Popups.GachaShop;

/// <summary>A machine from close by, with a handle that turns and capsules that tumble.</summary>
public sealed class CapsuleMachine : Component
{
    const float TurnTime = 0.8f, SpillTime = 0.3f, SpillRate = 11;
    const int Hops = 3;

    [Wired] Image paint, emblem;
    [Wired] GameObject body, handle;
    [Wired] List<GameObject> capsules;
    [Wired] List<Emitter> chute;

    Sequence? turn;

    public void SetKind(CapsuleCategory category)
    {
        var (colour, thing) = category switch
        {
            CapsuleCategory.SKIN => ("#F4695B", "thing-shirt"),
            CapsuleCategory.ACCESSORY => ("#4DB8F0", "thing-pond"),
            CapsuleCategory.HOUSE => ("#5CC28A", "thing-sofa"),
            _ => ("#A98BF0", "thing-star"),
        };
        (paint.Color, emblem.Sprite) = (Color.Parse(colour), Content.Sprite(thing));
    }

    /// <summary>Turns the handle in two halves, while the capsules tumble.</summary>
    public void Turn()
    {
        const float half = TurnTime / 2, hop = TurnTime / (Hops + 1);
        turn?.Complete();
        turn = new Sequence(this).Insert(0, body.Shake(TurnTime, strength: 7, times: 12));
        foreach (float at in (ReadOnlySpan<float>)[0, half])
            turn.Insert(at, handle.TurnBy(-180, half).Ease(Ease.OutBack)).Call(at, () => SoundManager.Instance.playSE(GAME_DEF.SE_15_GATYA));

        // Those on top have more room to jump.
        foreach (var (index, capsule) in capsules.Index())
        {
            float late = index % 3 * hop / 3;
            for (int n = 0; n < Hops; n++) turn.Insert(late + n * hop, capsule.Hop(10 + 3 * index, hop));
            turn.Insert(late, capsule.TurnBy(index % 2 == 0 ? 130 : -170, TurnTime - late));
        }
    }

    /// <summary>The other nine of a draw of ten jump out of the chute.</summary>
    public void Spill()
    {
        foreach (var emitter in chute) emitter.Rate = SpillRate;
        After(SpillTime, () => chute.ForEach(emitter => emitter.Rate = 0));
    }
}
