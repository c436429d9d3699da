using Engine;
using Game.Ui;

namespace ContentTool;

/// <summary>A window is built at its first use, so one without a layout would be found by the player who opens it.</summary>
sealed class WindowLayouts : IContentRule
{
    static readonly Type[] windows = [.. typeof(PopBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PopBase)) && !type.IsAbstract)];

    public string About => $"{windows.Length} windows have a layout of their name";

    public IEnumerable<Problem> Check() =>
        from name in windows.Select(window => window.Name).Except(Layout.Names)
        select new Problem($"{name}.cs", "", $"there is no layout {name}.xml");
}
