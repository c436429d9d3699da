using System.Reflection;
using Engine;
using Game.MasterData;
using Game.Shell;

namespace ContentTool;

/// <summary>Music and effects that code and tables name exist.</summary>
sealed class SoundsOfTables : IContentRule
{
    public string About => "music and effects of areas, events, conversations and code exist";

    public IEnumerable<Problem> Check()
    {
        var music = Content.Names("sound/bgm").ToHashSet();
        var effects = Content.Names("sound/se").ToHashSet();
        return
        [
            .. Missing("GAME_DEF", Constants("BGM_"), music),
            .. Missing("GAME_DEF", Constants("SE_"), effects),
            .. TablesLoad.Data is { } data ? InTables(data, music, effects) : [],
        ];
    }

    static IEnumerable<Problem> InTables(GameMasterData data, HashSet<string> music, HashSet<string> effects) =>
    [
        .. Missing("areaData", data.areaData.Records.Select(area => ($"id {area.Key}", area.Value.bgmName)), music),
        .. Missing("eventData", data.eventData.Records.Where(happening => happening.Value.bgm != "BGM_NONE")
            .Select(happening => ($"id {happening.Key}", happening.Value.bgm)), music),
        .. Missing("textData", data.textData.Records.SelectMany(group => group.Value.states.Select(line => ($"id {group.Key}", line.se))), effects),
    ];

    static IEnumerable<(string, string)> Constants(string start) =>
        from field in typeof(GAME_DEF).GetFields(BindingFlags.Public | BindingFlags.Static)
        where field.IsLiteral && field.Name.StartsWith(start)
        select (field.Name, (string)field.GetRawConstantValue()!);

    static IEnumerable<Problem> Missing(string file, IEnumerable<(string Where, string Name)> named, HashSet<string> known) =>
        from sound in named
        where sound.Name != "" && !known.Contains(sound.Name)
        select new Problem(file, sound.Where, $"there is no sound {sound.Name}");
}
