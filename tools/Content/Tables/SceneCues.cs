using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Game.Event;
using Game.Event.Message;

namespace ContentTool;

/// <summary>A scene calls its script by a cue. With a slip in the word nothing happens on the stage, and nothing complains.</summary>
sealed class SceneCues : IContentRule
{
    public string About => "every cue of a scene is a word that a script knows";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) return [];
        var known = WordsInCode();
        return
            from scene in data.textData.Records.Values
            from line in scene.states
            let command = MessageControl.GetEvent(line.eventState)
            where command.m_eventType is MessageControl.EventType.CUE && !known.Contains(command.m_name)
            select data.textData.At(scene.id, $"calls \"cue_{command.m_name}\", and no script has that word");
    }

    /// <summary>All texts that stand in the game's code.</summary>
    static HashSet<string> WordsInCode()
    {
        using var program = new PEReader(File.OpenRead(typeof(EventBase).Assembly.Location));
        var code = program.GetMetadataReader();
        HashSet<string> words = [];
        for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = code.GetNextHandle(at)) words.Add(code.GetUserString(at));
        return words;
    }
}
