/*
 * Holds a stored action message: the outer record has its type name and time, Content the action
 * itself. The allAnimInfo field stays a string, so it needs a second parse after this one.
 */
namespace App.Modules.Chat.PrivateChat.Net;

/// <summary>A stored action message.</summary>
public class HistoryResult
{
    public string objectName;
    public Content content;
    public long receivedTime;
}

public class Content
{
    public bool isShouldDisplay;
    public string actionDesc, profile;
    public int menuType;
    public string thumbPath;
    public int count, destructDuration;
    public string actionType, nickName, operateId, filePath;
    public int disposable;
    public string assetId, backgroundTips, showName, itemId;

    /// <summary>JSON: what both avatars were doing, by user.</summary>
    public string allAnimInfo;

    public string actionIcon;
}
