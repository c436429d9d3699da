using Engine;
using Game.Ui;

namespace Game.Popups.GachaShop;

/// <summary>A list that is told its entries, and how a row shows one of them.</summary>
public sealed class PrizeList : MyInfiniteScroller
{
    Action<GameObject, int> fill = (_, _) => { };

    public void Show<TRow, TEntry>(IReadOnlyList<TEntry> entries, Action<TRow, TEntry> show) where TRow : Component
    {
        fill = (row, index) => show(row.Get<TRow>()!, entries[index]);
        Reset(entries.Count, toTop: true);
    }

    public void Show(IEnumerable<GachaItemParam> prizes) => Show([.. prizes], (Prize row, GachaItemParam prize) => row.Show(prize.id));

    protected override void Fill(GameObject row, int index)
    {
        row.Active = index < Count;
        if (row.Active) fill(row, index);
    }
}
