using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.Story.StoryCast;

namespace Game.Story;

/// <summary>What everyday talk speaks of. It is there from the first line or comes at a cue, and it goes with the last.</summary>
public sealed class EVERYDAY_EVENT : Stage
{
    const int
        Tray = 40011, SiosTea = 45004, Drawing = 40106, Chick = 40131,
        Mop = 40134, MopOnLeave = 45134, Butterfly = 40176, Snowman = 40230, Lunch = 40273,
        Bread = 41005, Letter = 41011, Plank = 41065, DogAtHeel = 46072, Tampo = 41092, Bell = 41117, Raft = 41187, TeaForTwo = 41291, Juggler = 41318,
        Popcorn = 41325, Balloons = 41327, Hop = 41353, Luggage = 41355, Shark = 46056;

    /// <summary>Signs and counters whose words the story changes, and the captain's.</summary>
    const int RainSign = 1057, SnackSign = 1206, HallSign = 1454, SnackMart = 3017, SnackExchange = 3508, TripDesk = 5005, Captain = 42045;

    /// <summary>The last thunder, after which the trips begin; the four strokes of the new clock, three o'clock again, the ferry, the hall's opening.</summary>
    const int RainEnds = 11904, FourStrikes = 14202, ThreeAgain = 14501, FerryComes = 17506, HallOpens = 17403;

    const int Jumper = 1460, Librarian = 1125;

    /// <param name="X">Counted from the feet of whoever speaks, like Y.</param>
    /// <param name="Lift">It is held: it is drawn as if it stood so much lower.</param>
    readonly record struct Thing(string Picture, float X, float Y, string Cue = "", float Scale = 1, float Lift = 0);

    static readonly Dictionary<int, Thing[]> things = new()
    {
        [Tray] = [new("tea-for-two", -62, 0)],
        [SiosTea] = [new("tea-for-two", -62, 0)],
        [Drawing] = [new("picture-diary", -30, 14, Scale: 0.7f, Lift: 30)],
        [Mop] = [new("sleeping-mop", 52, -4, "mop", Scale: 0.8f)],
        [MopOnLeave] = [new("sleeping-mop", 52, -4, "mop", Scale: 0.8f)],
        [Snowman] = [new("prop/snowman", 80, -10, Scale: 0.6f), new("blue-ribbon", 80, 40, "ribbon", Lift: 60)],
        [Lunch] = [new("lunch-boxes", 62, 6), new("lunch-boxes", 62, 40, "more", Lift: 40)],
        [Bread] = [new("loaf", 62, 0)],
        [Letter] = [new("white-letter", -34, 14, Scale: 0.7f, Lift: 30)],
        [Shark] = [new("thing/sharkplush", -34, 14, "shark", Scale: 0.6f, Lift: 30)],
        [TeaForTwo] = [new("tea-for-two", 62, 0)],
        [Popcorn] = [new("popcorn-tray", -66, 0)],
        [Balloons] = [new("balloon-dachshund", 66, 0, "giraffe", 0.6f), new("balloon-dachshund", 165, -40, "castle", 1.4f)],
    };

    /// <summary>When the second branch of a text counts: after one event, and until another if there is one.</summary>
    static readonly Dictionary<int, (int After, int Until)> changes = new()
    {
        [RainSign] = (RainEnds, 0),
        [Captain] = (RainEnds, 0),
        [SnackSign] = (FourStrikes, ThreeAgain),
        [SnackMart] = (FourStrikes, ThreeAgain),
        [SnackExchange] = (FourStrikes, ThreeAgain),
        [TripDesk] = (FerryComes, 0),
        [HallSign] = (HallOpens, 0),
    };

    public override int GetMessageBranch() =>
        changes.TryGetValue(m_nowEventID, out var time) && IsOver(time.After) && (time.Until == 0 || !IsOver(time.Until)) ? 2 : 1;

    protected override void OnStart(int eventID)
    {
        Show(eventID, "");
        if (eventID == Luggage) Holds(Speaker, "room/luggage", new(0, -14));
    }

    protected override void OnCue(int eventID, string cue)
    {
        Show(eventID, cue);
        if (Speaker is not { } speaker) return;
        var at = speaker.GetPos();
        switch (eventID, cue)
        {
            case (Butterfly, _): Holds(speaker, "butterfly", new(2, 6)).Scaled(0.8f); break;
            case (Tampo, _): Holds(speaker, "butterfly", new(0, 44)); break;
            case (Juggler, _):
                Put("juggling-ball", at + new Vector2(34, 600)).OnLayer(MapLayer.FRONT).Move(at + new Vector2(34, -10), 0.8f).Ease(Ease.InCubic);
                break;
            case (Raft, "sail"): Run(SailsRound(Put("toy-raft", at + new Vector2(120, -170)))); break;
            case (Plank, "plank"):
                Put("carried-planks", at + new Vector2(260, 12)).Scaled(1.4f).OnLayer(MapLayer.FRONT).Move(at + new Vector2(-260, 12), 2);
                break;
            case (Chick, "bump"): Leave(speaker, player.GetPos() + Vector2.Normalize(at - player.GetPos()) * 64, 0.8f); break;
            case (Chick, "pass"): Walk(speaker, player.GetPos() + Vector2.Normalize(player.GetPos() - at) * 70 + new Vector2(34, 0), 1); break;
            case (DogAtHeel, "heel"): Leave(speaker, player.GetPos() + new Vector2(-62, -8), 0.6f); break;
            case (Bell, _):
                foreach (var pupil in (int[])[Nande, Librarian]) Leave(NpcOf(pupil), NpcOf(pupil)!.GetPos() + new Vector2(-130, 0), 0.7f);
                break;
            case (Hop, _):
                Npc(Jumper, at.X + 170, at.Y, LEFT);
                Walk(NpcOf(Jumper), at + new Vector2(66, 0), 0.5f);
                break;
        }
    }

    Npc? Speaker => NpcOf(m_eventManager.nowEventParam!.targetID);

    void Show(int eventID, string cue)
    {
        foreach (var thing in things.GetValueOrDefault(eventID, []).Where(thing => thing.Cue == cue))
        {
            var place = Speaker!.GetPos() + new Vector2(thing.X, thing.Y - MapLayer.SOLES);
            Put(thing.Picture, place).Scaled(thing.Scale).Raised(thing.Lift).Faded(0).Fade(1, 0.2f);
        }
    }

    /// <summary>An islander walks from where he stands; the talk's end brings him back.</summary>
    void Leave(Npc? who, Vector2 to, float sec)
    {
        if (who is null) return;
        var place = who.GetPos() - (world.IsOutSide ? default : AreaManager.INSIDE_POS);
        NpcIn(world.nowAreaID, who.id, place.X, place.Y, who.direction);
        Walk(who, to, sec);
    }

    /// <summary>Out with the wave, round, and back again.</summary>
    static IEnumerator<Wait> SailsRound(Prop raft)
    {
        var shore = raft.Object.World;
        yield return raft.Move(shore + new Vector2(90, -60), 1);
        yield return raft.Move(shore + new Vector2(130, 0), 0.7f);
        yield return raft.Move(shore, 1);
    }
}
