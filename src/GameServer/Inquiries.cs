namespace GameServer;

/// <summary>What players write to the people behind the game. Each letter is kept, and the reception says so.</summary>
sealed class Inquiries(Database data, IslandClock clock, Accounts accounts, Notices notices)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS inquiry (account INTEGER NOT NULL, time INTEGER NOT NULL, category INTEGER NOT NULL,
            text TEXT NOT NULL, device TEXT NOT NULL);
        """;

    const string Title = "おたより、うけとりました";
    const string Text = """
        受付です。
        おたよりは、たしかにおあずかりしました。

        きちんと読んで、きちんと考えます。
        お返事は、考えおわってからになります。

        お待ちのあいだ、海をどうぞ。
        """;

    public Answer Keep(Call call)
    {
        int category = call.Number("category");
        if (accounts.IsRepeated(call)) return new Answer();
        data.Run("INSERT INTO inquiry VALUES (?1, ?2, ?3, ?4, ?5)",
            call.Account, clock.Now.Ticks, category, call.Form("message"), call.Form("device_info"));
        notices.Write(call.Account, Title, Text);
        return new Answer();
    }
}
