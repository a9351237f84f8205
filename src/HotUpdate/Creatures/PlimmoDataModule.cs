/*
 * Keeps a short list of creature asset ids for each user, stored on the device as one
 * comma-separated string under a key with the user's id. InitRecentPlimmoIds reads it, and each id
 * added is written back at once.
 */
using System.Collections.Generic;

/// <summary>Which creatures the user invited last.</summary>
public class PlimmoDataModule : IDataModule
{
    const int Most = 36;

    /// <summary>The newest first.</summary>
    public List<string> RecentPlimmoIds { get; private set; } = [];

    /// <summary>
    /// Built anew at each use, so it follows the current user; the list in memory changes only when
    /// it is loaded again.
    /// </summary>
    static string Key => "RecentPlimmoIds_" + DataManager.GetMyUid();

    public void Init() => InitRecentPlimmoIds();

    /// <summary>They are kept when a room is left.</summary>
    public void Clear() { }

    public void InitRecentPlimmoIds()
    {
        string kept = CacheStorageUtil.Load<string>(Key);
        RecentPlimmoIds = string.IsNullOrEmpty(kept) ? [] : [.. kept.Split(',')];
    }

    public void AddIdToRecentPlimmoIds(string id)
    {
        RecentPlimmoIds.Remove(id);
        if (RecentPlimmoIds.Contains(id))
            return;
        // An id already listed was taken out above, so a full list of 36 is down to 35 and nobody
        // is dropped. A new id pushes out the last one.
        if (RecentPlimmoIds.Count >= Most)
            RecentPlimmoIds.RemoveAt(RecentPlimmoIds.Count - 1);
        RecentPlimmoIds.Insert(0, id);
        CacheStorageUtil.Save(Key, string.Join(',', RecentPlimmoIds));
    }

    public bool ContainsPlimmo(string id) => RecentPlimmoIds.Contains(id);
}
