/*
 * Builds a particle effect for each kind of weather and switches between them. ChangeWeather goes
 * one of two ways: a fade lets the story replace the wanted type and blends over from the present
 * one, while a cut takes the type as given and stops the other kinds at once. Both then ask saved
 * event states and the running season whether the type may play. InitWeather must run first, as it
 * fills the table that the rest looks up.
 */
using Game.Save;
using Game.World;
using static Game.MasterData.AreaData.WeatherType;
using static Game.Save.UserEventData;
using WeatherType = Game.MasterData.AreaData.WeatherType;

namespace Game.Event;

/// <summary>The weather. The story redirects it, and holds some kinds back until their time.</summary>
public sealed partial class DirectionManager
{
    const int StormBegins = 17401, StormEnds = 17505, NightBegins = 16601, NightEnds = 16702, LastStand = 17207, FogMayFall = 16202, FogLifts = 17008;

    /// <summary>The weathers by their type.</summary>
    readonly OrderedDictionary<WeatherType, WeatherParticle> weatherParticles = [];

    /// <summary>
    /// The type set last, after any redirection; it is recorded even when that weather was held
    /// back and nothing plays.
    /// </summary>
    WeatherType m_weatherType = NONE;

    /// <param name="fade">0: at once.</param>
    /// <param name="enforceFlag">A season's weather comes also before its event.</param>
    public void ChangeWeather(WeatherType type, float fade, bool enforceFlag)
    {
        if (fade > 0) FadeWeather(Redirected(type), fade, enforceFlag);
        else CutWeather(type, enforceFlag);
    }

    /// <summary>Multiplies the drops or flakes of the present weather, until it stops.</summary>
    public void SetWeatherParticleRate(float rate) => weatherParticles.GetValueOrDefault(m_weatherType)?.SetRate(rate);

    /// <summary>
    /// Needs m_gameManager to be set already, because the effects are built on its Sky.
    /// </summary>
    void InitWeather()
    {
        foreach (var (type, look) in WeatherLooks.All) weatherParticles[type] = look.Build(type, m_gameManager.Sky);
        foreach (var weather in weatherParticles.Values) weather.Init();
    }

    /// <summary>The weather that really shows: some parts of the story have their own outdoors.</summary>
    WeatherType Redirected(WeatherType type)
    {
        bool isOutside = m_gameManager.IsOutSide;
        // Tested first, so outdoors the night wins over the storm and over whatever was asked for.
        if (isOutside && State(NightBegins) >= EventState.START && !IsDone(NightEnds)) return MAIN_NIGHT;
        // With 17401 done and 17505 not, SNOW turns into BLIZZARD, and RAIN-like or foggy types,
        // even NONE, into STORM; indoors the type stays.
        if (isOutside && IsDone(StormBegins) && !IsDone(StormEnds)) type = type is SNOW or BLIZZARD ? BLIZZARD : STORM;
        return type == DEEPFOG && IsDone(FogLifts) ? FOG : type;
    }

    void FadeWeather(WeatherType type, float fade, bool enforceFlag)
    {
        if (type == m_weatherType) return;
        var (old, next) = (weatherParticles.GetValueOrDefault(m_weatherType), weatherParticles.GetValueOrDefault(type));
        // A type without an entry in the table gives null, so the old weather just stops instead
        // of taking on the next one's colour.
        if (next is not null) old?.StopColor(fade, next.GetBaseColor());
        else old?.Stop(fade);
        m_weatherType = type;
        // Stricter than a cut: the night's first event must be complete here, while a cut accepts
        // it once started.
        bool mayPlay = type < SEASON_MIN || IsInSeason(type, enforceFlag)
            || type == MAIN_NIGHT && IsDone(NightBegins) && !IsDone(NightEnds)
            || type == DEEPFOG && !IsDone(FogLifts);
        if (mayPlay) next?.Play(fade, alphaChangeFlg: old is not null);
    }

    void CutWeather(WeatherType type, bool enforceFlag)
    {
        bool mayPlay = type < SEASON_MIN || IsInSeason(type, enforceFlag)
            || type == MAIN_NIGHT && State(NightBegins) >= EventState.START && !IsDone(NightEnds)
            || type == ENDING_3RD && State(LastStand) == EventState.START
            || type == DEEPFOG && IsDone(FogMayFall) && !IsDone(FogLifts);
        // Goes through the whole table, not just the present type, so effects still fading out
        // from an earlier change end too.
        foreach (var (kind, weather) in weatherParticles)
        {
            if (kind != type) weather.Stop(0);
            else if (mayPlay) weather.Play(0, alphaChangeFlg: false);
        }
        m_weatherType = type;
    }

    /// <summary>The season that runs now has this weather, and has come so far.</summary>
    static bool IsInSeason(WeatherType type, bool enforceFlag)
    {
        var seasons = GameMasterData.Instance.seasonalEventData;
        // A weatherEvent of -1 means that the season's weather waits for no event; enforceFlag
        // lifts only this last condition.
        return type > SEASON_MIN && seasons.GetCurrentSeasonalData() is { } season
            && State(season.showObjID) >= EventState.READY
            && (WeatherType)seasons.GetSeasonalWeather() == type
            && seasons.GetCurrentState() is SeasonEventState.START or SeasonEventState.END
            && (season.weatherEvent == -1 || enforceFlag || IsDone(season.weatherEvent));
    }

    static EventState State(int eventID) => UserData.Instance.eventData.GetEventState(eventID);

    /// <summary>
    /// Compares by rank, so a state ordered after COMPLETE counts as done as well.
    /// </summary>
    static bool IsDone(int eventID) => State(eventID) >= EventState.COMPLETE;
}
