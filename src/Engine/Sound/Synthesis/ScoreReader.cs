namespace Engine.Synthesis;

sealed class ScoreReader(string file)
{
    static readonly string[] Keys = ["C", "D-", "D", "E-", "E", "F", "G-", "G", "A-", "A", "B-", "B"];

    readonly Score score = new() { File = file };
    Part? part;
    int line;

    public Score Read(string text)
    {
        foreach (string raw in text.Split('\n'))
        {
            line++;
            string content = raw.Split('#')[0].Trim();
            if (content.Length == 0)
                continue;
            string word = content.Split(' ', '\t')[0], rest = content[word.Length..].Trim();
            Take(word, rest, rest.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        }
        if (score.Form.Count == 0)
            throw Wrong("the score has no form");
        return score;
    }

    void Take(string word, string rest, string[] words)
    {
        switch (word)
        {
            case "title": score.Title = rest; break;
            case "tempo": score.Tempo = Number(rest); break;
            case "swing": score.Swing = Number(rest); break;
            case "room": score.Room = Number(rest); break;
            case "level": score.Level = Number(rest); break;
            case "key":
                int key = Array.IndexOf(Keys, rest);
                score.Key = key < 0 ? throw Wrong($"unknown key {rest}") : key > 6 ? key - 12 : key;
                break;
            case "meter":
                (score.Beats, score.Unit) = ((int)Number(rest.Split('/')[0]), (int)Number(rest.Split('/')[^1]));
                break;
            case "voice": AddVoice(words); break;
            case "pattern": AddPattern(words[0], rest[words[0].Length..]); break;
            case "part": AddPart(words); break;
            case "form": ReadForm(words); break;
            case "chords": ReadBars(Current.Chords, rest); break;
            default:
                if (score.Voices.All(v => v.Name != word))
                    throw Wrong($"unknown word {word}");
                if (!Current.Lines.TryGetValue(word, out var bars))
                    Current.Lines[word] = bars = [];
                ReadBars(bars, rest);
                break;
        }
    }

    Part Current => part ?? throw Wrong("no part has begun yet");

    void AddVoice(string[] words)
    {
        if (words.Length < 2 || !Instruments.All.TryGetValue(words[1], out var instrument))
            throw Wrong($"unknown instrument {words.ElementAtOrDefault(1)}");
        var voice = new VoiceSetting(words[0], instrument);
        for (int i = 2; i + 1 < words.Length; i += 2)
        {
            double value = Number(words[i + 1]);
            switch (words[i])
            {
                case "vol": voice.Volume = value; break;
                case "pan": voice.Pan = value; break;
                case "room": voice.Room = value; break;
                case "oct": voice.Octave = (int)value; break;
                case "strings": voice.Strings = (int)value; break;
                case "move": voice.Low += (int)value; voice.High += (int)value; break;
                default: throw Wrong($"unknown setting {words[i]}");
            }
        }
        score.Voices.Add(voice);
    }

    /// <summary>Adds a layer to a pattern: lines with the same name sound together.</summary>
    void AddPattern(string name, string text)
    {
        var bars = text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(b => b.Replace(" ", "")).ToArray();
        if (!score.Patterns.TryGetValue(name, out var pattern))
            score.Patterns[name] = pattern = new Pattern([]);
        pattern.Layers.Add(bars);
    }

    void AddPart(string[] words)
    {
        part = new Part(words[0]);
        int at = 1;
        if (words.Length > 2 && words[1] == "=")
        {
            if (!score.Parts.TryGetValue(words[2], out var model))
                throw Wrong($"unknown part {words[2]}");
            part.Chords = [.. model.Chords];
            part.Lines = model.Lines.ToDictionary(l => l.Key, l => l.Value.ToList());
            (part.Tempo, part.Force) = (model.Tempo, model.Force);
            at = 3;
        }
        for (; at + 1 < words.Length; at += 2)
        {
            var ends = words[at + 1].Split('>');
            var span = (Number(ends[0]), Number(ends[^1]));
            if (words[at] == "tempo") part.Tempo = span;
            else if (words[at] == "force") part.Force = span;
            else throw Wrong($"unknown setting {words[at]}");
        }
        score.Parts[part.Name] = part;
        inherited = [.. part.Lines.Keys, .. part.Chords.Count > 0 ? new[] { "chords" } : []];
    }

    HashSet<string> inherited = [];

    /// <summary>Bars go to the end of the line's bars; with a number, or in a part made after another, they replace.</summary>
    void ReadBars(List<BarText> bars, string text)
    {
        int cut = text.IndexOf('|');
        string before = (cut < 0 ? text : text[..cut]).Trim();
        string after = cut < 0 ? "" : text[(cut + 1)..];
        int from = -1;
        if (int.TryParse(before, out int number))
            from = number - 1;
        else if (before.Length > 0)
            after = before + (cut < 0 ? "" : "|" + after);

        string name = part!.Lines.FirstOrDefault(l => ReferenceEquals(l.Value, bars)).Key ?? "chords";
        if (inherited.Remove(name) && from < 0)
            bars.Clear();
        else if (from >= 0)
            inherited.Remove(name);

        var texts = after.Split('|').Select(b => b.Trim()).ToList();
        if (texts.Count > 1 && texts[^1] == "")
            texts.RemoveAt(texts.Count - 1);
        var entries = texts.Select(t => new BarText(t, line)).ToList();
        if (from < 0)
        {
            bars.AddRange(entries);
            return;
        }
        // A pattern that fills the part stays in the bars that are not replaced.
        while (bars.Count < Math.Max(from, part.Bars))
            bars.Add(bars.Count > 0 ? bars[^1] : new BarText("-", line));
        for (int i = 0; i < entries.Count; i++)
        {
            if (from + i >= bars.Count)
                throw Wrong($"there is no bar {from + i + 1}");
            bars[from + i] = entries[i];
        }
    }

    void ReadForm(string[] words)
    {
        foreach (string word in words)
        {
            if (word == "|:")
            {
                score.LoopAt = score.Form.Count;
                continue;
            }
            int cut = word.LastIndexOfAny(['+', '-']);
            int move = cut > 0 ? (int)Number(word[cut..]) : 0;
            string name = cut > 0 ? word[..cut] : word;
            if (!score.Parts.TryGetValue(name, out var found))
                throw Wrong($"unknown part {name}");
            score.Form.Add((found, move));
        }
    }

    double Number(string text) =>
        Basics.TryNumber(text, out double value) ? value : throw Wrong($"{text} is not a number");

    SoundTextException Wrong(string message) => new(file, line, message);
}
