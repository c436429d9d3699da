namespace Engine.Synthesis;

/// <summary>A line of a bar as it stands in the file.</summary>
public readonly record struct BarText(string Text, int Line);

public sealed class VoiceSetting(string name, Instrument instrument)
{
    public string Name => name;
    public Instrument Instrument => instrument;
    public double Volume = 80, Pan, Room = 25;
    public int Octave, Strings = 3, Low = instrument.Low, High = instrument.High;
}

/// <summary>A rhythm: one text a bar and layer, each character an equal share of the bar.</summary>
public sealed record Pattern(List<string[]> Layers)
{
    public int Bars => Layers.Max(l => l.Length);
}

public sealed class Part(string name)
{
    public string Name => name;
    public (double From, double To)? Tempo, Force;
    public List<BarText> Chords = [];
    public Dictionary<string, List<BarText>> Lines = [];
    public int Bars => Chords.Count;
}

/// <summary>A piece of music as it is written. The form tells what is played when, and from where it repeats.</summary>
public sealed class Score
{
    public string File = "", Title = "";
    public double Tempo = 110, Swing, Room = 1.3, Level;
    public int Beats = 4, Unit = 4, Key;
    public List<VoiceSetting> Voices = [];
    public Dictionary<string, Pattern> Patterns = [];
    public Dictionary<string, Part> Parts = [];
    public List<(Part Part, int Move)> Form = [];
    public int LoopAt;

    /// <summary>Bars are as long as their notes: for the short phrases in effects.</summary>
    public bool Free;

    public static Score Read(string file, string text) => new ScoreReader(file).Read(text);

    /// <summary>A few notes of one voice, without bars.</summary>
    public static Score Phrase(string file, int line, VoiceSetting voice, string notes, double tempo)
    {
        var part = new Part("A") { Chords = [new("C", line)], Lines = { [voice.Name] = [new(notes, line)] } };
        return new Score { File = file, Tempo = tempo, Beats = 64, Free = true, Voices = [voice], Form = [(part, 0)] };
    }
}
