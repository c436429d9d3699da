namespace Engine;

/// <summary>Small keyframe timelines that a layout gives an object: places, pictures, calls.</summary>
public sealed class Clip : Component
{
    /// <summary>May change while it plays; 0 freezes.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Plays whenever it is shown.</summary>
    public bool Auto { get; set; }

    public bool IsPlaying => throw new NotImplementedException();

    public void Play(string? name = null, float from = 0) => throw new NotImplementedException();

    /// <summary>Stays as it stands.</summary>
    public void Stop() => throw new NotImplementedException();

    public void ShowFirst() => throw new NotImplementedException();

    /// <summary>Without the calls between.</summary>
    public void ShowLast() => throw new NotImplementedException();

    internal static void AdvanceAll() { }
}
