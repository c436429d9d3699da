/*
 * Reads the Clip elements of a layout and applies them to objects. Timeline.Read turns each Track
 * into a KeyedValue and each Call into a TimedCall; Show then lets every track write its value for
 * the time asked. Nothing is kept between two calls of Show, so a clip can jump, loop or stand at
 * any time. Show makes no calls: the Clip walks the sorted calls itself and runs Make on those
 * whose time has come.
 */
using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>What a clip shows at each time, as its layout says.</summary>
sealed record Timeline(string Name, float Length, bool Loops, KeyedValue[] Tracks, TimedCall[] Calls)
{
    public void Show(GameObject on, float time)
    {
        foreach (var track in Tracks) track.Show(on, time);
    }

    /// <summary>Reads a Clip element. What is wrong in it is told and left out.</summary>
    public static Timeline Read(XElement clip, Action<XObject, string> wrong)
    {
        var (tracks, calls) = (new List<KeyedValue>(), new List<TimedCall>());
        foreach (var e in clip.Elements())
        {
            // Caught for each element, so that a malformed track or call costs only itself and the
            // rest is still read.
            try
            {
                if (e.Name == "Track") tracks.Add(KeyedValue.Read(e));
                else if (e.Name == "Call") calls.Add(new(LayoutValues.Number(Said(e, "at", "0")), Said(e, "method"), e.Attribute("text")?.Value));
                else wrong(e, $"a clip has no <{e.Name}>");
            }
            catch (FormatException x) { wrong(e, x.Message); }
        }
        // Without a length of its own the clip ends with its last key or call, or at 0 if it has
        // neither.
        float length = tracks.Select(t => t.End).Concat(calls.Select(c => c.At)).DefaultIfEmpty().Max();
        if (clip.Attribute("length") is { } said) length = LayoutValues.Number(said.Value);
        return new(Said(clip, "name", ""), length, LayoutValues.Flag(Said(clip, "loop", "false")), [.. tracks], [.. calls.OrderBy(c => c.At)]);
    }

    internal static string Said(XElement e, string name, string? otherwise = null) =>
        e.Attribute(name)?.Value ?? otherwise ?? throw new FormatException($"<{e.Name}> needs {name}");
}

/// <summary>One value over time: of the clip's object, or of one below it.</summary>
sealed class KeyedValue
{
    enum Value { X, Y, Scale, Angle, Alpha, Sprite, Active }

    /// <summary>
    /// Pictures use Sprite and leave Number at 0; flags are held as 1 or 0 in Number.
    /// </summary>
    readonly record struct KeyFrame(float At, float Number, Sprite? Sprite);

    Value set;
    string? of;
    KeyFrame[] keys = [];
    Func<float, float> ease = Ease.OutQuad;

    /// <summary>
    /// There is at least one key: splitting the text gives one entry or more, and an entry without
    /// a time and a value throws.
    /// </summary>
    public float End => keys[^1].At;

    /// <summary>"0 -253.5, 1 253.5": times and values; ease="Step" holds each until the next. Pictures and flags change at once, numbers gradually.</summary>
    public static KeyedValue Read(XElement e)
    {
        var track = new KeyedValue { of = e.Attribute("of")?.Value, set = (Value)LayoutValues.Read(Timeline.Said(e, "set"), typeof(Value))! };
        track.keys =
        [
            .. Timeline.Said(e, "keys").Split(',', StringSplitOptions.TrimEntries).Select(key =>
            {
                // Splits at the first space only, so a value may itself contain spaces.
                if (key.Split(' ', 2, StringSplitOptions.TrimEntries) is not [var at, var value])
                    throw new FormatException($"\"{key}\" is no time with a value");
                return new KeyFrame(LayoutValues.Number(at),
                    track.set switch { Value.Sprite => 0, Value.Active => LayoutValues.Flag(value) ? 1 : 0, _ => LayoutValues.Number(value) },
                    track.set is Value.Sprite ? Content.Sprite(value) : null);
            }),
        ];
        // Step is a curve that stays at 0, which keeps the value of the earlier key until the next
        // one is reached.
        if (e.Attribute("ease")?.Value is { } name)
            track.ease = name == "Step" ? _ => 0 : Ease.Find(name) ?? throw new FormatException($"there is no ease {name}");
        return track;
    }

    public void Show(GameObject on, float time)
    {
        if ((of is null ? on : on.Find(of)) is not { } o) return;
        // Counts the keys already reached, which relies on their being in order of time. With "0
        // 10, 2 30" and a linear curve, time 0.5 has reached one key and gives 10 + 20 × 0.25 =
        // 15. Before the first key its value holds, after the last key that one's.
        int next = 0;
        while (next < keys.Length && keys[next].At <= time + Clock.Grain) next++;
        var a = keys[Math.Max(0, next - 1)];
        float value = a.Number;
        // The next key lies later than the one before it here, so the division is never by 0; of
        // keys at one time, the last wins.
        if (next > 0 && next < keys.Length && set is not (Value.Sprite or Value.Active))
            value += (keys[next].Number - value) * ease((time - a.At) / (keys[next].At - a.At));
        switch (set)
        {
            case Value.X: o.X = value; break;
            case Value.Y: o.Y = value; break;
            case Value.Scale: o.Scale = new(value); break;
            case Value.Angle: o.Angle = value; break;
            case Value.Alpha: Motion.SetAlpha(o, value); break;
            case Value.Active: o.Active = value != 0; break;
            case Value.Sprite: if (o.Get<Image>() is { } image) image.Sprite = a.Sprite; break;
        }
    }
}

/// <summary>Calls the nearest component above that has the method, with one text or none.</summary>
sealed record TimedCall(float At, string Method, string? Text)
{
    /// <summary>
    /// Reflection does not hand out the private methods of a base class through a derived type, so
    /// Find looks at what each type declares itself and climbs the bases, the most derived first.
    /// </summary>
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public void Make(Clip clip)
    {
        // The parameters must match: without a text only a method that takes nothing is found,
        // with one, even an empty one, only a method that takes a string.
        Type[] takes = Text is null ? [] : [typeof(string)];
        // Begins at the clip's own object and stops at the first match, so at most one method is
        // called.
        for (var o = clip.Object; o is not null; o = o.Parent)
        {
            foreach (var c in o.Parts)
            {
                if (Find(c.GetType(), takes) is not { } method) continue;
                Guard.Run(c, () => method.Invoke(c, Text is null ? null : [Text]));
                return;
            }
        }
        Log.Warn($"{clip.Object.Path}: nothing above has a method {Method}");
    }

    MethodInfo? Find(Type? type, Type[] takes) =>
        type is null ? null : type.GetMethod(Method, Own, takes) ?? Find(type.BaseType, takes);
}
