/*
 * Runs the scenes of chapter 3: Ken without his glasses, the capsule machine, and the closed
 * bridge with its sign. The overrides of Stage pick their work by event number, mark or cue. Two
 * props outlive the method that makes them: the birdhouse goes from OnStart to OnCue, and the
 * bridge sign from OnWait to the end of a different event.
 */
using Game.Event;
using Game.Popups.GachaShop;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 3: Ken gets his glasses back from a bird, and a whirlpool bars the way east.</summary>
public sealed class MAIN_3_EVENT : Stage
{
    const int EVENT_GLASSSES_START = 10301, EVENT_GLASSSES_CLEAR = 10302, EVENT_GLASSSES_GACHA = 10303, EVENT_NPC_KEN = 10304;
    const int EVENT_UZUSHIO = 10311, EVENT_UZUSHIO_BLOCK = 10312, EVENT_BRIDGE_BLOCK = 10321;
    const int AREA_KEN = StoryRoom.Ken, GACHA_ID = 13;

    /// <summary>
    /// Both are null until their scene has put them out, hence the null-conditional calls where
    /// they are used again.
    /// </summary>
    Prop? birdhouse, bridgeSign;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            // Ken goes without glasses in these three events, until mark 0 of EVENT_GLASSSES_CLEAR
            // gives him back his own skin.
            case EVENT_GLASSSES_START or EVENT_GLASSSES_CLEAR or EVENT_NPC_KEN: Skin(KEN_ID, Skins.KenWithoutGlasses); break;
            // The bridge closes and the sign goes up here; the end of EVENT_UZUSHIO undoes both.
            case EVENT_BRIDGE_BLOCK:
                world.MoveableBridgeSetActive(false);
                bridgeSign = PutIn(OUTSIDE, "night-works-sign", new(700, -3730));
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_GLASSSES_CLEAR:
                PlayerAt(In(0, 255), UP);
                // PlayerAt has just set him facing UP, so this turn must come after it.
                Face(player, RIGHT);
                Face(pig, RIGHT);
                NpcIn(AREA_KEN, KEN_ID, 119, 281, DOWN);
                birdhouse = Put("birdhouse-with-glasses", In(225, 225));
                CameraAt(In(80, 255));
                break;
            case EVENT_GLASSSES_GACHA:
                // The popup opens before the talk only if the player holds the item.
                // GetMessageBranch then finds it shown and returns 1.
                if (Has(GACHA_ID)) screen.PreGachaPopOpen();
                PlayerAt(new(-5664, -369), UP, pigFaces: true);
                Npc(KEN_ID, -5664, -250, DOWN);
                Sit(NpcOf(KEN_ID), false);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_GLASSSES_CLEAR, 0): OwnSkin(KEN_ID); break;
            case (EVENT_UZUSHIO, 0):
                BgmStop();
                pig.SetRand(false);
                break;
            case (EVENT_UZUSHIO, 1): Bgm(GAME_DEF.BGM_15_PIG); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        // Only the cue's text is tested, not the event, so the name must stay unique within this
        // chapter.
        if (cue != "rehung") return;
        birdhouse?.Shows("birdhouse-at-the-window").Scaled(0.8f).At(In(272, 692));
        PlayerAndPigAt(In(130, 505), UP, In(62, 500), UP);
        Place(NpcOf(KEN_ID), In(272, 572), UP);
        CameraTo(In(150, 540));
    }

    /// <summary>1: the capsule machine is open, and Ken's talk pauses until it closes.</summary>
    public override int GetMessageBranch() => screen.pops.Shown<PremiumGachaPop>() is null ? 2 : 1;

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_GLASSSES_CLEAR:
                // The check keeps a player who already has the item from being given it again.
                if (!user.itemData.IsGetItem(GACHA_ID)) Give(GACHA_ID);
                screen.PreGachaPopOpen();
                screen.SetHeaderActive(true);
                break;
            case EVENT_GLASSSES_GACHA:
                screen.SetGachaBtnActive(true, isOnce: false);
                Befriend(KEN_ID);
                break;
            case EVENT_UZUSHIO:
                world.MoveableBridgeSetActive(true);
                bridgeSign?.TakeAway();
                break;
            case EVENT_UZUSHIO_BLOCK: PlayerAt(new(2300, -500), LEFT); break;
            // The sign stands at y -3730; the player is put 630 above it, facing UP, away from it.
            case EVENT_BRIDGE_BLOCK: PlayerAt(new(700, -3100), UP); break;
        }
    }
}
