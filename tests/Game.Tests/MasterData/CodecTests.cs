/*
 * Pins down the text forms that MyUtil writes and reads for lists, vectors, money and times, along
 * with the clamped sums of CalcUtil and the CSV parser. Each test compares literal inputs with
 * literal results and shares no state with the others. Saves hold these strings, so a change to a
 * writer or a reader must still understand texts written before.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>The texts in which saves keep their lists.</summary>
public class CodecTests
{
    [Fact]
    public void Lists_are_written_in_the_form_that_saves_hold()
    {
        Assert.Equal("", MyUtil.ListToString<int>([]));
        Assert.Equal("1,-2,3", MyUtil.ListToString<int>([1, -2, 3]));
        Assert.Equal("638000000000000000", MyUtil.ListToString<long>([638000000000000000]));
        Assert.Equal("0.1,2.5,100", MyUtil.ListToString<float>([0.1f, 2.5f, 100]));
        // Floats keep seven significant digits, so 12345678 is written as 1.234568E+07 and comes
        // back as 12345680. The exponent form also begins below 0.0001.
        Assert.Equal("3.141593,1.234568E+07,1234567,1E-05,0.0001", MyUtil.ListToString<float>([MathF.PI, 12345678, 1234567, 0.00001f, 0.0001f]));
        Assert.Equal("True,False", MyUtil.ListToString<bool>([true, false]));
        Assert.Equal("a,,c", MyUtil.ListToString<string>(["a", "", "c"]));
        // Tabs part the lists and commas the numbers. An empty list leaves nothing between its
        // tabs, and a null list is written the same way.
        Assert.Equal("1,2\t\t3", MyUtil.ListListToString<int>([[1, 2], [], [3]]));
        Assert.Equal("\t", MyUtil.ListListToString<int>([[], null]));
        Assert.Equal("", MyUtil.ListListToString<int>([[]]));
    }

    [Fact]
    public void Odd_texts_read_as_older_saves_rely_on()
    {
        // An empty list does not survive the round trip: it is written as "" and read as a single
        // zero. Within a list of lists, an empty piece does read as an empty list.
        Assert.Equal([0], MyUtil.StringToList(""));
        Assert.Equal([0, 0], MyUtil.StringToList(","));
        Assert.Equal([1, 0, 3], MyUtil.StringToList("1,,3"));
        Assert.Equal([0f], MyUtil.StringToFloatList(""));
        Assert.Equal([1E-05f, 12345680f], MyUtil.StringToFloatList("1E-05,1.234568E+07"));
        // Spaces and letter case do not matter, and an empty piece counts as false.
        Assert.Equal([true, false, false], MyUtil.StringToBoolList("true, FALSE,"));
        Assert.Equal([""], MyUtil.StringToStringList(""));
        Assert.Equal(["a", "", "c"], MyUtil.StringToStringList("a,,c"));
        Assert.Equal([[1, 2], [], [3]], MyUtil.StringToListList("1,2\t\t3"));
        Assert.Equal([[]], MyUtil.StringToStringListList(""));
        Assert.ThrowsAny<FormatException>(() => MyUtil.StringToList("1,x"));
        // 3000000000 lies above int.MaxValue, 2147483647, and throws instead of wrapping round.
        Assert.Throws<OverflowException>(() => MyUtil.StringToList("3000000000"));
    }

    [Fact]
    public void Vectors_are_kept_column_by_column()
    {
        List<Vector2> two = [new(1, 2), new(3, 4)];
        // All x values come first, then all y values: (1,2) and (3,4) give 1,3 and then 2,4.
        Assert.Equal("1,3,2,4", MyUtil.ListToString(two));
        Assert.Equal(two, MyUtil.StringToVector2List("1,3,2,4"));
        Assert.Equal([Vector2.Zero], MyUtil.StringToVector2List(""));
        Assert.Equal([Vector2.Zero], MyUtil.StringToVector2List("5"));
        // With an odd count the columns overlap: x starts at the first number and y at the second,
        // so the 2 serves as y of the first vector and x of the second.
        Assert.Equal([new(1, 2), new(2, 3)], MyUtil.StringToVector2List("1,2,3"));

        List<List<Vector2>> ponds = [[new(1, 2)], [], [new(3, 4), new(5, 6)]];
        Assert.Equal("1,2\t\t3,5,4,6", MyUtil.ListListToString(ponds));
        Assert.Equal(ponds, MyUtil.StringToVector2ListList("1,2\t\t3,5,4,6"));

        Assert.Empty(MyUtil.StringToVector3ListList(""));
        Assert.Equal("1,4,2,5,3,6", MyUtil.ListListToString((List<List<Vector3>>)[[new(1, 2, 3), new(4, 5, 6)]]));
        Assert.Equal([[new(1, 2, 3), new(4, 5, 6)]], MyUtil.StringToVector3ListList("1,4,2,5,3,6"));
        Assert.Equal("0,-100,0", MyUtil.Vector3ToString(new(0, -100, 0)));
        // Numbers after the third are ignored, while fewer than three give the zero vector.
        Assert.Equal(new(1, 2, 3), MyUtil.StringToVector3("1,2,3,4"));
        Assert.Equal(Vector3.Zero, MyUtil.StringToVector3("1,2"));
    }

    [Fact]
    public void Money_shrinks_to_its_unit()
    {
        // Each letter is a further factor of 1000, from A for 1e3 to Z for 1e78. Digits are cut,
        // not rounded, but a last group of 999 counts up and may carry: 998999 becomes 999000 and
        // then 1.000B, though 999000 itself stays 999.000A. Beyond Z both forms stop at 999.999Z.
        foreach (var (value, three, two) in ((double, string, string)[])
        [
            (0, "0.000A", "0.00A"), (5, "0.005A", "0.00A"), (123, "0.123A", "0.12A"), (999, "1.000A", "1.00A"), (1234, "1.234A", "1.23A"),
            (12345, "12.345A", "12.34A"), (12999, "13.000A", "13.00A"), (999000, "999.000A", "999.00A"), (998999, "1.000B", "1.00B"),
            (999999, "1.000B", "1.00B"), (1234567, "1.234B", "1.23B"), (1e9, "1.000C", "1.00C"), (1e78, "1.000Z", "1.00Z"), (1e81, "999.999Z", "999.999Z"),
        ])
        {
            Assert.Equal(three, MyUtil.getMoneyFormat(value));
            Assert.Equal(two, MyUtil.getMoneyFormatL5(value));
        }
    }

    [Fact]
    public void Numbers_and_times_read_well()
    {
        Assert.Equal("-1,234,567", MyUtil.numberFormat(-1234567));
        Assert.Equal("60:00", MyUtil.MSecToMMSS(3600000));
        // The 999 milliseconds left over are dropped, not rounded up to 1:06.
        Assert.Equal("1:05", MyUtil.MSecToMSS(65999));
        Assert.Equal("Lv１０", MyUtil.HanToZenNum("Lv10"));
        Assert.Equal("\tabc", MyUtil.trim("\tabc \r\n"));
        Assert.Equal("999＋", Pro.FromNumberToStringWithLimit(1000));
        Assert.Equal("12,345", Pro.FromNumberToStringWithLimit(12345, 99999));
        // Exact ties go to the even digit, so 0.25 gives 0.2 and 0.75 gives 0.8. The float 0.35
        // lies just below its tie and gives 0.3.
        Assert.Equal(["0.2cm", "0.8cm", "0.3cm", "12cm"], ((float[])[0.25f, 0.75f, 0.35f, 12]).Select(GAME_DEF.GetSizeUnit));
    }

    [Fact]
    public void Sums_stop_at_the_limits()
    {
        // True means that the sum was cut off at a limit, not that it succeeded. The out value is
        // then that limit.
        Assert.True(CalcUtil.SafeAdd(int.MaxValue, 5, out int sum));
        Assert.Equal(int.MaxValue, sum);
        Assert.False(CalcUtil.SafeAdd(int.MaxValue, -5, out sum));
        Assert.Equal(int.MaxValue - 5, sum);
        Assert.True(CalcUtil.SafeSub(5, int.MinValue, out sum));
        Assert.Equal(int.MaxValue, sum);
        Assert.True(CalcUtil.SafeSub(long.MinValue, 1, out long wide));
        Assert.Equal(long.MinValue, wide);
    }

    /// <summary>
    /// Cells are joined by "|" and rows by " / ". Blank lines and the spaces that open a later row
    /// vanish, but a space at the very start of the text stays. A doubled quote stands for one, and
    /// a final comma adds an empty cell.
    /// </summary>
    [Theory]
    [InlineData("a,\"b,c\",d", "a|b,c|d")]
    [InlineData("a,b\r\n\r\n  c,\"d\"\"\n\"", "a|b / c|d\"\n")]
    [InlineData(" a,", " a|")]
    [InlineData("", "")]
    public void Comma_separated_text_keeps_what_stands_in_quotes(string text, string rows) =>
        Assert.Equal(rows, string.Join(" / ", CSVReader.ParseCSV(text).Select(row => string.Join('|', row))));
}
