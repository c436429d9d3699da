using Engine;

namespace Game.World;

/// <summary>The wheel turns once in four minutes; its gondolas hang upright.</summary>
public sealed class FerrisWheelAnim : Ride
{
    const float Radius = 300, TurnSec = 240, HubHeight = 360;
    const int GondolaCount = 8;

    readonly List<GameObject> gondolas = [];

    internal override void Build()
    {
        Stand(Object, HubHeight);
        Add(Object, "ferris-wheel");
        for (int i = 1; i <= GondolaCount; i++) gondolas.Add(Add(Object, $"gondola-{i}", order: 1).Object);
    }

    internal override void Open() => StartAnim();

    public void StartAnim()
    {
        var gondolaSeq = new Sequence(this);
        for (int i = 0; i < gondolas.Count; i++)
            gondolaSeq.Insert(0, gondolas[i].DoMoveCircle(Object.World, Radius, i * 360f / gondolas.Count, 360, TurnSec).Ease(Ease.Linear));
        gondolaSeq.Loop();
    }
}
