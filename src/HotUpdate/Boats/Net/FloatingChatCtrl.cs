using System.Collections.Generic;
using App.Common.Localization;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>What the talk in the boats asks of the phone.</summary>
public class FloatingChatCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const string Live = "LiveService", Business = "Floating", Page = "FloatingScene";

    string GroupId => Model.CurrentFloatingStateInfo?.FloatingRoomInfo?.GroupId;

    public override void OnDispose()
    {
        CloseKeyBoard();
        NativeManager.SendNativeService(Live, "destroy", new JObject());
        base.OnDispose();
    }

    public void OpenKeyBoard() => NativeServiceUtil.ShowInput(new()
    {
        businessId = Business, textValue = "", page = Page, groupId = GroupId,
        Analysis = new BusinessTrackHelper.Builder().SetPage("PageFloatingMatchRoom").SetCard("text_route").SetActionID("send")
            .SetParam("matched_user_id", Model.CurrentFloatingStateInfo?.OtherInfo.Uid).SetParam("floating_id", Model.CurrentFloatingStateInfo?.FloatingId),
    });

    public void CloseKeyBoard() => NativeServiceUtil.HideInput(new() { businessId = Business, page = Page });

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
