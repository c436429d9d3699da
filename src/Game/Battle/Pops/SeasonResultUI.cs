using Engine;
using Game.Save;

namespace Game.Battle;

/// <summary>What a catch is worth in the season's event, and what the season's rods add.</summary>
public sealed class SeasonResultUI : Component
{
    [Wired] Label casualPoint, addPoint;
    [Wired] Image pointImage;

    public void StartAnim(int id)
    {
        var data = GameMasterData.Instance;
        int points = data.SeasonalFishData.GetSeasonalFishPoint(id), more = (int)(UserData.Instance.GetPointBonus() * points - points);
        (casualPoint.Text, addPoint.Text, addPoint.Active) = ($"＋{points:#,0}pt", $"＋{more:#,0}pt", more > 0);
        pointImage.Sprite = data.seasonalEventData.GetSeasonSprite(SeasonSpriteType.POINT, data.seasonalEventData.currentEventID);
    }
}
