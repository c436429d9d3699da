namespace Game.Ui;

/// <summary>A scene that wants to know which windows are open. The main screen is one.</summary>
public interface IPopOwner
{
    /// <summary>Number of open windows.</summary>
    int popUpFlag { get; set; }

    /// <summary>How many of the open windows block the screen's buttons around them.</summary>
    int uiBlockFlag { get; set; }
}
