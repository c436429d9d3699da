using System.Numerics;
using Engine;
using Game.Popups.ItemsMap;
using Game.Ui;
using Game.World;

namespace Game.MainScreen;

// The map of the world.
public sealed partial class MainScene
{
    public void MapPopOpen() => pops.Get<MapPop>().Open(_gameManager);

    /// <summary>Jumps to the chosen place, and closes the map with the windows that it was opened from.</summary>
    internal void JumpFromMap(MapJumpPop question)
    {
        if (_gameManager.IsEvent) return;
        if (_gameManager.IsLimitation || _gameManager.IsMining)         // the mine is left by its own way, which hands out the finds
        {
            question.Close();
            pops.Get<MapPop>().Close();
            Refuse(ERROR_TYPE.Limitation);
            return;
        }
        Sound.playSE(GAME_DEF.SE_22_JUMP);
        pops.CloseAll();
        Run(StartWarpFromMap(question.areaPos));
    }

    internal IEnumerator<Wait> StartWarpFromMap(Vector2 to)
    {
        User.achieveData.AddAchieveCount(AchieveType.MAP_JUMP, 1);
        yield return _gameManager.Run(_gameManager.StartWarp(to, OutsideArea.OUTSIDE_AREA_ID, Direction.DOWN));
        UpdateMinimapIcon();
    }
}
