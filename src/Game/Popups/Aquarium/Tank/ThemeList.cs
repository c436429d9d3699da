using Engine;

namespace Game.Popups.Aquarium.Tank;

/// <summary>What drifts through the water of each theme: petals, snow, sparks.</summary>
public sealed class ThemeList : Component
{
    const int ThemeID = 6001;

    /// <summary>The themes, in the order of their items.</summary>
    [Wired] List<GameObject> themeList;

    public void SetThemeActive(int itemID)
    {
        for (int i = 0; i < themeList.Count; i++) themeList[i].Active = i == itemID - ThemeID;
    }
}
