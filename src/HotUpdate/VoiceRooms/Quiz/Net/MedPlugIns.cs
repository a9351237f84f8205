/*
 * Takes what the server and the phone app hand to the quiz and passes it to whoever listens. A
 * game message is unwrapped to its concrete type and raises the matching event, in most cases
 * through Tell, which logs it first; topic and question mode are written into MedDataMgr before
 * that. Room messages come in by an entrance of their own, where only prop results are used. The
 * handle for the phone app forwards to plain delegates and reads the resource version from the
 * same MedDataMgr.
 */
using System;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Framework;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomPropResult;
using LiveRooms;
using Members = Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;
using Props = Kivoro.Base.Protobuf;
using Show = Kivoro.Kivshow.Protobuf;

namespace VoiceRooms;

/// <summary>What the server tells of the quiz.</summary>
public class MedianImpIMReceiver(MedDataMgr data) : IVoiceRoomGameIMReceiver
{
    const string Tag_Log_KivShowGameProcess = "[KivShowGameProcess]";

    /// <summary>
    /// Handlers run one after another, in the order they were added, inside the call that delivers
    /// the message. A slow one holds up those behind it, and one that throws keeps the rest from
    /// being called.
    /// </summary>
    public event Action<Show.IMGameResultPlayerLike.Message> MedReceivedLikeEventAction;
    public event Action<Show.IMPlayerSeatUpdate.Message> MedGamePlayerSeatForOnStage;
    public event Action<Show.IMGameRoomInfo.Message> MedReceivedGameReadyAction;
    public event Action<Show.IMGameRoundResult.Message> MedOneRoundEnd;
    public event Action<Show.IMGameRoundResultAITag.Message> MedOneRoundEndForAI;
    public event Action<Show.IMNewRoundStart.Message> MedNewRoundAction;
    public event Action<Show.IMRoomTopic.Message> MedRoomTopicAction;
    public event Action<Show.IMTurnChat.Message> MedTurnChatAction;
    public event Action<Show.IMTurnPlayerAnswer.Message> MedTurnPlayerAnswerAction;
    public event Action<Show.IMTurnPlayerLikeDisLike.Message> MedTurnPlayerLikeOrTrampleAction;
    public event Action<Show.IMTurnPlayerSkipDiscussion.Message> MedTurnPlayerSkipDiscussionAction;
    public event Action<Show.IMTurnStart.Message> MedTurnStartAction;
    public event Action<Show.IMTurnShowPlayerAnswers.Message> MedTurnShowAnswersAction;
    public event Action<Show.IMTurnChatTips.Message> MedTurnChatTipsAction;
    public event Action<Show.IMRoomQuestionCreateMode.Message> MedQuestionCreateModeInfo;
    public event Action<IMRoomPropResult> MedReceivedRoomPropUseResultAction;
    public event Action<Props.IMPlayerChoseStatusProp.Message> GRReceivedPlayerChoseStatusProp;
    public event Action<Props.IMPlayerUpdatePlacardProp.Message> GRReceivedPlayerUpdatePlacardProp;

    /// <summary>
    /// Unwrap takes an IMMessage, so the room data is serialized again and put in as the body of
    /// one with type LiveRoom. The result is told apart by its type; a null or a type without a
    /// case falls through, and no event is raised.
    /// </summary>
    public void OnReceiveGameIMMessage(LiveRoomData message)
    {
        // Codes that nobody knows carry nothing.
        switch (Wire.Pushes.Unwrap(new IMMessage { Type = (int)Com.Kivoro.Quorvel.Proto.Im.Type.LiveRoom, Body = message.ToByteString() }))
        {
            case Show.IMRoomTopic.Message topic:
                // Data first, event second: a handler that looks into MedDataMgr while it runs
                // already finds the new topic. The question mode below keeps the same order.
                data.UpdateTopic(topic);
                Tell("_OnRoomTopic", topic, MedRoomTopicAction);
                break;
            case Show.IMRoomQuestionCreateMode.Message mode:
                data.UpdateQuestionCreateMode(mode);
                Tell("_OnQuestionCreateMode", mode, MedQuestionCreateModeInfo);
                break;
            case Show.IMNewRoundStart.Message round: Tell("_NewRound", round, MedNewRoundAction); break;
            case Show.IMTurnStart.Message turn: Tell("_OnTurnStart", turn, MedTurnStartAction); break;
            case Show.IMTurnPlayerAnswer.Message answer: Tell("_OnTurnPlayerAnswer", answer, MedTurnPlayerAnswerAction); break;
            case Show.IMTurnShowPlayerAnswers.Message shown: Tell("_OnTurnShowAnswers", shown, MedTurnShowAnswersAction); break;
            case Show.IMTurnChat.Message chat: Tell("_OnTurnChat", chat, MedTurnChatAction); break;
            case Show.IMTurnPlayerSkipDiscussion.Message skip: Tell("_OnTurnPlayerSkipDiscussion", skip, MedTurnPlayerSkipDiscussionAction); break;
            case Show.IMGameRoundResult.Message result: Tell("_OnReceivedGameRoundResult", result, MedOneRoundEnd); break;
            case Show.IMGameResultPlayerLike.Message like: Tell("_OnReceivedLikeEvent", like, MedReceivedLikeEventAction); break;
            case Show.IMGameRoomInfo.Message room: Tell("_OnReceivedGameRoomInfo", room, MedReceivedGameReadyAction); break;
            case Show.IMPlayerSeatUpdate.Message seat: Tell("_GamePlayerSeatForOnStage", seat, MedGamePlayerSeatForOnStage); break;
            case Show.IMTurnPlayerLikeDisLike.Message like: Tell("_OnTurnPlayerLike", like, MedTurnPlayerLikeOrTrampleAction); break;
            case Show.IMGameRoundResultAITag.Message tags: Tell("_OnGameRoundResultAITag", tags, MedOneRoundEndForAI); break;
            case Show.IMTurnChatTips.Message tips: Tell("_OnTurnChatTips", tips, MedTurnChatTipsAction); break;
            // The two prop messages go straight to their events and leave no line in the log.
            case Props.IMPlayerChoseStatusProp.Message status: GRReceivedPlayerChoseStatusProp?.Invoke(status); break;
            case Props.IMPlayerUpdatePlacardProp.Message placard: GRReceivedPlayerUpdatePlacardProp?.Invoke(placard); break;
        }
    }

    public void OnReceiveRoomIMMessage(LiveRoomData message)
    {
        // Goes by the numeric code, not by the type, and parses DataContent only after the code
        // has matched, since the bytes of other messages have other layouts.
        if (message.DataCode == (int)PartyCommon.PropResult)
            Tell("_OnReceivedRoomPropUseResult", IMRoomPropResult.Parser.ParseFrom(message.DataContent), MedReceivedRoomPropUseResultAction);
    }

    /// <summary>
    /// The log line is written before anybody hears the message, so it's there even if a handler
    /// throws. An event without subscribers arrives here as null and is merely logged. The step is
    /// just a label for the log and has no part in choosing the event.
    /// </summary>
    static void Tell<T>(string step, T told, Action<T> heard)
    {
        NativeUtil.LogService($"{Tag_Log_KivShowGameProcess}-[{step}]:{told}");
        heard?.Invoke(told);
    }
}

/// <summary>What the phone app tells or asks.</summary>
public class MedianImpVoiceRoomCommonHandle(MedDataMgr data) : VoiceRoomCommonHandle
{
    /// <summary>
    /// These are delegate fields, not events: an assignment with = replaces whoever listened
    /// before, while += adds to them.
    /// </summary>
    public Action<bool> VMWarningUserBanAction;
    public Action<List<VolumeItem>> VMUpdateKTVVolumeInfoAction;

    /// <summary>
    /// Nothing happens while nobody has set the delegate; the call is neither kept nor repeated for
    /// a later listener.
    /// </summary>
    public void WarningUserBan(bool isBan) => VMWarningUserBanAction?.Invoke(isBan);
    public void VMUpdateKTVVolumeInfo(List<VolumeItem> volumeList) => VMUpdateKTVVolumeInfoAction?.Invoke(volumeList);

    /// <summary>Of all that the quiz is made of; 0 until the server has told.</summary>
    public long QueryGameVersion(int gameId) => data.EnvironmentInfo?.GameResourcesVersion ?? 0;
}

public class MedianImpVoiceRoomSound : AbsVoiceRoomSound
{
    /// <summary>
    /// The key is constant and holds no room, round or player.
    /// </summary>
    public override string GetSoundStateCacheKey() => "kivshow";
}
