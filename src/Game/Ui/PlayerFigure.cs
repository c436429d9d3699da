using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>The player, seen from the front, in windows and pictures.</summary>
public sealed class PlayerFigure : Component
{
    const float JumpHeight = 26, JumpSeconds = 0.32f, WaveSeconds = 0.22f;
    const int Waves = 3;

    /// <summary>Indices of two poses among the pictures of an outfit.</summary>
    const int Standing = 6, Waving = 7;

    [Wired] Image figure;

    Tween? greeting;
    int worn;

    public void Wear(int skin)
    {
        greeting?.Complete();
        worn = skin;
        figure.Sprite = UserData.Instance.systemData.GetBodySkinFrontSprite(skin);
    }

    /// <summary>Jumps and waves.</summary>
    public void Greet()
    {
        greeting?.Complete();
        var poses = UserData.Instance.systemData.GetBodySkinSpriteList(worn);
        var all = new Sequence(this).Append(figure.Hop(JumpHeight, JumpSeconds));
        for (int i = 0; i < Waves; i++)
        {
            all.Call(() => figure.Sprite = poses[Waving]).Pause(WaveSeconds);
            all.Call(() => figure.Sprite = poses[Standing]).Pause(WaveSeconds);
        }
        greeting = all.Finally(() => figure.Sprite = poses[Standing]);
    }

    protected override void Awake() => Wear(UserData.Instance.systemData.GetBodySkinID());
}
