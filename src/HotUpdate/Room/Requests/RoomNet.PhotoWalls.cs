using System.Collections.Generic;

// What the owner's page shows of the photos on their walls.
public partial class RoomNet
{
    /// <summary>Only of one's own walls.</summary>
    public void NotifyPersonalHomePageWhenPhotoWallInfoChange(string spaceId, string wallId, bool isUsed)
    {
        string me = DataManager.GetMyUid();
        if (!string.IsNullOrEmpty(wallId) && Store.RoomInfo?.FindFurnitureInfo(wallId) is { } wall && wall.owner_userid != me)
            return;
        var info = new PostPhotoWallInfo { isUsedPhotoWall = isUsed, spaceId = spaceId, wallId = wallId };
        UpdatePhotoWall(info, me);
    }

    void UpdatePhotoWall(PostPhotoWallInfo wall, string userId) => TellHost("PictureWall", new Dictionary<string, object>
    {
        ["installed"] = wall.isUsedPhotoWall ? 1 : 0, ["title"] = wall.title ?? "", ["image_list"] = wall.image_list ?? [], ["num"] = wall.num,
        ["wall_id"] = wall.wallId ?? "", ["user_id"] = userId ?? "", ["space_id"] = wall.spaceId ?? "",
    });
}
