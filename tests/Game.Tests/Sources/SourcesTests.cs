using Tables;
using Tables.Scenes;

namespace Game.Tests.Sources;

/// <summary>What a writer types, and what the game then reads.</summary>
public sealed class SourcesTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    readonly Mistakes mistakes = new();

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public void A_scene_becomes_the_rows_of_a_conversation()
    {
        string[] rows = Rows("""
            == 7 さんばし
            2: おまたせ。@@まった？  {jump_1 SE22_jump}
            2/？？？: もしもし。
            n: 波の音。
            *p
            ? 2: 行く？ | 行く | またね
            > 1
            2: やった。
            > 2
            2: じゃあね。
            > /
            - wait_1
            """);

        Assert.Equal(
        [
            "7||2|||おまたせ。@@まった？|jump_1|SE22_jump|",
            "||2||？？？|もしもし。|||",
            "||0|||波の音。|||messageOnly",
            "||||||||scriptEvent",
            "||||||||pause",
            "||2|||行く？|||",
            "|||||行く|||choices",
            "|||||またね|||choices",
            "||2|||やった。|||",
            "||||||||choicesEnd",
            "||2|||じゃあね。|||",
            "||||||||choicesEnd",
            "||0||||||wait_1",
        ], rows);
        Assert.Equal(0, mistakes.Count);
    }

    [Theory]
    [InlineData("2: この一行はとてもとても長いのでまどに入りきりません", "25 characters")]
    [InlineData("2: 一@@二@@三@@四", "4 lines")]
    [InlineData("99: だれ？", "nobody has the id 99")]
    [InlineData("- itemGet_5_1_0", "is no item")]
    [InlineData("2: 見えない。  [wait_1]", "does not show")]
    [InlineData("- fadeOut_1", "ends in the dark")]
    [InlineData("- auto_start", "without auto_end")]
    [InlineData("*i", "stage marks 'i'")]
    [InlineData("> 1", "without a question")]
    [InlineData("?branch", "never closed")]
    [InlineData("これは何", "not understood")]
    public void A_mistake_in_a_scene_is_named(string line, string expected)
    {
        var names = new Names(new HashSet<string> { "2" }, new HashSet<string>(), new HashSet<string>(), new Dictionary<int, string>());
        foreach (Scene scene in Read("== 7 さんばし\n" + line)) new SceneCheck(mistakes, names).Check(scene);
        Assert.Contains(mistakes.Texts, text => text.Contains(expected) && text.Contains(".txt("));
    }

    [Fact]
    public void A_list_becomes_a_row_for_each_entry()
    {
        string file = Path.Combine(folder.FullName, "shops.tsv");
        File.WriteAllText(file, "id\tkind\titems\n1\tHOUSE\t201 205..206x3 209*\n2\tFOOD\t\n2\tNOTHING\t1\n");
        var layout = new Layout("shopData", "shops", "- id* kind:Shop items[] items[]x items[]*");

        string[] rows = new AssetWriter(mistakes).Write(layout, Sheet.Read(file, mistakes)).Skip(1).ToArray();

        Assert.Equal(["\t1\t7\t201\t1\t", "\t\t\t205\t3\t", "\t\t\t206\t3\t", "\t\t\t209\t1\t1", "\t2\t1\t\t\t", "\t\t\t1\t1\t"], rows);
        Assert.EndsWith("shops.tsv(4): error: kind 'NOTHING' is no Shop", Assert.Single(mistakes.Texts));
    }

    [Theory]
    [InlineData("tables/fish", "id|hp", "2|1O", "hp '1O' is no whole number")]
    [InlineData("tables/fish", "id|book", "2|defualt", "book 'defualt' is no word of these")]
    [InlineData("tables/fish", "id|spots", "2|3 5", "spots '3 5' is no list of ids with commas")]
    [InlineData("tables/fish", "id|size_min", "2|1,5", "size_min '1,5' is no number")]
    [InlineData("tables/fish", "id|name", "1|マアジ", "1 stands here and in line 2")]
    [InlineData("tables/shops", "id|items", "2|201..2O9", "items '201..2O9' is no list")]
    [InlineData("tables/seasons", "id|start", "2|2027/02/30 00:00", "start '2027/02/30 00:00' is no date")]
    [InlineData("tables/spots", "id|habitat", "2|SAE", "habitat 'SAE' is no Habitat")]
    [InlineData("story/events", "id|asset", "2|eventData_5", "asset 'eventData_5' is no word")]
    public void A_slip_in_a_cell_is_named_with_its_line(string table, string columns, string row, string expected)
    {
        string file = Path.Combine(folder.FullName, "table.tsv");
        File.WriteAllText(file, $"{columns}\n1|\n{row}\n".Replace('|', '\t'));
        Cells.Check(table, Sheet.Read(file, mistakes), mistakes);
        Assert.Contains($"table.tsv(3): error: {expected}", Assert.Single(mistakes.Texts));
    }

    string[] Rows(string text) => SceneAssets.Write(Read(text)).Skip(1).Select(row => row[1..].Replace('\t', '|')).ToArray();

    List<Scene> Read(string text)
    {
        string file = Path.Combine(folder.FullName, "scene.txt");
        File.WriteAllText(file, text);
        return SceneReader.Read(file, mistakes);
    }
}
