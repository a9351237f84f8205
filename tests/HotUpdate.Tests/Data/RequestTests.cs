using System.Collections.Generic;
using Boot.Tests;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Base.Protobuf;
using static DovFramework.HttpUtility;

namespace HotUpdate.Tests.Data;

public class RequestTests : FeatureTest
{
    public class Room
    {
        public string name;
        public int size = 3;
    }

    T Ended<T>(T wait) where T : ICallbackWait
    {
        Until(() => wait.IsDone);
        return wait;
    }

    [Fact]
    public void A_reply_is_kept_once_and_apart_from_the_callers()
    {
        int asked = 0;
        OnServer("room", p => new { name = (string)p["of"] + ++asked, other = 1 });
        var keep = new DovFramework.CacheMsgParams<Room> { isCache = true, theKey = "k" };

        var first = Ended(CommonHttpGetRequest("room", new() { ["of"] = "mia" }, keep)).Result;
        first.name = "changed";
        Ended(CommonHttpPostRequest("room", new() { ["of"] = "mia" }, keep));

        Assert.Equal(3, first.size);
        Assert.True(IsAlreadyCache(CacheMsgMod.RoomContent, "k", out Room kept) && kept.name == "mia1");
        Assert.Equal("mia3", Ended(CommonHttpGetRequest("room", new() { ["of"] = "mia" }, new DovFramework.CacheMsgParams<Room> { isCache = true })).Result.name);
        ClearTheCacheMsg(CacheMsgMod.RoomContent, "other");
        ClearTheCacheMsg(CacheMsgMod.RoomContent);
        Assert.False(IsAlreadyCache(CacheMsgMod.RoomContent, "k", out kept));
    }

    [Fact]
    public void A_failure_is_told_in_the_users_words_or_as_it_came()
    {
        Expect("FormatException: a reply without a result", "JsonSerializationException: Cannot deserialize the current JSON array");
        Expect("JsonSerializationException: Error converting value \"text\" to type");
        Assert.Equal("global_networkerrorpage_network_popup_error", Ended(CommonHttpGetRequest<Room>("gone", null)).Error);
        Assert.Equal(404, (int)Ended(CommonHttpPostRequestWithError<Room>("gone", null)).Error.code);
        foreach (object reply in new object[] { null, new[] { 1 }, "text" })
        {
            OnServer("odd", reply);
            var wait = Ended(CommonHttpGetRequestWithError<Room>("odd", null));
            Assert.True(!wait.IsValid && wait.Error.code == 0 && !Ended(CommonHttpGetRequest<Room>("odd", null)).IsValid);
        }
    }

    static object Envelope(int code, IMessage data = null, string reason = "") =>
        FakeHost.Success(new { pbResult = new Result { Code = code, Msg = "why", Reason = reason, Data = data == null ? null : Any.Pack(data) }.ToByteString().ToBase64() });

    [Fact]
    public void Binary_requests_travel_as_text()
    {
        Newtonsoft.Json.Linq.JToken sent = null;
        Host.On("NAServerReq/pbRequest", p => Envelope(1, new StringValue { Value = StringValue.Parser.ParseFrom(ByteString.FromBase64((string)(sent = p)["parameters"]["pbString"])).Value + "!" }));

        Assert.Equal("hi!", Ended(CommonHttpPbRequest<StringValue>("p", new StringValue { Value = "hi" }, ApiServiceType.KTV, RequestMethod.Tcp)).Result.Value);

        Assert.Equal(("p", 3, 1, 10), ((string)sent["path"], (int)sent["apiServiceType"], (int)sent["requestMethod"], (int)sent["timeout"]));
        Assert.Contains(Host.Arrived, a => ((string)a["body"]).Contains("[apiServiceType]=KTV\\n[requestMethod]=Tcp"));
        Host.On("NAServerReq/pbRequest", _ => Envelope(1));
        var empty = Ended(CommonHttpPbRequest<StringValue>("p", new Empty()));
        Assert.True(empty.IsValid && empty.Result == null);
    }

    [Fact]
    public void The_servers_reason_is_shown_once()
    {
        var shown = new List<string>();
        Host.On("WidgetService/toast_widget", p =>
        {
            shown.Add((string)p["toast_content"]);
            return FakeHost.Success(null);
        });
        Host.On("NAServerReq/pbRequest", _ => Envelope(2, reason: "too_many\\x7F3"));
        Assert.Equal(2, Ended(CommonHttpPbRequestWithResult<StringValue>("p", new Empty())).Error.Code);
        Assert.Equal("why", Ended(CommonHttpPbRequest<StringValue>("p", new Empty())).Error);
        Frame(3);
        Assert.Equal(["too_many"], shown);
    }

    [Fact]
    public void What_is_no_reply_is_logged_and_frees_the_caller()
    {
        Expect("PB Http Error: path=>p");
        foreach (object reply in new[]
        {
            new { code = 1, msg = "", tips = "", result = (object)null }, FakeHost.Success(null), FakeHost.Success("text"), FakeHost.Success(new { pbResult = "no base64" }),
            FakeHost.Success(new { pbResult = "/////w==" }), FakeHost.Success(new { other = 1 }), Envelope(1, new Int32Value { Value = 5 }),
        })
        {
            Errors.Clear();
            Host.On("NAServerReq/pbRequest", _ => reply);
            var wait = Ended(CommonHttpPbRequestWithResult<StringValue>("p", new Empty()));
            Assert.True(!wait.IsValid && wait.Error == null);
            Assert.StartsWith("PB Http Error: path=>p ", Assert.Single(Errors));
            Assert.False(Ended(CommonHttpPbRequest<StringValue>("p", new Empty())).IsValid);
        }
    }
}
