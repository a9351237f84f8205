/*
 * Translates between server push messages and the nested protobuf envelopes they travel in. An
 * IMMessage names the kind of push and holds the bytes of a LiveRoomData or GameData, which names
 * a business type and a numeric data code and holds the bytes of the message itself. One table
 * pairs codes with messages for each room type: wrapping searches it by message to find the code,
 * unwrapping looks it up by code to find the parser. The blind box status stands outside that
 * table, with its own kind and a fixed parser.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Kivoro.Liveroom.Protobuf;
using Box = Kivoro.Blindbox.Protobuf;
using Chat = Kivoro.Kivchat.Protobuf;
using Kind = Com.Kivoro.Quorvel.Proto.Im.Type;
using Kara = Kivoro.Kivkara.Protobuf;
using Ludo = Kivoro.Ludogame.Protobuf;
using Prop = Kivoro.Base.Protobuf;
using Room = Kivoro.Liveroom.Protobuf;
using Show = Kivoro.Kivshow.Protobuf;

namespace Wire;

/// <summary>Which message each server push carries, and the envelope around it.</summary>
public static class Pushes
{
    /// <summary>
    /// Keyed by room type first, because a code only has a meaning within one: the Ludo, Show, Kara
    /// and Chat tables each have a GameRoomInfo row, and each leads to a different message class. A
    /// message alone does not tell its room either, since both Prop messages are listed for Kivshow
    /// and for Kivchat. Within one room a message has a single row, which Wrap relies on when it
    /// takes the first match. A row added here serves both directions at once.
    /// </summary>
    static readonly Dictionary<LiveRoomBizType, Dictionary<int, MessageDescriptor>> Rooms = new()
    {
        [LiveRoomBizType.LiveroomBizDefault] = Table(
            (RoomIMMessageId.GroupInAck, Room.IMRoomGroupInAck.IMRoomGroupInAckMsg.Descriptor),
            (RoomIMMessageId.JoinSelf, Room.IMRoomGameSelfJoin.IMRoomGameSelfJoinMsg.Descriptor),
            (RoomIMMessageId.JoinUser, Room.IMRoomGameSelfJoin.IMRoomGameUserJoinMsg.Descriptor),
            (RoomIMMessageId.QuitUser, Room.IMRoomGameUserQuit.IMRoomGameUserQuitMsg.Descriptor),
            (RoomIMMessageId.PrepareUser, Room.IMRoomGameUserPrepare.IMRoomGameUserPrepare.Descriptor),
            (RoomIMMessageId.DataChangeUser, Room.IMRoomGameUserDataChange.IMRoomGameUserDataChange.Descriptor),
            (RoomIMMessageId.ChangeRoomStatus, Room.IMRoomGameStatusChange.IMRoomGameStatusChangeMsg.Descriptor),
            (RoomIMMessageId.UrgePrepare, Room.IMRoomGameUrgePrepare.IMRoomGameUrgePrepare.Descriptor),
            (RoomIMMessageId.KickedOutSelf, Room.IMRoomGameSelfKickedOut.IMRoomGameSelfKickedOutMsg.Descriptor),
            (RoomIMMessageId.RemindAiBotPadding, Room.IMRoomGameAiBotPadding.IMRoomGameAiBotPaddingRemindMsg.Descriptor),
            (RoomIMMessageId.RemindGameStart, Room.IMRoomGameStartRemind.IMRoomGameStartRemindMsg.Descriptor),
            (RoomIMMessageId.WarningCivilizedSpeech, Room.IMRoomGameSpeechWarning.IMRoomGameSpeechWarningMsg.Descriptor),
            (RoomIMMessageId.WarningUserBan, Room.IMRoomGameUserBan.IMRoomGameUserBanMsg.Descriptor)),

        [LiveRoomBizType.LiveroomBizLudoGame] = Table(
            (Ludo.Common.GameIMMessageId.NewRound, Ludo.IMNewRoundStart.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.NewTurn, Ludo.IMNewTurnStart.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.GameEvent, Ludo.IMGamePlayerEvent.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.PlayerState, Ludo.IMGamePlayerState.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.PlayerLike, Ludo.IMGameResultPlayerLike.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.GameRoomInfo, Ludo.IMGameRoomInfo.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.GameRoundResult, Ludo.IMGameRoundResult.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.BotChooseProp, Ludo.IMGameBotChooseProp.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.GamePlayerChoseProp, Ludo.IMGamePlayerChoseProp.Message.Descriptor),
            (Ludo.Common.GameIMMessageId.GamePanoramic, Ludo.IMGamePanoramic.Message.Descriptor)),

        [LiveRoomBizType.LiveroomBizVoiceRoom] = Table(
            (PartyCommon.BaseGroupInAck, Room.IMRoomBaseGroupInAck.IMRoomBaseGroupInAck.Descriptor),
            (PartyCommon.WarningUserBan, Room.IMRoomPartyUserBan.IMRoomPartyUserBan.Descriptor),
            (PartyCommon.UserInto, Room.IMRoomUserInto.IMRoomUserInto.Descriptor),
            (PartyCommon.RoomInfoUpdate, Room.IMRoomInfoUpdate.IMRoomInfoUpdate.Descriptor),
            (PartyCommon.UserExit, Room.IMRoomUserQuit.IMRoomUserQuit.Descriptor),
            (PartyCommon.MultiMemersUpdate, Room.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate.Descriptor),
            (PartyCommon.MicUpdate, Room.IMRoomMicInfoUpdate.IMRoomMicInfoUpdate.Descriptor),
            (PartyCommon.RoomClose, Room.IMRoomInfoUpdate.IMRoomClose.Descriptor),
            (PartyCommon.KickUser, Room.IMKickUser.IMKickUser.Descriptor),
            (PartyCommon.InviteJoin, Room.IMRoomInviteJoin.IMRoomInviteJoin.Descriptor),
            (PartyCommon.InviteJoinAgree, Room.IMRoomInviteAgree.IMRoomInviteAgree.Descriptor),
            (PartyCommon.InviteJoinRefuse, Room.IMRoomInviteRefuse.IMRoomInviteRefuse.Descriptor),
            (PartyCommon.ApplyJoin, Room.IMRoomApplyJoin.IMRoomApplyJoin.Descriptor),
            (PartyCommon.AutoApplyAgree, Room.IMRoomSwitchApplyAutoAgree.IMRoomSwitchApplyAutoAgree.Descriptor),
            (PartyCommon.KickMulti, Room.IMRoomKickMulti.IMRoomKickMulti.Descriptor),
            (PartyCommon.ApplyJoinCancel, Room.IMRoomApplyJoinCancel.IMRoomApplyJoinCancel.Descriptor),
            (PartyCommon.MutiUserBreak, Room.IMRoomMutiUserBreak.IMRoomMutiUserBreak.Descriptor),
            (PartyCommon.MutiUserBack, Room.IMRoomMutiUserBack.IMRoomMutiUserBack.Descriptor),
            (PartyCommon.AgreeJoin, Room.IMRoomAgreeJoin.IMRoomAgreeJoin.Descriptor),
            (PartyCommon.RefuseJoin, Room.IMRoomRefuseJoin.IMRoomRefuseJoin.Descriptor),
            (PartyCommon.RoomMuted, Room.IMRoomMuted.IMRoomMuted.Descriptor),
            (PartyCommon.RoomUserOnlineTopUpdate, Room.IMRoomUserOnlineUpdate.IMRoomUserOnlineUpdate.Descriptor),
            (PartyCommon.RoomPopWindowNotify, Room.IMRoomPopWindowNotify.IMRoomPopWindowNotify.Descriptor),
            (PartyCommon.RoomSwitchoverBiztype, Room.IMRoomSwitchoverBizType.IMRoomSwitchoverBizType.Descriptor),
            (PartyCommon.ApplyJoinRedDot, Room.IMRoomApplyRedDot.IMRoomApplyRedDot.Descriptor),
            (PartyCommon.SysMsg, Room.IMSysMsg.IMSysMsg.Descriptor),
            (PartyCommon.PropResult, Room.IMRoomPropResult.IMRoomPropResult.Descriptor),
            (PartyCommon.RoomLevelUp, Room.IMRoomLevelUP.IMRoomLevelUP.Descriptor)),

        [LiveRoomBizType.LiveroomBizKivshow] = Table(
            (Show.Common.GameIMMessageId.RoomTopic, Show.IMRoomTopic.Message.Descriptor),
            (Show.Common.GameIMMessageId.QuestionCreateMode, Show.IMRoomQuestionCreateMode.Message.Descriptor),
            (Show.Common.GameIMMessageId.NewRound, Show.IMNewRoundStart.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnStart, Show.IMTurnStart.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnPlayerAnswer, Show.IMTurnPlayerAnswer.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnShowAnswers, Show.IMTurnShowPlayerAnswers.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnChat, Show.IMTurnChat.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnPlayerSkipDiscussion, Show.IMTurnPlayerSkipDiscussion.Message.Descriptor),
            (Show.Common.GameIMMessageId.GameRoundResult, Show.IMGameRoundResult.Message.Descriptor),
            (Show.Common.GameIMMessageId.PlayerLike, Show.IMGameResultPlayerLike.Message.Descriptor),
            (Show.Common.GameIMMessageId.GameRoomInfo, Show.IMGameRoomInfo.Message.Descriptor),
            (Show.Common.GameIMMessageId.GamePlayerSeat, Show.IMPlayerSeatUpdate.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnPlayerLike, Show.IMTurnPlayerLikeDisLike.Message.Descriptor),
            (Show.Common.GameIMMessageId.GameRoundResultAiTag, Show.IMGameRoundResultAITag.Message.Descriptor),
            (Show.Common.GameIMMessageId.TurnChatTips, Show.IMTurnChatTips.Message.Descriptor),
            (Show.Common.GameIMMessageId.RoundReset, Show.IMNewRoundReset.Message.Descriptor),
            (Show.Common.GameIMMessageId.PlayerChoseStatusProp, Prop.IMPlayerChoseStatusProp.Message.Descriptor),
            (Show.Common.GameIMMessageId.PlayerUpdatePlacardProp, Prop.IMPlayerUpdatePlacardProp.Message.Descriptor)),

        [LiveRoomBizType.LiveroomBizKivkara] = Table(
            (Kara.Common.GameIMMessageId.GameRoomInfo, Kara.IMGameRoomInfo.Message.Descriptor),
            (Kara.Common.GameIMMessageId.TurnStartLoading, Kara.IMTurnStartLoading.Message.Descriptor),
            (Kara.Common.GameIMMessageId.TurnReady, Kara.IMTurnReady.Message.Descriptor),
            (Kara.Common.GameIMMessageId.TurnStart, Kara.IMTurnStart.Message.Descriptor),
            (Kara.Common.GameIMMessageId.TurnResult, Kara.IMTurnResult.Message.Descriptor),
            (Kara.Common.GameIMMessageId.TurnLikeDislike, Kara.IMTurnPlayerLikeDisLike.Message.Descriptor),
            (Kara.Common.GameIMMessageId.GameReset, Kara.IMGameReset.Message.Descriptor),
            (Kara.Common.GameIMMessageId.TurnHotUpdate, Kara.IMTurnHotUpdate.Message.Descriptor)),

        [LiveRoomBizType.LiveroomBizKivchat] = Table(
            (Chat.Common.GameIMMessageId.GameRoomInfo, Chat.IMGameRoomInfo.Message.Descriptor),
            (Chat.Common.GameIMMessageId.GamePlayerSeat, Chat.IMPlayerSeatUpdate.Message.Descriptor),
            (Chat.Common.GameIMMessageId.PlayerChoseStatusProp, Prop.IMPlayerChoseStatusProp.Message.Descriptor),
            (Chat.Common.GameIMMessageId.PlayerUpdatePlacardProp, Prop.IMPlayerUpdatePlacardProp.Message.Descriptor)),
    };

    /// <summary>The envelope of a room's or a game's push; the message itself decides the data code.</summary>
    public static IMMessage Wrap(LiveRoomBizType room, IMessage content)
    {
        // A room type without a table throws KeyNotFoundException here, whereas Unwrap answers
        // null for it. The table is keyed by code, so finding the code of a message means walking
        // the rows.
        foreach (var (code, descriptor) in Rooms[room])
        {
            // A generated message class has one static descriptor, so comparing references
            // compares classes. No field of the content takes part in the choice.
            if (descriptor == content.Descriptor)
            {
                // Built from the inside out: the message becomes bytes, LiveRoomData adds room and
                // code, IMMessage adds the kind. Protobuf bytes do not name their own type, so the
                // reader needs all three labels. For an IMRoomMicInfoUpdate in a voice room they
                // are LiveRoom, LiveroomBizVoiceRoom and the number of PartyCommon.MicUpdate.
                return new IMMessage
                {
                    Type = (int)Kind.LiveRoom,
                    Body = new LiveRoomData { BizType = room, DataCode = code, DataContent = content.ToByteString() }.ToByteString(),
                };
            }
        }
        // Reached when the message has no row for this room, such as a Ludo.IMNewTurnStart message
        // wrapped for Kivchat. Throwing keeps a push from leaving with a code under which Unwrap
        // would find another parser or none.
        throw new ArgumentException($"{content.Descriptor.FullName} is no push of {room}", nameof(content));
    }

    /// <summary>The envelope of the blind box's only push.</summary>
    public static IMMessage Wrap(Box.IMPlayerBoxStatusInfo.Message status) => new()
    {
        Type = (int)Kind.GameSystemNoti,
        Body = new GameData
        {
            BizType = GameBizType.GameBizGachaBox,
            DataCode = (int)Box.Common.GameIMMessageId.PlayerBoxStatus,
            DataContent = status.ToByteString(),
        }.ToByteString(),
    };

    /// <summary>The message that a server push carries; null for a code that has none.</summary>
    public static IMessage Unwrap(IMMessage push)
    {
        // The cast accepts numbers that the enum does not define; those end in the default branch.
        switch ((Kind)push.Type)
        {
            case Kind.LiveRoom:
                // Malformed bytes throw InvalidProtocolBufferException, while an empty Body parses
                // into default values and leaves the decision to the lookup. Null therefore means
                // an unlisted code, not a damaged push, and a caller has to be ready for both.
                var data = LiveRoomData.Parser.ParseFrom(push.Body);
                // Room first, then the code in its table; either lookup may miss without an
                // exception. On a hit the descriptor supplies the parser, so the result has the
                // listed class at run time although it is returned as IMessage. LiveroomBizKivkara
                // with the number of TurnReady, for example, gives a Kara.IMTurnReady.Message.
                return Rooms.TryGetValue(data.BizType, out var codes) && codes.TryGetValue(data.DataCode, out var content)
                    ? content.Parser.ParseFrom(data.DataContent)
                    : null;
            case Kind.GameSystemNoti:
                // The counterpart of the second Wrap, which writes this kind for one message
                // class. The parser is therefore fixed, and neither BizType nor DataCode is
                // consulted.
                return Box.IMPlayerBoxStatusInfo.Message.Parser.ParseFrom(GameData.Parser.ParseFrom(push.Body).DataContent);
            default:
                return null;
        }
    }

    /// <summary>
    /// T ties a table to one enum, so a row with another game's code does not compile. Each code
    /// becomes the int that travels as DataCode. ToDictionary throws on a repeated number, even
    /// under two enum names; since the tables are built in the static initializer, that would
    /// surface as a TypeInitializationException on the first use of Pushes, whichever room was
    /// asked for.
    /// </summary>
    static Dictionary<int, MessageDescriptor> Table<T>(params (T Code, MessageDescriptor Content)[] rows) where T : Enum =>
        rows.ToDictionary(row => Convert.ToInt32(row.Code), row => row.Content);
}
