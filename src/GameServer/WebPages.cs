namespace GameServer;

/// <summary>What the game opens in the player's browser, and what its shared links lead to. Each is a file of "pages" in one frame.</summary>
static class WebPages
{
    const int FriendCodeLength = 12;

    static readonly Dictionary<string, string> files = new()
    {
        ["/"] = "official",
        ["/official"] = "official",
        ["/hl-reelo"] = "download",
        ["/hl-friend"] = "letters",
        ["/hl-fuwamo"] = "fuwamo",
        ["/app_p/privacy.html"] = "privacy",
        ["/api_v1/review.php"] = "review",
    };

    /// <summary>Where in the game a link may lead.</summary>
    static readonly string[] linkHosts = ["feeding"];

    public static void Map(WebApplication app)
    {
        foreach (var (path, file) in files) app.MapGet(path, () => Page(Text(file)));
        app.MapGet("/logo.svg", () => Results.Content(Resource.Text("logo.svg"), "image/svg+xml"));
        app.MapGet("/launch", (HttpRequest request) => Launch($"{request.Query["host"]}", $"{request.Query["friend"]}"));
        app.MapFallback("{*path}", () => Page(Text("missing"), StatusCodes.Status404NotFound));
    }

    /// <summary>Anybody can make such a link: only a known host and a well-formed code get into the page.</summary>
    static IResult Launch(string host, string friend) =>
        linkHosts.Contains(host) && friend.Length == FriendCodeLength && friend.All(char.IsAsciiLetterOrDigit)
            ? Page(Text("launch").Replace("{link}", $"hl-reelo://{host}?friend={friend}").Replace("{friend}", friend))
            : Page(Text("missing"), StatusCodes.Status400BadRequest);

    static IResult Page(string body, int status = StatusCodes.Status200OK) =>
        Results.Content(Text("frame").Replace("{body}", body), "text/html; charset=utf-8", statusCode: status);

    static string Text(string file) => Resource.Text($"{file}.html");
}
