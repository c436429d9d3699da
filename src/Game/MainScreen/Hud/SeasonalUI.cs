using Engine;

namespace Game.MainScreen;

/// <summary>The button of the season's event, with the time that is left of it.</summary>
public sealed class SeasonalUI : ButtonUI
{
    const int Interval = 60;
    const string Ended = "おわり", Unknown = "--";

    [Wired] Image btnImage;
    [Wired] Label timeText;

    bool initFlag, endFlag;
    DateTime leastTime;
    int timeCount;

    static SeasonalEventData Seasons => GameMasterData.Instance.seasonalEventData;

    protected override void Step()
    {
        if (!initFlag) Init();
        if (timeCount++ % Interval != 0) return;
        var left = leastTime - ServerClock.Now;
        if (left < TimeSpan.Zero) Init();
        timeText.Text = endFlag ? Ended : left < TimeSpan.Zero ? Unknown : left.Days > 0 ? $"あと{left.Days:00}日" : $"{left.Hours:00}:{left.Minutes:00}";
    }

    void Init()
    {
        initFlag = true;
        var state = Seasons.GetCurrentState();
        leastTime = state == SeasonEventState.START ? Seasons.GetCurrentSeasonalData()!.endDate : DateTime.MinValue;
        endFlag = state == SeasonEventState.END;
        if (Seasons.GetSeasonSprite(SeasonSpriteType.QUEST_UI, Seasons.currentEventID) is { } picture) btnImage.Sprite = picture;
    }
}
