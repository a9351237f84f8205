/*
 * Builds the JSON card of a person from their user row, their friend rows, their counts and their
 * presence, as one viewer sees them. Relation.Between reads the friend table in both directions,
 * and the cards turn what it finds into 0 or 1. Nothing is kept between calls, so a list of people
 * costs several queries for each of them.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>How one person stands to another.</summary>
public readonly record struct Relation(bool Follows, bool IsFollowed, bool Blocks, bool IsBlocked, bool IsBest, string Name)
{
    public static Relation Between(Store store, string viewer, string other)
    {
        var (there, back) = (Side(viewer, other), Side(other, viewer));
        // A missing row compares as null == 1, which is false, so strangers neither block nor are
        // blocked.
        var (blocks, isBlocked) = (there?.Number(0) == 1, back?.Number(0) == 1);
        // The same row stands for a follow or a block: with blocked = 1 it gives Blocks and not
        // Follows. No row leaves both false and the name empty.
        return new(there != null && !blocks, back != null && !isBlocked, blocks, isBlocked, there?.Number(1) == 1, there?.Text(2) ?? "");

        Row? Side(string from, string to) => store.First($"""
            select blocked, is_bff, notename from friend where user = {from} and friend = {to}
            """);
    }
}

/// <summary>People as a room lists them, each as the one who asks sees them.</summary>
sealed class RoomCards(ServerTools tools)
{
    const int NormalAccount = 100;

    /// <summary>
    /// Somebody named twice gets one card, and an id without a user row gets none, so the result
    /// may be shorter than the input.
    /// </summary>
    public JArray Of(string viewer, IEnumerable<string> users) =>
        new(users.Distinct().Select(user => Of(viewer, user)).Where(card => card != null));

    public JObject Of(string viewer, string user)
    {
        var row = tools.Store.First($"select nickname, avatar, gender, status, vip, brief from user where id = {user}");
        if (row is not { } found) return null;
        // Looking at oneself skips the friend table. The default relation has false flags and a
        // null Name, which is why the name gets a fallback below.
        var relation = viewer == user ? default : Relation.Between(tools.Store, viewer, user);
        return new()
        {
            ["userid"] = user,
            ["nickname"] = found.Text(0),
            ["notename"] = relation.Name ?? "",
            ["profile"] = tools.Files.Absolute(found.Text(1)),
            ["gender"] = found.Number(2),
            ["user_status"] = found.Number(3) is 0 ? NormalAccount : found.Number(3),
            ["is_follow"] = Flag(relation.Follows),
            ["block_status"] = Flag(relation.Blocks),
            ["blocked_status"] = Flag(relation.IsBlocked),
            ["follow_status"] = Flag(relation.Follows),
            ["followed_status"] = Flag(relation.IsFollowed),
            ["is_bot"] = 0,
            ["vip_type"] = found.Number(4),
            ["is_bff"] = Flag(relation.IsBest),
            ["brief_describe"] = found.Text(5),
            ["follow_num"] = tools.Store.First($"select count(*) from friend where user = {user}")!.Value.Number(0),
            ["followed_num"] = tools.Store.First($"select count(*) from friend where friend = {user}")!.Value.Number(0),
            ["online_status"] = Presence.Of(tools, user, viewer),
            ["effect_stack"] = new JArray(),
        };
    }

    /// <summary>As an owner last saved it; before that, the owner's face.</summary>
    public string RoomPicture(string space, string owner) => tools.Files.Absolute(
        (tools.Store.First($"select picture from room_cover where space = {space}") ?? tools.Store.First($"select avatar from user where id = {owner}"))?.Text(0));

    static int Flag(bool value) => value ? 1 : 0;
}
