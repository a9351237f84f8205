/*
 * Carries what the server and the phone app say to whoever in the quiz has asked to hear it.
 * MedianImpIMReceiver keeps a table from message type to handler: On fills it, and each push is
 * unwrapped, logged and looked up by its runtime type. MedianImpVoiceRoomCommonHandle passes calls
 * of the app on to delegate fields, which MedNet.HearHost sets. MedianGameNode registers both
 * before it starts the core, and removes them when the node is destroyed.
 */
using System;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Framework;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;
using LiveRooms;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

/// <summary>What the server tells of the quiz, by its kind.</summary>
public class MedianImpIMReceiver : IVoiceRoomGameIMReceiver
{
    readonly Dictionary<System.Type, Action<IMessage>> heard = [];

    /// <summary>
    /// A second call for the same T replaces the first handler, so a message type has one listener
    /// at a time. The lookup uses the exact runtime type, so T must be the concrete message class;
    /// a handler for a base interface would not be found.
    /// </summary>
    public void On<T>(Action<T> then) where T : IMessage => heard[typeof(T)] = message => then((T)message);

    public void Clear() => heard.Clear();

    public void OnReceiveGameIMMessage(LiveRoomData message)
    {
        // Codes that nobody knows carry nothing.
        if (Wire.Pushes.Unwrap(new IMMessage { Type = (int)Com.Kivoro.Quorvel.Proto.Im.Type.LiveRoom, Body = message.ToByteString() }) is not { } told)
            return;
        NativeUtil.LogService($"[KivShowGameProcess]-[{told.Descriptor.File.Name}]:{told}");
        // A type without a handler gives null here, so the message has been logged but goes no
        // further.
        heard.GetValueOrDefault(told.GetType())?.Invoke(told);
    }

    public void OnReceiveRoomIMMessage(LiveRoomData message) => OnReceiveGameIMMessage(message);
}

/// <summary>What the phone app tells or asks.</summary>
public class MedianImpVoiceRoomCommonHandle : IVoiceRoomCommonHandle
{
    public Action<RoomIntoInfo> VMGroupInSuccess;
    public Action<List<(string uid, float volume)>> VMVoiceVolumeChangeAction;
    public Action<MicInfo.Response> VMMicUpdateAction;
    public Action<string, string, string> VMReceivedAnimMessageAction;
    public Action<string, string> VMFollowedBySomebodyAction;
    /// <summary>
    /// The two Func fields give an answer, so they are meant for one handler: with several
    /// attached, C# returns the result of the last one only.
    /// </summary>
    public Func<string, UnityWhetherCanMakeActionResponse> VMAskForWhetherCanMakeAction;
    public Func<int, bool> VMIsDoingGameAction;
    public Action<VoiceRoomManager.EVoiceRoomDialogStatus, int> VMBoardStatusAction;
    public Action<List<string>> UpdateSelectedAvatarListAction;
    public Action<VolumeData> VMUpdateVolumeVibrationAction;

    public void GroupInSuccess(RoomIntoInfo apiRoomUserInto) => VMGroupInSuccess?.Invoke(apiRoomUserInto);
    public void VoiceVolumeChange(List<(string uid, float volume)> volumeList) => VMVoiceVolumeChangeAction?.Invoke(volumeList);
    public void MicUpdate(MicInfo.Response parseFrom) => VMMicUpdateAction?.Invoke(parseFrom);
    public void MultiMembersUpdate(Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate parseFrom) { }
    public void OnReceivedChatMessage(ChatMessage chatMessage) { }
    public void OnReceivedAnimMessage(string SenderUserId, string assetId, string nodeId) => VMReceivedAnimMessageAction?.Invoke(SenderUserId, assetId, nodeId);
    public void FollowedBySomebody(string userId, string nickname) => VMFollowedBySomebodyAction?.Invoke(userId, nickname);
    /// <summary>
    /// With no handler, or one that returns null, the action is allowed. Once MedNet has set its
    /// handler, the phase of the quiz decides instead.
    /// </summary>
    public UnityWhetherCanMakeActionResponse AskForWhetherCanMakeAction(string assetId) => VMAskForWhetherCanMakeAction?.Invoke(assetId) ?? new() { CanMakeAction = true };
    /// <summary>
    /// The comparison with true turns the null of an unset handler into false.
    /// </summary>
    public bool IsDoingGame(int gameId) => VMIsDoingGameAction?.Invoke(gameId) == true;
    public void VMBoardStatus(VoiceRoomManager.EVoiceRoomDialogStatus type, int dialogHeight) => VMBoardStatusAction?.Invoke(type, dialogHeight);
    public void VMUpdateBlockList(List<string> userIdList) { }
    public void UpdateSelectedAvatarList(List<string> userIdList) => UpdateSelectedAvatarListAction?.Invoke(userIdList);
    public void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo) { }
    public void VMAccuracyScore(Kivoro.Kivkara.Protobuf.IMSongAccuracyScore.Message imSongAccuracyScore) { }
    public void UpdateVolumeVibration(VolumeData volumeData) => VMUpdateVolumeVibrationAction?.Invoke(volumeData);
}

public class MedianImpVoiceRoomSound : AbsVoiceRoomSound
{
    public override string GetSoundStateCacheKey() => "kivshow";
}
