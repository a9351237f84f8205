/*
 * Ties the near view of a photo to the post that the home page is playing. The post is taken once,
 * when the strategy is created, so the id, the deletion and the report keep to it even if the
 * player moves on. Entered pauses the post and hides the bar, and Exit undoes both, so the two
 * calls belong together.
 */
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

/// <summary>The photo beside a post of a home page, seen from near. The post pauses meanwhile.</summary>
public class HomePagePreviewStrategy : PostPhotoPreviewStrategy
{
    readonly ShowOffItem _post = Data.PersonalHomePagePlayer?.GetCurrentShowOff();

    static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;

    public PersonalHomePageReport PersonalHomePageReport { get; } = new();

    public override string ShowOffId => _post?.ShowOffID;

    protected override string Owner { get; } = Data.EnterParams.UserId;

    protected override void Entered()
    {
        PersonalHomePageViewMgr.Instance.PauseShowOff();
        PersonalHomePageNet.Instance.SetBarActive(false, false);
    }

    public override void Exit()
    {
        PersonalHomePageViewMgr.Instance.ReplayShowOff(false);
        PersonalHomePageNet.Instance.SetBarActive(true, false);
    }

    protected override void Deleted() => _post?.DeleteImageUrl();

    protected override void Report(string objectId, string content) => PersonalHomePageReport.PropPhotoParam(
        ReportProcessKey.Report_Poi_Container_Brand, new()
    {
        ContentId = _post?.PropsContentID, Content = content, poiSpaceId = "", showOffId = ShowOffId,
        pushPosition = _post?.GetPushPosition(), pushScene = PostScene.ToString(), UserId = Owner,
    });
}
