using Game.Ui;

namespace Game.MainScreen;

// Windows. A new one needs a class, a layout of its name, and its buttons in the table of its feature.
public sealed partial class MainScene
{
    static readonly PopButtons popButtons = new(
        ItemButtons.Table,
        ShopButtons.Table,
        PondButtons.Table,
        DecorButtons.Table,
        TankButtons.Table,
        FeedingButtons.Table,
        FishingButtons.Table,
        MapButtons.Table,
        WorldMapButtons.Table,
        CardButtons.Table,
        GachaButtons.Table,
        MiningButtons.Table,
        MenuButtons.Table,
        FriendButtons.Table,
        PhoneButtons.Table,
        NewsButtons.Table,
        HouseButtons.Table,
        BookButtons.Table,
        SeasonButtons.Table,
        IslandButtons.Table,
        ErrorButtons.Table);

    /// <summary>All windows of the game, each built when it is first needed.</summary>
    public Pops pops => field ??= new(popLayer);

    public int popUpFlag { get; set; }
    public int uiBlockFlag { get; set; }

    public T Open<T>() where T : PopBase, new() => pops.Open<T>();

    /// <summary>Tells why something can't be done.</summary>
    public void Refuse(ERROR_TYPE why) => Open<ActionErrorPop>().SetError(why);

    /// <summary>Opens the menu, with the entries that work in this scene.</summary>
    void OpenMenu()
    {
        pops.Get<OptionPop>().Offer(popButtons.NumbersOf<OptionPop>());
        Open<OptionPop>();
    }
}
