namespace Game.Tests.Shell;

public sealed class DeepLinkTests
{
    [Theory]
    [InlineData("hl-reelo://open", "")]
    [InlineData("hl-reelo://open?", "")]
    [InlineData("hl-reelo://open?a=1&b=2", "a:1 b:2")]
    [InlineData("hl-reelo://open?a=1&b", "a:1")]
    [InlineData("hl-reelo://open?a=1=2&b=3", "a:1 b:3")]
    [InlineData("hl-reelo://open?x&&y", "0:x 1: 2:y")]
    [InlineData("hl-reelo://open?x", "0:x")]
    [InlineData("hl-reelo://open?a=1?b=2", "a:1")]
    [InlineData("hl-reelo://open?a=1&a=2", "a:1")]
    public void A_link_names_a_place_and_values(string url, string expected)
    {
        var link = DeepLink.Parse(url);
        Assert.Equal("open", link.Host);
        Assert.Equal(expected, string.Join(' ', link.Params.Select(p => $"{p.Key}:{p.Value}")));
    }
}
