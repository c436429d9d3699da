namespace Engine.Synthesis;

/// <summary>A mistake in a score or an effect, with the place where it stands.</summary>
public sealed class SoundTextException(string file, int line, string message)
    : Exception($"{file}:{line}: {message}");
