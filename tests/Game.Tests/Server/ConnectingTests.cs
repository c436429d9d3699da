/*
 * Follows the connecting spinner through ServerStage's simulated time: a blocking request puts it
 * on the ad layer and catches touches before it is seen, while a delayed save request never
 * activates it.
 */
using Engine;
using Game.Server;

namespace Game.Tests.Server;

public sealed class ConnectingTests : ServerStage
{
    [Fact]
    public void The_spinner_takes_touches_at_once_and_shows_after_half_a_second()
    {
        Content.FindRoots();
        Screen.adLayer = new GameObject("adLayer");
        LogIn();
        var spinner = GameObject.First<Connecting>()!;
        Assert.False(spinner.Active);

        Manager.ShowServerConnectingPop();
        Assert.Same(Screen.adLayer, spinner.Object.Parent);
        // Touches are caught from the first moment, while the picture waits between 0.4 and 0.8
        // seconds, so a quick answer causes no flicker.
        Assert.Contains(spinner.Object.All<Image>(), image => image.Hit && image.Object.ActiveInHierarchy);
        Seconds(0.4f);
        Assert.False(spinner.IsShown);
        Seconds(0.4f);
        Assert.True(spinner.IsShown);
        Manager.CloseServerConnectingPop();
        Assert.True(spinner.Active);
        Seconds(0.3f);
        Assert.False(spinner.Active || spinner.IsShown);

        // What goes by itself takes no touch away.
        Manager.SendSaveDataRequest(delay: true);
        for (int i = 0; i < 400; i++)
        {
            Steps(1);
            Assert.False(spinner.Active);
        }
    }
}
