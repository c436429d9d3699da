using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.MasterData.AreaData;
using static Game.Save.UserEventData;

namespace Game.Tests.World;

/// <summary>The places of the real island and its rooms.</summary>
public sealed class PlaceTests : IslandStage
{
    public PlaceTests() => EnterIsland();

    AreaManager areas => world.m_areaManager;

    static void Complete(int id) => User.eventData.SetEventState(id, EventState.COMPLETE);

    [Theory]
    [InlineData(0, -100, TileTag.BASE, "おむかえ浜")]
    [InlineData(-2700, -1100, TileTag.BASE, "まちあわせ町")]
    [InlineData(-9000, 12000, TileTag.SEA, null)]
    public void The_map_knows_ground_and_sub_area_of_a_place(float x, float y, TileTag tag, string? name)
    {
        Assert.Equal(tag, areas.GetAreaTileTag(x, y));
        if (name is not null) Assert.Equal(name, Master.areaData.GetAreaData(areas.GetOutsideAreaID(x, y))?.name);
    }

    [Fact]
    public void The_bridge_is_water_only_while_it_is_all_the_way_up()
    {
        var middle = new Vector2(1024, -3872);
        var bridge = GameObject.First<MoveableBridge>()!;
        TileTag Tag() => areas.GetAreaTileTag(middle.X, middle.Y);

        Assert.Equal(TileTag.BASE, Tag());
        bridge.SetOpen(true);
        Seconds(1);
        Assert.Equal(TileTag.BASE, Tag());
        Seconds(0.3f);
        Assert.Equal(TileTag.SEA, Tag());
        bridge.SetOpen(false);
        Assert.Equal(TileTag.BASE, Tag());
    }

    [Fact]
    public void The_lake_below_the_manor_runs_dry_and_fills_again()
    {
        areas.ChangeArea(1117);
        var water = new CellGrid(Maps.Room(1117).Shapes("water"), InsideArea.TILE_SIZE).All().First();
        var at = AreaManager.INSIDE_POS + new Vector2(water.X + 0.5f, water.Y + 0.5f) * InsideArea.TILE_SIZE;
        TileTag Tag() => areas.GetAreaTileTag(at.X, at.Y);

        Assert.Equal(TileTag.SEA, Tag());
        areas.ChangeFishAreaJudge(false);
        areas.ChangeFishAreaJudge(false);
        Assert.Equal(TileTag.BLOCK, Tag());
        areas.ChangeFishAreaJudge(true);
        Assert.Equal(TileTag.SEA, Tag());
    }

    [Fact]
    public void A_room_that_is_left_drops_its_pictures_and_has_them_all_again_in_the_step_of_the_return()
    {
        const int Manor = 1104;
        var look = Visit().Object.Find("Look")!;
        var before = Pictures();
        Assert.Contains(before, picture => picture.Name.StartsWith("ground/"));
        Assert.Contains(before, picture => picture.Name.StartsWith("thing/"));

        areas.ChangeArea(OutsideArea.OUTSIDE_AREA_ID);
        Assert.Empty(Pictures());
        Seconds(0.1f);
        GC.Collect();
        areas.ChangeArea(Manor);
        Assert.Equal(before, Pictures());

        AreaBase Visit()
        {
            world.ChangeArea(Manor);
            world.player.SetPos(AreaManager.INSIDE_POS);
            world.m_virtualCamera.Snap();
            Seconds(0.2f);
            return areas.GetNowArea()!;
        }

        HashSet<(string Name, Vector2 At)> Pictures() => [.. look.All<Image>().Select(image => (image.Sprite!.Name, image.Object.World))];
    }

    [Theory]
    [InlineData(1, 2002)]
    [InlineData(2, 2003)]
    [InlineData(3, 2001)]
    [InlineData(5, 2005)]
    [InlineData(47, 2042)]
    [InlineData(100, 2100)]
    [InlineData(101, 2001)]
    public void Floors_of_the_mine_take_turns(int floor, int area)
    {
        areas.StartMining(floor);
        areas.ChangeArea(CaveManager.MINING_AREA_ID);
        Assert.Equal((floor, area, $"B{floor}F"), (areas.GetCaveFloorNum(), areas.GetNowAreaID(), areas.GetAreaName()));
    }

    [Fact]
    public void A_thing_of_the_story_that_hides_the_player_turns_glassy_unless_a_scene_plays()
    {
        var at = world.player.GetPos();
        var image = Prop.Make("boat-of-flowers", at, areas.GetNowArea()).Object.Get<Image>()!;
        image.Object.World += at - image.Filled.Centre;
        float Alpha() => image.Color.A;
        world.SetEventMode(false);
        Seconds(0.5f);
        Assert.InRange(Alpha(), 0.1f, 0.5f);

        world.SetEventMode(true);
        Seconds(0.5f);
        Assert.Equal(1, Alpha());
        world.SetEventMode(false);
        world.player.SetPos(at - new Vector2(0, 200));
        Seconds(0.5f);
        Assert.Equal(1, Alpha());
    }

    [Fact]
    public void Signs_hang_just_over_a_head_however_high_that_is()
    {
        float Signs(int id)
        {
            var islander = world.GetNPC(id)!;
            islander.Object.Active = true;
            islander.SetPos(world.player.GetPos());
            Seconds(0.1f);
            return islander.Object.All<OverHead>()[0].Object.Y;
        }

        Assert.InRange(Signs(NpcManager.UMI_ID), 50, 70);
        Assert.InRange(Signs(NpcManager.PIYO_ID), 0, 40);
    }

    [Fact]
    public void Street_lamps_burn_at_night_alone()
    {
        bool Burn() => Lamp.Burning.Any(lamp => lamp.Strength > 0);
        world.player.SetPos(-3495, -3600);
        world.m_virtualCamera.Snap();
        Seconds(1.2f);
        Assert.False(Burn());
        var night = new GameObject("Night", world.Object).Add<Darkness>();
        Seconds(1.2f);
        Assert.True(Burn());
        night.Object.Destroy();
        Seconds(1.2f);
        Assert.False(Burn());
    }

    [Fact]
    public void An_unknown_area_changes_nothing()
    {
        Forgive("there is no area 1234567");
        areas.ChangeArea(1234567);
        Assert.True(areas.IsOutSide);
    }

    [Fact]
    public void The_great_storm_takes_the_place_of_the_weather()
    {
        var direction = areas.gameManager.directionManager;
        bool Falls(WeatherType type) => areas.gameManager.Object.All<WeatherParticle>().Single(weather => weather.Object.Name == $"{type}").Object.Active;

        direction.ChangeWeather(WeatherType.RAIN, 0.1f, false);
        Assert.True(Falls(WeatherType.RAIN));
        Complete(17401);
        direction.ChangeWeather(WeatherType.SNOW, 0.1f, false);
        Assert.True(Falls(WeatherType.BLIZZARD));
        direction.ChangeWeather(WeatherType.RAIN, 0.1f, false);
        Assert.True(Falls(WeatherType.STORM));
        Complete(17505);
        direction.ChangeWeather(WeatherType.SNOW, 0.1f, false);
        Assert.True(Falls(WeatherType.SNOW));
    }
}
