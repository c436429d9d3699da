using Engine;

namespace Game.Story;

/// <summary>Chapter 68: ラク draws before the player's house, and whoever sits down beside him sees the final credits once more.</summary>
public sealed class MAIN_68_EVENT : LastCredits
{
    const int EventPart2 = 17802;

    protected override void OnStart(int eventID)
    {
        if (eventID == EventPart2) PlayerAt(new(0, 0), DOWN);
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, 0): Run(Ending()); break;
            case (EventPart2, 1): Run(EndingContinue()); break;
        }
    }

    protected override void OnCue(int eventID, string cue) => Snore(new(-88, 30));

    protected override void OnEnd(int eventID) => FadeColor(BACK, Color.Black);
}
