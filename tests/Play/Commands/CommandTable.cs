namespace Play;

/// <summary>The words of a play. Each command is a routine that does what a hand would do, step by step, and waits in game time.</summary>
static class CommandTable
{
    static readonly Dictionary<string, Func<Line, Doing>> commands = new()
    {
        ["start"] = _ => Pass(0),       // the program has read it: the scene to start in
        ["link"] = _ => Pass(0),        // this too: what opened the game
        ["slim"] = _ => Pass(0),        // this too: a build without the download package
        ["restage"] = _ => Pass(0),     // and this: other rows for the events of a tag
        ["forgive"] = _ => Then(),      // this too: what the log may say
        ["restart"] = _ => Restart(killed: true),
        ["reopen"] = _ => Restart(killed: false),
        ["kill"] = Computers.KillAt,
        ["computer"] = Computers.Change,
        ["carry"] = Computers.Carry,
        ["join"] = CommonServer.Join,
        ["note"] = Computers.NoteDown,
        ["retype"] = Computers.Retype,

        ["wait"] = Expectations.Wait,
        ["until"] = Expectations.Until,
        ["expect"] = Expectations.Expect,

        ["tap"] = Hand.Tap,
        ["hold"] = Hand.Hold,
        ["drag"] = Hand.Drag,
        ["wheel"] = Hand.Wheel,
        ["key"] = Hand.Press,
        ["type"] = Hand.Type,

        ["walk"] = Walking.WalkTo,
        ["talk"] = Reading.Talk,
        ["news"] = Answers.ReadNews,
        ["hit"] = Fights.Hit,
        ["dig"] = Fights.Dig,
        ["road"] = Road.Play,
        ["quests"] = SideQuests.Play,
        ["seasons"] = Seasons.Play,
        ["collect"] = Collecting.Collect,
        ["wander"] = Wanderer.Wander,
        ["fiddle"] = Fiddler.Fiddle,

        ["chapter"] = StorySave.BeginChapter,
        ["story"] = StoryTrial.Play,
        ["rehearse"] = Rehearsals.Rehearse,
        ["open"] = Rehearsals.Open,
        ["make"] = Rehearsals.Make,

        ["shot"] = Pictures.Shot,
        ["film"] = Pictures.Film,
        ["objects"] = _ => Say(Sight.Tree()),
        ["state"] = _ => Say(GameState.ToJson()),
        ["stage"] = _ => Say(StageRecord.InWords()),

        ["clock"] = ServerSwitches.MoveClock,
        ["server"] = ServerSwitches.SwitchServer,
        ["hand"] = ServerSwitches.HandLink,
        ["away"] = ServerSwitches.GoAway,

        ["set"] = SaveChanges.Set,
        ["damage"] = SaveChanges.Damage,
        ["give"] = SaveChanges.Give,
        ["achieve"] = SaveChanges.Achieve,
        ["stock"] = SaveChanges.Stock,
        ["book"] = SaveChanges.Book,
        ["points"] = SaveChanges.Points,

        ["stand"] = Shortcuts.Stand,
        ["hasty"] = Shortcuts.CastOnTheWay,
        ["use"] = Shortcuts.UseItem,
        ["spot"] = Shortcuts.SwitchSpot,
        ["bite"] = Shortcuts.Bite,
        ["stone"] = _ => Shortcuts.StandAtStone(),
        ["stairs"] = _ => Shortcuts.TakeStairs(),
    };

    /// <summary>The line that is being played.</summary>
    public static Line? Current { get; private set; }

    public static Doing Play(IEnumerable<Line> lines)
    {
        foreach (var line in lines)
        {
            Current = line;
            yield return Do(line);
        }
    }

    public static Doing Do(Line line) =>
        commands.TryGetValue(line.Command, out var act) ? act(line) : throw new PlayFailed($"there is no command {line.Command}");

    /// <summary>What the line before has changed is saved at the end of its step.</summary>
    static Doing Restart(bool killed)
    {
        yield return null;
        throw new RestartAsked(killed);
    }

    static Doing Say(string text)
    {
        Console.WriteLine(text);
        yield break;
    }
}
