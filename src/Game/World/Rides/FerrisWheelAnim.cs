using Engine;

namespace Game.World;

/// <summary>The wheel turns once in four minutes; its gondolas hang upright.</summary>
public sealed class FerrisWheelAnim : Ride
{
    const float RADIUS = 300, TURN_SEC = 240, HUB_HEIGHT = 360;
    const int COUNT = 8;

    readonly List<GameObject> gondolas = [];

    internal override void Build()
    {
        Stand(Object, HUB_HEIGHT);
        Add(Object, "ferris-wheel");
        for (int i = 1; i <= COUNT; i++) gondolas.Add(Add(Object, $"gondola-{i}", order: 1).Object);
    }

    internal override void Open() => StartAnim();

    public void StartAnim()
    {
        var gondolaSeq = new Sequence(this);
        for (int i = 0; i < gondolas.Count; i++)
            gondolaSeq.Insert(0, gondolas[i].DoMoveCircle(Object.World, RADIUS, i * 360f / gondolas.Count, 360, TURN_SEC).Ease(Ease.Linear));
        gondolaSeq.Loop();
    }
}
