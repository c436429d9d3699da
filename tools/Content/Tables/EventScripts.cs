using Game.MasterData;

namespace ContentTool;

/// <summary>
/// An event's script is the class named after its tag. Those still to be written stand in a list, which only shrinks:
/// a script that exists must be taken off it.
/// </summary>
sealed class EventScripts : IContentRule
{
    /// <summary>Remove a tag in the change that adds its script.</summary>
    static readonly HashSet<string> toBeWritten =
    [
        "BLOCK", "CHALLENGE", "MAIN_2", "MAIN_3", "MAIN_4", "MAIN_5", "MAIN_6", "MAIN_7", "MAIN_8", "MAIN_9",
        "MAIN_10", "MAIN_11", "MAIN_12", "MAIN_13", "MAIN_14", "MAIN_15", "MAIN_16", "MAIN_17", "MAIN_18", "MAIN_19", "MAIN_20",
        "MAIN_21", "MAIN_22", "MAIN_23", "MAIN_24", "MAIN_25", "MAIN_26", "MAIN_27", "MAIN_28", "MAIN_29", "MAIN_30", "MAIN_31",
        "MAIN_32", "MAIN_33", "MAIN_34", "MAIN_35", "MAIN_36", "MAIN_37", "MAIN_38", "MAIN_39", "MAIN_40", "MAIN_41", "MAIN_42",
        "MAIN_43", "MAIN_44", "MAIN_45", "MAIN_46", "MAIN_47", "MAIN_48", "MAIN_49", "MAIN_50", "MAIN_51", "MAIN_52", "MAIN_53",
        "MAIN_54", "MAIN_55", "MAIN_56", "MAIN_57", "MAIN_58", "MAIN_59", "MAIN_60", "MAIN_61", "MAIN_62", "MAIN_63", "MAIN_64",
        "MAIN_65", "MAIN_66", "MAIN_67", "MAIN_68", "MINING", "MOB", "MYSTERY", "SEASON_1", "SEASON_2", "SEASON_3",
        "SEASON_4", "SEASON_5", "SEASON_6", "SEASON_7", "SEASON_8", "SEASON_9", "SEASON_10", "SEASON_11", "SEASON_12", "SUB_1",
        "TIME",
    ];

    public string About => $"events have their scripts; {toBeWritten.Count} are still to be written";

    public IEnumerable<Problem> Check()
    {
        var scripts = typeof(GameMasterData).Assembly.GetTypes().Select(type => type.Name).ToHashSet();
        var tags = TablesLoad.Data?.eventData.Records.Values.Select(happening => happening.tag).Where(tag => tag != "").Distinct() ?? [];
        return
        [
            .. tags.Where(tag => !scripts.Contains($"{tag}_EVENT") && !toBeWritten.Contains(tag)).Select(tag => new Problem("eventData", tag, $"there is no script {tag}_EVENT")),
            .. toBeWritten.Where(tag => scripts.Contains($"{tag}_EVENT")).Select(tag => new Problem("EventScripts.cs", tag, "is written: take it off the list")),
        ];
    }
}
