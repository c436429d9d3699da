using System.Numerics;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>July: the player is blindfolded to split a melon, and a little girl shows him the way into the sea.</summary>
public class SEASON_3_EVENT : SeasonStage
{
    protected const int SEASON_EVENT_1 = 102101, SEASON_EVENT_2 = 102201, DISPLAY_EVENT = 102004, TETORA_TALK_AFTER = 102204;

    const int NPC_MOB_BOY = StoryCast.Kyou, NPC_TEC_ZISAN = 47, NPC_WAT_MAN = 2042, NPC_WAT_BOY = 2043, NPC_WAT_GIRL = 2044;
    const int ROD_UMI = 3174, ROD_WAT_MAN = 3171, ROD_TEC_ZISAN = 3177, ROD_MOB_BOY = 3180;

    static readonly Vector2 onTheBeach = new(-1629.5f, -5543.6f);

    static readonly Actor[] aroundTheMelon =
    [
        new(NPC_TETRA_DUMMY, -1590, -5444), new(NPC_UMI_DUMMY, -1672, -5700, RIGHT), new(NPC_WAT_MAN, -1510, -5650, LEFT),
        new(NPC_WAT_BOY, -1440, -5660, LEFT), new(NPC_WAT_GIRL, -1450, -5575, LEFT),
    ];

    Prop? blindfold;

    protected virtual Decor Melon { get; } = new("whole-melon", -1600, -5665);

    protected virtual string Stick => "cushion-stick";

    protected override Decor[] Scenery => [Melon, new("big-towel", -1893, -5690)];

    protected override Thing[] Things { get; } = [new("dropped", "dropped-stick", -70, -40)];

    protected override void OnWait(int eventID)
    {
        base.OnWait(eventID);
        if (FirstYear(eventID) != DISPLAY_EVENT) return;
        Skin(NPC_UMI_DUMMY, Skins.UmiOnBeach);
        Carry([(NPC_UMI_DUMMY, ROD_UMI), (NPC_WAT_MAN, ROD_WAT_MAN), (NPC_TEC_ZISAN, ROD_TEC_ZISAN)]);
    }

    protected override void OnStart(int eventID)
    {
        switch (FirstYear(eventID))
        {
            case SEASON_EVENT_1:
                PlayerAndPigAt(onTheBeach, UP, new(-1550.8f, -5544), UP);
                Crowd([.. aroundTheMelon, new(NPC_POD_DUMMY, -1893, -5711), new(NPC_MOB_BOY, -1507, -4653, LEFT)]);
                Carries(NPC_MOB_BOY, ROD_MOB_BOY);
                TetraHoldsStick();
                break;
            case SEASON_EVENT_2:
                PlayerAt(onTheBeach, UP);
                Crowd(aroundTheMelon);
                TetraHoldsStick();
                break;
            case TETORA_TALK_AFTER: TetraHoldsStick(); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (FirstYear(eventID), mark)
        {
            case (SEASON_EVENT_2 or TETORA_TALK_AFTER, 0):
                player.SetCollider(false);
                Place(player, new(-1642.2f, -5411.601f), DOWN);
                Face(NpcOf(NPC_TETRA_DUMMY), LEFT);
                blindfold = Put("blindfold", player.GetPos() + new Vector2(2, 10)).OnLayer(MapLayer.FRONT);
                break;
            case (SEASON_EVENT_2 or TETORA_TALK_AFTER, 1):
                player.SetCollider(true);
                PlayerAt(onTheBeach, UP);
                Face(NpcOf(NPC_TETRA_DUMMY), DOWN);
                blindfold?.TakeAway();
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        base.OnCue(eventID, cue);
        switch (cue)
        {
            case "wet":
                Face([player, pig], DOWN);
                Put("event/puddle", player.GetPos() - new Vector2(0, MapLayer.SOLES)).OnLayer(MapLayer.FISH);
                break;
            case "stare":
                foreach (var one in All(aroundTheMelon)) Face(one, GameUtils.GetDirection(player.GetPos() - one.GetPos()));
                break;
            case "split": PropOf(Melon)?.Shows("split-melon"); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        PropOf(Melon)?.Shows(Melon.Picture);                // there is always another one
        if (FirstYear(eventID) != SEASON_EVENT_1) return;
        OpenSeason();
        Rod(NpcOf(NPC_MOB_BOY), false);
    }

    void TetraHoldsStick() => Put(Stick, new(-1562, -5465)).Turned(-15);
}
