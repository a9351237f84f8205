/*
 * Keeps user and room data in memory. TryAdd fills the records and GetAssetInfo only looks them
 * up, so a user who hasn't been added yields null and no request.
 */
using System.Collections.Generic;
using AutoGenerate;

namespace NetData;

/// <summary>Users' records by their ids.</summary>
public class UserModule
{
    readonly Dictionary<string, Asset_info> allAssetUserInfoMsg = [];

    public MeData MeData { get; } = new();

    public Asset_info GetAssetInfo(string userId)
    {
        // Logged and stopped here, since a dictionary lookup with a null key would throw; an
        // unknown id returns null without a log entry.
        if (string.IsNullOrEmpty(userId))
        {
            YLog.Error("UserModule GetAssetInfo userId is empty");
            return null;
        }
        return allAssetUserInfoMsg.GetValueOrDefault(userId);
    }

    /// <summary>The first record of a user stays.</summary>
    public bool TryAdd(string userId, Asset_info info) => allAssetUserInfoMsg.TryAdd(userId, info);
}

public class MeData
{
    public UserData UserData { get; } = new();
}

public class UserData
{
    public string userId;
}

public class RoomModule
{
    public RoomInfoMsg RoomInfoMsg;
}
