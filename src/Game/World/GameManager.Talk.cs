using Engine;
using Game.Event.Message;
using static Game.MasterData.EventData;

namespace Game.World;

// Conversations: what events, scripts and windows ask of the one who plays them.
public sealed partial class GameManager
{
    [Wired] MessageControl m_messageControl;

    public MessageControl messageControl => m_messageControl;
    public bool IsMessageSkip => m_messageControl.isSkip;

    /// <summary>Plays the conversation of an event. Where the event wants it, a scene is set for it first.</summary>
    public IEnumerator<Wait> StartMessageEvent(int eventID)
    {
        m_messageControl.SetTextData(eventID);
        if (GameMasterData.Instance.eventData.IsCinemaMode(eventID))
        {
            yield return Run(StartCinemaMode());
            var quests = GameMasterData.Instance.questData.GetEventQuestIDList(eventID);
            if (quests.Find(quest => Save.UserData.Instance.questData.GetQuestProgress(quest) == 0) is > 0 and var begun) StartQuestStartAnime(begun);
        }
        m_messageControl.Open();
    }

    /// <summary>Ends a conversation: at a counter its shop opens, else the event ends.</summary>
    /// <param name="isOperation">It was the end, not an interruption.</param>
    public void EndMessageEvent(bool isOperation)
    {
        switch (m_eventManager.nowEventParam)
        {
            case { type: EventType.SELL, targetID: var id }: mainScene.ItemSellPopOpen(id); break;
            case { type: EventType.TRADE, targetID: var id }: mainScene.TradeShopOpen(id); break;
            case { type: EventType.SHOP, targetID: var id }: mainScene.ShopPopOpen(id); break;
            default:
                if (isOperation) Run(EventEnd());
                break;
        }
    }

    /// <summary>Resumes the conversation after a pause.</summary>
    public void RestartMessageEvent() => m_messageControl.Open();

    public void NextMessage() => m_messageControl.NextMessage();
    public void SetMessageWait(float sec) => m_messageControl.SetWait(sec, false);
    public void EndMessage(bool isEnd, bool isOperation) => m_messageControl.EndMessage(isEnd, isOperation);
    public void InsertItemMessage(int itemID, int count, int type) => m_messageControl.InsertItemMessage(itemID, count, type);
    public void OpenItemGetWindow(int itemID, int count, int type, int hp = 0) => m_messageControl.OpenItemGetWindow(itemID, count, type, hp);
    public void SetEventCallBack(Action callback) => m_messageControl.SetEventCallBack(callback);

    // What the conversation asks of the running event's script.

    public void MessageScriptEvent() => m_eventManager.MessageScriptEvent();
    public int GetMessageBranch() => m_eventManager.GetMessageBranch();
    public int GetMessageBranchMulti() => m_eventManager.GetMessageBranchMulti();
    /// <summary>Whether the running event has its script, or needs none.</summary>
    public bool IsStaged => m_eventManager.IsStaged;

    public string GetUniqueMessage() => m_eventManager.GetUniqueMessage();

    public void StartQuestStartAnime(int questID) => m_directionManager.StartQuestStartAnime(questID);

    /// <summary>Celebrates the quest that was cleared last.</summary>
    public void StartQuestClearAnime()
    {
        if (m_clearQuest == -1) return;
        m_directionManager.StartQuestClearAnime(m_clearQuest);
        m_clearQuest = -1;
    }
}
