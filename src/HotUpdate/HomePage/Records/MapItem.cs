/*
 * Cuts the post ids of a place into pages of 100, so that the posts can be asked for in portions,
 * and holds a post's record from the history. CurrentPage is the cursor that the paging methods
 * share: TryGetNextPage moves it on once a page was found, TryGetPrePage moves it back, and
 * TryGetPage leaves it alone.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>A place with all posts that somebody made there.</summary>
public class MapItem
{
    const int PageNum = 100;

    public ShowOffHistoryData show_off;
    public List<string> show_off_ids;
    public long heat;

    /// <summary>The next one to hand out.</summary>
    public int CurrentPage;

    /// <summary>
    /// The index of the last page, not a count: 250 ids give 349 / 100 - 1 = 2 and 100 give 0. An
    /// empty or null list gives -1, so that TryGetPage refuses even page 0.
    /// </summary>
    [JsonIgnore] public int TotalPage => ((show_off_ids?.Count ?? 0) + PageNum - 1) / PageNum - 1;
    [JsonIgnore] public bool IsLastPage => CurrentPage == TotalPage;

    public bool TryGetNextPage(out List<string> ids)
    {
        if (!TryGetPage(CurrentPage, out ids))
            return false;
        CurrentPage++;
        return true;
    }

    public bool TryGetPrePage(out List<string> ids)
    {
        ids = null;
        if (show_off_ids == null)
            return false;
        CurrentPage = Math.Max(0, CurrentPage - 1);
        return CurrentPage > 0 && TryGetPage(CurrentPage, out ids);
    }

    public bool TryGetPage(int index, out List<string> ids)
    {
        ids = null;
        if (show_off_ids == null || index < 0 || index > TotalPage)
            return false;
        // The last page may be short: with 250 ids, page 2 starts at 200 and takes the 50 that are
        // left.
        ids = show_off_ids.GetRange(index * PageNum, Math.Min(PageNum, show_off_ids.Count - index * PageNum));
        return true;
    }
}

public class ShowOffHistoryData
{
    public string userid, nick_name, nickname, dress_data, action_data, show_data, create_time;
    public int follow_status;
    public string show_off_id, uniquely_id;
    public double lon, lat;
    public string poi_space_id;
    public int content_type, privacy_status;
    public string show_off_image, props_content_id;
    public locationAndCountryCode LocationInfo;
    public int echo_num;

    public string GetName() => string.IsNullOrEmpty(nick_name) ? nickname : nick_name;
}
