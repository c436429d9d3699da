/*
 * Edits greetings word by word on drafts, while a name goes to the store as soon as its typing
 * ends. Open drops old drafts and loads the current greeting through SetTextID; choosing a place,
 * a category or a word then changes selectWord, wordCat or the draft, and ends in UpdateText,
 * which repaints the places and refills the word list. The word rows ask the window for their word
 * by index and for the word to mark. SaveTextData writes back the drafts of the greetings visited
 * since opening.
 */
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>The player puts his greetings together, four words each. Only their names are typed, and nobody else reads those.</summary>
public sealed class ChatPop : PopBase
{
    public const int BtnOk = 2, BtnTextLeft = 3, BtnTextRight = 4, BtnReset = 5, BtnCategory = 8, BtnText = 9, BtnWord = 10;

    const int NAME_LENGTH = 10;

    [Wired] TextField inputField;
    [Wired] List<TextNode> textList;
    [Wired] List<Image> btnList;
    [Wired] MyInfiniteScroller sc;

    /// <summary>Copies of the greetings that were looked at, by number: the store gets them with the OK button alone.</summary>
    readonly Dictionary<int, List<int>> drafts = [];

    List<WordParam> wordList = [];
    WORD_CATEGORY wordCat;

    /// <summary>The place in the greeting that the next word takes.</summary>
    int selectWord;

    /// <summary>The greeting that shows, from 1 on.</summary>
    public int textID { get; private set; } = 1;

    public int SelectedWordID => wordIDs[selectWord];

    /// <summary>
    /// Throws unless SetTextID has made a draft for textID, so that has to come first.
    /// </summary>
    List<int> wordIDs => drafts[textID];

    static UserFeedTextData Greetings => UserData.Instance.feedTextData;
    static WordData Words => GameMasterData.Instance.WordData;

    public void SetTextID(int id)
    {
        textID = id;
        // TryAdd keeps a draft that is already there, so paging away and back doesn't lose changed
        // words. The copy keeps edits out of the store's list.
        drafts.TryAdd(id, [.. Greetings.GetWordIDs(id)!]);
        inputField.Text = Greetings.GetTextName(id)!;
        SetSelectWord(0);
    }

    public void AddTextID(int addNum) => SetTextID(UserFeedTextData.Turned(textID, addNum));

    /// <summary>The list turns to the word that stands there; for an empty place it stays.</summary>
    public void SetSelectWord(int index)
    {
        selectWord = index;
        // An unknown word or one of category MAX has no list to turn to, so only the marks are
        // renewed and wordCat stays.
        if (Words.GetWordData(SelectedWordID) is { category: not WORD_CATEGORY.MAX and var category }) SetCategory(category);
        else UpdateText(toTop: false);
    }

    public void SetCategory(WORD_CATEGORY cat)
    {
        wordCat = cat;
        UpdateText(toTop: true);
    }

    public void SetSelectWordID(int id)
    {
        // Overwrites the word in the draft; selectWord doesn't move on, so another press replaces
        // the same place.
        wordIDs[selectWord] = id;
        UpdateText(toTop: false);
    }

    public WordParam? GetWord(int index) => wordList.ElementAtOrDefault(index);

    public void SaveTextData()
    {
        // Hands over fresh copies, so later edits to a draft can't reach the stored greeting.
        foreach (var (id, words) in drafts) Greetings.SetWordList(id, [.. words]);
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        // Words left unsaved at the last closing are dropped here, but textID stays, so the same
        // greeting shows again.
        drafts.Clear();
        SetTextID(textID);
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnTextLeft, BtnTextRight, BtnReset, BtnOk);
        Listen(textList, BtnText);
        Listen(btnList, BtnCategory);
        inputField.Limit = NAME_LENGTH;
        inputField.Ended += OnValueChangeAction;

        void Listen(IEnumerable<Component> row, int flag)
        {
            // The position in the row becomes onButtonNo: the place for textList, the category for
            // btnList. The order of btnList must therefore match the numbers of WORD_CATEGORY,
            // which UpdateText also uses to mark a button.
            foreach (var (i, one) in row.Index()) MyClickManager.Instance.addEventListener(one.Object, _ => (onButtonFlag, onButtonNo) = (flag, i));
        }
    }

    void UpdateText(bool toTop)
    {
        // Each place reads the draft at its own index, so a greeting needs at least as many word
        // IDs as textList has nodes.
        foreach (var (i, place) in textList.Index()) place.Show(Words.GetText(wordIDs[i]), i == selectWord);
        btnList.ShowChosen((int)wordCat);
        // Set before the scroller resets, because rows fetch their words from this list through
        // GetWord.
        wordList = Words.GetWordList(wordCat);
        sc.Reset(wordList.Count, toTop);
    }

    void OnValueChangeAction()
    {
        Greetings.SetName(textID, GameUtils.FormatInputText(inputField.Text, Greetings.GetTextName(textID)!, NAME_LENGTH));
        // Reads the name back, so the field shows what was stored after formatting, not what was
        // typed.
        inputField.Text = Greetings.GetTextName(textID)!;
    }
}

/// <summary>One of the four places of a greeting.</summary>
public sealed class TextNode : Component
{
    [Wired] Label text;
    [Wired] Image selectImage;

    public void Show(string word, bool isChosen)
    {
        text.Text = word;
        selectImage.Sprite = Content.Sprite(isChosen ? "釣りトモエサやり_あいさつ変更詳細3" : "釣りトモエサやり_あいさつ変更詳細4");
    }
}

/// <summary>A word to choose.</summary>
public sealed class WordNode : Component, INode
{
    static readonly Color usual = Color.Parse("#0F204A"), chosen = Color.Parse("#F42867");

    [Wired] ChatPop pop;
    [Wired] Label wordText;
    [Wired] GameObject selObj;

    public void OnUpdateData(int index, int range)
    {
        var word = pop.GetWord(index);
        // GetWord gives null for an index outside the list, which hides the row.
        Active = word is not null;
        if (word is null) return;
        wordText.Text = word.word;
        // Renewed with each update, since a row may get another word; the press carries the word's
        // ID, not its index.
        RowTap.Presses(Object, ChatPop.BtnWord, word.id);
        selObj.Active = word.id == pop.SelectedWordID;
        wordText.Color = selObj.Active ? chosen : usual;
    }
}
