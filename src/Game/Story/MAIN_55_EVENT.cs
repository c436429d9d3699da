using System.Numerics;
using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 55: six gamers who cannot go to bed, and a button that stops things.</summary>
public sealed class MAIN_55_EVENT : Stage
{
    const int EventPart1 = 16501, EventPart2 = 16502, EventPart3 = 16503, EventPart4 = 16504, EventBossWin = 16511;
    const int NpcHl = 179, FishBossID = StoryFish.Pixels, SpawnerBoss = 244, SpawnerNormal = 122, PhotoID = 88;

    static readonly Vector2 atLake = new(-6730, 5370), onHill = new(-6202, 5623);

    static readonly Actor[] _gamerNpc =
    [
        new(174, -6334, 5366, LEFT), new(175, -6267, 5302, LEFT), new(176, -6395, 5412, LEFT),
        new(177, -6377, 5304, LEFT), new(178, -6302, 5427, LEFT), new(NpcHl, -6202, 5373, LEFT),
    ];

    static readonly Actor[] _kuroNpc =
        [new(MONDAY_ID, -6202, 5573, UP), new(TUESDAY_ID, -6202, 5673), new(WEDNESDAY_ID, -6152, 5623, LEFT), new(THURSDAY_ID, -6252, 5623, RIGHT)];

    Prop? bush;
    Prop[] games = [];

    protected override void OnWait(int eventID)
    {
        if (eventID is EventPart2 or EventPart3 or EventBossWin) Spawner(SpawnerNormal, INACTIVE);
        if (eventID == EventBossWin) MarkedSpawner(SpawnerBoss);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(-7131.5f, 6198), DOWN);
                Npc(PELU_ID, -7131.5f, 6298, DOWN);
                bush = Put("roadside-bush", new(-7010, 6320));
                break;
            case EventPart2:
                PlayerLooksLeftAt(atLake);
                PickUpGames();
                break;
            case EventPart3:
                PlayerAt(new(-6555, 5300), UP);
                Face([player, pig], DOWN);
                Face(All(_gamerNpc), LEFT);
                PickUpGames();
                break;
            case EventPart4:
                PlayerLooksLeftAt(atLake);
                Crowd(_gamerNpc);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, _):
                Hide(NpcOf(PELU_ID));
                bush?.Shows("sleeper-in-a-bush");
                break;
            case (EventPart2, _):
                CameraTo(new(-6480, 5200), blended: true);
                Face([player, pig], DOWN);
                Run(LordSurfaces(FishBossID, new(-6555, 5101)));
                break;

            // They go up to bed. One of them only goes half the way.
            case (EventPart4, 0):
                foreach (var gamer in _gamerNpc)
                {
                    float share = gamer.Npc == NpcHl ? 0.5f : 1;
                    Walk(NpcOf(gamer.Npc), new(gamer.X, gamer.Y + 500 * share), 6 * share);
                }
                break;
            case (EventPart4, 1):
                Each(All(_gamerNpc), gamer => gamer.KillAnime());
                Hide([.. All(_gamerNpc), .. All(PELU_ID)]);
                Npc(NpcHl, onHill.X, onHill.Y, LEFT);
                PlayerAt(new(-6352, 5623), RIGHT);
                CameraAt(onHill);
                PickUpGames();
                break;
            case (EventPart4, 2): Skin(NpcHl, $"{NpcHl}:hl_06"); break;
            case (EventPart4, 3):
                Crowd(_kuroNpc);
                foreach (var suit in _kuroNpc) WalkBack(NpcOf(suit.Npc), onHill + (new Vector2(suit.X, suit.Y) - onHill) * new Vector2(1.6f, 2.1f), 0.6f);
                break;
            case (EventPart4, 4): Run(Photo(PhotoID)); break;
            case (EventPart4, 5): Run(WhiteFadeOut()); break;
            case (EventPart4, 6): PhotoGone(); break;
            case (EventPart4, 7): Skin(NpcHl, Skins.BlackSuit(NpcHl)); break;
            case (EventPart4, 8):
                PlayerLooksLeftAt(new(-6590, 5425));
                Npc(PELU_ID, -7055, 5490, RIGHT);
                Hide([.. All(_kuroNpc), .. All(NpcHl)]);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "lookUp":
                TakeAway(games);
                Face(All(_gamerNpc), DOWN);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart2: ShadowGone(); break;
            case EventPart3: Spawner(SpawnerNormal, NONE); break;
            case EventPart4: Spawner(SpawnerNormal, NONE); break;
            case EventBossWin: Spawner(SpawnerBoss, INACTIVE); break;
        }
    }

    void PickUpGames() => games = [.. All(_gamerNpc).Select(gamer => Holds(gamer, "handheld-game", new(-24, -16)))];
}
