using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

// The activity that a post joins.
public partial class ShowOffMainPanel
{
    ShowOffActivityInfo _curSelectActivityInfo;

    public string CurSelectActivityId;

    public ShowOffActivityInfo CurSelectActivityInfo { get => _curSelectActivityInfo; set => _curSelectActivityInfo = value; }

    public SceneObject ActivityListParentGo => viewRef.ActivityList == null ? null : viewRef.ActivityList.Transform.Parent?.SceneObject;

    bool HasActivities => false;

    public void ClickActivityItem(string name, string id) { }
    public void RequestActivityMsg() { }
    public void OnReviceShowOffActivityListMsg(List<ShowOffActivityInfo> list) { }
    public void InitShowOffActivityList() { }
    public void SetSelectItemByActivityId(string id, bool isTween) { }
    public void SetSelectItem(ShowOffActivityInfo activity, bool isTween) { }
    public void SetUnSelectItem() { }
    public void SetActiveEventDesc(bool active) { }
    public void HideActivitySelectDetail() { }
    public void ResumeHideActivitySelectDetail() { }
    public void UpdateActivityTopMask() { }

    /// <summary>For publishing with the paths only, for the bubble with whole addresses.</summary>
    public PublishActivityInfo GetPublishActivityInfo(ShowOffActivityInfo activity, bool isAbsolutePath) => null;

    public void OpenAllActivities() { }
}
