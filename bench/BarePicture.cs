using Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Bench;

/// <summary>What a program with nothing but a SpriteBatch needs for the picture that the game shows: the same pieces, letters and raindrops too.</summary>
static class BarePicture
{
    static readonly List<Piece> pieces = [];

    readonly record struct Piece(Texture2D Page, Rectangle From, Vector2 At, float Angle, Vector2 Scale, Color Tint);

    /// <summary>Lets the game draw once more to see how, which is not timed, and then times the bare program.</summary>
    public static double Time(SpriteBatch batch)
    {
        Watch();
        return BusyStreet.Time(() => Draw(batch));
    }

    /// <summary>Lets the game draw a picture and notes its pieces.</summary>
    public static void Watch()
    {
        pieces.Clear();
        Pieces.Sent = Note;
        WholeGame.Draw();
        Pieces.Sent = null;
    }

    /// <summary>Draws what was noted.</summary>
    public static void Draw(SpriteBatch batch)
    {
        batch.GraphicsDevice.Clear(Color.Black);
        batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend);
        foreach (var (page, from, at, angle, scale, tint) in pieces) batch.Draw(page, at, from, tint, angle, default, scale, SpriteEffects.None, 0);
        batch.End();
        batch.GraphicsDevice.Present();
    }

    static void Note(Page page, ArraySegment<VertexPositionColorTexture> corners)
    {
        var whole = new Vector2(page.Texture.Width, page.Texture.Height);
        for (int i = 0; i < corners.Count; i += 4)
        {
            var (corner, across, down) = (Flat(corners[i]), Flat(corners[i + 1]) - Flat(corners[i]), Flat(corners[i + 3]) - Flat(corners[i]));
            var (a, b) = (corners[i].TextureCoordinate * whole, corners[i + 2].TextureCoordinate * whole);
            var (low, size) = (Vector2.Min(a, b), Vector2.Max(Vector2.Max(a, b) - Vector2.Min(a, b), Vector2.One));
            pieces.Add(new(page.Texture, new((int)low.X, (int)low.Y, (int)size.X, (int)size.Y), corner, MathF.Atan2(across.Y, across.X),
                new(across.Length() / (int)size.X, down.Length() / (int)size.Y), corners[i].Color));
        }
    }

    static Vector2 Flat(VertexPositionColorTexture corner) => new(corner.Position.X, corner.Position.Y);
}
