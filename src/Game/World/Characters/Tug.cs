using System.Numerics;
using Engine;
using Game.Battle;

namespace Game.World;

/// <summary>
/// The angler with a fish on the line: he stands braced and leans against a bent rod, hauls at a good tap and is yanked
/// forward at a bad one. It is a picture only, and decides nothing.
/// </summary>
public sealed class Tug : Component
{
    /// <summary>Seconds of the jerk that answers a tap, and until he stands as before.</summary>
    const float JerkTime = 0.1f, HoldTime = 0.5f, SettleTime = 0.5f;

    /// <summary>How far the fish darts to each side, and how far a full haul brings it in.</summary>
    const float Dart = 16, Hauled = 14;

    /// <param name="Letter">Of the figure's picture.</param>
    /// <param name="Lean">Degrees at rest; a full haul doubles them.</param>
    /// <param name="Side">To which the rod bends.</param>
    readonly record struct Stance(char Letter, float Lean, Grip Grip, Direction Side = Direction.LEFT);

    /// <summary>The angler's stances, in the order of <see cref="Direction"/>.</summary>
    static readonly Stance[] stances =
    [
        new('v', -14, new(-17, -15, 16)),
        new('w', 6, new(22, -9, -72, Behind: true)),
        new('x', 6, new(10, -17, -34), Direction.RIGHT),
        new('y', 14, new(17, -15, -16), Direction.RIGHT),
    ];

    /// <summary>The rod's tip as seen from the grip, in each of its pictures that bend to the left.</summary>
    static readonly Vector2[] tips = [new(-86, 99), new(-99, 76), new(-102, 51)];

    static readonly Vector2 soles = new(0, -MapLayer.SOLES);

    Player angler;
    Image body;
    Held rod;
    FishingLine line;
    GameObject sweat;
    Tween? jerk;
    Direction facing;
    Vector2 water;
    bool isPosed, isHooked;
    float time;

    /// <summary>Who pulls harder: 1 the angler, -1 the fish.</summary>
    float haul;

    // Pictures: of the figure while he holds, hauls and is yanked; of the rod by how much it bends.
    Sprite? holding, hauling, yanked;
    readonly Sprite?[] bent = new Sprite?[tips.Length];

    /// <summary>Where the line meets the water.</summary>
    public Vector2 Hook { get; private set; }

    /// <summary>Where the line ends while the fish is in the air.</summary>
    public Vector2? Aloft { private get; set; }

    Stance Now => stances[(int)facing];
    GameObject Figure => body.Object.Parent!;

    public void Init(Player player, Image figure, Held fishingRod, FishingLine fishingLine, GameObject drops) =>
        (angler, body, rod, line, sweat) = (player, figure, fishingRod, fishingLine, drops);

    public void Begin(Direction direction, Vector2 cast)
    {
        (facing, water, Hook, Aloft, time) = (direction, cast, cast, null, 0);
        isPosed = isHooked = sweat.Active = true;
        (holding, hauling, yanked) = (Pose(Now.Letter, Moods.Set), Pose(Now.Letter, Moods.Heaving), Pose(Now.Letter, Moods.Startled));
        Jerk(0.7f);
    }

    public void Answer(HitRank hitRank) => Jerk(hitRank switch { HitRank.BAD => -1, HitRank.NICE => 0.5f, HitRank.GREAT => 0.8f, _ => 1 });

    /// <summary>Ends the struggle: the rod springs straight, and the angler cheers or falls on his seat.</summary>
    public void End(bool isCaught)
    {
        if (!isHooked) return;
        Release();
        rod.Show(facing);
        var frame = isCaught ? (Character.BodySkin)(3 * (int)facing + 1) : Character.BodySkin.SIT_LEFT + (int)facing;
        if (angler.SpriteOf(frame) is { } picture) body.Sprite = Moods.Of(picture, isCaught ? Moods.Glad : Moods.Startled);
        body.Mirrored = facing is Direction.RIGHT && angler.SpriteOf(Character.BodySkin.RIGHT_1) == angler.SpriteOf(Character.BodySkin.LEFT_1);
        isPosed = true;
        jerk = Figure.Hop(isCaught ? 22 : 8, 0.35f);
    }

    /// <summary>Puts the angler upright again. The caller shows the figure's next picture.</summary>
    public void Release()
    {
        if (!isPosed) return;
        jerk?.Kill();
        isPosed = isHooked = sweat.Active = false;
        (Figure.Angle, Figure.Anchored, haul) = (0, default, 0);
    }

    protected override void Step()
    {
        if (!isHooked) return;
        time += Clock.Delta;
        float surge = MathF.Sin(time * 4.3f), tremble = MathF.Sin(time * 38);
        var away = GameUtils.GetDirection(facing);
        var across = new Vector2(away.Y, away.X * 0.7f);
        float dart = Dart * (0.7f * MathF.Sin(time * 2.9f) + 0.3f * MathF.Sin(time * 7.1f));
        Hook = water + across * dart + away * (4 * surge - Hauled * haul * (haul < 0 ? 2 : 1));

        // He turns about his soles, and slides toward the water when he is yanked.
        float lean = Now.Lean * (1 + (haul < 0 ? 2.1f : 1) * haul - 0.18f * surge) + 0.5f * tremble;
        Figure.Angle = lean;
        Figure.Anchored = soles - Vector2.Transform(soles, Matrix3x2.CreateRotation(float.DegreesToRadians(lean))) - away * haul * (haul < 0 ? 9 : 3);
        (body.Sprite, body.Mirrored) = (haul switch { > 0.3f => hauling, < -0.3f => yanked, _ => holding }, false);

        int bend = haul switch { > 0.3f => 2, < -0.3f => 0, _ => surge > 0.75f ? 2 : 1 };
        rod.Show(Now.Grip with { Angle = Now.Grip.Angle + 1.2f * tremble }, Bent(bend));
        line.Span(tips[bend] * new Vector2(Now.Side is Direction.RIGHT ? -1 : 1, 1), Aloft ?? Hook);
    }

    void Jerk(float strength)
    {
        if (!isHooked) return;
        Array.Clear(bent);          // the story may have given him another rod
        for (int bend = 0; bend < bent.Length; bend++) Bent(bend)?.Prepare();
        jerk?.Kill();
        jerk = new Sequence(this)
            .Append(this.Number(haul, strength, JerkTime, h => haul = h).Ease(Ease.OutBack))
            .Pause(HoldTime * MathF.Abs(strength))
            .Append(this.Number(strength, 0, SettleTime, h => haul = h).Ease(Ease.InOutQuart));
    }

    Sprite? Bent(int bend) => bent[bend] ??= Content.Sprite($"{rod.SpriteFor(Now.Side)?.Name}{bend + 1}");

    /// <summary>The angler's picture for a pose and mood; null in a skin that has no such pose.</summary>
    Sprite? Pose(char letter, string mood)
    {
        var pose = Content.Sprite($"{angler.SpriteOf(Character.BodySkin.DOWN_1)?.Name[..^1]}{letter}~{mood}", isOptional: true);
        pose?.Prepare();
        return pose ?? body.Sprite;
    }
}
