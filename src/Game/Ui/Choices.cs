using Engine;

namespace Game.Ui;

/// <summary>Tabs or buttons of which one is the chosen one.</summary>
public static class Choices
{
    /// <summary>A chosen tab stands up; a chosen button is green.</summary>
    public static void ShowChosen(this IEnumerable<Image> choices, int chosen)
    {
        foreach (var (i, choice) in choices.Index())
        {
            var (on, off) = choice.Object.Get<Tab>() is null ? ("button-leaf", "button-paper") : ("tab-on", "tab-off");
            choice.Sprite = Content.Sprite(i == chosen ? on : off);
        }
    }
}
