/*
 * Pins what passes between the game's code and its host: the exact JSON of outgoing calls, the
 * values made from answers, and the way pushes and events reach listeners. A test scripts an
 * answer with Host.On or raises an event with Host.Event, runs the utility or manager, and reads
 * the recorded calls through Sent. Answers come later, so results are awaited with Until. The
 * switch converter and the ordered dictionary are checked directly, without the host.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Base;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class HostCallTests : ServiceTest
{
    /// <summary>
    /// Each entry holds the host call, the code that sends it and the JSON it must carry. The texts
    /// are compared whole, so a renamed, moved, added or dropped field fails, even one that is
    /// null. Meanings can turn on the way: in "bar", true for show becomes "hide":false.
    /// </summary>
    static readonly Dictionary<string, (string Call, Action Send, string Parameters)> calls = new()
    {
        ["bar"] = ("SceneUiUpdateService/operateBottomBar", () => NativeUtil.ShowOrHideBottomBar(true, "s"), """{"hide":false}"""),
        ["loading"] = ("SceneUiUpdateService/updateLoadingStatus", () => NativeUtil.SendNaLoading(false, "x"), """{"isShow":false,"id":"x"}"""),
        ["text"] = ("UnityImService/unitySendMessage", () => NativeUtil.SendTxtMsgToUserId("u1", "hi"),
            """{"senderUerId":null,"targetId":"u1","conversationType":"private","messageType":"RC:TxtMsg","messageContent":"{\"content\":\"hi\",\"space_id\":\"u1\"}","saveToDB":true,"extendGid":null,"extendGroupType":0,"actionIcon":null,"UId":null,"pushMark":0}"""),
        ["input"] = ("NaInputService/showInput", () => NativeServiceUtil.ShowInput(new() { page = "p" }),
            """{"businessId":null,"textValue":"","showBackButton":false,"page":"p","groupId":null,"minLength":0,"maxLength":-1,"analysis":{},"extendGid":null,"extendGroupType":0}"""),
        ["recording"] = ("NaSpeechService/startRecording", () => NativeServiceUtil.StartRecording(new() { id = "r" }, null),
            """{"id":"r","needSpeechToText":true,"fileFormat":"mp3","needDb":false,"needAverageDb":true,"rateRecurrenceDb":500}"""),
        ["new user"] = ("NativeAccountService/updateUserInfo", () => NativeServiceUtil.NotifyNANewUserInfo(3), """{"register_flow_blocking_phase":3}"""),
        ["report"] = ("PageRouterService/openPage", () => new ReportCtrl().ReportAR("u"),
            """{"routePath":"report","params":{"reportedType":"REPORT_CONTENT","processKey":"User_Report","reportedReasonCode":null,"reportedUserId":"u","reportedUserName":null,"reportedUserIcon":null,"reportedReasonContent":null,"reportedContent":"{}","reportedScene":"","businessCode":"ar","region":null,"previousPage":null,"roomId":null,"groupId":null,"appendReports":null}}"""),
    };

    /// <summary>
    /// Static fields are initialised in textual order, so this one must stay below calls, which
    /// would otherwise still be null here. The rows carry only the keys, because xUnit can
    /// serialise strings but not the delegates.
    /// </summary>
    public static readonly TheoryData<string> Calls = [.. calls.Keys];

    [Theory]
    [MemberData(nameof(Calls))]
    public void A_call_carries_exactly_its_parameters(string what) => Assert.Equal(calls[what].Parameters, SentBy(calls[what].Send, calls[what].Call));

    [Theory]
    [InlineData("12.5", 12.5)]
    [InlineData("", 0)]
    public void Coins_arrive_as_an_event(string balance, double coins)
    {
        var heard = new List<double>();
        Messenger.AddListener<double>(MsgType.KivoroCoinChange, heard.Add);
        Host.On("UnityItemShopService/creditCheck", new { balance });
        NativeUtil.CreditCheck();
        // While the eco system is off, CreditCheck doesn't reach the host at all. The second call,
        // after enabling it, is the one that brings the event; an empty balance arrives as 0.
        Assert.Empty(Sent("UnityItemShopService/creditCheck"));
        DataManager.GetMyModel().SetEcoSystemEnable(true);
        NativeUtil.CreditCheck();
        Until(() => heard.Count > 0);
        Assert.Equal([coins], heard);
    }

    /// <summary>
    /// The value 7 matches no known status and becomes Unknow instead of a number outside the enum.
    /// </summary>
    [Theory]
    [InlineData(7, AuthorizationStatus.Unknow)]
    [InlineData(3, AuthorizationStatus.Denied)]
    public void A_permission_is_one_of_four(int status, AuthorizationStatus expected)
    {
        Host.On("AuthorizationService/queryAuthorization", new { authorizationStatus = status });
        var answer = AuthorizationServiceHelper.QueryAuthorization(AuthorizationType.Microphone);
        Until(() => answer.IsDone);
        Assert.Equal(expected, answer.Result);
        Assert.Equal("""{"authType":"microphone","page":""}""", Sent("AuthorizationService/queryAuthorization").Single());
    }

    [Fact]
    public void A_log_line_tells_who_wrote_it()
    {
        // Both warnings carry level 3 and the exception level 5. The funcName must contain this
        // test's own name, so the logger has to report its caller; moving these calls into a
        // helper would change what is found.
        UnityLogCollector.LogWarning("careful");
        NativeUtil.LogService("hello", LogKind.Warning);
        NativeUtil.LogService(new InvalidOperationException("no"));
        var lines = Sent("LogService/log").Select(Json.Parse).ToArray();
        Assert.Equal([3, 3, 5], lines.Select(l => (int)l["logLevel"]));
        Assert.All(lines, l => Assert.Contains(nameof(A_log_line_tells_who_wrote_it), (string)l["funcName"]));
        Assert.Equal("[UnityLogService]", (string)lines[0]["tag"]);
    }

    [Fact]
    public void A_push_reaches_its_listeners_in_order_and_takes_an_answer_back()
    {
        // Both lines belong to the last push below, whose data is not Base64.
        Expect("System.FormatException: The input is not a valid Base-64 string as it");
        Expect("Service exception msg: The input is not a valid Base-64 string as it");
        UnityPbBridgeService.Instance.Init();
        var heard = new List<string>();
        void First(UnityPbBridgeService.PBResult push) => heard.Add("first " + push.ByteString.ToStringUtf8());
        // This listener puts an answer on the push itself, from where it travels back to the host.
        // The first one leaves Result alone.
        void Second(UnityPbBridgeService.PBResult push)
        {
            heard.Add("second");
            push.Result.Value = UnityPbBridgeService.ReturnPBResultToNA(new CommonMessage { Action = "yes" });
        }
        UnityPbBridgeService.Instance.RegisterPbListener("Room", "ask", First);
        UnityPbBridgeService.Instance.RegisterPbListener("Room", "ask", Second);
        var message = new CommonMessage { ServiceName = "Room", Action = "ask", Data = ByteString.CopyFromUtf8("hi") };
        var answer = Push(message);
        Assert.Equal(["first hi", "second"], heard);
        // The answer is a protobuf message written as Base64 under result.data, so it takes two
        // steps to unwrap.
        Assert.Equal("yes", CommonMessage.Parser.ParseFrom(Convert.FromBase64String((string)answer["result"]["data"])).Action);

        // Naming the local function again makes a new delegate, but delegates with the same target
        // and method are equal, so the registered one can be found.
        UnityPbBridgeService.Instance.UnRegisterPbListener("Room", "ask", First);
        UnityPbBridgeService.Instance.UnRegisterPbListener("Room", "ask", Second);
        // With no listener left a push still gets code 0, and heard stays at two entries. Data
        // that can't be decoded gets code 1.
        Assert.Equal((0, 2), ((int)Push(message)["code"], heard.Count));
        Assert.Equal(1, (int)Answer("PbToUnityService", "commonAction", new { data = "not base64" })["code"]);
    }

    /// <summary>
    /// Serialises the message, writes it as Base64 and returns the bridge's whole answer, so that
    /// callers can read both code and result.
    /// </summary>
    JToken Push(CommonMessage message) => Answer("PbToUnityService", "commonAction", new { data = message.ToByteString().ToBase64() });

    [Fact]
    public void A_message_to_the_host_brings_its_bytes()
    {
        // The host echoes the parameters, so the bytes that come back are the request itself. The
        // null payload shows up as Data of length 0, since a protobuf bytes field is never null.
        Host.On("PbService/commonAction", p => Boot.Tests.FakeHost.Success(p));
        byte[] bytes = null;
        UnityPbBridgeService.Instance.CallNaPbService("Room", "ask", null, b => bytes = b);
        Until(() => bytes != null);
        Assert.Equal("Room ask 0", CommonMessage.Parser.ParseFrom(bytes) is var m ? $"{m.ServiceName} {m.Action} {m.Data.Length}" : "");
    }

    [Fact]
    public void The_game_switch_follows_the_hosts_configuration()
    {
        Host.On("AppConfig/getDynamicConfig", new { global = new { rumbalo_switch = true } });
        UnityGlobalConfigManager.Instance.Init();
        // Init only asks for the configuration. Its answer comes later, so the switch is still
        // false on this line.
        Assert.False(UnityGlobalConfigManager.RumbaloSwitch);
        Until(() => UnityGlobalConfigManager.RumbaloSwitch);
        // A configuration without the entry turns the switch off, once GlobalSettingUpdate has
        // made the manager ask again.
        Host.On("AppConfig/getDynamicConfig", new { global = new { } });
        Host.Event("GlobalSettingUpdate", null);
        Until(() => !UnityGlobalConfigManager.RumbaloSwitch);
        Host.Event("LogoutSuccessNotification", null);
        // After the logout the switch reads true, although the last configuration had turned it
        // off, and its stored key is gone.
        Until(() => UnityGlobalConfigManager.RumbaloSwitch);
        Assert.False(SharePreference.HasKey("rumbalo_switch"));
    }

    /// <summary>
    /// A type that isn't recognised, such as "lte", becomes Unknown, and Unknown counts as not
    /// reachable.
    /// </summary>
    [Theory]
    [InlineData("WIFI", NetworkStateType.Wifi, true)]
    [InlineData("lte", NetworkStateType.Unknown, false)]
    public void The_network_is_what_the_phone_says(string type, NetworkStateType expected, bool reachable)
    {
        UnityNetworkStateManager.Instance.Init();
        Host.Event("kNetworkTypeChangedStr", new { networkType = type });
        Until(() => UnityNetworkStateManager.Instance.CurrentNetworkStateType == expected);
        Assert.Equal(reachable, NetUtility.IsNetworkReachability());
    }

    class Reward
    {
        [Newtonsoft.Json.JsonConverter(typeof(IntToBoolConverter))] public bool on;
    }

    /// <summary>
    /// A number other than zero is true, as 2 shows. A quoted "1", null and an object all read as
    /// false instead of throwing, which matters because the field is a plain bool.
    /// </summary>
    [Theory]
    [InlineData("2", true)]
    [InlineData("true", true)]
    [InlineData("0", false)]
    [InlineData("\"1\"", false)]
    [InlineData("null", false)]
    [InlineData("{\"a\":1}", false)]
    public void Numbers_are_switches(string json, bool expected) => Assert.Equal(expected, Json.Read<Reward>($$"""{"on":{{json}}}""").on);

    [Fact]
    public void Setting_an_entry_moves_it_to_the_end()
    {
        var all = new OrderedDictionary<string, int> { { "a", 1 }, { "b", 2 }, { "c", 3 } };
        // Writing through the indexer takes the entry out of its place: a1 b2 c3 becomes a1 c3 b4.
        all["b"] = 4;
        Assert.Equal("a1 c3 b4", string.Join(' ', all.Select(p => p.Key + p.Value)));
        // TryAdd and IndexOf report a duplicate or missing key by false and -1, while Add and the
        // indexer throw.
        Assert.Equal((false, -1), (all.TryAdd("a", 5), all.IndexOf("x")));
        Assert.Equal("Key 'x' not found.", Assert.Throws<KeyNotFoundException>(() => all["x"]).Message);
        Assert.Throws<ArgumentException>(() => all.Add("a", 5));
        Assert.Throws<ArgumentOutOfRangeException>(() => all.ElementAt(5));
        // On an empty dictionary ElementAt gives a default pair, whose Key is null, whereas the
        // same index throws on a filled one.
        Assert.Null(new OrderedDictionary<string, int>().ElementAt(5).Key);
    }
}
