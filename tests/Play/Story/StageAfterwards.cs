using Engine;
using Game.Shell;
using Game.World;

namespace Play;

/// <summary>Checks that after a scene the stage is as it was before.</summary>
static class StageAfterwards
{
    /// <summary>Seconds for which the last sounds of a scene may ring.</summary>
    const float Echo = 10;

    /// <param name="sounds">An effect sounded already when the scene began, and may go on.</param>
    public static Doing Look(GameManager stage, bool sounds, List<string> faults)
    {
        // A scene that follows at once may begin behind the dark of this one.
        if (!stage.IsEvent && stage.GetFadeAlpha(GameManager.FADE_FRONT) > 0) faults.Add("it stays dark");
        if (stage.GetFadeAlpha(GameManager.FADE_BACK) > 0) faults.Add("the stage stays covered");
        if (stage.messageControl.isAuto) faults.Add("conversations still go on by themselves");
        foreach (var who in stage.pig.isNpcMode ? [stage.player] : (Character[])[stage.player, stage.pig])
        {
            string name = who.Object.Name;
            if (!who.Object.ActiveInHierarchy) faults.Add($"{name} stays hidden");
            if (who.m_sitFlg) faults.Add($"{name} still sits");
            if (Sight.Below(who.Object, "Body") is { Angle: not 0 }) faults.Add($"{name} stays turned");
        }
        foreach (var who in stage.mainScene.Object.All<Character>())
            if (!stage.IsEvent && who.SpriteOf(default) is { } calm && who.InMood(calm) != calm) faults.Add($"{who.Object.Name} still shows a mood");
        for (double quiet = Clock.Now + Echo; !sounds && SoundManager.Instance.IsPlayingSE();)
            yield return Clock.Now < quiet ? null : throw new PlayFailed("an effect does not end");
    }
}
