using Engine;

namespace Game.Popups.GachaShop.Shops;

/// <summary>The head of a shop's window: awning, keeper and keepsake, as <c>content/text/counters.tsv</c> has them.</summary>
public sealed class Storefront : Component
{
    const float ThanksSeconds = 2.5f;

    [Wired] Label title, words;
    [Wired] Image stripes, wall, view, keeper, keepsake;
    [Wired] Clip joy;

    Look? look;
    Tween? thanking;

    public sealed record Look(string Keeper, string Awning, string Wall, string Keepsake, string Line, string Thanks);

    /// <param name="counter">The kind of its event and its number, as "SHOP 1"; for a shop that stands nowhere, a word.</param>
    public static Look? LookOf(string counter) =>
        Content.Text("counters")!.Split('\n').Select(row => row.TrimEnd('\r').Split('\t')).FirstOrDefault(cells => cells[0] == counter)
            is [_, var keeper, var awning, var wall, var keepsake, var line, var thanks] ? new(keeper, awning, wall, keepsake, line, thanks) : null;

    public void Show(string counter, string name)
    {
        title.Text = name;
        look = LookOf(counter);
        if (look is null) return;
        keeper.Sprite = GameMasterData.Instance.npcData.GetIconSpriteString(look.Keeper);
        keeper.SetNativeSize();
        (stripes.Color, wall.Color) = (Color.Parse(look.Awning), Color.Parse(look.Wall));
        keepsake.Sprite = Content.Sprite(look.Keepsake);
        keepsake.SetNativeSize();
        Pro.ChangeRectSize(keepsake.Object, keepsake.Object.Parent!, SIZE_CHANGE.BOTH);
        Say(look.Line);
    }

    /// <summary>Shows a landscape in place of the wall.</summary>
    public void SetView(Sprite? picture)
    {
        view.Active = picture is not null;
        view.Sprite = picture;
        view.SetNativeSize();
        if (picture is not null) view.Object.Size *= wall.Object.Size.X / view.Object.Size.X;
    }

    /// <summary>Words and keepsake make room for something that the keeper has to point out.</summary>
    public void SetBusy(bool flag) => words.Object.Parent!.Active = keepsake.Active = !flag;

    /// <summary>Lets the keeper thank for a purchase, and then say his usual line again.</summary>
    public void Thank()
    {
        if (look is not { } glad) return;
        Say(glad.Thanks);
        joy.Play();
        thanking = After(ThanksSeconds, () => Say(glad.Line));
    }

    void Say(string line)
    {
        thanking?.Kill();
        words.Text = GameUtils.ReplaceText(line);
    }
}
