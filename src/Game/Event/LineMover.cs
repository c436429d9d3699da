using System.Numerics;
using Engine;

namespace Game.Event;

/// <summary>
/// Moves something along a drawn line for ever, as a car along its rails: slow up the hill, fast down. How fast and how
/// seen, each stretch of the line says for itself.
/// </summary>
public sealed class LineMover : Component
{
    /// <param name="Last">The stretches up to this one.</param>
    readonly record struct Speed(int Last, float UnitsPerSecond);

    /// <param name="Lean">Degrees, nose up.</param>
    readonly record struct Look(int Last, float Lean, bool IsMirrored);

    static readonly Speed[] speeds = [new(5, 150), new(15, 500), new(23, 350), new(27, 100), new(28, 10), new(30, 150)];

    static readonly Look[] looks =
    [
        new(3, 0, false), new(5, 50, true), new(6, -50, true), new(7, 0, true), new(9, 70, true), new(20, 0, false),
        new(22, 40, true), new(23, 0, true), new(25, -45, true), new(30, 0, false),
    ];

    float[] m_costArr = [];
    int m_linePtr;
    float m_remain;

    /// <summary>The points of the way, counted from this object's parent.</summary>
    public IReadOnlyList<Vector2> m_line { get; set; } = [];

    /// <summary>The line leads back to its first point; else the mover jumps back there at the end.</summary>
    public bool IsClosed { get; set; }

    /// <summary>Units a second on the present stretch.</summary>
    public float m_speed { get; set; } = 0.1f;

    /// <summary>The object that is moved; null: this one itself.</summary>
    public GameObject? m_targetTr { get; set; }

    protected override void Start()
    {
        m_costArr = [.. m_line.Select((point, i) => i == m_line.Count - 1 && !IsClosed ? 0 : Vector2.Distance(point, Next(i)))];
        m_remain = m_costArr.FirstOrDefault();
    }

    protected override void Step()
    {
        if (m_costArr.Length == 0) return;
        Advance(m_speed * Clock.Delta);
        var at = m_line[m_linePtr];
        if (m_remain > 0) at = Vector2.Lerp(at, Next(m_linePtr), 1 - m_remain / m_costArr[m_linePtr]);
        (m_targetTr ?? Object).World = ToWorld(at);
        if (Array.Find(looks, look => m_linePtr <= look.Last) is { Last: > 0 } look)
            (Object.Scale, Object.Angle) = (new(look.IsMirrored ? -1 : 1, 1), look.Lean);
        if (Array.Find(speeds, speed => m_linePtr <= speed.Last) is { Last: > 0 } speed) m_speed = speed.UnitsPerSecond;
    }

    /// <summary>Moves on by a distance, over as many stretches as that takes; a line without length moves nothing.</summary>
    void Advance(float way)
    {
        for (int stretches = 0; way > 0 && stretches <= m_costArr.Length; stretches++)
        {
            if (way < m_remain)
            {
                m_remain -= way;
                return;
            }
            way -= m_remain;
            m_linePtr = (m_linePtr + 1) % m_costArr.Length;
            m_remain = m_costArr[m_linePtr];
        }
    }

    Vector2 Next(int index) => m_line[(index + 1) % m_line.Count];

    Vector2 ToWorld(Vector2 point)
    {
        if (Object.Parent is not { } line) return point;
        var (sin, cos) = MathF.SinCos(line.Angle * (MathF.PI / 180));
        return line.World + new Vector2(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos) * line.Scale;
    }
}
