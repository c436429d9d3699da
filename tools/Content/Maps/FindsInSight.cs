using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.World;

namespace ContentTool;

/// <summary>Whoever passes a lost thing or a treasure box can see it: nothing before it hides most of its picture.</summary>
sealed class FindsInSight : IContentRule
{
    /// <summary>The camera sees so many times as far as a player, to look over the island in few steps.</summary>
    const float Afar = 4;

    /// <summary>Steps until the camera is at its place, and the scenery there.</summary>
    const int Settles = 3;

    /// <summary>Points of a picture that are looked at, along either edge.</summary>
    const int Points = 12;

    const float Opaque = 0.5f;

    readonly List<Problem> problems = [];

    public string About => "lost things and treasure boxes can be seen, also before ripe fields";

    public IEnumerable<Problem> Check()
    {
        NewWorld.Run(areas => areas.Run(LookAround(areas)));
        return problems;
    }

    IEnumerator<Wait> LookAround(AreaManager areas)
    {
        try
        {
            var lost = GameObject.First<TouchEventManager>()!.Object.All<LostItemEvent>();
            foreach (var thing in lost) thing.SetActive(true);
            List<TouchEvent> finds = [.. lost, .. areas.Object.All<MapBoxEvent>().Where(box => box.Object.Above<OutsideArea>() is not null)];
            var eye = new GameObject("Eye").Add<VirtualCamera>();
            eye.Size = Afar * VirtualCamera.OneToOne;
            while (finds is [var next, ..])
            {
                eye.Object.World = next.GetPos();
                eye.Snap();
                for (int i = 0; i < Settles; i++) yield return Wait.Step;
                var pictures = areas.Object.All<Image>().Where(image => image.Object.ActiveInHierarchy && image.Sprite is not null).ToList();
                var near = new Rect(next.GetPos(), next.GetPos()).Grow((Afar - 1) * CameraTarget.View.X);
                foreach (var find in finds.Where(find => near.Contains(find.GetPos()))) Look(find, pictures);
                finds.RemoveAll(find => near.Contains(find.GetPos()));
            }
        }
        finally
        {
            App.Quit();
        }
    }

    void Look(TouchEvent find, List<Image> pictures)
    {
        var own = find.Object.All<Image>()[0];
        own.Object.Scale = Vector2.One;         // lost things glitter: they shrink and grow
        var area = own.Filled;
        var before = pictures.FindAll(other => other.Filled.Overlaps(area) && IsBefore(other, own));
        var points = (from x in Enumerable.Range(0, Points)
                      from y in Enumerable.Range(0, Points)
                      let point = area.Min + area.Size * new Vector2(x + 0.5f, y + 0.5f) / Points
                      where own.CoverAt(point) > Opaque
                      select point).ToList();
        var covers = points.Select(point => before.Find(other => other.CoverAt(point) > Opaque)).OfType<Image>().ToList();
        if (covers.Count <= points.Count / 2) return;
        string fault = $"cannot be seen at ({find.GetPos().X:0}, {find.GetPos().Y:0}), behind {covers[0].Sprite!.Name}";
        problems.Add(find is LostItemEvent ? GameMasterData.Instance.lostItemData.At(find.id, fault) : new("content/maps/island.svg", $"box {find.id}", fault));
    }

    static bool IsBefore(Image one, Image other) => one.Object.Above<Sort>() is { Layer: var layer }
        && (layer == MapLayer.FRONT || layer == MapLayer.PLAYER && Ground(one) < Ground(other));

    static float Ground(Image image) => image.Object.Above<Sort>() is { } sort ? sort.Object.World.Y + sort.Foot : 0;
}
