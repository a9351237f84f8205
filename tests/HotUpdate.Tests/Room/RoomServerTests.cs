/*
 * Sends room requests as one user or another and reads each reply into the message classes that
 * the features use, so a field that no longer fits shows up as a missing or wrong value. Nearly
 * all tests go through Ask, which wraps the inherited As; the friend test also listens on the
 * message channel, since one user's entry has to reach another. Requests within a test build on
 * each other: a couple must be asked and answered before its room is read, and a listener must be
 * registered before the event.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Data.Models;
using AssetCfg;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>What the server answers about rooms, as the features read it.</summary>
public class RoomServerTests : JoinedTest
{
    const string Friend = "20000001", Mile = "api/proxy/userspace/mile/";

    /// <summary>
    /// Turns the reply back into text and parses it anew, so the class is filled by Json.Read as it
    /// would be from the wire.
    /// </summary>
    T Ask<T>(string path, object parameters, string user = Me) => Json.Read<T>(As(user, path, parameters).ToString());

    [Fact]
    public void Features_read_a_furnished_room()
    {
        var room = Ask<RoomInfoReceiveMsg>(Mile + "get_space_data", new { target_user_id = Me, from_space_id = "" });
        Assert.NotEmpty(room.space_info.AllFurnitureInfos);
        Assert.All(room.space_info.AllFurnitureInfos, f => Assert.NotNull(AssetConfig<PrivateRoomItem>.Get(f.asset_id)));
        Assert.Equal((Me, 101), (room.owned_space_info.SpaceId, room.owned_space_info.SpaceType));
        Assert.True(room.extra.IsOldUser);
        Assert.Equal(Me, room.space_info.FindUserAvatarInfo(Me).userid);
        Assert.Equal("wall_left_mod", room.space_info.SpaceInfos[0].WallLeft.asset_id);
        Assert.NotEqual(0, Ask<PlimmoSeedMsg>(Mile + "plimmo_seed", new { space_id = Me }).seed);
        Assert.Equal(16, Ask<DynamicConfigMsg>("common/setting/config/dynamic", new { conf_id = "kivoro_u3d_max_space_count" }).Global.SpaceCount.Max);
    }

    [Fact]
    public void Every_furnished_room_has_place_for_all_its_things()
    {
        var all = JObject.Parse(File.ReadAllText(Path.Combine(BuiltContent.Folder, "server", "rooms.json")))["rooms"].ToArray();
        var others = new Dictionary<string, string> { [$"{Me}-{Friend}"] = "two", ["place_cafe"] = "place-cafe", ["place_library"] = "place-shop", ["place_garden"] = "place-green", ["place_pier"] = "place-sea" };
        // Plans named in others are reached by a fixed space id only, so they are taken out before
        // the rest are dealt to users by number.
        var plans = all.Where(p => !others.ContainsValue((string)p["name"])).ToArray();
        As(Me, "phone/couple/ask", new { user_id = Friend });
        As(Friend, "phone/couple/answer", new { user_id = Me, agree = 1 });
        // As many consecutive ids as there are plans give each remainder of the division by
        // plans.Length exactly once, so no plan is left out, whatever their number.
        foreach (string space in Enumerable.Range(20000001, plans.Length).Select(i => i.ToString()).Concat(others.Keys))
        {
            string kind = others.GetValueOrDefault(space);
            // A plain room is asked for by its own owner, the couple's and the places by Me.
            var room = Ask<RoomInfoReceiveMsg>(Mile + "get_space_data", new { target_user_id = space, from_space_id = "" }, kind != null ? Me : space).space_info;
            var plan = kind != null ? all.Single(p => (string)p["name"] == kind) : plans[int.Parse(space) % plans.Length];
            List<string> things = [.. room.AllFurnitureInfos.Select(f => f.asset_id), .. (room.AllWindowFurnitureInfos ?? []).Select(f => f.asset_id)];
            // Compares the number of things only; the message lists the asset ids that did come,
            // to show which one found no place.
            Assert.True(plan["things"].Count() == things.Count, $"{plan["name"]}: {string.Join(' ', things)}");
        }
    }

    [Fact]
    public void Features_hear_of_a_friend_who_comes_in()
    {
        // Me has to be in the room already, or there would be nobody there to tell of the friend.
        As(Me, Mile + "enter_out", new { event_type = "enter", space_id = Me });
        List<JToken> heard = [];
        NativeIMManager.Instance.AddIMReceive(ImType.Room, Hear);
        var arrival = Ask<UserExitRoomMsgData>(Mile + "enter_out", new { event_type = "enter", space_id = Me }, Friend);
        Assert.Equal((1, Friend), (arrival.on_stage, arrival.user_avatar_info.userid));
        Until(() => heard.Count > 0);
        // The change list is wrapped twice: the message content holds JSON as text, and its
        // gzip_data holds the packed JSON of the changes.
        var inner = JObject.Parse((string)heard[0]["content"]["content"]);
        var told = Json.Read<UserSpaceOnTheFlyMsg>(CompressUtility.GZipDeCompress((string)inner["gzip_data"]));
        Assert.Equal((Me, Friend, "12"), (told.SpaceId, told.OptUserId, told.OptList[0].OptType));
        Assert.Equal(Friend, told.OptList[0].OptData.ToObject<UserEnterRoomMsgData>().user_avatar_info.userid);

        System.Collections.IEnumerator Hear(string action, JToken message, ServiceBusCaller.Result result)
        {
            heard.Add(message);
            yield break;
        }
    }

    [Fact]
    public void Rooms_of_friends_come_page_by_page_to_the_last()
    {
        int friends = ((JArray)As(Me, "phone/friends")).Count;
        var rooms = new List<FriendRoomInfo>();
        var page = new FriendRoomListInfo();
        // A negative LastTs marks the last page. The limit of nine pages turns a list that never
        // ends into a failed assertion instead of an endless loop.
        for (int pages = 0; page.LastTs >= 0 && pages < 9; pages++)
        {
            page = Ask<FriendRoomListInfo>("api/proxy/userspace/friend/space_v2", new { last_ts = page.LastTs, last_userid = page.LastUserId ?? "" });
            rooms.AddRange(page.RoomInfos);
        }
        Assert.Equal(-1, page.LastTs);
        Assert.True(friends > 30);
        // Distinct ids and the plain count must both match: a friend listed twice in place of
        // another would keep the count right but lower the distinct one.
        Assert.Equal(friends, rooms.Select(r => r.space_id).Distinct().Count());
        Assert.Equal(friends, rooms.Count);
    }

    [Fact]
    public void Every_friend_has_a_room_of_their_own()
    {
        HashSet<string> seen = [];
        for (int friend = 20000001; friend <= 20000040; friend++)
        {
            var room = Ask<RoomInfoReceiveMsg>(Mile + "get_space_data", new { target_user_id = friend.ToString(), from_space_id = "" }).space_info;
            Assert.True(room.AllFurnitureInfos.Count >= 4);
            Assert.Single(room.UserAvatarInfos);
            // Add returns false for a key already there. The key joins floor colour, things and
            // positions, so two rooms may share their furniture if the floors differ in colour.
            Assert.True(seen.Add(Json.Write(room.SpaceInfos[0].Floor.colorParam) + string.Join(",", room.AllFurnitureInfos.ConvertAll(f => f.asset_id + f.Position))));
        }
    }
}
