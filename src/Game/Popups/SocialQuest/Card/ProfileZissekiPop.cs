using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The stickers that the player has earned. Six of them go on the card.</summary>
public sealed class ProfileZissekiPop : PopBase
{
    public const int BtnLeft = 2, BtnRight = 3, BtnNodeUpdate = 4;

    [Wired] StickerGrid grid;
    [Wired] Label note;
    [Wired] GameObject noneObj;

    static UserSystemData Own => UserData.Instance.systemData;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        int count = UserData.Instance.achieveData.GetClearCount();
        grid.Reset(count);
        noneObj.Active = count == 0;
        ShowRoom();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void AddPage(int num) => grid.AddPage(num);

    /// <summary>Takes a sticker off the card, or puts it on the first free place, if there is one.</summary>
    public void Toggle(int id)
    {
        if (Own.GetStickerIndex(id) >= 0) Own.RemoveStickerID(id);
        else if (Own.GetStickerIndex(0) is >= 0 and var free)
        {
            Own.SetStickerID(free, id);
            SoundManager.Instance.playSE(GAME_DEF.SE_51_HANKO);
        }
        grid.Redraw();
        ShowRoom();
        onButtonFlag = BtnNodeUpdate;
    }

    protected override void Init() => SetButtons(BtnClose, BtnLeft, BtnRight);

    void ShowRoom() => note.Text = Own.m_stickerList.Count(id => id == 0) is > 0 and var free
        ? $"カードに、あと<color=#0874B7>{free}まい</color>はれます。"
        : "いっぱいです。もう一度おすと、はがせます。";
}

public sealed class ProfileZissekiNode : Component, INode
{
    [Wired] ProfileZissekiPop pop;
    [Wired] Sticker sticker;
    [Wired] Image catImage;
    [Wired] GameObject selFrame;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int id = UserData.Instance.achieveData.GetClearIDFromIndex(index);
        sticker.Show(id);
        catImage.Sprite = Sticker.MarkOf(GameMasterData.Instance.achieveData.GetAchieveData(id)?.category ?? default);
        selFrame.Active = UserData.Instance.systemData.GetStickerIndex(id) >= 0;
        MyClickManager.Instance.addEventListener(Object, _ => pop.Toggle(id));
    }
}
