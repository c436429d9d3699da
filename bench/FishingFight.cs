/*
 * Times the game's pictures on the beach and then during a fight. Measure places the player, times
 * the quiet beach, starts a battle and steps until the fight begins; only then is there a target
 * whose fish can be set. Print plays one action before each picture, outside the timing.
 */
using System.Diagnostics;
using Engine;
using Game.Battle;
using Game.World;
using Direction = Game.Shell.Direction;

namespace Bench;

/// <summary>A fight on the home beach in a window of 640 × 1120, with a tap whenever one can be made.</summary>
static class FishingFight
{
    const int Pictures = 600, Flounder = 45;

    public static void Run() => WholeGame.Measure(Measure);

    static void Measure()
    {
        for (int i = 0; i < 600; i++) WholeGame.Draw();
        var world = GameObject.First<GameManager>()!;
        var battle = world.m_battleManager;
        world.player.SetPos(520, 300);
        world.player.SetDirection(Direction.RIGHT);
        for (int i = 0; i < 60; i++) WholeGame.Draw();
        Print("beach", _ => { });
        world.mainScene.StartBattle();
        while (!battle.Current.IsFight)
        {
            // Puts a living, active fish where the player casts, in every picture, until the fight
            // starts.
            world.Object.All<FishShadow>().FirstOrDefault(fish => fish is { IsDestroy: false, Object.ActiveInHierarchy: true })
                ?.SetPos(world.player.GetCastPos());
            WholeGame.Draw();
        }
        battle.Current.Spawner.GetTarget!.ChangeID(Flounder);
        for (int i = 0; i < 240; i++) WholeGame.Draw();

        Print("fight", i =>
        {
            // HP is refilled before each picture so that it does not run down; Space is held for
            // three pictures out of every 90.
            Game.Save.UserData.Instance.mainData.SetHP(100);
            if (i % 90 == 0) Input.KeyWentDown(Key.Space);
            if (i % 90 == 3) Input.KeyWentUp(Key.Space);
        });
    }

    static void Print(string name, Action<int> play)
    {
        var times = new double[Pictures];
        for (int i = 0; i < Pictures; i++)
        {
            play(i);
            long start = Stopwatch.GetTimestamp();
            WholeGame.Draw();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Part.Print(name, times[Pictures / 2]);
        // Index 594 of the 600 sorted times, the sixth slowest.
        Part.Print($"{name}-slow", times[Pictures * 99 / 100]);
    }
}
