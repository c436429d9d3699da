using Engine;

namespace Game.Server;

/// <summary>An upload that waits until nobody has asked for it for a while, so that many changes make one.</summary>
/// <param name="send">Starts the upload and calls back when it has ended, well or not.</param>
sealed class DeferredUpload(float quietSeconds, Action<Action> send)
{
    bool isSending;
    double lastAsked;

    /// <summary>An upload has not reached the server yet.</summary>
    public bool IsNeeded { get; private set; }

    public void Ask()
    {
        IsNeeded = true;
        lastAsked = Clock.Now;
    }

    /// <summary>Sends when it is time; forced, whatever is wanted goes at once.</summary>
    public void Check(bool force = false)
    {
        if (!IsNeeded || isSending || !force && Clock.Now - lastAsked < quietSeconds) return;
        isSending = true;
        try { send(End); }
        catch
        {
            End();      // or the same failure would come in every step
            throw;
        }
    }

    void End() => IsNeeded = isSending = false;
}
