/*
 * Checks that channel credentials are hidden wherever a message becomes text, yet reach the live
 * service unchanged. The shared samples carry one marker text in their credential fields, so a
 * single search finds any that leaks. The tests only read these samples, which are static and used
 * by several of them.
 */
using System.Text.Json.Nodes;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Liveroom.Protobuf.IMRoomGroupInAck;
using Xunit;

namespace Wire.Tests;

public class ChannelTests
{
    /// <summary>
    /// The expiry is 2 to the power of 40, too large for 32 bits, so a shortened number would show
    /// in the JSON.
    /// </summary>
    static readonly RTCInfo Channel = new() { Type = 2, Parameter = new() { SdkAppId = "app", UserSig = "secret", ExpireTime = 1L << 40 } };

    static readonly RoomIntoInfo Publisher = new()
    {
        ShareUrl = "shown",
        StreamInfo = new() { PusherInfo = new() { Appid = "app", ChannelKey = "secret", BgmChannelKey = "secret" } },
    };

    static readonly RoomIntoInfo Listener = new()
    {
        StreamInfo = new() { ViewerInfo = new() { Rtc = new() { AppId = "app", ChannelKey = "secret", BgmChannelKey = "secret" } } },
    };

    /// <summary>
    /// The second text holds the channel inside another message, so hiding must work for nested
    /// messages too.
    /// </summary>
    public static TheoryData<string> Texts => new(
        Channel.Parameter.ToString(),
        new IMRoomGameSelfJoinMsg { RtcInfo = Channel }.ToString(),
        Publisher.ToString(),
        Listener.ToString());

    [Theory]
    [MemberData(nameof(Texts))]
    public void Credentials_are_starred_in_texts(string text)
    {
        Assert.DoesNotContain("secret", text);
        // The stars prove that the field is still printed, and the app id that ordinary fields
        // stay readable.
        Assert.Contains("***", text);
        Assert.Contains("\"app\"", text);
    }

    [Fact]
    public void Encoded_records_with_credentials_are_starred_too()
    {
        // A bytes field is printed as Base64, from which the credentials inside could be read
        // back, so the whole record must be missing from the text.
        var record = Publisher.ToByteString();

        Assert.DoesNotContain(record.ToBase64(), new GroupStatusResponse { GroupInStatus = 1, IntoInfo = record }.ToString());
        Assert.DoesNotContain(record.ToBase64(), new IMRoomGroupInAckMsg { ErrorCode = 1, Data = record }.ToString());
    }

    [Fact]
    public void Live_service_gets_the_channel_whole()
    {
        var start = JsonNode.Parse(VoiceChannelJson.ForStart(Channel.Parameter));
        var stop = JsonNode.Parse(VoiceChannelJson.ForStop(Channel));

        // DeepEquals ignores spacing and property order. Starting takes the expiry as a string and
        // leaves out unset fields, while stopping takes it as a number and lists unset fields as
        // well.
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse("""{"sdkAppId":"app","userSig":"secret","expireTime":"1099511627776"}"""), start), start.ToJsonString());
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse("""
            {"Type":2,"Parameter":{"SdkAppId":"app","SdkRoomId":"","UserSig":"secret","ExpireTime":1099511627776,"RoomScene":0,"StreamId":"","CdnPublishParameters":null}}
            """), stop), stop.ToJsonString());
    }
}
