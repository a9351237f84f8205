using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Boxes;

/// <summary>What somebody has for opening boxes.</summary>
sealed record BoxPlayer(string User)
{
    /// <summary>Boxes that cost nothing, and in Unix seconds when there is one more; 0 when no clock runs.</summary>
    public int Free { get; init; }

    public long Next { get; init; }

    public long Cards { get; init; }

    public long Luck { get; init; }

    /// <summary>Boxes opened so far.</summary>
    public long Opened { get; init; }
}

/// <summary>Keeps what people have won, and what they have for the next boxes.</summary>
sealed class BoxPlayers
{
    public const int MostFree = 2, SecondsToWait = Wire.BoxPrice.HoursToWait * 3600;
    readonly ServerTools tools;

    public BoxPlayers(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists box_player(user text primary key, free integer not null, next integer not null, cards integer not null, luck integer not null, opened integer not null) without rowid");
        tools.Store.Run($"create table if not exists box_left(user text not null, series integer not null, boxes integer not null, primary key(user, series)) without rowid");
        tools.Store.Run($"create table if not exists box_won(user text not null, prize text not null, at integer not null, primary key(user, prize)) without rowid");
        tools.Store.Run($"create table if not exists box_draw(id integer primary key, user text not null, series integer not null, prizes text not null, cards integer not null, at integer not null)");
        tools.Store.Run($"create index if not exists box_draw_of on box_draw(user, id)");
        tools.Store.Run($"create table if not exists box_answer(user text not null, attempt text not null, at integer not null, answer blob not null, primary key(user, attempt)) without rowid");
    }

    public long Now => tools.NowMs / 1000;

    /// <summary>As it is now: free boxes come while nobody looks. The first is there from the beginning.</summary>
    public BoxPlayer Of(string user)
    {
        if (tools.Store.First($"select free, next, cards, luck, opened from box_player where user = {user}") is not { } row)
        {
            var newcomer = new BoxPlayer(user) { Free = 1, Next = Now + SecondsToWait };
            Save(newcomer);
            return newcomer;
        }
        var player = new BoxPlayer(user) { Free = (int)row.Number(0), Next = row.Number(1), Cards = row.Number(2), Luck = row.Number(3), Opened = row.Number(4) };
        while (player.Next > 0 && player.Next <= Now)
            player = player with { Free = player.Free + 1, Next = player.Free + 1 < MostFree ? player.Next + SecondsToWait : 0 };
        return player;
    }

    public void Save(BoxPlayer player) => tools.Store.Run($"""
        insert or replace into box_player(user, free, next, cards, luck, opened)
        values({player.User}, {player.Free}, {player.Next}, {player.Cards}, {player.Luck}, {player.Opened})
        """);

    public HashSet<string> WonBy(string user) => [.. tools.Store.Rows($"select prize from box_won where user = {user}").Select(row => row.Text(0))];

    /// <summary>False when they had it already.</summary>
    public bool Win(string user, BoxPrize prize) => tools.Store.Run($"insert into box_won values({user}, {prize.Id}, {tools.NowMs}) on conflict do nothing") == 1;

    /// <summary>What an attempt to open boxes has brought; null when it is new.</summary>
    public byte[] AnswerTo(string user, string attempt) => tools.Store.First($"select answer from box_answer where user = {user} and attempt = {attempt}")?.Bytes(0);

    /// <summary>For a day: nobody tries the same again later.</summary>
    public void Keep(string user, string attempt, byte[] answer)
    {
        tools.Store.Run($"delete from box_answer where user = {user} and at < {tools.NowMs - 86_400_000L}");
        tools.Store.Run($"insert into box_answer values({user}, {attempt}, {tools.NowMs}, {answer})");
    }

    /// <summary>Boxes until one is certain to hold something rare.</summary>
    public int Left(string user, BoxSeries series) => (int)(tools.Store.First($"select boxes from box_left where user = {user} and series = {(long)series.Id}")?.Number(0) ?? BoxDraw.Guarantee);

    public void SetLeft(string user, BoxSeries series, int boxes) => tools.Store.Run($"insert or replace into box_left values({user}, {(long)series.Id}, {boxes})");
}
