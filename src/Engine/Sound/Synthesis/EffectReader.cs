/*
 * Turns the text of a sound effect into an Effect, one line at a time. Read handles the lines that
 * concern the whole effect itself and passes any other line to ReadLayer, which cuts it into
 * settings and their values. Set converts those values to the units that Layer keeps, while vowels
 * and notes have readers of their own. A mistake ends the reading with a SoundTextException that
 * carries the file and the current line number.
 */
namespace Engine.Synthesis;

sealed class EffectReader(string file)
{
    /// <summary>
    /// Also marks where values end: a setting's values run up to the next word found here, so none
    /// of these words can be a value. Set passes over a key it has no case for, so a new name needs
    /// a case there or a branch in ReadLayer.
    /// </summary>
    static readonly string[] Settings =
        ["at", "pitch", "vol", "low", "high", "band", "q", "fm", "wobble", "tremble", "times", "vary", "step", "drive", "notes", "tempo", "ring", "say"];

    /// <summary>
    /// Counts on for as long as the reader lives, so each text needs a new reader, as Effect.Read
    /// provides.
    /// </summary>
    int line;

    public Effect Read(string text)
    {
        var effect = new Effect();
        foreach (string raw in text.Split('\n'))
        {
            // Counted before empty lines are skipped, so that errors and layers name the line as
            // an editor shows it.
            line++;
            // Drops everything from the first # on. A null separator splits at any white space,
            // which also removes the carriage return of Windows line ends.
            var words = raw.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            // Word 0 is the key, so values count from 1; words beyond those asked for are ignored.
            double Value(int i) => i < words.Length ? Number(words[i]) : throw Wrong($"{words[0]} lacks a number");
            switch (words[0])
            {
                case "level": effect.Level = Value(1); break;
                case "room": effect.Room = Value(1) / 100; break;
                // Milliseconds and percent: "echo 250 40" becomes 0.25 seconds and 0.4, which
                // Effect.Repeat lets ring for 5 repeats, until less than 0.02 is left.
                case "echo": effect.Echo = (Value(1) / 1000, Value(2) / 100); break;
                case "length": effect.Seconds = Value(1) / 1000; break;
                // Sets the same Seconds as "length", so the later of the two lines decides; here
                // it is the span that Effect.Fold wraps the sound around.
                case "loop": (effect.Loops, effect.Seconds) = (true, Value(1) / 1000); break;
                default: effect.Layers.Add(ReadLayer(words)); break;
            }
        }
        return effect;
    }

    Layer ReadLayer(string[] words)
    {
        if (!Layer.Sources.Contains(words[0]))
            throw Wrong($"unknown source {words[0]}");
        var layer = new Layer(words[0], line);
        string[] notes = [];
        double tempo = 120;
        // No step in the loop header: the body moves i past each key and its values.
        for (int i = 1; i < words.Length;)
        {
            string key = words[i++];
            if (!Settings.Contains(key))
                throw Wrong($"unknown setting {key}");
            // In "sine pitch 440 200 880 vol 1" the key pitch leaves i at 2, and the scan stops at
            // 5, on vol, so the values are 440 200 880. Two settings in a row leave the first with
            // no values.
            int from = i;
            while (i < words.Length && !Settings.Contains(words[i]))
                i++;
            string[] values = words[from..i];
            if (key == "notes")
                notes = values;
            else if (key == "say")
                layer.Say = ReadVowels(values);
            else if (key == "tempo")
                tempo = Number(values[0]);
            else
                Set(layer, key, [.. values.Select(Number)]);
        }
        // Waits for the whole line, because the phrase needs notes, tempo and volume, and these
        // may be written in any order.
        if (layer.Source == "play")
            layer.Phrase = Phrase(notes, tempo, layer.Volume);
        return layer;
    }

    void Set(Layer layer, string key, double[] values)
    {
        // Checked before the cases index into the values. For fm the second number is the start of
        // its depth curve, which must have at least one point.
        if (values.Length < (key is "fm" or "wobble" or "tremble" or "times" ? 2 : 1))
            throw Wrong($"{key} lacks a number");
        switch (key)
        {
            case "at": layer.At = values[0] / 1000; break;
            case "pitch": layer.Pitch = new(values); break;
            case "vol": layer.Volume = new(values); break;
            // The filter settings add to a list, so a line may hold several, kept in written
            // order; any other setting given twice keeps only its last values.
            case "low": layer.Filters.Add((Filter.Low, new(values), false)); break;
            case "high": layer.Filters.Add((Filter.High, new(values), false)); break;
            // Makes q half as large again as the one handed in: 0.9 becomes 1.35.
            case "band": layer.Filters.Add(((hertz, q) => Filter.Band(hertz, q * 1.5), new(values), true)); break;
            case "q": layer.Sharpness = values[0]; break;
            // The first number is the ratio and the rest a curve: "fm 2 3 500 0" has ratio 2 and a
            // depth that goes from 3 to 0 in 500 ms.
            case "fm": layer.Fm = (values[0], new(values[1..])); break;
            case "wobble": layer.Wobble = (values[0], values[1]); break;
            case "tremble": layer.Tremble = (values[0], values[1] / 100); break;
            // "times 4 150" starts the layer at 0, 0.15, 0.3 and 0.45 seconds after its At, as
            // long as nothing varies. A fraction in the count is cut off.
            case "times": (layer.Times, layer.Every) = ((int)values[0], values[1] / 1000); break;
            case "vary": layer.Vary = values[0] / 100; break;
            // A percentage that compounds: with "step 5" the third sounding is 1.05 * 1.05 =
            // 1.1025 times as high as the first.
            case "step": layer.Step = values[0] / 100; break;
            case "drive": layer.Drive = values[0]; break;
            case "ring": layer.Ring = values; break;
        }
    }

    Vowels ReadVowels(string[] values)
    {
        // Vowels stand at even places and numbers between them: "a 200 o" gives the vowels a and o
        // and the number 200.
        string[] vowels = [.. values.Where((_, i) => i % 2 == 0)];
        // FirstOrDefault gives null when all vowels are known, and the pattern then fails; so only
        // an empty list or an unknown vowel is refused.
        if (vowels.Length == 0 || vowels.FirstOrDefault(v => !Vowels.Known.ContainsKey(v)) is { } other)
            throw Wrong($"cannot say {string.Join(' ', values)}");
        return new(vowels, [.. values.Where((_, i) => i % 2 == 1).Select(Number)]);
    }

    Piece Phrase(string[] notes, double tempo, Curve volume)
    {
        // The first word names the instrument and at least one word of notes must follow; an
        // instrument alone is refused with the same message.
        if (notes.Length < 2 || !Instruments.All.TryGetValue(notes[0], out var instrument))
            throw Wrong($"unknown instrument {notes.FirstOrDefault()}");
        // Only the start of the volume curve counts, so "vol 0.5 300 0" plays at 0.5 throughout;
        // Layer.AddTo does not apply the curve to a phrase either. Room is 0 here, and the
        // effect's own room is added later, over all layers together.
        var voice = new VoiceSetting("M", instrument) { Volume = volume.Swell(0), Room = 0 };
        return Arranger.Arrange(Score.Phrase(file, line, voice, string.Join(' ', notes[1..]), tempo));
    }

    double Number(string text) => Basics.TryNumber(text, out double value) ? value : throw Wrong($"{text} is not a number");

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write throw inside an
    /// expression and the compiler sees that the path ends.
    /// </summary>
    SoundTextException Wrong(string message) => new(file, line, message);
}
