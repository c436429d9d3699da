using System.Text.Encodings.Web;
using System.Text.Json;

namespace GameServer;

/// <summary>
/// All that a player's game can ask for, each under the name of its script. An answer is complete or a plain refusal:
/// anything else would throw the player back to the title.
/// </summary>
sealed class GameScripts
{
    public static readonly JsonSerializerOptions Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly Database data;
    readonly Accounts accounts;
    readonly ILogger log;
    readonly Dictionary<string, Script> scripts;

    /// <summary>Lets two passwords be hashed at a time. In a rush they would take the threads that answer everybody else.</summary>
    readonly SemaphoreSlim hashing = new(2);

    /// <summary>Lets one backup at a time be written. In a rush they would keep everybody else from the database.</summary>
    readonly SemaphoreSlim storing = new(1);

    public GameScripts(Database data, IslandClock clock, int seed, ILogger log)
    {
        this.data = data;
        this.log = log;
        var islanders = new Islanders(data, clock, seed);
        accounts = new Accounts(data, clock, islanders);
        var notices = new Notices(data, clock);
        var diamonds = new Diamonds(data, accounts, notices);
        var backups = new Backups(data, accounts, new WrongTries(clock));
        var friends = new Friends(data, clock, accounts, islanders);
        var feeding = new Feeding(data, clock, accounts, islanders);
        var inquiries = new Inquiries(data, clock, accounts, notices);
        var dates = new Dates(data, clock, notices);
        islanders.Settle();

        scripts = new()
        {
            ["user_regist"] = new(accounts.Register, Open: true),
            ["get_userdata"] = new(call =>
            {
                dates.Mend(call.Account);
                return accounts.Login(call);
            }),
            ["password_regist"] = new(accounts.SetPassword, Slow: true, Turns: hashing),
            ["friend_reward_clear"] = new(accounts.CountInvitation),
            ["get_friend_reward"] = new(accounts.Invitations),

            ["daiya_use"] = new(diamonds.Use),
            ["daiya_add"] = new(diamonds.Add),
            ["daiya_add_info"] = new(diamonds.AddFromNotice),

            ["send_so"] = new(backups.Keep, Turns: storing, BodyMost: Backups.FileMost),
            ["get_so2"] = new(backups.Fetch, Open: true, Slow: true, Turns: hashing),
            ["use_so"] = new(backups.Use, Open: true),

            ["get_info"] = new(notices.Newer),
            ["send_msg"] = new(inquiries.Keep),

            ["send_profile"] = new(friends.StoreProfile),
            ["get_friend_list"] = new(friends.All),
            ["get_recommend_user_list"] = new(friends.Recommend),
            ["add_recommend"] = new(friends.AskForRecommendation),
            ["find_user"] = new(friends.Find),
            ["check_friend_exists"] = new(friends.Exists, Open: true),
            ["follow_user"] = new(friends.Follow),
            ["follow_cancel_user"] = new(friends.Unfollow),
            ["send_house_img"] = new(_ => new Answer(), BodyMost: 256 << 10),

            ["feeding_tank"] = new(feeding.Feed),
            ["get_feeding_list"] = new(feeding.All),
        };
    }

    /// <summary>The last request failed because the disk could not be written.</summary>
    public bool CannotWrite { get; private set; }

    public bool Has(string script) => scripts.ContainsKey(script);

    /// <summary>The most bytes that a request may bring.</summary>
    public long BodyMost(string script) => scripts[script].BodyMost;

    /// <summary>Finds out who asks, before the body is read. An answer: he gets no further.</summary>
    public Answer? Admit(Call call) => Guarded(call, () =>
    {
        if (!scripts[call.Script].Open) call.Account = accounts.Authenticate(call.Text("user_hash")) ?? throw new Refusal(Code.NoSuchUser);
        return null;
    });

    /// <summary>Does what an admitted request asks for.</summary>
    /// <exception cref="OperationCanceledException">Whoever asked has gone before his turn came.</exception>
    public async Task<Answer> Run(Call call, CancellationToken gone)
    {
        var script = scripts[call.Script];
        if (script.Turns is not null) await script.Turns.WaitAsync(gone);
        try { return Done(call, script.Slow ? () => script.Work(call) : () => data.Atomically(() => script.Work(call))); }
        finally { script.Turns?.Release(); }
    }

    Answer Done(Call call, Func<Answer> work) => Guarded(call, () =>
    {
        var answer = work();
        CannotWrite = false;
        return answer;
    })!;

    Answer? Guarded(Call call, Func<Answer?> work)
    {
        try { return work(); }
        catch (Refusal refusal) { return new Answer(refusal.Code); }
        catch (Exception e)
        {
            CannotWrite = Database.IsDiskTrouble(e);
            log.LogError(e, "{Script} failed", call.Script);
            return new Answer(Code.Internal);
        }
    }

    /// <summary>
    /// Open: asked for without an account. Slow: hashes a password, so it is no transaction as a whole: that would hold up everybody else.
    /// Turns: what a request waits for before it is worked on.
    /// </summary>
    /// <param name="BodyMost">Bytes. A profile has a few thousand, a letter less.</param>
    sealed record Script(Func<Call, Answer> Work, bool Open = false, bool Slow = false, SemaphoreSlim? Turns = null, int BodyMost = 16 << 10);
}
