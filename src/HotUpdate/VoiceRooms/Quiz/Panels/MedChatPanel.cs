/*
 * Shows the chat lines of the quiz and lets the player pick a pose, write or switch the
 * microphone. Lines come in through OnReceivedChatMessage, poses go out as a broadcast, and
 * keyboard and microphone go through the running Ludo module, without which those two do nothing.
 */
using System.Linq;
using HotUpdate.Application.NAModuleManage;
using KivoroGame;
using LiveRooms;

namespace VoiceRooms;

/// <summary>What people say, and poses for one's own avatar. Whoever puts it up tells it what is said; its microphone and its line to write in are the board game's.</summary>
public class MedChatPanel : UIPanelViewRef<APP.MedChatPanelRef>
{
    static readonly string[] poses = ["22229781166856534215", "22101122095901010000012", "241217090819101800008810", "22092816175901010000012", "22092816101601010000012"];

    string lastMsg = "";

    static LudoMdu LudoMdu => NAModuleMgr.Instance.CurrentModule<LudoModuleEntry>()?.LudoMdu;

    public override void OnAwake()
    {
        base.OnAwake();
        // CellChat is the template that is cloned for a line, so it stays hidden and its clones
        // are switched on.
        viewRef.CellChat.SetActive(false);
        viewRef.MedPosePanel.SetActive(false);
        viewRef.BtnGift.onClick = () => viewRef.MedPosePanel.SetActive(true);
        viewRef.ButtonClosePosePanel.OnClick.Add(() => viewRef.MedPosePanel.SetActive(false));
        viewRef.BtnInput.onClick = static () => LudoMdu?.CtrlGroup.MessageCtrl.OpenKeyBoard(LudoMdu.Model.LudoLiveRoomInfo.RoomInfo, LudoGameConst.MaxLengthWordOnPrepare);
        viewRef.TogMic.OnValueChanged.Add(OnTogMic);
        // Paired by order, up to the shorter side: a sixth button would get no pose.
        foreach (var (button, pose) in viewRef.Content.GetAllInChildren<Button>(true).Zip(poses))
            button.OnClick.Add(() => Messenger.Broadcast(MsgType.MedPlayPose, DataManager.GetMyUid(), pose));
    }

    void OnTogMic(bool isOn)
    {
        viewRef.ImgMicHandle.SceneObject.SetActive(isOn);
        // The &= can only switch the toggle off, so a late success doesn't undo a player's own
        // switching off.
        if (LudoMdu is { } game)
            LudoAuthorizationHelper.OpenMicrophone(game, isOn, this.Life.Guard<bool>(isHeard => viewRef.TogMic.IsOn &= isHeard));
    }

    /// <summary>The same line twice in a row shows once.</summary>
    public void OnReceivedChatMessage(ChatMessage message)
    {
        if (message?.Content is not { } said || $"{said.UserInfo?.Name}:{said.MessageContent}" is var line && line == lastMsg)
            return;
        lastMsg = line;
        var cell = Instantiate(viewRef.CellChat, viewRef.ContentChat.Transform);
        cell.SetActive(true);
        cell.GetInChildren<Label>(true).Text = TextLooks.Plain(line);
        // Zero is the bottom; the new cell needs a frame to be laid out first.
        this.Life.AfterFrames(1, () => viewRef.ScrollTalk.VerticalNormalizedPosition = 0);
    }
}
