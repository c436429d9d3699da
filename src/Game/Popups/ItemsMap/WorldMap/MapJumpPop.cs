using System.Numerics;
using Engine;
using Game.Ui;
using Game.World;

namespace Game.Popups.ItemsMap;

/// <summary>Names the place of a pin, tells what there is, and asks whether to jump.</summary>
public sealed class MapJumpPop : PopBase
{
    public const int BtnMove = 2;

    /// <summary>The shops' icons, by <see cref="AreaData.AreaIconType"/>.</summary>
    static readonly string[] spriteList = ["つりショップ", "アクセショップ", "家具屋", "売却", "ボート交換", "料理", "鉱山"];

    [Wired] Label townName, question;
    [Wired] Image pin, view;
    [Wired] List<AreaIconNode> nodeList;

    public Vector2 areaPos { get; private set; }

    public void Open(JumpTarget target)
    {
        Open();
        areaPos = target.areaPos;
        var area = target.areaID == AreaManager.PLAYER_HOUSE ? null : GameMasterData.Instance.areaData.GetAreaData(target.areaID);
        townName.Text = AreaManager.NameOf(target.areaID);
        question.Text = townName.Text + GAME_DEF.MAP_JUMP_TEXT;
        pin.Sprite = Content.Sprite(target.Picture);
        view.Sprite = Content.Sprite(MapPop.ViewOf(target.MarkAt));
        for (int i = 0; i < nodeList.Count; i++)
        {
            nodeList[i].Active = i < area?.shopList.Count;
            if (nodeList[i].Active) nodeList[i].OnUpdateData(Content.Sprite("場所マーク_" + spriteList[(int)area!.shopList[i]]), area.shopList[i]);
        }
    }

    protected override void Init() => SetButtons(BtnClose, BtnMove);
}

/// <summary>A shop or counter that a place has.</summary>
public sealed class AreaIconNode : Component
{
    [Wired] Image icon;
    [Wired] Label spotName;

    public void OnUpdateData(Sprite? sprite, AreaData.AreaIconType type) => (icon.Sprite, spotName.Text) = (sprite, GAME_DEF.MAP_JUMP_ICON[(int)type]);
}
