using Engine;

namespace Game.Shell;

public enum MouseEventType { MOUSE_DOWN = 1, MOUSE_UP, MOUSE_MOVE, MOUSE_OVER, MOUSE_OUT, CLICK }

/// <summary>What a touch tells those who listen: canvas units from the centre, and the object that listens.</summary>
public sealed record MouseEvent(float x, float y, GameObject target);
