/*
 * Draws one record of a visit list in a cell that is reused while scrolling. SetData gets the
 * whole list, because the date line and the cell's height depend on the record before. It then
 * asks for the user's note name, which replaces the nickname when the answer comes. The uid it
 * stores serves both the profile click and the check of that answer.
 */
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>One visit; the first of a day has its date above it.</summary>
public class RoomVisitorRecordItem : UIItemViewRef<APP.RoomVisitorRecordItemRef>
{
    const int Online = 1, Deleted = 500, DateHeight = 50, RowHeight = 110;

    [Runtime] string uid;
    [Runtime] readonly ImageLoader pictures = new();

    public override void Awake()
    {
        base.Awake();
        viewRef.IconImage.SceneObject.GetOrAdd<Button>().OnClick.Add(OpenProfile);
    }

    void OpenProfile()
    {
        if (string.IsNullOrEmpty(uid))
            return;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageVisitors").SetCard("head_card").SetFriendId(uid));
        NativeUtil.OpenProfilePage(uid, false, "");
    }

    public void SetData(int index, List<VisitRecord> records)
    {
        var visit = records[index];
        uid = visit.userId;
        viewRef.DateItem.Text = visit.date;
        viewRef.TimeTxt.Text = visit.time;
        viewRef.OnlineIcon.SetActive(visit.online_status?.status == Online);
        bool isGone = visit.status == Deleted;
        viewRef.NameTxt.Text = isGone ? LanguageManager.Instance.GetStringForKey("mine_profile_otherprofile_center_deteledaccount") : visit.nick_name;
        pictures.SetImage(viewRef.IconImage, isGone ? null : visit.icon, needHide: false);
        // A deleted account isn't asked about, so no note name can replace the text that says it
        // is deleted.
        if (!isGone)
            AskForNote(visit.userId);
        // Index 0 is tested first, so records[-1] is never read.
        bool hasDate = index == 0 || records[index - 1].date != visit.date;
        viewRef.DateItem.SceneObject.SetActive(hasDate);
        var rect = (RectTransform)Transform;
        // 160 high with a date, 110 without.
        rect.Size = rect.Size with { Y = (hasDate ? DateHeight : 0) + RowHeight };
    }

    /// <summary>The cell may show somebody else by then.</summary>
    void AskForNote(string user) => NetManager.Instance.FriendsNet.GetFriendInfoFromNative(user, friend =>
    {
        if (this != null && uid == user && !string.IsNullOrEmpty(friend?.notename))
            viewRef.NameTxt.Text = friend.notename;
    });

    void OnDestroy() => pictures.Dispose();
}
