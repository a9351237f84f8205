/*
 * Joins the boats' talk to the native side of the phone: chat messages, the live voice, the
 * keyboard, the camera pages and reports. Most calls wrap their arguments and pass them to a named
 * native service, with the group taken from the current meeting in the model. Beside that it keeps
 * the state of the photo exchange: signals from FloatingMessageCtrl set one flag for each side,
 * and once both are set UnlockBy opens the photos and tells the listeners. ExchangeMoment reads
 * that state to tell the camera page whether a photo is still covered.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using App.Modules.Chat.PrivateChat.Net;
using App.Modules.Common.Helper.IM;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>What the talk in the boats asks of the phone, and which photos may be seen.</summary>
public class FloatingChatCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    /// <summary>
    /// The service, action and page names go to the native side as they stand, so changing one here
    /// alone breaks the call.
    /// </summary>
    const string
        KFloatingSettlementPublicIdentity = "kFloatingSettlementPublicIdentity", Live = "LiveService",
        ActionStartConference = "startConference", ActionStopConference = "stopConference", ActionSetAudioRoute = "setAudioRoute", ActionMuteAudio = "muteAudio", ActionDestroy = "destroy",
        Page = "FloatingScene", Group = "group", Text = "RC:TxtMsg";

    /// <summary>Photos that have been answered by one.</summary>
    readonly HashSet<string> _isRepliedDict = [];

    /// <summary>Both have shown a photo: nothing is covered any more.</summary>
    public bool IsUnLock { get; private set; }
    /// <summary>
    /// Set by the first photo of one's own, and kept until the next match clears it together with
    /// the other two.
    /// </summary>
    public bool IsReceivedMyselfImage { get; private set; }
    public bool IsReceivedOtherImage { get; private set; }

    /// <summary>Told the photo by which it came.</summary>
    public readonly Signal<string> OnUnLockStateChanged = new();

    /// <summary>
    /// Read anew at each use, so it follows the present meeting and is null outside one. A call
    /// that concerns the group has to come before the meeting is cleared from the model.
    /// </summary>
    string GroupId => Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.GroupId;
    string FloatingId => Model.CurrentFloatingStateInfo?.FloatingId;

    public override void Init()
    {
        var told = Ctrls.FloatingMessageCtrl;
        // A new partner starts covered again, whatever was shown to the one before.
        Life.Hear(told.OnFloatingMatchSuccess, _ => IsUnLock = IsReceivedMyselfImage = IsReceivedOtherImage = false);
        Life.Hear(told.OnMomentStatusUpdate, OnMomentStatusUpdate);
        Life.Hear(told.OnReceivedMessageImage, OnReceivedMessageImage);
        Life.Hear(told.OnFloatingSettlement, _ =>
        {
            // The native side hears of the end just when the meeting had reached the public stage;
            // a meeting that ends hidden sends nothing.
            if (Model.CurrentFloatingStateInfo?.Stage == FloatingStateInfo.Public)
                NativeManager.SendNativeEvent(KFloatingSettlementPublicIdentity, Model.CurrentFloatingStateInfo);
        });
    }

    public override void OnDispose()
    {
        // Keyboard and voice belong to the native side and would outlast the page if they weren't
        // closed here.
        CloseKeyBoard();
        DestroyLive();
        base.OnDispose();
    }

    void OnReceivedMessageImage(FloatingChatModel photo)
    {
        // Or-assignment keeps what was true. If one's own photo comes first, the flags are true
        // and false and UnlockBy returns; the partner's photo makes both true, and its id goes out
        // with the signal.
        IsReceivedMyselfImage |= photo.IsMe;
        IsReceivedOtherImage |= !photo.IsMe;
        UnlockBy(photo.UId);
    }

    void OnMomentStatusUpdate(string uid)
    {
        // This sets neither flag, so it unlocks nothing unless both photos have already come. An
        // empty id still passes through here but isn't remembered as answered.
        UnlockBy(uid);
        if (!string.IsNullOrEmpty(uid))
            _isRepliedDict.Add(uid);
    }

    void UnlockBy(string uid)
    {
        if (!IsReceivedMyselfImage || !IsReceivedOtherImage)
            return;
        // Later photos come through here too, so listeners are told again with each new id and
        // must bear repetition.
        IsUnLock = true;
        OnUnLockStateChanged.Invoke(uid);
    }

    /// <summary>
    /// Returns the running call, so that a caller such as SendGreeting can attach callbacks; the
    /// others let it go.
    /// </summary>
    static ServiceBusCaller.AsyncService Im(string action, object parameters) => NativeManager.SendNativeService(ServiceConstant.UnityImService, action, parameters);

    /// <summary>
    /// The action travels as JSON inside an ordinary group message and, unlike a resent line, is
    /// marked not to be stored.
    /// </summary>
    public void CallNativePlayAnim(PushActiveActionMsg action) => Im("unitySendMessage", new IMAnimMsg
    {
        targetId = GroupId, conversationType = Group, messageType = FloatingChatModel.Action, senderUerId = DataManager.GetMyUid(), messageContent = Json.Write(action), saveToDB = false,
    });

    /// <summary>A line that one doesn't type oneself.</summary>
    public void SendText(string words) => Im("unitySendMessage", new IMAnimMsg
    {
        targetId = GroupId, conversationType = Group, messageType = Text, senderUerId = DataManager.GetMyUid(), messageContent = Json.Write(new { content = words }),
    });

    /// <summary>The first line of a chat that goes on without boats.</summary>
    public void SendGreeting(string uid, string words, Action<bool> then) => Im("unitySendMessage", new IMAnimMsg
    {
        targetId = uid, conversationType = "private", messageType = Text,
        messageContent = Json.Write(new { content = words, sourceInfo = new { icon = "", contentKey = "message_chat_sayhi_from_floating" } }),
    })?.AddCallback(_ => then(true), _ => then(false));

    /// <summary>Nothing is kept of a talk that is over.</summary>
    public void DeleteConversation() => Im("deleteConversation", new IMAnimMsg { targetId = GroupId, conversationType = Group });

    public void UpdateImageReplied(string uid) => Im("updateImageReplied", new IMAnimMsg { targetId = GroupId, conversationType = Group, UId = uid });

    /// <summary>
    /// Takes id, target and content from the failed message itself, not from the present meeting,
    /// so that it goes out as the same message to the same place.
    /// </summary>
    public void ResendMessage(FloatingChatModel failed) => Im("unityResendMessage", new
    {
        messageId = failed.MessageId, targetId = failed.TargetId, messageType = failed.ObjectName, messageContent = failed.Content, saveToDB = true, conversationType = Group,
    });

    /// <summary>What was said after the last line that has come.</summary>
    public void RequestFloatingOfflineMessage(FloatingStateInfo meeting, long maxMsgVersion) =>
        Im("requestFloatingOfflineMessage", new { gid = meeting.FloatingRoomInfo.GroupId, msgVersion = maxMsgVersion });

    static ServiceBusCaller.AsyncService CallLive(string action, object parameters) => NativeManager.SendNativeService(Live, action, parameters);

    public void StartConference(JToken streamInfo)
    {
        // Logged before the call, so the attempt is on record even if the native side doesn't
        // answer.
        FloatingProcessLogHelper.StartConference(streamInfo);
        CallLive(ActionStartConference, streamInfo);
    }

    public void StopConference()
    {
        FloatingProcessLogHelper.StopConference(null);
        CallLive(ActionStopConference, new JObject());
    }

    /// <summary>
    /// The flag is a number on the native side: 0 for the earpiece, 1 otherwise.
    /// </summary>
    public void SetAudioRoute(bool isEarpiece) => CallLive(ActionSetAudioRoute, new { audioRouteFlag = isEarpiece ? 0 : 1 });

    /// <summary>
    /// Hands back the call, so that the caller can learn how it went before showing the new state.
    /// </summary>
    public ServiceBusCaller.AsyncService MuteAudio(bool isMute) => CallLive(ActionMuteAudio, new { mute = isMute });

    public void DestroyLive() => CallLive(ActionDestroy, new JObject());

    public void OpenKeyBoard(string groupId, string matchedUserId, string floatingId) => NativeServiceUtil.ShowInput(new()
    {
        businessId = FloatingConst.FloatingBusinessId, textValue = "", page = Page, groupId = groupId,
        Analysis = new BusinessTrackHelper.Builder().SetPage("PageFloatingMatchRoom").SetCard("text_route").SetActionID("send")
            .SetParam("matched_user_id", matchedUserId).SetParam("floating_id", floatingId),
    });

    /// <summary>
    /// Names the same business and page as OpenKeyBoard; the two have to be changed together.
    /// </summary>
    public void CloseKeyBoard() => NativeServiceUtil.HideInput(new() { businessId = FloatingConst.FloatingBusinessId, page = Page });

    /// <summary>The phone shows the photo, or asks for one in exchange while it is covered.</summary>
    /// <returns>Where the photo that was sent lies; null for none.</returns>
    public Task<string> ExchangeMoment(FloatingChatModel photo)
    {
        // Needs a present meeting, whose fields are read without a null check. The profile is that
        // of the photo's sender. The photo counts as covered when it is the partner's and IsUnLock
        // is false; one's own is never covered.
        var meeting = Model.CurrentFloatingStateInfo;
        return Camera(nameof(ExchangeMoment), then => NativePageRouter.KivReplyPhotoCameraPage(
            Page, meeting.FloatingId, GroupId, (photo.IsMe ? meeting.MySelfInfo : meeting.OtherInfo).Profile, photo.Content.ImageUri, photo.SenderUserId, photo.UId,
            !photo.IsMe && !IsUnLock, _isRepliedDict.Contains(photo.UId), then));
    }

    /// <summary>
    /// Sends no particular photo, so it gets by without the sender and the answered mark; the ids
    /// may be null here.
    /// </summary>
    public Task<string> KivExchangeNowCameraPage() =>
        Camera("NativePageRouter.KivExchangeNowCameraPage", then => NativePageRouter.KivExchangeNowCameraPage(Page, FloatingId, GroupId, IsUnLock, then));

    static Task<string> Camera(string name, Action<Action<bool, JToken>> open)
    {
        // Makes a task of a native callback. Success gives the image path, or null if the reply is
        // no object or has no path; failure surfaces as an exception where the task is awaited.
        // The Try forms let a second callback pass without harm, and without any callback the task
        // stays open.
        var taken = new TaskCompletionSource<string>();
        open((isDone, reply) =>
        {
            if (isDone)
                taken.TrySetResult((string)(reply as JObject)?["imagePath"]);
            else
                taken.TrySetException(new InvalidOperationException(name + " failed"));
        });
        return taken.Task;
    }

    /// <summary>Who hasn't said who they are is reported without a name.</summary>
    static string NameOf(FloatingUserInfo user) => user.IsPublic || user.FiveFlag ? user.NickName : "";

    /// <summary>
    /// Group and room come from the present meeting and are null outside one; the report is sent
    /// all the same.
    /// </summary>
    public void ReportUserAndContent(FloatingUserInfo user) =>
        FloatingReportHelper.ReportUserAndContent(user.Uid, NameOf(user), user.Profile, GroupId, Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.RoomId, "floating");

    /// <summary>Only the person, not what they said.</summary>
    public void ReportUser(FloatingUserInfo user) => FloatingReportHelper.ReportUser(
        user.Uid, NameOf(user), user.Profile, Json.Write(new { roomId = Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.RoomId, groupId = GroupId }), Page);

    /// <summary>
    /// Goes through the sound controller's property, so the choice is also saved and broadcast, not
    /// just heard.
    /// </summary>
    public void SetBGMIsPlay(bool isPlay) => Ctrls.FloatingSoundCtrl.IsPlayMusic = isPlay;
}
