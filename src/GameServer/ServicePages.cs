namespace GameServer;

/// <summary>The maker's other servers: counters and push registration. They answer, and keep nothing.</summary>
static class ServicePages
{
    public static void Map(WebApplication app, Faults faults)
    {
        Answer("/install/reelo_install.php", "OK");
        Answer("/api_v1/send_event_ver2.php", "OK");
        Answer("/tenjin/get_tenjin_stat.php", "0");
        Answer("/api/v1/firebase_token", "");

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
