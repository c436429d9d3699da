using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The stickers that the player has earned. Six of them go on the card.</summary>
public sealed class ProfileZissekiPop : PagedPop
{
    [Wired] Label note;
    [Wired] GameObject noneObj;

    /// <summary>The sticker that was pressed last.</summary>
    public int selectID => Achieved.GetClearIDFromIndex(selIndex);

    protected override int Count => Achieved.GetClearCount();

    static UserAchieveData Achieved => UserData.Instance.achieveData;
    static UserSystemData Own => UserData.Instance.systemData;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        currentPage = 0;
        noneObj.Active = Count == 0;
        UpdateNodes();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Takes a sticker off the card, or puts it on the first free place, if there is one.</summary>
    public void Toggle(int id)
    {
        if (Own.GetStickerIndex(id) >= 0) Own.RemoveStickerID(id);
        else if (Own.GetStickerIndex(0) is >= 0 and var free)
        {
            Own.SetStickerID(free, id);
            SoundManager.Instance.playSE(GAME_DEF.SE_51_HANKO);
        }
        UpdateNodes();
    }

    protected override void Init()
    {
        SetButtons(BtnClose);
        MakePages(columns: 5, rows: 2, pitch: new(110, 130));
    }

    protected override void Fill(GameObject cell, int index) => cell.Get<ProfileZissekiNode>()!.Show(Achieved.GetClearIDFromIndex(index));

    protected override void UpdateNodes()
    {
        base.UpdateNodes();
        note.Text = Own.m_stickerList.Count(id => id == 0) is > 0 and var free
            ? $"カードに、あと<color=#0874B7>{free}まい</color>はれます。"
            : "いっぱいです。もう一度おすと、はがせます。";
    }
}

public sealed class ProfileZissekiNode : Component
{
    [Wired] Sticker sticker;
    [Wired] Image catImage;
    [Wired] GameObject selFrame;

    public void Show(int id)
    {
        sticker.Show(id);
        catImage.Sprite = Sticker.MarkOf(GameMasterData.Instance.achieveData.GetAchieveData(id)?.category ?? default);
        selFrame.Active = UserData.Instance.systemData.GetStickerIndex(id) >= 0;
    }
}
