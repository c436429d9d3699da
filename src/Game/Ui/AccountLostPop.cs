using Engine;
using Game.Server;

namespace Game.Ui;

/// <summary>Tells that the server does not know the player, or not yet, and offers a new account, which keeps the save.</summary>
public sealed class AccountLostPop : PopBase
{
    public const int BtnRegister = 2;

    const string Lost = "ユーザーデータが\n見つかりませんでした。\nもう一度登録しますか？\n" + FromZero;
    const string Renewed = "ダイヤや釣りトモのデータが\nこわれていました。\nもう一度登録しますか？\n" + FromZero;
    const string FromZero = "<size=80%>冒険の記録は、そのまま残ります。\nダイヤと釣りトモは、はじめからです。</size>";
    const string NewHere = "このサーバーには、\nまだ登録がありません。\n登録しますか？\n"
        + "<size=80%>冒険の記録は、そのまま残ります。\nダイヤと釣りトモは、前のサーバーに\n残ります。もどれば、また会えます。</size>";

    [Wired] Label message;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        message.Text = !ServerAccessManager.Instance.HasUserHash ? NewHere : BuiltInServer.WasRenewed() ? Renewed : Lost;
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnRegister);
}
