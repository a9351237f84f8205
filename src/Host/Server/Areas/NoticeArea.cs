/*
 * Gathers what others did into one list, from echoes, likes and follows, and marks which of it is
 * newer than the user's last look. List does the reading for both routes; opening the notices
 * moves the mark in notice_seen, while asking for the count leaves it.
 */
using System.Linq;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What others did with the user's posts.</summary>
sealed class NoticeArea : IServerArea
{
    const int Most = 60;

    readonly ServerTools tools;

    public NoticeArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists notice_seen(user text primary key, at integer not null) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/notices", r =>
        {
            // Must come before the mark is moved, or nothing in the answer would be new.
            var found = List(r.User);
            tools.Store.Run($"insert into notice_seen values({r.User}, {tools.NowMs}) on conflict do update set at = excluded.at");
            return found;
        });
        // Counts within the list, so it goes no higher than Most.
        routes.Json("phone/notices/new", r => new JObject { ["count"] = List(r.User).Count(notice => (bool)notice["new"]) });
    }

    /// <summary>The latest first. What was thrown has a name, what was written its words.</summary>
    JArray List(string me)
    {
        var seen = tools.Store.First($"select at from notice_seen where user = {me}")?.Number(0) ?? 0;
        // Follows carry post 0 and pass only while the user has no friend row for the follower;
        // the rest must belong to a post of the user's. A reaction is dated no earlier than its
        // post: a like at 100 on a post at 200 counts as 200. "order by 5" means that date.
        return new(tools.Store.Rows($"""
            select n.post, n.user, case when mine.notename <> '' then mine.notename else u.nickname end, u.avatar, max(n.at, coalesce(p.at, 0)) at, n.liked, n.said, n.thrown, n.times, coalesce(p.text, ''), coalesce(p.picture, '')
            from (select post, user, at, 0 liked, coalesce(json_extract(acted, '$.show.final_text'), '') said, name_key thrown, times from echo where owner = {me}
                union all select post, user, at, 1, '', '', 0 from post_like
                union all select 0, user, at, 0, '', '', 0 from follow where target = {me}) n
                left join post p on p.id = n.post and p.user = {me} join user u on u.id = n.user
                left join friend mine on mine.user = {me} and mine.friend = n.user
            where n.user <> {me} and coalesce(mine.blocked, 0) = 0 and (p.id is not null or n.post = 0 and mine.user is null)
            order by 5 desc limit {Most}
            """).Select(row => new Notice(row.Number(0), row.Text(1), row.Text(2), tools.Files.Absolute(row.Text(3)), row.Number(4))
        {
            // Written words win; without them a thrown thing gives its name and number, as in
            // "name × 3". A follow has neither and is no like, so Said stays empty.
            IsLike = row.Number(5) == 1,
            Said = row.Text(6) != "" || row.Text(7) == "" ? row.Text(6) : $"{tools.Texts.Of(row.Text(7))} × {row.Number(8)}",
            Words = row.Text(9),
            Picture = tools.Files.Absolute(row.Text(10)),
            IsNew = row.Number(4) > seen,
        }.Write()));
    }
}
