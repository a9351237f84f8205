/*
 * Keeps a count and a time for each kind of badge in memory, backed by SharePreference under keys
 * that hold the user's id. Reads and changes first go through FollowUser, which loads the values
 * again when the user has changed. Changes end in Keep, which saves them and broadcasts the new
 * count. Notes and visitors also tell the host's profile tab. Init makes the UnityRedBadgeService
 * that feeds in the news, and Exit unhooks it.
 */
using System;
using System.Collections.Generic;

/// <summary>What is new in the user's room: a count and a time for each kind, kept for each user.</summary>
public class UnityRedBadgeManager : Singleton<UnityRedBadgeManager>
{
    const string _badgeSpKeyPre = "UnityRedBadge_", _timeSpKeyPre = "UnityRedBadgeTime_";

    /// <summary>
    /// FollowUser fills both dictionaries with an entry for each enum value, so the indexers
    /// elsewhere rely on it having run.
    /// </summary>
    readonly Dictionary<RedBadgeType, int> _redBadgeDict = [];
    readonly Dictionary<RedBadgeType, long> _redBadgeTimeDict = [];
    UnityRedBadgeService _service;
    /// <summary>
    /// The user whose values are in the dictionaries, and whose id goes into the keys.
    /// </summary>
    string owner;

    public enum RedBadgeType { Note, Visitor, FloatingBottle, FloatingPicture, FloatingRecord, FloatingEntrance, PersonalSpaceNewItems }

    public void Init()
    {
        _service = new();
        _service.AddService();
    }

    public void Exit() => _service?.RemoveService();

    public int GetRedBadge(RedBadgeType type)
    {
        FollowUser();
        return _redBadgeDict[type];
    }

    public long GetRedBadgeTime(RedBadgeType type)
    {
        FollowUser();
        return _redBadgeTimeDict[type];
    }

    /// <summary>By name or number.</summary>
    public void UpdateRedBadge(string type, int value, long time)
    {
        // TryParse accepts any number, so IsDefined has to turn away one without a name: "1" is
        // Visitor, "42" is ignored.
        if (Enum.TryParse(type, out RedBadgeType known) && Enum.IsDefined(known))
            UpdateRedBadge(known, value, time);
    }

    public void UpdateRedBadge(RedBadgeType type, int value, long time)
    {
        if (value == 0)
        {
            // A count of 0 means seen, so it takes the path that may also clear the profile tab,
            // with 0 as its time.
            ConsumeRedBadge(type, 0);
            return;
        }
        FollowUser();
        _redBadgeDict[type] = value;
        _redBadgeTimeDict[type] = time;
        if (IsOfProfile(type))
            TellProfileTab(dismiss: false);
        Keep(type, value, time);
    }

    /// <summary>The user has seen it.</summary>
    public void ConsumeRedBadge(RedBadgeType type, long time)
    {
        FollowUser();
        if (_redBadgeDict[type] != 0)
        {
            _redBadgeDict[type] = 0;
            _redBadgeTimeDict[type] = time;
            // Both kinds share one mark on the tab. With a note and a visitor waiting, seeing the
            // note leaves the mark, and seeing the visitor then clears it.
            if (IsOfProfile(type) && _redBadgeDict[RedBadgeType.Note] == 0 && _redBadgeDict[RedBadgeType.Visitor] == 0)
                TellProfileTab(dismiss: true);
        }
        Keep(type, 0, time);
    }

    static bool IsOfProfile(RedBadgeType type) => type is RedBadgeType.Note or RedBadgeType.Visitor;

    static void TellProfileTab(bool dismiss) => NativeManager.SendNativeService(
        "MessageTipsService", "dismissProfileTabBadge", new Dictionary<string, bool> { ["dismissBadge"] = dismiss });

    void Keep(RedBadgeType type, int value, long time)
    {
        SharePreference.SaveInt(Key(_badgeSpKeyPre, type), value);
        SharePreference.SaveLong(Key(_timeSpKeyPre, type), time);
        Messenger.Broadcast(MsgType.UpdateRedBadge, type, value);
    }

    // The user isn't known yet when the program starts, and may be another one later.
    void FollowUser()
    {
        string user = DataManager.GetMyUid();
        if (user == owner)
            return;
        // Must be set before the loop, since Key builds the new user's keys from it.
        owner = user;
        foreach (var type in Enum.GetValues<RedBadgeType>())
        {
            _redBadgeDict[type] = SharePreference.GetInt(Key(_badgeSpKeyPre, type));
            _redBadgeTimeDict[type] = SharePreference.GetLong(Key(_timeSpKeyPre, type));
        }
    }

    /// <summary>
    /// The enum's name is part of the key, as in UnityRedBadge_42_Note; renaming a member would
    /// lose the counts already saved under it.
    /// </summary>
    string Key(string prefix, RedBadgeType type) => $"{prefix}{owner}_{type}";
}
