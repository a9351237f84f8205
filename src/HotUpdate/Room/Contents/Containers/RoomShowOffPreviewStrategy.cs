/*
 * Fills in what PostPhotoPreviewStrategy leaves open with the values of the post it is constructed
 * with, and adds the sound: entering stops the post's voice, and Exit plays the post again.
 */
using static RoomPreviewStrategy;

/// <summary>The photo beside a post that somebody acts out in a room. The post is silent meanwhile.</summary>
public class RoomShowOffPreviewStrategy(BuilderShowOffPhotoStrategyParams post) : PostPhotoPreviewStrategy
{
    /// <summary>
    /// Looked up at each use, as the acting may have ended since; then both calls are skipped.
    /// </summary>
    CShowOffAni Acting => RoomMgr.Instance.ECSRoomWorld?.GetCShowOffAni(post.ownerId, post.spaceId);

    public override string ShowOffId => post.showOffId;

    protected override string Owner => post.ownerId;

    protected override void Entered() => Acting?.StopVoice(false);

    public override void Exit() => Acting?.PlayShowOff(true);

    protected override void Report(string objectId, string content) => new PersonalHomePageReport().PropPhotoParam(
        ReportProcessKey.Report_Poi_Container_Brand, new()
    {
        ContentId = post.contentId, Content = content, poiSpaceId = post.spaceId, showOffId = ShowOffId, pushPosition = post.pushPosition,
        pushScene = PostScene.ToString(), UserId = Owner,
    });
}
