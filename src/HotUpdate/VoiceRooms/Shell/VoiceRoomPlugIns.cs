/*
 * Connects a voice room with the game running in it, and looks after that game's loudness. The
 * host calls IVoiceRoomCommonHandle; VoiceRoomCommonHandle passes most calls on through delegate
 * fields, and leaves two about songs to virtual methods that a game may override. Nothing is
 * queued: a call that finds no subscriber is lost, or answered with a default. AbsVoiceRoomSound
 * stands apart from this and ties its changes to a Lifetime, which GiveBack ends.
 */
using System;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Kivoro.Liveroom.Protobuf;
using Framework;
using LiveRooms;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

/// <summary>The running game's pushes.</summary>
public interface IVoiceRoomGameIMReceiver
{
    /// <summary>
    /// The three numbers are the same in ECommonBizType. Zero is no member, so an unset value
    /// matches none of them.
    /// </summary>
    public enum EIMBizType { Median = 2, KTV = 3, GeneralRoom = 4 }

    void OnReceiveGameIMMessage(LiveRoomData message);

    /// <summary>Of the room itself.</summary>
    void OnReceiveRoomIMMessage(LiveRoomData message);
}

/// <summary>What the host tells or asks the running game.</summary>
public interface IVoiceRoomCommonHandle
{
    /// <summary>
    /// None is -1, not 0: a field that nobody has set holds 0, which is neither None nor any other
    /// member.
    /// </summary>
    public enum ECommonBizType { None = -1, Median = 2, KTV = 3, GeneralRoom = 4 }

    void GroupInSuccess(RoomIntoInfo apiRoomUserInto);

    /// <summary>Loudness from 0 to 1.</summary>
    void VoiceVolumeChange(List<(string uid, float volume)> volumeList);

    void MicUpdate(MicInfo.Response parseFrom);
    void MultiMembersUpdate(Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate parseFrom);
    void OnReceivedChatMessage(ChatMessage chatMessage);
    void OnReceivedAnimMessage(string SenderUserId, string assetId, string nodeId);
    void FollowedBySomebody(string userId, string nickname);
    UnityWhetherCanMakeActionResponse AskForWhetherCanMakeAction(string assetId);
    bool IsDoingGame(int gameId);
    void VMBoardStatus(VoiceRoomManager.EVoiceRoomDialogStatus type, int dialogHeight);
    void VMUpdateBlockList(List<string> userIdList);
    void UpdateSelectedAvatarList(List<string> userIdList);
    void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo);
    void VMAccuracyScore(Kivoro.Kivkara.Protobuf.IMSongAccuracyScore.Message imSongAccuracyScore);
    void UpdateVolumeVibration(VolumeData volumeData);
}

/// <summary>Hands on what it is told or asked to whoever has subscribed.</summary>
public abstract class VoiceRoomCommonHandle : IVoiceRoomCommonHandle
{
    /// <summary>
    /// These are plain delegate fields: join with += and leave with -=, as = throws out whoever
    /// came before. Several subscribers run in the order in which they joined, and an exception in
    /// one keeps the later ones from hearing.
    /// </summary>
    public Action<RoomIntoInfo> VMGroupInSuccess;
    public Action<List<(string uid, float volume)>> VMVoiceVolumeChangeAction;
    public Action<MicInfo.Response> VMMicUpdateAction;
    public Action<Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate> VMMultiMembersUpdateAction;
    public Action<ChatMessage> VMReceivedChatMessageAction;
    public Action<string, string, string> VMReceivedAnimMessageAction;
    public Action<string, string> VMFollowedBySomebodyAction;
    /// <summary>
    /// Should several subscribe, the caller gets only the last one's answer; the same goes for
    /// VMIsDoingGameAction.
    /// </summary>
    public Func<string, UnityWhetherCanMakeActionResponse> VMAskForWhetherCanMakeAction;
    public Func<int, bool> VMIsDoingGameAction;
    public Action<VoiceRoomManager.EVoiceRoomDialogStatus, int> VMBoardStatusAction;
    public Action<List<string>> VMUpdateBlockListAction, UpdateSelectedAvatarListAction;
    public Action<VolumeData> VMUpdateVolumeVibrationAction;

    public void GroupInSuccess(RoomIntoInfo apiRoomUserInto) => VMGroupInSuccess?.Invoke(apiRoomUserInto);
    public void VoiceVolumeChange(List<(string uid, float volume)> volumeList) => VMVoiceVolumeChangeAction?.Invoke(volumeList);
    public void MicUpdate(MicInfo.Response parseFrom) => VMMicUpdateAction?.Invoke(parseFrom);
    public void MultiMembersUpdate(Kivoro.Liveroom.Protobuf.IMRoomMultiInfoUpdate.IMRoomMultiInfoUpdate parseFrom) => VMMultiMembersUpdateAction?.Invoke(parseFrom);
    public void OnReceivedChatMessage(ChatMessage chatMessage) => VMReceivedChatMessageAction?.Invoke(chatMessage);
    public void OnReceivedAnimMessage(string SenderUserId, string assetId, string nodeId) => VMReceivedAnimMessageAction?.Invoke(SenderUserId, assetId, nodeId);
    public void FollowedBySomebody(string userId, string nickname) => VMFollowedBySomebodyAction?.Invoke(userId, nickname);
    /// <summary>
    /// Allowed unless somebody objects: with no subscriber, or one who returns null, the answer is
    /// a new response with CanMakeAction true.
    /// </summary>
    public UnityWhetherCanMakeActionResponse AskForWhetherCanMakeAction(string assetId) => VMAskForWhetherCanMakeAction?.Invoke(assetId) ?? new() { CanMakeAction = true };
    /// <summary>
    /// Without a subscriber the call yields null, and null == true is false.
    /// </summary>
    public bool IsDoingGame(int gameId) => VMIsDoingGameAction?.Invoke(gameId) == true;
    public void VMBoardStatus(VoiceRoomManager.EVoiceRoomDialogStatus type, int dialogHeight) => VMBoardStatusAction?.Invoke(type, dialogHeight);
    public void VMUpdateBlockList(List<string> userIdList) => VMUpdateBlockListAction?.Invoke(userIdList);
    public void UpdateSelectedAvatarList(List<string> userIdList) => UpdateSelectedAvatarListAction?.Invoke(userIdList);
    public void UpdateVolumeVibration(VolumeData volumeData) => VMUpdateVolumeVibrationAction?.Invoke(volumeData);
    /// <summary>
    /// No delegate stands behind this or VMAccuracyScore; what arrives is dropped unless a game
    /// overrides them.
    /// </summary>
    public virtual void VMUpdateKivkaraInfo(KivkaraInfo kivkaraInfo) { }
    public virtual void VMAccuracyScore(Kivoro.Kivkara.Protobuf.IMSongAccuracyScore.Message imSongAccuracyScore) { }
}

/// <summary>How loud a game is. What it changes goes back to what it was when <see cref="GiveBack"/> comes.</summary>
public abstract class AbsVoiceRoomSound
{
    readonly Lifetime life = new();
    /// <summary>
    /// Belongs to the latest setting of IsPlayMusic, apart from the volumes, which hang on life
    /// itself.
    /// </summary>
    Lifetime switched;

    /// <summary>
    /// Only the wish. Writing it directly mutes nothing; the setter of IsPlayMusic does that.
    /// </summary>
    public bool IsPlayBGM = true;

    public abstract string GetSoundStateCacheKey();

    /// <summary>
    /// The prefix is the same for every game, so two games keep separate states only if
    /// GetSoundStateCacheKey differs.
    /// </summary>
    public string VoiceRoomSoundStateCacheKey => "VoiceRoom_" + GetSoundStateCacheKey();

    public bool IsPlayMusic
    {
        get => IsPlayBGM;
        // Sound needs both the wish and the player's general setting. With value true and
        // isMusicOpen false, mute is true, yet the getter still returns true, since it reports the
        // wish and not what is heard.
        set
        {
            IsPlayBGM = value;
            bool mute = !value || !SoundPlay.isMusicOpen;
            var part = life.Instead(ref switched);
            part.Mute(mute, mute);
            // Must be read before the next line overwrites it, or the end of this part would put
            // back the new value instead of the former one.
            bool before = SkillTrackAudio.GlobalMute;
            SkillTrackAudio.GlobalMute = mute;
            part.OnEnd(() => SkillTrackAudio.GlobalMute = before);
        }
    }

    public void SetVolume(float volume) => life.Volume(volume);

    public void SetVolumeMusic(float setVolume) => life.MusicVolume(setVolume);

    /// <summary>Effects are as loud as everything.</summary>
    public void SetVolumeSFX(float setVolume) => SetVolume(setVolume);

    public void GiveBack() => life.End();
}
