using System.Linq;
using Host.Server.Posts;
using Host.Server.Rooms;

namespace Host.Server;

/// <summary>
/// What a private room, a closed account and somebody blocked let others see and do. The room that a request names as "space_id" has let its
/// sender in before any area hears of it, unless the path is mapped as one that asks by itself. Posts are asked for their eyes with
/// <see cref="Shows"/>, or in a statement with the view "seen_post".
/// </summary>
public sealed class Doors
{
    /// <summary>The 3D part has words for each.</summary>
    const int BlockedByOwner = 30406, Private = 30410, BlockedByMe = 30411;

    /// <summary>Accounts are closed from this status on.</summary>
    public const int Closed = 400;

    readonly ServerTools tools;
    readonly SharedRooms shared;

    public Doors(ServerTools tools, SharedRooms shared)
    {
        (this.tools, this.shared) = (tools, shared);
        tools.Store.Run($"""
            create table if not exists room_bar(space text not null, user text not null, until integer not null, primary key(space, user)) without rowid
            """);
        tools.Store.Run($"""
            create temp view seen_post as select p.id post, v.id viewer from main.post p join main.user w on w.id = p.user join main.user v
            where w.id = v.id or w.status < 400 and not exists(select 1 from main.post_hidden h where h.post = p.id and h.user = v.id)
                and not exists(select 1 from main.friend f where f.user = w.id and f.friend = v.id and f.blocked = 1)
                and not exists(select 1 from main.friend f where f.user = v.id and f.friend = w.id and f.blocked = 1)
                and (p.privacy = 0 and w.is_private = 0 or exists(select 1 from main.friend f where f.user = w.id and f.friend = v.id))
            """);
    }

    /// <summary>Whether the post is there and for their eyes.</summary>
    public bool Shows(long post, string viewer) => tools.Store.First($"select 1 from seen_post where post = {post} and viewer = {viewer}") != null;

    /// <summary>Refuses who may not see a room.</summary>
    /// <param name="isClosedToo">Also that of a closed account: the answer tells why nobody opens.</param>
    public void Admit(string user, string space, bool isClosedToo = false)
    {
        var owners = shared.Owners(space) ?? [space];
        if (owners.Contains(user)) return;
        var relations = owners.Select(owner => (Owner: owner, Relation: Relation.Between(tools.Store, user, owner))).ToArray();
        if (relations.Any(r => r.Relation.Blocks)) throw new ServerError(BlockedByMe, "global_relationship_toast_blacked_operatefailed");
        if (relations.Any(r => r.Relation.IsBlocked)) throw new ServerError(BlockedByOwner, "global_relationship_toast_blacked_operatefailed");
        if (relations.All(r => !r.Relation.IsFollowed && tools.Store.First($"select is_private from user where id = {r.Owner}")?.Number(0) == 1))
            throw new ServerError(Private, "room_conflict_private");
        if (tools.Store.First($"select 1 from room_bar where space = {space} and user = {user} and until > {tools.NowMs}") != null)
            throw new ServerError(ServerError.ShownOutToday, "mine_personalspace_spacepage_move_noentryretry");
        if (!isClosedToo && owners.Any(owner => tools.Store.First($"select status from user where id = {owner}")?.Number(0) >= Closed))
            throw new ServerError(ServerError.NotFound, "room_conflict_gone");
    }

    /// <summary>Who gets into one of somebody's rooms also gets to what hangs in all of them.</summary>
    public void AdmitToEither(string user, string owner)
    {
        try { Admit(user, owner); }
        catch (ServerError e) when (e.Code == Private && shared.Of(owner) is { } two) { Admit(user, two); }
    }

    /// <summary>Keeps somebody out until then.</summary>
    public void Bar(string user, string space, long until) => tools.Store.Run($"""
        insert into room_bar values({space}, {user}, {until}) on conflict do update set until = excluded.until
        """);

    /// <summary>
    /// Some requests name something else there, such as a post. The room of a closed account answers until its page has told that nobody
    /// opens; whoever wants to come in or to leave something is refused by what they ask.
    /// </summary>
    internal void Ask(ServerRequest request)
    {
        var space = request.TextOr("space_id", request.User, int.MaxValue);
        if (space == request.User) return;
        if (IsRoom(space)) Admit(request.User, space, isClosedToo: true);
        else if (tools.Store.First($"select 1 from room where space = {space}") != null) throw new ServerError(ServerError.NotFound, "mine_kzone_toast_nozone");
    }

    public bool IsRoom(string space) => shared.Owners(space) != null || Spot.OfRoom(space) != null || tools.Store.First($"select 1 from user where id = {space}") != null;
}
