using Engine;

namespace Game.Ui;

/// <summary>Tells that the server no longer knows the player, and offers a new account, which keeps the save.</summary>
public sealed class AccountLostPop : PopBase
{
    public const int BtnRegister = 2;

    const string Renewed = "ダイヤや釣りトモのデータが\nこわれていました。\nもう一度登録しますか？\n<size=80%>冒険の記録は、そのまま残ります。</size>";

    [Wired] Label message;

    protected override void Init()
    {
        SetButtons(BtnClose, BtnRegister);
        if (Server.BuiltInServer.WasRenewed()) message.Text = Renewed;
    }
}
