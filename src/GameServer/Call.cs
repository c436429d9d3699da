using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace GameServer;

/// <summary>One request of a player. Its body is read only when the server knows who sends it.</summary>
sealed class Call(string script, string query, IQueryCollection values)
{
    public string Script => script;

    /// <summary>The whole query. A retry repeats it to the letter, a new request never does.</summary>
    public string Query => query;

    public byte[] Body { get; set; } = [];

    public IFormCollection? Fields { get; set; }

    /// <summary>The account that made the request; 0 where a script is open to everybody.</summary>
    public long Account { get; set; }

    public string Text(string name) => Find(name) ?? throw new Refusal(Code.BadParameters);

    public string? Find(string name) => values.TryGetValue(name, out var value) ? value.ToString() : null;

    public string Form(string name) => Fields?[name].ToString() ?? "";

    public int Number(string name) => (int)Number(name, int.MaxValue);

    public long Number(string name, long most) =>
        long.TryParse(Text(name), NumberStyles.None, CultureInfo.InvariantCulture, out long number) && number <= most
            ? number
            : throw new Refusal(Code.BadParameters);
}

/// <summary>Ends a request without any effect and tells the player's game why.</summary>
sealed class Refusal(string code) : Exception(code)
{
    public string Code { get; } = code;
}

/// <summary>The JSON object that goes back: "result" first, then whatever the script adds.</summary>
sealed class Answer : Dictionary<string, object?>
{
    public Answer(string code = Code.Ok) => this["result"] = code;

    /// <summary>Bytes that are sent back instead of JSON, when set.</summary>
    public byte[]? File { get; init; }
}

/// <summary>JSON that was checked when it came in and goes out as it stands.</summary>
[JsonConverter(typeof(AsItStands))]
readonly record struct Document(string Json)
{
    sealed class AsItStands : JsonConverter<Document>
    {
        public override Document Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, Document value, JsonSerializerOptions options) =>
            writer.WriteRawValue(value.Json, skipInputValidation: true);
    }
}
