using Game.Popups.SocialQuest;
using Game.Server;

namespace Game.Ui;

/// <summary>What the buttons of the contact form and of the common questions do, at the title and on the island alike.</summary>
static class ContactButtons
{
    const string Ok = GAME_DEF.SE_18_OK, Cancel = GAME_DEF.SE_19_CANSEL;

    public sealed record Line(Type Pop, int Number, string Sound, Action<Pops, PopBase> Act);

    public static readonly Line[] Table =
    [
        Closes<MailPop>(),
        On<MailPop>(MailPop.BtnFAQ, (pops, _) => pops.Open<FAQPop>()),
        .. from line in MailPop.Categories select On<MailPop>(line.Button, (pops, _) => pops.Open<MailAttentionPop>().inputCategory = line.Category),

        Closes<MailAttentionPop>(),
        On<MailAttentionPop>(MailAttentionPop.BtnOk, (pops, notes) =>
        {
            notes.Close();
            pops.Open<MailInputPop>().SetSelectedInquiryCategory(notes.inputCategory);
        }),

        Closes<MailInputPop>(),
        On<MailInputPop>(MailInputPop.BtnSend, (pops, letter) =>
        {
            letter.Close();
            pops.Open<MailConfirmPop>().SetInputtedText(letter.SelectedCategory, letter.InputtedText);
        }),

        On<MailConfirmPop>(PopBase.BtnClose, (pops, whole) =>
        {
            whole.Close();
            pops.Open<MailInputPop>();
        }, Cancel),
        On<MailConfirmPop>(MailConfirmPop.BtnSend, Send),

        On<MailCompletePop>(PopBase.BtnClose, (pops, thanks) =>
        {
            pops.Shown<MailPop>()?.Close();
            thanks.Close();
        }),

        Closes<FAQPop>(),
        On<FAQPop>(FAQPop.BtnNode, (pops, faq) => pops.Open<AnswerPop>().SetInitData(faq.onID)),
        On<FAQPop>(FAQPop.BtnToiawase, (pops, faq) =>
        {
            faq.Close();
            pops.Shown<TutorialMenuPop>()?.Close();
            if (pops.Shown<MailPop>() is null) pops.Open<MailPop>();
        }),
        Closes<AnswerPop>(),
    ];

    /// <summary>The table's line for a window's button; null when it has none.</summary>
    public static Line? Find(PopBase pop, int number) => Array.Find(Table, line => line.Pop == pop.GetType() && line.Number == number);

    static void Send(Pops pops, MailConfirmPop whole) =>
        ServerAccessManager.Instance.SendMessageRequest((int)whole.Category, whole.Message, whole.DeviceInfo, null, _ =>
        {
            pops.Get<MailInputPop>().ClearInputText();
            whole.Close();
            pops.Open<MailCompletePop>().SetCategory(whole.Category);
        });

    static Line On<T>(int number, Action<Pops, T> act, string sound = Ok) where T : PopBase => new(typeof(T), number, sound, (pops, pop) => act(pops, (T)pop));

    static Line Closes<T>() where T : PopBase => On<T>(PopBase.BtnClose, (_, pop) => pop.Close(), Cancel);
}
