/*
 * Checks what a new player starts with, as read back after Reopen without a call to User.Save.
 * Item ids and counts lie in two parallel lists, which are paired by position.
 */
using Game.Save;

namespace Game.Tests.Save;

public sealed class NewSaveTests : PlayerSave
{
    [Fact]
    public void A_new_player_has_a_name_health_and_things_to_begin_with()
    {
        Reopen();
        var main = MySqlLiteManager.so.data;
        Assert.Equal("つり太郎", main["SystemState.PlayerName"]);
        Assert.Equal(150, main["MainState.Hp"]);
        Assert.Equal(1, main["initFlg"]);
        var items = MyUtil.StringToList(MySqlLiteManager.so_item.data.Get("ItemState.ID", ""))
            .Zip(MyUtil.StringToList(MySqlLiteManager.so_item.data.Get("ItemState.Count", ""))).ToDictionary();
        Assert.Equal((2, 1, 10), (items[20001], items[31002], items[10001]));
    }
}
