using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Game.Save;

/// <summary>
/// The check sum over all rows of a save file. It finds what SQLite cannot: a disk that has changed something inside a text.
/// It stands in the file's header, in the field for a user's version, and beside it the number of the transaction that wrote it. SQLite
/// counts these in the header too. So a save from before there were sums, or one that such an edition has written to since, is not doubted.
/// </summary>
sealed class CheckSum(string path)
{
    /// <summary>Places in the header of an SQLite file. The number of transactions stands there twice.</summary>
    const int HeaderLength = 100, CountAt = 24, SumAt = 60, SummedAt = 68, SecondCountAt = 92;

    readonly Dictionary<(string Table, string Key), uint> rows = [], changed = [];

    /// <summary>The sum of <see cref="rows"/>, and after which transaction the file held them; null: they are not known.</summary>
    uint sum;
    uint? count;

    /// <summary>Whether the file holds what was last written to it; null when it has no sum.</summary>
    public bool? Fits(Func<IEnumerable<(string, SaveRow)>> readAll)
    {
        Prepare(readAll);
        return ReadHeader() is { IsSummed: true } header ? header.Sum == sum : null;
    }

    /// <summary>Gets to know the rows, unless they are known. Called between transactions: to close the file's second handle would end its lock.</summary>
    public void Prepare(Func<IEnumerable<(string Table, SaveRow Row)>> readAll)
    {
        changed.Clear();
        var now = ReadHeader()?.Count;
        if (now == count) return;
        rows.Clear();
        foreach (var (table, row) in readAll()) rows[(table, row.Key)] = Of(table, row);
        sum = rows.Values.Aggregate(0u, (all, one) => all + one);
        count = ReadHeader()?.Count;
    }

    /// <summary>Notes that the running transaction writes a row.</summary>
    public void Put(string table, SaveRow row) => changed[(table, row.Key)] = Of(table, row);

    public void Delete(string table, string key) => changed[(table, key)] = 0;

    /// <summary>The statement that writes the new sum, as the last one of a transaction; null where there is no file.</summary>
    public string? Statement() => count is { } now ? $"PRAGMA user_version = {(int)NewSum()}; PRAGMA application_id = {(int)(now + 1)}" : null;

    /// <summary>The transaction has come to its end.</summary>
    public void Commit()
    {
        sum = NewSum();
        foreach (var (row, part) in changed) rows[row] = part;
        count++;
    }

    uint NewSum() => changed.Aggregate(sum, (all, row) => all + row.Value - rows.GetValueOrDefault(row.Key));

    (uint Count, uint Sum, bool IsSummed)? ReadHeader()
    {
        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
            Span<byte> header = stackalloc byte[HeaderLength];
            header.Clear();
            file.ReadAtLeast(header, HeaderLength, throwOnEndOfStream: false);
            uint count = Number(header, CountAt), summed = Number(header, SummedAt);
            return (count, Number(header, SumAt), summed != 0 && (summed == count || summed == Number(header, SecondCountAt)));
        }
        catch (Exception e) when (SaveRestore.IsFileTrouble(e)) { return null; }

        static uint Number(ReadOnlySpan<byte> header, int at) => BinaryPrimitives.ReadUInt32BigEndian(header[at..]);
    }

    /// <summary>A row's part of the sum, made of the bytes that SQLite stores.</summary>
    static uint Of(string table, SaveRow row)
    {
        uint part = 0;
        foreach (string text in (ReadOnlySpan<string>)[table, row.Key, row.Type, row.Value ?? ""])
        {
            byte[] buffer = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(text.Length));
            var bytes = buffer.AsSpan(0, Encoding.UTF8.GetBytes(text, buffer));
            foreach (ulong word in MemoryMarshal.Cast<byte, ulong>(bytes)) part = BitOperations.Crc32C(part, word);
            foreach (byte last in bytes[(bytes.Length & ~7)..]) part = BitOperations.Crc32C(part, last);
            part = BitOperations.Crc32C(part, (uint)bytes.Length);
            ArrayPool<byte>.Shared.Return(buffer);
        }
        return part;
    }
}
