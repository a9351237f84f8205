/*
 * Keeps two kinds of records in static dictionaries in memory. ContainerDataCacheHelper has the
 * content last received for a thing, which CTextBoardView shows while it waits for the server.
 * ContainerEditCacheHelper has picked photos and music, in one dictionary for each kind. Both hand
 * their ClearCache to TestReset.
 */
using System.Collections.Generic;

/// <summary>What things showed last, by their room's id and their own.</summary>
public static class ContainerDataCacheHelper
{
    static readonly Dictionary<string, RoomPropContentMsg> _containerCache = [];

    static ContainerDataCacheHelper() => TestReset.Register(ClearCache);

    /// <summary>
    /// Replaces an earlier entry, and keeps the message itself, not a copy.
    /// </summary>
    public static void SaveContainerCache(string id, RoomPropContentMsg content) => _containerCache[id] = content;
    public static void RemoveContainerCache(string id) => _containerCache.Remove(id);

    /// <summary>Null without any.</summary>
    public static RoomPropContentMsg GetContainerCache(string id) => _containerCache.GetValueOrDefault(id);

    public static void ClearCache() => _containerCache.Clear();
}

/// <summary>
/// As a struct it is handed out as a copy: a change to it, such as a new ImageUrl, counts only
/// after another SaveContainerCache.
/// </summary>
public struct ContainerCachePhoto
{
    /// <summary>The picked picture is of one colour.</summary>
    public bool IsPure;
    public string LocalPath;

    /// <summary>Null until it is uploaded.</summary>
    public string ImageUrl;
}

public struct ContainerCacheMusic
{
    public string MusicId;
}

/// <summary>What was chosen for a thing and is still on its way.</summary>
public static class ContainerEditCacheHelper
{
    static readonly Dictionary<string, ContainerCachePhoto> _photoContainerCache = [];
    static readonly Dictionary<string, ContainerCacheMusic> _musicContainerCache = [];

    static ContainerEditCacheHelper() => TestReset.Register(ClearCache);

    /// <summary>
    /// Type and record must agree: Photo takes a ContainerCachePhoto, Music a ContainerCacheMusic.
    /// Anything else, null included, is logged and not stored.
    /// </summary>
    public static void SaveContainerCache(ContainerType containerType, string id, object content)
    {
        if (containerType == ContainerType.Photo && content is ContainerCachePhoto photo)
            _photoContainerCache[id] = photo;
        else if (containerType == ContainerType.Music && content is ContainerCacheMusic music)
            _musicContainerCache[id] = music;
        else
            YLog.Error("SaveContainer " + containerType);
    }

    /// <summary>An empty record without any.</summary>
    public static T GetContainerCache<T>(ContainerType containerType, string id) where T : struct
    {
        object found = containerType switch
        {
            ContainerType.Photo => _photoContainerCache.GetValueOrDefault(id),
            ContainerType.Music => _musicContainerCache.GetValueOrDefault(id),
            _ => null,
        };
        // A T that doesn't fit the type ends like an unknown id: asking for Photo as
        // ContainerCacheMusic gives an empty ContainerCacheMusic, without an exception or a log.
        return found is T known ? known : default;
    }

    public static void ClearCache()
    {
        _photoContainerCache.Clear();
        _musicContainerCache.Clear();
    }
}
