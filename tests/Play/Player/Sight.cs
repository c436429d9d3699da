using System.Numerics;
using System.Text;
using Engine;
using Game.Event;
using Game.World;

namespace Play;

/// <summary>What a player can see: objects by name, texts, where a tap would land.</summary>
static class Sight
{
    /// <summary>The active object of that name or path, the one in front when there are several. It is quick: the map's thousands are left out.</summary>
    public static GameObject? Find(string name) => Last(o => Matches(o, name), onMap: false);

    /// <summary>Finds an object by name, also among those of the map.</summary>
    public static GameObject? FindAnywhere(string name) => Find(name) ?? Last(o => Matches(o, name), onMap: true);

    public static bool Shows(string text) =>
        Last(o => o.Get<Label>() is { Enabled: true } label && Bare(label.Text).Contains(text, StringComparison.Ordinal), onMap: true) is not null;

    /// <summary>The first object of a name that shows, at any depth below another.</summary>
    public static GameObject? Below(GameObject o, string name) =>
        o.Children.FirstOrDefault(child => child.Name == name && child.Active)
        ?? o.Children.Where(child => child.Active).Select(child => Below(child, name)).FirstOrDefault(found => found is not null);

    public static bool CanReach(string name) => FindAnywhere(name) is { } target && CanReach(target);

    public static bool CanReach(GameObject target)
    {
        try
        {
            Reach(target);
            return true;
        }
        catch (PlayFailed) { return false; }
    }

    /// <summary>Where to tap an object; throws with the reason when it cannot be reached.</summary>
    public static Vector2 Reach(string name) => Reach(FindAnywhere(name) ?? throw new PlayFailed($"there is no active {name}"));

    public static Vector2 Reach(GameObject target)
    {
        var at = OnCanvas(target, target.Bounds.Centre);
        if (Math.Abs(at.X) > 320 || Math.Abs(at.Y) > 560) throw new Hindered($"{target.Name} lies outside the canvas, at {at}");
        var front = Input.Hits(at).FirstOrDefault();
        if (front is not null && !IsRelated(front, target)) throw new Hindered($"{target.Name} is covered by {front.Path}");
        return at;
    }

    /// <summary>All that a tap would reach, locked or not, and where.</summary>
    public static IEnumerable<(GameObject Button, Vector2 At)> Buttons() =>
        from o in All()
        where o.Get<Button>() is not null
        let at = OnCanvas(o, o.Bounds.Centre)
        where Math.Abs(at.X) <= 320 && Math.Abs(at.Y) <= 560 && Input.Front(at) == o
        select (o, at);

    public static string Tree()
    {
        var text = new StringBuilder();
        foreach (var root in Scenes.Roots) Write(root, 0);
        return text.ToString();

        void Write(GameObject o, int depth)
        {
            if (!o.ActiveInHierarchy) return;
            var parts = o.Parts.Where(c => c.Enabled).Select(c => c switch
            {
                Label l => $"\"{Bare(l.Text).ReplaceLineEndings("⏎")}\"",
                Image { Sprite: { } sprite } => sprite.Name,
                _ => c.GetType().Name,
            });
            text.Append(' ', depth * 2).Append(o.Name == "" ? "-" : o.Name).Append(' ').AppendJoin(' ', parts).AppendLine($" ({o.World.X:0},{o.World.Y:0})");
            foreach (var child in o.Children) Write(child, depth + 1);
        }
    }

    /// <summary>All objects that show, but for those of the map.</summary>
    static List<GameObject> All()
    {
        var all = new List<GameObject>();
        Last(Collect, onMap: false);
        all.Reverse();
        return all;

        bool Collect(GameObject o)
        {
            all.Add(o);
            return false;
        }
    }

    /// <summary>Searches what shows from the front to the back.</summary>
    static GameObject? Last(Predicate<GameObject> fits, bool onMap)
    {
        return Among(Scenes.KeptRoots) ?? Among(Scenes.OwnRoots);

        GameObject? Among(List<GameObject> objects)
        {
            for (int i = objects.Count - 1; i >= 0; i--)
            {
                var o = objects[i];
                if (!o.ActiveInHierarchy || !onMap && o.Parts is [AreaManager or NpcManager or EventManager, ..]) continue;
                if (Among(o.Below) is { } found) return found;
                if (fits(o)) return o;
            }
            return null;
        }
    }

    static bool Matches(GameObject o, ReadOnlySpan<char> name)
    {
        if (!name.EndsWith(o.Name)) return false;
        var above = name[..^o.Name.Length];
        return above.IsEmpty || above[^1] == '/' && o.Parent is { } parent && Matches(parent, above[..^1]);
    }

    static Vector2 OnCanvas(GameObject o, Vector2 world) => o.IsOnCanvas ? world : Camera.Main.ToCanvas(world);

    static bool IsRelated(GameObject a, GameObject b) => IsBelow(a, b) || IsBelow(b, a);

    static bool IsBelow(GameObject? o, GameObject top)
    {
        while (o is not null && o != top) o = o.Parent;
        return o is not null;
    }

    /// <summary>A text as it is read: without its colour and size tags.</summary>
    static string Bare(string text)
    {
        var bare = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is var end and > 0) i = end;
            else bare.Append(text[i]);
        }
        return bare.ToString();
    }
}
