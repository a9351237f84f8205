using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>The decoration menus' store. What is known of an asset is shared by all cards that show it.</summary>
public partial class RoomEditMod : Singleton<RoomEditMod>
{
    readonly Dictionary<string, ContentInfo> assetId2ContentInfo = [];

    /// <summary>Null for an asset that no menu has shown.</summary>
    public ContentInfo GetContentInfo(string assetId) => assetId == null ? null : assetId2ContentInfo.GetValueOrDefault(assetId);

    /// <summary>Makes the contents the shared ones of their assets.</summary>
    public void RefreshContentInfo(List<ContentInfo> contentInfos)
    {
        foreach (var content in contentInfos)
            assetId2ContentInfo[content.id] = content;
    }

    /// <summary>Things that aren't paid yet stay as they are.</summary>
    public void SetUsedObject(string assetId, string objectId, bool isUsed)
    {
        if (string.IsNullOrEmpty(objectId) || objectId.StartsWith(RoomConst.TagString) || GetContentInfo(assetId) is not { } content)
            return;
        var known = content.objectList.Find(o => o.objectId == objectId);
        if (known == null)
        {
            bool isMine = false;
            AskIfMine(objectId, ref isMine);
            if (!isMine)
                return;
            content.objectList.Add(known = new() { objectId = objectId });
        }
        (known.isUsed, known.sceneType) = (isUsed, isUsed ? ObjectUseSceneType.PersonSpace : ObjectUseSceneType.None);
    }

    // Written where the rooms' data is: whether an object of the room belongs to the user, and whether anything stands outside the walls.
    partial void AskIfMine(string objectId, ref bool isMine);
    partial void AskForOutside(ref bool isOutside);

    internal bool HasFurnitureOutside
    {
        get
        {
            bool isOutside = false;
            AskForOutside(ref isOutside);
            return isOutside;
        }
    }
}
