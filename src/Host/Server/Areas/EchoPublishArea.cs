/*
 * Takes in an answer to a post, or to a person when no post is given, stores it and passes it on
 * as a chat message. Publish first settles who is being answered and whether that is allowed, then
 * builds the record, checks it, and only then stores and sends. The key a phone sends along lets
 * echoes recognise a repeat, and then nothing is sent a second time. Judge and may_write answer
 * beforehand whether writing is possible, but Publish makes its own checks.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Answers to posts: they are kept with the post, and stand in the chat with its writer.</summary>
sealed class EchoPublishArea(ServerTools tools, Goods goods, Chats chats, ShowOffs showOffs, Echoes echoes) : IServerArea
{
    const string Echo = "api/proxy/content-core-server/echo/", Blocked = "global_relationship_toast_blacked_sentfailed", Gone = "echo_post_gone";

    /// <summary>Phones show these words and offer no second try.</summary>
    const int PostGone = 20007, NotWanted = 20008;
    /// <summary>
    /// MostAtOnce limits the things in one answer; LongestRecord is in characters and holds for
    /// each record on its own, not for their sum.
    /// </summary>
    const int MostAtOnce = 999, LongestRecord = 20_000;

    public void Map(Routes routes)
    {
        routes.Json("phone/chat/may_write", r => new JObject { ["canSendMessage"] = IsReached(r.User, r.Id("userId")) });
        routes.Json(Echo + "judge", Judge);
        routes.Json(Echo + "publish", Publish, once: true);
    }

    /// <summary>Whoever can write to others may answer their posts.</summary>
    JToken Judge(ServerRequest request) => new JObject { ["can_echo"] = tools.Store.First($"select 1 from user where id = {request.User}") != null };

    /// <summary>
    /// The target has to be somebody else, must exist, and there must be no block as chats sees it.
    /// </summary>
    bool IsReached(string sender, string target) =>
        sender != target && tools.Store.First($"select 1 from user where id = {target}") != null && !chats.IsBlocked(sender, target);

    JToken Publish(ServerRequest request)
    {
        var post = request.Number("show_off_id");
        // Post 0 means an answer to a person, named by content_user_id. Otherwise the writer comes
        // from the stored post, never from the request.
        var owner = post == 0 ? request.Id("content_user_id") : tools.Store.First($"select user from post where id = {post}")?.Text(0);
        // A missing post and one that isn't for this user give the same answer. The second check
        // is skipped for post 0, where there is nothing to look up.
        if (owner == null || post != 0 && !showOffs.IsFor(request.User, post)) throw new ServerError(PostGone, Gone);
        if (owner == request.User) throw new ServerError(ServerError.Malformed, "an answer to oneself");
        if (chats.IsBlocked(request.User, owner)) throw new ServerError(NotWanted, Blocked);

        var (show, action) = (Json.Object(request.Parameters["show_data"]), Json.Object(request.Parameters["action_data"]));
        var isThings = request.Number("echo_type") == Posts.Echo.Things;
        // The id 0 is a placeholder; what is used afterwards is the record that Add returns. The
        // number of things is held between 1 and 999, so 0 becomes 1 and 5000 becomes 999, while
        // words have 0. The outfit is read from the user's row and not from the request. A voice
        // lasts at most 60 seconds, and a length that isn't positive becomes 0.
        var echo = new Echo(0, post, owner, request.User, tools.NowMs)
        {
            Kind = isThings ? Posts.Echo.Things : Posts.Echo.Words,
            Asset = isThings ? request.Id("echo_asset_id") : "",
            Times = isThings ? Math.Clamp(request.Number("echo_num"), 1, MostAtOnce) : 0,
            Show = Clean(show),
            Action = action,
            Place = Json.Object(request.Parameters["location_info"]),
            Outfit = Json.Object(tools.Store.First($"select outfit from user where id = {request.User}")?.Text(0)),
            NameKey = request.TextOr("prop_key", "", 100),
            Seconds = request.Parameters.Get("echo_voice_duration", 0d) is > 0 and var seconds ? Math.Min(seconds, 60) : 0,
        };
        if (isThings && goods.ByAsset(echo.Asset) == null) throw new ServerError(ServerError.NotFound, "no such thing");
        // Words need a text or at least one voice. This looks at the cleaned record, so it judges
        // what will really be kept.
        if (!isThings && echo.Text == "" && ShowOffs.Voices.All(key => echo.Show.Get(key, "") == "")) throw new ServerError(ServerError.Malformed, "an empty answer");
        if (new[] { echo.Show, echo.Action, echo.Place }.Any(record => Json.Text(record).Length > LongestRecord)) throw new ServerError(ServerError.Malformed, "too long");

        // With a uniq_key that is already known, isNew is false. Then no message goes out, nobody
        // is told, and msg_id stays empty, but the phone still gets the id of the kept answer.
        var kept = echoes.Add(echo, request.TextOr("uniq_key", "", 100), out var isNew);
        var message = isNew ? chats.Send(request.User, owner, MessageKind.Echo, Json.Text(EchoMessage.Write(kept))) : [];
        // Without a post there is nobody gathered around one to tell.
        if (isNew && post != 0) echoes.Tell(kept);
        return new JObject
        {
            ["echo_id"] = kept.Id.ToString(),
            ["echo_num"] = echoes.Count(post),
            ["show_data"] = Json.Text(showOffs.Spoken(kept.Show)),
            ["text_type"] = isThings ? "props" : "words",
            ["msg_id"] = message.Get("messageId", ""),
            ["text_key"] = kept.NameKey,
        };
    }

    /// <summary>Links that would open pages and pictures on the phones of others are left out.</summary>
    JObject Clean(JObject show)
    {
        // A deep copy, because the lines below change it and the request's own object should stay
        // as it came.
        var clean = (JObject)show.DeepClone();
        clean.Remove("activity_info");
        clean.Remove("props_data");
        // Writes each voice and picture key, even one that was absent, with what Relative makes of
        // its path.
        foreach (var key in ShowOffs.Voices.Concat(ShowOffs.Pictures)) clean[key] = tools.Files.Relative(clean.Get(key, ""));
        return clean;
    }
}
