/*
 * Ties an ordinary post to a party at a place of the town. To looks for the invitation that
 * belongs to the party now on in a quarter and writes it at the first call that finds somebody
 * there, so asking again gives the same post. Read turns such a post into the note a viewer sees,
 * with everyone counted who is at the place or has accepted. Accept starts from the room instead
 * of the post, finds the invitation that is still running, and uses Read's count to decide whether
 * there is room. The post, the place and the end live in the database, so nothing has to be called
 * in a fixed order.
 */
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Who throws a party tells everybody: a post that leads to the place. It is taken down a day later.</summary>
sealed class Invitations
{
    /// <param name="User">Who invites.</param>
    public sealed record Invitation(long Post, string User);

    const int Most = 50, Going = 1, Over = 3;
    const int HasEnded = 40023, IsFull = 40025, NotForYou = 40026;
    const long Ahead = 2 * 3_600_000, Stays = 24 * 3_600_000;

    readonly ServerTools tools;
    readonly Haunts haunts;
    readonly Doors doors;

    public Invitations(ServerTools tools, Haunts haunts, Doors doors)
    {
        (this.tools, this.haunts, this.doors) = (tools, haunts, doors);
        tools.Store.Run($"create table if not exists invitation(post integer primary key references post on delete cascade, place text not null, ends integer not null)");
        // The key over both columns lets a person count once for each post, however often they
        // accept.
        tools.Store.Run($"create table if not exists invitation_guest(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid");
    }

    /// <summary>To the party that is on in a quarter. Null without one, and as long as nobody has come.</summary>
    public Invitation To(Quarter quarter)
    {
        if (haunts.Party(quarter) is not { } spot || haunts.Hours is not { } hours) return null;
        // Place and end together name one party. The host stays the one who was picked first, even
        // when they have left since. Another end time means another party and a new post.
        if (tools.Store.First($"select p.id, p.user from invitation i join post p on p.id = i.post where i.place = {spot.Key} and i.ends = {hours.Ends}") is { } known) return new(known.Number(0), known.Text(1));
        // The people at the place go into the query as one JSON array, which json_each takes apart
        // again.
        var there = Json.Text(new JArray(haunts.At(spot)));
        // Rather somebody whom one can know.
        if (tools.Store.First($"select id from user where id in (select value from json_each({there})) order by bot, id limit 1")?.Text(0) is not { } host) return null;
        // Old invitations are cleared only when a new one is about to be written, so one can
        // outlast its day while no party follows.
        tools.Store.Run($"delete from post where id in (select post from invitation where ends < {tools.NowMs - Stays})");
        var id = ShowOffs.NextId(tools.Store);
        // The post is dated two hours before the party begins, whenever this runs: a party from
        // 20:00 gets a post of 18:00.
        tools.Store.Run($"insert into post(id, user, text, picture, at) values({id}, {host}, {About("invitation_post", spot)}, '', {hours.Begins - Ahead})");
        tools.Store.Run($"insert into invitation values({id}, {spot.Key}, {hours.Ends})");
        return new(id, host);
    }

    string About(string key, Spot spot) => tools.Texts.Of(key).Replace("%s", spot.Name(tools.Texts));

    /// <summary>What the note of an invitation says. Null for any other post.</summary>
    public JObject Read(long post, string viewer)
    {
        // Columns are read by number below: 0 place, 1 end, 2 to 4 the host, 5 how many accepted,
        // 6 whether the viewer did.
        if (tools.Store.First($"""
                select i.place, i.ends, p.user, u.nickname, u.avatar,
                    (select count(*) from invitation_guest g where g.post = i.post), exists(select 1 from invitation_guest g where g.post = i.post and g.user = {viewer})
                from invitation i join post p on p.id = i.post join user u on u.id = p.user where i.post = {post}
                """) is not { } row) return null;
        // First throws for an unknown key, so a key has to stay in Spot.Everywhere as long as an
        // invitation with it is stored.
        var spot = Spot.Everywhere.First(one => one.Key == row.Text(0));
        var (id, isComing) = (post.ToString(), row.Number(6) == 1);
        // Twelve people at the place and five who accepted make a count of 17. At the very
        // millisecond of its end a party is already over, as in Accept.
        return new()
        {
            ["event_info"] = new JObject
            {
                ["event_id"] = id, ["event_space_id"] = spot.Room, ["title"] = About("invitation_title", spot), ["describe"] = tools.Texts.Of("invitation_" + spot.Kind),
                ["member_cur_count"] = haunts.At(spot).Count() + row.Number(5), ["member_max_limit"] = Most, ["end_at"] = row.Number(1), ["event_status"] = row.Number(1) > tools.NowMs ? Going : Over,
                ["creator_userid"] = row.Text(2), ["creator_nickname"] = row.Text(3), ["creator_profile"] = tools.Files.Absolute(row.Text(4)),
            },
            ["is_join_event"] = isComing,
            ["is_join_group"] = isComing,
        };
    }

    /// <summary>Somebody comes.</summary>
    public JToken Accept(ServerRequest request)
    {
        var place = Spot.OfRoom(request.Id("event_space_id"))?.Key ?? "";
        if (tools.Store.First($"select post from invitation where place = {place} and ends > {tools.NowMs}")?.Number(0) is not { } post) throw new ServerError(HasEnded, "it is over");
        if (!doors.Shows(post, request.User)) throw new ServerError(NotForYou, "not invited");
        // With 49 counted the request still passes, with 50 it is refused.
        if ((long)Read(post, request.User)["event_info"]!["member_cur_count"] >= Most) throw new ServerError(IsFull, "too many are there");
        tools.Store.Run($"insert into invitation_guest values({post}, {request.User}) on conflict do nothing");
        return new JObject { ["event_space_id"] = request.Parameters["event_space_id"] };
    }
}
