using Engine;
using Game.Save;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.MainScreen;

/// <summary>The face of the action button for people, things and doors: a verb, a name and, for people, how they look.</summary>
public sealed class TargetButton : Component
{
    /// <summary>The door of the company tower, and the event from which on one knows whose it is.</summary>
    const int CompanyDoor = 14101, CompanyKnown = 17799;

    /// <summary>Height of the verb: below a face, and alone.</summary>
    const float VerbLow = -31, VerbMiddle = 4;

    [Wired] Image m_icon;
    [Wired] Label m_name, m_buttonText;
    [Wired] GameObject m_plate;

    /// <summary>The event that the button shows; its texts are only renewed when this changes.</summary>
    public int m_eventID = -1;

    static GameMasterData Master => GameMasterData.Instance;

    public void SetTargetNPC(int eventID, Sprite? sprite)
    {
        if (!IsNew(eventID)) return;
        var target = Master.eventData.GetEventData(eventID);
        string name = target is { checkText: not "" } ? target.checkText : Master.npcData.GetNpcData(target?.targetID ?? -1)?.name ?? "";
        Show(name, GAME_DEF.NPC_BTN_TEXT, sprite);
    }

    public void SetTargetObj(int eventID, string name, EventType eventType)
    {
        if (IsNew(eventID)) Show(name, IsSomebodyThere(eventID, eventType) ? GAME_DEF.NPC_BTN_TEXT : GAME_DEF.TARGET_BTN_TEXT);
    }

    public void SetTargetDoor(int eventID, string name)
    {
        if (!IsNew(eventID)) return;
        bool isCompany = eventID == CompanyDoor && UserData.Instance.eventData.IsOver(CompanyKnown);
        Show(isCompany ? "ホワイトHL社" : name, GAME_DEF.DOOR_BTN_TEXT);
    }

    /// <summary>Whether a keeper stands at a point: at counters and stalls, but not at a vending machine.</summary>
    static bool IsSomebodyThere(int eventID, EventType eventType) =>
        eventType == EventType.TRADE
        || eventType == EventType.SHOP && Master.shopData.GetShopData(eventID)?.category != ShopData.ShopCategory.VENDING_MACHINE;

    bool IsNew(int eventID)
    {
        Active = true;
        if (eventID == m_eventID) return false;
        m_eventID = eventID;
        return true;
    }

    void Show(string name, string verb, Sprite? face = null)
    {
        m_name.Text = name.Replace("@@", "\n");
        m_plate.Active = name != "";
        m_buttonText.Text = verb;
        m_buttonText.Object.Y = face is null ? VerbMiddle : VerbLow;
        m_icon.Active = face is not null;
        m_icon.Sprite = face;
    }
}
