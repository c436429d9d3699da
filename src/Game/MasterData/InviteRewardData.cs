namespace Game.MasterData;

/// <param name="id">The number of invited friends that wins it.</param>
/// <param name="name">Shown in place of the item's name and count.</param>
public sealed record InviteRewardParam(int id, int itemID, int num, string name);

public sealed class InviteRewardData() : RowTable<InviteRewardParam>("inviteData", "招待報酬IDが重複してます！！:id = {0}", Begins.AtFilledId)
{
    protected override InviteRewardParam? Read(int id, Row row) =>
        row.Strict(1) == -1 ? null : new(id, row.Strict(2, empty: -1), row.Strict(3, empty: -1), row.Lines(4));

    public InviteRewardParam? GetInviteRewardParam(int id) => Find(id);

    public List<int> GetRewardIDs() => [.. records.Keys];
}
