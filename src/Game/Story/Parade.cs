using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>The parade before the castle and the third credits, with which both stagings of the park's last day end.</summary>
/// <param name="lights">The spot whose picture decks the square meanwhile.</param>
public abstract class Parade(int lights) : Stage
{
    /// <summary>Sio's blue and gold dress for the parade.</summary>
    protected const string SkinNameSio = "sio08_";

    /// <summary>The tree in the middle of the square.</summary>
    const int EventObjWood = StorySpot.PlazaTree;

    /// <summary>Visitors who would stand in the way.</summary>
    static readonly int[] _landMobData = [1460, 1461, 1352, 1353, 1354, 1355];

    protected static readonly Actor[] _danceData =
    [
        new(SIO_ID, 6656, -5548), new(KEN_ID, 6556, -5489), new(UMI_ID, 6522, -5533),
        new(TETRA_ID, 6824, -5533), new(POD_ID, 6756, -5533), new(NOA_ID, 6786, -5489),
        new(PELU_ID, 6488, -5490), new(NAT_ID, 6656, -5705), new(180, 6706, -5755),
        new(181, 6556, -5705), new(182, 6606, -5755), new(183, 6756, -5705),
        new(187, 6400, -5777), new(155, 6450, -5745), new(156, 6350, -5743),
        new(1318, 6862, -5657), new(1327, 6912, -5777), new(1297, 6962, -5743),
        new(MONDAY_ID, 6400, -5845), new(TUESDAY_ID, 6450, -5879), new(WEDNESDAY_ID, 6500, -5845),
        new(THURSDAY_ID, 6812, -5845), new(FRIDAY_ID, 6862, -5879), new(SATURDAY_ID, 6912, -5845),
    ];

    /// <summary>The rows of dancers, and where each looks with his hand up. Sio, in the middle, is in none.</summary>
    static readonly (int, Direction)[]
        _topData = [(PELU_ID, RIGHT), (UMI_ID, RIGHT), (KEN_ID, RIGHT), (TETRA_ID, LEFT), (NOA_ID, LEFT), (POD_ID, LEFT)],
        _topMidData = [(NAT_ID, UP), (180, UP), (181, UP), (182, UP), (183, UP)],
        _midData = [(187, RIGHT), (155, RIGHT), (156, RIGHT), (1318, LEFT), (1327, LEFT), (1297, LEFT)],
        _bottomData = [(MONDAY_ID, UP), (TUESDAY_ID, UP), (WEDNESDAY_ID, UP), (THURSDAY_ID, UP), (FRIDAY_ID, UP), (SATURDAY_ID, UP)];

    protected static readonly Actor[] _audienceData =
    [
        new(1321, 6756, -6200, UP), new(1322, 6606, -6250, UP), new(1323, 6656, -6250, UP),
        new(1324, 6706, -6250, UP), new(1325, 6756, -6250, UP), new(1326, 6556, -6250, UP),
        new(1328, 6556, -6200, UP), new(1329, 6606, -6200, UP), new(1330, 6656, -6200, UP),
        new(1331, 6706, -6200, UP), new(1345, 6456, -6170, UP), new(1346, 6806, -6185, UP),
        new(1347, 6856, -6170, UP), new(1348, 6481, -6230, UP), new(1349, 6831, -6230, UP),
        new(OTO_ID, 6656, -6300, UP), new(232, 6606, -6300, UP), new(233, 6706, -6300, UP),
        new(234, 6756, -6300, UP),
    ];

    /// <summary>Dancers who have got up for the dance.</summary>
    Character[] _sitNpc = [];

    Routine? dance;

    /// <summary>Puts dancers and audience in their places, at once.</summary>
    protected void LineUp()
    {
        Hide(All(_landMobData));
        Area(OUTSIDE);
        MakeRoom(new(6656, -5700), 800);
        Crowd([.. _danceData, .. _audienceData]);
        _sitNpc = StandUp(_danceData);
        StandUp(_audienceData);
        Place(player, new(6606, -5548), DOWN);
        PigAt(new(6706, -5548), DOWN);
        Skin(SIO_ID, SkinNameSio);
        Spot(lights, true);
        Spot(EventObjWood, false);
        CameraAt(new(6636, -5539));
        After(0.2f, () => Weather(AreaData.WeatherType.ENDING_3RD));     // the park sets its own weather first
    }

    protected void AudienceJump(int jumpCnt) => Jump(All(_audienceData), jumpCnt);

    protected void JumpAnim() => Jump([.. All(_danceData), pig, player], 1);

    protected IEnumerator<Wait> Ending()
    {
        Bgm(GAME_DEF.BGM_47_PARADE);
        yield return 1.5f;
        dance = Run(ParadeDance(All(_danceData), Who(SIO_ID), [_bottomData, _midData, _topMidData, _topData], All(_audienceData)));
        yield return Run(direction.StartEnding3rd(() => Run(EndEnding())));
    }

    /// <summary>Called in the dark after the credits, when the square is cleared.</summary>
    protected virtual void OnParadeOver() { }

    /// <summary>The end of the finale's event: the two stand at the park's gate, and the dark goes.</summary>
    protected void LeaveThePark()
    {
        Show(All(_landMobData));
        AtTheGate();
        FadeIn(BACK, 0.8f);
    }

    protected void AtTheGate() => PlayerAt(new(6660, -7255), DOWN, pigFaces: true);

    /// <summary>Ends the credits and the dance in the dark, where the conversation goes on.</summary>
    IEnumerator<Wait> EndEnding()
    {
        BgmStop(1);
        yield return FadeOut(BACK, 2);
        StopDance(dance, All(_danceData));
        Hide(All(_danceData));
        Sit(_sitNpc);
        OnParadeOver();
        Weather(AreaData.WeatherType.NONE);
        direction.SetEndingActive3rd(false);
        Spot(lights, false);
        Spot(EventObjWood, true);
        Resume();
    }
}
