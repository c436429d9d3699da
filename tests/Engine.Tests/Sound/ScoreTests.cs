/*
 * Checks the text formats for music and effects: a score is read, arranged and compared note by
 * note, and a broken line must throw an error that begins with source name and line number. Score
 * tests put their own lines after a shared head, so their expected line numbers depend on its
 * length. Effect tests put one good line before the bad one.
 */
using Engine.Synthesis;

namespace Engine.Tests;

public sealed class ScoreTests
{
    const string Head = """
        tempo 120
        key G
        voice F flute
        voice U ukulele strings 3
        pattern two x---x---
        part A
        chords | C G7 | Am |

        """;

    [Fact]
    public void Notes_stand_where_the_bars_say_in_the_key_of_the_piece()
    {
        var piece = Arranger.Arrange(Score.Read("test", Head + """
            F | C4 e8. g16 r4 c'4 | ^2 d2 |
            U @two
            form |: A
            """));
        var tune = piece.Notes.Where(n => n.Voice == 0).Select(n => ((int)n.Pitch, n.Tick, n.Ticks));
        // The tied c' begins at the fourth quarter and lasts 1 + 2 quarters, so d2 starts at 6.
        const int q = Arranger.Quarter;
        // G lies five half steps below C; the tie lengthens the last note of the first bar.
        Assert.Equal([(55, 0, q), (71, q, q * 3 / 4), (74, q + q * 3 / 4, q / 4), (79, 3 * q, 3 * q), (69, 6 * q, 2 * q)], tune);
        // Two strokes a bar over two bars, each on three strings.
        Assert.Equal(4 * 3, piece.Notes.Count(n => n.Voice == 1));
        // Eight quarters at tempo 120 last 8 × 0.5 seconds.
        Assert.Equal(4, piece.End, 3);
    }

    [Theory]
    [InlineData("F | C4 C4 | -", "test:8: the bar has 2 quarters, not 4")]
    [InlineData("F | C4 C2 H4 | -", "test:8: cannot read H4")]
    [InlineData("U @three", "test:8: unknown pattern @three")]
    [InlineData("X | C1 | -", "test:8: unknown word X")]
    [InlineData("F | C1 |", "test:8: part A has 2 bars, F only 1")]
    public void A_mistake_names_file_and_line(string line, string message)
    {
        var mistake = Assert.Throws<SoundTextException>(() => Arranger.Arrange(Score.Read("test", $"{Head}{line}\nform A")));
        Assert.StartsWith(message, mistake.Message);
    }

    [Theory]
    [InlineData("sine pitch x vol 9 9 0", "test:2: x is not a number")]
    [InlineData("sine colour 5", "test:2: unknown setting colour")]
    [InlineData("hum pitch 5", "test:2: unknown source hum")]
    [InlineData("play notes lute C4", "test:2: unknown instrument lute")]
    public void A_mistake_in_an_effect_too(string line, string message)
    {
        var mistake = Assert.Throws<SoundTextException>(() => Effect.Read("test", $"level -3\n{line}"));
        Assert.StartsWith(message, mistake.Message);
    }
}
