/*
 * Checks what a phone does and holds when it starts for the first time. Send plays an event from
 * the guest, Core.Update lets the phone react, and Calls lists what the guest has been called with
 * so far, in order. The other tests ask the server for the user and the friends that a new phone
 * begins with.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class StartTests : IDisposable
{
    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    [Fact]
    public void The_start_runs_in_its_order()
    {
        // This handler leaves its own call in the list. Its place there shows that the event is
        // raised after UnityInitAction and before the held messages are released.
        phone.Core.GuestBecameReady += () => phone.Core.Guest.Call("UnitySceneStackService", "onCreate");
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityEngineInitFinish", ["body"] = null });
        phone.Core.Update();
        var (service, action, device) = phone.Calls().Single();
        Assert.Equal(("UnityInitService", "UnityInitAction"), (service, action));
        Assert.True((double)device["DeviceInfo"]["density"] > 0);

        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        // The same event a second time may start nothing again, as the exact list below has one
        // entry for each step.
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        phone.Core.Update();
        Assert.Equal(["UnityInitAction", "onCreate", "EventUnityHoldMsgComplete"], phone.Calls().Select(c => c.Action == "postEvent" ? (string)c.Parameters["name"] : c.Action));
    }

    [Fact]
    public void The_first_start_has_a_whole_signed_in_user()
    {
        var me = phone.Call("NativeAccountService", "getLocalUserInfo")["result"];
        var card = phone.Request("api/proxy/user/info/getloginuserdress")["result"];
        // The account service and the server each tell who is signed in, and both have to name the
        // same user.
        Assert.Equal((string)me["userid"], (string)card["user_info"]["user_id"]);
        Assert.Equal(1, (int)card["is_me"]);
        Assert.NotEmpty(card["user_asset"]["dress"]["normal"]["item"]);
        Assert.NotEqual("", (string)card["update_version"]);
        // A slash in front and an additional parameter may not change the answer. It is compared
        // as text, so the order of its properties counts too.
        Assert.Equal(card.ToString(), phone.Request("/api/proxy/user/info/getloginuserdress", new JObject { ["show_self"] = true })["result"].ToString());
    }

    [Fact]
    public async Task Forty_friends_have_names_looks_pictures_and_posts()
    {
        var friends = phone.Ask("phone/friends");
        Assert.Equal(40, friends.Count());
        // All the ids go into one request, separated by commas, which has to bring back a card for
        // each.
        var ids = string.Join(",", friends.Select(f => f["friends_userid"]));
        var cards = phone.Request("api/proxy/user/info/getusersdress", new JObject { ["user_id"] = ids })["result"]["user_profile_list"];
        Assert.Equal(40, cards.Count(c => (string)c["user_info"]["nickname"] != "" && c["user_asset"]["dress"]["normal"]["item"].Any()));
        Assert.True(phone.Ask("phone/posts").Count() >= 20);
        Assert.NotEmpty(phone.Ask("phone/chats"));

        using var web = new System.Net.Http.HttpClient();
        var picture = await web.GetByteArrayAsync((string)cards[3]["user_info"]["avatar"] + "?type=astc_200x100&cropmode=center");
        using var decoded = SkiaSharp.SKBitmap.Decode(picture);
        // The picture has to have just the size asked for in the address, whatever its own shape
        // is.
        Assert.Equal((200, 100), (decoded.Width, decoded.Height));
    }
}
