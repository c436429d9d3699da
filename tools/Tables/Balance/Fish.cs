using System.Globalization;

namespace Tables.Balance;

/// <summary>What a fight needs to know of a fish. <c>Gauge</c> is how much it narrows the gauge; from 100 on there is no CRITICAL.</summary>
sealed record Fish(int Id, string Book, int Level, double Hp, int Exp, int Sell, int Rank, double Gauge, double Weight, int[] Spots, int Picture)
{
    public static Fish Read(Row row)
    {
        double power = Number(row["power"]), gauge = power * 1.15;
        string[] when = row["when"].Split(' ');
        return new Fish(row.Number("id"), row["book"], row.Number("lv"), row.Number("hp"), row.Number("exp"), row.Number("sell"), row.Number("rank"),
            power < 100 && gauge >= 100 ? 99 : gauge, Number(row["weight"]),
            row["spots"].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray(),
            when is [_, "picture", var picture] ? int.Parse(picture) : row.Number("id"));
    }

    static double Number(string cell) => double.TryParse(cell, CultureInfo.InvariantCulture, out double number) ? number : 0;
}
