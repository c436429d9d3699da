using Engine;
using Game.World;

namespace Game.Event;

// The dances under the credits. They go on without end: keep the routine that Run answers, and hand it to StopDance.
public abstract partial class Stage
{
    /// <summary>Seconds from one row of the parade raising its hands to the next.</summary>
    const float RowSec = 1.75f;

    /// <summary>The dance of the second ending. Player and pig dance along.</summary>
    /// <param name="leader">One of the dancers: jumps alone, and the others answer.</param>
    protected IEnumerator<Wait> RoundDance(IEnumerable<Character> dancers, Character? leader)
    {
        Character[] everyone = [.. dancers, pig, player];
        while (true)
        {
            foreach (var wait in DanceOpening(everyone, leader)) yield return wait;
            foreach (var wait in DanceBow(everyone)) yield return wait;
            yield return 1.5f;
        }
    }

    /// <summary>The dance of the third ending: the same steps, and a wave of hands that runs through the rows.</summary>
    /// <param name="rows">In the order of the wave: who dances there, and where he looks with his hand up.</param>
    protected IEnumerator<Wait> ParadeDance(
        IEnumerable<Character> dancers, Character? leader, IEnumerable<(int Npc, Direction Facing)[]> rows, IReadOnlyList<Character> audience)
    {
        Character[] everyone = [.. dancers, pig, player];
        (Character? Who, Direction Facing)[][] wave =
            [.. rows.Select(row => row.Select(it => (Who(it.Npc), it.Facing)).ToArray()), [(pig, LEFT), (player, RIGHT)]];
        while (true)
        {
            foreach (var wait in DanceOpening(everyone, leader)) yield return wait;

            // Each row holds its hands up for less time than the one before, so that all come down together.
            float handsUp = 3 + wave.Length * RowSec;
            foreach (var row in wave)
            {
                foreach (var (who, _) in row) Roll(who, 3);
                yield return 1.5f;
                foreach (var (who, facing) in row)
                {
                    Face(who, facing);
                    Hand(who, handsUp);
                }
                handsUp -= RowSec;
                yield return RowSec - 1.5f;
            }
            Roll(leader, 2);
            yield return 0.8f;
            Hand(leader, 3.5f);
            yield return 2.5f;
            Jump(audience, 2);
            yield return 1f;
            Face(everyone, DOWN);
            yield return 0.25f;
            foreach (var wait in DanceBow(everyone)) yield return wait;
            yield return 0.5f;
            Jump(audience, 4);
            yield return 2f;
        }
    }

    /// <summary>Those of a crowd who sit at home get up. Answers them, so that they can sit down again.</summary>
    protected Character[] StandUp(IEnumerable<Actor> actors)
    {
        var seated = All(actors.Where(actor => GameMasterData.Instance.npcData.GetNpcData(actor.Npc) is { isSit: true }));
        Sit(seated, false);
        return seated;
    }

    /// <summary>Ends a dance wherever it is. The dancers, the player and the pig stand upright and look down.</summary>
    protected void StopDance(Routine? dance, IEnumerable<Character> dancers)
    {
        dance?.Stop();
        foreach (var who in (Character[])[.. dancers, pig, player])
        {
            who.Rest();
            Face(who, DOWN);
        }
    }

    static IEnumerable<Wait> DanceOpening(Character[] everyone, Character? leader)
    {
        yield return Step(who => Roll(who, 2), 1.3f);
        yield return Step(who => Pose(who, LEFT), 0.7f);
        yield return Step(who => Pose(who, RIGHT), 0.7f);
        yield return Step(who => Pose(who, DOWN, handOut: false), 0.5f);
        yield return Step(who => Tilt(who, 10, 0.5f), 0.6f);
        yield return Step(who => Tilt(who, -10, 1), 1.1f);
        yield return Step(who => Tilt(who, 0, 0.3f), 0.5f);
        yield return Step(who => Roll(who, 1), 0.9f);
        yield return Step(who => who.StartBackrollAnime(1), 0.9f);
        foreach (var facing in (Direction[])[LEFT, RIGHT, DOWN]) yield return Step(who => Face(who, facing), 0.5f);
        for (int call = 0; call < 2; call++)
        {
            Jump(leader, 1);
            yield return 0.9f;
            yield return Step(who => Shake(who == leader ? null : who, 1), 1.5f);
        }

        float Step(Action<Character> move, float sec)
        {
            Array.ForEach(everyone, move);
            return sec;
        }
    }

    static IEnumerable<Wait> DanceBow(Character[] everyone)
    {
        foreach (var who in everyone) Roll(who, 2);
        yield return 1f;
        foreach (var who in everyone) Hand(who, 1);
        yield return 1f;
    }
}
