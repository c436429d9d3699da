using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.GachaData;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop;

/// <summary>
/// The stage on which premium capsules are opened. The player turns the handle, the curtain closes, and capsule after
/// capsule falls before it. A tap shows the prize at once; the next one calls the next capsule.
/// </summary>
public sealed class PremiumGachaAnimPop : PopBase
{
    public const int BtnPlay = 1, BtnNext = 2, BtnSkip = 3;

    const int Colours = 3;

    /// <summary>What shines out of the capsule, by rarity.</summary>
    static readonly string[] lights = ["#FFFFFF", "#BDEBFA", "#FFE28A", "#D9C4FF"];

    /// <summary>The machine and the curtain; a capsule that falls and opens; its prize.</summary>
    [Wired] Clip roundAnim, firstAnim, laterAnim;
    [Wired] CapsuleMachine machine;
    [Wired] Prize prize;
    [Wired] List<Image> capsules, lightImages;
    [Wired] Image cup, getIcon, ticketImage;
    [Wired] Label countText, ticketNum;
    [Wired] GameObject startObj, nextObj, newObj, coverObj, sparkles, confetti;

    int currentShowIndex;
    /// <summary>The prize has been revealed in full.</summary>
    bool disEnd;

    static UserGachaData Draw => UserGachaData.Instance;

    /// <summary>A random colour for a capsule; it says nothing of the prize.</summary>
    public static int AnyColour() => MyUtil.xGetRandom(0, Colours - 1);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        machine.SetKind(Draw.SelectedCategory);
        (startObj.Active, nextObj.Active) = (true, false);
        roundAnim.ShowFirst();
        Prepare(0);
    }

    public void RoundAnimStart()
    {
        (startObj.Active, nextObj.Active) = (false, true);
        roundAnim.Play();
    }

    /// <returns>False when the last prize has been seen.</returns>
    public bool TouchImage()
    {
        if (!disEnd) ShowAtOnce();
        else if (currentShowIndex == Draw.GetItemIds.Count - 1) return false;
        else
        {
            Prepare(currentShowIndex + 1);
            StartFirst();
        }
        return true;
    }

    public override void Close()
    {
        foreach (var clip in (ReadOnlySpan<Clip>)[roundAnim, firstAnim, laterAnim]) clip.Stop();
        base.Close();
    }

    protected override void Init() => SetButtons(BtnPlay, BtnNext, BtnSkip);

    /// <summary>Puts a prize into its capsule, out of sight.</summary>
    void Prepare(int index)
    {
        (currentShowIndex, disEnd) = (index, false);
        firstAnim.Active = laterAnim.Active = false;
        var item = Prize.Of(Draw.GetItemIds[index]);
        int colour = AnyColour();
        foreach (var capsule in capsules) capsule.Sprite = Content.Sprite($"capsule{colour}");
        cup.Sprite = Content.Sprite($"capsuleOpen{colour}");
        prize.Show(item.id);
        foreach (var light in lightImages) light.Color = Color.Parse(lights[(int)item.rarity]) with { A = light.Color.A };
        sparkles.Active = item.rarity >= Rarity.SR;
        confetti.Active = item.rarity is Rarity.UR;

        string kind = Draw.SelectedCategory switch { CapsuleCategory.PREMIUM_HOUSE => "house", CapsuleCategory.PREMIUM_SKIN => "Avatar", _ => "rod" };
        (newObj.Active, coverObj.Active) = (Draw.NewItemIds[index], Draw.ShowTicketFlags[index]);
        getIcon.Sprite = Content.Sprite((newObj.Active ? "gachaResult_" : "gachaDaburi_") + kind);
        ticketImage.Sprite = GameMasterData.Instance.itemData.GetItemSprite(Draw.SelectedTicketID);
        ticketNum.Text = $"+{Draw.TicketsFor(item.id)}";
        countText.Text = Draw.IsSelected10Ren ? $"{index + 1} / {Draw.GetItemIds.Count}" : "";
    }

    void ShowAtOnce()
    {
        if (!laterAnim.Active) SoundManager.Instance.playSE(GAME_DEF.SE_71_APPEAR);
        firstAnim.Active = laterAnim.Active = true;
        foreach (var clip in (ReadOnlySpan<Clip>)[roundAnim, firstAnim, laterAnim]) clip.ShowLast();
        EndAnim();
    }

    // Called by the clips

    void Turn() => machine.Turn();

    void Spill()
    {
        if (Draw.IsSelected10Ren) machine.Spill();
    }

    void StartFirst() => Begin(firstAnim);
    void StartLater() => Begin(laterAnim);
    void EndAnim() => disEnd = true;

    static void Begin(Clip clip)
    {
        clip.Active = true;
        clip.Play();
    }
}
