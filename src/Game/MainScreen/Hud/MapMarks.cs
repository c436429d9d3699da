using Engine;

namespace Game.MainScreen;

/// <summary>A layer of marks on a map.</summary>
public sealed class MapMarks : Component
{
    /// <summary>The template of which all marks are copies.</summary>
    [Wired] MapMark mark;

    readonly List<MapMark> marks = [];

    /// <param name="places">From back to front.</param>
    /// <param name="scale">World units in a unit of the map.</param>
    public void Show(IEnumerable<MapPlace> places, float scale)
    {
        int count = 0;
        foreach (var place in places)
        {
            if (count == marks.Count) marks.Add(mark.Object.Clone(Object).Get<MapMark>()!);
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

    public void Show(MapPlace place, float scale)
    {
        Active = place.Picture is not null;
        if (place.Picture is not { } picture) return;
        Object.Anchored = place.At / scale;
        icon.Sprite = picture;
        icon.Object.Size = picture.Size * (place.Size / MathF.Max(picture.Size.X, picture.Size.Y));
        label?.Sprite = place.Label;
        if (shadow is not null) (shadow.Sprite, shadow.Object.Size, shadow.Fill) = (picture, icon.Object.Size, place.Left);
    }
}
