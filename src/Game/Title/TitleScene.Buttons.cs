using Game.Popups.SocialQuest;
using Game.Server;
using Game.Ui;

namespace Game.Title;

// What the buttons of the title and of its windows do.
public sealed partial class TitleScene
{
    const int BtnStart = 1, BtnPrivacy = 2, BtnLine = 3, BtnShare = 4, BtnMenu = 5;

    void OnButton(int button)
    {
        Play(button == BtnStart && IsAgreedKiyaku ? GAME_DEF.SE_10_TUTORIAL : GAME_DEF.SE_18_OK);
        switch (button)
        {
            case BtnStart when IsAgreedKiyaku: GameStart(); break;
            case BtnStart: pops.Get<KiyakuPop>().Open(); break;
            case BtnPrivacy: SysUtil.OpenPrivacyPolicy(); break;
            case BtnLine: pops.Open<LinePop>(); break;
            case BtnShare: Share(); break;
            case BtnMenu:
                pops.Get<OptionPop>().Offer(OptionPop.BtnSetting, OptionPop.BtnDia, OptionPop.BtnAccount, OptionPop.BtnContact,
                    OptionPop.BtnReview, OptionPop.BtnNews);
                pops.Get<OptionPop>().Open();
                break;
        }
    }

    void OnPop(PopBase pop, int button)
    {
        if (ContactButtons.Find(pop, button) is { } contact)
        {
            Play(contact.Sound);
            contact.Act(pops, pop);
            return;
        }

        // A button that no case names closes its window.
        switch (pop, button)
        {
            case (InviteCodeInputPop, InviteCodeInputPop.BtnClose):
                Turn(GAME_DEF.SE_19_CANSEL, pop, pops.Get<NamePop>());
                break;
            case (InviteCodeInputPop input, InviteCodeInputPop.BtnOk):
                Play(GAME_DEF.SE_18_OK);
                CheckCode(input);
                break;
            case (InviteInputCompletePop, _):
                Turn(GAME_DEF.SE_18_OK, pop, pops.Get<NamePop>());
                break;

            case (NamePop name, NamePop.BtnSkinChange):
                Play(GAME_DEF.SE_77_PUCHI);
                name.ChangePlayerImage();
                break;
            case (NamePop name, NamePop.BtnClose):
                name.Close();
                pops.Get<NameOKPop>().SetInitData(name.GetSelectID(), name.GetSelectName());
                Turn(GAME_DEF.SE_18_OK, null, pops.Get<NameOKPop>());
                break;
            case (NameOKPop, NameOKPop.BtnClose):
                Turn(GAME_DEF.SE_19_CANSEL, pop, pops.Get<NamePop>());
                break;
            case (NameOKPop, NameOKPop.BtnOK):
                Turn(GAME_DEF.SE_18_OK, pop, null);
                opening.NameOK();
                break;

            case (KiyakuPop, KiyakuPop.BtnOk):
                Turn(GAME_DEF.SE_18_OK, pop, null);
                SaveAgreedKiyaku();
                GameStart();
                break;
            case (KiyakuPop, KiyakuPop.BtnDetail):
                Turn(GAME_DEF.SE_18_OK, null, pops.Get<KiyakuDetailPop>());
                break;
            case (KiyakuDetailPop detail, > KiyakuDetailPop.BtnClose):
                Play(GAME_DEF.SE_18_OK);
                detail.SetTab(button - KiyakuDetailPop.BtnTabKiyaku);
                break;

            case (AccountLostPop, AccountLostPop.BtnRegister):
                Turn(GAME_DEF.SE_18_OK, pop, null);
                ServerAccessManager.Instance.RemoveAllKey();
                AppStartApiRequest(force: true, _afterRegistering);
                break;

            case (OptionPop, OptionPop.BtnSetting): Turn(GAME_DEF.SE_18_OK, null, pops.Get<MenuPop>()); break;
            case (OptionPop, OptionPop.BtnDia): Turn(GAME_DEF.SE_18_OK, null, pops.Get<DiaPop>()); break;
            case (OptionPop, OptionPop.BtnAccount) or (InviteCodeInputPop, InviteCodeInputPop.BtnRestore):
                Turn(GAME_DEF.SE_18_OK, pop, null);
                SceneController.Instance.toScene(nameof(DataRestoreScene));
                break;
            case (OptionPop, OptionPop.BtnContact):
                Play(GAME_DEF.SE_18_OK);
                AppStartApiRequest(force: false, pops.Get<MailPop>().Open);
                break;
            case (LinePop, LinePop.BtnFriend): SysUtil.OpenLineFriend(); break;
            case (OptionPop, OptionPop.BtnReview):
                Play(GAME_DEF.SE_18_OK);
                SysUtil.OpenReview();
                break;
            case (OptionPop, OptionPop.BtnNews):
                Play(GAME_DEF.SE_18_OK);
                AppStartApiRequest(force: true, pops.Get<NewsPop>().Open);
                break;
            case (NewsPop { message: { } notice }, NewsPop.BtnNode):
                Turn(GAME_DEF.SE_18_OK, null, pops.Get<NewsDetailPop>());
                pops.Get<NewsDetailPop>().SetMessage(notice);
                break;
            case (NewsDetailPop detail, NewsDetailPop.BtnClose):
                Play(GAME_DEF.SE_19_CANSEL);
                detail.PutAway(pops);
                break;
            case (NewsDetailPop detail, NewsDetailPop.BtnDiaGet):
                Play(GAME_DEF.SE_18_OK);
                detail.TakeGift(pops);
                break;
            case (DiaCoinGetPop, _): Turn(GAME_DEF.SE_18_OK, pop, null); break;
            case (MenuPop menu, MenuPop.BtnVibOn or MenuPop.BtnVibOff):
                Play(GAME_DEF.SE_18_OK);
                menu.SetVibration(button == MenuPop.BtnVibOn);
                break;
            case (SharePop preview, SharePop.BtnShare):
                Play(GAME_DEF.SE_18_OK);
                preview.Share();
                break;

            default:
                Turn(GAME_DEF.SE_19_CANSEL, pop, null);
                break;
        }
    }

    /// <summary>Plays a sound, closes one window and opens another.</summary>
    static void Turn(string se, PopBase? from, PopBase? to)
    {
        Play(se);
        from?.Close();
        to?.Open();
    }

    void CheckCode(InviteCodeInputPop input)
    {
        string code = input.GetInputString();
        ServerAccessManager.Instance.CheckFriendExistsRequest(code, null, _ =>
        {
            ServerAccessManager.Instance.SetInviteFriendHash(code);
            input.Close();
            pops.Get<InviteInputCompletePop>().Open();
        }, result =>
        {
            if (result == ApiResult.UserNotExists) pops.Get<InviteInputErrorPop>().Open();
            else ShowError(null);
        });
    }

    void Share() => CaptureObject.CaptureImage(ShareType.APP, SharePop.GetShareImage(), null, card =>
    {
        pops.Get<SharePop>().SetShareImageData(card, GAME_DEF.SHARE_STR[0]);
        pops.Get<SharePop>().Open();
    });
}
