using Engine;
using Game.Ui;

namespace Game.Shell;

/// <summary>Asks once whether to download, and closes with the answer.</summary>
public sealed class DownloadConfirmPop : PopBase
{
    [Wired] Label Message;

    public void Show(string message, Action okCallback, Action cancelCallback)
    {
        Message.Text = message;
        On(buttons[0], cancelCallback);
        On(buttons[1], okCallback);
        Open();
    }

    protected override void Closed()
    {
        base.Closed();
        Object.Destroy();
    }

    void On(GameObject button, Action callback) => MyClickManager.Instance.addEventListener(button, _ =>
    {
        Close();
        callback();
    });
}
