namespace Engine.Synthesis;

/// <summary>
/// Plays a piece for ever, a few samples at a time. At the loop the notes start again, while those before
/// ring on: there is no seam.
/// </summary>
public sealed class MusicStream : StereoStream
{
    readonly Piece piece;
    readonly bool loop, raw;
    readonly Channel[] channels;
    readonly Room room;
    readonly Limiter limiter = new();
    readonly float gain;
    readonly int loopNote;
    // Soft instruments together sound dull; these filters raise the treble a little.
    Filter airLeft = Filter.Shelf(3200, 4), airRight = Filter.Shelf(3200, 4);
    int next;
    double now;
    uint seed;

    /// <param name="raw">Without room and limiter: for phrases inside effects.</param>
    /// <param name="from">Seconds from the start at which a bar begins: the music starts there.</param>
    public MusicStream(Piece piece, bool loop = true, bool raw = false, double from = 0)
    {
        (this.piece, this.loop, this.raw) = (piece, loop, raw);
        channels = [.. piece.Score.Voices.Select(v => new Channel(v))];
        room = new Room(piece.Score.Room);
        gain = (float)Basics.Gain(piece.Score.Level);
        loopNote = FirstNote(piece.Loop);
        (now, next) = (from, FirstNote(from));
    }

    int FirstNote(double barStart)
    {
        int tick = piece.Bars.First(b => b.Start >= barStart - 0.0001).Tick;
        return Math.Max(0, Array.FindIndex(piece.Notes, n => n.Tick >= tick));
    }

    public float LowestGain => limiter.Lowest;

    /// <summary>A piece that does not loop has ended, and its last note has died away.</summary>
    public bool Ended => !loop && next == piece.Notes.Length && channels.All(c => c.Silent);

    protected override void Work(Span<float> stereo)
    {
        StartNotes();
        Span<float> left = stackalloc float[Basics.Block], right = stackalloc float[Basics.Block];
        Span<float> sendLeft = stackalloc float[Basics.Block], sendRight = stackalloc float[Basics.Block];
        left.Clear();
        right.Clear();
        sendLeft.Clear();
        sendRight.Clear();
        foreach (var channel in channels)
            channel.Add(left, right, sendLeft, sendRight);
        if (!raw)
        {
            room.Add(sendLeft, sendRight, left, right);
            airLeft.Run(left);
            airRight.Run(right);
        }
        for (int i = 0; i < left.Length; i++)
        {
            stereo[2 * i] = left[i] * gain;
            stereo[2 * i + 1] = right[i] * gain;
        }
        if (!raw)
            limiter.Run(stereo);
    }

    void StartNotes()
    {
        now += Basics.BlockSeconds;
        if (loop && now >= piece.End)
        {
            // Late notes of the last bar have all begun: their human delay is shorter than the bar.
            now -= piece.End - piece.Loop;
            next = loopNote;
        }
        for (; next < piece.Notes.Length && piece.Notes[next].Start < now; next++)
        {
            var note = piece.Notes[next];
            channels[note.Voice].Start(note, ++seed);
        }
    }

    /// <summary>One voice: its sounding notes, its body, its place in the room.</summary>
    sealed class Channel
    {
        readonly VoiceSetting voice;
        readonly List<(Tone Tone, double Left)> tones = [];
        readonly Filter[] bodyLeft, bodyRight;
        readonly float toLeft, toRight, toRoom;
        float loudest;

        public Channel(VoiceSetting voice)
        {
            this.voice = voice;
            bodyLeft = [.. voice.Instrument.Body.Select(b => Filter.Peak(b.Hertz, 1.3, b.Decibels))];
            bodyRight = [.. bodyLeft];
            double angle = (voice.Pan / 100 + 1) * Math.PI / 4, volume = voice.Volume / 100 * voice.Instrument.Gain * Math.Sqrt(2);
            (toLeft, toRight) = ((float)(Math.Cos(angle) * volume), (float)(Math.Sin(angle) * volume));
            toRoom = (float)(voice.Room / 100);
        }

        public bool Silent => tones.Count == 0 && loudest < 0.0001f;

        public void Start(in Note note, uint seed)
        {
            var tone = voice.Instrument.Start(new Strike(note.Pitch, note.Force, note.Joined, seed));
            tones.Add((tone, voice.Instrument.Rings ? double.MaxValue : note.End - note.Start));
        }

        public void Add(Span<float> left, Span<float> right, Span<float> sendLeft, Span<float> sendRight)
        {
            if (Silent)
                return;
            Span<float> l = stackalloc float[Basics.Block], r = stackalloc float[Basics.Block];
            l.Clear();
            r.Clear();
            for (int i = tones.Count - 1; i >= 0; i--)
            {
                var (tone, time) = tones[i];
                if (time is > 0 and <= Basics.BlockSeconds)
                    tone.Release();
                tones[i] = (tone, time - Basics.BlockSeconds);
                if (!tone.Add(l, r))
                    tones.RemoveAt(i);
            }
            for (int i = 0; i < bodyLeft.Length; i++)
            {
                bodyLeft[i].Run(l);
                bodyRight[i].Run(r);
            }
            loudest = 0;
            for (int i = 0; i < l.Length; i++)
            {
                float a = l[i] * toLeft, b = r[i] * toRight;
                left[i] += a;
                right[i] += b;
                sendLeft[i] += a * toRoom;
                sendRight[i] += b * toRoom;
                loudest = MathF.Max(loudest, MathF.Abs(a) + MathF.Abs(b));
            }
        }
    }
}
