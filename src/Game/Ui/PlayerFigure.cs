using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>The player, seen from the front, in windows and pictures.</summary>
public sealed class PlayerFigure : Component
{
    const float JumpHeight = 26, JumpSeconds = 0.32f, WaveSeconds = 0.22f;
    const int Waves = 3;

    [Wired] Image figure;

    Tween? greeting;
    int worn;

    public void Wear(int skin)
    {
        worn = skin;
        greeting?.Complete();
        figure.Sprite = UserData.Instance.systemData.GetBodySkinFrontSprite(skin);
    }

    /// <summary>Jumps and waves.</summary>
    public void Greet()
    {
        greeting?.Complete();
        var all = new Sequence(this).Append(figure.Hop(JumpHeight, JumpSeconds));
        for (int i = 0; i < Waves; i++)
        {
            all.Call(() => figure.Sprite = Content.Sprite($"{worn}h")).Pause(WaveSeconds);
            all.Call(() => figure.Sprite = Content.Sprite($"{worn}g")).Pause(WaveSeconds);
        }
        greeting = all.Finally(() => figure.Sprite = Content.Sprite($"{worn}g"));
    }

    protected override void Awake() => Wear(UserData.Instance.systemData.GetBodySkinID());
}
