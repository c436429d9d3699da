using Engine;
using Game.Ui;

namespace Game.Tests.MainScreen;

/// <summary>Windows are built at their first use; here all are.</summary>
public sealed class AllWindowsTests : IslandStage
{
    /// <summary>A number without a button is an error in the log, as is a missing picture.</summary>
    [Fact]
    public void Every_window_is_built_with_a_button_for_each_of_its_numbers()
    {
        EnterIsland();
        var windows = typeof(PopBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PopBase)) && !type.IsAbstract);
        Assert.All(windows, window => Assert.IsType(window, Content.Make(window.Name, main.popLayer)?.Get<PopBase>()));
    }
}
