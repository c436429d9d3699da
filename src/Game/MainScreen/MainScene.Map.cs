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

    /// <summary>Opens the map at the place where a quest goes on, if it has one.</summary>
    internal void ShowOnMap(QuestParam quest)
    {
        if (MapPlaces.Quests(_gameManager, size: 0).Any(place => place.Quest == quest))
        {
            MapPopOpen();
            pops.Get<MapPop>().ShowQuest(quest);
        }
        else PassingNote.Show("決まった行き先は、ありません。\n気ままに、すすめましょう。");
    }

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
