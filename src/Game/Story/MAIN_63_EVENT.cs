using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 63: the man who drew the picture book tells what "H.L." stands for, and why its last page is empty.</summary>
public sealed class MAIN_63_EVENT : Stage
{
    const int EventPart1 = 17301, EventPart2 = 17302, EventBlockUmi = 17311;
    const int NpcZukanOji = 106, NpcMob = 1006, ItemZukanTrophyGold = 33003;
    const float WhiteSec = 0.6f;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: PlayerAt(new(0, -150), DOWN); break;
            case EventPart2:
                PlayerAt(new(-3455.5f, -400), UP);
                Hide(Who(NpcMob));
                Walk(player, new(-3489.5f, -100), 3);
                Walk(pig, new(-3421.5f, -100), 3);
                CameraAt(new(-3455.5f, -100));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, 0): Npc(NpcZukanOji, -3055.5f, -300, UP); break;
            case (EventPart2, 1): Run(StartFlashBack()); break;
            case (EventPart2, 2): Run(WhiteFadeOut(WhiteSec)); break;
            case (EventPart2, 3): Run(FinishWhiteFade()); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1 when !user.itemData.IsGetItem(ItemZukanTrophyGold): Give(ItemZukanTrophyGold); break;
            case EventPart2: Show(Who(NpcMob)); break;
            case EventBlockUmi: PlayerAt(new(-3455.5f, -150), DOWN); break;
        }
    }

    /// <summary>The castle's moat, fifty years ago.</summary>
    IEnumerator<Wait> StartFlashBack()
    {
        FadeColor(BACK, Color.White);
        yield return FadeOut(BACK, WhiteSec);
        CameraAt(new(735, 8500));
        Weather(AreaData.WeatherType.MEMORY);
        yield return 1f;
        yield return Run(WhiteFadeIn(WhiteSec));
    }

    IEnumerator<Wait> FinishWhiteFade()
    {
        Weather(AreaData.WeatherType.NONE);
        CameraAt(new(-3455.5f, -300));
        yield return 0.5f;
        yield return Run(WhiteFadeIn(WhiteSec));
    }
}
