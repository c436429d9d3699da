using System.Numerics;

namespace Engine;

/// <summary>Gives off small pictures; stopped, it lets those on their way die out.</summary>
public sealed class Emitter : Drawn
{
    readonly List<Spark> sparks = [];
    float owed;
    uint chance = 1;                    // its own, so that looks never change what happens in the game
    bool playing = true;

    public Sprite? Sprite { get; set; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds that a particle lives.</summary>
    public float Life { get; set; } = 1;

    /// <summary>Units a second at first, in the direction <see cref="Toward"/> give or take half of <see cref="Spread"/>.</summary>
    public float Speed { get; set; } = 60;

    /// <summary>Direction of the particles, in degrees counter-clockwise from the right.</summary>
    public float Toward { get; set; } = 90;

    public float Spread { get; set; } = 360;

    /// <summary>Downward acceleration, in units a second per second.</summary>
    public float Weight { get; set; }

    /// <summary>Scale of the picture at the beginning and at the end of its life.</summary>
    public Vector2 Grow { get; set; } = Vector2.One;

    /// <summary>How fast a particle turns at most, in degrees a second to either side.</summary>
    public float Spin { get; set; }

    public void Play() => playing = true;
    public void Stop() => playing = false;

    protected override void OnDisable()
    {
        sparks.Clear();
        owed = 0;
    }

    protected override void LateStep()
    {
        int alive = 0;
        for (int i = 0; i < sparks.Count; i++)
        {
            var spark = sparks[i];
            spark.Age += Clock.Delta;
            spark.Way.Y -= Weight * Clock.Delta;
            spark.At += spark.Way * Clock.Delta;
            spark.Angle += spark.Spin * Clock.Delta;
            if (spark.Age < Life) sparks[alive++] = spark;
        }
        sparks.RemoveRange(alive, sparks.Count - alive);
        if (!playing) return;
        for (owed += Rate * Clock.Delta; owed >= 1; owed--) sparks.Add(Make());
    }

    internal override void Draw(Pen pen)
    {
        if (Sprite is null) return;
        var place = pen.Place;
        pen.IsStill = false;
        foreach (var spark in sparks)
        {
            float life = spark.Age / Life, scale = Grow.X + (Grow.Y - Grow.X) * life;
            pen.Place = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(spark.Angle * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(spark.At) * place;
            if (pen.Print(Sprite, 1) is not { } patch) continue;
            var fade = Math.Min(1, Math.Min(life * 8, (1 - life) * 3));
            pen.Draw(patch, -Sprite.Pivot * Sprite.Size, (Vector2.One - Sprite.Pivot) * Sprite.Size, Vector2.Zero,
                patch.Content(Sprite), pen.Tint(Color, Alpha * fade));
        }
    }

    /// <summary>Makes a particle somewhere in the object's rectangle.</summary>
    Spark Make()
    {
        var at = (new Vector2(Next(), Next()) - Object.Pivot) * Object.Size;
        float way = (Toward + (Next() - 0.5f) * Spread) * (MathF.PI / 180), speed = Speed * (0.75f + 0.5f * Next());
        return new() { At = at, Way = new Vector2(MathF.Cos(way), MathF.Sin(way)) * speed, Spin = (Next() * 2 - 1) * Spin,
            Angle = Spin == 0 ? 0 : Next() * 360 };
    }

    float Next()
    {
        chance = chance * 1664525 + 1013904223;
        return (chance >> 8) / (float)(1 << 24);
    }

    struct Spark
    {
        public Vector2 At, Way;
        public float Age, Angle, Spin;
    }
}
