namespace Game.Ui;

/// <summary>A scene that wants to know which windows are open. The main screen is one.</summary>
public interface IPopOwner
{
    /// <summary>Number of open windows.</summary>
    int popUpFlag { get; set; }

    /// <summary>Of those, how many keep the player from what lies around them.</summary>
    int uiBlockFlag { get; set; }

    /// <summary>Of those, how many leave no room for the banner at the foot of the screen.</summary>
    int hideFooterFlag { get; set; }

    /// <summary>Shows the banner or hides it, by <see cref="hideFooterFlag"/>.</summary>
    void SetFooter();
}
