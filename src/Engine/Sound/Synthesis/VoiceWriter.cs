/*
 * Turns the lines of one voice into timed notes. Write goes through the bars in order and sends
 * each to WritePattern or WriteNotes, which gather notes in own, placed in ticks. Only when all
 * bars are read does Finish turn ticks into times and add dynamics and accents, since a later word
 * can still lengthen a note and joining needs both neighbours. Loudness, hand and last root carry
 * over between bars. Since own keeps its notes, Write is meant to run once for each instance.
 */
namespace Engine.Synthesis;

public sealed partial class Arranger
{
    /// <summary>Writes the notes of one voice from the first bar to the last.</summary>
    sealed partial class VoiceWriter(Arranger all, int index)
    {
        readonly VoiceSetting voice = all.score.Voices[index];
        readonly List<Note> own = [];
        /// <summary>
        /// The seed depends only on the index, so voices differ from each other but each comes out
        /// the same on every run.
        /// </summary>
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
                // A loudness set by a v word lasts through the following bars; a first bar that
                // has text starts again at 0.8.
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
                // A note that starts beyond the last bar, as a free score allows, is counted to
                // the last bar.
                var (part, number, _, _) = all.bars[Math.Min(note.Tick / all.barTicks, all.bars.Count - 1)];
                var (from, to) = part.Force ?? (100, 100);
                // From 60 to 100 over four bars, a note in the middle of the third bar gets (60 +
                // 40 * 2.5 / 4) / 100 = 0.85. Without a Force it is 1.
                double dynamic = (from + (to - from) * (number + (double)(note.Tick % all.barTicks) / all.barTicks) / part.Bars) / 100;

                // Chords, patterns and notes with a grace are not single and so are neither joined
                // nor cut without a gap.
                bool single = note.Written && (i == 0 || own[i - 1].Tick != note.Tick) && (i + 1 == own.Count || own[i + 1].Tick != note.Tick);
                // The same pitch again is not joined, so that it is heard as a new note.
                bool joined = single && i > 0 && own[i - 1].Tick + own[i - 1].Ticks == note.Tick && own[i - 1].Pitch != note.Pitch;
                bool joins = single && i + 1 < own.Count && own[i + 1].Tick == note.Tick + note.Ticks && own[i + 1].Pitch != note.Pitch;

                double wobble = voice.Instrument is Kit ? 0.0025 : 0.004;
                // Until here Start holds only the lateness and End the part of the length that
                // sounds. A note at tick 0 gets no wobble, which could put it before the
                // beginning.
                double start = all.Time(note.Tick) + note.Start + (note.Tick == 0 ? 0 : dice.Next() * wobble);
                // A small gap parts the note from the next, unless it flows into it or is short
                // anyway. No note lasts less than 0.03.
                double end = Math.Max(start + 0.03, all.Time(note.Tick + note.Ticks * note.End) - (joins || note.End < 1 ? 0 : 0.025));
                double accent = Accent(note.Tick % all.barTicks) * (1 + dice.Next() * 0.05);
                all.notes.Add(note with
                {
                    Start = start, End = end, Joined = joined,
                    Force = Math.Clamp(note.Force * dynamic * accent, 0.05, 1.2)
                });
            }
        }

        /// <summary>
        /// Counts from the start of the bar: first beat, other beats, half a quarter, the rest.
        /// With a unit of 8 the beat is three eighths long.
        /// </summary>
        double Accent(int tick) =>
            tick == 0 ? 1.06 : tick % (all.score.Unit == 8 ? Quarter * 3 / 2 : Quarter) == 0 ? 1 : tick % (Quarter / 2) == 0 ? 0.94 : 0.9;

        /// <summary>
        /// Needs the marks in rising order and one at tick 0 or before, since Last throws when none
        /// fits.
        /// </summary>
        ChordMark MarkAt(int tick) => all.chords.Last(c => c.Tick <= tick);

        Chord ChordAt(int tick) => MarkAt(tick).Chord;

        Chord NextChord(int tick)
        {
            int end = MarkAt(tick).End;
            if (end < all.bars.Count * all.barTicks)
                return ChordAt(end);
            // After the last chord the piece goes back to its loop, so the next chord is the one
            // there. With LoopAt 1 and a first part of four bars, that is the chord of the fifth
            // bar.
            int loopBar = all.score.Form.Take(all.score.LoopAt).Sum(f => f.Part.Bars);
            return ChordAt(loopBar * all.barTicks);
        }

        void Add(int tick, int ticks, double pitch, double force, double late = 0, double gate = 1, bool written = false) =>
            own.Add(new Note(index, late, gate, pitch, force, false, tick, ticks, written));

        void WriteNotes(string text, int tick, int move)
        {
            int at = tick, ticks = Quarter;
            foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                // "v60" sets the loudness to 0.6 and takes no time. A v without a number goes on
                // to be read as a note.
                if (word[0] == 'v' && Basics.TryNumber(word[1..], out double percent))
                {
                    force = percent / 100;
                    continue;
                }
                var written = NoteWord.Read(word, ticks, voice.Instrument is Kit) ?? throw all.Wrong($"cannot read {word}");
                // The pitch of a kit note names a drum, so key and octave must not shift it.
                Write(written, at, voice.Instrument is Kit ? 0 : move + voice.Octave * 12);
                // The length is handed on, so a word can leave it out and take that of the word
                // before.
                ticks = written.Value;
                at += written.Ticks;
            }
            if (at != tick + all.barTicks && !all.score.Free)
                throw all.Wrong($"the bar has {(at - tick) / (double)Quarter} quarters, not {all.barTicks / (double)Quarter}: {text}");
        }

        void Write(NoteWord word, int at, int move)
        {
            // Lengthens the notes that end just here, going back until one does not, so a whole
            // chord is held on. This works across the bar line too, as own spans the bars.
            if (word.Tied)
                for (int i = own.Count - 1; i >= 0 && own[i].Tick + own[i].Ticks == at; i--)
                    own[i] = own[i] with { Ticks = own[i].Ticks + word.Ticks };
            double strength = force * (word.Accent ? 1.2 : 1);
            // The short note comes a little early and takes its time from the one that it leads to.
            if (word.Grace is { } grace)
                Add(at, Quarter / 8, grace + move, strength * 0.8, -0.02);
            // After a grace the note starts 0.05 late to leave it room, and it is marked as not
            // written, which keeps Finish from joining it.
            foreach (int pitch in word.Pitches)
                Add(at, word.Ticks, pitch + move, strength, word.Grace is null ? 0 : 0.05, word.Short ? 0.45 : 1, word.Grace is null);
        }
    }
}
