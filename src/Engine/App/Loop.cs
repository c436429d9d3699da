namespace Engine;

/// <summary>The one step in which everything advances. Its order is relied on everywhere.</summary>
static class Loop
{
    public static bool IsQuitting { get; private set; }

    public static void Quit() => IsQuitting = true;

    public static void Step()
    {
        Wait.FinishTasks();
        Scenes.Change();            // the new scene wakes before the step counts, so it has its Start in it
        Clock.Advance();
        if (IsQuitting) App.TellQuitting();

        Input.Update();

        Components.Run(Moment.Move);
        Contacts.Update();

        App.RunPosted();
        Components.Run(Moment.Start);
        Components.Run(Moment.Step);

        Tween.AdvanceAll();
        Clip.AdvanceAll();
        Routine.AdvanceAll();
        Scenes.Build();

        Components.Run(Moment.Late);
        Camera.UpdateAll();
        Components.Run(Moment.Last);
        Tween.Settle();
        Arranged.ArrangeAll();
        Capture.Run();
        Sound.Step();
        Components.Sweep();
    }

    /// <summary>Forgets everything, for a restart of the game in the same process and for tests.</summary>
    public static void Reset()
    {
        IsQuitting = false;
        Scenes.Reset();
        Contacts.Reset();
        Routine.Reset();
        Tween.Reset();
        Input.Reset();
        Sound.Reset();
        Capture.Reset();
        Clip.Reset();
        Clock.Reset();
    }
}
