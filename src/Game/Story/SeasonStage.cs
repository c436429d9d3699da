using System.Numerics;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>
/// What the scripts of the seasons share: the doubles, who act while the islanders themselves go on with the story; scenery that
/// stands only in its season; and the second year, whose script is that of the first with other ids.
/// </summary>
public abstract class SeasonStage : Stage
{
    protected const int NPC_UMI_DUMMY = 3002, NPC_TETRA_DUMMY = 3003, NPC_SIO_DUMMY = 3004, NPC_POD_DUMMY = 3005, NPC_KEN_DUMMY = 3009, NPC_PELLU_DUMMY = 3012;

    protected const int NPC_BAKER = StoryCast.Komugiko, NPC_PAINTER = StoryCast.Penky, NPC_POSTWOMAN = StoryCast.Yubi, NPC_TUESDAY = 3032;

    /// <summary>A season has a thousand ids, of which the second is its end. Those of its second year are so much higher.</summary>
    const int Ids = 1000, END = 2, SecondYear = 7000;

    /// <summary>A piece of scenery. It stands where a figure at that place would.</summary>
    /// <param name="While">Events, by their first year's ids, of which one must wait. None: all season.</param>
    protected sealed record Decor(string Picture, float X, float Y, params int[] While)
    {
        public int Area { get; init; } = OUTSIDE;
        public string Layer { get; init; } = MapLayer.PLAYER;
        public float Scale { get; init; } = 1;
    }

    /// <summary>What a line speaks of. Its cue brings it, so far from the islander who is spoken to, and the event's end takes it away.</summary>
    protected sealed record Thing(string Cue, string Picture, float X, float Y, float Scale = 1);

    readonly Dictionary<Decor, Prop> standing = [];

    /// <summary>The same pieces each time: they are known by themselves, not by what they are.</summary>
    Decor[] scenery => field ??= Scenery;

    protected virtual Decor[] Scenery => [];

    protected virtual Thing[] Things => [];

    /// <summary>The islander who is spoken to.</summary>
    protected Npc? Partner => m_eventManager.nowEventParam is { type: EventData.EventType.NPC } now ? NpcOf(now.targetID) : null;

    protected virtual bool IsSecondYear => false;

    /// <summary>The events that have a number of another pattern in the second year.</summary>
    protected virtual (int First, int Second)[] Renumbered => [];

    /// <summary>The id by which a script knows an event of either year.</summary>
    protected int FirstYear(int eventID) =>
        !IsSecondYear ? eventID : Renumbered.FirstOrDefault(ids => ids.Second == eventID, (First: eventID - SecondYear, Second: eventID)).First;

    protected int ThisYear(int eventID) =>
        !IsSecondYear ? eventID : Renumbered.FirstOrDefault(ids => ids.First == eventID, (First: eventID, Second: eventID + SecondYear)).Second;

    protected override void OnWait(int eventID) => Decorate(eventID);

    protected override void OnCue(int eventID, string cue)
    {
        foreach (var thing in Things.Where(thing => thing.Cue == cue))
            Put(thing.Picture, Partner!.GetPos() + new Vector2(thing.X, thing.Y)).Scaled(thing.Scale).Raised(60).Faded(0).Fade(1, 0.2f);
    }

    public override void RemoveEventID(int eventID)
    {
        base.RemoveEventID(eventID);
        Decorate(eventID);
    }

    public override void Destroy()
    {
        TakeAway(standing.Values);
    }

    /// <summary>The waters fill with the season's fish, and its button appears.</summary>
    protected void OpenSeason()
    {
        world.UpdateSpawner();
        screen.SetEventBtnActive(true, false);
    }

    /// <summary>The player has chosen one of his friends, which is what a quest of the season asks.</summary>
    protected void CountChoice(string name, int counter, int quest)
    {
        SysUtil.SendEventUnique(name);
        user.eventData.AddCount(counter, 1);
        world.CheckChallengeEvent(counter, quest);
    }

    protected void Carries(int npc, int rod) => RodImage(NpcOf(npc), rod);

    protected void Carry(IEnumerable<(int Npc, int Rod)> table)
    {
        foreach (var (npc, rod) in table) Carries(npc, rod);
    }

    /// <summary>A prop of one scene. It stands where a figure at that place would.</summary>
    protected Prop Stand(string picture, float x, float y) => Put(picture, new(x, y - MapLayer.SOLES));

    /// <summary>The prop of a piece of scenery; null when it does not stand now.</summary>
    protected Prop? PropOf(Decor decor) => standing.GetValueOrDefault(decor);

    /// <param name="eventID">Any of this season.</param>
    void Decorate(int eventID)
    {
        bool runs = !IsOver(eventID / Ids * Ids + END);
        foreach (var decor in scenery)
        {
            bool stands = runs && (decor.While is [] || decor.While.Any(id => IsWaiting(ThisYear(id))));
            if (stands && !standing.ContainsKey(decor))
            {
                var place = decor.Area == OUTSIDE ? new(decor.X, decor.Y - MapLayer.SOLES) : In(decor.X, decor.Y - MapLayer.SOLES);
                standing[decor] = PutIn(decor.Area, decor.Picture, place).OnLayer(decor.Layer).Scaled(decor.Scale).Stays();
            }
            else if (!stands && standing.Remove(decor, out var prop)) prop.TakeAway();
        }
    }
}
