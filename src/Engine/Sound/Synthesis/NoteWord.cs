namespace Engine.Synthesis;

/// <summary>A word of a written bar: notes, a rest or a tie, with its length and signs.</summary>
/// <param name="Value">The note value in ticks, which the next word takes over when it has none.</param>
/// <param name="Ticks">The whole length with all ties.</param>
sealed record NoteWord(int? Grace, IReadOnlyList<int> Pitches, int Value, int Ticks, bool Tied, bool Accent, bool Short)
{
    /// <param name="before">The note value of the word before.</param>
    /// <param name="letters">Drums: a pitch is the letter itself.</param>
    /// <returns>Null when it makes no sense.</returns>
    public static NoteWord? Read(string word, int before, bool letters)
    {
        var reader = new Reader(word, letters);
        int? grace = null;
        if (reader.Takes('('))
        {
            grace = reader.Pitch();
            if (grace is null || !reader.Takes(')')) return null;
        }
        bool tied = reader.Takes('^');
        if (!tied && reader.Pitches() is null) return null;
        int value = reader.Length(before), ticks = value;
        while (reader.Takes('^')) ticks += reader.Length(value);
        bool accent = reader.Takes('!'), cut = reader.Takes('*');
        return reader.AtEnd ? new(grace, reader.Found, value, ticks, tied, accent, cut) : null;
    }

    ref struct Reader(ReadOnlySpan<char> rest, bool letters)
    {
        ReadOnlySpan<char> rest = rest;

        public List<int> Found { get; } = [];
        public readonly bool AtEnd => rest.IsEmpty;

        public bool Takes(char sign)
        {
            if (rest.IsEmpty || rest[0] != sign) return false;
            rest = rest[1..];
            return true;
        }

        /// <summary>One note, several in brackets, or none for a rest.</summary>
        public List<int>? Pitches()
        {
            if (Takes('r')) return Found;
            bool several = Takes('[');
            do
            {
                if (Pitch() is not { } pitch) return null;
                Found.Add(pitch);
            }
            while (several && !Takes(']'));
            return Found;
        }

        public int? Pitch()
        {
            if (rest.IsEmpty) return null;
            char letter = rest[0];
            rest = rest[1..];
            if (letters) return char.ToLowerInvariant(letter);
            int step = "C D EF G A B".IndexOf(char.ToUpperInvariant(letter));
            if (step < 0 || letter == ' ') return null;
            int pitch = 60 + step + (char.IsLower(letter) ? 12 : 0);
            for (; !rest.IsEmpty && rest[0] is '+' or '-' or '\'' or ','; rest = rest[1..])
                pitch += rest[0] switch { '+' => 1, '-' => -1, '\'' => 12, _ => -12 };
            return pitch;
        }

        /// <summary>A number is the note value; each dot adds half of what came before it.</summary>
        public int Length(int before)
        {
            int digits = 0;
            while (digits < rest.Length && char.IsDigit(rest[digits])) digits++;
            if (!int.TryParse(rest[..digits], out int value) || value == 0) return before;
            rest = rest[digits..];
            int ticks = Arranger.Quarter * 4 / value;
            for (int part = ticks / 2; Takes('.'); part /= 2) ticks += part;
            return ticks;
        }
    }
}
