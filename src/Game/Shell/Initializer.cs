namespace Game.Shell;

public static class Initializer
{
    /// <summary>The game begins. Content and server addresses are known by now; the first step has not come yet.</summary>
    public static void RuntimeInitializeApplication(string firstScene = MainEngine.TitleSceneName)
    {
        MainEngine.Instance.FirstScene = firstScene;
        MainEngine.Instance.Trouble = Save.SaveStart.Open();
    }
}
