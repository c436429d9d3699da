/*
 * Writes small layout files, builds them and checks the members, references, scenes and clips that
 * result. Make passes its XML to Write, which saves it under a temporary root, then has
 * Layout.Check find nothing wrong before Content.Make builds the object. TestBase and TestPop
 * receive what the XML says: attributes and elements fill their fields, and clips call their
 * methods by name. Roots and read layouts are shared, so each Write makes the loader forget what
 * it has read.
 */
namespace Engine.Tests;

public sealed class LayoutTests : Stage
{
    [Fact]
    public void Elements_become_objects_with_members_and_wires()
    {
        // Attributes find members by name, even a private field of the base class such as m_speed.
        // GoodsEntry elements reach goods by their type, without a field attribute.
        var pop = Make<TestPop>("""
            <TestPop size="560,420" title="おしらせ" m_speed="2.5" colors="#FF0000, #00FF00">
              <Image field="m_bar" name="first" at="10,-20" size="50,6" hit="true" color="#336699"/>
              <Image field="m_bar"/>
              <Empty field="m_bar"/>
              <Label field="m_text" fontSize="30">
                一行目
                二行目
              </Label>
              <GoodsEntry id="3" word="えさ" picture="#first"/>
              <GoodsEntry id="4" word="つりざお"/>
              <Group alpha="0.5"/>
            </TestPop>
            """);
        Assert.Equal((new(560, 420), "おしらせ", 2.5f), (pop.Object.Size, pop.title, pop.Speed));
        Assert.Equal([new(1, 0, 0), new(0, 1, 0)], pop.colors);
        Assert.Equal(3, pop.Bars.Count);
        // Elements with the same field are added in order, and Empty adds a null that keeps its
        // place.
        Assert.Null(pop.Bars[2]);
        var bar = pop.Bars[0]!;
        Assert.Equal(("first", new(10, -20), true, Color.Parse("#336699")), (bar.Object.Name, bar.Object.Anchored, bar.Hit, bar.Color));
        Assert.Equal(("一行目\n二行目", 30), (pop.Text.Text, pop.Text.FontSize));
        Assert.Equal(["3 えさ", "4 つりざお"], pop.goods.Select(g => $"{g.Id} {g.Word}"));
        // A Group element becomes a component of the pop itself, not a child object.
        Assert.Equal(0.5f, pop.Object.Get<Group>()!.Alpha);
        Assert.Equal("awake with 3 bars", pop.Woke);

        var twin = pop.Object.Clone().Get<TestPop>()!;
        // The clone's references must lead to its own parts; if they led to the original's,
        // changing one window would change the other.
        Assert.Same(twin.Object.Find("first")!.Get<Image>(), twin.Bars[0]);
        Assert.Same(twin.Object.Find("m_text")!.Get<Label>(), twin.Text);
        Assert.Equal(2.5f, twin.Speed);
    }

    [Fact]
    public void A_file_is_used_like_an_element_with_words_and_a_slot()
    {
        // {height|84} takes the word given by the user of the file, or else 84. An element whose
        // if comes out empty is left out, and Slot marks where the user's children go.
        Write("Plate", """
            <Plate size="200,{height|84}" with="Button">
              <Image name="ground" color="{tint|#FFFFFF}" fits="true"/>
              <Image name="sign" if="{sign}"/>
              <Panel name="inside"><Slot/></Panel>
              <Label name="word">{text}</Label>
            </Plate>
            """);
        Write("RedPlate", """<Plate tint="#FF0000" pressScale="0.5"><Label name="first"/></Plate>""");
        var pop = Make<TestPop>("""
            <TestPop>
              <RedPlate field="m_text" height="50">はい<Image field="m_bar"/></RedPlate>
              <Plate sign="yes"/>
            </TestPop>
            """);
        var plate = pop.Object.Find("m_text")!;
        // The height given to RedPlate passes through it to Plate, as does the text はい; without it
        // the plate would be 84 high.
        Assert.Equal(new(200, 50), plate.Size);
        Assert.Equal(new(1, 0, 0), plate.Find("ground")!.Get<Image>()!.Color);
        Assert.Equal(0.5f, plate.Get<Button>()!.PressScale);
        Assert.Null(plate.Find("sign"));
        Assert.NotNull(pop.Object.Find("Plate/sign"));
        Assert.Equal("はい", plate.Find("word")!.Get<Label>()!.Text);
        Assert.NotNull(plate.Find("inside/first"));
        Assert.Same(pop.Bars.Single(), plate.Find("m_bar")!.Get<Image>());
        Assert.Same(pop.Text, plate.Find("inside/first")!.Get<Label>());       // the first label below stands for the plate
    }

    [Theory]
    [InlineData("<Unheard/>", 2, "there is no <Unheard>")]
    [InlineData("<Image sprit='x'/>", 2, "Image has no sprit")]
    [InlineData("<Image alpha='much'/>", 2, "\"much\" is no number")]
    [InlineData("<Label align='Middle'/>", 2, "\"Middle\" is none of Centre")]
    [InlineData("<Image field='m_bars'/>", 2, "no component above has a field m_bars")]
    [InlineData("<Image field='m_text'/>", 2, "TestPop.m_text wants a Label")]
    [InlineData("<Label/>", 1, "nothing fills TestPop.m_text")]
    [InlineData("<GoodsEntry word='x' picture='#there'/>", 2, "GoodsEntry needs Id")]
    [InlineData("<ScrollList track='#there'/>", 2, "nothing here is named there")]
    [InlineData("<TestPop/><Wrong/>", 2, "<Wrong> contains itself")]
    [InlineData("<Group><Image></Group>", 2, "does not match")]
    [InlineData("<Image><Clip><Track set='x' keys='0 1, 2'/></Clip></Image>", 2, "\"2\" is no time with a value")]
    public void What_is_wrong_is_told_with_file_and_line(string element, int line, string what)
    {
        Write("Wrong", $"<TestPop>\n{element}\n</TestPop>");
        Assert.Contains(Layout.Check("Wrong"), p => p.File == "layouts/Wrong.xml" && p.Line == line && p.What.Contains(what));
    }

    [Fact]
    public void A_scene_is_built_in_pieces_and_wakes_when_it_is_allowed()
    {
        Scenes.Builder = Layout.BuildScene;
        Write("scenes/Harbour", """<TestPop><Label field="m_text"/><Image field="m_bar"/></TestPop>""");
        var load = Scenes.Load("Harbour");
        Steps(2);
        // Loading waits at 0.9 with nothing awake until Allowed is set; the next step wakes the
        // scene.
        Assert.Equal(0.9f, load.Progress);
        Assert.Null(GameObject.First<TestPop>()?.Woke);
        load.Allowed = true;
        Steps(1);
        Assert.Equal("awake with 1 bars", GameObject.First<TestPop>()!.Woke);
        Assert.Equal("Harbour", GameObject.First<TestPop>()!.Object.Name);
        Assert.NotNull(Scenes.Load("Nowhere").Error);
    }

    [Fact]
    public void A_clip_moves_calls_and_ends()
    {
        var pop = Make<TestPop>("""
            <TestPop>
              <Label field="m_text">
                <Panel name="light"/>
                <Clip name="Move" length="0.5">
                  <Track set="x" keys="0 10, 0.5 40" ease="Linear"/>
                  <Track set="active" of="light" keys="0 true, 0.25 false"/>
                  <Call at="0" method="Note" text="start"/>
                  <Call at="0.5" method="Note" text="end"/>
                </Clip>
                <Clip name="Turn" length="0.1" loop="true">
                  <Track set="angle" keys="0 0, 0.1 60" ease="Linear"/>
                  <Call at="0.05" method="Beat"/>
                </Clip>
              </Label>
            </TestPop>
            """);
        var (o, clip) = (pop.Text.Object, pop.Text.Object.Get<Clip>()!);
        clip.Play();
        // Play shows time 0 at once, before any step.
        Assert.Equal(10, o.X);
        Steps(15);
        // Sixty steps make a second, so 15 are 0.25, half of the clip: x is 10 + 30 / 2 = 25, and
        // light has just gone out.
        Assert.Equal(25, o.X, 3);
        Assert.False(o.Find("light")!.Active);
        Steps(14);
        Assert.True(clip.IsPlaying);
        Steps(1);
        Assert.Equal((40, false), (o.X, clip.IsPlaying));
        Assert.Equal(["start", "end"], pop.Notes);

        // Starting at 0.06 leaves out the beat at 0.05, so the next ones fall at 0.15 and 0.25. At
        // 0.26 the round stands at 0.06 again, and 60 * 0.6 is 36.
        clip.Play("Turn", from: 0.06f);
        Steps(12);                              // 0.26: two more turns
        Assert.Equal(["start", "end", "beat", "beat"], pop.Notes);
        Assert.Equal(36, o.Angle, 2);
        clip.Speed = 0;
        Steps(5);
        Assert.Equal(36, o.Angle, 2);
        o.Active = false;
        Assert.False(clip.IsPlaying);
        clip.Play("Move");
        clip.ShowLast();
        Assert.Equal(40, o.X);

        var twin = pop.Object.Clone().Get<TestPop>()!;
        twin.Text.Active = true;
        twin.Text.Object.Get<Clip>()!.Play("Move");
        Assert.True(twin.Text.Object.Get<Clip>()!.IsPlaying);
    }

    static T Make<T>(string xml) where T : Component
    {
        Write("Made", xml);
        Assert.Empty(Layout.Check("Made"));
        return Content.Make("Made")!.Get<T>()!;
    }

    static readonly string folder = Directory.CreateTempSubdirectory("layouts").FullName;

    static void Write(string name, string xml)
    {
        string file = Path.Combine(folder, "layouts", $"{name}.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, xml);
        Content.AddRoot(folder, first: true);
        // Must follow the writing: Made is written over by one test after another, and a layout
        // kept from before would hide the new text.
        LayoutFile.Forget();
    }
}

public abstract class TestBase : Component
{
    /// <summary>
    /// Check reports a layout that leaves this unfilled. m_bar may stay unfilled, and Bars then
    /// gives an empty list.
    /// </summary>
    [Wired] Label m_text = null!;
    [Wired] List<Image?>? m_bar = null;
    float m_speed = 0;

    public Label Text => m_text;
    public List<Image?> Bars => m_bar ?? [];
    public float Speed => m_speed;
}

public sealed class TestPop : TestBase
{
    public string title = "";
    public Color[] colors = [];
    public List<GoodsEntry> goods = [];
    public string? Woke;
    public List<string> Notes = [];

    /// <summary>
    /// Runs after the wiring, so the text records how many bars were filled by then.
    /// </summary>
    protected override void Awake() => Woke = $"awake with {Bars.Count} bars";

    /// <summary>
    /// Reached by name from a clip's Call element, whose text is the argument; renaming it breaks
    /// the XML above, and the same goes for Beat.
    /// </summary>
    void Note(string what) => Notes.Add(what);
    void Beat() => Notes.Add("beat");
}

/// <summary>
/// Attributes match the parameters whatever their case. Picture has a default and may be left out,
/// while a missing id is reported.
/// </summary>
public sealed record GoodsEntry(int Id, string Word, Image? Picture = null);
