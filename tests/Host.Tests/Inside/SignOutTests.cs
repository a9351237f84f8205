/*
 * Checks that work begun in one person's name ends with their session. SignInBen replaces Ann by a
 * new account, and the tests then let late calls, delayed answers and unfinished tasks of hers
 * arrive. The phone moves only when Run is called, so its length decides what has happened before
 * each check.
 */
using System;
using System.IO;
using System.Threading.Tasks;
using Host.Server;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Somebody signs out, and somebody else goes on at the same computer.</summary>
public sealed class SignOutTests : IDisposable
{
    const string Ann = Account.DemoUser, Friend = "20000001", Us = "api/proxy/userspace/";

    readonly TestPhone phone = new(TestRooms.Furnish);

    public void Dispose() => phone.Dispose();

    void SignOut()
    {
        // The answer isn't awaited; the short run after it lets the signing out take effect.
        _ = phone.Core.Serve("NativeAccountService", "nativeLogout");
        phone.Run(0.5);
    }

    /// <summary>Somebody new, who has signed in after Ann.</summary>
    string SignInBen()
    {
        // Ann has to be out before somebody new is registered, and the id is read only after the
        // run has let the registration finish.
        SignOut();
        _ = phone.Core.Register();
        phone.Run(0.5);
        return phone.Core.Account.UserId;
    }

    /// <summary>What the 3D part does in somebody's name, and what it tidies up after them.</summary>
    [Theory]
    [InlineData("NAServerReq", "request", "POST", true)]
    [InlineData("NAServerReq", "request", "GET", false)]
    [InlineData("NAServerReq", "pbRequest", "GET", true)]
    [InlineData("UnityImService", "unitySendMessage", "", true)]
    [InlineData("UnityItemShopService", "spacePurchase", "", true)]
    [InlineData("FriendService", "followFriend", "", true)]
    [InlineData("UnityDressEditNAService", "saveDress", "", true)]
    [InlineData("SceneUiUpdateService", "completedDress", "", true)]
    [InlineData("PageRouterService", "openPage", "", true)]
    [InlineData("NativeAccountService", "nativeLogout", "", true)]
    [InlineData("WidgetService", "toast_widget", "", true)]
    [InlineData("WidgetService", "loading_widget", "", false)]
    [InlineData("LiveService", "stopConference", "", false)]
    public void Nothing_goes_on_in_the_next_ones_name(string service, string action, string method, bool isTheirs)
    {
        // Sends one call in the name of the given user. The method only matters to NAServerReq,
        // where a plain GET still passes but a POST is refused; pbRequest is refused even with
        // GET.
        int Do(string user) => (int)phone.Call(service, action, new JObject { ["path"] = "phone/account", ["parameters"] = new JObject() }, new JObject { ["method"] = method }, user)["code"];
        var ben = SignInBen();
        // A refusal must come exactly where the row says so. Stopping a conference or hiding a
        // loading sign still works, since that only tidies up.
        Assert.Equal(isTheirs, Do(Ann) == ServerError.SignedOut);
        // Matters most for nativeLogout: Ann's late call must not sign Ben out.
        Assert.Equal(ben, phone.Core.Account.UserId);
        // Comes last, because Ben's own nativeLogout may well end his session and would spoil the
        // check above.
        Assert.NotEqual(ServerError.SignedOut, Do(ben));
    }

    [Fact]
    public async Task Nobody_gets_an_answer_that_was_meant_for_somebody_else()
    {
        // Ann's request is held back for 2, and the three runs up to Ben's sign-in add up to 1.5,
        // so her answer falls due when he is already there.
        phone.Core.Server.Faults.Set(new JObject { ["path"] = "phone/account", ["delay"] = 2 });
        var scene = phone.Send("NAServerReq", "request", new JObject { ["path"] = "phone/account" }, new JObject { ["method"] = "GET" });
        var slow = new TaskCompletionSource<JToken>();
        // The page's work ignores the token it is given and ends normally, so it's Within that
        // must turn the late result into an error.
        var page = phone.Core.Account.Within(_ => slow.Task);
        phone.Run(0.5);
        SignInBen();
        phone.Run(2);
        slow.SetResult("Ann's");
        Assert.Equal("401 they have signed out", $"{phone.Reply(scene)["code"]} {phone.Reply(scene)["msg"]}");
        Assert.Equal(ServerError.SignedOut, (await Assert.ThrowsAsync<ServerError>(() => page)).Code);
    }

    [Fact]
    public void Who_signs_out_stands_in_no_room_any_more()
    {
        bool IsInside()
        {
            // Reads the server's database directly and closes it again each time. Without a row
            // the result is null, which counts as not inside.
            using var store = new Store(Path.Combine(phone.Options.DataFolder, "server.db"));
            return store.First($"select space from room_guest where user = {Ann}")?.Text(0) == Friend;
        }
        phone.Run(0.5);
        Assert.Equal("success", (string)phone.Request(Us + "mile/enter_out", JObject.FromObject(new { event_type = "enter", space_id = Friend, is_stare = 0, target_user_id = Friend }), "POST")["msg"]);
        // Makes sure she was in the room, or the last check would pass without having shown
        // anything.
        Assert.True(IsInside());
        SignOut();
        Assert.False(IsInside());
    }
}
