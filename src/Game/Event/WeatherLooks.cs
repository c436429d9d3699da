using System.Numerics;
using Engine;
using Game.World;
using static Game.MasterData.AreaData.WeatherType;
using WeatherType = Game.MasterData.AreaData.WeatherType;

namespace Game.Event;

/// <summary>What falls or drifts: a picture, how many a second, how fast and whereto.</summary>
/// <param name="Toward">Degrees counter-clockwise from the right.</param>
/// <param name="Grow">Scale at the beginning and at the end.</param>
/// <param name="Density">Below 1 the pictures are fainter than they are drawn, so that faces show through many of them.</param>
readonly record struct Drift(string Picture, float Rate, float Life, float Speed, float Toward, float Spread, float Spin, Vector2 Grow, float Density = 1);

/// <summary>How each weather looks: the tint over the view, and what is in the air.</summary>
readonly record struct WeatherLooks(string Tint, Drift? Air)
{
    static readonly Vector2 view = new(640, 1120), plain = Vector2.One;

    static readonly Drift
        rain = new("weather/rain-drop", 120, 0.75f, 1500, 256, 2, 0, plain),
        snow = new("snow-flake", 14, 9, 130, 262, 40, 0, new(0.8f, 1)),
        petals = new("petal", 5, 10, 110, 235, 40, 90, plain),
        fog = new("mist", 1.2f, 12, 46, 0, 12, 0, new(1.6f, 2.4f), Density: 0.55f),
        lights = new("glow", 7, 6, 36, 90, 200, 0, new(0.6f, 1.2f));

    /// <summary>All weathers and their looks.</summary>
    public static readonly IReadOnlyList<(WeatherType Type, WeatherLooks Look)> All =
    [
        (RAIN, new("#2F62C83C", rain)),
        (THUNDER, new("#1C2A5C58", rain with { Rate = 130, Speed = 1700 })),
        (SNOW, new("#DCEBFA24", snow)),
        (BLIZZARD, new("#C4DCEE66", snow with { Rate = 70, Life = 3, Speed = 520, Toward = 215 })),
        (FOG, new("#E6EEF64C", fog)),
        (STEAM, new("#FFF6EA14", fog with { Toward = 90, Speed = 60, Life = 7, Rate = 1, Grow = new(0.4f, 0.9f), Density = 1 })),
        (MEMORY, new("#E8B87850", null)),
        (STORM, new("#1848C85C", rain with { Rate = 150, Speed = 1900, Toward = 240 })),
        (SEASON_BLOSSOM, new("#FFE4EC18", petals)),
        (SEASON_RAIN, new("#2F6FD838", rain)),
        (SEASON_NIGHT, new("#1A206080", lights)),
        (MAIN_NIGHT, new("#141A5294", lights with { Rate = 3 })),
        (DEEPFOG, new("#DDE6F0B8", fog with { Rate = 2.4f, Density = 0.7f })),
        (ENDING_3RD, new("#FFD98A20", petals with { Rate = 9 })),
    ];

    public WeatherParticle Build(WeatherType type, GameObject parent)
    {
        var o = new GameObject($"{type}", parent) { Size = view };
        o.Add<Group>().Canvas = true;
        o.Add<Sort>().Layer = MapLayer.WEATHER;
        var weather = o.Add<WeatherParticle>();
        weather.m_base = new GameObject("Tint", o) { Size = view }.Add<Image>();
        (weather.m_base.Sprite, weather.m_base.Color) = (Content.Sprite("plain"), Color.Parse(Tint));
        // below the air: the lamps' light cuts no hole into the rain
        if (type is SEASON_NIGHT or MAIN_NIGHT or STORM or DEEPFOG) new GameObject("Dark", o).Add<Darkness>().IsOnScreen = true;
        if (Air is { } air) weather.m_particle = Emit(air, o);
        if (Air?.Picture == rain.Picture) weather.m_rings = new GameObject("Rings", parent.Parent).Add<RainRings>();
        return weather;
    }

    /// <summary>Makes an emitter, placed so that its particles cross the whole view.</summary>
    static Emitter Emit(Drift air, GameObject parent)
    {
        var (sin, cos) = MathF.SinCos(air.Toward * (MathF.PI / 180));
        var way = new Vector2(cos, sin) * air.Speed * air.Life;
        var start = -way / 2;
        bool falls = MathF.Abs(way.Y) > view.Y / 2;
        var emitter = new GameObject("Air", parent)
        {
            Size = falls ? new(view.X + MathF.Abs(way.X), 60) : view + new Vector2(MathF.Abs(way.X), 0),
            Local = falls ? new(start.X, view.Y / 2 + 60) : start,
        }.Add<Emitter>();
        (emitter.Sprite, emitter.Rate, emitter.Life, emitter.Speed) = (Content.Sprite(air.Picture), air.Rate, air.Life, air.Speed);
        emitter.Alpha = air.Density;
        emitter.Order = 1;      // over the light that lamps cut out of the tint
        (emitter.Toward, emitter.Spread, emitter.Spin, emitter.Grow) = (air.Toward, air.Spread, air.Spin, air.Grow);
        return emitter;
    }
}
