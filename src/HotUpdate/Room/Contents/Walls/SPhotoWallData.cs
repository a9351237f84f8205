using System;
using KivoroFramework.RoomECS;

/// <summary>Fetches what the walls of photos show, and again when that has changed.</summary>
public class SPhotoWallData : RoomSystemBase
{
    readonly Action<string, CPhotoWallData> fetch;

    public SPhotoWallData(WorldBase world) : base(world) => fetch = Fetch;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallData)];

    public override void RegisterEvent()
    {
        Messenger.AddListener<string, string, string>(MsgType.PhotoWallTitleRefresh, OnPhotoWallTitleRefresh);
        Messenger.AddListener<string, string>(MsgType.PhotoWallImageListRefresh, OnPhotoWallImageListRefresh);
    }

    public override void UnRegisterEvent()
    {
        Messenger.RemoveListener<string, string, string>(MsgType.PhotoWallTitleRefresh, OnPhotoWallTitleRefresh);
        Messenger.RemoveListener<string, string>(MsgType.PhotoWallImageListRefresh, OnPhotoWallImageListRefresh);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, fetch);

    void Fetch(string uid, CPhotoWallData wall)
    {
        if (wall.isRefresh)
            Fetch(wall);
    }

    void Fetch(CPhotoWallData wall)
    {
        wall.isRefresh = false;
        var (space, id) = (wall.SpaceId, wall.BussinessId);
        // What isn't bought yet is unknown to the server.
        if (id.Contains("sku"))
            return;
        NetManager.Instance.RoomNet.GetPhotoWallImageListFromServer(space, id, World.GetCFurnitureData(id, space)?.RoomObjInfo?.owner_userid, info =>
        {
            if (info != null && World.GetCPhotoWallData(id, space) == wall)
                wall.photoWallInfo = info;
            NetManager.Instance.RoomNet.NotifyPersonalHomePageWhenPhotoWallInfoChange(space, id, true);
        });
    }

    void OnPhotoWallTitleRefresh(string spaceId, string wallId, string title)
    {
        if (World.GetCPhotoWallData(wallId, spaceId) is { } wall)
            (wall.photoWallInfo ??= new() { image_list = [] }).title = title;
    }

    void OnPhotoWallImageListRefresh(string spaceId, string wallId)
    {
        if (World.GetCPhotoWallData(wallId, spaceId) is { } wall)
            wall.isRefresh = true;
    }
}
