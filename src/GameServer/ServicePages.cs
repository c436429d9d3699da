namespace GameServer;

/// <summary>The maker's other servers: counters, push registration and a page for whoever comes by browser.</summary>
static class ServicePages
{
    const string Page = """
        <!doctype html>
        <html lang="ja">
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <title>なみのこ島</title>
        <style>
          body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: linear-gradient(#8fd0f0 55%, #ffe9b8 55%); font: 18px/1.9 sans-serif; color: #3a3f5c }
          main { background: #fff9ea; border-radius: 28px; padding: 28px 40px; max-width: 22em; text-align: center }
          h1 { font-size: 26px; margin: 0 0 12px }
        </style>
        <main>
          <h1>なみのこ島</h1>
          <p>ここは島の受付です。<br>ご用の方は、ゲームの中からどうぞ。</p>
          <p>お待ちのあいだ、海の絵をごらんください。<br>うしろにあります。</p>
        </main>
        """;

    public static void Map(WebApplication app, Faults faults)
    {
        Answer("/install/reelo_install.php", "OK");
        Answer("/api_v1/send_event_ver2.php", "OK");
        Answer("/tenjin/get_tenjin_stat.php", "0");
        Answer("/api/v1/firebase_token", "");
        app.MapFallback(() => Results.Content(Page, "text/html; charset=utf-8"));

        void Answer(string path, string body) => app.Map(path, async (HttpContext context) =>
        {
            var fault = faults.Next(Path.GetFileNameWithoutExtension(path));
            await Task.Delay(fault.Delay);
            if (fault.Drop) context.Abort();
            else if (fault.Status is { } status) context.Response.StatusCode = status;
            else await context.Response.WriteAsync(fault.Code ?? body);
        });
    }
}
