/*
 * Checks how server records become avatars, how DataManager hands them out, and how account states
 * decide whether an action runs. Known converts a record and stores the avatar in the DataManager
 * singleton, and SetMe names the id that counts as one's own. States of friends take another way:
 * they come with a server reply and are then used through AccountStateMgr.
 */
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class DataManagerTests : FeatureTest
{
    /// <summary>
    /// A note that is not empty wins over the name when the avatar is made; with the default empty
    /// note the avatar is called "Ann".
    /// </summary>
    static asset_user_info Record(string id, int status = 0, string note = "", string name = "Ann") => new()
    {
        user_info = new user_info { user_id = id, status = status, notename_native = note, true_nickname = name },
        state_info = new state_info { is_default = 1 },
    };

    /// <summary>
    /// Returns the same object that was handed to SetAvatarInfo, so a test can tell it from what
    /// readers receive.
    /// </summary>
    static AvatarInfo Known(string id, int status = 0)
    {
        Record(id, status).TryGetAvatarInfo(out var info);
        DataManager.Instance.SetAvatarInfo(info);
        return info;
    }

    [Fact]
    public void Readers_get_copies()
    {
        var stored = Known("a");
        var copy = DataManager.GetAvatarInfo("a");
        copy.name = "changed";
        // Reaches into a nested object: a shallow copy would share it, and the stored avatar would
        // lose its KivInfo too.
        copy.statusInfo.statusConf.post.KivInfo = null;
        Assert.NotSame(stored, copy);
        Assert.Equal("Ann", DataManager.GetName("a"));
        Assert.NotNull(stored.statusInfo.statusConf.post.KivInfo);
        Assert.False(DataManager.Instance.GetAvatarInfo("b", out var nobody));
        Assert.Null(nobody);
    }

    [Fact]
    public void Own_id_without_a_record_is_no_failure()
    {
        DataManager.SetMe("me");
        Assert.Null(DataManager.GetMyAvatarInfo());
        // Both calls give null, but together they may leave just one entry in Errors.
        Assert.Null(DataManager.GetMyAvatarInfo());
        Assert.Equal(["DataManager.Instance.GetAvatarInfo is Null"], Errors);
    }

    [Fact]
    public void A_servers_record_becomes_an_avatar()
    {
        // Belongs to the record with an empty id at the end, which is refused.
        Expect("AssetInfo2AvatarInfo--user_id is null!");
        var record = Record("a", 0, "my friend");
        Assert.True(record.TryGetAvatarInfo(out var info));
        // The conversion also writes to the record itself: nickname, which Record leaves unset,
        // now holds the note, and the empty state has gained a content type and the default
        // animation.
        Assert.Equal(("my friend", AccountState.Normal, "my friend"), (info.name, info.accountState, record.user_info.nickname));
        Assert.Equal(PostDataType.NoText, record.state_info.ContentType);
        Assert.Equal(PostModelProxy.DefaultAnimation, Json.Read<PostStateModel>(record.state_info.StateData).AnimInfos[0].AssetId);
        Assert.False(Record("").TryGetAvatarInfo(out _));
    }

    [Theory]
    [InlineData(100, true, null)]
    [InlineData(200, false, "global_security_toast_mineaccout_muted")]
    [InlineData(400, false, "global_relationship_toast_blacked_sentfailed")]
    public void An_account_may_act_or_hears_why_not(int state, bool may, string toast)
    {
        string shown = null;
        // The assignment inside the reply keeps the toast text. It stays null if no toast is
        // requested, as the row with state 100 demands.
        Host.On("WidgetService/toast_widget", p => Boot.Tests.FakeHost.Success(shown = (string)p["toast_content"]));
        Known("me", state);
        DataManager.SetMe("me");
        Assert.Equal(may, AccountStateMgr.Instance.CheckMyAccountStateAvailableWithToast());
        Frame(2);
        Assert.Equal(toast, shown);
    }

    [Fact]
    public void A_friends_action_runs_once_a_fetch()
    {
        var ran = new List<string>();
        var states = AccountStateMgr.Instance;
        OnServer("friends/friends/friends/showfriendsstatus", p =>
        {
            Assert.Equal("a,b,", (string)p["friends_userids"]);
            // The reply covers "a" alone, so "b" stays without a fetched state and its normal
            // action below does not run.
            return new { data = new[] { new { friends_userid = "a", friends_status = 300 } } };
        });
        bool? fetched = null;
        NetManager.Instance.FriendsNet.GetFriendsAccountStateMsg(["a", "b"], ok => fetched = ok);
        Until(() => fetched != null);
        Assert.True(fetched);
        states.OnFriendAccountStateAction("a", suspended: () => ran.Add("suspended"));
        // The first call used up the fetched state of "a", so this action is dropped.
        states.OnFriendAccountStateAction("a", suspended: () => ran.Add("again"));
        states.OnFriendAccountStateAction("b", normal: () => ran.Add("normal"));
        // Unlike the friend variant, this method treats an id without a known state as normal and
        // runs the action.
        states.OnAccountStateAction("stranger", normal: () => ran.Add("stranger"));
        Assert.Equal(["suspended", "stranger"], ran);
    }
}
