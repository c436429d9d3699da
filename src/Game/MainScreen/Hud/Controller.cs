using System.Numerics;
using Engine;
using Game.Save;
using Game.World;
using static Game.World.MyInput;

namespace Game.MainScreen;

/// <summary>Shows how the player drags: a ring where the touch began, and a knob that leans to where it is now. It moves nobody.</summary>
public sealed class Controller : Component
{
    const float MAX_DISTANCE = 70;
    const int NoPad = 0, Fixed = 1;

    /// <summary>Touches count from the lower left corner, the canvas from its middle.</summary>
    static readonly Vector2 middle = new(320, 560);

    [Wired] Image m_base, m_center;

    GameManager m_gameManager = null!;
    Vector2 m_defultPos;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        m_defultPos = Object.Local;
    }

    public void _update()
    {
        int mode = UserData.Instance.systemData.GetControllerState();
        bool isTouched = state != TouchState.None && !isTouchGUI;
        bool isFree = mode != NoPad && !m_gameManager.IsEvent;
        if (mode == Fixed)
        {
            Show(isFree);
            Object.Local = m_defultPos;
            if (isFree && isTouched) PlaceKnob();
            return;
        }
        Show(isFree && isTouched && !isKeys && state is not (TouchState.Ended or TouchState.Canceled));
        if (!m_base.Active) return;
        Object.Local = startPos - middle;
        PlaceKnob();
    }

    void Show(bool flag) => m_base.Active = m_center.Active = flag;

    void PlaceKnob()
    {
        var way = pos - startPos;
        float length = way.Length();
        m_center.Object.Local = length > MAX_DISTANCE ? way * (MAX_DISTANCE / length) : way;
    }
}
