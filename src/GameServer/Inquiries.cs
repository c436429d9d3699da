namespace GameServer;

/// <summary>What players write to the people behind the game. Each letter is kept, and the reception says so.</summary>
sealed class Inquiries(Database data, IslandClock clock, Accounts accounts, Notices notices)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS inquiry (account INTEGER NOT NULL, time INTEGER NOT NULL, category INTEGER NOT NULL,
            text TEXT NOT NULL, device TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS inquiry_account ON inquiry (account, time);
        """;

    /// <summary>A player can send so many in a day, and so many characters in each. The game itself takes up to 400.</summary>
    const int PerDay = 30, LengthMost = 2000;

    const string Title = "おたより、受け取りました";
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
        var (message, device) = (call.Form("message"), call.Form("device_info"));
        if (message.Length > LengthMost || device.Length > LengthMost) throw new Refusal(Code.BadParameters);
        if (accounts.IsRepeated(call)) return new Answer();
        if (data.Value<long>("SELECT COUNT(*) FROM inquiry WHERE account = ?1 AND time BETWEEN ?2 AND ?3",
            call.Account, clock.Now.AddDays(-1).Ticks, clock.Now.Ticks) >= PerDay) throw new Refusal(Code.BadParameters);
        data.Run("INSERT INTO inquiry VALUES (?1, ?2, ?3, ?4, ?5)", call.Account, clock.Now.Ticks, category, message, device);
        notices.Write(call.Account, Title, Text);
        return new Answer();
    }
}
