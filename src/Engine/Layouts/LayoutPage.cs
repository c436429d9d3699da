using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One use of a layout file: what its braces stand for, its objects by name, and what its user wrote below.</summary>
sealed class LayoutPage(LayoutFile file, IReadOnlyDictionary<string, string> words, int depth)
{
    public LayoutFile File => file;

    /// <summary>How deeply this file is nested in others.</summary>
    public int Depth => depth;

    public Dictionary<string, GameObject> Named { get; } = [];

    /// <summary>The elements that go into the file's slot.</summary>
    public Written? Slotted { get; set; }

    /// <summary>The object that the file's first element has become.</summary>
    public GameObject? Top { get; set; }

    /// <summary>What an element says: its attributes, and its text as the attribute "text".</summary>
    public List<Said> Read(XElement element)
    {
        var said = element.Attributes().Select(a => new Said(a.Name.LocalName, Fill(a.Value), a, this)).ToList();
        var lines = string.Concat(element.Nodes().OfType<XText>().Select(t => t.Value)).Split('\n', StringSplitOptions.TrimEntries);
        string text = string.Join('\n', lines).Trim('\n');
        if (text != "") said.Add(new("text", Fill(text), element, this));
        return said;
    }

    public string Fill(string text) => !text.Contains('{') ? text :
        LayoutFile.Placeholder().Replace(text, m => words.GetValueOrDefault(m.Groups[1].Value) ?? m.Groups[2].Value);
}

/// <summary>An attribute as it was written.</summary>
readonly record struct Said(string Name, string Text, XObject Where, LayoutPage Page);

/// <summary>The elements below one element, and the objects that they see above them.</summary>
sealed record Written(XElement Below, LayoutPage Page, Scope? Above);

/// <summary>An object and those above it: as their elements are written, not as they come to lie.</summary>
sealed record Scope(GameObject Object, Scope? Outer);

/// <summary>Collects what is wrong, so that the rest can still be built.</summary>
sealed class LayoutProblems
{
    readonly List<LayoutProblem> all = [];

    public IReadOnlyList<LayoutProblem> All => all;

    public void Add(XObject where, LayoutPage page, string what) => Add(new(page.File.Path, ((IXmlLineInfo)where).LineNumber, what));

    public void Add(LayoutProblem problem)
    {
        if (!all.Contains(problem)) all.Add(problem);
    }

    public void Try(XObject where, LayoutPage page, Action call)
    {
        try { call(); }
        catch (FormatException e) { Add(where, page, e.Message); }
        catch (TargetInvocationException e) { Add(where, page, e.InnerException!.ToString()); }
    }
}
