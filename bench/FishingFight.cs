using System.Diagnostics;
using Desktop;
using Engine;
using Game.Battle;
using Game.World;
using Direction = Game.Shell.Direction;

namespace Bench;

/// <summary>A fight on the home beach in a window of 640 × 1120, with a tap whenever one can be made.</summary>
static class FishingFight
{
    const int Pictures = 600, Flounder = 45;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("fight-");
        using (var game = new GameProgram(new GameOptions { DataFolder = folder.FullName, Seed = 1, Clock = new DateTime(2027, 6, 14, 10, 0, 0) }))
            Host.Run(game.Host with { IsPlay = true, Size = (640, 1120) }, () =>
            {
                game.Start("MainScene");
                Measure();
                App.Quit();
            });
        folder.Delete(recursive: true);
    }

    static void Measure()
    {
        for (int i = 0; i < 600; i++) Draw();
        var world = GameObject.First<GameManager>()!;
        var battle = world.m_battleManager;
        world.player.SetPos(520, 300);
        world.player.SetDirection(Direction.RIGHT);
        for (int i = 0; i < 60; i++) Draw();
        Print("beach", _ => { });
        world.mainScene.StartBattle();
        while (!battle.Current.IsFight)
        {
            world.Object.All<FishShadow>().FirstOrDefault(fish => fish is { IsDestroy: false, Object.ActiveInHierarchy: true })?.SetPos(world.player.GetCastPos());
            Draw();
        }
        battle.Current.Spawner.GetTarget!.ChangeID(Flounder);
        for (int i = 0; i < 240; i++) Draw();

        Print("fight", i =>
        {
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
            Draw();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Part.Print(name, times[Pictures / 2]);
        Part.Print($"{name}-slow", times[Pictures * 99 / 100]);
    }

    static void Draw()
    {
        Loop.Step();
        Renderer.DrawScreen();
        Graphics.Device.Present();
    }
}
