/*
 * Passes the scene's start, move, step and late-step callbacks on to the wired world, and writes
 * the player's whereabouts on a sign.
 */
using Engine;
using Game.Shell;
using Game.World;

namespace Play.TestScenes;

/// <summary>The world alone, to be walked without the main screen.</summary>
sealed class WalkScene : SceneTemplate
{
    [Wired] GameManager world = null!;
    [Wired] Label sign = null!;

    public override void _start() => world._start();

    protected override void MoveStep() => world._fixedUpdate();

    protected override void Step()
    {
        world._update();
        // Read after the update, so the sign shows what this step changed.
        sign.Text = $"{world.m_areaManager.GetNowAreaID()} {world.player.tileTag} {world.player.GetPos()}";
    }

    protected override void LateStep() => world._lateUpdate();
}
