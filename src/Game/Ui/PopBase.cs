using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>
/// A window. It rises when it opens and sinks when it closes, and its buttons react only in between. A press does no
/// more than set <see cref="onButtonFlag"/>: the scene looks at it in its own step and acts (see <see cref="Pops"/>).
/// </summary>
public abstract class PopBase : Component
{
    /// <summary>The number of the button that closes a window; in nearly all it is the first.</summary>
    public const int BtnClose = 1;

    protected const float OPEN_TIME = 0.25f;
    protected const float CLOSE_TIME = 0.25f;
    /// <summary>Part of the opening in which the frame rises; in the rest it settles.</summary>
    const float MOVETIME_RATIO = 0.9f;

    /// <summary>The panel that dims the scene behind the window.</summary>
    [Wired] protected GameObject? bg;
    /// <summary>The window itself.</summary>
    [Wired] protected GameObject? frame;
    [Wired] protected List<GameObject> buttons = [];

    /// <summary>The screen's buttons around the open window can still be touched.</summary>
    protected bool touchHeaderFlag;
    /// <summary>How far below its place the frame begins to open.</summary>
    protected float repositionY = 50;
    /// <summary>How far the frame overshoots its place when it opens.</summary>
    protected float expositionY = 10;

    /// <summary>Number of the button that was pressed; 0: none.</summary>
    public int onButtonFlag;
    /// <summary>The row to which the pressed button belongs.</summary>
    public int onButtonNo;

    Vector2 defFramePos;
    Tween? bgSequence, frameSequence;
    Action? popWillCloseCallback, popDidCloseCallback;
    IPopOwner? countedBy;
    bool takesPresses, isClosing;

    /// <summary>Another window lies over this one and dims it.</summary>
    public bool IsCovered
    {
        get
        {
            var all = Object.Parent?.Children ?? [];
            for (int i = Object.Index + 1; i < all.Count; i++)
                if (all[i].Active && all[i].Get<PopBase>() is { bg: not null, isClosing: false }) return true;
            return false;
        }
    }

    public void Open() => Open(null, null);

    /// <param name="willCloseCallback">When it begins to close.</param>
    /// <param name="didCloseCallback">When it has closed: another window may open at once.</param>
    public virtual void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        (popWillCloseCallback, popDidCloseCallback) = (willCloseCallback, didCloseCallback);
        if (countedBy is null) CountIn();
        PassingNote.MakeWay();
        Object.Index = int.MaxValue;            // in front of those that are open already
        (Active, isClosing) = (true, false);
        SetButtonFlag(false);
        OpenAnim();
    }

    public virtual void Close()
    {
        isClosing = true;
        SetButtonFlag(false);
        popWillCloseCallback?.Invoke();
        CloseAnim();
    }

    /// <summary>Presses a button in one of the window's rows. Like the others, it does nothing while the window opens or closes.</summary>
    public void PressRow(int button, int row)
    {
        if (takesPresses) (onButtonFlag, onButtonNo) = (button, row);
    }

    /// <summary>Called once, when the window is built: it has all its parts, and has not been shown yet.</summary>
    protected virtual void Init()
    {
        if (buttons.Count > 0) SetButtons(BtnClose);
    }

    protected virtual void Opened() => SetButtonFlag(true);

    protected virtual void Closed()
    {
        Active = false;
        CountOut();
        popDidCloseCallback?.Invoke();
    }

    /// <summary>Gives the buttons their numbers, in the order in which the layout lists them.</summary>
    protected void SetButtons(params ReadOnlySpan<int> flags)
    {
        if (flags.Length > buttons.Count) Log.Error($"{GetType().Name}: number {flags[buttons.Count]} has no button, its layout lists {buttons.Count}");
        for (int i = 0; i < flags.Length && i < buttons.Count; i++)
        {
            int flag = flags[i];
            MyClickManager.Instance.addEventListener(buttons[i], _ => onButtonFlag = flag);
        }
    }

    /// <summary>Adds one more button, behind those that the layout lists.</summary>
    protected void Join(GameObject button, int flag)
    {
        buttons.Add(button);
        MyClickManager.Instance.addEventListener(button, _ => onButtonFlag = flag);
    }

    protected void SetButtonFlag(bool flag)
    {
        takesPresses = flag;
        foreach (var button in buttons) MyClickManager.Instance.SetMouseEnable(button, flag);
    }

    protected sealed override void Awake()
    {
        bg?.GetOrAdd<Group>();
        frame?.GetOrAdd<Group>();
        defFramePos = frame?.Anchored ?? default;
        Init();
    }

    protected override void OnDestroy()
    {
        (popWillCloseCallback, popDidCloseCallback) = (null, null);
        CountOut();
    }

    protected virtual void OpenAnim()
    {
        EndAnim();
        if (bg is not null)
        {
            bg.Get<Group>()!.Alpha = 0;
            bgSequence = bg.FadeTo(1, OPEN_TIME);
        }
        if (frame is not null)
        {
            frame.Get<Group>()!.Alpha = 0;
            frame.Anchored = defFramePos - new Vector2(0, repositionY);
            frameSequence = new Sequence(this)
                .Append(frame.MoveYBy(repositionY + expositionY, OPEN_TIME * MOVETIME_RATIO))
                .Append(frame.MoveYBy(-expositionY, OPEN_TIME * (1 - MOVETIME_RATIO)))
                .Insert(0, frame.FadeTo(1, OPEN_TIME));
        }
        AtEnd(Opened);
    }

    protected virtual void CloseAnim()
    {
        EndAnim();
        bgSequence = bg?.FadeTo(0, CLOSE_TIME);
        if (frame is not null)
        {
            frameSequence = new Sequence(this)
                .Append(frame.FadeTo(0, CLOSE_TIME))
                .Join(frame.MoveYBy(-repositionY, CLOSE_TIME))
                .Call(() => frame.Anchored = defFramePos);
        }
        AtEnd(Closed);
    }

    /// <summary>Shade and frame stand opaque in their places, for a window that comes in another way.</summary>
    protected void StandOpaque()
    {
        EndAnim();
        bg?.Get<Group>()!.Alpha = 1;
        frame?.Get<Group>()!.Alpha = 1;
    }

    /// <summary>Ends the running animation without its callback, which would lock or unlock the buttons the wrong way round.</summary>
    void EndAnim()
    {
        bgSequence?.Complete();
        frameSequence?.Complete();
        (bgSequence, frameSequence) = (null, null);
    }

    void AtEnd(Action call)
    {
        if ((bgSequence ?? frameSequence) is { } last) last.OnEnd(call);
        else call();
    }

    void CountIn()
    {
        countedBy = SceneController.Instance.currentScene as IPopOwner;
        Count(+1);
    }

    void CountOut()
    {
        Count(-1);
        countedBy = null;
    }

    void Count(int by)
    {
        if (countedBy is not { } owner) return;
        if (!touchHeaderFlag) owner.uiBlockFlag += by;
        owner.popUpFlag += by;
    }
}
