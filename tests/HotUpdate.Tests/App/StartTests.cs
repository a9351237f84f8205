/*
 * Runs the whole start of the game against a pretended phone host and server, and checks what the
 * host is told and what is known of the user. Begin sets up what the start needs and sets it
 * going; the tests then let frames pass until something has happened. SignIn makes the server
 * answer with a user's record, and without it the start stays waiting. Host.Told keeps the calls
 * to the host in their order.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class StartTests : FeatureTest
{
    /// <summary>
    /// SignIn comes before this where the record should be there at once; the host's own answer is
    /// set here.
    /// </summary>
    void Begin()
    {
        // There are no packages, and this phone app knows nothing of batteries and networks.
        Allow("the start has failed", "in all package", "no asset packages", "TargetInvocationException", "Request user details failed", "Load quality setting failed");
        Allow("getAppInfo", "getNetQuality", "GetBatteryInfo", "AddCallback : Error reading JToken");
        Host.On("NativeAccountService/getLocalUserInfo", new { userid = "me", nickname = "Mia", user_status = 200, region = "de" });
        // The start-up has read the language by now.
        typeof(AppBoot.AppBootTasks.LanguageInitTask).GetProperty("IsDone").SetValue(null, true);
        GameLoader.Run();
    }

    int Count(string what) => Host.Told.Count(t => t == what);

    [Fact]
    public void The_host_hears_that_all_is_ready_after_the_users_record()
    {
        SignIn();
        AppBoot.AppBootTasks.GetNaInitDataTask.UnityInitData_Set("""{ "DeviceInfo": { "density": 3 }, "Global": { "global": {} } }""");
        int told = 0;
        Messenger.AddListener(MsgType.UnityInitDataFinishEvent, () => told++);
        Begin();
        Until(() => Count("UnityHomePageCompleted") == 1, 600);
        Assert.Equal(1, told);
        Assert.NotNull(DataManager.Instance.UnityInitModel.initData.DeviceInfo);
        // Some frames more, so that a second announcement would show in the counts below.
        Frame(30);

        // Distinct keeps the first mention of each, so repeated requests don't disturb the order.
        var order = Host.Told.Where(t => t is "NativeAccountService/getLocalUserInfo" or "NAServerReq/request" or "UnityApplicationInitFinish" or "UnityHomePageCompleted").Distinct();
        Assert.Equal(["NativeAccountService/getLocalUserInfo", "NAServerReq/request", "UnityApplicationInitFinish", "UnityHomePageCompleted"], order);
        Assert.Equal((1, 1), (Count("UnityApplicationInitFinish"), Count("UnityHomePageCompleted")));
        Assert.Equal(AccountState.Muzzled, DataManager.GetMyAvatarInfo().accountState);
        Assert.Equal(("me", "Mia", "de"), (DataManager.GetMyUid(), DataManager.GetMyName(), DataManager.GetRegion()));

        // Side by side, the last of the list first.
        var parallel = Host.Told.Where(t => t.StartsWith("MembershipService") || t.EndsWith("getEcoSystem"));
        Assert.Equal(["NativeAccountService/getEcoSystem", "MembershipService/querySwitch", "MembershipService/getVipType"], parallel);
    }

    [Fact]
    public void Without_the_record_nothing_is_ready_and_the_request_goes_on()
    {
        Begin();
        Until(() => Requests.Count == 3);
        // The three requests stay unanswered. They are made again after somewhat more than 290
        // frames, which the next 30 show.
        Frame(290);
        Assert.Equal(3, Requests.Count);
        Frame(30);
        Assert.Equal(6, Requests.Count);
        Assert.Equal(0, Count("UnityApplicationInitFinish"));

        SignIn();
        // Long enough for another round, which now finds the record, and for the rest of the
        // start.
        Frame(620);
        Assert.Equal(1, Count("UnityHomePageCompleted"));
    }

    [Fact]
    public void Signing_in_again_fetches_anew_and_signing_out_forgets()
    {
        SignIn();
        Begin();
        Until(() => DataManager.GetMyUid() == "me");
        // Both are set to something other than their value at the start, so that it shows whether
        // signing out puts them back.
        CacheUtility.SquarePlayNewUserTag = false;
        DataManager.GetMyModel().SetVipType(1);
        Host.Event("LogoutSuccessNotification", new { });
        Frame(3);
        Assert.True(CacheUtility.SquarePlayNewUserTag);
        Assert.Equal("", DataManager.GetMyUid());
        Assert.Null(DataManager.GetMyAvatarInfo());
        Assert.False(DataManager.GetMyModel().GetUserIsVip(out _));

        SignIn("you", 300, "Yun");
        // The host now answers for the second person too; otherwise the new sign-in would read the
        // first one's data again.
        Host.On("NativeAccountService/getLocalUserInfo", new { userid = "you", region = "jp" });
        Host.Event("LoginSuccessNotification", new { isRegister = false });
        // Id and region are both awaited, since they need not arrive in the same frame.
        Until(() => DataManager.GetMyUid() == "you" && DataManager.GetRegion() == "jp");
        Assert.Equal(AccountState.Suspended, DataManager.GetMyAvatarInfo().accountState);
    }
}
