namespace Engine.Synthesis;

/// <summary>One note, ready to be played. Times are seconds from the start; Tick and Ticks are the written place and length.</summary>
public readonly record struct Note(
    int Voice, double Start, double End, double Pitch, double Force, bool Joined, int Tick, int Ticks, bool Written);

/// <param name="Key">Half steps by which it lies above C.</param>
public readonly record struct BarMark(string Part, int Number, int Tick, double Start, int Key);

public readonly record struct ChordMark(int Tick, int End, Chord Chord);

/// <summary>A score with its form unrolled: from Loop to End it repeats.</summary>
public sealed record Piece(
    Score Score, Note[] Notes, BarMark[] Bars, ChordMark[] Chords, double Loop, double End, int Ticks, int BarTicks);
