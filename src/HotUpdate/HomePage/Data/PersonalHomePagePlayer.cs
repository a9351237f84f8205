/*
 * Keeps the loaded posts of one page and which of them is current. Lookups and neighbours are left
 * to ShowOffMsg, which gets the id of the current post as its starting point. GetPreviousShowOff
 * and GetNextShowOff leave the current post as it is; a caller moves on by handing the result to
 * SetShowOff, which stores it and broadcasts the change. Further pages join at either end, after
 * the list has been trimmed at the opposite one.
 */
using System.Collections.Generic;
using App.Data.Models;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

/// <summary>Goes through the loaded posts. What is current is told to everybody.</summary>
public class PersonalHomePagePlayer
{
    /// <summary>
    /// Bounds the list before a page is added, not after: 120 posts are cut to 100, and a page of
    /// 20 makes them 120 again.
    /// </summary>
    const int MostKept = 100;

    ShowOffMsg _showOffMsg;
    Equipments _userEquipments;
    /// <summary>
    /// Independent of the message: a new ShowOffMsg leaves the current post standing until
    /// SetShowOff is called.
    /// </summary>
    ShowOffItem _showOffItem;

    public ShowOffMsg GetShowOffMsg() => _showOffMsg;
    public void SetShowOffMsg(ShowOffMsg message) => _showOffMsg = message;

    /// <summary>What the person wears today.</summary>
    public Equipments GetUserEquipments() => _userEquipments;
    public void SetUserEquipments(Equipments equipments) => _userEquipments = equipments;

    public List<ShowOffItem> GetShowOffList() => _showOffMsg?.ShowOffListURLMsg?.ShowOffList;
    public ShowOffItem GetShowOff(string showOffId) => string.IsNullOrEmpty(showOffId) ? null : _showOffMsg?.GetShowOff(showOffId);

    /// <summary>The clothes of the post; today's on a page without posts, and when those can't be read.</summary>
    public Equipments GetCurrentEquipments() => GetShowOffList() switch
    {
        null => _showOffItem?.DressData,
        [] => _userEquipments,
        [var first, ..] => (_showOffItem ?? first).DressData ?? _userEquipments,
    };

    public ShowOffItem GetCurrentShowOff() => _showOffItem;
    public int GetShowOffIndex(string showOffId) => _showOffMsg?.GetShowOffIndex(showOffId) ?? 0;

    public bool GetPreviousShowOff(out ShowOffItem item)
    {
        item = null;
        // With no current post the message is asked with a null id.
        return _showOffMsg != null && _showOffMsg.GetPreviousShowOff(_showOffItem?.ShowOffID, out item);
    }

    public bool GetNextShowOff(out ShowOffItem item)
    {
        item = null;
        return _showOffMsg != null && _showOffMsg.GetNextShowOff(_showOffItem?.ShowOffID, out item);
    }

    public void UpdateEchoNumber(string showOffId, int echoNum, int unreadNum) =>
        _showOffMsg?.UpdateEchoNumber(showOffId, echoNum, unreadNum);

    /// <summary>
    /// Drops the oldest entries at the front, away from where the new ones join. Without a loaded
    /// list the items are ignored.
    /// </summary>
    public void AddShowOffListLast(List<ShowOffItem> items)
    {
        if (GetShowOffList() is not { } posts)
            return;
        if (posts.Count > MostKept)
            posts.RemoveRange(0, posts.Count - MostKept);
        posts.AddRange(items);
    }

    public void AddShowOffListFirst(List<ShowOffItem> items)
    {
        if (GetShowOffList() is not { } posts)
            return;
        // Keeps the first 100 and cuts the tail, because the new posts go in front. Indexes of the
        // kept posts then grow by the number of items added.
        if (posts.Count > MostKept)
            posts.RemoveRange(MostKept, posts.Count - MostKept);
        posts.InsertRange(0, items);
    }

    /// <summary>Without a post a list has nothing to show and closes; a home page shows its owner all the same.</summary>
    public void SetShowOff(PersonalHomePageDataModule.DataUpdateStyleEnum dataUpdateStyle, ShowOffItem item)
    {
        // Stored before the broadcast, so a listener that asks for the current post gets the new
        // one. Null is stored too.
        _showOffItem = item;
        var data = DataManager.Instance.PersonalHomePageDataModule;
        if (item == null)
        {
            // Returns without a broadcast, so listeners aren't told that a home page has no post,
            // and IsRead keeps its value.
            if (data.EntryStyle == PersonalHomePageDataModule.EntryStyleEnum.PersonalHomePage)
                return;
            UIManager.Instance.ShowMessageWithKey("backend_content_view_newinteractionlist_contentdelated");
            NAModuleMgr.Instance.PopModule(null);
            return;
        }
        (data.IsRead, data.IsOperationFeature) = (item.IsRead, false);
        // Comes after the two flags, which listeners can then read for the new post.
        Messenger.Broadcast(MsgType.HomePageUpdateShowOff, dataUpdateStyle, item);
    }
}
