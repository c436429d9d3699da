/*
 * Fills a strip of beach and sea with over a hundred animated figures to load the painting. Start
 * sets up the camera and the ground, then places fish, islanders and outfits by plain arithmetic,
 * so the same data gives the same crowd each time. Add makes a picture and its Walker; Step moves
 * them all.
 */
using System.Numerics;
using Engine;
using Game.MasterData;
using Game.World;

namespace Play.TestScenes;

/// <summary>A beach with forty islanders, the player in ten outfits, and sixty fish in moving water: what the painters do at once.</summary>
sealed class TestCrowd : Component
{
    const int People = 40, Outfits = 10, Fish = 60;
    static readonly Vector2 middle = new(-256, -1640);

    readonly List<Walker> walkers = [];

    protected override void Start()
    {
        var world = Object.Find("World")!;
        var eye = new GameObject("Eye", world) { World = middle }.Add<VirtualCamera>();
        (eye.Size, eye.Follow) = (560, eye.Object);
        eye.Snap();
        world.Add<Ground>().Init("island", MapDrawing.Load("island")!.View);

        var fish = GameMasterData.Instance.fishData.GetFishDataList();
        // The remainders scatter the fish: number 5 gets speed -40 - 5 = -45 and stands at x -620
        // + 485 = -135, y -1760 - 305 = -2065.
        for (int i = 0; i < Fish; i++)
            Add(world, "abcb", fish[i * 11 % fish.Count].name, new(-40 - i * 7 % 30, 0), new(-620 + i * 97 % 720, -1760 - i * 61 % 400));
        var people = GameMasterData.Instance.npcData.GetNpcIDList();
        for (int i = 0; i < People; i++)
        {
            bool left = i % 2 == 0;
            // Takes every third ID, up to index 117, so the list must hold at least 118.
            Add(world, left ? "abac" : "jkjl", $"npc{people[i * 3]}_", new(left ? -50 : 50, 0), new(-620 + i * 131 % 720, -1130 - i * 37 % 330));
        }
        for (int i = 0; i < Outfits; i++) Add(world, "ghgi", $"{5001 + i * 23}", Vector2.Zero, new(-530 + i * 62, -1510));
    }

    void Add(GameObject world, string frames, string stem, Vector2 speed, Vector2 at)
    {
        var image = new GameObject(stem, world) { World = at }.Add<Image>();
        // Whoever stands lower gets the higher order: y -1510 gives 11510, y -2065 gives 12065.
        image.Order = 10000 - (int)at.Y;
        walkers.Add(new(image, [.. frames.Select(frame => Content.Sprite(stem + frame))], speed, walkers.Count));
    }

    protected override void Step()
    {
        foreach (var walker in walkers) walker.Step();
    }

    /// <summary>Goes its way at five pictures a second, and comes in again on the other side.</summary>
    sealed record Walker(Image Image, Sprite?[] Frames, Vector2 Speed, int Number)
    {
        const float Frame = 0.2f, Reach = 380;

        public void Step()
        {
            // The number shifts the step, so neighbours are not in time: after one second walker 0
            // shows frame 1 and walker 1 frame 2, of four.
            Image.Sprite = Frames[(int)(Clock.Now / Frame + Number) % Frames.Length];
            var at = Image.Object.World + Speed * Clock.Delta;
            // Put back on the side it comes from: at speed -45 one passing x -636 starts again at
            // 124. Outfits stand still, well within reach.
            if (MathF.Abs(at.X - middle.X) > Reach) at.X = middle.X - MathF.Sign(Speed.X) * Reach;
            Image.Object.World = at;
        }
    }
}
