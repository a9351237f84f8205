/*
 * Runs two flows that both begin with a main-camera snapshot at half the screen's size. DoReport
 * picks the kind of picture from the process key, shows a waiting view meanwhile and passes the
 * picture's server path with the content through SendReportToNa to ReportCtrl. DoExamine is told
 * the kind by its caller and posts the path with a business id through ReportExamineNet. Both
 * finish in the snapshot's callback, so a return from either doesn't mean that anything was sent.
 */
using App.Data.Models;
using KivoroFramework;

/// <summary>Reports something of the open room with a picture of how it looks there; what needs a review goes to the server.</summary>
public class RoomReportMgr : Singleton<RoomReportMgr>
{
    /// <summary>Seconds that the user waits for the picture. The report's page still opens when it comes later.</summary>
    const float Patience = 5;

    public enum ReportContentType { Text, ImageText, Video, Audio }

    public class ReportContentBean
    {
        public string ContentId, Content, AuditBusinessId;

        /// <summary>A <see cref="ReportContentType"/>.</summary>
        public int Type;

        public string SpaceUserId, SpaceNickname, UserId, pushScene, spaceId, poiSpaceId;
    }

    /// <summary>The same for the phone app's report page.</summary>
    public class ReportContentRequestBean
    {
        public string contentId, content, associatedContentId, businessId;
        public int type;
        public string userId, spaceUserId, spaceNickname, snapShotPath, pushTime, pushScene, spaceId, panoramicImage, poiSpaceId;
    }

    /// <summary>
    /// A key without a case of its own gets RoomDecoratedDone, so a new key works without a change
    /// here but shows that general picture.
    /// </summary>
    static InnerSnapshotMgr.SnapshotType PictureOf(ReportProcessKey key) => key switch
    {
        ReportProcessKey.User_Space_MessageBubble_Report_Text => InnerSnapshotMgr.SnapshotType.ReportLeaveAMessageBubble,
        ReportProcessKey.User_Space_Photo_Report_Picture => InnerSnapshotMgr.SnapshotType.Report,
        ReportProcessKey.User_Space_LulBarrage_Report_Text => InnerSnapshotMgr.SnapshotType.ReportMutter,
        ReportProcessKey.User_Space_Video_Report_Video => InnerSnapshotMgr.SnapshotType.ReportVideo,
        ReportProcessKey.User_Space_TextBoard_Report_Text or ReportProcessKey.User_Space_ExhibitionWall_Report_Picture
            or ReportProcessKey.Report_Poi_Container_Brand => InnerSnapshotMgr.SnapshotType.ReportDisplayBoard,
        _ => InnerSnapshotMgr.SnapshotType.RoomDecoratedDone,
    };

    /// <summary>
    /// Whole-number division drops an odd pixel: a screen of 1125 by 2436 gives 562 by 1218. The
    /// name holds only purpose and type, such as Report_ReportVideo.png, so repeated requests of
    /// one kind share it.
    /// </summary>
    ImageRequest Wish(string purpose, InnerSnapshotMgr.SnapshotType type) =>
        new() { Width = Screen.Width / 2, Height = Screen.Height / 2, SaveImgName = $"{purpose}_{type}.png" };

    public void DoReport(ReportProcessKey processKey, ReportContentBean content)
    {
        if (content == null)
        {
            YLog.Error("reportContentBean cannot be null in DoExamine().");
            return;
        }
        var type = PictureOf(processKey);
        // Shared by the timer and the snapshot's callback: whichever comes first hides the view,
        // and the other finds false and leaves it alone.
        bool isWaiting = true;
        UIManager.Instance.showWaiting();
        // Others count on the same view: it is hidden once.
        void EndWaiting()
        {
            if (isWaiting)
                UIManager.Instance.hideWaiting();
            isWaiting = false;
        }
        // Unscaled, so the wait also ends while game time is slowed or stopped. For a picture that
        // takes 7 seconds, the view goes at 5; the callback then hides nothing more but still
        // sends the report.
        int limit = Timers.After(Patience, EndWaiting, unscaled: true);
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(type, Wish("Report", type), picture =>
        {
            Timers.Cancel(limit);
            EndWaiting();
            // Covers both a missing result and one without a server path. Nothing is reported
            // then, and the user sees a message.
            if (!string.IsNullOrEmpty(picture?.ServerImagePath))
            {
                SendReportToNa(processKey, content, picture.ServerImagePath);
                return;
            }
            YLog.Warning("snapshot--imgResp || imgResp.LocalImagePath is null.");
            UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        });
    }

    /// <summary>
    /// The content travels as a JSON string inside the outer request, so it has to be parsed
    /// separately. One picture fills both snapShotPath and panoramicImage, and pushTime is the
    /// moment of sending, after the snapshot.
    /// </summary>
    public void SendReportToNa(ReportProcessKey processKey, ReportContentBean content, string picture) =>
        ReportExamineMdu.Instance.MReportCtrl.DoReportUserAndContent(new()
    {
        reportedType = null,
        processKey = processKey.ToString(),
        reportedUserId = content.UserId,
        reportedContent = Json.Write(new ReportContentRequestBean
        {
            contentId = content.ContentId, content = content.Content, businessId = content.AuditBusinessId, type = content.Type,
            userId = content.UserId,
            spaceUserId = content.SpaceUserId, spaceNickname = content.SpaceNickname, snapShotPath = picture,
            pushTime = TimeUtility.GetTimeStamp().ToString(),
            pushScene = content.pushScene, spaceId = content.spaceId, panoramicImage = picture, poiSpaceId = content.poiSpaceId,
        }),
    });

    public void DoExamine(InnerSnapshotMgr.SnapshotType type, string businessId)
    {
        if (string.IsNullOrEmpty(businessId))
        {
            YLog.Error($"businessId cannot be null in DoExamine(),businessId={businessId}.");
            return;
        }
        var wish = Wish("Examine", type);
        wish.JpgQuality = 60;
        // Without a picture the path is null; ExamineRequest then logs it and posts nothing. The
        // user sees neither a waiting view nor a message from here.
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(type, wish, picture =>
            NetManager.Instance.ReportExamineNet.ExamineRequest(businessId, picture?.ServerImagePath));
    }
}
