/*
 * Runs the stage effects of the game's DirectionManager and GameManager in one fixed row, as a
 * single routine begun in Start. Play renames the object and runs an effect as a nested routine,
 * so the next one waits until it is over. Effects that give no routine to wait for are called
 * directly and held on screen by Pause. Whoever watches can follow the object's name, which ends
 * as "show is over".
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.Save;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Play.TestScenes;

/// <summary>All effects with which scenes are staged, one after the other. Its name says which one runs.</summary>
sealed class StageShow : Component
{
    readonly GameManager world = GameObject.First<GameManager>()!;

    protected override void Start() => Run(Show());

    IEnumerator<Wait> Show()
    {
        var direction = world.directionManager;
        // Taken once: the effects placed by it keep to where the player stood at the start.
        var at = world.player.GetPos();
        yield return Play("use item", direction.StartUseItemAnime(404));
        yield return Play("ripple", direction.StartWaveAnime(at + new Vector2(0, -160)));
        yield return Play("shadow", direction.StartEventFishShadow(903, at + new Vector2(0, -200), 180));
        // Nothing is awaited from this call, so the pause below gives the shadow a second to swim
        // before it is ended.
        direction.MoveEventFishShadow(at + new Vector2(200, -300), 1);
        yield return Play("shadow swims", Pause(1));
        direction.EndEventFishShadow();
        yield return Play("flash", direction.Flush());
        yield return Play("item", direction.StartShineItem(49));
        yield return Play("item goes", direction.EndShineItem());
        yield return Play("flash", direction.FlushDark());
        yield return Play("rod", direction.StartShineLegendRod());
        yield return Play("rod goes", direction.EndShineEffect());
        yield return Play("flash", direction.Flush());
        yield return Play("lord", direction.StartShineNushi(at, 902, 0, 250));
        yield return Play("lord goes", direction.EndShineNushi(1));
        yield return Play("flash", direction.Flush());
        yield return Play("second lord", direction.StartShineNushi(at, 960, 1, 250));
        yield return Play("lord goes", direction.EndShineNushi(0));
        direction.SetReflectionAcrive(true);
        yield return Play("reflection", Pause(2));
        direction.SetReflectionAcrive(false);
        direction.StartArrowAnime(new(100, 400), 0);
        direction.SetArrowAnimeActive(true);
        yield return Play("arrow", Pause(1));
        direction.EndArrowAnime();
        direction.StartQuestStartAnime(0);                  // there is none, and the next one comes all the same
        direction.StartQuestClearAnime(3);
        yield return Play("quest clear", Pause(4));
        // Event mode spans everything from the unlocking to the den and is left only at the end of
        // the show.
        world.SetEventMode(true);
        // Event 2 of this type must be an AreaUnlock, or the cast throws and the show stops here.
        yield return Play("unlock", direction.StartUnlockAreaAnime((AreaUnlock)world.m_eventManager.GetTouchEvent(EventType.UNLOCK, 2)!));
        // This changes the user data itself, and nothing in the show sets it back.
        UserData.Instance.systemData.SetHouseExteriorID(5);
        yield return Play("rebuild", direction.StartRebuildAnim(1));
        var dock = world.m_eventManager.GetTouchEvent(EventType.AREA, 10705)!;
        dock.SetActive(true);
        world.EventCameraFocus(dock.GetPos() + new Vector2(0, 100), false, false);
        // The dock must hold at least one ShipMakeAnim, or the index throws. It was made active
        // above and is hidden again after the pause.
        dock.Object.All<ShipMakeAnim>()[0].mainAnim.Play();
        yield return Play("ship", Pause(6));
        dock.SetActive(false);
        world.ResetCameraFocus();
        yield return Play("den", world.StartDenAnime(-1, true, true));
        world.SetEventMode(false);
        Object.Name = "show is over";
    }

    /// <summary>
    /// The name is set before the effect begins, so it holds for as long as the effect runs. Names
    /// are not unique: "flash" comes four times.
    /// </summary>
    Wait Play(string name, IEnumerator<Wait> effect)
    {
        Object.Name = name;
        return Run(effect);
    }

    /// <summary>
    /// Makes a plain wait into a routine, so that it can go through Play and bear a name.
    /// </summary>
    static IEnumerator<Wait> Pause(float sec)
    {
        yield return sec;
    }
}
