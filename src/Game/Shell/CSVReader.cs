using System.Text;

namespace Game.Shell;

public static class CSVReader
{
    /// <summary>
    /// Rows of fields with "," between them. A field may stand in quotes, which keep commas and line breaks; two quotes in it are one.
    /// Blank lines and white space at the start of a line are skipped, but for the first.
    /// </summary>
    public static List<List<string>> ParseCSV(string src)
    {
        List<List<string>> rows = [];
        List<string> row = [];
        StringBuilder field = new();
        bool isQuoted = false, isBetweenRows = src == "";

        for (int i = 0; i < src.Length; i++)
        {
            char c = src[i];
            char next = i + 1 < src.Length ? src[i + 1] : default;
            if (isBetweenRows && char.IsWhiteSpace(c)) continue;
            isBetweenRows = false;

            if (c == '"' && isQuoted && next == '"')
            {
                field.Append(c);
                i++;
            }
            else if (c == '"') isQuoted = !isQuoted;
            else if (isQuoted) field.Append(c);
            else if (c == ',') EndField();
            else if (c is '\r' or '\n') EndRow();
            else field.Append(c);
        }
        if (!isBetweenRows) EndRow();
        return rows;

        void EndField()
        {
            row.Add(field.ToString());
            field.Clear();
        }

        void EndRow()
        {
            EndField();
            rows.Add(row);
            row = [];
            isBetweenRows = true;
        }
    }
}
