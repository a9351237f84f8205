/*
 * Keeps the posts and people of a square together in one dictionary, keyed by item id. Lookups by
 * user and for the last item go through Items, which filters the values by type, so they walk the
 * dictionary and do not use the key. Reset empties it for a new set of people and can first set
 * the user's own items aside; Dispose uses Reset as well.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>The data of one square. Its controllers, nodes and panels read and write it.</summary>
public partial class SquareModel(SquareMdu mdu, MapSquareDataModel data)
{
    public readonly SquareMdu SquareMdu = mdu;
    public readonly MapSquareDataModel SquareDataCenter = data;

    /// <summary>By their ids, in the order that pages continue from.</summary>
    public readonly Dictionary<string, ISquareItemBase> SquareItemsDataDic = [];

    /// <summary>
    /// An item whose id is already there replaces the old one without an error.
    /// </summary>
    public void AddToSquareItemsDataDic(ISquareItemBase item) => SquareItemsDataDic[item.UniqueId] = item;

    public void SetSquareItemDispose(ISquareItemBase item) => SetSquareItemDispose(item?.UniqueId);

    public void SetSquareItemDispose(string uniqueId)
    {
        if (uniqueId != null)
            SquareItemsDataDic.Remove(uniqueId);
    }

    /// <summary>The first post of theirs.</summary>
    public void SetSquareItemDisposeByUserId(string userId)
    {
        foreach (var (id, item) in SquareItemsDataDic)
        {
            if (item is not SquareShowOffInfo post || post.UserId != userId)
                continue;
            // The return right after this keeps the loop from stepping on through a dictionary
            // that has just changed, and leaves any further posts of the same user in place.
            SquareItemsDataDic.Remove(id);
            return;
        }
    }

    public ISquareItemBase GetSquareItemByKey(string uniqueId) => uniqueId == null ? null : SquareItemsDataDic.GetValueOrDefault(uniqueId);

    public SquareShowOffInfo GetSquareShowOffByUid(string userId) => Items<SquareShowOffInfo>().FirstOrDefault(post => post.UserId == userId);

    public SquareUserInfo GetSquareUserInfoByUid(string userId) => Items<SquareUserInfo>().FirstOrDefault(user => user.UserId == userId);

    public string GetTheLastSquareUserId() => Items<SquareUserInfo>().LastOrDefault()?.UniqueId ?? "";

    /// <summary>
    /// Posts with FiveFlag are passed over: of A, B and C, where only C has the flag, B is the one
    /// to go on from. Without a fitting post the result is empty, not null.
    /// </summary>
    public string GetTheLastShowOffId() => Items<SquareShowOffInfo>().LastOrDefault(post => !post.FiveFlag)?.UniqueId ?? "";

    /// <summary>The user's own post; empty without one.</summary>
    public string CheckOwnShowOff() => GetSquareShowOffByUid(DataManager.GetMyUid())?.ShowOffId ?? "";

    /// <summary>The user's id when they stand here without a post, else empty.</summary>
    public string CheckOwnSquareUser() => GetSquareUserInfoByUid(DataManager.GetMyUid())?.UserId ?? "";

    /// <summary>
    /// Keeps the value it had when the user has no post among the items.
    /// </summary>
    public void SaveOwnShowOffData() => OwnShowOffData = GetSquareShowOffByUid(DataManager.GetMyUid()) ?? OwnShowOffData;

    public void SaveOwnShowUserData() => OwnSquareUserData = GetSquareUserInfoByUid(DataManager.GetMyUid()) ?? OwnSquareUserData;

    IEnumerable<T> Items<T>() => SquareItemsDataDic.Values.OfType<T>();

    public void Init() => IsNewUser = SquareDiskCacheHelper.CheckAndSetTheFirstLogin();

    public void OnPause() => GetFloatingActivityDataDone = false;

    public void OnResume() { }

    /// <param name="saveMyData">Keeps the user's own post and person for the items to come.</param>
    public void Reset(bool saveMyData)
    {
        if (saveMyData)
        {
            (OwnShowOffData, OwnSquareUserData) = (null, null);
            // Both fields were emptied just before because each save falls back to the old value.
            // Otherwise a post that is no longer among the items would survive the reset. The
            // saves must also come before the Clear, which takes away what they read.
            SaveOwnShowOffData();
            SaveOwnShowUserData();
        }
        SquareItemsDataDic.Clear();
        // PageNum is not touched; DirectionRefreshData and SpecialRefreshData set it to 1
        // themselves.
        GetSquareDataDone = IsTheLastPageOfData = false;
    }

    public void ResetWeather() => (SquareWeatherInfo, GetWeatherDone) = (null, false);

    public void SetFilterInfo(FilterInfo filter) => FilterInfo = filter;

    public void ResetFilterInfo() => FilterInfo = null;

    public string GetFocusStatusUid() => null;

    public void Dispose()
    {
        ResetWeather();
        // Nothing is saved, since the user's own items are dropped in the next step.
        Reset(false);
        (OwnShowOffData, OwnSquareUserData, PlaceInfo, PreviousPlaceInfo) = (null, null, null, null);
        IsPermissions = FirstRecallSquareDataDone = LoadLocationSuccess = LoadLocationDetailSuccess = false;
    }
}
