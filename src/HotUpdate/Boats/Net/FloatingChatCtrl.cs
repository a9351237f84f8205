using System;
using System.Collections.Generic;
using App.Common.Localization;
using App.Modules.Chat.PrivateChat.Net;
using App.Modules.Common.Helper.IM;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>What the talk in the boats asks of the phone.</summary>
public class FloatingChatCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const string Live = "LiveService", Business = "Floating", Page = "FloatingScene";

    bool isReceivedMyselfImage, isReceivedOtherImage;

    /// <summary>Both have shown a photo: nothing is covered any more.</summary>
    public bool IsUnLock => isReceivedMyselfImage && isReceivedOtherImage;

    public readonly Signal OnUnLockStateChanged = new();

    public override void Init()
    {
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchSuccess, _ => isReceivedMyselfImage = isReceivedOtherImage = false);
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingSettlement, _ =>
        {
            if (Model.CurrentFloatingStateInfo?.Stage == FloatingStateInfo.Public)
                NativeManager.SendNativeEvent("kFloatingSettlementPublicIdentity", Model.CurrentFloatingStateInfo);
        });
        Life.Hear(Ctrls.FloatingMessageCtrl.OnReceivedMessage, message =>
        {
            if (message.ImType != FloatingImType.Image || IsUnLock)
                return;
            isReceivedMyselfImage |= message.IsMe;
            isReceivedOtherImage |= !message.IsMe;
            if (IsUnLock)
                OnUnLockStateChanged.Invoke();
        });
    }

    string GroupId => Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.GroupId;

    public override void OnDispose()
    {
        CloseKeyBoard();
        NativeManager.SendNativeService(Live, "destroy", new JObject());
        base.OnDispose();
    }

    public void StartConference(JToken streamInfo) => NativeManager.SendNativeService(Live, "startConference", streamInfo);

    public void StopConference() => NativeManager.SendNativeService(Live, "stopConference", new JObject());

    public ServiceBusCaller.AsyncService MuteAudio(bool isMute) => NativeManager.SendNativeService(Live, "muteAudio", new { mute = isMute });

    /// <param name="type">0 for one's own.</param>
    public void ChangeVoice(int type) => NativeManager.SendNativeService(Live, "setVoiceChangerType", new { type });

    public void SendText(string words) => NativeManager.SendNativeService(ServiceConstant.UnityImService, "unitySendMessage", new IMAnimMsg
    {
        targetId = GroupId, conversationType = "group", messageType = "RC:TxtMsg", senderUerId = DataManager.GetMyUid(), messageContent = Json.Write(new { content = words }),
    });

    public void OpenKeyBoard() => NativeServiceUtil.ShowInput(new()
    {
        businessId = Business, textValue = "", page = Page, groupId = GroupId,
        Analysis = new BusinessTrackHelper.Builder().SetPage("PageFloatingMatchRoom").SetCard("text_route").SetActionID("send")
            .SetParam("matched_user_id", Model.CurrentFloatingStateInfo?.OtherInfo.Uid).SetParam("floating_id", Model.CurrentFloatingStateInfo?.FloatingId),
    });

    public void CloseKeyBoard() => NativeServiceUtil.HideInput(new() { businessId = Business, page = Page });

    public void CallNativePlayAnim(PushActiveActionMsg action) => NativeManager.SendNativeService(ServiceConstant.UnityImService, "unitySendMessage", new IMAnimMsg
    {
        targetId = GroupId, conversationType = "group", messageType = FloatingChatModel.Action, senderUerId = DataManager.GetMyUid(), messageContent = Json.Write(action), saveToDB = false,
    });

    /// <summary>The phone shows the photo, or asks for one in exchange while it is covered.</summary>
    public void ExchangeMoment(FloatingChatModel photo)
    {
        var meeting = Model.CurrentFloatingStateInfo;
        NativePageRouter.KivReplyPhotoCameraPage(
            Page, meeting.FloatingId, GroupId, (photo.IsMe ? meeting.MySelfInfo : meeting.OtherInfo).Profile, photo.Content.ImageUri, photo.SenderUserId, photo.UId,
            !photo.IsMe && !IsUnLock, isReceivedMyselfImage, static (_, _) => { });
    }

    public void KivExchangeNowCameraPage() => NativePageRouter.KivExchangeNowCameraPage(Page, Model.CurrentFloatingStateInfo.FloatingId, GroupId, IsUnLock, static (_, _) => { });

    /// <summary>The first line of a chat that goes on without boats.</summary>
    public void SendGreeting(string uid, string words, Action<bool> then) => NativeManager.SendNativeService(ServiceConstant.UnityImService, "unitySendMessage", new IMAnimMsg
    {
        targetId = uid, conversationType = "private", messageType = "RC:TxtMsg",
        messageContent = Json.Write(new { content = words, sourceInfo = new { icon = "", contentKey = "message_chat_sayhi_from_floating" } }),
    })?.AddCallback(_ => then(true), _ => then(false));

    public void ReportUserAndContent(FloatingUserInfo user)
    {
        var room = Model.CurrentFloatingStateInfo?.FloatingRoomInfo;
        string name = user.IsPublic || user.FiveFlag ? user.NickName : "";
        string said = new JObject { ["groupId"] = room?.GroupId, ["roomId"] = room?.RoomId }.ToString(Newtonsoft.Json.Formatting.None);
        ReportExamineMdu.Instance.MReportCtrl.DoReportMulti(new()
        {
            multi_report_items =
            [
                Choice("REPORT_USER", "User_Report", user.Uid, "settings_report_user_type_title"),
                Choice("REPORT_CHAT", "Report_Floating_Text_Im", room?.GroupId, "settings_details_report_category_message"),
            ],
        });

        MultiReportDataClassParams Choice(string type, string process, string whom, string title) => new()
        {
            report_title = LanguageManager.Instance.GetStringForKey(title),
            report_params = new()
            {
                reportedType = type, processKey = process, reportedReasonCode = "", reportedUserId = whom, reportedUserName = name, reportedUserIcon = user.Profile,
                reportedReasonContent = "", reportedContent = said, reportedScene = Business, businessCode = Business, region = "", previousPage = Page,
            },
        };
    }
}
