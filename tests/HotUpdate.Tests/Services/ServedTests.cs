/*
 * Plays the host that calls the game's services by name, and compares what it gets back, largely
 * as JSON text. Where a manager serves the calls, its Init has to come first; then Result or
 * Answer sends the call and waits until Host.Replies holds the reply. The last two tests also go
 * the other way: Host.On prepares what the host will say, the game asks, and Until runs until the
 * answer has come through. Errors that a test provokes are announced with Expect beforehand.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class ServedTests : ServiceTest
{
    /// <summary>
    /// Keeps only the "result" of the reply, so a test that cares about the code calls Answer
    /// itself. The comparison is of text: the order of the properties counts, and an empty result
    /// reads "null".
    /// </summary>
    string Result(string service, string action, object parameters = null) => Json.Write(Answer(service, action, parameters)["result"]);

    static void SignInAs(string id) => DataManager.SetMe(id);

    [Fact]
    public void The_newest_consumer_of_the_back_key_wins()
    {
        // Both messages belong to the call at the end of the test, the one without parameters:
        // nothing is there to read a JObject from, and the host gets code 1 instead of waiting for
        // a reply.
        Expect("Newtonsoft.Json.JsonReaderException: Error reading JObject from");
        Expect("Service exception msg: Error reading JObject from JsonReader.");
        var keys = SystemEventManager.Instance;
        keys.Init();
        Assert.Equal("""{"handleBack":false}""", Result("systemEventService", "keypressBack", new { }));
        var asked = new List<string>();
        bool Old() { asked.Add("old"); return true; }
        // Takes itself and Newest out while the consumers are still being asked. Old must get its
        // turn all the same, so the walk has to bear a list that changes under it.
        bool New() { asked.Add("new"); keys.RemoveAction(New); keys.RemoveAction(Newest); return false; }
        bool Newest() { asked.Add("newest"); return false; }
        bool First() { asked.Add("first"); return false; }
        // The 1 puts First ahead of the three added without a number. Among those the latest goes
        // first, so the order is first, newest, new, old; only Old returns true, and that makes
        // handleBack true.
        keys.AddAction(First, 1);
        keys.AddAction(Old);
        keys.AddAction(New);
        keys.AddAction(Newest);
        Assert.Equal("""{"handleBack":true}""", Result("systemEventService", "keypressBack", new { }));
        Assert.Equal(["first", "newest", "new", "old"], asked);
        Assert.Equal(1, (int)Answer("systemEventService", "keypressBack")["code"]);
    }

    [Fact]
    public void Banners_show_unless_somebody_objects()
    {
        var banners = UnityInAppBannerManager.Instance;
        banners.Init();
        Assert.Equal("""{"show":true}""", Result("UnityInAppBannerService", "willShowBanner"));
        static bool Yes() => true;
        banners.AddHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, Yes);
        // True from a Show handler is an objection: with no handler show is true, with Yes it
        // turns false. The handler counts for its own type only, so the tap in the next call stays
        // unhandled.
        Assert.Equal("""{"show":false}""", Result("UnityInAppBannerService", "willShowBanner"));
        Assert.Equal("""{"handled":false}""", Result("UnityInAppBannerService", "didTapBanner"));
    }

    [Fact]
    public void Badges_belong_to_the_signed_in_user()
    {
        NativeIMManager.Instance.Init();
        NetManager.Instance.Init();
        UnityRedBadgeManager.Instance.Init();
        // Nobody is signed in yet, and the count has to be 0 rather than an error.
        Assert.Equal(0, UnityRedBadgeManager.Instance.GetRedBadge(UnityRedBadgeManager.RedBadgeType.Visitor));
        SignInAs("a");
        News("GetSpaceNewVisitor", 5);
        News("GetSpaceNewVisitor", 6);
        string Exists() => Result("UnityRedBadgeService", "existRedDotsInPersonalSpace");
        Assert.Equal("""{"isExist":"1"}""", Exists());
        // The time kept is that of the later message, 6 and not 5.
        Assert.Equal(6, UnityRedBadgeManager.Instance.GetRedBadgeTime(UnityRedBadgeManager.RedBadgeType.Visitor));
        // Changing the user hides the badge without deleting it: b has none, and a finds the old
        // one again on coming back.
        SignInAs("b");
        Assert.Equal("""{"isExist":"0"}""", Exists());
        SignInAs("a");
        Assert.Equal("""{"isExist":"1"}""", Exists());
        // 7 lies after the last news at 6, so nothing unseen is left and the host is told to take
        // its own badge away.
        UnityRedBadgeManager.Instance.ConsumeRedBadge(UnityRedBadgeManager.RedBadgeType.Visitor, 7);
        Assert.Equal("""{"dismissBadge":true}""", Sent("MessageTipsService/dismissProfileTabBadge").Last());
    }

    [Fact]
    public void A_purchase_in_the_room_shows_no_badge()
    {
        NativeIMManager.Instance.Init();
        UnityRedBadgeManager.Instance.Init();
        var told = new List<int>();
        // Notes the count of each update whatever its type, so the order of the three numbers is
        // the whole check.
        Messenger.AddListener<UnityRedBadgeManager.RedBadgeType, int>(MsgType.UpdateRedBadge, (_, count) => told.Add(count));
        Messenger.Broadcast(MsgType.NewItem, ShopForm.KnapsackPanel);
        News("GetSpaceNewItems", 1);
        News("GetSpaceNewItems", 2);
        // The 0 is the badge being cleared because of the purchase. The 1 after it shows that this
        // doesn't last: later news raises the badge again.
        Assert.Equal([1, 0, 1], told);
    }

    /// <summary>
    /// Delivers one message the way the host does, with the inner content as JSON text inside the
    /// JSON. It returns only after the reply with code 0, so the badge can be read right
    /// afterwards. The time given here is the one GetRedBadgeTime reports.
    /// </summary>
    void News(string name, long time) => Assert.Equal(0, (int)Answer("UnityIM", "AllType", new
    {
        objectName = "QV:ServerToUnityBusinessIMMessage",
        sentTime = time,
        content = new { content = Json.Write(new { msgName = name }) },
    })["code"]);

    /// <summary>
    /// Resources at 1 when the latest is 2 give 1. With 2 of 2 the resources pass, and the app's
    /// version 0 leads to the other refusal, 2.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 0, 1)]
    [InlineData(2, 2, 0, 2)]
    public void A_game_needs_its_resources_and_the_apps(long have, long latest, long app, int expected)
    {
        UnityCommonService.Instance.Init();
        Assert.Equal($$"""{"checkedResult":{{expected}}}""", Result(
            "UnityCommonService", "checkVoiceRoomGameSupport", new { gameId = 1, gameResourcesVersion = have, latestGameResourcesVersion = latest, appSsetVersion = app }));
        Assert.Equal("null", Result("UnityCommonService", "getClothingSkill"));
    }

    [Fact]
    public void Small_questions_have_answers()
    {
        // The host's answer and the saved level are in place before Init, and come back below as
        // True and as 2.
        Host.On("BasicService/getBatteryInfo", new { isLowPowerModeEnabled = true });
        SharePreference.SaveInt("key_performance_device_level", 2);
        DynamicPerformanceService.Instance.Init();
        UnityDeeplinkCheckService.Instance.Init();
        Assert.Equal("-1024", Result("dynamicPerformanceService", "getCurrentDeviceMaxCacheSize"));
        Assert.Equal("2", Result("dynamicPerformanceService", "getCurrentDeviceLevel"));
        Assert.True(DynamicPerformanceService.Instance.GetLowPowerModeEnabled());
        // Asked without parameters, the service still answers in full, with an empty scene and
        // false.
        Assert.Equal("""{"scene":"","checkedResult":false}""", Result("UnityDeeplinkCheckService", "checkDeeplink"));
    }

    [Fact]
    public void A_held_action_waits_for_the_last_who_does_it()
    {
        var square = MapSquareService.Instance;
        square.Init();
        // This action is answered at once though nobody has registered for it, unlike the next
        // one, which is held.
        Assert.Equal("false", Result("IntimateHomePageService", "Half2FullScreenAction"));
        // Calls the host directly because Answer would wait for a reply that can't come before a
        // callback is added.
        string seq = Host.Call("IntimateHomePageService", "BirthAnimatorAction");
        Frame(5);
        Assert.DoesNotContain(seq, Host.Replies.Keys);
        static ServiceBusCaller.CoroutineService Saying(string text)
        {
            return Say;

            IEnumerator Say(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
            {
                // Sets the value a frame late, so the reply is right only if the service runs the
                // coroutine to its end before answering.
                yield return null;
                result.Value = text;
            }
        }
        // Both are added before another frame runs. The held call then gets the value of the later
        // one, "last".
        square.AddServicesCallBack("BirthAnimatorAction", Saying("first"));
        square.AddServicesCallBack("BirthAnimatorAction", Saying("last"));
        Until(() => Host.Replies.ContainsKey(seq));
        Assert.Equal("last", (string)Host.Replies[seq]["result"]);
    }

    [Fact]
    public void Lists_of_the_wardrobe_come_back_marked()
    {
        // The three come from different steps: the refusal with code 42, the action nobody knows,
        // and the card whose item_list is text.
        Expect("Service exception msg: closed", "ResourceDataService | unkown action: nonsense", "a card can't be read");
        ResourceDataService.Instance.Init();
        // One card is good, one can't be read and one has an unknown type. The bad ones stay in
        // the list, marked as unsupported, and don't spoil the rest. The domain in the detail ends
        // up in EnvironmentUrl.
        OnServer("api/proxy/economy-go/asset/getdressasset", p => new { list = new object[] { new { card_type = "collocation" }, new { item_list = "damaged" }, new { card_type = "unheard of" } }, detail = new { domain = new { ab = "http://new/" } } });
        var asked = new List<int>();
        Messenger.AddListener<int, ServiceBusCaller.Result>(MsgType.UpdateMenuItemIds, (last, _) => asked.Add(last));
        Assert.Equal(
            """[{"card_type":"collocation","unsupported":false},{"item_list":"damaged","unsupported":true},{"card_type":"unheard of","unsupported":true}]""",
            Json.Write(Answer("ResourceDataService", "getAssetList", new { last_id = 4 })["result"]["list"]));
        // The listener gets the last_id of the request, 4.
        Assert.Equal([4], asked);
        Assert.Equal("http://new/", EnvironmentUrl.cGlobalUrl);

        // From here the server refuses, and its code and message reach the host unchanged.
        Host.On("NAServerReq/request", _ => new { code = 42, msg = "closed", tips = "", result = (object)null });
        Assert.Equal("42 closed", Answer("ResourceDataService", "getRecommendList", new { }) is var a ? $"{a["code"]} {a["msg"]}" : "");
        // An unknown action is logged, yet the host still gets code 0.
        Assert.Equal(0, (int)Answer("ResourceDataService", "nonsense", new { })["code"]);
    }

    [Fact]
    public void The_place_is_the_hosts_newest()
    {
        Host.On("LocationService/getLocationDetailInfo", new { Locality = "Porto", latitude = 41.1 });
        var places = UnityGpsLocationManager.Instance;
        places.Init();
        // The place is null until the host has answered, hence the null check in the poll.
        Until(() => places.GetCurrentGpsLocation()?.Locality == "Porto");
        // A notification without a body must neither throw nor keep the next one from being used.
        Host.Event("LocationDidChangeNotification", null);
        Host.Event("LocationDidChangeNotification", new { Locality = "Braga" });
        Until(() => places.GetCurrentGpsLocation().Locality == "Braga");
    }

    [Fact]
    public void The_host_plays_by_session_and_knows_who_is_online()
    {
        Assert.Equal(
            """{"session":"Plimmo","extra":{"sourceList":[{"music_id":0,"music_url":"a.mp3"}],"startTime":0,"playControl":{"isMute":true}},"zIndex":0}""",
            SentBy(() => NativeAudioService.PlayAudio(AudioSession.Plimmo, new([new() { music_url = "a.mp3" }], false), 0), "AudioService/play"));
        var lengths = new List<float>();
        // The host sends the length as text, which is parsed to 12.5. When it fails the callback
        // is still called, with 0, so a caller isn't left waiting.
        Host.On("AudioService/duration", "12.5");
        NativeAudioService.GetAudioDuration("a", lengths.Add);
        Until(() => lengths.Count == 1);
        Host.On("AudioService/duration", _ => new { code = 1, msg = "", tips = "", result = (object)null });
        NativeAudioService.GetAudioDuration("a", lengths.Add);
        Until(() => lengths.Count == 2);
        Assert.Equal([12.5f, 0], lengths);

        Assert.Equal(
            """{"online_status_list":[{"user_id":"u","status":1,"timestamp":9}]}""",
            SentBy(() => OnlineStatusManager.Instance.UpdateOnlineStatus("u", 1, 9), "UserOnlineStatusService/post"));
        Host.On("UserOnlineStatusService/query", new[] { new { user_id = "v", status = 2 } });
        // The host answers only about "v". The question about "u" still counts as valid, and its
        // result is null.
        var status = OnlineStatusManager.Instance.GetOnlineStatus("u");
        Until(() => status.IsDone);
        Assert.True(status.IsValid && status.Result == null);
    }
}
