/*
 * Turns the signs of a pattern into notes of the chord that holds at each step. WritePattern cuts
 * the bar into equal steps and measures how long each sign is held; Step then plays it as a drum,
 * a whole chord, a strum, a single string or a bass note. The last voicing (hand) and the last
 * root (bassBefore) are kept across steps and bars, and new ones are chosen with regard to them,
 * so the outcome depends on the order of the calls.
 */
namespace Engine.Synthesis;

public sealed partial class Arranger
{
    /// <summary>Accompaniments: rhythms whose notes come from the chords.</summary>
    sealed partial class VoiceWriter
    {
        void WritePattern(string name, int bar, int tick)
        {
            if (!all.score.Patterns.TryGetValue(name[1..], out var pattern))
                throw all.Wrong($"unknown pattern {name}");
            foreach (var layer in pattern.Layers)
            {
                // The bar is counted within its part, and a layer shorter than the part repeats:
                // with two bars of steps, bar 3 takes the second.
                string steps = layer[bar % layer.Length];
                // Steps must be whole numbers of ticks, or the last one would not end with the
                // bar.
                if (all.barTicks % steps.Length != 0)
                    throw all.Wrong($"{steps.Length} steps do not share the bar in {name}");
                int step = all.barTicks / steps.Length;
                for (int i = 0; i < steps.Length; i++)
                {
                    if (steps[i] is '.' or '-')
                        continue;
                    // In "x--." the x lasts three steps. A hold ends with the bar at the latest,
                    // and a "-" after a rest is silent.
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
                // For a kit the sign itself, as a small letter, stands in the place of the pitch;
                // a capital only makes it louder.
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
                    // Numbers beyond the last string go on an octave higher: with four strings, 5
                    // is the first string plus 12.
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
            // The voicing is kept while the chord stays the same. For a new chord the old hand
            // goes into Voicing, so it has to be replaced only afterwards.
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
            // The strings start one after the other but share the same tick and length, so they
            // end together. The last one is the loudest.
            for (int i = 0; i < strings.Length; i++)
                Add(tick, ticks, strings[i], strength * (i == strings.Length - 1 ? 1 : 0.85), i * apart);
        }

        /// <summary>When the chord changes under a held one, only the tones that differ move.</summary>
        void Together(int tick, int ticks, double strength)
        {
            int end = tick + ticks;
            var held = Hand(tick).Select(p => (Pitch: p, From: tick)).ToArray();
            // Other instruments strike the chord once and hold it through a change.
            if (voice.Instrument is Blown)
            {
                for (int next = MarkAt(tick).End; next < end; next = MarkAt(next).End)
                {
                    var now = Hand(next);
                    for (int i = 0; i < held.Length; i++)
                    {
                        // Voices are compared by their place in the hand. From 60 64 67 to 60 64
                        // 69, only 67 ends at the change and 69 starts there; the other two sound
                        // on from where they began.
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
            // The remainder of a negative number is negative in C#, hence the second one. With the
            // bass on 40, root 0 and tone 7: -33 % 12 is -9, plus 12 is 3, so the note is 43. This
            // also holds when the bass is not the root of the chord.
            int Above(int tone) => root + ((chord.Root + tone - root) % 12 + 12) % 12;
            // Only r moves bassBefore; the other signs leave it, so the next root is still sought
            // near the last root played.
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

        /// <summary>
        /// Takes a diminished, pure or augmented fifth, whichever the chord lists first, and a pure
        /// one if it has none.
        /// </summary>
        static int Fifth(Chord chord) => chord.Tones.FirstOrDefault(t => t is 6 or 7 or 8, 7);

        /// <summary>
        /// Weighs the distance to the note before against the distance to the middle, so the bass
        /// does not wander off. With low 28 and before 38, step 4 costs 18 at 28 but 3.6 at 40, so
        /// 40 wins. The range must hold the step, or MinBy throws; twelve notes are enough for
        /// that.
        /// </summary>
        int Near(int step, int before)
        {
            int low = voice.Low + voice.Octave * 12, high = voice.High + voice.Octave * 12, middle = low + 10;
            return Enumerable.Range(low, high - low + 1).Where(p => p % 12 == step)
                .MinBy(p => Math.Abs(p - before) + Math.Abs(p - middle) * 0.8);
        }
    }
}
