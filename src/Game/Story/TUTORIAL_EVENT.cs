using Engine;
using Game.Event;

namespace Game.Story;

/// <summary>For events that only explain something: it stages nothing, and tells the log when they begin and end.</summary>
public sealed class TUTORIAL_EVENT : Stage
{
    protected override void OnStart(int eventID) => Log.Debug("チュートリアルスタート！");

    protected override void OnEnd(int eventID) => Log.Debug("チュートリアル終わり！");
}
