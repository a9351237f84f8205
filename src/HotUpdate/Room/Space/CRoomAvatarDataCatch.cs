/*
 * Keeps the latest profile handed in for each user id: adding under a known id replaces the old
 * entry, and an unknown id yields the default value.
 */
using System.Collections.Generic;

/// <summary>Profiles of those met here.</summary>
public class CRoomAvatarDataCatch(string uid) : RoomBaseComponent(uid)
{
    readonly Dictionary<string, asset_user_info> AvatarDataCatch = [];

    public override bool IsRefresh() => true;

    public void AddData(string userId, asset_user_info info) => AvatarDataCatch[userId] = info;
    public asset_user_info GetData(string userId) => AvatarDataCatch.GetValueOrDefault(userId);
    public void RemoveData(string userId) => AvatarDataCatch.Remove(userId);
}
