/*
 * Wraps the list that the page is playing, so that most questions can be asked before any list has
 * arrived and get null, false or -1. Setting ShowOffListURLMsg also notes how many posts came, and
 * HaveShowOff compares that number with the server's. RemoveShowOff and IsNull need the list to be
 * set first.
 */
using App.Data.Models;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

/// <summary>A list of posts as the page goes through it.</summary>
public class ShowOffMsg
{
    ShowOffListURLMsg _list;

    public ShowOffListURLMsg ShowOffListURLMsg
    {
        get => _list;
        set
        {
            _list = value;
            // Both the value and its list must exist, or this throws. The number isn't touched by
            // RemoveShowOff.
            ShowOffListCount = value.ShowOffList.Count;
        }
    }

    /// <summary>How many came; those taken away count on.</summary>
    public int ShowOffListCount { get; private set; }

    public ShowOffItem GetDefaultShowOff() => _list?.ShowOffList is [var first, ..] ? first : null;

    /// <summary>0 for a post that isn't there.</summary>
    public int GetShowOffIndex(string showOffId) =>
        System.Math.Max(0, _list?.ShowOffList?.FindIndex(post => post.ShowOffID == showOffId) ?? 0);

    public ShowOffItem GetShowOff(string showOffId) => _list?.ShowOffList?.Find(post => post.ShowOffID == showOffId);

    /// <summary>
    /// An emptied list still counts while the server has more: if 5 came and all were removed, a
    /// ShowOffNum of 8 gives true and one of 5 gives false.
    /// </summary>
    public bool HaveShowOff() =>
        _list != null && (_list.ShowOffList is { Count: > 0 } || _list.ShowOffNum != 0 && _list.ShowOffNum > ShowOffListCount);

    /// <param name="next">The one to show in its place; null after the last.</param>
    public bool RemoveShowOff(string showOffId, out ShowOffItem next)
    {
        next = null;
        var posts = _list.ShowOffList;
        int at = posts.FindIndex(post => post.ShowOffID == showOffId);
        if (at < 0)
            return false;
        posts.RemoveAt(at);
        // The post that moved up takes the place, or the new last one at the end: from a, b, c,
        // removing a gives b, and removing c gives min(2, 1) = 1, again b.
        if (posts.Count > 0)
            next = posts[System.Math.Min(at, posts.Count - 1)];
        return true;
    }

    /// <summary>The page has no post to show.</summary>
    public bool IsUnknownStatus() => DataManager.Instance.PersonalHomePageDataModule.ShowUnKnown || !HaveShowOff();

    public bool GetPreviousShowOff(string showOffId, out ShowOffItem item)
    {
        item = null;
        return _list != null && _list.GetPreviousShowOff(showOffId, out item);
    }

    public bool GetNextShowOff(string showOffId, out ShowOffItem item)
    {
        item = null;
        return _list != null && _list.GetNextShowOff(showOffId, out item);
    }

    public bool IsNull() => _list.ShowOffList.Count == 0;
    public void UpdateEchoNumber(string showoffId, int echoNum, int unreadNum) => _list?.UpdateEchoNumber(showoffId, echoNum, unreadNum);
    public string GetProfile() => _list?.GetProfile();
    public string GetNickName() => _list?.GetNickName();
    public OnlineStatus GetOnlineStatus() => _list?.GetOnlineStatus();
    /// <summary>
    /// -1 means that there is no list yet, as 0 is a real answer.
    /// </summary>
    public int GetFollow() => _list?.GetFollow() ?? -1;
    public int GetIsBff() => _list?.GetIsBff() ?? -1;
    public bool GetVipType() => _list?.GetVipType() ?? false;
}
