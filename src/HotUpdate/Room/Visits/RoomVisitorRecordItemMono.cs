/*
 * Shows one visit to the room: the visitor, the pollen they got and the time, with a button to
 * send thanks and one to go to their room. InitializeTaskItem stores TaskData first, since
 * Visitor, SPKey and the click handlers read from it. Whether thanks were sent is kept in local
 * storage for each visit, and decides if the thanks button shows.
 */
using System;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Somebody who came by, with a way to thank them and one to their room.</summary>
public class RoomVisitorRecordItemMono : Component
{
    const int Man = 1, Woman = 2, InFullWindow = 1;

    public Image ProfileImg, GenderManImg, GenderWomanImg;
    public Label TaskNameText, DescribeText, TimeText, ActionButtonText;
    public Button GoToButton, ThanksButton;
    [Runtime] public RoomData.VisitorListInfo TaskData;

    [Runtime] readonly ImageLoader pictures = new();

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    room_user_info Visitor => TaskData.UserInfo;

    /// <summary>
    /// User 42 at visit time 1700 gives "42_1700", so a later visit by the same user can be thanked
    /// for again.
    /// </summary>
    string SPKey => $"{Visitor.userid}_{TaskData.visit_time}";

    bool IsShowInteraction
    {
        // True when nothing is stored, so the button shows until thanks have gone out.
        get => LocalStorage.GetBool(SPKey, true);
        set => LocalStorage.SetBool(SPKey, value);
    }

    public void InitializeTaskItem(RoomData.VisitorListInfo info)
    {
        TaskData = info;
        GenderManImg.SceneObject.SetActive(Visitor.Gender == Man);
        GenderWomanImg.SceneObject.SetActive(Visitor.Gender == Woman);
        TaskNameText.Text = string.IsNullOrEmpty(Visitor.notename) ? Visitor.nickname : Visitor.notename;
        // Gives "A  x2,  B  x1" for two kinds. A missing list gives an empty text, and Trim below
        // removes the space that may leave at the end.
        string pollen = string.Join(",  ", (info.get_pollen ?? []).Select(p => $"{Text(p.pollen_name)}  x{p.num}"));
        DescribeText.Text = Text("mine_kzone_visitpopup_visitortrack_content_seed").Replace("%s", pollen).Trim();
        TimeText.Text = NoteItem.DateDesc(info.visit_time);
        ActionButtonText.Text = Text("mine_kzone_visitpopup_visitortrack_button_visit");
        pictures.SetImage(ProfileImg, Visitor.profile, needHide: false);
        GoToButton.OnClick.Add(OnGoToButtonClick);
        ThanksButton.OnClick.Add(OnClickThanksButton);
        ThanksButton.SceneObject.SetActive(IsShowInteraction);
    }

    void Track(string action) =>
        RoomGoFriendSpaceListPanel.ClickCard(RoomGoFriendSpaceListPanel.Card_visitor_record_tab, action, TaskData.SpaceId, Visitor.userid);

    void OnClickThanksButton()
    {
        Track(RoomGoFriendSpaceListPanel.Action_Im);
        var call = NativeUtil.SendTxtMsgToUserId(Visitor.userid, Text("message_kzone_flowers_thanks_seed"));
        if (call != null)
            call.completed += () =>
            {
                // The button stays after a failed send, so the user can try again.
                if (!call.IsValid)
                    return;
                // Stored before the row is checked, so the thanks count even if the row is gone by
                // now.
                IsShowInteraction = false;
                if (this != null)
                    ThanksButton.SceneObject.SetActive(false);
                UIManager.Instance.ShowMessageWithKey("global_share_chat_toast_send");
            };
    }

    void OnGoToButtonClick()
    {
        Track(RoomGoFriendSpaceListPanel.Action_Callback);
        NAModuleMgr.Instance.RelpaceModule("PersonalSpaceScene", new EnterRoomSceneMsg { userId = Visitor.userid, cameraFovType = InFullWindow, targetSpaceId = "" });
    }

    void OnDestroy() => pictures.Dispose();
}
