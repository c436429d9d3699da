namespace Game.Shell;

/// <summary>The "new" badge of a thing. READY: the player has not seen it.</summary>
public enum NOTICE_FLAG { INIT = -1, NONE, READY, COMP }
