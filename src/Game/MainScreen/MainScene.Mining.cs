using Game.Battle;

namespace Game.MainScreen;

// Windows of the mine.
public sealed partial class MainScene
{
    public void MiningStartPopOpen() => Open<MiningStartPop>();

    public void MiningQuitPopOpen() => Open<MiningQuitPop>().SetInitData(_gameManager.caveFloorNum);

    public void MiningHpUpPopOpen(int afterHp, int add) => Open<MiningHpUpPop>().SetInitData(afterHp, add);

    /// <param name="items">How many of each the visit has brought.</param>
    public void MiningResultPopOpen(IReadOnlyDictionary<int, int> items) => Open<MiningResultPop>().SetResultData(_gameManager.caveFloorNum, items);
}
