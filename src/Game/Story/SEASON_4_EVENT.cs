using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>August: a festival in the town, of which the best part is the hour before the fireworks.</summary>
public class SEASON_4_EVENT : SeasonStage
{
    protected const int SEASON_EVENT_1 = 103101, SEASON_EVENT_2 = 103201, SEASON_EVENT_2_9 = 103209, SEASON_EVENT_3 = 103301;

    /// <summary>Spots of the map: the timber for the stalls, the stalls, the roof, the stall in whose place they sit, and the evening below the roof.</summary>
    protected const int SEASON_EVENT_0_6 = 103006, SEASON_EVENT_2_7 = 103207, SEASON_EVENT_3_8 = 103308, SEASON_EVENT_3_9 = 103309, SEASON_EVENT_3_17 = 103317;

    const int NPC_KIN_OJI = 2038, NPC_SERA1 = 2060, NPC_SERA2 = 2061, NPC_RINGO = 2063, NPC_IKA = 2064, NPC_TAKO = 2069;
    const int ROD_WATAGASHI = 3181, ROD_IKA = 3188, ROD_ASAGAO = 3186, ROD_TAKO = 3126, ROD_RINGO = 3127;

    static readonly (int Npc, string Skin)[] yukatas =
        [(NPC_POD_DUMMY, "pod03_"), (NPC_TETRA_DUMMY, "tetra04_"), (NPC_PELLU_DUMMY, "toudai02_"), (NPC_SIO_DUMMY, "sio05_"), (NPC_UMI_DUMMY, "umi04_")];

    static readonly (int Npc, int Rod)[] rods =
        [(NPC_UMI_DUMMY, ROD_ASAGAO), (NPC_SIO_DUMMY, ROD_WATAGASHI), (NPC_PELLU_DUMMY, ROD_IKA), (NPC_TAKO, ROD_TAKO), (NPC_RINGO, ROD_RINGO)];

    /// <summary>The fireworks, from the middle of the view, in the order in which they go up.</summary>
    static readonly (string Picture, float X, float Y, float Size)[] fireworks =
    [
        ("firework-gold", 0, 200, 1.1f), ("firework-pink", -120, 130, 0.9f), ("firework-blue", 130, 240, 0.9f), ("firework-gold", 0, 170, 1.7f),
    ];

    /// <summary>The friends on the ridge, seen from behind, from left to right.</summary>
    static readonly (string Skin, float X)[] onTheRidge = [("umi04_", -150), ("tetra04_", -80), ("pod03_", 135)];

    static readonly Vector2 seats = new(-2985, -547);

    /// <summary>Umi's double stays with the goldfish on the beach: from the square she would be seen together with Umi.</summary>
    static readonly Vector2 byTheGoldfish = new(-2490, 150);

    /// <summary>The stalls and lanterns shine from nightfall on.</summary>
    static readonly Decor[] lights =
    [
        .. new Vector2[] { new(-2960, -520), new(-3030, -400), new(-2940, -760), new(-3440, -660), new(-3510, -1020), new(-3300, -990), new(-3140, -990) }
            .Select(at => new Decor("stall-light", at.X, at.Y, SEASON_EVENT_2_7) { Layer = MapLayer.LIGHT, Scale = 2.4f }),
    ];

    protected override Decor[] Scenery =>
    [
        new("goldfish-tub", -2400, 165, SEASON_EVENT_1, SEASON_EVENT_2_9), new("goldfish-tub", -2930, -805, SEASON_EVENT_2, SEASON_EVENT_2_9), .. lights,
    ];

    readonly List<Prop> roof = [];
    Prop? takoyaki;
    int rockets;

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        switch (FirstYear(eventID))
        {
            case SEASON_EVENT_2_7: Spot(ThisYear(SEASON_EVENT_0_6), false); break;
            case SEASON_EVENT_2_9:
                DressUp();
                Carry(rods);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (FirstYear(eventID))
        {
            case SEASON_EVENT_1:
                PlayerAt(new(-2440, 80), UP);
                Crowd([new(NPC_POD_DUMMY, -2560.4f, -344.6f), new(NPC_KIN_OJI, -2495, 183.5f)]);
                break;
            case SEASON_EVENT_2:
                Offstage(NpcManager.UMI_ID);
                PlayerAt(new(-3002, -915.7f), UP);
                Crowd([new(NPC_POD_DUMMY, -2866.3f, -825, LEFT), new(NPC_TETRA_DUMMY, -2868.3f, -885, LEFT), new(NPC_KIN_OJI, -3000, -810)]);
                Crowd([new(NPC_SERA1, -2968, -345), new(NPC_SERA2, -2908, -345)]);
                DressUp();
                break;
            case SEASON_EVENT_3:
                PlayerAt(seats, LEFT);
                Crowd([new(NPC_POD_DUMMY, -3052, -548, UP), new(NPC_TETRA_DUMMY, -3117, -520, UP)]);
                Spot(ThisYear(SEASON_EVENT_3_9), false);
                Offstage(NPC_UMI_DUMMY, NPC_PELLU_DUMMY, NPC_IKA, NPC_SIO_DUMMY, NPC_SERA1, NpcManager.UMI_ID);
                SitTogether(true);
                takoyaki = Stand("last-takoyaki", -3050, -590);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (FirstYear(eventID), mark)
        {
            case (SEASON_EVENT_2, 0):
                Spot(ThisYear(SEASON_EVENT_2_7), true);
                Spot(ThisYear(SEASON_EVENT_3_9), true);
                Spot(ThisYear(SEASON_EVENT_0_6), false);
                break;
            case (SEASON_EVENT_3, 0): OnTheRoof(true); break;
            case (SEASON_EVENT_3, 1):
                OnTheRoof(false);
                if (IsSecondYear) takoyaki?.TakeAway();
                break;
            case (SEASON_EVENT_3, 2):
                SitTogether(false);
                PlayerAt(new(-3615, -658), DOWN);
                Crowd([new(NPC_POD_DUMMY, -3595, -750, UP), new(NPC_TETRA_DUMMY, -3637, -750, UP)]);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "burst": Run(Volley()); break;
            case "sit": SitTogether(true); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (FirstYear(eventID))
        {
            case SEASON_EVENT_2: Weather(AreaData.WeatherType.SEASON_NIGHT, enforce: true); break;
            case SEASON_EVENT_3:
                SitTogether(false);
                Spot(ThisYear(SEASON_EVENT_3_9), true);
                Crowd([new(NPC_UMI_DUMMY, byTheGoldfish.X, byTheGoldfish.Y, RIGHT), new(NPC_PELLU_DUMMY, -2763, -572), new(NPC_IKA, -2952, -649.9f)]);
                break;
        }
    }

    void DressUp()
    {
        foreach (var (npc, skin) in yukatas) Skin(npc, skin);
    }

    void SitTogether(bool sits) => Sit([player, .. All(NPC_POD_DUMMY, NPC_TETRA_DUMMY)], sits);

    /// <summary>The night sky is laid over the town in place of the weather, and pictures take the places of the friends.</summary>
    void OnTheRoof(bool areUp)
    {
        Spot(ThisYear(SEASON_EVENT_3_17), !areUp);
        Spot(ThisYear(SEASON_EVENT_3_8), areUp);
        Show([player, pig], !areUp);
        Weather(areUp ? AreaData.WeatherType.NONE : AreaData.WeatherType.SEASON_NIGHT);
        foreach (var light in lights) PropOf(light)?.Faded(areUp ? 0 : 1);
        TakeAway(roof);
        roof.Clear();
        if (!areUp) return;

        roof.Add(Put("night-over-the-roofs", seats + new Vector2(0, 90)).OnLayer(MapLayer.FRONT).Raised(-3000));
        foreach (var (skin, x) in onTheRidge) Seat($"{World.Npc.Worn(skin)}t", x, 0);
        Seat(player.SpriteOf(Character.BodySkin.SIT_UP)!.Name, -5, 0);
        Seat(pig.SpriteOf(Character.BodySkin.SIT_UP)!.Name, 65, 0);
        if (IsSecondYear) Seat("goldfish-tub", 225, -MapLayer.SOLES);

        void Seat(string picture, float x, float y) => roof.Add(Put(picture, seats + new Vector2(x, y - 215)).OnLayer(MapLayer.FRONT));
    }

    /// <summary>A large firework, and the two that follow it in the table at half their size.</summary>
    IEnumerator<Wait> Volley()
    {
        int first = rockets++;
        for (int i = 0; i < 3; i++)
        {
            var (picture, x, y, size) = fireworks[(first + i) % fireworks.Length];
            Run(i == 0 ? Burst(picture, new(x, y), size) : Burst(picture, new(i == 1 ? -190 : 190, y * 2 - 220), size / 2));
            yield return 0.5f;
        }
    }

    IEnumerator<Wait> Burst(string picture, Vector2 at, float size)
    {
        var stars = Put(picture, seats + at).OnLayer(MapLayer.FRONT).Scaled(0.1f);
        yield return stars.Object.ScaleTo(size, 0.7f).Ease(Ease.OutQuad);
        stars.Rise(-40, 2.6f);
        yield return stars.Fade(0, 2.6f);
    }
}
