using Engine;
using Game.Server;

namespace Game.Save;

/// <summary>Levels, power, coins, diamonds and HP.</summary>
public sealed class UserMainData : ValueStore
{
    /// <summary>Ticks in which the whole bar fills, whatever the maximum.</summary>
    const double FullRecharge = 600 * TimeSpan.TicksPerSecond;

    static readonly int[] SEND_FISHING_LV = [30, 50, 80, 90, 100, 120, 150, 200, 300, 400, 500, 600, 700, 800, 900, 999];
    static readonly int[] SEND_MINING_LV = [20, 50, 80, 120, 150];

    protected override MySQL Area => MySqlLiteManager.so;

    /// <summary>HP comes back by itself; off while a fight runs.</summary>
    public bool IsAutoRecharge { get; set; } = true;

    public override void createPlayData()
    {
        Set("MainState.Lv", 1);
        Set("MainState.Exp", 0L);
        Set("MainState.Power", 1);
        Set("MainState.Money", 0);
        Set("MainState.PayDia", 0);
        Set("MainState.FreeDia", 0);
        Set("MainState.Jewel", 0);
        Set("MainState.Hp", GAME_DEF.LV1_HP);
        Set("MainState.MaxHp", GAME_DEF.LV1_HP);
        Set("MainState.MiningLv", 1);
        Set("MainState.MiningExp", 0L);
        Set("MainState.MiningMaxFloor", 0);
        Set("MainState.LastRechargeDate", Now);
    }

    /// <summary>
    /// Level and experience follow from each other, and the full HP from both levels. Where a damaged save has lost one, it is made of the others.
    /// </summary>
    public override void Load()
    {
        if (GetLv() < 1) Set("MainState.Lv", NowLevel(GetExp()));
        else if (GetLv() > 1 && GetExp() == 0) Set("MainState.Exp", CalcTotalExp(GetLv() - 1));
        if (GetMiningLv() < 1) Set("MainState.MiningLv", NowMiningLevel(GetMiningExp()));
        else if (GetMiningLv() > 1 && GetMiningExp() == 0) Set("MainState.MiningExp", Total(GetMiningLv() - 1, CalcMiningExp));
        MaxHPUpdate();
    }

    // Levels

    public int GetLv() => Int("MainState.Lv");
    public long GetExp() => Long("MainState.Exp");
    public int GetMiningLv() => Int("MainState.MiningLv");
    public long GetMiningExp() => Long("MainState.MiningExp");
    public int GetMiningMaxFloor() => Int("MainState.MiningMaxFloor");

    /// <summary>Experience from a level to the next.</summary>
    public static long CalcExp(int lv) => (long)lv * lv * (lv <= 100 ? 10 : 15);

    /// <summary>Experience from the start to the end of a level.</summary>
    public static long CalcTotalExp(int lv) => Total(lv, CalcExp);

    static long CalcMiningExp(int lv) => 3L * lv * lv;

    static long Total(int lv, Func<int, long> step)
    {
        long total = 0;
        for (int i = 1; i <= lv; i++) total += step(i);
        return total;
    }

    /// <summary>How much of his level the player has learned, from 0 to 1. At the last one he knows it all.</summary>
    public float GetLvProgress() =>
        GetLv() >= GAME_DEF.FISHING_Lv_MAX ? 1 : Math.Clamp((GetExp() - CalcTotalExp(GetLv() - 1)) / (float)CalcExp(GetLv()), 0, 1);

    public static int NowLevel(long nowExp) => Level(nowExp, CalcExp);

    public static int NowMiningLevel(long nowExp) => Level(nowExp, CalcMiningExp);

    static int Level(long exp, Func<int, long> step)
    {
        int lv = 1;
        while ((exp -= step(lv)) >= 0) lv++;
        return lv;
    }

    public long AddExp(long value)
    {
        CalcUtil.SafeAdd(GetExp(), value, out long total);
        total = Math.Min(total, GAME_DEF.FISHING_EXP_MAX);
        SetLv(NowLevel(total));
        MaxHPUpdate();
        Set("MainState.Exp", total);
        return total;
    }

    public void SetLv(int lv)
    {
        if (lv == GetLv()) return;
        Set("MainState.Lv", lv);
        UserPowerUpdate();
        if (SEND_FISHING_LV.Contains(lv)) SysUtil.SendEventUnique("LvFising", lv, 3);
        ServerAccessManager.Instance.SendProfileRequest();
    }

    public long AddMiningExp(long value)
    {
        CalcUtil.SafeAdd(GetMiningExp(), value, out long total);
        total = Math.Min(total, GAME_DEF.MINING_EXP_MAX);
        SetMiningLv(NowMiningLevel(total));
        MaxHPUpdate();
        Set("MainState.MiningExp", total);
        return total;
    }

    public void SetMiningLv(int lv)
    {
        if (lv == GetMiningLv()) return;
        Set("MainState.MiningLv", lv);
        if (SEND_MINING_LV.Contains(lv)) SysUtil.SendEventUnique("LvMining", lv, 3);
    }

    /// <summary>Notes a floor of the mine, if it is the deepest so far.</summary>
    public void SetMiningMaxFloor(int value)
    {
        if (GetMiningMaxFloor() >= value) return;
        Set("MainState.MiningMaxFloor", value);
        User.achieveData.UpdateAchieveMaxCount(AchieveType.MINING_FLOOR, value, true);
        if (value % 10 == 0) SysUtil.SendEventUnique("MiningFloor", value, 3);
    }

    // Fishing power

    public int GetPower() => Int("MainState.Power");

    public void SetPower(int value) => Set("MainState.Power", value);

    public static int GetLvPower(int lv) => GAME_DEF.POWER_GROW_VALUE * Math.Min(lv, GAME_DEF.POWER_UP_LV_MAX);

    public int CalcPower(int lv) => User.itemData.GetRodPower() + GetLvPower(lv);

    public void UserPowerUpdate() => SetPower(CalcPower(GetLv()));

    // Coins

    public int GetMoney() => Int("MainState.Money");

    public void SetMoney(int value) => Set("MainState.Money", value);

    public void AddMoney(int value)
    {
        if (value < 1) return;
        CalcUtil.SafeAdd(GetMoney(), value, out int balance);
        SetMoney(balance);
        User.achieveData.AddAchieveCount(AchieveType.TOTAL_COIN, value);
        User.achieveData.UpdateAchieveMaxCount(AchieveType.SAVE_COIN, balance, true);
        if (balance == UserAchieveData.CURRENT_COIN_VALUE) User.achieveData.UpdateAchieveMaxCount(AchieveType.CURRENT_COIN, 1, true);
    }

    /// <summary>Pays coins. False, and nothing is paid, when there are too few.</summary>
    public bool UseMoney(int value)
    {
        int balance = GetMoney();
        if (value <= 0 || balance < value) return false;
        User.achieveData.AddAchieveCount(AchieveType.USE_COIN, value);
        if (balance == UserAchieveData.CURRENT_COIN_VALUE) User.achieveData.UpdateAchieveMaxCount(AchieveType.CURRENT_COIN, 1, true);
        SetMoney(balance - value);
        return true;
    }

    // Diamonds: the server keeps the balances and its client writes them here

    public int GetPayDia() => Int("MainState.PayDia");
    public int GetFreeDia() => Int("MainState.FreeDia");
    public int GetDia() => GetPayDia() + GetFreeDia();

    /// <param name="subKey">Tells the server which grant of that kind it is.</param>
    public void AddDia(DiaAdd dia, string? subKey, Action? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        ServerAccessManager.Instance.AddDiaRequest(dia, subKey, null, _ =>
        {
            successCallback?.Invoke();
            User.achieveData.AddAchieveCount(AchieveType.TOTAL_DIA, dia.PayDia() + dia.FreeDia());
            m_isUpdated = true;
        }, failureCallback);

    /// <param name="goods">What he is owed if the answer is lost for good. Without any it is a skip ticket, which pays for the same.</param>
    /// <param name="counts">What is then counted for achievements, beside the diamonds.</param>
    public void UseDia(DiaUse dia, int num, Action? successCallback = null, Action<ApiResult>? failureCallback = null,
        IReadOnlyList<(int Item, int Count)>? goods = null, IReadOnlyList<(AchieveType Counter, int By)>? counts = null) =>
        ServerAccessManager.Instance.UseDiaRequest(dia, num, null, _ =>
        {
            User.achieveData.AddAchieveCount(AchieveType.USE_DIA, dia.Dia() * num);
            successCallback?.Invoke();
            m_isUpdated = true;
        }, failureCallback, goods ?? [(ItemData.ADSKIP_ID, 1)], counts);

    /// <summary>Spends a ticket that spares a notice; one from the shop goes before a trial one.</summary>
    public void UseAdSkipTicket() =>
        User.itemData.RemoveItem(User.itemData.IsExistItem(ItemData.ADSKIP_ID) ? ItemData.ADSKIP_ID : ItemData.ADSKIP_TRIAL, 1);

    // HP

    /// <summary>Never more than fit: what the last night has lent goes with it.</summary>
    public int GetHP() => Math.Min(Int("MainState.Hp"), GetMaxHP());

    /// <summary>It is the story's last night: its neighbours lend the player their strength.</summary>
    public bool IsLastNight => User.eventData.IsUnderWay(17711);

    /// <summary>The full HP; the last night lends a thousand.</summary>
    public int GetMaxHP() => Int("MainState.MaxHp") + (IsLastNight ? 1000 : 0);

    public void SetHP(int value)
    {
        int max = GetMaxHP();
        if (GetHP() >= max) SetLastRechargeDate(Now);       // the recharge begins when the bar is no longer full
        Set("MainState.Hp", Math.Clamp(value, 0, max));
    }

    public void AddHP(int value) => SetHP(GetHP() + value);

    public void SetDamage(int value) => SetHP(GetHP() - value);

    /// <param name="value">Share of the whole bar.</param>
    public void SetRechargeHPPer(float value) => AddHP((int)MathF.Ceiling(GetMaxHP() * value));

    public int CalcMaxHP(int lv) => (lv <= 150 ? 5 * lv - 5 : lv + 595) + 2 * GetMiningLv() + 148;

    public void MaxHPUpdate() => Set("MainState.MaxHp", CalcMaxHP(GetLv()));

    public long GetLastRechargeDate() => Long("MainState.LastRechargeDate");

    public void SetLastRechargeDate(long ticks) => Set("MainState.LastRechargeDate", ticks);

    public void AutoRechargeHP()
    {
        if (!IsAutoRecharge || !ServerClock.IsKnown) return;
        int max = GetMaxHP(), hp = GetHP();
        if (hp >= max) return;

        long last = GetLastRechargeDate(), elapsed = Now - last;
        if (last == 0 || elapsed < 0)       // the damage came before the server had told the time, or by a clock that has been set back
        {
            SetLastRechargeDate(Now);
            return;
        }

        int gain = (int)Math.Min((double)elapsed * max / FullRecharge, max);
        if (gain < 1) return;
        Log.Debug($"{gain}回復しました！");
        SetHP(hp + gain);
        SetLastRechargeDate(last + (long)(gain * FullRecharge / max));
    }

    /// <summary>How many fish a pond holds.</summary>
    public int GetAquaFishMax() => UserAquaData.AQUA_SIZE;
}
