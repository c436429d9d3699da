using System.Buffers.Binary;
using System.Text;

namespace Game.Save;

/// <summary>
/// Reads one value in Action Message Format 3. Objects, tables and arrays become dictionaries, an array's keys being its places.
/// </summary>
sealed class AmfReader(byte[] bytes)
{
    const int Deepest = 64;

    readonly List<string> strings = [];
    readonly List<object?> objects = [];
    readonly List<Traits> traits = [];
    int at, depth;

    sealed record Traits(bool IsDynamic, string[] Members);

    public object? Read()
    {
        if (++depth > Deepest) throw new InvalidDataException("too many values inside each other");
        object? value = Next(1)[0] switch
        {
            0x00 or 0x01 => null,
            0x02 => false,
            0x03 => true,
            0x04 => ReadNumber() << 3 >> 3,     // 29 bits with a sign
            0x05 => ReadDouble(),
            0x06 => ReadText(),
            0x08 => Reference(_ => DateTime.UnixEpoch.AddMilliseconds(ReadDouble())),
            0x09 => Reference(ReadArray),
            0x0A => Reference(ReadObject),
            var marker => throw new InvalidDataException($"unknown value {marker:X2} at {at - 1}"),
        };
        depth--;
        return value;
    }

    ReadOnlySpan<byte> Next(int count)
    {
        if (count > bytes.Length - at) throw new InvalidDataException("the file ends within a value");
        at += count;
        return bytes.AsSpan(at - count, count);
    }

    double ReadDouble() => BinaryPrimitives.ReadDoubleBigEndian(Next(8));

    /// <summary>One to four bytes: seven bits each while the first bit is set, all eight of the fourth.</summary>
    int ReadNumber()
    {
        int number = 0;
        for (int n = 0; n < 3; n++)
        {
            byte part = Next(1)[0];
            number = number << 7 | part & 0x7F;
            if (part < 0x80) return number;
        }
        return number << 8 | Next(1)[0];
    }

    string ReadText()
    {
        int head = ReadNumber();
        if ((head & 1) == 0) return Earlier(strings, head >> 1);
        string text = Encoding.UTF8.GetString(Next(head >> 1));
        if (text != "") strings.Add(text);
        return text;
    }

    /// <summary>A value that came before is only named by its number.</summary>
    object? Reference(Func<int, object?> read)
    {
        int head = ReadNumber();
        if ((head & 1) == 0) return Earlier(objects, head >> 1);
        int place = objects.Count;
        objects.Add(null);
        return objects[place] = read(head >> 1);
    }

    static T Earlier<T>(List<T> known, int index) => index < known.Count ? known[index] : throw new InvalidDataException($"no earlier value {index}");

    Dictionary<string, object?> ReadArray(int count)
    {
        var result = ReadEntries([]);
        for (int n = 0; n < count; n++) result[$"{n}"] = Read();
        return result;
    }

    Dictionary<string, object?> ReadObject(int head)
    {
        var kind = (head & 1) == 0 ? Earlier(traits, head >> 1) : ReadTraits(head >> 1);
        Dictionary<string, object?> result = [];
        foreach (string member in kind.Members) result[member] = Read();
        return kind.IsDynamic ? ReadEntries(result) : result;
    }

    Traits ReadTraits(int head)
    {
        if ((head & 1) != 0) throw new InvalidDataException("an object in a form of its own");
        ReadText();     // the name of its class
        var members = new List<string>();
        for (int n = head >> 2; n > 0; n--) members.Add(ReadText());
        traits.Add(new((head & 2) != 0, [.. members]));
        return traits[^1];
    }

    /// <summary>Names and values up to an empty name.</summary>
    Dictionary<string, object?> ReadEntries(Dictionary<string, object?> result)
    {
        while (ReadText() is { Length: > 0 } name) result[name] = Read();
        return result;
    }
}
