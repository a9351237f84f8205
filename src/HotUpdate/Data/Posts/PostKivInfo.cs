/*
 * Links a post to content, an event or an object; PostModelProxy fills it.
 */
namespace App.Data.Models;

public enum PostKivIndexType
{
    Content = 101,
    Event = 102,
    ObjectKiv = 103,
}

/// <summary>
/// Cast from privacy_status, so order matters: 0 is Public, 1 Private.
/// </summary>
public enum PrivilegeType { Public, Private }

/// <summary>Links a status to what was posted.</summary>
public class PostKivInfo
{
    public PostKivIndexType KivIndexType;
    public string KivIndexId;
    public string KivIndexUserId;
    public string ShowNameKey;
    public string ThumbnailUrl;
    public PrivilegeType PrivilegeType;
}
