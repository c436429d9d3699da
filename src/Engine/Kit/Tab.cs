namespace Engine;

/// <summary>
/// Makes a tab's height and letters follow its picture: the chosen tab is higher, with heavy white letters. So code only
/// exchanges the picture.
/// </summary>
public sealed class Tab : Arranged
{
    const float GrowTime = 0.1f;

    Sprite? seen;
    float from, to;
    double since;

    [Wired] Label label = null!;

    internal override void Arrange()
    {
        if (Object.Get<Image>() is not { Sprite: { } piece }) return;
        if (piece != seen)
        {
            (from, to, since) = (seen is null ? piece.Size.Y : Object.Size.Y, piece.Size.Y, Clock.Now);
            seen = piece;
            label.Color = piece.Info.Ink ?? Color.Black;
            label.Weight = piece.Info.Ink == Color.White ? 900 : 700;
        }
        if (Object.Size.Y == to) return;
        float t = Math.Min(1, (float)(Clock.Now - since) / GrowTime);
        Object.Size = Object.Size with { Y = t >= 1 ? to : from + (to - from) * Ease.OutQuad(t) };
    }
}
