/*
 * Checks how Pushes packs server messages and opens them again. A room message becomes a push of
 * type 0 whose body is a LiveRoomData with the room's kind and a message code, while a box status
 * message is wrapped without a room as type 2.
 */
using System;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Xunit;
using Box = Kivoro.Blindbox.Protobuf;
using Chat = Kivoro.Kivchat.Protobuf;
using Ludo = Kivoro.Ludogame.Protobuf;
using Prop = Kivoro.Base.Protobuf;
using Room = Kivoro.Liveroom.Protobuf;
using Show = Kivoro.Kivshow.Protobuf;

namespace Wire.Tests;

public class PushTests
{
    /// <summary>
    /// Each row gives the code expected for a message in its room. Kivshow and Kivkara both have an
    /// IMTurnStart, with codes 4 and 9, so the type's short name isn't enough to tell the code.
    /// </summary>
    static readonly (LiveRoomBizType Room, int Code, IMessage Content)[] Pushed =
    [
        (LiveRoomBizType.LiveroomBizDefault, 1002, new Room.IMRoomGameSelfJoin.IMRoomGameUserJoinMsg { Member = { new Room.Member { Uid = "a" } } }),
        (LiveRoomBizType.LiveroomBizLudoGame, 11, new Ludo.IMGamePanoramic.Message { PanoramicInfo = new() }),
        (LiveRoomBizType.LiveroomBizVoiceRoom, 1035, new Room.IMRoomSwitchoverBizType.IMRoomSwitchoverBizType { RoomIntoInfo = new() }),
        (LiveRoomBizType.LiveroomBizKivshow, 4, new Show.IMTurnStart.Message { TurnQuestion = new() { TurnId = 1, QuestionContent = "q1" } }),
        (LiveRoomBizType.LiveroomBizKivshow, 201, new Prop.IMPlayerChoseStatusProp.Message { ShowName = "a" }),
        (LiveRoomBizType.LiveroomBizKivkara, 9, new Kivoro.Kivkara.Protobuf.IMTurnStart.Message { EffectSeed = "7" }),
        (LiveRoomBizType.LiveroomBizKivchat, 2, new Chat.IMPlayerSeatUpdate.Message { PlayerSeat = 3 }),
    ];

    [Fact]
    public void Server_pushes_name_their_code_and_open_again()
    {
        foreach (var (room, code, content) in Pushed)
        {
            var push = Pushes.Wrap(room, content);
            // The body is parsed here without Unwrap, so that a mistake made alike in wrapping and
            // unwrapping can't go unnoticed.
            var data = LiveRoomData.Parser.ParseFrom(push.Body);

            Assert.Equal((0, room, code), (push.Type, data.BizType, data.DataCode));
            // Unwrap gets nothing but the push, so it must find the message type from what the
            // push carries.
            Assert.Equal(content, Pushes.Unwrap(push));
        }
        var status = new Box.IMPlayerBoxStatusInfo.Message { StatusEvent = 2 };
        Assert.Equal(2, Pushes.Wrap(status).Type);
        Assert.Equal(status, Pushes.Unwrap(Pushes.Wrap(status)));
    }

    /// <summary>
    /// The content is Kivshow's turn start but the room is Kivkara's, and Wrap must throw instead
    /// of sending a code that the room would read as something else.
    /// </summary>
    [Fact]
    public void A_message_of_another_game_is_refused() =>
        Assert.Throws<ArgumentException>(() => Pushes.Wrap(LiveRoomBizType.LiveroomBizKivkara, new Show.IMTurnStart.Message()));
}
