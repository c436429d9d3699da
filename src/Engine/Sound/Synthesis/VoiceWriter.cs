namespace Engine.Synthesis;

public sealed partial class Arranger
{
    /// <summary>Writes the notes of one voice from the first bar to the last.</summary>
    sealed class VoiceWriter(Arranger all, int index)
    {
        readonly VoiceSetting voice = all.score.Voices[index];
        readonly List<Note> own = [];
        Dice dice = new((uint)(index * 977 + 31));
        int[]? hand;
        int bassBefore = 38;
        double force = 0.8;

        public void Write()
        {
            foreach (var (part, number, move, tick) in all.bars)
            {
                if (!part.Lines.TryGetValue(voice.Name, out var list))
                    continue;
                if (BarOf(part, voice.Name, number) is not { } bar)
                    throw new SoundTextException(all.score.File, list[^1].Line, $"part {part.Name} has {part.Bars} bars, {voice.Name} only {list.Count}");
                if (bar.Text is "" or "-")
                    continue;
                all.line = bar.Line;
                if (number == 0)
                    force = 0.8;
                if (bar.Text.StartsWith('@'))
                    WritePattern(bar.Text, number, tick);
                else
                    WriteNotes(bar.Text, tick, all.score.Key + move);
                if (list.Count > part.Bars)
                    throw all.Wrong($"part {part.Name} has {part.Bars} bars, {voice.Name} has {list.Count}");
            }
            Finish();
        }

        /// <summary>Ties notes to those before, sets times, accents and small human errors.</summary>
        void Finish()
        {
            for (int i = 0; i < own.Count; i++)
            {
                var note = own[i];
                var (part, number, _, _) = all.bars[Math.Min(note.Tick / all.barTicks, all.bars.Count - 1)];
                var (from, to) = part.Force ?? (100, 100);
                double dynamic = (from + (to - from) * (number + (double)(note.Tick % all.barTicks) / all.barTicks) / part.Bars) / 100;

                bool single = note.Written && (i == 0 || own[i - 1].Tick != note.Tick) && (i + 1 == own.Count || own[i + 1].Tick != note.Tick);
                bool joined = single && i > 0 && own[i - 1].Tick + own[i - 1].Ticks == note.Tick && own[i - 1].Pitch != note.Pitch;
                bool joins = single && i + 1 < own.Count && own[i + 1].Tick == note.Tick + note.Ticks && own[i + 1].Pitch != note.Pitch;

                double wobble = voice.Instrument is Kit ? 0.0025 : 0.004;
                double start = all.Time(note.Tick) + note.Start + (note.Tick == 0 ? 0 : dice.Next() * wobble);
                double end = Math.Max(start + 0.03, all.Time(note.Tick + note.Ticks * note.End) - (joins || note.End < 1 ? 0 : 0.025));
                double accent = Accent(note.Tick % all.barTicks) * (1 + dice.Next() * 0.05);
                all.notes.Add(note with
                {
                    Start = start, End = end, Joined = joined,
                    Force = Math.Clamp(note.Force * dynamic * accent, 0.05, 1.2)
                });
            }
        }

        double Accent(int tick) =>
            tick == 0 ? 1.06 : tick % (all.score.Unit == 8 ? Quarter * 3 / 2 : Quarter) == 0 ? 1 : tick % (Quarter / 2) == 0 ? 0.94 : 0.9;

        ChordMark MarkAt(int tick) => all.chords.Last(c => c.Tick <= tick);

        Chord ChordAt(int tick) => MarkAt(tick).Chord;

        Chord NextChord(int tick)
        {
            int end = MarkAt(tick).End;
            if (end < all.bars.Count * all.barTicks)
                return ChordAt(end);
            int loopBar = all.score.Form.Take(all.score.LoopAt).Sum(f => f.Part.Bars);
            return ChordAt(loopBar * all.barTicks);
        }

        void Add(int tick, int ticks, double pitch, double force, double late = 0, double gate = 1, bool written = false) =>
            own.Add(new Note(index, late, gate, pitch, force, false, tick, ticks, written));

        // ---- patterns ----

        void WritePattern(string name, int bar, int tick)
        {
            if (!all.score.Patterns.TryGetValue(name[1..], out var pattern))
                throw all.Wrong($"unknown pattern {name}");
            foreach (var layer in pattern.Layers)
            {
                string steps = layer[bar % layer.Length];
                if (all.barTicks % steps.Length != 0)
                    throw all.Wrong($"{steps.Length} steps do not share the bar in {name}");
                int step = all.barTicks / steps.Length;
                for (int i = 0; i < steps.Length; i++)
                {
                    if (steps[i] is '.' or '-')
                        continue;
                    int length = 1;
                    while (i + length < steps.Length && steps[i + length] == '-')
                        length++;
                    Step(steps[i], tick + i * step, length * step);
                }
            }
        }

        void Step(char sign, int tick, int ticks)
        {
            if (voice.Instrument is Kit)
            {
                Add(tick, ticks, char.ToLowerInvariant(sign), char.IsUpper(sign) ? 1 : 0.7);
                return;
            }
            double strength = char.IsUpper(sign) ? 0.92 : 0.74;
            switch (char.ToLowerInvariant(sign))
            {
                case 'x': Together(tick, ticks, strength); break;
                case 'd': Strum(Hand(tick), tick, ticks, strength, 0.013); break;
                case 'u': Strum([.. Hand(tick).Reverse().Take(3)], tick, ticks, strength * 0.8, 0.010); break;
                case >= '1' and <= '9':
                    var strings = Hand(tick);
                    int n = sign - '1';
                    Add(tick, ticks, strings[n % strings.Length] + n / strings.Length * 12, strength);
                    break;
                default:
                    Add(tick, ticks, BassNote(char.ToLowerInvariant(sign), tick), strength);
                    break;
            }
        }

        int[] Hand(int tick)
        {
            var chord = ChordAt(tick);
            if (handOf != chord || hand is null)
            {
                hand = chord.Voicing(hand, voice.Strings, voice.Low + voice.Octave * 12, voice.High + voice.Octave * 12);
                handOf = chord;
            }
            return hand;
        }

        Chord? handOf;

        void Strum(int[] strings, int tick, int ticks, double strength, double apart)
        {
            for (int i = 0; i < strings.Length; i++)
                Add(tick, ticks, strings[i], strength * (i == strings.Length - 1 ? 1 : 0.85), i * apart);
        }

        /// <summary>When the chord changes under a held one, only the tones that differ move.</summary>
        void Together(int tick, int ticks, double strength)
        {
            int end = tick + ticks;
            var held = Hand(tick).Select(p => (Pitch: p, From: tick)).ToArray();
            if (voice.Instrument is Blown)
            {
                for (int next = MarkAt(tick).End; next < end; next = MarkAt(next).End)
                {
                    var now = Hand(next);
                    for (int i = 0; i < held.Length; i++)
                    {
                        if (held[i].Pitch == now[i])
                            continue;
                        Add(held[i].From, next - held[i].From, held[i].Pitch, strength);
                        held[i] = (now[i], next);
                    }
                }
            }
            foreach (var (pitch, from) in held)
                Add(from, end - from, pitch, strength);
        }

        /// <summary>r root, t third, f fifth, l fifth below, s seventh or sixth, o octave, a half a step below the next root, n the step above it.</summary>
        int BassNote(char sign, int tick)
        {
            var chord = ChordAt(tick);
            int root = Near(chord.Bass, bassBefore);
            int Above(int tone) => root + ((chord.Root + tone - root) % 12 + 12) % 12;
            int pitch = sign switch
            {
                'r' => bassBefore = root,
                't' => Above(chord.Tones.Contains(4) ? 4 : chord.Tones.Contains(3) ? 3 : 5),
                'f' => Above(Fifth(chord)),
                'l' => Above(Fifth(chord)) - 12 is var low && low >= voice.Low + voice.Octave * 12 ? low : low + 12,
                's' => Above(chord.Tones.FirstOrDefault(t => t is 9 or 10 or 11, 7)),
                'o' => root + 12,
                'a' => Near(NextChord(tick).Bass, bassBefore) - 1,
                'n' => Near(NextChord(tick).Bass, bassBefore) + 2,
                _ => throw all.Wrong($"unknown sign {sign} in a pattern")
            };
            return pitch;
        }

        static int Fifth(Chord chord) => chord.Tones.FirstOrDefault(t => t is 6 or 7 or 8, 7);

        int Near(int step, int before)
        {
            int low = voice.Low + voice.Octave * 12, high = voice.High + voice.Octave * 12, middle = low + 10;
            return Enumerable.Range(low, high - low + 1).Where(p => p % 12 == step)
                .MinBy(p => Math.Abs(p - before) + Math.Abs(p - middle) * 0.8);
        }

        // ---- written notes ----

        void WriteNotes(string text, int tick, int move)
        {
            int at = tick, ticks = Quarter;
            if (voice.Instrument is Kit)
                move = 0;
            foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (word[0] == 'v')
                {
                    force = Basics.TryNumber(word[1..], out double percent) ? percent / 100 : throw all.Wrong($"cannot read {word}");
                    continue;
                }
                int i = 0;
                double grace = -1;
                if (word[0] == '(')
                {
                    i = 1;
                    grace = Pitch(word, ref i) + move;
                    i++;
                }
                var pitches = new List<double>();
                bool tied = word[i] == '^';
                if (tied)
                    i++;
                else if (word[i] == 'r')
                    i++;
                else if (word[i] == '[')
                {
                    for (i++; i < word.Length && word[i] != ']';)
                        pitches.Add(Pitch(word, ref i) + move);
                    i++;
                }
                else
                    pitches.Add(Pitch(word, ref i) + move);

                ticks = Length(word, ref i, ticks);
                int whole = ticks;
                while (i < word.Length && word[i] == '^')
                {
                    i++;
                    whole += Length(word, ref i, ticks);
                }
                bool accent = i < word.Length && word[i] == '!';
                if (accent)
                    i++;
                bool cut = i < word.Length && word[i] == '*';
                if (cut)
                    i++;
                if (i != word.Length)
                    throw all.Wrong($"cannot read {word}");

                if (tied)
                    for (int n = own.Count - 1; n >= 0 && own[n].Tick + own[n].Ticks == at; n--)
                        own[n] = own[n] with { Ticks = own[n].Ticks + whole };
                double strength = force * (accent ? 1.2 : 1);
                if (grace >= 0)
                    Add(at, Quarter / 8, grace, strength * 0.8, -0.02);
                foreach (double pitch in pitches)
                    Add(at, whole, pitch, strength, grace >= 0 ? 0.05 : 0, cut ? 0.45 : 1, grace < 0);
                at += whole;
            }
            if (at != tick + all.barTicks && !all.score.Free)
                throw all.Wrong($"the bar has {(at - tick) / (double)Quarter} quarters, not {all.barTicks / (double)Quarter}: {text}");
        }

        int Length(string word, ref int i, int before)
        {
            int from = i;
            while (i < word.Length && char.IsDigit(word[i]))
                i++;
            if (i == from)
                return before;
            int ticks = Quarter * 4 / int.Parse(word[from..i]), part = ticks;
            while (i < word.Length && word[i] == '.')
            {
                part /= 2;
                ticks += part;
                i++;
            }
            return ticks;
        }

        double Pitch(string word, ref int i)
        {
            char letter = i < word.Length ? word[i++] : ' ';
            if (voice.Instrument is Kit)
                return char.ToLowerInvariant(letter);
            int step = "C D EF G A B".IndexOf(char.ToUpperInvariant(letter));
            if (step < 0 || letter == ' ')
                throw all.Wrong($"cannot read {word}");
            int pitch = 60 + step + (char.IsLower(letter) ? 12 : 0) + voice.Octave * 12;
            for (; i < word.Length && word[i] is '+' or '-' or '\'' or ','; i++)
                pitch += word[i] switch { '+' => 1, '-' => -1, '\'' => 12, _ => -12 };
            return pitch;
        }
    }
}
