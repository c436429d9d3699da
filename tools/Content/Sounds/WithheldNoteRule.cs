using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>
/// The whole game waits for four notes up to the keynote: so, la, ti, do. They come once, in the last picture.
/// </summary>
sealed class WithheldNoteRule : IContentRule
{
    const string Last = "bgm42_main";

    public string About => "the note that everything waits for comes only at the end";

    public IEnumerable<Problem> Check()
    {
        foreach (string name in SoundLibrary.Names(SoundLibrary.Music))
        {
            string? bar = Find(SoundLibrary.ReadMusic(name));
            if (name == Last && bar is null) yield return new($"sound/bgm/{name}.txt", "", "the awaited notes g a b c' are gone");
            if (name != Last && bar is not null) yield return new($"sound/bgm/{name}.txt", bar, $"g a b c' belongs to {Last} alone");
        }
        foreach (string name in SoundLibrary.Names(SoundLibrary.Effects))
            if (SoundLibrary.ReadEffect(name).Phrases.Any(p => Find(p) is not null))
                yield return new($"sound/se/{name}.txt", "notes", $"g a b c' belongs to {Last} alone");
    }

    /// <summary>The bar in which a voice sings the withheld notes in a row, if one does.</summary>
    static string? Find(Piece piece)
    {
        foreach (var voice in piece.Notes.Where(n => n.Written).GroupBy(n => n.Voice))
        {
            var notes = voice.OrderBy(n => n.Tick).ToArray();
            for (int i = 0; i + 3 < notes.Length; i++)
            {
                var four = notes.AsSpan(i, 4);
                var bar = piece.Bars.Last(b => b.Tick <= notes[i].Tick);
                bool climbs = four[1].Pitch - four[0].Pitch == 2 && four[2].Pitch - four[1].Pitch == 2 && four[3].Pitch - four[2].Pitch == 1;
                if (climbs && ((int)four[0].Pitch - bar.Key + 24) % 12 == 7) return $"{bar.Part}{bar.Number}";
            }
        }
        return null;
    }
}
