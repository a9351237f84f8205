namespace App.Modules.Common.Helper.IM;

/// <summary>An avatar's action as an instant message.</summary>
public class PushActiveActionMsg
{
    public const string Poke = "pokeMessage";

    /// <summary>Of <see cref="menuType"/>.</summary>
    public const int Background = 16;

    public string language, filePath, groupName, conversationType, operateId, actionType, disposable;

    /// <summary>JSON: what both avatars are doing, by user.</summary>
    public string allAnimInfo;

    public string itemId, assetId, nodeId, showName, actionDesc, thumbPath, nickName, profile;
    public int count;
    public string actionIcon;
    public int menuType;
    public string background_color;
    public bool isDark;
}

public class PushActiveActionSynchronizeMsg
{
    public string assetId;
}
