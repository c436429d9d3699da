using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>Asks a new player for one of ten looks, and a name.</summary>
public sealed class NamePop : PopBase
{
    public const int BtnSkinChange = 2;

    const string Refused = "その名前は使えません";

    [Wired] PlayerFigure playerImage;
    [Wired] List<GameObject> skins;
    [Wired] GameObject chosen;
    [Wired] TextField playerName;
    [Wired] Label note;

    int skinID;
    bool isRefused;

    public int GetSelectID() => skinID;
    public string GetSelectName() => UserData.Instance.systemData.GetPlayerName();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        Show(UserData.Instance.systemData.GetBodySkinID());
        ShowName();
        note.Text = "";
        base.Open(willCloseCallback, didCloseCallback);
    }

    public override void Close()
    {
        StoreName();
        base.Close();
    }

    /// <summary>Dresses the player in the look that was pressed, and saves it at once.</summary>
    public void ChangePlayerImage()
    {
        UserData.Instance.systemData.SetBodySkinID(ItemData.FirstSkin + onButtonNo);
        Show(ItemData.FirstSkin + onButtonNo);
        playerImage.Greet();
        playerName.Focus();
    }

    protected override void Init()
    {
        MyClickManager.Instance.addEventListener(buttons[0], _ => Decide());
        for (int i = 0; i < skins.Count; i++)
        {
            int number = i;
            buttons.Add(skins[i]);
            MyClickManager.Instance.addEventListener(skins[i], _ => (onButtonFlag, onButtonNo) = (BtnSkinChange, number));
        }
        playerName.Hint = GAME_DEF.DEFAULT_NAME;
        playerName.Ended += StoreName;
        playerName.Changed += () => note.Text = "";
    }

    protected override void Opened()
    {
        base.Opened();
        playerName.Focus();
    }

    /// <summary>Confirms the name, unless the player was just told that it is refused: then he gets another try.</summary>
    void Decide()
    {
        if (isRefused) playerName.Focus();
        else onButtonFlag = BtnClose;
        isRefused = false;
    }

    void Show(int id)
    {
        skinID = id;
        playerImage.Wear(id);
        int number = id - ItemData.FirstSkin;
        chosen.Active = number >= 0 && number < skins.Count;
        if (chosen.Active) chosen.Anchored = skins[number].Anchored;
    }

    /// <summary>Stores the typed name. One that is refused leaves the old one; without any, the hint is used.</summary>
    void StoreName()
    {
        isRefused = false;
        if (playerName.Text != "") UserData.Instance.systemData.SetPlayerName(playerName.Text, false, () => (isRefused, note.Text) = (true, Refused));
        ShowName();
    }

    void ShowName()
    {
        string name = GetSelectName();
        playerName.Text = name == GAME_DEF.DEFAULT_NAME ? "" : name;
    }
}

/// <summary>Shows the chosen look and name, and asks whether they are right.</summary>
public sealed class NameOKPop : PopBase
{
    public const int BtnOK = 2;

    [Wired] PlayerFigure playerImage;
    [Wired] Label playerName;

    public void SetInitData(int id, string name)
    {
        playerImage.Wear(id);
        playerName.Text = $"<color=#0874B7>{Label.Plain(name)}</color>{GAME_DEF.NAME_SETTING_TEXT}";
    }

    protected override void Init() => SetButtons(BtnClose, BtnOK);

    protected override void Opened()
    {
        base.Opened();
        playerImage.Greet();
    }
}
