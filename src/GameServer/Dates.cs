namespace GameServer;

/// <summary>
/// Times that the server has noted while its clock was wrong. Whoever has one that still lies ahead would wait until then for news,
/// visits and answers, so at the next login it becomes the present time.
/// </summary>
sealed class Dates(Database data, IslandClock clock, Notices notices)
{
    public void Mend(long account)
    {
        if (clock.Now < Wire.Release) return;           // it is this time that is wrong
        long now = clock.Now.Ticks;
        data.Run("UPDATE account SET created = ?2 WHERE id = ?1 AND created NOT BETWEEN ?3 AND ?2", account, now, Wire.Release.Ticks);
        data.Run("UPDATE account SET visited = ?2 WHERE id = ?1 AND visited > ?2", account, now);
        data.Run("UPDATE feeding SET time = ?2 WHERE owner = ?1 AND time > ?2", account, now);
        data.Run("UPDATE follow SET since = ?2 WHERE (follower = ?1 OR followed = ?1) AND since > ?2", account, now);
        notices.BringForward(account);
    }
}
