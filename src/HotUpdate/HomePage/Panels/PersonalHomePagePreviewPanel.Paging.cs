/*
 * Turns swipes into steps through the list of posts and fetches more at its ends. A swipe passes
 * CanSwipe, then moves within the loaded posts, or loads according to the entry style. Replies
 * change the list first and then go through Select, which shows a post, records it and sets the
 * time line again. _isLoadingPage, netResponseCount and Data.IsOperationFeature hold swipes back
 * while the list is about to change.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using AllShowOffRequestParam = RecommendDetail.AllShowOffRequestParam;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

namespace KivoroFramework;

// From post to post: a swipe goes to the next one, and past the last to those that aren't loaded yet.
public partial class PersonalHomePagePreviewPanel
{
    const int MostRemembered = 100;
    const string NoMore = "mine_profile_boop_toast_first";

    /// <summary>
    /// The index the viewer came from. UpdateDataTime compares it with the new one to choose the
    /// direction of the roll.
    /// </summary>
    int _preSelectTimeItemIndex = -1;

    /// <summary>Of the two lists beside a post that was just featured.</summary>
    int netResponseCount;
    /// <summary>
    /// The first makes InitSwitchList place the time line only once; the second blocks swipes from
    /// a request until its reply or failure.
    /// </summary>
    bool _isNeedInitJumpToItem = true, _isLoadingPage;

    static List<string> ShowOffIdList => Data.GetShowOffIdList();

    static int CurrentIndex => Data.GetShowOffIndex(CurrentShowOff?.ShowOffID);

    /// <summary>
    /// Swiping needs full screen, a finished panel, no page on its way and no footprints panel.
    /// After a post was featured, it also waits for both neighbour replies, or for a failure to
    /// clear the flag; only this wait is told to the viewer.
    /// </summary>
    bool CanSwipe()
    {
        if (IsUnknownStatus || !Data.InitPanelDone || _isLoadingPage || !IsFullScreen
            || UIManager.Instance.GetUI(UIType.PersonalHomePageFootPrintsEntryPanel) != null)
            return false;
        if (!Data.IsOperationFeature || netResponseCount > 1)
            return true;
        UIManager.Instance.ShowMessageWithKey("global_content_general_loading");
        return false;
    }

    void OnSwipeDownCallback()
    {
        if (!CanSwipe())
            return;
        // Taken before the step, because CurrentIndex follows the post that shows and would
        // already give the new place.
        int index = CurrentIndex;
        if (Views.PreviousShowOff(out var item, () => _preSelectTimeItemIndex = index))
        {
            Record(item.ShowOffID, index);
            viewRef.SwitchList.ScrollPre();
        }
        else if (Data.EntryStyle == EntryStyle.RecommendDetail)
        {
            // Only RecommendDetail has anything to load before the first post; in other styles the
            // swipe ends here.
            LoadPageData(AllShowOffRequestParam.Before);
        }
    }

    void OnSwipeUpCallback()
    {
        if (!CanSwipe())
            return;
        int index = CurrentIndex;
        if (Views.NextShowOff(out var item, () => _preSelectTimeItemIndex = index))
        {
            Record(item.ShowOffID, index);
            viewRef.SwitchList.ScrollNext();
            return;
        }
        // Past the last loaded post each style goes its own way, and a style or condition not
        // named here does nothing.
        switch (Data.EntryStyle)
        {
            case EntryStyle.PersonalHomePage when Data.NeedShowFootPrints():
                ShowFootPrintPanel();
                break;
            case EntryStyle.ShowOffHistoryDetail:
                LoadNextPage();
                break;
            case EntryStyle.RecommendDetail:
                LoadPageData(AllShowOffRequestParam.After);
                break;
        }
    }

    /// <summary>The page comes back to this post.</summary>
    static void Record(string showOffIdTarget, int index)
    {
        // In the history an index of 100 is still recorded, while 101 removes the record instead.
        if (Data.EntryStyle == EntryStyle.ShowOffHistoryDetail && index > MostRemembered)
        {
            Data.RemoveRecordData();
            return;
        }
        Data.SaveRecordData(showOffIdTarget);
        // The entry message is moved along too, so that it names the post now shown and not the
        // one the page was opened with.
        if (Data.EntryStyle == EntryStyle.RecommendDetail && Data.GetShowOff(showOffIdTarget) is { } post)
        {
            var list = Data.RecommendDetailEntryMsg;
            (list.show_off_id, list.create_time, list.is_feature) = (post.ShowOffID, post.CreateTime, post.IsFeatured);
        }
    }

    public void InitSwitchList()
    {
        // Later calls only make the list visible and leave the selection as it is.
        if (_isNeedInitJumpToItem)
        {
            _isNeedInitJumpToItem = false;
            TimeLineInit(CurrentIndex);
        }
        SetActiveTimeLine(true);
    }

    /// <summary>
    /// Keeps the remembered index and the list's selection equal. Without ids only the index is
    /// set.
    /// </summary>
    void TimeLineInit(int selectIndex)
    {
        _preSelectTimeItemIndex = selectIndex;
        if (ShowOffIdList is { } ids)
            viewRef.SwitchList.Init(ids, selectIndex);
    }

    void SetActiveTimeLine(bool b) => viewRef.SwitchList.SceneObject.SetActive(b);

    /// <summary>Waits for a page of posts. Whatever comes, the viewer can go on.</summary>
    (Action<T> Succeeded, Action Failed) AwaitPage<T>(Action<T> take)
    {
        // Set before the caller sends its request, so a second swipe can't start another one. The
        // caller has to hand both returned callbacks on, as nothing else here releases the lock.
        _isLoadingPage = true;
        var hide = PersonalHomePageMgr.Instance.ShowWaiting();
        return (Life.Guard<T>(reply =>
        {
            // Comes before take, so the lock and the waiting sign are gone even if the reply turns
            // out empty or is refused.
            Done();
            take(reply);
        }), Life.Guard(Done));

        void Done()
        {
            _isLoadingPage = false;
            hide();
        }
    }

    void LoadNextPage()
    {
        if (Data.EnterParams is not PersonalHomePageShowOffHistoryDetailModuleEntryMsg place || !Data.TryGetNextPage(out var ids))
            return;
        var (succeeded, failed) = AwaitPage<ShowOffDetailList>(posts =>
        {
            if (posts == null)
            {
                YLog.Error("Footprint focus state, the next page is empty");
                return;
            }
            // Read from the reply itself, since in the merged list the new posts no longer stand
            // out. An empty reply gives null, which Select accepts.
            string first = posts.detail_list.FirstOrDefault()?.show_off_id;
            var merged = PersonalHomePageHelper.MergeShowOffData(posts, place);
            if (!PersonalHomePageMgr.Instance.CheckNaMsg(merged.GetNaMsg(), false))
                return;
            // Select looks the id up in the list, so the list must be replaced first.
            ShowOffMsg.ShowOffListURLMsg = merged;
            Select(first);
        });
        PersonalHomePageNet.Instance.GetShowOffAsync(ids, place.UserId, succeeded, Life.Guard(() =>
        {
            // The same page is asked for again next time. Whoever has left begins with the first one.
            place.CurrentPage--;
            failed();
        }));
    }

    void Select(string showOffId)
    {
        // The list has changed, and the post that shows has another place in it.
        _preSelectTimeItemIndex = CurrentIndex;
        // Without an id, or if the post can't be selected, neither the record nor the time line is
        // touched.
        if (showOffId == null || !Views.SelectShowOff(showOffId))
            return;
        int index = Data.GetShowOffIndex(showOffId);
        Record(showOffId, index);
        TimeLineInit(index);
    }

    /// <summary>Posts beyond the first or the last one that is loaded.</summary>
    void LoadPageData(int operateType)
    {
        // Notice does nothing, other types than All only say that there is no more, and All asks
        // the server.
        var opened = Data.RecommendDetailEntryMsg;
        if (opened.open_type is RecommendDetailEntryMsg.Notice)
            return;
        if (opened.open_type != RecommendDetailEntryMsg.All)
        {
            UIManager.Instance.ShowMessageWithKey(NoMore);
            return;
        }
        bool isAfter = operateType == AllShowOffRequestParam.After;
        if (Data.PersonalHomePagePlayer?.GetShowOffList() is not { Count: > 0 } posts)
        {
            YLog.Error("showOffList is null");
            return;
        }
        var (succeeded, failed) = AwaitPage<ShowOffListURLMsg>(reply =>
        {
            if (reply?.ShowOffList is not { Count: > 0 } found)
            {
                UIManager.Instance.ShowMessageWithKey(NoMore);
                return;
            }
            if (isAfter)
                Data.PersonalHomePagePlayer.AddShowOffListLast(found);
            else
                Data.PersonalHomePagePlayer.AddShowOffListFirst(found);
            // Goes to the new post that is next to the old edge: if A and B arrive before C, B is
            // chosen; if they arrive after it, A.
            Select((isAfter ? found[0] : found[^1]).ShowOffID);
        });
        // The outermost loaded post serves as the place to go on from.
        AskBeside(isAfter ? posts[^1] : posts[0], operateType, succeeded, failed);
    }

    /// <summary>
    /// Id, featured flag and creation time together mark the place in the list, and operateType the
    /// side. The error's details are dropped.
    /// </summary>
    static void AskBeside(ShowOffItem post, int operateType, Action<ShowOffListURLMsg> succeeded, Action failed) =>
        PersonalHomePageNet.Instance.RecommendDetail.PostAllShowOff(
            new() { show_off_id = post.ShowOffID, is_featured = post.IsFeatured, create_time = post.CreateTime,
                operate_type = operateType }, succeeded, _ => failed());

    /// <summary>A featured post stands elsewhere in the list, so others are beside it now.</summary>
    void LoadNeighbours(ShowOffItem current)
    {
        if (Data.RecommendDetailEntryMsg.open_type != RecommendDetailEntryMsg.All)
            return;
        // Two separate requests whose replies may come in either order; each one replaces its own
        // side only.
        Load(AllShowOffRequestParam.Before);
        Load(AllShowOffRequestParam.After);

        void Load(int operateType) => AskBeside(current, operateType, Life.Guard<ShowOffListURLMsg>(reply =>
        {
            // Counted even when the viewer sees another post by now, since CanSwipe waits for two
            // replies.
            netResponseCount++;
            if (current != CurrentShowOff || Data.PersonalHomePagePlayer.GetShowOffList() is not { } posts)
                return;
            bool isAfter = operateType == AllShowOffRequestParam.After;
            // With A, B, C, D and C current, an After reply of E gives A, B, C, E, and a Before
            // reply of X then gives X, C, E. An empty reply leaves that side empty.
            int at = posts.IndexOf(current);
            if (isAfter)
                posts.RemoveRange(at + 1, posts.Count - at - 1);
            else
                posts.RemoveRange(0, at);
            if (reply?.ShowOffList is { Count: > 0 } found)
                posts.InsertRange(isAfter ? posts.Count : 0, found);
            // Replacing what stands before the current post changes its index, so the time line is
            // set again.
            TimeLineInit(CurrentIndex);
        }), Life.Guard(EndFeaturing));
    }

    /// <summary>The viewer may go on.</summary>
    static void EndFeaturing() => Data.IsOperationFeature = false;

    /// <summary>
    /// The panel gets this page's own background images, and its back button runs this page's
    /// OnBackBtn.
    /// </summary>
    void ShowFootPrintPanel() =>
        UIManager.Instance.ShowUI(UIType.PersonalHomePageFootPrintsEntryPanel, new PersonalHomePageFootPrintsEntryPanelParams
    {
        UserId = UserId, BackBtnAction = OnBackBtn, ColorBg = _bgColor, ActivityBg = _bgActivity,
    });

    void AfterDeletion(ShowOffItem next)
    {
        if (next == null)
            return;
        // Looked up anew, as a deletion moves the posts behind it forward. If no post is left,
        // record and time line stay as they are.
        int index = Data.GetShowOffIndex(next.ShowOffID);
        Record(next.ShowOffID, index);
        TimeLineInit(index);
    }
}
