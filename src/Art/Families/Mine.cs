using System.Globalization;

namespace Art;

/// <summary>
/// The rocks of the mine: "採掘_岩01a" to 27 and the masters "採掘_中ボス岩01a", "採掘_ボス岩01a", each with "b", broken;
/// the rubble of a master, "採掘アニメ用10F_02"; and the stairs. Every ten floors have their own stone.
/// </summary>
sealed class Mine : IFamily
{
    const int Rocks = 26, Shapes = 8;

    /// <summary>Stone and its shade for each block of ten floors.</summary>
    static readonly string[] Blocks =
    [
        "#C79A7A #9A6F54", "#B9C0CC #8B94A6", "#A8B89A #7A8E70", "#8F88B8 #655E92", "#BFD8EA #8FB0CC",
        "#C98A80 #9A5C58", "#E0C890 #B89A60", "#6A7088 #444A66", "#E8B060 #B07A34", "#5A5A9A #3A3A70",
    ];

    static readonly string[] Ores = ["#FFCB3A", "#D08A4A", "#8FE3FF", "#F79AB4", "#5CC28A"];

    /// <summary>The names that the pieces of rubble have, in place of 1 to 11.</summary>
    static readonly string[] Rubble = ["02", "03", "04", "05", "07", "08", "09", "10", "11", "12", "13"];

    readonly Dictionary<string, (string Thing, float Scale)> pictures = [];
    readonly Func<string, Picture?> look;

    public Mine(Func<string, Picture?> look)
    {
        this.look = look;
        foreach (char half in "ab")
        {
            for (int rock = 1; rock <= Rocks; rock++)
            {
                // odd ones break into brown dust, even ones into grey
                string shape = $"{(rock - 1) % Shapes + 1}{half}", stone = Look(Blocks[rock % 2 == 1 ? 0 : 1]);
                pictures[$"採掘_岩{rock:00}{half}"] = (rock % 3 == 0 ? $"ore{shape} {stone} x={Ores[rock / 3 % Ores.Length]}" : $"stone{shape} {stone}", 1);
            }
            pictures[$"採掘_岩27{half}"] = ($"ore4{half} {Look(Blocks[3])} x=#FFD95A", 1);
        }
        for (int block = 1; block <= Blocks.Length; block++)
        {
            string stone = Look(Blocks[block - 1]), number = block.ToString("00", CultureInfo.InvariantCulture);
            pictures[$"採掘_中ボス岩{number}a"] = ($"stoneMidBoss {stone}", 1);
            pictures[$"採掘_中ボス岩{number}b"] = ($"stone4b {stone}", 1.5f);
            pictures[$"採掘_ボス岩{number}a"] = ($"stoneBoss {stone}", 1);
            pictures[$"採掘_ボス岩{number}b"] = ($"stone4b {stone}", 2);
            pictures[$"階段{number}"] = ($"stairs a={Blocks[block - 1].Split(' ')[1]}", 1);
            for (int piece = 0; piece < Rubble.Length; piece++) pictures[$"採掘アニメ用{block}0F_{Rubble[piece]}"] = ($"stone{piece % Shapes + 1}a {stone}", 0.35f);
        }
        pictures["階段ボス01"] = ("stairs a=#E8B060", 1);
    }

    public string Name => "mine";
    public IEnumerable<string> Names => pictures.Keys;

    public Picture? Find(string name) => pictures.TryGetValue(name, out var picture) ? look("thing/" + picture.Thing)?.Scaled(picture.Scale) : null;

    static string Look(string block) => block.Split(' ') is [var stone, var shade] ? $"a={stone} b={shade}" : "";
}
