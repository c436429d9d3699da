using System.Numerics;
using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <param name="At">Where it lies, in pixels of the target.</param>
/// <param name="Part">Where its colour lies, as parts of the page.</param>
readonly record struct Corner(Vector2 At, Vector2 Part);

/// <summary>
/// Collects four-cornered pieces of pictures, in pixels, and sends them to the device in as few calls as possible. A call draws
/// from one page of the atlas. So a piece joins an earlier one of its page, unless it would then lie under something that it covers.
/// </summary>
sealed class Pieces
{
    const int Most = 8192, MostCalls = 64;

    /// <summary>With how many pieces a new one is compared before it gets a call of its own.</summary>
    const int Patience = 48;

    readonly GraphicsDevice device = Graphics.Device;
    readonly SpriteEffect effect = new(Graphics.Device);
    readonly VertexPositionColorTexture[] corners = new VertexPositionColorTexture[Most * 4], sorted = new VertexPositionColorTexture[Most * 4];
    readonly Piece[] pieces = new Piece[Most];
    readonly Call[] calls = new Call[MostCalls];
    readonly short[] indices = new short[Most * 6];
    int count, callCount;

    public Pieces()
    {
        for (int i = 0, v = 0; i < indices.Length; i += 6, v += 4)
            (indices[i], indices[i + 1], indices[i + 2], indices[i + 3], indices[i + 4], indices[i + 5]) =
                ((short)v, (short)(v + 1), (short)(v + 2), (short)v, (short)(v + 2), (short)(v + 3));
    }

    /// <summary>Told of each call with the corners of its pieces, four and four, so that a measurement can repeat the picture.</summary>
    public static Action<Page, ArraySegment<VertexPositionColorTexture>>? Sent { get; set; }

    /// <summary>The part of the target that pieces have been put on, in pixels, since it was set to <see cref="Pen.Nothing"/>.</summary>
    public Rect Reach { get; set; }

    /// <summary>Adds a piece: its corners in order round it, each with the part of the page that lies there.</summary>
    public void Put(Page page, Corner a, Corner b, Corner c, Corner d, Xna.Color tint)
    {
        if (count == Most) Send();
        var (min, max) = (Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At)), Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At)));
        Reach = new(Vector2.Min(Reach.Min, min), Vector2.Max(Reach.Max, max));
        int call = callCount > 0 && calls[callCount - 1].Page == page ? callCount - 1 : Find(page, min, max);

        var to = corners.AsSpan(count * 4, 4);
        Set(ref to[0], a, tint);
        Set(ref to[1], b, tint);
        Set(ref to[2], c, tint);
        Set(ref to[3], d, tint);
        pieces[count] = new(min, max, calls[call].Last);
        calls[call].Last = count++;
        calls[call].Count++;
    }

    /// <summary>Draws all that is collected.</summary>
    public void Send()
    {
        if (count == 0) return;
        Glyphs.Upload();
        effect.CurrentTechnique.Passes[0].Apply();
        for (int i = 0, from = 0; i < callCount; i++)
        {
            ref var call = ref calls[i];
            for (int piece = call.Last, to = from + call.Count; piece >= 0; piece = pieces[piece].Before)
                corners.AsSpan(piece * 4, 4).CopyTo(sorted.AsSpan(--to * 4));
            device.Textures[0] = call.Page.Texture;
            device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, sorted, from * 4, call.Count * 4, indices, 0, call.Count * 2);
            Sent?.Invoke(call.Page, new(sorted, from * 4, call.Count * 4));
            from += call.Count;
        }
        count = callCount = 0;
    }

    /// <summary>The latest call for this page after which nothing lies on the piece's ground, or a new one.</summary>
    int Find(Page page, Vector2 min, Vector2 max)
    {
        int patience = Patience;
        for (int i = callCount - 1; i >= 0; i--)
        {
            if (calls[i].Page == page) return i;
            for (int piece = calls[i].Last; piece >= 0; piece = pieces[piece].Before)
                if (--patience < 0 || pieces[piece].Overlaps(min, max)) return Begin(page);
        }
        return Begin(page);
    }

    int Begin(Page page)
    {
        if (callCount == MostCalls) Send();
        page.Shown = Atlas.Frame;
        calls[callCount] = new(page);
        return callCount++;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Set(ref VertexPositionColorTexture to, Corner corner, Xna.Color tint)
    {
        to.Position = new(corner.At.X, corner.At.Y, 0);
        to.Color = tint;
        to.TextureCoordinate = new(corner.Part.X, corner.Part.Y);
    }

    /// <param name="Before">The piece before this one in the same call; -1: none.</param>
    readonly record struct Piece(Vector2 Min, Vector2 Max, int Before)
    {
        public bool Overlaps(Vector2 min, Vector2 max) => Max.X > min.X && Min.X < max.X && Max.Y > min.Y && Min.Y < max.Y;
    }

    struct Call(Page page)
    {
        public readonly Page Page = page;
        public int Last = -1, Count;
    }
}
