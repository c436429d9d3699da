using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>From the tip of the rod to the float. It hangs while nothing pulls, and trembles when something does.</summary>
public sealed class FishingLine : Component
{
    const int Parts = 9;
    const float Width = 8, Slack = 44, Strain = 0, TightenTime = 0.12f;

    /// <summary>Places in the order in which the angler is drawn.</summary>
    const int Away = -8, Front = 22;

    /// <summary>How deep a fish pulls the float.</summary>
    const float Dip = 9;

    /// <summary>The rod's tip as seen from the grip, in the order of <see cref="Direction"/>.</summary>
    static readonly Vector2[] tips = [new(-81, 67), new(0, 77), new(0, -53), new(81, 67)];

    [Wired] Image m_float;

    readonly List<Image> parts = [];
    Held rod;
    GameObject tip;
    Vector2 end;
    bool leadsAway;
    Tween? pulling;
    float sag, depth;

    /// <param name="water">Where it enters the water.</param>
    public void Cast(Held fishingRod, Direction direction, Vector2 water, Sprite? look)
    {
        (rod, leadsAway) = (fishingRod, direction is Direction.UP);
        tip.SetParent(rod.Object);
        tip.Local = tips[(int)direction];
        (end, m_float.Sprite) = (water, look);
        m_float.Order = leadsAway ? Away : Front;
        pulling?.Kill();
        (sag, depth) = (Slack, 0);
        Active = true;
    }

    /// <summary>Draws the line between the tip of a bent rod and a fish that pulls it about.</summary>
    /// <param name="rodTip">As seen from the grip.</param>
    public void Span(Vector2 rodTip, Vector2 water) => (tip.Local, end) = (rodTip, water);

    /// <summary>The float goes under, and the line gets tight.</summary>
    public void Pull()
    {
        pulling?.Kill();
        pulling = new Sequence(this)
            .Append(this.Number(depth / 2, Dip, TightenTime, d => depth = d))
            .Join(this.Number(sag, Strain, 3 * TightenTime, s => sag = s));
    }

    protected override void Awake()
    {
        tip = new("Tip", Object);
        for (int i = 0; i < Parts; i++)
        {
            var part = new GameObject("", Object).Add<Image>();
            (part.Sprite, part.Alpha) = (Content.Sprite("fishing-line"), 0.9f);
            parts.Add(part);
        }
        m_float.Object.Index = Parts + 1;
    }

    protected override void OnEnable() => LateStep();

    protected override void LateStep()
    {
        bool isTight = depth > 0;
        float time = (float)Clock.Now, bob = isTight ? MathF.Sin(time * 31) * 1.6f : MathF.Sin(time * 3) * 2;
        var (from, to) = (tip.World, end + new Vector2(0, bob - depth));
        m_float.Object.World = to;
        m_float.Alpha = 1 - depth / Dip;
        to.Y += 10;
        // The line lies behind the rod, whose ornament may have a face; one that leads away lies behind the angler too.
        int order = leadsAway ? Away : rod.Order - 1;
        var last = from;
        for (int i = 0; i < Parts; i++)
        {
            float t = (i + 1f) / Parts;
            var next = Vector2.Lerp(from, to, t) - new Vector2(0, 4 * sag * t * (1 - t));
            var way = next - last;
            parts[i].Order = order;
            var part = parts[i].Object;
            part.World = (last + next) / 2;
            part.Size = new(way.Length() + 0.6f, Width);
            part.Angle = GameUtils.GetAngle(way);
            last = next;
        }
    }
}
