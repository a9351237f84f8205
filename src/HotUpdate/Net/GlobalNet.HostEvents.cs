/*
 * Brings the app's data on the user and friends in line with events from the host. AddNativeEvent
 * registers the handlers, and from then on each runs by itself when its event comes. Some correct
 * the stored data in place, as for nicknames and membership, while others request the user's
 * avatar data anew. Logging out goes furthest: it stops requests, resets the managers and closes
 * the open pages. ForgetNewUser and KeepActivity are partial methods, so a call to one without a
 * body is left out by the compiler.
 */
using System.Collections.Generic;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

public partial class GlobalNet
{
    DovSpaceUserDetailsRequestDelegate _userDetailsRequestDelegate;

    void AddNativeEvent()
    {
        NativeManager.AddNativeEvent(LoginSuccessNotification, OnUserLogInEvent);
        NativeManager.AddNativeEvent(UserLogOutEvent, OnUserLogOutEvent);
        NativeManager.AddNativeEvent("kBuzzUpdatePrivacyNotification", OnBuzzUpdatePrivacyNotification);
        NativeManager.AddNativeEvent("kBuzzDeleteNotification", OnBuzzDeleteNotification);
        NativeManager.AddNativeEvent("eventContentDeleteSuccessNotification", OnContentDeleteSuccessNotification);
        NativeManager.AddNativeEvent("RemarkNicknameNotification", OnRemarkNicknameNotification);
        NativeManager.AddNativeEvent("MembershipVipStatusUpdate", MembershipVipStatusUpdate);
        NativeManager.AddNativeEvent("ActivityNotification", ActivityNotification);
    }

    void OnUserLogInEvent(JToken body)
    {
        // Only an explicit false starts the requests. With true, a missing value or a body that is
        // no object they stay as they are, but the broadcast goes out in each case.
        if (body is JObject && body["isRegister"] is JValue { Value: false })
            AvatarInfosRequestTasks.StartAnew();
        Messenger.Broadcast(MsgType.UserLogInEvent);
    }

    void OnUserLogOutEvent(JToken body)
    {
        YLog.Debug("OnUserLogOutEvent");
        DollStickerCacheMgr.Instance.NotifyAllExcelData(DollStickerCacheMgr.NotifyType.Delete);
        // Stopped before the resets below, so the tasks don't go on asking for a user who has
        // left.
        AvatarInfosRequestTasks.Stop();
        // Sent while DataManager still holds the user's data; its reset follows below.
        Messenger.Broadcast(MsgType.UserLogOutEvent);
        ForgetNewUser();
        NetManager.Instance.Reset();
        DataManager.Instance.Reset();
        echoItemAssetListMsg = null;
        CacheStorageUtil.Delete("SelfInfo");
        // Without a stack there are no pages to close. The closing is queued as commands and not
        // done within the loop.
        foreach (string page in NAModuleMgr.Instance.Stack?.Pages ?? [])
            NAModuleMgr.Instance.EnqueueCommand(new ContainerCloseMsg { ContainerId = page });
        AppLaunchMgr.Instance.Reset();
        _userDetailsRequestDelegate?.Reset();
    }

    // Written where those things live.
    partial void ForgetNewUser();
    partial void KeepActivity(string activityId);

    void OnBuzzUpdatePrivacyNotification(JToken body) => AsyncCommandRunner.Instance.RequestMyAvatarInfo();

    void OnBuzzDeleteNotification(JToken body) => AsyncCommandRunner.Instance.RequestMyAvatarInfo();

    void OnContentDeleteSuccessNotification(JToken body)
    {
        string content = (string)body["contentId"];
        // A missing link in the chain gives null, which never equals a filled id. So the request
        // is made only when the deleted content is the post in the user's own status.
        if (!string.IsNullOrEmpty(content) && DataManager.GetMyAvatarInfo()?.statusInfo?.statusConf?.post?.KivInfo?.KivIndexId == content)
            AsyncCommandRunner.Instance.RequestMyAvatarInfo();
    }

    void OnRemarkNicknameNotification(JToken body)
    {
        // Only a user already in DataManager is renamed; others are passed over.
        if (DataManager.GetAvatarInfo((string)body["userid"]) is not { } info)
            return;
        string name = (string)body["nickname"];
        info.name = name;
        // The name is held in two places, and both have to change together.
        if (info.assetInfo?.user_info != null)
            info.assetInfo.user_info.nickname = name;
        DataManager.Instance.SetAvatarInfo(info);
    }

    void MembershipVipStatusUpdate(JToken body)
    {
        int type = (int)body["vipType"];
        DataManager.GetMyModel().SetVipType(type);
        // The avatar knows only two states: a type of 3 goes to the model as 3 but becomes BaseVip
        // here, while 0 and below become NonVip.
        ChangeMe(null, me => me.vipType = type > 0 ? AvatarVipType.BaseVip : AvatarVipType.NonVip);
        Messenger.Broadcast(MsgType.OnMembershipSubscribeChange);
        // When the membership has ended, the avatar data is requested again as well.
        if (type <= 0)
            AsyncCommandRunner.Instance.RequestMyAvatarInfo();
    }

    void ActivityNotification(JToken body)
    {
        string activity = (string)body["activityId"];
        // Called before the broadcast, so the id is already handed over when listeners react.
        KeepActivity(activity);
        YLog.Debug("QuitFocus Receive NA Notice ActivityNotification activityId:" + activity);
        Messenger.Broadcast(MsgType.Html5ClickToActivity, activity);
    }
}
