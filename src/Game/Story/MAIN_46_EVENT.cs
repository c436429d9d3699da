using Game.Event;
using static Game.Save.UserEventData;

namespace Game.Story;

/// <summary>
/// Chapter 46: only who passes five exams may carry a tray up to Sio: cleaning, kitchen, clothes, music, and a fish that
/// must be let go. A wrong answer has the player thrown out, and the exam can be taken again.
/// </summary>
public sealed partial class MAIN_46_EVENT : Stage
{
    /// <summary>Mag's cleaning: the dust, the maid's dress, vase, window, carpet, the verdict.</summary>
    const int EventPart1 = 15601, EventPart2 = 15602, EventPart3 = 15603, EventPart4 = 15604, EventPart5 = 15605, EventPart6 = 15606, EventTalkMaid = 15652;

    /// <summary>Cal's soup, and the place that he lays every day.</summary>
    const int EventPart7 = 15607, EventPart8 = 15608;

    /// <summary>Kal's clothes: she faints, looks at the player's best, ties a ribbon on the pig, and bakes for whoever she threw out.</summary>
    const int EventPart9 = 15609, SkinCheckEvent = 15639, EventPart10 = 15610, EventPart11 = 15611, EventPart12 = 15612;

    /// <summary>Ber's music: the lost sheets, six questions about Sio, the empty seat, the concert.</summary>
    const int
        EventPart13 = 15613, PieceCheckEvent1 = 15640, PieceCheckEvent2 = 15641, PieceCheckEvent3 = 15642,
        EventPart14 = 15614, EventPart15 = 15615, EventPart16 = 15616, EventPart17 = 15617;

    /// <summary>Natori's fish: the way down to the lake, the catch, the release, the verdict and his memories.</summary>
    const int
        EventPart18 = 15618, EventPart19 = 15619, EventPart20 = 15620, EventBossWin = 15643, EventPart21 = 15621,
        EventFishRelease = 15644, EventPart22 = 15622, EventPart23 = 15623, EventPart24 = 15624;

    /// <summary>Whoever carries the fish out, or sells it, finds it back in the lake.</summary>
    const int EventPart25 = 15625, EventFishSell = 15645, EventFishSellMessage = 15646;

    const int NpcMaidRookie = 205, NpcMag = 180, NpcCal = 181, NpcKal = StoryCast.Kal, NpcBer = 183, NpcCock1 = 206,
        NpcCock2 = 207, NpcSioLolita = StoryCast.LittleSio;
    const int NpcSleeper = 1490, NpcStanding = 1495, NpcTriangle = 1484, NpcQuestioner = 184;
    const int SkinIdMaid = 5247, ItemIdScore = 68, ItemIdScorePiece = 69, ItemIdMaid = 81, ItemIdRibbonRod = StoryItem.RibbonRod;
    const string SkinIdCoat = "mob_097", SkinIdMob = "mob_098", SkinIdDress = Skins.KalInDress;
    const int AreaSioHouse1F = StoryRoom.Sio, AreaSioHouseBf = 1105, AreaLastTest = 1117, AreaSioRoom = 1108;
    const int EventObj2 = 15727, SpawnerBoss = 263, FishBossID = StoryFish.RainbowGuardian;

    /// <summary>The most wrong answers with which the six questions are passed.</summary>
    const int QuestionWrongNum = 2;

    /// <summary>The outfits that count as one's best.</summary>
    static readonly (int First, int Last)[] _skinIdList =
        [(5046, 5050), (5101, 5105), (5111, 5120), (5126, 5130), (5171, 5180), (5191, 5200), (5242, 5256), (5975, 5979), (5984, 5984), (5992, 5994)];

    /// <summary>The player was thrown out of the house for a wrong answer.</summary>
    bool _isEndFlg;
    int _questionWrongNum;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case >= EventPart3 and <= EventPart6: player.ChangeBodySkin(SkinIdMaid); break;
            case EventPart10 or EventPart11 or SkinCheckEvent: Skin(NpcKal, SkinIdDress); break;
            case EventPart12:
                pig.SetBodySkinRibbon();
                Skin(NpcKal, SkinIdDress);
                StaysSeated(NpcKal);
                break;
            case EventBossWin: MarkedSpawner(SpawnerBoss); break;
            case EventFishSell when StateOf(EventFishSellMessage) is not EventState.NOT_OCCURRING:
                user.eventData.ResetEventState(EventFishSellMessage, EventState.NOT_OCCURRING);
                break;
            case EventTalkMaid:
                Skin(NpcMaidRookie, SkinIdMob);
                PutIn(AreaSioHouse1F, "thing/chair", In(-2860, 360)).Scaled(0.7f);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart2: Give(ItemIdMaid); break;
            case EventPart6: Take(ItemIdMaid); break;
            case EventPart11:
                if (!_isEndFlg)
                {
                    State(EventPart12, EventState.COMPLETE);
                    pig.SetDefaultBodySkin();
                }
                BothSit(false);
                Give(ItemIdRibbonRod);
                break;
            case EventPart12:
                BothSit(false);
                pig.SetDefaultBodySkin();
                break;
            case EventPart13 or PieceCheckEvent1 or PieceCheckEvent2 or PieceCheckEvent3: Give(ItemIdScorePiece); break;
            case EventPart15 when world.IsEventClear:
                TakeAll(ItemIdScorePiece);
                if (!Has(ItemIdScore)) Give(ItemIdScore);
                break;
            case EventPart17: Sit(player, false); break;
            case EventPart21:
                Spot(EventPart25, true);
                Spot(EventFishRelease, true);
                break;
            case EventPart22: ShadowGone(); break;
            case EventBossWin:
                Spawner(SpawnerBoss, INACTIVE);
                world.ChangeFishAreaJudge(false);
                break;
        }
    }

    /// <summary>The soup: 2 for whoever has been thrown out before. The questions and the clothes: 1 for passed.</summary>
    public override int GetMessageBranch() => m_nowEventID switch
    {
        EventPart7 => user.eventData.GetCount(EventPart7) == 0 ? 1 : 2,
        EventPart15 => Verdict(_questionWrongNum <= QuestionWrongNum),
        SkinCheckEvent => Verdict(WearsHisBest()),
        _ => 2,
    };

    public override string GetUniqueMessage() => $"{_questionWrongNum}";

    int Verdict(bool isPassed)
    {
        world.IsEventClear = isPassed;
        return isPassed ? 1 : 2;
    }

    static bool WearsHisBest()
    {
        int worn = user.systemData.GetBodySkinID();
        return _skinIdList.Any(range => worn >= range.First && worn <= range.Last);
    }

    /// <summary>The first answer passes; the second has the player thrown out of the house.</summary>
    void ChoicesCheck()
    {
        if (Answer == 1) world.IsEventClear = true;
        if (Answer != 2) return;
        KickOutHouse();
        _isEndFlg = true;
    }

    void KickOutHouse()
    {
        world.IsEventClear = false;
        Area(OUTSIDE);
        PlayerAt(new(-4608.2f, 10483.3f), DOWN);
        BothSit(false);
    }

    void BothSit(bool sits)
    {
        Sit(player, sits);
        Sit(pig, sits);
    }

    /// <summary>The last exam begins again, with the fish in the lake.</summary>
    void ResetBoss()
    {
        world.ChangeFishAreaJudge(true);
        Spot(EventPart25, false);
        Spot(EventFishRelease, false);
        user.eventData.ResetEventState(EventBossWin, EventState.READY);
        foreach (int id in (ReadOnlySpan<int>)[EventPart21, EventPart25, EventFishRelease, EventFishSell])
        {
            user.eventData.ResetEventState(id, EventState.NOT_OCCURRING);
            if (m_eventManager.GetEvent(id) is { } waiting) m_eventManager.RemoveEvent(waiting);
        }
        m_eventManager.CheckAllEventState();
        MarkedSpawner(SpawnerBoss);
        DeleteEventFish(id => id == FishBossID);
        ShadowGone();
    }
}
