using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Engine;
using Game.MainScreen;
using Game.Popups.Aquarium.Tank;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Server;

namespace Game.Tests.MainScreen;

/// <summary>The card, titles, friends and invitations, as far as they keep count.</summary>
public sealed class SocialTests : IslandStage
{
    public SocialTests()
    {
        Finish(10015, 10100);
        Manager.SetInviteFriendHash("OsanpoDaijin");
        EnterIsland();
        for (int i = 0; i < 8; i++)         // the news of the day
        {
            Seconds(0.5f);
            main.pops.CloseAll();
        }
    }

    [Fact]
    public void A_player_whose_game_sends_nonsense_can_be_looked_at_visited_and_fed()
    {
        var document = JsonObject.Create(Call("find_user", $"user_hash={So[Secret]}&friend_hash=OsanpoDaijin").GetProperty("profile"))!;
        document["PlayerName"] = "王\tさま" + new string('あ', 5000);
        document["Comment"] = "あ" + string.Concat(Enumerable.Repeat("🐟", 5000));
        document["FavoriteFish"] = -7;
        document["HousingItems"] = JsonSerializer.SerializeToNode(Enumerable.Repeat(3001, 500));
        document["Tank"]!["Fishes"] = JsonSerializer.SerializeToNode(new[] { 0, -7, 1 });
        document["Tank"]!["Accessories"] = JsonSerializer.SerializeToNode(Enumerable.Repeat(new { Id = 10001, X = 1e20, Y = 0 }, 5000));
        var odd = UserProfile.Create(JsonSerializer.SerializeToElement(document));
        Assert.Equal(("王さまあああ", 30), (odd.PlayerName, odd.Comment.EnumerateRunes().Count()));
        Assert.Equal((FishData.TUTORIAL_MADAI_ID, UserTankData.ACCE_MAX), (odd.FavoriteFish, odd.Tank.Accessories.Count));

        Visit(odd);
    }

    /// <summary>Nothing, a coin, a fish of the story, a rod, a piece of furniture, and far too much: in every place at once.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-7)]
    [InlineData(1)]
    [InlineData(957)]
    [InlineData(3001)]
    [InlineData(20001)]
    [InlineData(int.MaxValue)]
    public void No_id_in_a_friends_profile_ends_a_visit(int id)
    {
        string own = ServerAccessManager.Player!.CreateProfile()!.ToJson();
        string everywhere = Regex.Replace(own, @"(?<=\s)-?\d+(?=,?\n)", $"{id}");
        var document = JsonNode.Parse(everywhere)!;
        (document["FriendHash"], document["ProfileVer"]) = ("OsanpoDaijin", UserProfile.CurrentVersion);
        Visit(UserProfile.Create(JsonSerializer.SerializeToElement(document)));
    }

    void Visit(UserProfile odd)
    {
        User.profileData.SetProfile(odd);
        Press(main.Open<FriendProfilePop>(), FriendProfilePop.BtnGoHome, seconds: 3);
        Assert.True(world.IsFriendHome);
        main.TankPopOpen((int)TANK_TYPE.FRIEND);
        Press<TankPop>(TankPop.BtnFeed);
        Press<FeedSelectPop>(FeedSelectPop.BtnNormal, seconds: 4);
        Assert.NotNull(main.pops.Shown<FeedingPop>());
        Assert.DoesNotContain("Exception", LogText);
    }

    [Fact]
    public void The_phone_tells_of_a_new_friend_before_it_was_first_opened()
    {
        Finish(10102);
        main.UpdateSumapoNotice(SumapoPop.IconAll);
        int before = Badges();
        User.npcFriendData.StartFriend(3);
        main.UpdateSumapoNotice(SumapoPop.IconAll);
        Assert.Equal(before + 1, Badges());

        int Badges() => main.pops.Get<SumapoPop>().Object.All<NoticeIcon>().Sum(badge => Math.Max(0, badge.count));
    }

    [Fact]
    public void A_sticker_takes_the_first_free_place_and_a_seventh_finds_none()
    {
        var picker = main.Open<ProfileZissekiPop>();
        foreach (int id in (int[])[1, 2, 3, 4, 5, 6, 7]) picker.Toggle(id);
        Assert.Equal([1, 2, 3, 4, 5, 6], User.systemData.m_stickerList);
        foreach (int id in (int[])[5, 2, 7]) picker.Toggle(id);
        Assert.Equal([1, 7, 3, 4, 0, 6], User.systemData.m_stickerList);
    }

    [Theory]
    [InlineData(0, 0, "1 / 1")]
    [InlineData(10, 10, "1 / 1")]
    [InlineData(11, 1, "2 / 2")]
    public void The_last_page_holds_the_rest(int cleared, int onLastPage, string page)
    {
        for (int id = 1; id <= cleared; id++) User.achieveData.SetAchieveState(id, true);
        var picker = main.Open<ProfileZissekiPop>();
        picker.AddPage(1);
        picker.AddPage(1);
        Assert.Equal(onLastPage, picker.Object.All<ProfileZissekiNode>().Count(cell => cell.Active));
        Assert.Contains(picker.Object.All<Label>(), label => label.Text == page);
    }

    [Fact]
    public void The_phone_counts_new_titles_until_they_are_looked_at()
    {
        User.achieveData.AddAchieveCount(AchieveType.FISH_HIT, 300);
        main.SumapoPopOpen();
        var badge = main.pops.Get<SumapoPop>().Object.Find("frame/Titles")!.All<NoticeIcon>()[0];
        Assert.Equal(2, badge.count);
        var titles = main.Open<ZissekiPop>();
        titles.Choose(1);
        Press(titles, ZissekiPop.BtnClose);
        Assert.Equal(1, badge.count);
    }

    [Fact]
    public void A_follow_counts_also_when_the_card_is_left_for_a_visit()
    {
        var list = OpenFriends();
        Press(list, FriendPop.BtnCard);
        var card = main.pops.Get<FriendProfilePop>();
        Press(card, FriendProfilePop.BtnFollow);
        Press(card, FriendProfilePop.BtnGoHome);
        Seconds(3);
        Assert.True(main.gameManager.IsFriendHome);
        Assert.Equal([list.Rows[0].FriendHash], Manager.FollowHashList);

        // Looking at others there does not change whose island it is.
        string host = list.Rows[0].FriendHash;
        OpenFriends();
        Press(list, FriendPop.BtnCard, row: list.Rows.ToList().FindIndex(other => other.FriendHash != host));
        Press(card, FriendProfilePop.BtnFollow);
        Press(card, FriendProfilePop.BtnClose);
        Press(list, FriendPop.BtnClose);
        Assert.Equal(host, User.profileData.GetUserProfile()!.FriendHash);
    }

    [Fact]
    public void With_forty_friends_one_can_only_let_go()
    {
        var list = OpenFriends();
        Press(list, FriendPop.BtnCard);
        var card = main.pops.Get<FriendProfilePop>();
        Press(card, FriendProfilePop.BtnFollow);
        Press(card, FriendProfilePop.BtnClose);
        var friend = User.profileData.GetUserProfile()!;
        User.profileData.GetUserProfileList(LIST_TYPE.FOLLOW).AddRange(Enumerable.Repeat(friend, GAME_DEF.FOLLOW_MAX_NUM - 1));

        card.Open();
        Assert.True(card.ToggleFollow() && card.ToggleFollow());
        User.profileData.SetProfile(list.Rows.First(other => !other.IsFollow));
        card.Open();
        Assert.False(card.ToggleFollow());
        Assert.False(card.isFollow);
    }

    [Fact]
    public void Rewards_for_invitations_come_once_and_only_when_they_are_due()
    {
        main.OpenInvitePop();
        Seconds(1);
        var invitation = main.pops.Get<InvitePop>();
        int diamonds = FreeDia;
        Press(invitation, InvitePop.BtnInvited);
        Assert.Equal(diamonds + 1000, FreeDia);
        Assert.True(User.systemData.GetReceivedFlag());

        Press(invitation, InvitePop.BtnReceive);
        Assert.Equal(diamonds + 1000, FreeDia);

        // Two friends have come: the first reward is diamonds, the second five snacks. What is taken goes to the end.
        So["AppServer.FriendRewardCount"] = 2;
        Manager.Initialize();
        for (int i = 0; i < 3; i++) Press(invitation, InvitePop.BtnReceive);
        Press(invitation, InvitePop.BtnReceive, row: 9);
        Assert.Equal((diamonds + 2000, 5), (FreeDia, User.itemData.GetItemCount(FishPresentData.SpecialBaitID)));
        Assert.Equal([3, 1, 2], [invitation.GetRewardID(0), invitation.GetRewardID(8), invitation.GetRewardID(9)]);
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(10, 50)]
    [InlineData(159, 1)]
    [InlineData(459, 1)]
    [InlineData(460, null)]
    public void A_friendship_tells_how_far_its_next_stage_is(int points, int? rest) => Assert.Equal(rest, Friendship.PointsToNextStage(points));

    FriendPop OpenFriends()
    {
        main.OpenFriendPop();
        Seconds(1);
        var list = main.pops.Get<FriendPop>();
        Press(list, FriendPop.BtnFollower);
        return list;
    }
}
