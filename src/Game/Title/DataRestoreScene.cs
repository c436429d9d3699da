using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Title;

/// <summary>
/// Moves a player between computers. On the old one he leaves his save with the server and sets a password; on the new one he
/// fetches it with his transfer id and that password. Every way out leads to the title.
/// </summary>
public sealed class DataRestoreScene : SceneTemplate
{
    const string NotFound = "入力された引き継ぎIDとパスワードで\nアップロードされたセーブデータは\n見つかりませんでした。\n入力内容を確認し再度お試しください。"
        // The server refuses the right password too for a while, and must not say so.
        + "\n<size=75%>なんどもまちがえた時は、しばらくまってください。</size>";
    const string AlreadyUsed = "データが保存されていない、\nまたは既に使用されているため\nロードできませんでした。";
    const string NotReceived = "セーブデータの受信でエラーが\n発生しました。";
    const string NotOverwritten = "セーブファイルの上書きに失敗しました。\n<size=80%>いまのデータは、そのまま残っています。\nディスクの空きをたしかめて、\nもう一度おためしください。</size>";

    [Wired] Label appVersionText;

    Pops? pops;

    /// <summary>The backup on offer is the player's already: the server is not asked for it again.</summary>
    bool isTaken;

    static ServerAccessManager Server => ServerAccessManager.Instance;

    public override void _start()
    {
        pops = new(popLayer);
        appVersionText.Text = $"Ver: {MainEngine.AppVersion}";
        Server.Initialize();
        SoundManager.Instance.playBGM(GAME_DEF.BGM_2_MAIN);

        // Somebody who comes from the prologue has nothing to leave, and may yet name a friend when he registers.
        if (!Server.HasUserHash && !TitleScene.IsOpeningSeen) Begin();
        else Server.AppStartRequest(null, _ => Begin(), OnNoLogin, develop: false);
    }

    protected override void Step()
    {
        if (pops is null) return;
        foreach (var (pop, button) in pops.TakePressed())
        {
            bool cancels = button == PopBase.BtnClose && pop is not (RestoreSavedPop or RestorePassCompletePop or RestorePassCopiedPop or RestoreCompletePop);
            if (pop is not ErrorPop) SoundManager.Instance.playSE(cancels ? GAME_DEF.SE_19_CANSEL : GAME_DEF.SE_18_OK);
            OnPop(pop, button);
        }
    }

    protected override void OnDestroy() => SaveRestore.Discard(SaveRestore.ReceivedPath);

    void OnPop(PopBase pop, int button)
    {
        switch (pop, button)
        {
            case (RestoreSelectPop, RestoreSelectPop.BtnSave): Open<RestorePassSavePop>(); break;
            case (RestoreSelectPop, RestoreSelectPop.BtnRestore): Open<RestoreInputPop>(); break;
            case (RestoreSelectPop or RestoreCompletePop, PopBase.BtnClose):
                pop.Close();
                ToTitle();
                break;

            case (RestorePassSavePop, RestorePassSavePop.BtnSave): Upload(); break;
            case (RestorePassSavePop, RestorePassSavePop.BtnPassRegist) when Server.IsRegisteredPassword: Open<RestorePassOverwritePop>(); break;
            case (RestorePassSavePop, RestorePassSavePop.BtnPassRegist): Open<RestorePassRegistPop>(); break;
            case (RestorePassOverwritePop, RestorePassOverwritePop.BtnOk):
                pop.Close();
                Open<RestorePassRegistPop>();
                break;
            case (RestorePassRegistPop entry, RestorePassRegistPop.BtnRegist): Register(entry); break;
            case (RestorePassCompletePop, RestorePassCompletePop.BtnCopy): Copy(pops!.Get<RestorePassRegistPop>().enteredPassword); break;

            case (RestoreInputPop input, RestoreInputPop.BtnLoad): Fetch(input.enteredId, input.enteredPassword); break;
            case (RestoreDataFoundPop, RestoreDataFoundPop.BtnOk) when isTaken: SaveFileOverwrite(); break;
            case (RestoreDataFoundPop, RestoreDataFoundPop.BtnOk): Take(pops!.Get<RestoreInputPop>().enteredId); break;

            default: pop.Close(); break;
        }
    }

    /// <summary>Opens the first window, and at once offers again a restore that was broken off.</summary>
    void Begin()
    {
        Open<RestoreSelectPop>().Offer(canSave: Server.HasUserHash);
        isTaken = File.Exists(SaveRestore.TakenPath);
        if (isTaken) Offer(() => SaveRestore.Check(SaveRestore.TakenPath));
    }

    /// <summary>
    /// Tells a player whom the server does not know. One who has never been here may still fetch a backup. Other failures have the
    /// server's own window.
    /// </summary>
    void OnNoLogin(ApiResult result)
    {
        if (result != ApiResult.UserNotExists) return;
        if (!Server.HasUserHash)
        {
            Begin();
            return;
        }
        var pop = pops!.Get<ErrorPop>();
        pop.SetMessage("<size=90%>ユーザーデータが見つかりませんでした。</size>\n<size=80%>タイトルの「スタート」から、\nもう一度登録できます。</size>");
        pop.Open(ToTitle, null);
    }

    // Leaving the save with the server

    void Upload() => Server.SendSaveDataRequest(delay: false, null, result =>
    {
        if (result == ApiResult.Success) Open<RestoreSavedPop>();
        else Open<ErrorPop>().SetMessage("セーブファイルのアップロードに失敗しました。");
    }, null, enableErrorPop: true);

    void Register(RestorePassRegistPop entry) => Server.PasswordRegistrationRequest(entry.enteredPassword, null, result =>
    {
        if (result != ApiResult.Success)
        {
            Open<ErrorPop>().SetMessage("パスワードの登録に失敗しました。");
            return;
        }
        entry.Close();
        Open<RestorePassCompletePop>().Set(Server.SystemHash!, entry.enteredPassword);
    });

    void Copy(string password)
    {
        App.Clipboard = TransferKeys.Write(Server.SystemHash, password);
        Open<RestorePassCopiedPop>().Set(Server.SystemHash!, password);
    }

    // Fetching it

    void Fetch(string id, string password) => Server.GetSaveDataRequest(id, password, null, (result, file) =>
    {
        isTaken = false;
        if (result == ApiResult.Success) Offer(() => SaveRestore.Receive(file));
        else Refuse(NotFound);
    }, result => Refuse(result switch
    {
        ApiResult.UserNotExists => NotFound,
        ApiResult.SaveDataAlreadyUsed => AlreadyUsed,
        _ => NotReceived,
    }), enableErrorPop: false);

    void Offer(Func<BackupSummary> check)
    {
        try
        {
            var backup = check();
            Open<RestoreDataFoundPop>().Set(backup.SavedAt, backup.Name, $"{backup.Lv}");
        }
        catch (Exception e)
        {
            Log.Warn($"[DataRestoreScene]: 受信した DB ファイルのチェックに失敗しました。{e.Message}");
            Refuse(SaveRestore.Explain(e));
        }
    }

    /// <summary>Takes a backup. Its file is stored before the server is told, whose answer may be lost after it has marked the backup as used.</summary>
    void Take(string id)
    {
        try { SaveRestore.Take(); }
        catch (Exception e) when (SaveRestore.IsFileTrouble(e))
        {
            Refuse(SaveRestore.Explain(e));
            return;
        }
        Server.UseSaveDataRequest(id, null, _ =>
        {
            isTaken = true;
            SaveFileOverwrite();
        }, result =>
        {
            if (result is ApiResult.SaveDataAlreadyUsed or ApiResult.UserNotExists) SaveRestore.Discard(SaveRestore.TakenPath);
        }, enableErrorPop: true);
    }

    void SaveFileOverwrite()
    {
        if (SaveRestore.Overwrite())
        {
            MainEngine.Instance.LoadMuteSettings();
            pops!.CloseAll();
            Open<RestoreCompletePop>();
        }
        else if (MainEngine.Instance.Trouble is SaveTrouble.None) Open<ErrorPop>().SetMessage(NotOverwritten);
        else SceneController.Instance.toScene(nameof(SaveTroubleScene));
    }

    void Refuse(string message) => Open<RestoreDataNotFoundPop>().Set(message);

    T Open<T>() where T : PopBase, new() => pops!.Open<T>();

    static void ToTitle() => SceneController.Instance.toScene(MainEngine.TitleSceneName);
}
