using System.Buffers.Binary;
using System.Text;
using Engine;

namespace ContentTool;

/// <summary>Paints the game's icon in the sizes that macOS shows, as an .icns file: a head, then one PNG for each size.</summary>
sealed class MacIcon : ICommand
{
    /// <summary>Icons of macOS leave a clear margin, so that all look equally large in the Dock.</summary>
    const float Filled = 0.86f;

    /// <summary>The format's names for 16 and 32 points on a Retina screen, and for 128, 256 and 512 points on both kinds.</summary>
    static readonly (string Type, int Edge)[] sizes =
        [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic13", 256), ("ic08", 256), ("ic14", 512), ("ic09", 512), ("ic10", 1024)];

    public string Name => "icns";
    public string About => "paints app-icon for macOS, after a change to that drawing: icns src/Desktop/app.icns";

    public int Run(string[] args)
    {
        Content.Painter = new Art.Painter(Content.Roots);
        if (args is not [var file] || Content.Sprite("app-icon") is not { } icon)
        {
            Console.WriteLine(About);
            return 1;
        }
        File.WriteAllBytes(file, Chunk("icns", [.. sizes.SelectMany(size => Chunk(size.Type, Paint(icon, size.Edge).ToPng()))]));
        return 0;
    }

    static Picture Paint(Sprite icon, int edge)
    {
        var (whole, drawing) = (new Picture(edge, edge), Picture.Of(icon, 2 * (int)MathF.Round(edge * Filled / 2)));
        whole.Put(drawing, (edge - drawing.Width) / 2, (edge - drawing.Height) / 2);
        return whole;
    }

    /// <summary>Four letters, a length that counts these eight bytes too, and the data.</summary>
    static byte[] Chunk(string type, byte[] data)
    {
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, data.Length + 8);
        return [.. Encoding.ASCII.GetBytes(type), .. length, .. data];
    }
}
