using System.Reflection;
using Engine;

namespace ContentTool;

/// <summary>Every layout can be built: its elements, members, pictures and wires exist.</summary>
sealed class LayoutsBuild : IContentRule
{
    public string About => $"{Layout.Names.Count} layouts build with all their wires";

    public IEnumerable<Problem> Check()
    {
        Assembly.Load("Game");          // its components are what most layouts are made of
        Content.Painter ??= new Art.Painter(Content.Roots);
        return
            from name in Layout.Names
            from p in Layout.Check(name)
            select new Problem(p.File, $"line {p.Line}", p.What) into problem
            group problem by problem into same
            select same.Key;
    }
}
