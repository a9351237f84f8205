/*
 * Lets a new post join an activity. RequestActivityMsg asks for those nearby,
 * OnReviceShowOffActivityListMsg fills the short list, and SetSelectItem or SetUnSelectItem makes
 * or takes back the choice. The choice is held twice, as an id and as the full activity; the id
 * can be known before the list arrives and is looked up then. What is visible depends on the
 * panel's work flow and input state as well.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// The activity that a post joins.
public partial class ShowOffMainPanel
{
    const int TipsAtMost = 5;

    List<ShowOffActivityInfo> _allActivityList;
    ShowOffActivityInfo _curSelectActivityInfo;
    /// <summary>
    /// Remembers that the detail was visible when it was hidden, so that
    /// ResumeHideActivitySelectDetail can bring it back.
    /// </summary>
    bool isNeedResumeDisplayDetailItem;

    public string CurSelectActivityId;

    public ShowOffActivityInfo CurSelectActivityInfo { get => _curSelectActivityInfo; set => _curSelectActivityInfo = value; }

    public SceneObject ActivityListParentGo => viewRef.ActivityList == null ? null : viewRef.ActivityList.Transform.Parent?.SceneObject;

    bool HasActivities => _allActivityList is { Count: > 0 };

    IEnumerable<ShowOffMainUIActivityItem> ActivityCells => viewRef.ActivityList.ActivityItems.Cast<ShowOffMainUIActivityItem>();

    public void RequestActivityMsg()
    {
        // Stays hidden until an answer comes; without a location nothing is asked and it remains
        // so.
        viewRef.ActivityList.Active = false;
        if (World.GetLocationInfo() is { } here)
            Net.RequestTheShowOffActivityList(here.lon, here.lat, here.country_code, CurSelectActivityId);
        else
            YLog.Notice("New post: nobody knows which activities are near");
    }

    /// <summary>The first few, the chosen one before all others.</summary>
    public static List<ShowOffActivityInfo> GetTipActivityList(List<ShowOffActivityInfo> all, string chosen) =>
        [.. (all ?? []).OrderBy(activity => activity.activityID == chosen ? 0 : 1).Take(TipsAtMost)];

    public void OnReviceShowOffActivityListMsg(List<ShowOffActivityInfo> list)
    {
        // The answer may come after the user has moved on from editing, and is then dropped.
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit)
            return;
        _allActivityList = list;
        // The sort is stable, so the others keep their order: of a to g with g chosen, the tips
        // are g, a, b, c, d.
        var tips = GetTipActivityList(list, CurSelectActivityId);
        // Offered only while the input is in its initial state and nothing has been chosen.
        viewRef.ActivityList.Active = tips.Count > 0 && _curState == ShowOffInputStateEnum.Initial && _curSelectActivityInfo == null;
        bool hasMore = list.Count > TipsAtMost;
        viewRef.ActivityList.AllActivityBtn.SceneObject.SetActive(hasMore);
        if (hasMore)
            ShowAllActivityBtn();
        // Goes through all cells, not just the tips: with three activities the first three are
        // filled and the rest get null, which hides them.
        foreach (var (cell, i) in ActivityCells.Select((cell, i) => (cell, i)))
            Fill(cell, i < tips.Count ? tips[i] : null);
        // Last, because a successful choice hides the list that was just shown.
        SetSelectItemByActivityId(CurSelectActivityId, false);
    }

    static void Fill(ShowOffMainUIActivityItem cell, ShowOffActivityInfo activity)
    {
        cell.Active = cell.IsAlive = activity != null;
        if (activity == null)
            return;
        ShowActivityList(activity.nameText, activity.activityID);
        cell.SetTitle(activity.nameText);
        cell.SetSecondTitle(activity.descText);
        cell.SetActivityInfo(activity);
        cell.SetIcon(activity.activityContent?.activityElemtnt?.IconUrl);
    }

    /// <summary>
    /// Empties the list and the cells, whose late pictures are then dropped, but leaves the choice
    /// alone.
    /// </summary>
    public void InitShowOffActivityList()
    {
        _allActivityList = null;
        viewRef.ActivityList.Active = false;
        foreach (var cell in ActivityCells)
            cell.Active = cell.IsAlive = false;
    }

    public void SetSelectItemByActivityId(string id, bool isTween)
    {
        // An empty or unknown id, or a missing list, leaves the present choice as it is.
        if (!string.IsNullOrEmpty(id) && _allActivityList?.Find(activity => activity.activityID == id) is { } chosen)
            SetSelectItem(chosen, isTween);
    }

    /// <summary>Only before the words have been sent.</summary>
    public void SetSelectItem(ShowOffActivityInfo activity, bool isTween)
    {
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit)
        {
            HideActivitySelectDetail();
            return;
        }
        // Set before ShowActivityList, which shows the detail only if an activity is chosen.
        _curSelectActivityInfo = activity;
        CurSelectActivityId = activity.activityID;
        QsShowOrHideEntry(false);
        var content = activity.activityContent;
        SetActivityData(content?.activityElemtnt?.IconUrl, content?.AggrePlace?.AggreNameKeyText, activity.activityID, isTween);
        // Also makes the detail active, before it is filled in the next step.
        ShowActivityList(false);
        viewRef.ShowOffSelectActivityDetail.SetSelectItemData(this, activity);
        // Hidden through this method rather than directly, so that it is remembered and returns
        // when the input is over.
        if (_curState != ShowOffInputStateEnum.Initial)
            HideActivitySelectDetail();
        UpdateAvatarActivityCloths(activity);
        // What has never been awake doesn't let go of its picture.
        viewRef.EventDesc.SceneObject.SetActive(true);
        viewRef.EventDesc.SetTextAndIcon(content?.PlayDescText, content?.activityElemtnt?.IconUrl);
        SetActiveEventDesc(_curState is ShowOffInputStateEnum.PopUpKeyboard or ShowOffInputStateEnum.Recording);
        if (_curState == ShowOffInputStateEnum.PopUpKeyboard)
            TweenAvatarPosByLineNumber();
    }

    public void SetUnSelectItem()
    {
        // Cleared first so that ShowActivityList hides the detail. The id goes too, or the next
        // list to arrive would choose the activity again.
        _curSelectActivityInfo = null;
        CurSelectActivityId = "";
        QsShowOrHideEntry(true);
        ShowActivityList(HasActivities);
        UpdateAvatarActivityCloths(null);
        ResetLocation();
    }

    void ShowActivityList(bool isShown)
    {
        viewRef.ShowOffSelectActivityDetail.Active = _curSelectActivityInfo != null;
        viewRef.ActivityList.Active = isShown;
    }

    bool HasEventDesc => !string.IsNullOrEmpty(_curSelectActivityInfo?.activityContent?.PlayDescText);

    /// <summary>What one does in the chosen activity shows while somebody types or speaks.</summary>
    public void SetActiveEventDesc(bool active)
    {
        viewRef.EventDesc.SceneObject.SetActive(active && HasEventDesc);
    }

    public void HideActivitySelectDetail()
    {
        // Or-ed, because a second call finds the detail already hidden and would otherwise forget
        // that it has to return.
        isNeedResumeDisplayDetailItem |= viewRef.ShowOffSelectActivityDetail.Active;
        viewRef.ShowOffSelectActivityDetail.Active = false;
    }

    public void ResumeHideActivitySelectDetail()
    {
        // If the choice was taken back meanwhile, the detail stays hidden; the mark is cleared
        // either way.
        if (isNeedResumeDisplayDetailItem && _curSelectActivityInfo != null)
            viewRef.ShowOffSelectActivityDetail.Active = true;
        isNeedResumeDisplayDetailItem = false;
    }

    /// <summary>For publishing with the paths only, for the bubble with whole addresses.</summary>
    public PublishActivityInfo GetPublishActivityInfo(ShowOffActivityInfo activity, bool isAbsolutePath)
    {
        if (activity == null)
            return null;
        // With isAbsolutePath true, a whole address is cut to its path, such as /icons/a.png,
        // without host or query. What can't be read as a whole address, null included, is returned
        // unchanged.
        string Of(string address) => isAbsolutePath && Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri.AbsolutePath : address;
        var (element, page) = (activity.activityContent?.activityElemtnt, activity.activityContent?.landingPage);
        return new()
        {
            activityId = activity.activityID,
            activityType = activity.activityType,
            nameText = activity.nameText,
            topicColor = element?.TopicColor,
            langingPageType = page?.pageType ?? 0,
            urlH5 = page?.urlH5,
            iconUrl = Of(element?.IconUrl),
            bottomImageUrl = Of(element?.BottomImageUrl),
            bubbleTreadUrl = Of(element?.BubbleTreadUrl),
            selfPagePosterUrl = Of(element?.SelfPagePosterUrl),
        };
    }

    public void OpenAllActivities()
    {
        // The page gets its activities from here, so without any it isn't opened and the click
        // isn't tracked.
        if (!HasActivities)
        {
            YLog.Error("ActivityItems is null or count is 0 in ShowOffMainUIActivityList.cs!");
            return;
        }
        NativePageRouter.OpenAllActivities(JToken.Parse(Json.Write(_allActivityList)));
        BusinessTrackHelper.ClickWidget(On(EditPage, "all_activity"));
    }
}
