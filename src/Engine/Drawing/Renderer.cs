/*
 * Draws the game's objects to the window or into a picture that can be read back. Both ways call
 * Begin, gather the roots into a shared list and walk it with DrawScope, which draws single things
 * and lets DrawBelow add, draw and remove the contents of a nested scope. Groups that must blend
 * as a whole make a detour over a texture in DrawApart. Pen, target, depth and matrices are
 * static, so only one drawing can run at a time, and whoever changes the pen's alpha or clip for a
 * scope puts it back.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>Draws the tree, scope by scope, in the order of <see cref="DrawOrder"/>.</summary>
static class Renderer
{
    /// <summary>Colour of the window beside the canvas, where their shapes differ.</summary>
    static readonly Xna.Color Margin = new(0x0F, 0x20, 0x4A);

    /// <summary>A picture of the canvas's size, which repeats on that colour; null: the colour alone.</summary>
    public static Sprite? Beside { get; set; }

    /// <summary>
    /// Keeps what is there times one minus the source's alpha: alpha 1 wipes a pixel out, 0.25
    /// leaves three quarters of it.
    /// </summary>
    static readonly BlendState Erase = new()
    {
        ColorSourceBlend = Blend.Zero, ColorDestinationBlend = Blend.InverseSourceAlpha,
        AlphaSourceBlend = Blend.Zero, AlphaDestinationBlend = Blend.InverseSourceAlpha,
    };

    /// <summary>Longest edge of a picture that is taken.</summary>
    const int MostPixels = 4096;

    static readonly List<DrawOrder.Entry> entries = [];     // a stack: each scope takes its part off again
    static readonly List<Layer> layers = [];                // textures for groups that are drawn apart, by depth
    static Pen? pen;
    static RenderTarget2D? target;
    static int depth;
    /// <summary>
    /// Both matrices lead to pixels: canvas without the camera, world with it. The last one holds
    /// the previous screen's world, to tell whether the view rests.
    /// </summary>
    static Matrix3x2 canvas, world, worldBefore;

    /// <summary>Draws the window's next picture.</summary>
    public static void DrawScreen()
    {
        Prints.Upload();
        Atlas.Frame++;
        var size = Screen.Size;
        Begin(null, size, Margin, Screen.Rest);
        // Puts the canvas's centre in the middle of the window and turns y down. In a window of
        // 1280 x 2240 the scale is 2, and (320, 560) lands on (1280, 0), the top right corner.
        canvas = Matrix3x2.CreateScale(Screen.Scale, -Screen.Scale) * Matrix3x2.CreateTranslation(size / 2);
        world = Camera.View * canvas;
        // By whole pixels: else resting things would tremble against each other while the camera moves.
        world.Translation = canvas.Translation + Rounded(world.Translation - canvas.Translation);
        // Runs only when the view is exactly that of the last screen, so not while the camera
        // moves.
        if (world == worldBefore) Atlas.Stock();
        worldBefore = world;
        var inside = Screen.Canvas * Screen.Scale / 2;
        // Must come before the clip is set, because it draws outside the canvas. Its argument is
        // the window's size divided by the canvas's.
        DrawBeside(size / 2 / inside);
        pen!.Clip = new(Rounded(size / 2 - inside), Rounded(size / 2 + inside));
        DrawOrder.GatherRoots(entries, view: Matrix3x2.Invert(world, out var toWorld) ? pen.Clip.By(toWorld).Grow(1) : null);
        DrawScope(0, world);
        pen.Flush();
    }

    /// <param name="canvases">How often the canvas would fit into the window, across and down.</param>
    static void DrawBeside(Vector2 canvases)
    {
        if (Beside is null || canvases is { X: < 1.01f, Y: < 1.01f }) return;
        pen!.Place = canvas;
        if (pen.Print(Beside, 1) is not { } patch) return;
        var (full, half) = (patch.Content(Beside), Screen.Canvas / 2);
        // Copies needed on each side: a window two canvases wide has half a canvas free left and
        // right, so ceil((2 - 1) / 2) = 1.
        int across = (int)MathF.Ceiling((canvases.X - 1) / 2), down = (int)MathF.Ceiling((canvases.Y - 1) / 2);
        for (int x = -across; x <= across; x++)
            for (int y = -down; y <= down; y++)
            {
                var middle = new Vector2(x, y) * Screen.Canvas;
                var (left, right) = x < 0 ? (full.X, 0f) : (0f, full.X);      // the sides mirror each other
                if ((x, y) != (0, 0)) pen.Draw(patch, middle - half, middle + half, new(left, 0), new(right, full.Y), pen.Tint(Color.White, 1));
            }
    }

    /// <summary>The canvas, or one object with all below it, in pixels of one unit; waits for pictures that are still being painted.</summary>
    public static Picture DrawPicture(GameObject? only)
    {
        // One unit becomes one pixel, so the whole canvas gives 640 x 1120.
        var area = only is null ? new(-Screen.Canvas / 2, Screen.Canvas / 2) : AreaOf(only);
        int width = Math.Clamp((int)MathF.Ceiling(area.Size.X), 1, MostPixels), height = Math.Clamp((int)MathF.Ceiling(area.Size.Y), 1, MostPixels);
        using var picture =
            new RenderTarget2D(Graphics.Device, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        // Drawing is what asks for prints, so the first pass may lack some. It repeats from a
        // cleared target until none is open; a print that failed no longer counts as open, and
        // cannot keep this going.
        do
        {
            Prints.Finish();
            Atlas.Frame++;
            Begin(picture, new(width, height), only is null ? Margin : Xna.Color.Transparent, Screen.Rest);
            // The area's top left corner becomes pixel (0, 0). A single object is drawn without
            // the camera.
            canvas = Matrix3x2.CreateTranslation(-area.Min.X, -area.Max.Y) * Matrix3x2.CreateScale(1, -1);
            world = only is null ? Camera.View * canvas : canvas;
            if (only is null) DrawOrder.GatherRoots(entries);
            else entries.Add(new(null, only, 0, 0));
            DrawScope(0, world);
            pen!.Flush();
        }
        while (Prints.Open > 0);
        // The target must be unbound before its pixels are read.
        Graphics.Device.SetRenderTarget(null);

        var pixels = new byte[width * height * 4];
        picture.GetData(pixels);
        return new(width, height, Picture.Unmultiplied(pixels)) { Area = area };
    }

    /// <summary>Forgets the graphics device and its textures.</summary>
    public static void Release()
    {
        // The next Begin makes a new pen for the device of that time.
        pen = null;
        foreach (var layer in layers) layer.Target.Dispose();
        layers.Clear();
        Atlas.Clear();
        Glyphs.Clear();
    }

    /// <summary>
    /// Resets all that a drawing shares, including entries and depth that an exception may have
    /// left behind. The blend state expects colours multiplied with their alpha, which is why
    /// DrawPicture divides it out again.
    /// </summary>
    static void Begin(RenderTarget2D? onto, Vector2 size, Xna.Color ground, float rest)
    {
        var device = Graphics.Device;
        pen ??= new();
        target = onto;
        depth = 0;
        device.SetRenderTarget(onto);
        device.Clear(ground);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        pen.Begin(size, rest);
        entries.Clear();
    }

    static void DrawScope(int start, Matrix3x2 view)
    {
        // A nested scope appends its entries behind these and removes them before it returns. With
        // three entries, the contents of the second lie from index 3 on while they are drawn, and
        // the loop then goes on at index 2.
        for (int i = start; i < entries.Count; i++)
        {
            var entry = entries[i];
            if (entry.Drawn is { } drawn) Draw(drawn, view);
            else DrawBelow(entry.Scope!, view);
        }
        entries.RemoveRange(start, entries.Count - start);
    }

    static void DrawBelow(GameObject scope, Matrix3x2 view)
    {
        var group = scope.Group;
        // Returns before anything is gathered, so prints for invisible groups are not ordered from
        // here.
        if (group is { Alpha: <= 0 }) return;
        if (group is { Canvas: true }) view = canvas;
        var (alpha, clip) = (pen!.Alpha, pen.Clip);
        // Fading multiplies down the tree: 0.5 within 0.5 gives 0.25. A group's alpha above 1
        // counts as 1.
        pen.Alpha = alpha * Math.Min(group?.Alpha ?? 1, 1);
        if (group is { Clip: true })
        {
            pen.Clip = Common(clip, ToPixels(scope.Bounds, view));
            if (pen.Clip.Size.X <= 0 || pen.Clip.Size.Y <= 0)
            {
                (pen.Alpha, pen.Clip) = (alpha, clip);
                return;
            }
        }
        int start = entries.Count;
        // Overlapping parts drawn half transparent one by one would show through each other, so a
        // group that fades itself goes apart. A single entry needs no texture, nor does a group
        // marked ByParts, but a hole always does, or it would also erase what lies behind the
        // group.
        DrawOrder.Gather(scope, entries);
        if (pen.Alpha < alpha && entries.Count > start + 1 && group is not { ByParts: true } || HasHole(start)) DrawApart(start, view);
        else DrawScope(start, view);
        (pen.Alpha, pen.Clip) = (alpha, clip);
    }

    static void Draw(Drawn drawn, Matrix3x2 view)
    {
        var o = drawn.Object;
        // A camera's hidden layers do not apply to what is drawn with the canvas matrix.
        if (Camera.Current is { Hides.Count: > 0 } camera && view != canvas && camera.Hides.Contains(o.Layer)) return;
        var place = o.ToWorld * view;
        if (Button.AnySwollen) place = Swollen(o) * view;
        // Compared before Seen is overwritten. Only the position counts, not turning or scaling.
        pen!.IsStill = drawn.Seen == o.ToWorld.Translation;
        drawn.Seen = o.ToWorld.Translation;
        pen.Place = place;
        if (drawn is Image { Hole: true }) CutOut(drawn);
        else drawn.Draw(pen);
    }

    /// <summary>An object's transform, with the scale of pressed buttons above it.</summary>
    static Matrix3x2 Swollen(GameObject o)
    {
        var place = o.ToWorld;
        // Each button on the way up scales about its own centre in the world: at a swell of 1.1, a
        // point 10 units away moves to 11.
        for (var at = o; at is not null; at = at.Parent)
            if (at.Get<Button>() is { Swell: not 1 } button) place *= Matrix3x2.CreateScale(button.Swell, at.Bounds.Centre);
        return place;
    }

    static bool HasHole(int start)
    {
        // Looks only at this scope's own entries; nested scopes are checked when their turn comes.
        for (int i = start; i < entries.Count; i++) if (entries[i].Drawn is Image { Hole: true }) return true;
        return false;
    }

    /// <summary>Draws a group on a texture of its own first, so that it fades as one and its holes show what lies behind it.</summary>
    static void DrawApart(int start, Matrix3x2 view)
    {
        var device = Graphics.Device;
        // What the pen still holds belongs to the old target, so it goes out before the switch.
        pen!.Flush();
        var (back, alpha, reach) = (target, pen.Alpha, pen.Reach);
        // Raising the depth gives a group within this one another texture than the one being
        // filled.
        var layer =
            LayerAt(depth++, back?.Width ?? device.PresentationParameters.BackBufferWidth, back?.Height ?? device.PresentationParameters.BackBufferHeight);
        target = layer.Target;
        device.SetRenderTarget(target);
        device.Clear(Xna.Color.Transparent);
        (pen.Alpha, pen.Reach) = (1, Pen.Nothing);
        // Parts are drawn at alpha 1 here; the group's alpha is applied once, when the texture is
        // drawn back.
        DrawScope(start, view);
        pen.Flush();

        depth--;
        target = back;
        device.SetRenderTarget(back);
        // Only the part with something on it: a faded button costs no more than its own size.
        var (min, max) = (Vector2.Max(Rounded(pen.Reach.Min - Vector2.One), Vector2.Zero), Vector2.Min(Rounded(pen.Reach.Max + Vector2.One), layer.Whole.Size));
        (pen.Alpha, pen.Reach, pen.Place) = (alpha, reach, Matrix3x2.Identity);
        // The corners are pixels, hence the identity as Place. The y values of the source are
        // swapped compared with DrawBeside, as y runs down here. A group that drew nothing is
        // skipped.
        if (min.X < max.X && min.Y < max.Y) pen.Draw(layer.Whole, min, max, new(min.X, max.Y), new(max.X, min.Y), pen.Tint(Color.White, 1));
    }

    static void CutOut(Drawn drawn)
    {
        // Flushed before and after, so that the erasing blend meets the hole alone and not its
        // neighbours in the batch.
        pen!.Flush();
        Graphics.Device.BlendState = Erase;
        drawn.Draw(pen);
        pen.Flush();
        Graphics.Device.BlendState = BlendState.AlphaBlend;
    }

    static Layer LayerAt(int at, int width, int height)
    {
        // A changed size discards this layer and the deeper ones; shallower ones may be in use by
        // the groups around. Depth grows by one at a time, so the index is at most the count.
        if (at < layers.Count && (layers[at].Target.Width != width || layers[at].Target.Height != height))
        {
            foreach (var old in layers.Skip(at)) old.Target.Dispose();
            layers.RemoveRange(at, layers.Count - at);
        }
        if (at == layers.Count) layers.Add(new(width, height));
        return layers[at];
    }

    /// <summary>An object's rectangle; for one without a size, the bounds of all that is drawn below it.</summary>
    static Rect AreaOf(GameObject o)
    {
        if (o.Size != Vector2.Zero) return o.Bounds;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var drawn in o.All<Drawn>())
        {
            if (DrawOrder.Eye?.Sees(drawn.Object) == false || !drawn.Enabled) continue;
            var (size, pivot) = drawn.Frame;
            // The two bits of the number pick the corner: 0 to 3 give (0, 0), (1, 0), (0, 1), (1,
            // 1). All four are needed, as the object may be turned.
            for (int corner = 0; corner < 4; corner++)
            {
                var at = Vector2.Transform((new Vector2(corner & 1, corner >> 1) - pivot) * size, drawn.Object.ToWorld);
                (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
            }
        }
        // If nothing was found, min is still above max, and a unit square stands in.
        return min.X <= max.X ? new(min, max) : new(0, 0, 1, 1);
    }

    static Rect ToPixels(Rect area, Matrix3x2 view)
    {
        // The view turns y over, so the lower corner may come out on top; taking minimum and
        // maximum puts them in order again.
        var (a, b) = (Vector2.Transform(area.Min, view), Vector2.Transform(area.Max, view));
        return new(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    static Vector2 Rounded(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));

    /// <summary>
    /// Areas that do not meet give a negative size, for which DrawBelow checks: 0 to 10 and 20 to
    /// 30 give 20 to 10.
    /// </summary>
    static Rect Common(Rect a, Rect b) => new(Vector2.Max(a.Min, b.Min), Vector2.Min(a.Max, b.Max));

    sealed class Layer
    {
        public Layer(int width, int height)
        {
            // Contents are preserved because a nested group switches to another target and back
            // while this one is half drawn.
            Target = new(Graphics.Device, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
            Whole = new Page(Target).Whole;
        }

        public RenderTarget2D Target { get; }
        public Patch Whole { get; }
    }
}
