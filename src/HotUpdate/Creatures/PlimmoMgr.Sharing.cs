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

    void InnerShare()
    {
        if (isSharing)
            return;
        isSharing = true;
        Panels.ShowLoading();
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.PlimmoShare,
            ImageRequest.CreateRoomShare(DataManager.GetMyUid() + "_PlimmoShard"), picture =>
        {
            isSharing = false;
            Panels.HideLoading();
            if (string.IsNullOrEmpty(picture?.ServerImagePath))
                Panels.ShowMessageWithKey("global_toast_network_popup_error");
            else
                ShareModule.SendMsgToNative(GlobalShareData.CreatePlimmoShare(picture.ServerImagePath));
        });
    }
}
