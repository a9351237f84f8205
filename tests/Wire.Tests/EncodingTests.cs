/*
 * Pins the wire format of chosen messages to fixed bytes, so that a changed field number or type
 * is noticed even if writing and reading still agree with each other. The hex text in Known is
 * both the expected encoding and the key by which the theory finds its message.
 */
using System;
using System.Collections.Generic;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Xunit;
using Box = Kivoro.Blindbox.Protobuf;
using Chat = Kivoro.Kivchat.Protobuf;
using Ludo = Kivoro.Ludogame.Protobuf;
using Med = Kivoro.Medgame.Protobuf;
using Party = Kivoro.Liveroom.Protobuf.Api.Party;
using Show = Kivoro.Kivshow.Protobuf;

namespace Wire.Tests;

public class EncodingTests
{
    /// <summary>
    /// The entries cover cases that are easily lost: a submessage that is set but empty still takes
    /// a tag and a zero length, a negative int32 takes ten bytes, and the numbers 1, 2 and 300
    /// share one packed field of four bytes, as 300 needs two. Fields must stand in the order in
    /// which they are written. A repeated key would silently replace the earlier entry, since the
    /// initializer assigns through the indexer.
    /// </summary>
    static readonly Dictionary<string, IMessage> Known = new()
    {
        ["08 01 22 06 08 03 12 02 75 31"] =
            new Chat.GamePanoramic.PanoramicInfo { GameRoundState = 1, PlayerInfos = { new Chat.GamePanoramic.PlayerInfo { PlayerSeat = 3, PlayerUid = "u1" } } },
        ["08 01 20 64 28 FF FF FF FF FF FF FF FF FF 01 40 01"] =
            new Med.MedGameInfo.PlayerInfo { Seat = 1, Score = 100, CurAnswerScore = -1, IsReady = 1 },
        ["4A 05 0A 01 61 10 01"] =
            new Show.GameRoundResult.PlayerResultInfo { FollowedStatusMap = { ["a"] = 1 } },
        ["A0 01 01 AA 01 01 63 B2 01 00 B8 01 01"] =
            new Box.APIGameResourcesConfig.Response { LatestGameResourcesVersion = 1, CdnDomain = "c", LogicShow = new(), SystemTimeSecond = 1 },
        ["08 01 22 00 28 01"] =
            new Ludo.GamePanoramic.PanoramicInfo { GameTurnState = 1, GamePhase = 1, PropInfos = { new Ludo.GamePanoramic.PropInfo() } },
        ["82 01 00"] = new Ludo.GameEvent.EventCache { Jump = new() },
        ["82 01 01 78 8A 01 00 92 01 00 B2 01 01 67 B8 01 01 C2 01 00"] =
            new RoomIntoInfo { BgmUid = "x", PropPage = new(), BannerList = { new RoomBannerInfo() }, GameTypeIcon = "g", FollowRoom = true, IntoUser = new() },
        ["08 01 10 02 1A 03 0A 01 61 28 01"] =
            new RoomStreamInfo { SdkType = StreamType.Trtc, Role = StreamRole.Muilt, PusherInfo = new() { Appid = "a" }, Publish = true },
        ["10 01 42 00 48 01"] =
            new Kivoro.Liveroom.Protobuf.IMRoomSwitchoverBizType.IMRoomSwitchoverBizType { CheckArea = true, RoomIntoInfo = new(), SwitchoverType = 1 },
        ["08 03 10 03 1A 03 61 62 63"] =
            new Party.ApiRoomMultiInvite.Request { RoomType = 3, RoomBizType = 3, RoomId = "abc" },
        ["08 05 1A 00"] =
            new Party.ApiRoomJoinApplyList.Response { Np = 5, ApplyList = { new RoomUserApply() } },
        ["32 04 01 02 AC 02"] =
            new Party.ApiRoomBaseConfig.Response { RoomBizTypes = { 1, 2, 300 } },
    };

    public static TheoryData<string> Bytes => new(Known.Keys);

    [Theory]
    [MemberData(nameof(Bytes))]
    public void Known_messages_have_known_bytes(string hex)
    {
        // The lookup needs the text with its spaces, while FromHexString accepts none, so they are
        // removed only afterwards.
        var message = Known[hex];
        var bytes = Convert.FromHexString(hex.Replace(" ", ""));

        Assert.Equal(bytes, message.ToByteArray());
        // Equal bytes prove the writing alone. The parser comes from the descriptor, so one test
        // serves all message types.
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(bytes));
    }
}
