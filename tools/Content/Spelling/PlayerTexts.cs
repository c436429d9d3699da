using System.Text.RegularExpressions;
using Tables;
using Tables.Scenes;

namespace ContentTool;

/// <summary>Every text that a player can read, wherever it is written.</summary>
static partial class PlayerTexts
{
    /// <param name="File">From the project's folder.</param>
    /// <param name="Part">The column of a table, the attribute of a layout, or the speaker of a line: an id, "n", "sys" or a written name.</param>
    public sealed record Found(string File, int Line, string Part, string Text);

    /// <summary>Columns that only the makers of the game read.</summary>
    static readonly string[] notes = ["source", "when", "note", "skin"];

    /// <summary>Tables whose words are no language of the game's: what players may not write.</summary>
    static readonly string[] foreign = ["forbidden"];

    /// <summary>Attributes of layouts that name a picture or an object.</summary>
    static readonly string[] names = ["name", "picture", "sprite", "m_eventName"];

    public static IEnumerable<Found> All(string home) =>
        from found in Tables(home).Concat(Scenes(home)).Concat(Lines(home)).Concat(Layouts(home)).Concat(Signs(home)).Concat(Code(home)).Concat(Server(home))
        where Japanese().IsMatch(found.Text)
        select found with { File = Path.GetRelativePath(home, found.File).Replace('\\', '/') };

    static IEnumerable<Found> Tables(string home) =>
        from folder in (string[])["tables", "story", "text"]
        from file in Files(home, "content/" + folder, "*.tsv")
        where !foreign.Contains(Path.GetFileNameWithoutExtension(file))
        let sheet = Sheet.Read(file, new Mistakes())
        from row in sheet.Rows
        from column in sheet.Columns.Except(notes)
        where column != "name" || !sheet.Columns.Contains("check_text") || IsNameShown(row)
        select new Found(file, row.Line, column, row[column]);

    /// <summary>An event's name tells writers what happens, and stands on the button at its place if that has no other text.</summary>
    static bool IsNameShown(Row happening) => happening["trigger"] == "CHECK_OBJ" && happening["check_text"] == "";

    static IEnumerable<Found> Scenes(string home) =>
        from file in Files(home, "content/story/scenes", "*.txt")
        from scene in SceneReader.Read(file, new Mistakes())
        from step in scene.Steps
        from found in step switch
        {
            Window window => (Found[])[new(file, window.Line, SpeakerOf(window), window.Text), new(file, window.Line, "name", window.Name)],
            Fork fork => [.. fork.Answers.Select(answer => new Found(file, fork.Line, "answer", answer))],
            _ => [],
        }
        select found;

    static string SpeakerOf(Window window) =>
        window.Speaker != "0" ? window.Speaker : window.Name != "" ? window.Name : window.Command.Contains("system") ? "sys" : "n";

    static IEnumerable<Found> Lines(string home) =>
        from file in Files(home, "content/text", "*.txt")
        from line in File.ReadLines(file).Index()
        select new Found(file, line.Index + 1, "", line.Item);

    static IEnumerable<Found> Layouts(string home) =>
        from file in Files(home, "content/layouts", "*.xml")
        let all = Remark().Replace(File.ReadAllText(file), remark => new('\n', remark.Value.Count(c => c == '\n')))
        from line in all.Split('\n').Index()
        from piece in Attribute().Matches(line.Item).Select(match => (Part: match.Groups[1].Value, Text: match.Groups[2].Value))
            .Append((Part: "", Text: Markup().Replace(line.Item, " ")))
        where !names.Contains(piece.Part)
        select new Found(file, line.Index + 1, piece.Part, piece.Text);

    /// <summary>What is written on pictures: between quotes in the collages, in two columns of the posters.</summary>
    static IEnumerable<Found> Signs(string home)
    {
        string folder = Path.Combine(home, "content/art/looks");
        var written =
            from line in File.ReadLines(Path.Combine(folder, "collages.tsv")).Index()
            from match in Quoted().Matches(line.Item)
            select new Found(Path.Combine(folder, "collages.tsv"), line.Index + 1, "", match.Value);
        return written.Concat(
            from row in Sheet.Read(Path.Combine(folder, "posters.tsv"), new Mistakes()).Rows
            from column in (string[])["title", "line"]
            select new Found(row.Sheet.File, row.Line, column, row[column]));
    }

    /// <summary>Strings of the program, but for what goes into the log and the names of pictures.</summary>
    static IEnumerable<Found> Code(string home) =>
        from file in Files(home, "src", "*.cs")
        from line in File.ReadLines(file).Index()
        where !line.Item.TrimStart().StartsWith("//") && !Unseen().IsMatch(line.Item)
        from match in Quoted().Matches(line.Item)
        where !PictureName().IsMatch(match.Value)
        select new Found(file, line.Index + 1, "", match.Value);

    /// <summary>What the game server tells: its pages, its news, and the islanders who play there.</summary>
    static IEnumerable<Found> Server(string home) =>
        from file in Files(home, "src/GameServer", "*.*")
        let isPage = file.EndsWith(".html")
        where isPage || file.EndsWith(".json")
        from line in File.ReadLines(file).Index()
        from text in isPage ? [Markup().Replace(line.Item, " ")] : Quoted().Matches(line.Item).Select(match => match.Value)
        select new Found(file, line.Index + 1, "", text);

    static IEnumerable<string> Files(string home, string folder, string pattern) =>
        from file in Directory.GetFiles(Path.Combine(home, folder), pattern, SearchOption.AllDirectories)
        where !Built().IsMatch(file)
        orderby file
        select file;

    [GeneratedRegex(@"[\p{IsHiragana}\p{IsKatakana}\p{IsCJKUnifiedIdeographs}]")] private static partial Regex Japanese();
    [GeneratedRegex("<!--.*?-->", RegexOptions.Singleline)] private static partial Regex Remark();
    [GeneratedRegex("([\\w-]+)=\"([^\"]*)\"")] private static partial Regex Attribute();
    [GeneratedRegex("<[^>]*>?|^[^<]*=\"[^>]*>")] private static partial Regex Markup();
    [GeneratedRegex(@"""(?:[^""\\]|\\.)*""")] private static partial Regex Quoted();
    [GeneratedRegex(@"\b(Log\.\w+|Warn|Sprite|Sprites|Put|PutFish|Holds|Each)\(|Exception\(|Table<")] private static partial Regex Unseen();
    [GeneratedRegex(@"_")] private static partial Regex PictureName();
    [GeneratedRegex(@"[/\\](bin|obj)[/\\]")] private static partial Regex Built();
}
