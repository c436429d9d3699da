namespace Engine.Synthesis;

/// <summary>Reads scores and effects of the content by name.</summary>
public static class SoundLibrary
{
    public const string Music = "bgm", Effects = "se", Drums = "kit";

    public static IReadOnlyList<string> Names(string kind) => Content.Names($"sound/{kind}");

    public static bool Has(string kind, string name) => FileOf(kind, name) is not null;

    public static Piece ReadMusic(string name) => Arranger.Arrange(Score.Read(name + ".txt", Text(Music, name)));

    /// <param name="kind">Drums are written like effects.</param>
    public static Effect ReadEffect(string name, string kind = Effects) => Effect.Read(name + ".txt", Text(kind, name));

    /// <summary>
    /// Null when there is no such file: Has reports that as false, Text throws on it.
    /// </summary>
    static string? FileOf(string kind, string name) => Content.File($"sound/{kind}/{name}.txt");

    static string Text(string kind, string name) =>
        FileOf(kind, name) is { } file ? File.ReadAllText(file) : throw new SoundTextException(name, 0, "no such sound");
}
