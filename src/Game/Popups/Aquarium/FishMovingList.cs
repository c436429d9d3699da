using System.Numerics;
using Engine;

namespace Game.Popups.Aquarium;

/// <summary>Some of a pond's fish swim to and fro.</summary>
public sealed class FishMovingList : Component
{
    const int Most = 10;

    /// <summary>Seconds between two pictures of a fish.</summary>
    const float Beat = 0.4f;

    readonly List<Swimmer> swimmers = [];

    sealed record Swimmer(Image Image, List<Sprite> Pictures, float Speed, float Height, float Phase);

    /// <param name="uids">The pond's fish; the latest show.</param>
    public void ReUpdateData(IReadOnlyList<int> uids)
    {
        foreach (var swimmer in swimmers) swimmer.Image.Object.Destroy();
        swimmers.Clear();
        foreach (int uid in uids.TakeLast(Most))
        {
            if (Save.UserData.Instance.fishItemData.GetFishItem(uid) is not { m_id: var id } || GameMasterData.Instance.fishData.GetFishSpriteList(id) is not { Count: > 0 } pictures) continue;
            float Part(int prime) => uid * prime % 101 / 101f;      // a fish swims as it did the last time
            var o = new GameObject($"{id}", Object) { Local = new((Part(37) - 0.5f) * Object.Size.X, 0) };
            var image = o.Add<Image>();
            image.Sprite = pictures[0];
            bool isStill = !GameMasterData.Instance.fishData.GetAnimFlag(id);
            swimmers.Add(new(image, pictures, isStill ? 0 : (20 + 30 * Part(53)) * (uid % 2 == 0 ? 1 : -1), (Part(71) - 0.5f) * Object.Size.Y, Part(13) * MathF.Tau));
        }
    }

    protected override void Step()
    {
        float time = (float)Clock.Now, half = Object.Size.X / 2;
        foreach (var (image, pictures, speed, height, phase) in swimmers)
        {
            // There and back again: the way is twice as long as the water is wide.
            float way = (phase * half + time * speed) % (4 * half);
            if (way < 0) way += 4 * half;
            bool isBack = way > 2 * half;
            image.Object.Local = new Vector2(isBack ? 3 * half - way : way - half, height + 8 * MathF.Sin(time + phase));
            image.Mirrored = isBack == speed > 0;
            image.Sprite = pictures[speed == 0 ? 0 : (int)((time + phase) / Beat) % pictures.Count];
        }
    }
}
