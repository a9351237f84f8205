/// <summary>Reports a photo beside a post, with a picture of how it looks there.</summary>
public class PersonalHomePageReport
{
    const InnerSnapshotMgr.SnapshotType Picture = InnerSnapshotMgr.SnapshotType.HomePagePhoto;

    /// <summary>
    /// Half the screen each way, so a quarter of its pixels: 1080 by 2400 gives 540 by 1200. It is
    /// read when the object is made, and a later change of the screen isn't followed.
    /// </summary>
    readonly int _width = Screen.Width / 2, _height = Screen.Height / 2;

    public class ReportContentBean : RoomReportMgr.ReportContentBean
    {
        public string showOffId, pushPosition;
    }

    /// <summary>The same for the phone app's report page.</summary>
    public class ReportContentRequestBean : RoomReportMgr.ReportContentRequestBean
    {
        /// <summary>
        /// The request has its own copies of these two, so a new field must be added to both
        /// classes and copied in SendReportToNa, or it won't reach the report.
        /// </summary>
        public string showOffId, pushPosition;
    }

    /// <summary>The page opens without the picture when there is none.</summary>
    public void PropPhotoParam(ReportProcessKey processKey, ReportContentBean reportContentBean)
    {
        var page = PersonalHomePageMgr.Instance;
        // Waiting is shown before the snapshot starts and is taken away first in the callback,
        // ahead of the report.
        var hide = page.ShowWaiting();
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(
            Picture, new() { Width = _width, Height = _height, SaveImgName = $"Report_{Picture}.png" }, page.Opening.Guard<ImageResponse>(made =>
            {
                hide();
                SendReportToNa(processKey, reportContentBean, made?.ServerImagePath ?? "");
            }));
    }

    /// <summary>
    /// The one picture path fills both snapShotPath and panoramicImage. The details travel as JSON
    /// text inside the outer request, and pushTime is the moment of sending.
    /// </summary>
    public void SendReportToNa(ReportProcessKey processKey, ReportContentBean contentBean, string serverImagePath) =>
        ReportExamineMdu.Instance.MReportCtrl.DoReportUserAndContent(new()
    {
        reportedType = null,
        processKey = processKey.ToString(),
        reportedUserId = contentBean.UserId,
        reportedContent = Json.Write(new ReportContentRequestBean
        {
            contentId = contentBean.ContentId, content = contentBean.Content, businessId = contentBean.AuditBusinessId, type = contentBean.Type,
            userId = contentBean.UserId, spaceUserId = contentBean.SpaceUserId, spaceNickname = contentBean.SpaceNickname,
            snapShotPath = serverImagePath, pushTime = TimeUtility.GetTimeStamp().ToString(), pushScene = contentBean.pushScene,
            spaceId = contentBean.spaceId, panoramicImage = serverImagePath, poiSpaceId = contentBean.poiSpaceId,
            showOffId = contentBean.showOffId, pushPosition = contentBean.pushPosition,
        }),
    });
}
