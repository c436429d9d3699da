namespace Game.Battle;

/// <summary>How well a tap hit.</summary>
public enum HitRank { NICE, GREAT, CRITICAL, BAD }
