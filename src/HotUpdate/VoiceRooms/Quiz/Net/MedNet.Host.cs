/*
 * Handles what the phone app's room reports or asks during the quiz. HearHost attaches these
 * methods to the delegates of the core's VoiceRoomCommonHandle, which the app calls through its
 * interface. Most reports are stored in DataMgr or broadcast through Messenger to the panels and
 * characters, so this code need not know who listens. Questions are answered at once from the
 * current phase and from whether a game is on.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Kivoro.Liveroom.Protobuf;
using Phase = VoiceRooms.MedGameStateMachine.StateType;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

// What the phone app's room tells or asks.
public partial class MedNet
{
    /// <summary>
    /// Gestures are taken only while a topic is chosen or discussed. The same test answers the
    /// app's question and guards incoming animations, so the two agree.
    /// </summary>
    bool CanAct => Now is Phase.MedGameChooseTopicState or Phase.MedGameTalkWithState;

    /// <summary>
    /// Must run once for each handle: the += lines would attach a second time and each report would
    /// be handled twice. The two questions use plain assignment, because only one answer can be
    /// returned.
    /// </summary>
    void HearHost()
    {
        var host = core.VoiceRoomCommonHandle;
        host.VMGroupInSuccess += OnRecieveJoinGame;
        host.VMVoiceVolumeChangeAction += OnRecieveVoiceVolumeChange;
        host.VMMicUpdateAction += OnRecieveMicUpdate;
        host.VMBoardStatusAction += (_, height) => OnFullScreenOrHalfScreen(height);
        host.VMReceivedAnimMessageAction += OnReceivedAnimMessage;
        host.VMUpdateVolumeVibrationAction += OnVMUpdateVolumeVibrationAction;
        host.UpdateSelectedAvatarListAction += OnRecieveUpdateSelectedAvatar;
        host.VMFollowedBySomebodyAction += OnFollowedBySomebodyAction;
        // The game id is ignored; whichever game is asked about, the answer is whether the quiz is
        // being played.
        host.VMIsDoingGameAction = _ => core.IsInGame;
        host.VMAskForWhetherCanMakeAction = AskForWhetherCanMakeAction;
    }

    void OnRecieveJoinGame(RoomIntoInfo into)
    {
        core.DataMgr.vRoomJoinGameResponse = into;
        // The response is stored in every phase, but the group tag is left alone while loading.
        if (Now != Phase.MedGameLoadingState)
            core.VoiceRoomManager?.UpdateGroupTagInfo();
    }

    void OnRecieveVoiceVolumeChange(List<(string uid, float volume)> volumes)
    {
        foreach (var (uid, volume) in volumes)
            Messenger.Broadcast(MsgType.MedMicVolumeChange, uid, volume);
    }

    public void OnRecieveMicUpdate(MicInfo.Response microphones)
    {
        // The answer to a question may come after the quiz.
        if (core.Life.HasEnded)
            return;
        core.DataMgr.multiMicInfo = microphones;
        foreach (var microphone in microphones.MicInfoMap.Values)
            Messenger.Broadcast(MsgType.MedUpdateMic, microphone.Uid, microphone.MicType);
    }

    /// <param name="dialogHeight">Of a board of the phone that covers the lower part of the stage.</param>
    void OnFullScreenOrHalfScreen(int dialogHeight)
    {
        // While the camera is in Focus the height is dropped entirely: neither the board nor the
        // panels hear of it. The same happens before there is a map.
        if (MedCore.CurMap?.CamController is not { currentCameraState: not MedCamController.CameraState.Focus } cameras)
            return;
        // A height of 0 means the board is gone, and 1 or more means the lower part is covered.
        // For 600 the camera goes to Gift and the question board hides, if a game is on; for 0
        // both come back and an empty list clears the selected players.
        bool isHalf = dialogHeight >= 1;
        cameras.SetCameraState(isHalf ? MedCamController.CameraState.Gift : MedCamController.CameraState.Default);
        if (core.IsInGame)
            core.QuestionUI.SetActive(!isHalf);
        Messenger.Broadcast(MsgType.MedPerparePanelHalf, isHalf);
        if (!isHalf)
            Messenger.Broadcast(MsgType.MedUpdateSelectPlayer, new List<string>());
    }

    void OnReceivedAnimMessage(string SenderUserId, string assetId, string nodeId)
    {
        // The character may have left, or the phase may have moved on, before the message arrives;
        // it is then ignored. When the animation ends, Rest takes the character over.
        if (CanAct && core.CharacterMgr.GetPlayerFromUid(SenderUserId) is { } player)
            player.Play(assetId, nodeId, () => Rest(player));
    }

    void OnVMUpdateVolumeVibrationAction(VolumeData volumes)
    {
        if (volumes?.VolumeList.FirstOrDefault(static item => item.Type == VolumeType.Music) is not { } music)
            return;
        // Volume is turned from percent into a fraction, so 70 becomes 0.7. Volume and switch are
        // set separately, so a muted room keeps its volume.
        core.MedianImpVoiceRoomSound.SetVolume(music.Volume / 100f);
        core.MedianImpVoiceRoomSound.IsPlayMusic = music.Switch;
    }

    void OnRecieveUpdateSelectedAvatar(List<string> users) => Messenger.Broadcast(MsgType.MedUpdateSelectPlayer, users);

    void OnFollowedBySomebodyAction(string userId, string nickname)
    {
        if (!DataManager.IsMe(userId))
            UIManager.Instance.ShowMessage(LanguageManager.Instance.StringFormat("backend_message_push_relationship_followed", TextLooks.Plain(nickname)));
    }

    UnityWhetherCanMakeActionResponse AskForWhetherCanMakeAction(string assetId)
    {
        // The prop's looks are looked up even when the action is refused, so the app gets them
        // either way. A null texture or ratio becomes an empty string.
        var (texture, ratio, type) = new GeneralRoomPropTool().GetPropConf(assetId);
        return new() { CanMakeAction = CanAct, Texture = texture ?? "", CutRatio = ratio ?? "", Type = type };
    }
}
