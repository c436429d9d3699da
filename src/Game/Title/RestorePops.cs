using System.Text.RegularExpressions;
using Engine;
using Game.Server;
using Game.Ui;

namespace Game.Title;

/// <summary>Asks whether to upload the save or to fetch a backup.</summary>
public sealed class RestoreSelectPop : PopBase
{
    public const int BtnSave = 2, BtnRestore = 3;

    const string OwnServer = "いまのサーバーは、このパソコンの中です。\nべつのパソコンへは、フォルダごとコピーを。\n<size=80%>";

    [Wired] Label note;
    [Wired] Button saveButton;

    public void Offer(bool canSave)
    {
        saveButton.IsDead = !canSave;
        if (BuiltInServer.IsUsed) note.Text = OwnServer + Label.Plain(SysUtil.SaveFolder);
    }

    protected override void Init() => SetButtons(BtnClose, BtnSave, BtnRestore);
}

/// <summary>Offers the two steps of making a backup: setting a password, and uploading the save.</summary>
public sealed class RestorePassSavePop : PopBase
{
    public const int BtnSave = 2, BtnPassRegist = 3;

    protected override void Init() => SetButtons(BtnClose, BtnPassRegist, BtnSave);
}

/// <summary>Tells that the server has the save.</summary>
public sealed class RestoreSavedPop : PopBase;

/// <summary>Asks whether to replace the password that is already set.</summary>
public sealed class RestorePassOverwritePop : PopBase
{
    public const int BtnCancel = 1, BtnOk = 2;

    protected override void Init() => SetButtons(BtnCancel, BtnOk);
}

/// <summary>A window in which a transfer password is typed. Its second button is dead until all is filled in rightly.</summary>
public abstract class RestoreEntryPop : PopBase
{
    public const int BtnCancel = 1, PASS_MIN_LEN = 8, PASS_MAX_LEN = 16;

    protected const int BtnSend = 2;

    [Wired] protected TextField passText;
    [Wired] protected Button okButton;

    public string enteredPassword => passText.Text;

    protected virtual bool IsValid => passText.Text.Length >= PASS_MIN_LEN;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        var fields = Object.All<TextField>();
        foreach (var field in fields) field.Text = "";
        fields[0].Focus();
        okButton.IsDead = true;
    }

    protected override void Init()
    {
        SetButtons(BtnCancel, BtnSend);
        Restrict(passText, PASS_MAX_LEN);
    }

    protected void Restrict(TextField field, int limit)
    {
        (field.Limit, field.Accept) = (limit, char.IsAsciiLetterOrDigit);
        field.Changed += () => okButton.IsDead = !IsValid;
    }
}

/// <summary>The player chooses his transfer password.</summary>
public sealed class RestorePassRegistPop : RestoreEntryPop
{
    public const int BtnRegist = BtnSend;
}

/// <summary>Asks for the transfer id and the password of a backup.</summary>
public sealed class RestoreInputPop : RestoreEntryPop
{
    public const int BtnLoad = BtnSend, ID_MAX_LEN = 12;

    [Wired] TextField idText;

    public string enteredId => idText.Text;

    protected override bool IsValid => idText.Text.Length == ID_MAX_LEN && base.IsValid;

    protected override void Init()
    {
        base.Init();
        Restrict(idText, ID_MAX_LEN);
        idText.Pasting = passText.Pasting = Fill;
    }

    /// <summary>Fills in what a pasted text names as id and password. False: it names neither.</summary>
    bool Fill(string pasted)
    {
        var (id, password) = TransferKeys.Read(pasted);
        if (id is null && password is null) return false;
        (idText.Text, passText.Text) = (id ?? idText.Text, password ?? passText.Text);
        okButton.IsDead = !IsValid;
        return true;
    }
}

/// <summary>Transfer id and password as one text, as the player copies, keeps and pastes it.</summary>
static partial class TransferKeys
{
    public static string Write(string? id, string password) => $"引き継ぎID: {id}\nパスワード: {password}".ReplaceLineEndings();

    /// <summary>Finds either in a text; null: it is not there.</summary>
    public static (string? Id, string? Password) Read(string text) => (Find(Id(), text), Find(Password(), text));

    static string? Find(Regex what, string text) => what.Match(text) is { Success: true } found ? found.Groups[1].Value : null;

    [GeneratedRegex(@"引き継ぎID\s*[:：]\s*([0-9A-Za-z]{12})(?![0-9A-Za-z])")]
    private static partial Regex Id();

    [GeneratedRegex(@"パスワード\s*[:：]\s*([0-9A-Za-z]{8,16})(?![0-9A-Za-z])")]
    private static partial Regex Password();
}

/// <summary>A window that shows the transfer id and the password.</summary>
public abstract class RestoreKeysPop : PopBase
{
    [Wired] protected Label idText, passText;

    public void Set(string restoreId, string restorePass) => (idText.Text, passText.Text) = (restoreId, restorePass);
}

/// <summary>Tells that the password is set, and shows it with the transfer id to be noted down.</summary>
public sealed class RestorePassCompletePop : RestoreKeysPop
{
    public const int BtnCopy = 2;

    protected override void Init() => SetButtons(BtnClose, BtnCopy);
}

/// <summary>Tells that transfer id and password are on the clipboard.</summary>
public sealed class RestorePassCopiedPop : RestoreKeysPop;

/// <summary>Shows whose backup was found, and asks whether it is to replace the save.</summary>
public sealed class RestoreDataFoundPop : PopBase
{
    public const int BtnCancel = 1, BtnOk = 2;

    [Wired] Label savedAtText, nameText, lvText;

    public void Set(string savedAt, string name, string lv) => (savedAtText.Text, nameText.Text, lvText.Text) = (Label.Plain(savedAt), Label.Plain(name), lv);

    protected override void Init() => SetButtons(BtnCancel, BtnOk);
}

/// <summary>Tells why there is no backup to take.</summary>
public sealed class RestoreDataNotFoundPop : PopBase
{
    [Wired] Label msgText;

    public void Set(string message) => msgText.Text = message;
}

/// <summary>Tells that the backup has replaced the save.</summary>
public sealed class RestoreCompletePop : PopBase;
