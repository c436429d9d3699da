using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Protocol;

namespace Bench;

/// <summary>Five hundred players on one server process for a minute, each asking for something about once a second.</summary>
static class ServerLoad
{
    const int Players = 500, SaveBytes = 200_000;
    static readonly TimeSpan length = TimeSpan.FromMinutes(1);

    public static IEnumerable<(string What, string Bar, string Found)> Measure() => Run().Result;

    static async Task<(string, string, string)[]> Run()
    {
        string folder = Directory.CreateTempSubdirectory("reelo-load-").FullName;
        using var server = Process.Start(new ProcessStartInfo("dotnet", ["exec", Path.Combine(AppContext.BaseDirectory, "GameServer.dll"), "--data", folder])
        {
            RedirectStandardOutput = true,
        })!;
        try
        {
            string address = (await server.StandardOutput.ReadLineAsync())!.Split(' ')[^1];
            using var http = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = Players }) { BaseAddress = new Uri(address + "v1/") };
            var end = DateTime.UtcNow + length;
            var players = Enumerable.Range(0, Players).Select(i => new Player(http, i)).ToArray();
            await Task.WhenAll(players.Select(player => player.Play(end)));

            var times = players.SelectMany(player => player.Times).Order().ToArray();
            server.Refresh();
            return
            [
                ($"errors in {times.Length:#,0} requests of {Players} players in a minute", "0", $"{players.Sum(player => player.Errors)}"),
                ("players whose diamonds do not add up", "0", $"{players.Count(player => !player.IsBalanced)}"),
                ("half of the answers within", "", Milliseconds(times[times.Length / 2])),
                ("99 of 100 answers within", "", Milliseconds(times[times.Length * 99 / 100])),
                ("processor time of the server", "", $"{server.TotalProcessorTime.TotalSeconds:0} s"),
                ("memory of the server", "", $"{server.WorkingSet64 >> 20} MB"),
            ];
        }
        finally
        {
            server.Kill();
            server.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }
    }

    static string Milliseconds(double value) => string.Create(CultureInfo.InvariantCulture, $"{value:0.0} ms");

    sealed class Player(HttpClient http, int number)
    {
        readonly Random dice = new(number);
        readonly byte[] save = [.. "SQLite format 3\0"u8, .. new byte[SaveBytes]];
        readonly string profile = new Game.Server.UserProfile { PlayerName = $"p{number}" }.ToJson();
        string user = "", key = "";
        long expected, balance;

        public List<double> Times { get; } = [];
        public int Errors { get; private set; }
        public bool IsBalanced => expected == balance;

        public async Task Play(DateTime end)
        {
            await Pause();
            var account = await Ask("user_regist", $"user_hash={Uri.EscapeDataString(Token())}&dev_hash=-");
            user = $"user_hash={account.GetProperty("user_hash")}";
            TakeKey(account);
            await Ask("send_profile", $"{user}&name=p{number}&body_skin=5001", new StringContent(profile));
            await Ask("add_recommend", user, new StringContent(""));
            while (DateTime.UtcNow < end)
            {
                await Pause();
                await Next();
            }
        }

        async Task Next()
        {
            string fresh = $"{user}&xram={dice.Next()}";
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
}
