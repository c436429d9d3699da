using Art;
using Engine;
using Game.Event;
using Game.Event.Message;
using static Game.Event.Message.MessageControl.EventType;

namespace Play;

/// <summary>
/// Lays pictures of scenes on contact sheets, one scene after the other. Pictures are what costs time, so a line gets one only
/// when the stage has changed or somebody speaks for the first time.
/// </summary>
/// <param name="hasAll">Every line gets one.</param>
/// <param name="isClose">They show only the middle of the stage, under the words; windows, banners and poses are left out.</param>
sealed class SceneSheets(string name, bool hasAll, bool isClose) : IDisposable
{
    /// <summary>While the stage plays by itself there is a picture every so many steps, and after each few the gap doubles.</summary>
    const int Interval = 75, Few = 4;

    /// <summary>The foot of the canvas, below the words, is left out.</summary>
    const int Foot = 120;

    /// <summary>The rows of the canvas that a close picture shows.</summary>
    const int CloseTop = 290, CloseHeight = 480;

    const string Fault = "#D02020";

    /// <summary>Captions change their colour from scene to scene.</summary>
    static readonly string[] colours = ["#20509A", "#1E7040"];

    readonly HashSet<int> speakers = [], earlier = [], heard = [];
    FrameSheet sheet = NewSheet(isClose);
    Take? take;
    int scenes, saved, look, line, steps, waited, silent;
    bool isMarked, isTaken;

    public void Begin(Take next)
    {
        earlier.UnionWith(heard);
        heard.Clear();
        if (next.Event != take?.Event)
        {
            earlier.Clear();
            speakers.Clear();
            scenes++;
        }
        (take, line, look) = (next, -1, isClose && earlier.Count > 0 ? look : 0);
    }

    public void Watch(SceneView view, Audience audience)
    {
        if (view.Line != line)
        {
            (line, steps, waited, silent, isTaken) = (view.Line, 0, 0, 0, false);
            heard.Add(line);
            isMarked |= view.Said?.eventState == "scriptEvent";
        }
        if (view.Said is not { } said || view.IsDark || earlier.Contains(line)) return;
        if (isClose && (view.HasWindow || MessageControl.GetEvent(said.eventState).m_eventType is ITEM_GET or DEN or DEN_PIG or DEN_NPC)) return;
        steps++;
        waited = view.Waits ? waited + 1 : 0;
        if (waited == (view.HasWindow ? 2 : 1) * SceneView.Settled && !isTaken)
        {
            isTaken = true;
            bool isReceived = MessageControl.GetEvent(said.eventState).m_eventType is ITEM_GET;
            if (speakers.Add(said.charaID) && !isClose || hasAll || isMarked || isReceived || view.Look != look) Add(view, audience, "");
        }
        else if (waited == 0 && !isTaken && (view.IsSpoken || !view.IsCovered) && steps >= Interval << silent / Few)
        {
            (steps, silent) = (0, silent + 1);
            if (isMarked || said.eventState is "pause" || view.Look != look) Add(view, audience, " …");
            isMarked = said.eventState is "scriptEvent" or "pause";
        }
    }

    void Add(SceneView view, Audience audience, string remark)
    {
        (look, isMarked) = (view.Look, false);
        string way = take!.Keeps ? " keep" : take.Answers is [] ? "" : $" answer {string.Join(' ', take.Answers)}";
        string caption = $"{take.Event}{way}  line {line}{remark}", colour = audience.Misses(line) ? Fault : colours[scenes % 2];
        if (isClose) GameObject.First<QuestTitleAnime>()?.Active = false;
        if (isClose) caption = $"{take.Event} {view.Said!.text.Replace("@@", "")}{remark}";
        Capture.Take(picture =>
        {
            var (top, height) = isClose ? (CloseTop, CloseHeight) : (0, picture.Height - Foot);
            sheet.Add(picture.Pixels[(picture.Width * top * 4)..(picture.Width * (top + height) * 4)], picture.Width, height, caption, colour);
            if (sheet.Room == 0) Save();
        });
    }

    /// <summary>Writes the sheet that has been begun.</summary>
    public void Save()
    {
        if (sheet.Count == 0) return;
        string file = Path.Combine(Directory.CreateDirectory(Options.Out).FullName, $"sheet-{name}-{++saved}.png");
        File.WriteAllBytes(file, sheet.Paint());
        Console.WriteLine($"sheet {file}");
        sheet.Dispose();
        sheet = NewSheet(isClose);
    }

    public void Dispose() => sheet.Dispose();

    static FrameSheet NewSheet(bool isClose) => new(Path.Combine(Content.Roots[^1], "fonts", "medium.ttf"), isClose ? 5 : 7, isClose ? 6 : 4);
}
