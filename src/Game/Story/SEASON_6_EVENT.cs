using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Story;

/// <summary>Winter: presents that are to be opened later, and evenings under the kotatsu, where whoever gets up first has lost.</summary>
public sealed class SEASON_6_EVENT : SeasonStage
{
    const int
        EVENT_UMI1 = 105101, EVENT_KURO_1 = 105107, EVENT_KURO_2 = 105108, EVENT_PEEL = 105111, EVENT_SNOWMAN = 105112, EVENT_MITTEN = 105113,
        EVENT_HOTPOT = 105114, EVENT_GOAT = 105115,
        EVENT_POD_1 = 105201, EVENT_PELLU_1 = 105202, EVENT_NOA_1 = 105203, EVENT_POD_2 = 105204, EVENT_PELLU_2 = 105205, EVENT_NOA_2 = 105206;

    const int NPC_WEDNESDAY = 3033, AreaHut = 1201;

    /// <summary>Half the height that is seen at the kotatsu.</summary>
    const float CloseUp = 440;

    /// <summary>Pod writes on the window of his helmet. When he no longer needs one, he puts the old one on again for these evenings.</summary>
    const string WithHelmet = "npc5_";

    /// <summary>The three places at the kotatsu.</summary>
    static readonly int[] ICON_EVENTS = [EVENT_POD_1, EVENT_PELLU_1, EVENT_NOA_1];

    static readonly (int Npc, int Rod)[] rods = [(3026, 3205), (3027, 3213), (3028, 3212), (3029, 3204), (3035, 3210)];

    static readonly Actor[] listeners = [new(NPC_BAKER, -3420, 3050, RIGHT), new(NPC_PAINTER, -3400, 2950, RIGHT), new(NPC_POSTWOMAN, -3130, 3070, LEFT)];

    /// <summary>Pictures of those who have an evening left to share. The evening itself is with one of them alone.</summary>
    static readonly Decor[] guests =
    [
        new($"{WithHelmet}s", -94, 185, EVENT_POD_1, EVENT_POD_2) { Area = AreaHut },
        new("npc12_q", 21, 216, EVENT_PELLU_1, EVENT_PELLU_2) { Area = AreaHut },
        new("npc7_r", 136, 185, EVENT_NOA_1, EVENT_NOA_2) { Area = AreaHut },
    ];

    static readonly Decor antlers = new("paper-antlers", -3060, 3445, EVENT_GOAT) { Layer = MapLayer.FRONT };

    protected override Decor[] Scenery { get; } =
    [
        new("snowy-lawn", -3250, 3040) { Layer = MapLayer.FISH }, new("winter-tree", -3345, 3150), new("prop/fairy-lights", -3120, 3190),
        new("prop/snowman", -3040, 3130), new("prop/sled", -3160, 3385, EVENT_GOAT), antlers,
        new("endless-peel", -3500, 3045, EVENT_PEEL), new("snowman-s-place", -3265, 2895, EVENT_SNOWMAN),
        new("mitten-string", -2890, 3270, EVENT_MITTEN), new("hotpot", -3060, 3010, EVENT_HOTPOT), new("box-lids", -2610, -1200, EVENT_KURO_2),
        .. guests,
    ];

    static readonly Vector2 farSide = new(21, 172), onTheTable = In(21, 128);

    /// <summary>What Pod has written on the window of his helmet; the arm of Pellu's machine; the window that it has opened.</summary>
    Prop? writing, arm, window;

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        if (IsFirstWaiting(eventID)) Carry(rods);
        if (eventID == EVENT_KURO_1) Skin(NPC_TUESDAY, "tuesday-in-soot_");
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_UMI1:
                MakeRoom(new(-3240, 3050));
                PlayerAt(new(-3240, 3090), UP, distance: 110);
                Crowd(listeners);
                foreach (var listener in listeners) HoldsToTheEar(NpcOf(listener.Npc), "present-blue");
                Weather(AreaData.WeatherType.SNOW);
                break;
            case EVENT_KURO_1: Face(NpcOf(NPC_TUESDAY), UP); break;
            case EVENT_KURO_2: Face(NpcOf(NPC_WEDNESDAY), UP); break;
            case EVENT_POD_1 or EVENT_POD_2:
                NpcOf(NPC_POD_DUMMY)?.PutOn(WithHelmet);
                SitDownWith(NPC_POD_DUMMY);
                break;
            case EVENT_PELLU_1 or EVENT_PELLU_2:
                SitDownWith(NPC_PELLU_DUMMY);
                Put("kotatsu-light", In(21, 60)).OnLayer(MapLayer.FISH);
                break;
            case EVENT_NOA_1 or EVENT_NOA_2: SitDownWith(NpcManager.NOA_ID); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "present":
                HoldsToTheEar(player, "present-red");
                Put("present-blue", pig.GetPos() + new Vector2(44, -26));
                break;
            case "own": HoldsToTheEar(NpcOf(NPC_UMI_DUMMY), "present-red").Object.Shake(1.5f, strength: 3, times: 15); break;
            case "eaten": PropOf(antlers)?.Fade(0, 0.6f); break;

            case "tangerines": OnTheTable("tangerine-bowl", -40); break;
            case "tangerine": OnTheTable("tangerine"); break;
            case "tea": OnTheTable("tea-tray", 45); break;
            case "boat": Put("paper-boat", In(110, 50)); break;

            case "fog": Writes("fogged-window"); break;
            case "backwards": Writes("fogged-window-songs").Mirrored(); break;
            case "songs": Writes("fogged-window-songs"); break;
            case "like": Writes("fogged-window-like"); break;
            case "purpose": Writes("fogged-window-on-purpose"); break;
            case "wiped": writing?.TakeAway(); break;

            case "machine": Put("tangerine-machine", In(150, 130)); break;
            case "reach":
                arm = Put("long-arm", In(150, 170)).OnLayer(MapLayer.FRONT);
                arm.Object.Scale = new(1, 0.1f);
                arm.Object.ScaleTo(new Vector2(1, 0.8f), 1);
                break;
            case "open": window = Put("window-ajar", In(150, 420)); break;
            case "flakes": Run(ThreeFlakes()); break;
            case "shut":
                arm?.TakeAway();
                window?.TakeAway();
                break;

            case "blankets":
                Put("blanket-red", player.GetPos() + new Vector2(0, -26)).Scaled(0.7f).Raised(30);
                Put("blanket-blue", pig.GetPos() + new Vector2(0, -32)).Scaled(0.6f).Raised(30);
                Put("blanket-red", In(farSide.X, farSide.Y - 22)).Scaled(0.7f).Raised(12);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_UMI1: Weather(AreaData.WeatherType.NONE); break;
            case EVENT_GOAT: PropOf(antlers)?.Fade(1, 3); break;
            case >= EVENT_POD_1 and <= EVENT_NOA_2: AtTheKotatsu(false); break;
        }
    }

    Prop HoldsToTheEar(Character? who, string present) => Put(present, (who?.GetPos() ?? default) + new Vector2(-36, 8)).Turned(15).Raised(60);

    void OnTheTable(string picture, float x = 0) => Put(picture, onTheTable + new Vector2(x, 0)).Raised(80);

    void SitDownWith(int guest)
    {
        PlayerAt(In(21, 60), UP, pig: 48);
        NpcIn(AreaHut, guest, farSide.X, farSide.Y, DOWN);
        Sit(NpcOf(guest));
        CameraAt(In(21, 110));
        AtTheKotatsu(true);
    }

    void AtTheKotatsu(bool sits)
    {
        Sit(player, sits);
        Rod(player, !sits);
        CameraSize(sits ? CloseUp : GameManager.CameraSize);
        foreach (int place in ICON_EVENTS) Enable(EventType.AREA, place, !sits);
        foreach (var guest in guests) PropOf(guest)?.Faded(sits ? 0 : 1);
    }

    /// <summary>Shows the window of Pod's helmet large above him.</summary>
    Prop Writes(string picture)
    {
        writing?.TakeAway();
        return writing = Put(picture, In(21, 330)).OnLayer(MapLayer.FRONT);
    }

    IEnumerator<Wait> ThreeFlakes()
    {
        foreach (float x in (float[])[-30, 30, 80])
        {
            var flake = Put("snow-flake", In(150, 420)).OnLayer(MapLayer.FRONT);
            flake.Move(In(x, 150), 2.5f).Ease(Ease.InOutSine);
            flake.Fade(0, 6);
            yield return 0.4f;
        }
    }
}
