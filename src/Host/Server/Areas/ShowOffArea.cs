/*
 * Takes in posts that an avatar acts out, and lets their writers delete, hide or show them.
 * Publish cleans what the phone sent, fills in a missing mood, outfit or action, and stores it all
 * as one JSON record in the column "acted"; Hang then keeps the photo in the avatar's hand. A new
 * post also goes to Finds and to the feeds of friends, a repeated attempt doesn't. Besides that,
 * the class offers the day's activities and free outfits.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Host.Server.Voices;
using Host.Server.Wildlife;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Posts that their writer's avatar acts out. They stand among all others in the table "post".</summary>
sealed class ShowOffArea(ServerTools tools, Goods goods, Signs signs, ShowOffs showOffs, Finds finds) : IServerArea
{
    const string Posts = "api/proxy/moments/showoff/";
    /// <summary>
    /// LongestRecord counts the characters of a record written as JSON.
    /// </summary>
    const int FriendsOnly = 1, LongestRecord = 20_000, SuitsAtOnce = 3;

    readonly Acting acting = new(tools.Catalogue);

    public void Map(Routes routes)
    {
        routes.Json(Posts + "publish", r => new JObject { ["show_off_list"] = new JArray(showOffs.Write(Publish(r), r.User)), ["type"] = 2 });
        // The same for whoever doesn't read it again.
        routes.Json("phone/post/act", r => new JObject { ["id"] = Publish(r) });
        // One address deletes from two tables: an id that EchoOf recognises belongs to an echo,
        // any other to a post. Both statements ask for the user as well, so only the owner's row
        // can go.
        routes.Json(Posts + "del", r => Changed(r, EchoCards.EchoOf(r.TextOr("show_off_id", "")) is var echo and not 0
            ? tools.Store.Run($"delete from echo where id = {echo} and user = {r.User}")
            : tools.Store.Run($"delete from post where id = {r.Number("show_off_id")} and user = {r.User}")), once: true);
        // Whatever isn't FriendsOnly is stored as 0, so the column holds no other number from
        // here.
        routes.Json(Posts + "visibility", r => Changed(r, tools.Store.Run($"""
            update post set privacy = {(r.Number("privacy_status") == FriendsOnly ? FriendsOnly : 0)}
            where id = {r.Number("show_off_id")} and user = {r.User}
            """)));
        routes.Json("api/proxy/economy-go/asset/getshowoffsuit", Suits);
        routes.Json("api/proxy/activity-internal/topic/available/location/list", _ => new JArray(Today().Select(activity => activity.Write(tools.Texts, Picture))));
    }

    /// <summary>
    /// Takes the number of rows a statement has touched. Anything but 1 is answered as not found,
    /// so somebody else's post looks the same as one that doesn't exist.
    /// </summary>
    static JObject Changed(ServerRequest request, int rows) => rows == 1
        ? new() { ["show_off_id"] = request.Number("show_off_id").ToString() }
        : throw new ServerError(ServerError.NotFound, "no such post");

    /// <summary>The same attempt again makes no second post: the first becomes what its writer has made of it since.</summary>
    long Publish(ServerRequest request)
    {
        // A copy, because the steps below remove and replace entries and the request's own
        // parameters must stay as they came.
        var show = (JObject)Json.Object(request.Parameters["show_data"]).DeepClone();
        // It would open pages and pictures on the phones of others; the server writes its own.
        show.Remove("activity_info");
        // An activity that Activity.Of doesn't know becomes the empty string, as if none had been
        // sent.
        var activity = Activity.Of(request.TextOr("activity_id", ""))?.Id ?? "";
        // Files are stored by relative address; whoever writes a post out has to make them
        // absolute again.
        foreach (var key in ShowOffs.Voices.Concat(ShowOffs.Pictures)) show[key] = tools.Files.Relative(show.Get(key, ""));
        if (show["props_data"] is JObject photo) photo["image_url"] = tools.Files.Relative(photo.Get("image_url", ""));
        // Empty when the writer has taken the words away.
        var text = show.Get<string>("final_text") ?? show.Get("voice_to_text", "");
        if (show.Get("voice_emotion_color", "") == "") show["voice_emotion_color"] = Mood.Of(text).Colour;
        // Words or a voice are needed; a picture alone doesn't make a post.
        if (text == "" && ShowOffs.Voices.All(key => show.Get(key, "") == "")) throw new ServerError(ServerError.Malformed, "an empty post");

        // What the avatar wears is copied into the post, so it keeps this outfit when the user
        // changes clothes later. Without one in the request, the user's stored outfit is taken.
        var outfit = Json.Object(request.Parameters["dress_data"]) is { Count: > 0 } worn
            ? Outfit.Read(worn).Write()
            : Json.Object(tools.Store.First($"select outfit from user where id = {request.User}")?.Text(0));
        var action = Json.Object(request.Parameters["action_data"]);
        // Nobody could show an avatar that does nothing at all.
        if (action.Count == 0) action = acting.Of(Mood.Of(text));
        var place = Json.Object(Json.Object(request.Parameters["ext_data"])["location_info"]);
        // Each record is measured alone, and before anything is written.
        if (new[] { show, action, place }.Any(record => Json.Text(record).Length > LongestRecord))
            throw new ServerError(ServerError.Malformed, "too long");
        // SQL elsewhere reads into this record by path, such as $.activity, $.place.lon and
        // $.show.state_image. A key renamed here would no longer be found there.
        var acted = Json.Text(new JObject { ["show"] = show, ["action"] = action, ["outfit"] = outfit, ["place"] = place, ["activity"] = activity });
        var picture = tools.Files.Relative(request.TextOr("show_off_image", ""));
        var privacy = request.Number("privacy_status") == FriendsOnly ? FriendsOnly : 0;
        var attempt = request.TextOr("uniq_key", "", 100);
        // The update itself looks for the earlier post: a returned id means that the attempt was
        // known. The time "at" stays as it was. Without a key each request makes a new post.
        if (attempt != "" && tools.Store.First($"""
            update post set text = {text}, picture = {picture}, acted = {acted}, privacy = {privacy}
            where user = {request.User} and attempt = {attempt} returning id
            """) is { } made)
        {
            Hang(made.Number(0), request.User, show);
            return made.Number(0);
        }
        var id = ShowOffs.NextId(tools.Store);
        tools.Store.Run($"""
            insert into post(id, user, text, picture, at, acted, privacy, attempt)
            values({id}, {request.User}, {text}, {picture}, {tools.NowMs}, {acted}, {privacy}, {attempt})
            """);
        Hang(id, request.User, show);
        // Reached only by a new post, so trying again neither counts as another find nor tells the
        // friends twice.
        finds.Hear(request.User, id, place, show.Get("custom_location_osm_id", ""));
        foreach (var friend in tools.Store.Rows($"select friend from friend where user = {request.User} and blocked = 0"))
            tools.Push(friend.Text(0), new Push.Feed(request.User, id));
        return id;
    }

    /// <summary>The photo that the avatar holds is kept like those in the frames of rooms.</summary>
    void Hang(long post, string user, JObject show)
    {
        const int frame = 3;
        var (space, thing) = (post.ToString(), show.Get("props_id", ""));
        // Deleting comes before the checks, so a post published again without its photo loses the
        // old one, and one with a photo never has two.
        tools.Store.Run($"delete from prop_content where space = {space}");
        if (thing == "" || show["props_data"] is not JObject photo || photo.Get("image_url", "") is not { Length: > 0 } picture) return;
        tools.Store.Run($"""
            insert into prop_content(space, object, user, content, extra, type, client, at) values({space}, {thing}, {user}, {picture}, {"{}"}, {frame}, {"{}"}, {tools.NowMs})
            """);
    }

    string Picture(Activity activity) => signs.Of(activity.Sign, activity.Colour);

    /// <summary>Another one comes first every day.</summary>
    IEnumerable<Activity> Today()
    {
        // The number of the day, modulo the number of activities. With 5 activities, day 7 starts
        // at index 2 and goes 2, 3, 4, 0, 1.
        var first = (int)(tools.NowMs / 86_400_000 % Activity.All.Count);
        return Activity.All.Skip(first).Concat(Activity.All.Take(first));
    }

    /// <summary>Outfits for a post, a few at a time; after the last they begin again.</summary>
    JToken Suits(ServerRequest request)
    {
        var suits = Goods.AllThingsOf(tools.Catalogue.Read("dress"))
            .Where(thing => thing.Price == 0 && thing.OnCard.Get("card_type", "") == "suit").ToList();
        // The phone's last_id is a position in this list, not the id of a thing. Anything outside
        // the list starts at 0.
        var from = request.Number("last_id") is var last && last > 0 && last < suits.Count ? (int)last : 0;
        var owned = goods.OwnedBy(request.User);
        // The second value is where the next page starts. Of 7 suits the pages start at 0, 3 and
        // 6; the last answers 0, which leads back to the first.
        return goods.List(suits.Skip(from).Take(SuitsAtOnce).Select(suit => goods.Card(suit, owned).Write()),
            from + SuitsAtOnce < suits.Count ? from + SuitsAtOnce : 0);
    }
}
