using System.Numerics;
using System.Text;
using Engine;

namespace Play;

/// <summary>What a player can see: objects by name, texts, where a tap would land.</summary>
static class Sight
{
    /// <summary>The active object of that name or path; the one in front when there are several.</summary>
    public static GameObject? Find(string name) => All().LastOrDefault(o => Matches(o, name));

    public static bool Shows(string text) => All().Any(o => o.Get<Label>() is { Enabled: true } label && Bare(label.Text).Contains(text, StringComparison.Ordinal));

    public static bool CanReach(string name)
    {
        try
        {
            Reach(name);
            return true;
        }
        catch (PlayFailed) { return false; }
    }

    /// <summary>Where to tap it, or why it cannot be reached.</summary>
    public static Vector2 Reach(string name)
    {
        var target = Find(name) ?? throw new PlayFailed($"there is no active {name}");
        var at = OnCanvas(target, target.Bounds.Centre);
        if (Math.Abs(at.X) > 320 || Math.Abs(at.Y) > 560) throw new PlayFailed($"{name} lies outside the canvas, at {at}");
        var front = Input.Hits(at).FirstOrDefault();
        if (front is not null && !IsRelated(front, target)) throw new PlayFailed($"{name} is covered by {front.Path}");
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

    static IEnumerable<GameObject> All()
    {
        return Scenes.Roots.SelectMany(Shown);

        static IEnumerable<GameObject> Shown(GameObject o) => o.ActiveInHierarchy ? o.Children.SelectMany(Shown).Prepend(o) : [];
    }

    static bool Matches(GameObject o, string name) =>
        o.Name == name || name.Contains('/') && (o.Path == name || o.Path.EndsWith('/' + name, StringComparison.Ordinal));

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
