using Engine;
using Game.Popups.ItemsMap;

namespace Game.MainScreen;

/// <summary>A layer of marks on a map.</summary>
public sealed class MapMarks : Component
{
    /// <summary>The template of which all marks are copies.</summary>
    [Wired] MapMark mark;

    readonly List<MapMark> marks = [];

    /// <summary>Called for a mark that is touched; null: marks take no touches.</summary>
    public Action<MapPlace>? Tapped { get; set; }

    /// <param name="places">From back to front.</param>
    /// <param name="scale">World units in a unit of the map.</param>
    public void Show(IEnumerable<MapPlace> places, float scale)
    {
        int count = 0;
        foreach (var place in places)
        {
            if (count == marks.Count)
            {
                marks.Add(mark.Object.Clone(Object).Get<MapMark>()!);
                if (Tapped is { } tapped) marks[^1].Listen(tapped);
            }
            marks[count++].Show(place, scale);
        }
        foreach (var left in marks.Skip(count).Append(mark)) left.Active = false;
    }
}

/// <summary>A mark on a map. While something grows, a shadow over its picture gets shorter.</summary>
public sealed class MapMark : Component
{
    [Wired] Image icon;
    [Wired] Image? shadow, label;

    MapPlace shown;

    public void Listen(Action<MapPlace> tapped) => MapPin.Listen(icon.Object, () => tapped(shown));

    public void Show(MapPlace place, float scale)
    {
        shown = place;
        Active = place.Picture is not null;
        if (place.Picture is not { } picture) return;
        Object.Anchored = place.At / scale;
        icon.Sprite = picture;
        icon.Object.Size = picture.Size * (place.Size / MathF.Max(picture.Size.X, picture.Size.Y));
        label?.Sprite = place.Label;
        if (shadow is not null) (shadow.Sprite, shadow.Object.Size, shadow.Fill) = (picture, icon.Object.Size, place.Left);
    }
}
