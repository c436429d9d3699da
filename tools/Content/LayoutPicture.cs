/*
 * Makes one layout in a headless engine, lets some steps pass and saves the picture as a PNG.
 * Control goes from the start callback, which makes the layout, to BeforeStep, which asks for the
 * capture, and then to Save, which writes the file and quits. The exit code is 0 only once Save
 * has written it.
 */
using Art;
using Engine;

namespace ContentTool;

/// <summary>Shows what a layout looks like without the game around it.</summary>
sealed class LayoutPicture : ICommand
{
    public string Name => "show";
    public string About => "LAYOUT FILE.png [SECONDS]: paints a layout, by name or file, as it stands after a while";

    public int Run(string[] args)
    {
        if (args is not [var layout, var file, ..]) return 2;
        int steps = (int)(60 * (args.Length > 2 ? float.Parse(args[2]) : 0.5f));
        GameObject? shown = null;
        bool isSaved = false;
        System.Reflection.Assembly.Load("Game");
        if (layout.EndsWith(".xml"))
        {
            // Of a/layouts/b/c.xml the root is a, and the layout's name is c. Without a folder
            // called "layouts" the climb ends at null and no root is added.
            var folder = new FileInfo(layout).Directory;
            while (folder is { Name: not "layouts" }) folder = folder.Parent;
            if (folder?.Parent is { } root) Content.AddRoot(root.FullName, first: true);
            layout = Path.GetFileNameWithoutExtension(layout);
        }
        // Comes after AddRoot, so that the painter is given the added root, too.
        Content.Painter ??= new Painter(Content.Roots);
        // Half a second makes steps 30: thirty calls count it down, and the next one takes the
        // picture. After that it is below zero, so no second capture is asked for.
        Host.RunHeadless(new() { IsPlay = true, Speed = 0, BeforeStep = () => { if (steps-- == 0) Capture.Take(Save, shown); } }, () =>
        {
            shown = Content.Make(layout);
            if (shown is null) App.Quit();
        });
        return isSaved ? 0 : 1;

        void Save(Engine.Picture picture)
        {
            File.WriteAllBytes(file, picture.ToPng());
            isSaved = true;
            App.Quit();
        }
    }
}
