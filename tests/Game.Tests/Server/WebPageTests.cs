/*
 * Opens the game's links and fetches the pages behind them from the local server. In the tests a
 * link ends up on the clipboard instead of in a browser, and Get takes it from there. The launch
 * page is also asked for directly, with queries that must leave no trace in it.
 */
using System.Net;
using Engine;
using Game.Server;

namespace Game.Tests.Server;

public sealed class WebPageTests : ServerStage
{
    [Fact]
    public void Every_page_that_the_game_opens_is_there_and_without_a_browser_its_address_is_copied()
    {
        Content.FindRoots();
        Action[] links =
        [
            SysUtil.OpenAppStore, SysUtil.OpenPrivacyPolicy, SysUtil.OpenReview, SysUtil.OpenLineFriend,
            MyUtil.OpenOfficialTwitter, MyUtil.OpenFuwamonTwitter,
        ];
        var pages = links.Select(open =>
        {
            open();
            Steps(1);
            // Must be read before the next link is opened, as each one replaces the clipboard's
            // text.
            return Get(App.Clipboard);
        }).ToList();
        Assert.All(pages, page => Assert.Equal(HttpStatusCode.OK, page.Status));
        Assert.Distinct(pages);
        Assert.Equal(HttpStatusCode.OK, Get("logo.svg").Status);
        Assert.Equal(HttpStatusCode.NotFound, Get("app_p/other.html").Status);
    }

    [Fact]
    public void A_shared_link_leads_to_the_game()
    {
        LogIn();
        // The link is the last word of the text to be shared.
        string shared = MyUtil.GetFeedingDeepLinkText().Split(' ')[^1].Trim();
        Assert.Contains($"href=\"hl-reelo://feeding?friend={Manager.FriendHash}\"", Get(shared).Text);
    }

    /// <summary>
    /// Each row hides the word in another place: in markup, as host, in a repeated parameter, as
    /// scheme.
    /// </summary>
    [Theory]
    [InlineData("scheme=hl-reelo&host=feeding&friend=%22%3E%3Cevil%3E1234")]
    [InlineData("scheme=hl-reelo&host=evil&friend=OsanpoDaijin")]
    [InlineData("scheme=hl-reelo&host=feeding&friend=OsanpoDaijin&friend=evil")]
    [InlineData("scheme=evil&host=feeding&friend=OsanpoDaijin&more=evil")]
    public void Nothing_else_of_a_link_gets_into_the_page(string query) => Assert.DoesNotContain("evil", Get($"launch?{query}").Text);

    static (HttpStatusCode Status, string Text) Get(string address)
    {
        using var client = new HttpClient();
        // A full address is used as it is; a relative one is resolved against the service's
        // address.
        using var answer = client.Send(new(HttpMethod.Get, new Uri(ServerAddresses.Service, address)));
        return (answer.StatusCode, new StreamReader(answer.Content.ReadAsStream()).ReadToEnd());
    }
}
