/*
 * Turns one creature or a group into a picture and hands it to the phone app for sharing. Each way
 * in fills PlimmoShareCanvas first and then calls InnerShare, which takes the snapshot with the
 * main camera, has it uploaded and passes on its server path. The flag isSharing allows one
 * snapshot at a time.
 */
using App.Common.Localization;
using App.Data.Models;

// Creatures as a picture for others.
public partial class PlimmoMgr
{
    bool isSharing;

    public void GroupShare(PlimmoGroupData group)
    {
        if (group == null)
            return;
        PlimmoShareCanvas.SetData(group);
        InnerShare();
    }

    public void SingleShare(SinglePlimmoData single)
    {
        PlimmoShareCanvas.SetData(single);
        InnerShare();
    }

    /// <summary>One of the user's own, of which nothing else is known yet.</summary>
    public void SingleShare(Lifetime life, string asset, string image)
    {
        // Without an asset or an image nothing is asked. A failed answer ends quietly too, with no
        // message to the user.
        if (!string.IsNullOrEmpty(asset) && !string.IsNullOrEmpty(image))
            PlimmoNet.Instance.OwnDetail.Post(life, new() { asset_id = asset }, answer =>
            {
                if (answer.IsGood)
                    SingleShare(Card(answer.Value, image));
            });
    }

    /// <summary>
    /// The location is filled in only when there is a post that isn't gone and that lets its
    /// location be shown; otherwise it stays null.
    /// </summary>
    public static SinglePlimmoData Card(OwnDetailURLMsg known, string image) => new()
    {
        PlimmoIcon = image, PlimmoName = LanguageManager.Instance.GetStringForKey(known.name), CountryName = known.GetRegionName(), UserName = DataManager.GetMyName(),
        LocationName = known.show_off_detail is { IsGone: false } post && post.IsShowLocation() ? post.GetLocation() : null,
    };

    void InnerShare()
    {
        if (isSharing)
            return;
        isSharing = true;
        // Held here because Init may put another page in its place before the picture is ready;
        // what counts is the page on which sharing began.
        var page = visit;
        Panels.ShowLoading();
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.PlimmoShare,
            ImageRequest.CreateRoomShare(DataManager.GetMyUid() + "_PlimmoShard"), picture =>
        {
            // Cleared before anything can return, or a page left meanwhile would block sharing
            // from then on and keep the loading sign.
            isSharing = false;
            Panels.HideLoading();
            // Whoever has gone elsewhere meanwhile shares nothing there.
            if (page.HasEnded)
                return;
            if (string.IsNullOrEmpty(picture?.ServerImagePath))
                Panels.ShowMessageWithKey("global_toast_network_popup_error");
            else
                ShareModule.SendMsgToNative(GlobalShareData.CreatePlimmoShare(picture.ServerImagePath));
        });
    }
}
