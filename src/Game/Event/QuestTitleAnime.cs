using Engine;

namespace Game.Event;

/// <summary>A wave runs over the screen and names the quest that begins or is done. Several come one after the other.</summary>
public sealed class QuestTitleAnime : Component
{
    const string StartClip = "ac_クエストタイトル_anime_1", ClearClip = "ac_クエストタイトル_クリア_anime_1", Band = "クエスト導入_タイトル_";

    const float ANIME_INTERVAL = 4;

    readonly Queue<(int QuestID, bool IsClear)> m_questIDList = [];

    [Wired] Clip m_anime;
    [Wired] Image m_typeImage, m_mark;
    [Wired] Label m_questName, m_typeName;

    Routine? showing;

    public void AnimeStart(int questID, bool isClear)
    {
        m_questIDList.Enqueue((questID, isClear));
        if (showing is { IsOver: false }) return;           // it will come to this one
        Active = true;
        showing = Run(ShowAll());
    }

    IEnumerator<Wait> ShowAll()
    {
        while (m_questIDList.TryDequeue(out var next))
        {
            if (!SetQuestData(next.QuestID)) continue;
            m_anime.Play(next.IsClear ? ClearClip : StartClip);
            yield return ANIME_INTERVAL;
        }
        Active = false;
    }

    /// <summary>Fills the banner for a quest. False: this quest is not announced.</summary>
    bool SetQuestData(int questID)
    {
        if (GameMasterData.Instance.questData.GetQuestData(questID) is not { popType: QuestData.PopType.POP } quest) return false;
        string category = GAME_DEF.EVENT_CATEGORY[(int)quest.eventCategory];
        (m_questName.Text, m_typeName.Text) = (quest.title, category);
        m_typeImage.Sprite = Content.Sprite(Band + category);
        m_mark.Sprite = Content.Sprite($"mark-{quest.eventCategory}".ToLowerInvariant());
        return true;
    }
}
