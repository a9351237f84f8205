/*
 * Carries photos from the phone app's picker to a wall and tells the app's pages what hangs there.
 * Picked files come from OpenNativePhotoUploadPanel or, as a request of the app, through
 * OnPhotoWall; both lead to UploadPhotoImage. That shows the local files first, sends them to the
 * CDN, then gives the resulting addresses to the server, and takes down whatever didn't make it.
 * Other parts of the game learn of each step by broadcasts that carry the space and wall ids.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

// The photos on walls: picked and looked after in the phone app, kept by the server, and shown on the owner's page.
public partial class RoomNet
{
    const string ImageWall = Us + "imagewall/", Router = "PageRouterService", OpenPage = "openPage";
    const string OpenPhotoWall = "open_photo_wall", UploadPhoto = "multiple_all_albums_picker_page";
    const string UploadPhotoWallImage = ImageWall + "add", GetPhotoWallImageList = ImageWall + "carousel";
    const string UploadPhotoWallImageState = "UploadPhotoWallImageState", UpdatePhotoWallAction = "PictureWall";
    /// <summary>
    /// PerPick caps one visit to the picker; OnHomePage is how many pictures the owner's page gets,
    /// while the full number is sent beside them.
    /// </summary>
    const int PerPick = 9, OnHomePage = 3;

    /// <summary>A wall with photos: all of them, for its owner to look after.</summary>
    public void OpenNativePhotoWallEditPanel(string spaceId, string wallId)
    {
        // Fails both when the furniture is missing and when it has no RoomObjInfo, which is where
        // the owner's id comes from.
        if (World.GetCFurnitureData(wallId, spaceId) is not { RoomObjInfo: { } info })
        {
            YLog.Error("no photo wall " + wallId);
            return;
        }
        NativeManager.SendNativeService(Router, OpenPage, new { routePath = OpenPhotoWall, @params = new { space_id = spaceId, wall_id = wallId, user_id = info.owner_userid } });
    }

    /// <summary>
    /// The picker allows what still fits, at most nine: with 10 of 30 photos hung it offers 9, with
    /// 25 of 30 it offers 5.
    /// </summary>
    public void OpenNativePhotoUploadPanel(string spaceId, string wallId, int currentTotalCount, int maxTotalCount)
    {
        var call = NativeManager.SendNativeService(Router, OpenPage, new
        {
            routePath = UploadPhoto,
            @params = new { space_id = spaceId, maxAllSelectCount = Math.Min(PerPick, maxTotalCount - currentTotalCount), ratio = 1.0, currentTotalCount, maxTotalCount },
        });
        if (call != null)
            call.completed += () =>
            {
                // An invalid call or an empty answer ends here and nothing is uploaded. Models
                // without a composited path are left out.
                if (call.IsValid && call.Result is JObject { HasValues: true } answer)
                    UploadPhotoImage([.. (answer["imageModels"] as JArray ?? []).Select(p => (string)p["compositedImagePath"]).Where(p => !string.IsNullOrEmpty(p))], spaceId, wallId);
            };
    }

    /// <summary>They show at once. One that can't be sent is taken down again; the others hang in the order in which they were picked.</summary>
    public void UploadPhotoImage(List<string> paths, string spaceId, string wallId)
    {
        // Needed beyond tidiness: with no paths the CDN step would never count down to zero and so
        // never call back.
        if (paths is not { Count: > 0 })
            return;
        // Listeners know these pictures by their local paths, so TakeDown must later name them by
        // the same paths, not by addresses.
        Messenger.Broadcast(MsgType.UpdatePhotoWallImageListWithLocalPathWhenPreUse, spaceId, wallId, paths);
        UploadPhotoWallImageToCDN(paths, (addresses, failed) =>
        {
            if (failed.Count > 0)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            // If two of three files were sent, a good save takes down the third alone, while a
            // refused save takes down all three. If none was sent the server isn't asked.
            if (addresses.Count == 0)
                TakeDown(failed);
            else
                UploadPhotoWallImageToServer(spaceId, wallId, addresses, isSaved => TakeDown(isSaved ? failed : paths));
        });

        // Also sent with an empty list after full success, so listeners must accept one.
        void TakeDown(List<string> gone) => Messenger.Broadcast(MsgType.DeletePhotoWallImageListWithWhenUploadFailed, spaceId, wallId, gone);
    }

    /// <param name="back">Gets the addresses in the order of the files, and the files that couldn't be sent.</param>
    static void UploadPhotoWallImageToCDN(List<string> paths, Action<List<string>, List<string>> back)
    {
        // Uploads may finish in any order, so each writes to the slot of its own file; that keeps
        // the picked order.
        var sent = new string[paths.Count];
        int open = paths.Count;
        for (int i = 0; i < paths.Count; i++)
        {
            // A copy for each turn: the callback would otherwise see the shared loop variable
            // after it has moved on.
            int at = i;
            // Null means no upload was started, so the file is counted here and its slot stays
            // null, which marks it as failed. Each file must be counted exactly once, or back is
            // called too early or not at all.
            if (KivHelper.UploadImageToCDN("userspace", paths[i], answer =>
            {
                sent[at] = answer.isSucces ? answer.url : null;
                Count();
            }) == null)
                Count();
        }

        void Count()
        {
            // The last one to finish reports for all. Slots [a, null, c] give the addresses a and
            // c, and the second path as failed.
            if (--open == 0)
                back([.. sent.Where(url => !string.IsNullOrEmpty(url))], [.. paths.Where((_, i) => string.IsNullOrEmpty(sent[i]))]);
        }
    }

    void UploadPhotoWallImageToServer(string spaceId, string wallId, List<string> addresses, Action<bool> back) => Post(
        UploadPhotoWallImage, new Dictionary<string, object> { ["space_id"] = spaceId, ["wall_id"] = wallId, ["image_path"] = addresses }, reply =>
        {
            if (!reply.Success)
                ShowError(reply.Async.Error);
            // Comes before the refresh, so failed pictures are taken down before listeners are
            // told to renew the list.
            back(reply.Success);
            if (reply.Success)
                Messenger.Broadcast(MsgType.PhotoWallImageListRefresh, spaceId, wallId);
            NotifyNativePhotoWallUploadState(reply.Success, spaceId);
        });

    static void NotifyNativePhotoWallUploadState(bool success, string spaceId) => NativeManager.SendNativeEvent(UploadPhotoWallImageState, new { success, spaceId });

    /// <summary>Calls back once it is known what hangs there.</summary>
    public void GetPhotoWallImageListFromServer(string spaceId, string wallId, string ownerId, Action<PhotoWallInfo> back) => visit.Fetch<PhotoWallInfo>(
        GetPhotoWallImageList, new { space_id = spaceId, wall_id = wallId, target_userid = ownerId ?? "" }, answer =>
        {
            if (answer.IsGood)
                back(answer.Value);
        });

    /// <summary>
    /// Handles what the phone app sends about a wall. Requests without a JSON object, or with an
    /// action not listed here, are ignored.
    /// </summary>
    void OnPhotoWall(Request request, Result result)
    {
        if (request.param as JObject is not { } param)
            return;
        string space = (string)param["space_id"], wall = (string)param["wall_id"];
        switch (request.action)
        {
            // Despite its name it brings the title in; nothing is asked for.
            case "GetPhotoWallName":
                Messenger.Broadcast(MsgType.PhotoWallTitleRefresh, space, wall, (string)param["title"]);
                break;
            // Likewise brings picked files, which take the same way as those from the upload
            // panel.
            case "GetPhotoWallUploadImageList":
                UploadPhotoImage([.. (param["image_list"] as JArray ?? []).Select(p => (string)p)], space, wall);
                break;
            case "RefreshPhotoWallImageList":
                Messenger.Broadcast(MsgType.PhotoWallImageListRefresh, space, wall);
                break;
        }
    }

    /// <summary>Only of one's own walls.</summary>
    public void NotifyPersonalHomePageWhenPhotoWallInfoChange(string spaceId, string wallId, bool isUsed)
    {
        string me = DataManager.GetMyUid();
        // Stops only for a wall found in the stored room with another owner. An empty id or a wall
        // that isn't found there passes.
        if (!string.IsNullOrEmpty(wallId) && Store.RoomInfo?.FindFurnitureInfo(wallId) is { } wall && wall.owner_userid != me)
            return;
        var info = new PostPhotoWallInfo { isUsedPhotoWall = isUsed, spaceId = spaceId, wallId = wallId };
        // Filled in only for a wall in use whose photos are loaded. With 7 photos, num is 7 and
        // image_list holds the first 3 addresses.
        if (isUsed && World.GetCPhotoWallData(wallId, spaceId)?.photoWallInfo is { image_list: { } photos } shown)
            (info.title, info.num, info.image_list) = (shown.title, photos.Count, [.. photos.Take(OnHomePage).Select(p => p.image_url)]);
        UpdatePhotoWall(info, me);
    }

    /// <summary>
    /// Replaces nulls with "" or an empty list, so the page gets a value for each key even when the
    /// wall was removed.
    /// </summary>
    void UpdatePhotoWall(PostPhotoWallInfo wall, string userId) => TellHost(UpdatePhotoWallAction, new Dictionary<string, object>
    {
        ["installed"] = wall.isUsedPhotoWall ? 1 : 0, ["title"] = wall.title ?? "", ["image_list"] = wall.image_list ?? [], ["num"] = wall.num,
        ["wall_id"] = wall.wallId ?? "", ["user_id"] = userId ?? "", ["space_id"] = wall.spaceId ?? "",
    });
}
