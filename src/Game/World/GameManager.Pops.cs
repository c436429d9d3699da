using Engine;
using Game.Event;
using Game.Save;
using Game.Server;

namespace Game.World;

// Windows that open in the course of an event: what follows when the player has done with them.
public sealed partial class GameManager
{
    const int Trash = 1053, PickedUp = 2;

    /// <summary>The barrier that the player pays for in the opening; no break follows it.</summary>
    const int FirstUnlock = 1;

    int m_presentNpc = -1;

    /// <summary>After a window has closed: resumes an interrupted conversation, or else ends the event and starts one that has become ready.</summary>
    public IEnumerator<Wait> PopClose()
    {
        if (!IsEvent && !IsOperation) yield break;          // a warp or a fight has the world, and gives it back by itself
        if (!IsEvent || m_messageControl.isEnd) yield return Run(EventEnd());
        else yield return Run(GoOnTalking());
    }

    public IEnumerator<Wait> TutrialPopClose()
    {
        if (!m_messageControl.isEnd) yield return Run(GoOnTalking());
    }

    IEnumerator<Wait> GoOnTalking()
    {
        yield return 0.5f;
        RestartMessageEvent();
    }

    // Something is handed over. It leaves the bag only when the event is over, whose script may still look at it.

    public void FishPassPopCancel() => RestartMessageEvent();
    public void ItemPassPopCancel() => RestartMessageEvent();

    public IEnumerator<Wait> FishPassPopSuccess(IReadOnlyList<int> uidList)
    {
        IsEventClear = true;
        yield return Run(EventEnd());
        foreach (int uid in uidList) UserData.Instance.RemoveFish(uid);
    }

    public IEnumerator<Wait> ItemPassPopSuccess(int itemID, int count)
    {
        IsEventClear = true;
        yield return Run(EventEnd());
        UserData.Instance.itemData.RemoveItem(itemID, count);
    }

    // Opening a way for a price.

    public void UnlockPopCancel() => Run(EventEnd());

    public IEnumerator<Wait> UnlockPopSuccess()
    {
        int id = m_eventManager.nowEventParam?.id ?? -1;
        if (m_eventManager.GetTouchEvent(EventData.EventType.UNLOCK, id) is AreaUnlock point) yield return Run(m_directionManager.StartUnlockAreaAnime(point));
        if (id == FirstUnlock) Run(EventEnd());
        else SceneController.Instance.ShowInterNow("Unlock", () => Run(EventEnd()));
    }

    // Things on the ground and in boxes.

    /// <summary>The HP that picking something up costs.</summary>
    static int PickCost => (int)(GAME_DEF.Instance.PICK_DAMAGE * UserData.Instance.mainData.GetMaxHP());

    public void LostItemPopOpen(TouchEvent lostItemEvent)
    {
        var (data, user) = (GameMasterData.Instance, UserData.Instance);
        if (data.lostItemData.GetLostItemData(lostItemEvent.id) is not { } place)
        {
            Run(EventEnd());
            return;
        }
        lostItemEvent.SetActive(false);
        if (data.lostItemBoxData.GetBoxItemRandom(place.boxID) is not { id: var item } || user.mainData.GetHP() < PickCost)
        {
            Run(EventEnd());
            return;
        }
        if (item == Trash) user.achieveData.AddAchieveCount(AchieveType.TRASH, 1);
        user.itemData.AddItem(item, 1);
        OpenItemGetWindow(item, 1, PickedUp, PickCost);
        m_player.StartDamageAnime(PickCost);
        user.mainData.SetDamage(PickCost);
    }

    public void MapBoxPopOpen(TouchEvent touchEvent)
    {
        if (ClosedBox(touchEvent.id) is not null) mainScene.MapBoxPopOpen();
        else Run(EventEnd());
    }

    /// <summary>Opens a treasure box. One with diamonds stays closed until the server has given them.</summary>
    /// <param name="got">When the player has what was in it.</param>
    public void MapBoxPopSuccess(Action got)
    {
        var user = UserData.Instance;
        if (m_eventManager.nowEventParam is not { } now || ClosedBox(now.id) is not { mapBoxItem: [var (item, count), ..] })
        {
            Run(EventEnd());
            return;
        }
        if (item == ItemData.DIA_ID)
        {
            user.mainData.AddDia(DiaAdd.MapTreasure, $"{now.id}", () =>
            {
                Open(DiaAdd.MapTreasure.FreeDia());
                ServerAccessManager.Instance.SendSaveDataRequest(delay: true);
            });
            return;
        }
        user.itemData.AddItem(item, count);
        Open(count);

        void Open(int amount)
        {
            got();
            user.mapBoxData.OpenBox(now.id);
            OpenItemGetWindow(item, amount, PickedUp);
            m_eventManager.GetTouchEvent(now.type, now.targetID)?.SetActive(false);
        }
    }

    static MapBoxParam? ClosedBox(int id) => UserData.Instance.mapBoxData.IsOpen(id) ? null : GameMasterData.Instance.mapBoxData.GetBoxData(id);

    // An islander gets a present. He stands still for it, and so does the world.

    public void CpuPresentPopOpen(int npcID)
    {
        m_presentNpc = npcID;
        SetEventMode(true);
        mainScene.CpuPresentPopOpen(npcID);
    }

    public void CpuPresentPopCansel()
    {
        GetNPC(m_presentNpc)?.EndPresentEvent();
        SetEventMode(false);
        m_presentNpc = -1;
    }

    public void CpuPresentStart(int itemID)
    {
        if (GetNPC(m_presentNpc) is not null && UserData.Instance.npcFriendData.GivePresent(m_presentNpc, itemID))
            UserData.Instance.itemData.RemoveItem(itemID, 1);
        CpuPresentPopCansel();
    }

    // Windows that conversations open.

    public void TankPopOpen(int type) => mainScene.TankPopOpen(type);
    public void RebuildPopOpen() => mainScene.RebuildPopOpen();
    public void IslandSelPopOpen() => mainScene.IslandSelPopOpen();
    public void ZukanCompletePopOpen() => mainScene.ZukanCompletePopOpen();

    /// <summary>Goes on with the conversation at a line that allows a notice; none is shown.</summary>
    public void ShowQuestInterAd() => m_messageControl.WindowClose();
}
