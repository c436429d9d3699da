using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>
/// How far effects stand out of the music they meet in play. In each third of an octave the loudest moment of the
/// effect is held against what the music reaches there in a fifth of its time; the three best count.
/// </summary>
sealed class Meeting(string what, string[] music, (string Name, double Factor)[] effects, double least, double most)
{
    const int Size = 1024;

    public static readonly Meeting[] All =
    [
        new("a hit in the fight", ["bgm09_battle_1014213", "bgm24_hl", "bgm28_caveboss", "bgm49_mega"],
            [("SE03_reel", 1), ("SE72_good", 1), ("SE12_crit", 1), ("SE73_bad", 1), ("SE07_block", 1), ("SE74_rod1", 1), ("SE75_rod2", 1),
             ("SE01_basha", 0.8), ("SE77_puchi", 1), ("SE38_mining", 1), ("SE39_mining", 1), ("SE40_mining", 0.8)], 8, 40),
        new("a window", ["bgm01_main_221080", "bgm04_sea_240113", "bgm23_main", "bgm02_main_990325"],
            [("SE18_ok", 1), ("SE19_cancel", 1), ("SE20_page", 1), ("SE33_message", 1), ("SE10_tutorial", 1), ("SE11_coin", 0.6)], 4, 15),
    ];

    public string What => what;
    public double Least => least;
    public double Most => most;

    public IEnumerable<(string Effect, double Out)> Measure()
    {
        var bands = music.AsParallel().Select(name =>
        {
            var samples = new float[Basics.Rate * 60 * 2];
            new MusicStream(SoundLibrary.ReadMusic(name)).Read(samples);
            return Levels(samples, 0.8);
        }).ToList();
        foreach (var (name, factor) in effects)
        {
            double[] own = Levels(Reports.Stereo([.. SoundLibrary.ReadEffect(name).Render(), .. new float[Size]]), 1);
            yield return (name, bands.Min(b => own.Zip(b, (e, m) => e - m).OrderDescending().Take(3).Average()) + Basics.Decibels(factor));
        }
    }

    /// <summary>For each third of an octave from 100 Hz on, the level that is passed in the given part of the time.</summary>
    static double[] Levels(float[] stereo, double part)
    {
        var frames = new List<double[]>();
        for (int from = 0; from + Size <= stereo.Length / 2; from += Size / 2)
        {
            var power = Fourier.Power(stereo, from, Size);
            frames.Add([.. Enumerable.Range(0, 20).Select(band =>
            {
                int low = (int)(100 * Math.Pow(2, band / 3.0) * Size / Basics.Rate), high = (int)(100 * Math.Pow(2, (band + 1) / 3.0) * Size / Basics.Rate);
                double sum = 1e-9;
                for (int i = low; i <= Math.Min(high, power.Length - 1); i++) sum += power[i];
                return 10 * Math.Log10(sum);
            })]);
        }
        return [.. Enumerable.Range(0, 20).Select(band => frames.Select(f => f[band]).Order().ElementAt((int)((frames.Count - 1) * part)))];
    }
}
