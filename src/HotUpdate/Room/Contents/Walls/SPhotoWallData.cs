/*
 * Keeps each wall's photo record up to date. A wall with isRefresh set is fetched at the next
 * update, and the reply replaces its photoWallInfo. Uploads change the list locally before the
 * server knows of them: photos are put in from their paths, and taken out again if the upload
 * fails. A change of photos brings a new record object, which SPhotoWallPlay takes as the sign to
 * start over; a new title is written into the existing one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using KivoroFramework.RoomECS;

/// <summary>Fetches what the walls of photos show, and again when that has changed.</summary>
public class SPhotoWallData : RoomSystemBase
{
    readonly Action<string, CPhotoWallData> fetch;

    public SPhotoWallData(WorldBase world) : base(world) => fetch = Fetch;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallData)];

    public override void RegisterEvent()
    {
        Life.Hear<string, string, string>(MsgType.PhotoWallTitleRefresh, OnPhotoWallTitleRefresh);
        Life.Hear<string, string>(MsgType.PhotoWallImageListRefresh, OnPhotoWallImageListRefresh);
        Life.Hear<string, string, List<string>>(MsgType.UpdatePhotoWallImageListWithLocalPathWhenPreUse, OnUpdatePhotoWallImageListWithLocalPathWhenPreUse);
        Life.Hear<string, string, List<string>>(MsgType.DeletePhotoWallImageListWithWhenUploadFailed, OnDeletePhotoWallImageListWithWhenUploadFailed);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, fetch);

    void Fetch(string uid, CPhotoWallData wall)
    {
        if (wall.isRefresh)
            Fetch(wall);
    }

    void Fetch(CPhotoWallData wall)
    {
        // Cleared before anything else, so one flag makes one request, and an unbought wall isn't
        // looked at again at each update. A refresh that comes while the request is out sets it
        // again and leads to another fetch.
        wall.isRefresh = false;
        var (space, id) = (wall.SpaceId, wall.BussinessId);
        // What isn't bought yet is unknown to the server.
        if (id.Contains("sku"))
            return;
        NetManager.Instance.RoomNet.GetPhotoWallImageListFromServer(space, id, World.GetCFurnitureData(id, space)?.RoomObjInfo?.owner_userid, info =>
        {
            // It may have been taken down meanwhile.
            if (World.GetCPhotoWallData(id, space) != wall)
                return;
            // Set before the home page is told, so that the new record is in place by then.
            wall.photoWallInfo = info;
            NetManager.Instance.RoomNet.NotifyPersonalHomePageWhenPhotoWallInfoChange(space, id, true);
        });
    }

    void OnPhotoWallTitleRefresh(string spaceId, string wallId, string title)
    {
        // The record object stays the same, so the pictures go on turning undisturbed. A wall
        // whose photos haven't come yet gets an empty list to carry the title.
        if (World.GetCPhotoWallData(wallId, spaceId) is { } wall)
            (wall.photoWallInfo ??= new() { image_list = [] }).title = title;
    }

    /// <summary>They hang at once, behind the pinned ones (before the last when all are), while they are still on their way to the server.</summary>
    void OnUpdatePhotoWallImageListWithLocalPathWhenPreUse(string spaceId, string wallId, List<string> paths) => Change(spaceId, wallId, photos =>
    {
        // With two pinned photos in front the new ones go in at 2. Three photos, all pinned, give
        // -1 and so index 2; an empty list gives 0.
        int at = photos.FindIndex(photo => photo.is_top == 0);
        photos.InsertRange(at < 0 ? Math.Max(0, photos.Count - 1) : at, paths.Select(path => new PhotoWallImage { isLocalPath = true, image_id = PhotoWallImage.LocalId, image_url = path }));
    });

    /// <summary>
    /// Only local entries go; a photo from the server stays even if its address is in the list.
    /// </summary>
    void OnDeletePhotoWallImageListWithWhenUploadFailed(string spaceId, string wallId, List<string> paths) =>
        Change(spaceId, wallId, photos => photos.RemoveAll(photo => photo.isLocalPath && paths.Contains(photo.image_url)));

    void Change(string spaceId, string wallId, Action<List<PhotoWallImage>> change)
    {
        if (World.GetCPhotoWallData(wallId, spaceId) is not { } wall)
            return;
        // Works on a copy, so the list in the old record isn't altered. A wall without a record
        // starts from an empty one.
        List<PhotoWallImage> photos = [.. wall.photoWallInfo?.image_list ?? []];
        change(photos);
        // Another list begins anew.
        wall.photoWallInfo = new() { title = wall.photoWallInfo?.title, image_list = photos };
    }

    void OnPhotoWallImageListRefresh(string spaceId, string wallId)
    {
        // The request itself waits for the next update.
        if (World.GetCPhotoWallData(wallId, spaceId) is { } wall)
            wall.isRefresh = true;
    }
}
