using System;
using System.Collections.Generic;
using KivoroFramework;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;
using Code = ServiceBusCaller.ErrorCode;

// Who lives in a room besides its owner. Without a call back nobody hears of the reply.
public partial class RoomNet
{
    const string Mates = Us + "roommate/";

    /// <summary>Asks a friend whether one may move in.</summary>
    public void UserRoommatePostStare(string spaceId, Action<bool> callBack)
    {
        if (!string.IsNullOrEmpty(spaceId))
            PostDirect(Mates + "apply", new() { ["space_id"] = spaceId }, call => Answer(call, callBack));
    }

    /// <summary>Moves out of a friend's room.</summary>
    public void FriendRoommatePostCancleStare(string space_id, Action<bool> callBack)
    {
        if (!string.IsNullOrEmpty(space_id))
            PostDirect(Mates + "leave", new() { ["space_id"] = space_id }, call =>
            {
                if (callBack != null && call.IsValid && space_id == Store.SpaceId)
                    RoomUtil.AvatarExitRoomMsgDataResponse(Json.TextOf(call.Result), space_id);
                Answer(call, callBack);
            });
    }

    static void Answer(AsyncService call, Action<bool> callBack)
    {
        if (callBack == null)
            return;
        callBack(call.IsValid);
        if (!call.IsValid)
            ShowError(call.Error);
    }

    /// <summary>The owner no longer wants to live with them. Tells the reply, too.</summary>
    public void SelfRoommatePostCancleStare(string friendId, Action<bool, string> callBack)
    {
        if (!string.IsNullOrEmpty(friendId))
            PostDirect(Mates + "remove", new() { ["roommate_userid"] = friendId, ["space_id"] = Store.SpaceId }, call =>
            {
                if (callBack == null)
                    return;
                callBack(call.IsValid, Json.TextOf(call.Result));
                if (!call.IsValid && call.Error.code != Code.RequestAlreadyProcessed)
                    ShowError(call.Error);
            });
    }

    /// <summary>The owner's answer to somebody who wants to move in: <paramref name="operation"/> 1 agrees, 0 refuses.</summary>
    public void PostRoomOwnerApplyHandleRoomate(string apply_userid, int operation, string space_id, Action<bool, string> callBack)
    {
        if (string.IsNullOrEmpty(apply_userid))
            return;
        PostDirect(Mates + "apply_handle", new() { ["apply_userid"] = apply_userid, ["operation"] = operation, ["space_id"] = space_id }, call =>
        {
            if (callBack == null)
                return;
            callBack(call.IsValid, Json.TextOf(call.Result));
            if (call.IsValid)
                return;
            if (call.Error.code == Code.RoomStageIsFull)
                UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL,
                    "mine_kzone_popup_fullavatar_title", "mine_kzone_popup_fullavatar_content",
                    (Action)(() => UIManager.Instance.ShowUI(UIType.RoomVisitorListPanel)), null,
                    "mine_kzone_popup_fullavatar_button_goto", "global_popupbutton_general_center_think");
            else if (call.Error.code == Code.RequestAlreadyProcessed)
                UIManager.Instance.ShowMessageWithKey("mine_kzone_kzonemate_toast_handled");
            else
                ShowError(call.Error);
        });
    }

    /// <summary>A page of those who want to move in, or wanted to.</summary>
    public void PostRequestRoommateList(Lifetime life, long last_id, Action<Answer<RoommateRequestResultData>> then) =>
        GetPage(life, "roommate/list", new { last_id, space_id = Store.SpaceId }, then);

    /// <summary>How many haven't been answered, once it is known.</summary>
    public void PostRequestRoommateApplyCount(Lifetime life, Action<int> action) =>
        FetchKnown<JObject>(life, "roommate/new_apply_count", new { space_id = Store.SpaceId }, answer => action((int?)answer["count"] ?? 0));
}

public class RoommateRequestResultData
{
    public List<RoommateRequestResultItem> user_list = [];

    /// <summary>Where the next page begins; below 0 there is none.</summary>
    public long last_id;
}

public class RoommateRequestResultItem
{
    public room_user_info user_info;

    /// <summary>0 waits for an answer, 1 lives here, 2 was refused.</summary>
    public int apply_result;
}
