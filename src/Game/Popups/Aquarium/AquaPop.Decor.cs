using System.Numerics;
using Engine;
using Game.Popups.Aquarium.Tank;
using Game.Save;

namespace Game.Popups.Aquarium;

// How a pond looks, and how the player changes that.
public sealed partial class AquaPop
{
    /// <summary>The look of a pond that is not open yet.</summary>
    static readonly UserAquaState unopened = new();

    [Wired] Image ikesuBack, ikesuLoof, ikesuShore, ikesuTheme;
    [Wired] ThemeList themes;
    [Wired] AcceListObj ikesuAcce;
    [Wired] GameObject mainUI, moyougaeButton;

    /// <summary>The player has redecorated since the window opened.</summary>
    bool moyougaeFlag;

    public override void Close()
    {
        if (moyougaeFlag) UserData.Instance.achieveData.AddAchieveCount(AchieveType.IKESU_MOYOUGAE, 1);
        moyougaeFlag = false;
        base.Close();
    }

    /// <param name="isMain">False hides the window's own buttons, for redecorating.</param>
    public void SetModeChange(bool isMain)
    {
        mainUI.Active = isMain;
        moyougaeFlag |= !isMain;
    }

    /// <summary>Shows the pond as it is saved.</summary>
    public void SetIkesuVisual()
    {
        var (pond, items) = (currentAquaState ?? unopened, GameMasterData.Instance.itemData);
        ikesuBack.Sprite = items.GetItemSprite(pond.m_backID);
        ikesuLoof.Sprite = ikesuShore.Sprite = items.GetItemSprite(pond.m_floorID);
        ikesuTheme.Sprite = items.GetItemSprite(pond.m_themeID);
        themes.SetThemeActive(pond.m_themeID);
        ikesuAcce.State = AcceState.None;
        ikesuAcce.Show(pond.accessoryID, pond.accessoryPosition);
    }

    /// <summary>Changes the pond's water, floor or theme.</summary>
    public void SetAquaSprite(int id)
    {
        Ponds.SetAquaVisual(currentIkesu, id);
        SetIkesuVisual();
    }

    /// <summary>Puts an accessory into the pond's middle. In a full pond the oldest makes room.</summary>
    public void AddAcce(int id)
    {
        if (currentAquaState!.accessoryID.Count >= GAME_DEF.ACCE_MAXNUM) Ponds.RemoveAccessoryAt(currentIkesu, 0);
        Ponds.SetAquaVisual(currentIkesu, id, Vector2.Zero);
        SetIkesuVisual();
    }

    public void SetAcceState(AcceState state) => ikesuAcce.State = state;

    /// <summary>Keeps what the player has dragged or tapped away.</summary>
    public void SaveAcce()
    {
        foreach (var (i, at) in ikesuAcce.Positions.Index()) Ponds.ChangeAccePos(currentIkesu, i, at);
        foreach (int i in ikesuAcce.Removed) Ponds.RemoveAccessoryAt(currentIkesu, i);
        SetIkesuVisual();
    }
}
