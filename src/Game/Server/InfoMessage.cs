using System.Text.Json;
using Protocol;

namespace Game.Server;

/// <summary>One notice.</summary>
public sealed class InfoMessage
{
    readonly InfoData _info;

    InfoMessage(InfoData info) => _info = info;

    public int No { get; private init; }

    /// <summary>"all" for everybody; goes back to the server with the request for the gift.</summary>
    public string Div { get; private init; } = "";

    public string Date { get; private init; } = "";
    public int Hour { get; private init; }
    public string Title { get; private init; } = "";
    public string Msg { get; private init; } = "";

    /// <summary>Diamonds that come with the notice.</summary>
    public int Dia { get; private init; }

    public bool IsOpened { get; private set; }
    public bool IsReceivedDia { get; private set; }

    public string FormattedDateTime => Date.Replace('-', '/');

    internal static InfoMessage Create(JsonElement data, InfoData info) => new(info)
    {
        No = data.Int("info_no"),
        Div = data.Text("info_div"),
        Date = data.Text("info_date"),
        Hour = data.Int("info_hour"),
        Title = data.Text("info_title"),
        Msg = data.Text("info_msg"),
        Dia = data.Int("add_daiya"),
    };

    /// <summary>Stands in the list of a new player before the server has sent any.</summary>
    internal static InfoMessage Campaign(InfoData info) => new(info)
    {
        No = 0,
        Div = "all",
        Date = "2023-02-14",
        Title = "事前登録キャンペーン",
        Msg = "「なみのこ島＋～うみべの物語～」を\r\nプレイしていただきありがとうございます。\r\n\r\n事前登録キャンペーンとして【ダイヤ300個】を\r\n配布させていただきます。\r\n\r\n引き続きなみのこ島をお楽しみください♪\r\n",
        Dia = 300,
    };

    internal Dictionary<string, object> ToDictionary() => new()
    {
        ["info_no"] = No,
        ["info_div"] = Div,
        ["info_date"] = Date,
        ["info_hour"] = Hour,
        ["info_title"] = Title,
        ["info_msg"] = Msg,
        ["add_daiya"] = Dia,
    };

    public void RefreshStatus()
    {
        IsOpened = _info.OpenedMessageNoList.Contains(No);
        IsReceivedDia = _info.ReceivedDiaMessageNoList.Contains(No);
    }

    /// <summary>Marks the notice as read.</summary>
    public void SaveOpened()
    {
        if (!IsOpened) _info.MarkOpened(No);
    }

    /// <summary>Marks the notice's diamonds as received.</summary>
    public void SaveDiaReceived()
    {
        if (!IsReceivedDia) _info.MarkReceived(No);
    }
}
