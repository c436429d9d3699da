using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Protocol;

namespace Bench;

/// <summary>A player without a game, who asks the server for something about once a second.</summary>
sealed class ServerPlayer(HttpClient http, int number)
{
    const int SaveBytes = 200_000;

    readonly Random dice = new(number);
    readonly byte[] save = [.. "SQLite format 3\0"u8, .. new byte[SaveBytes]];
    readonly string profile = new Game.Server.UserProfile { PlayerName = $"p{number}" }.ToJson();
    string key = "";
    long expected, balance;

    /// <summary>The account, as requests name it.</summary>
    public string User { get; private set; } = "";

    public List<double> Times { get; } = [];
    public int Errors { get; private set; }
    public bool IsBalanced => expected == balance;

    public async Task Play(DateTime until)
    {
        await Pause();
        var account = await Ask("user_regist", $"user_hash={Uri.EscapeDataString(Token())}&dev_hash=-");
        User = $"user_hash={account.GetProperty("user_hash")}";
        TakeKey(account);
        await Ask("send_profile", $"{User}&name=p{number}&body_skin=5001", new StringContent(profile));
        await Ask("add_recommend", User, new StringContent(""));
        while (DateTime.UtcNow < until)
        {
            await Pause();
            await Next();
        }
    }

    async Task Next()
    {
        string fresh = $"{User}&xram={dice.Next()}";
        switch (dice.Next(10))
        {
            case 0: TakeKey(await Ask("get_userdata", $"{fresh}&dev_hash=-")); break;
            case 1: await Ask("get_friend_list", fresh); break;
            case 2: await Ask("get_feeding_list", fresh); break;
            case 3: await Ask("get_info", $"{fresh}&info_all_last_no=0&info_only_last_no=0&install_date=2026-04-01"); break;
            case 4: await Ask("send_so", $"{fresh}&type=auto", new ByteArrayContent(save)); break;
            case 5: await Ask("feeding_tank", $"{fresh}&friend_hash=OsanpoDaijin&bait_id=0&msg_id1=0&msg_id2=0&msg_id3=0&msg_id4=0"); break;
            case 6: await Ask("send_profile", $"{fresh}&name=p{number}&body_skin=5001", new StringContent(profile)); break;
            case 7 when expected >= 100:
                expected -= 100;
                balance = Free(await Ask("daiya_use", $"{fresh}&daiya_use_id=1&num=1&daiya=100"));
                break;
            default:
                expected += 100;
                var granted = await Ask("daiya_add", $"{fresh}&key={key}&daiya_add_id=100");
                TakeKey(granted);
                balance = Free(granted);
                break;
        }
    }

    async Task<JsonElement> Ask(string script, string query, HttpContent? body = null)
    {
        long start = Stopwatch.GetTimestamp();
        using var response = body is null ? await http.GetAsync($"{script}.php?{query}") : await http.PostAsync($"{script}.php?{query}", body);
        var answer = JsonDocument.Parse(await response.Content.ReadAsByteArrayAsync()).RootElement;
        Times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        if (answer.GetProperty("result").GetString() != Code.Ok) Errors++;
        return answer;
    }

    void TakeKey(JsonElement answer) => key = Wire.RequestKey(answer.GetProperty("time").GetInt64());

    static long Free(JsonElement answer) => answer.GetProperty("daiya_muryo").GetInt64();

    Task Pause() => Task.Delay(dice.Next(2000));

    string Token()
    {
        using var aes = Aes.Create();
        aes.Key = Convert.FromBase64String(Wire.TokenKey);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes($"{Wire.TokenWord}{number + 1}"), Convert.FromBase64String(Wire.TokenVector)));
    }
}
