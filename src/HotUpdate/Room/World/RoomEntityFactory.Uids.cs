/*
 * Joins a space id and an object id into an entity uid and takes it apart again. GetEntityUid
 * fills all three caches at once, so uids made by it are later resolved by lookup. Splitting the
 * text is only the fallback for uids it hasn't seen.
 */
using System.Collections.Generic;

/// <summary>Makes the room's records into entities.</summary>
public static partial class RoomEntityFactory
{
    // Asked for many times a frame.
    static readonly Dictionary<(string Space, string Id), string> _entityUidCache = [];
    static readonly Dictionary<string, string> _uidToObjectIdCache = [], _uidToSpaceIdCache = [];

    static RoomEntityFactory() => TestReset.Register(static () =>
    {
        ClearEntityUidCache();
        ECSRoomWorld = null;
    });

    public static string GetEntityUid(string spaceId, string objectId)
    {
        if (_entityUidCache.TryGetValue((spaceId, objectId), out string uid))
            return uid;
        uid = spaceId + "_" + objectId;
        _entityUidCache[(spaceId, objectId)] = uid;
        _uidToObjectIdCache[uid] = objectId;
        _uidToSpaceIdCache[uid] = spaceId;
        return uid;
    }

    /// <summary>The object id of the room's own entity.</summary>
    public static string GetRoomEntityUid(string spaceId) => GetEntityUid(spaceId, "_spaceid");

    public static string GetSpaceIdByUID(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            return null;
        if (_uidToSpaceIdCache.TryGetValue(uid, out string known))
            return known;
        YLog.Error("GetSpaceIdByUID 缓存未命中，使用字符串分割 uid:" + uid);
        // Splits at the first underscore: "12_a_7" gives space "12". A uid with none, or starting
        // with one, gives null, and that null is cached too.
        int end = uid.IndexOf('_');
        return _uidToSpaceIdCache[uid] = end > 0 ? uid[..end] : null;
    }

    public static string GetObjectIdByUID(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            return null;
        if (_uidToObjectIdCache.TryGetValue(uid, out string known))
            return known;
        YLog.Error("GetObjectIdByUID 缓存未命中，使用字符串分割 uid:" + uid);
        int end = uid.IndexOf('_');
        // Keeps later underscores: "12_a_7" gives "a_7". Nothing after the first underscore gives
        // null.
        return _uidToObjectIdCache[uid] = end >= 0 && end < uid.Length - 1 ? uid[(end + 1)..] : null;
    }

    /// <summary>
    /// Clears the three together, since GetEntityUid refills the reverse caches only when the pair
    /// itself is missing.
    /// </summary>
    public static void ClearEntityUidCache()
    {
        _entityUidCache.Clear();
        _uidToObjectIdCache.Clear();
        _uidToSpaceIdCache.Clear();
    }
}
