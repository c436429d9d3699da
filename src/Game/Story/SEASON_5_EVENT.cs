using System.Numerics;
using Game.World;

namespace Game.Story;

/// <summary>October: twelve polite ghosts mind the house of whoever has no sweets for them.</summary>
public class SEASON_5_EVENT : SeasonStage
{
    protected const int EVENT_UMI1 = 104101;

    /// <summary>The rod that each ghost carries; the other four have none.</summary>
    static readonly (int Npc, int Rod)[] rods =
        [(3014, 3196), (3016, 3194), (3018, 3075), (3019, 3200), (3020, 3196), (3022, 3194), (3024, 3075), (3025, 3200)];

    /// <summary>In two rows around Umi, the smallest next to the player.</summary>
    static readonly Actor[] ghosts =
    [
        new(3016, -3630, -1075), new(3017, -3565, -1060), new(3019, -3500, -1055), new(3020, -3435, -1055), new(3021, -3370, -1060),
        new(3022, -3305, -1075), new(3014, -3600, -1150, RIGHT), new(3015, -3660, -1170, RIGHT), new(3018, -3315, -1160, LEFT),
        new(3023, -3255, -1180, LEFT), new(3024, -3300, -1245, LEFT), new(3025, -3560, -1255, RIGHT),
    ];

    static readonly Decor basket = new("angler-cookies", -3385, -1175, EVENT_UMI1);

    protected override Decor[] Scenery { get; } =
    [
        new("pumpkin-lanterns", -3660, -990), new("pumpkin-lanterns", -3240, -1110), new("pumpkin-lanterns", -2830, -1130), basket,
    ];

    protected override Thing[] Things { get; } =
        [new("bandage", "loose-bandage", -165, -30), new("wool", "loose-wool", -165, -30), new("bone", "spare-bone", 40, -12)];

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        if (IsFirstWaiting(eventID)) Carry(rods);
    }

    protected override void OnStart(int eventID)
    {
        if (FirstYear(eventID) != EVENT_UMI1) return;
        Offstage(NpcManager.UMI_ID);
        PlayerAt(new(-3450, -1160), UP, distance: 100);
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "ghosts":
                Crowd(ghosts);
                Jump(All(ghosts), 1);
                break;
            case "empty": PropOf(basket)?.Shows("cookie-basket"); break;
            case "morning": Offstage(ghosts.Select(ghost => ghost.Npc)); break;
            case "arm":
                Pose(player, LEFT);
                HangsAt(player.GetPos() + new Vector2(-46, -30));
                break;
            case "scarf": HangsAt(pig.GetPos() + new Vector2(44, -20)); break;
            case "fallen": Tilt(Partner, 90, 0.1f); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        Tilt(Partner, 0, 0);
        player.SetHandFlg(false);
    }

    /// <summary>The little bat hangs head down.</summary>
    void HangsAt(Vector2 place)
    {
        Npc(Partner!.id, place.X, place.Y, DOWN);
        Tilt(Partner, 180, 0.3f);
    }
}
