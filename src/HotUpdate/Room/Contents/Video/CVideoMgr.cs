/*
 * Uploads a video for a screen of the room in two steps: the file goes to the CDN, then its
 * address goes to the server as the screen's content. UploadingList holds the ids on their way in
 * this run, while path and start time are also written to the preferences, so that a later run can
 * offer the upload again. Both steps finish in End, which frees the id and broadcasts the outcome.
 * Panels learn of it through these messages and VideoIsLoading.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>Videos on their way to the server. They go on when their panel is closed; one that the program's end cut off is remembered.</summary>
public class CVideoMgr(string uid) : RoomBaseComponent(uid)
{
    public enum UploadState { None, Interrupted, Expired }

    /// <summary>In seconds; afterwards it isn't offered again.</summary>
    const long Remembered = 900;

    /// <summary>The <see cref="ContentUpdateRequsetParams.type"/> of a video's address.</summary>
    const string Video = "1";

    static readonly HashSet<string> UploadingList = [];

    static CVideoMgr() => TestReset.Register(UploadingList.Clear);

    static string GetPathCatchKey(string id) => "RoomVideoPanel" + id + "_path";
    static string GetUploadTimeCatchKey(string id) => "RoomVideoPanel" + id + "_time";

    /// <summary>
    /// The time stamp is in milliseconds; Remembered and the saved start count seconds.
    /// </summary>
    static long GetCurUniversalTime() => TimeUtils.GetUtcTimeStamp() / 1000;

    public static bool VideoIsLoading(string objectId) => UploadingList.Contains(objectId);

    /// <summary>
    /// An upload begun at 1000 is Interrupted until 1899 and Expired from 1900 on. Without a path
    /// or a readable time, or while it is still running, the state is None.
    /// </summary>
    public static (UploadState State, string Path) GetCurFurnitureUploadState(string objectId)
    {
        string path = SharePreference.GetString(GetPathCatchKey(objectId));
        long began = long.TryParse(SharePreference.GetString(GetUploadTimeCatchKey(objectId)), out long time) ? time : 0;
        return path == "" || began == 0 || UploadingList.Contains(objectId) ? (UploadState.None, "")
            : (GetCurUniversalTime() - began < Remembered ? UploadState.Interrupted : UploadState.Expired, path);
    }

    public static void ClearUploadCatchData(string objectId)
    {
        SharePreference.SaveString(GetPathCatchKey(objectId), "");
        SharePreference.SaveString(GetUploadTimeCatchKey(objectId), "");
    }

    public static void SendNativeService_UploadVideo(CVideoView view, string path)
    {
        // Read now, because the upload may outlast the view.
        var (space, id, type) = (view.SpaceId, view.BussinessId, (FunctionType)view.Conf.functionType);
        if (!UploadingList.Add(id))
            return;
        // Saved before the upload starts, so that it is remembered even if the program ends right
        // after.
        SharePreference.SaveString(GetPathCatchKey(id), path);
        SharePreference.SaveString(GetUploadTimeCatchKey(id), GetCurUniversalTime().ToString());
        // Null means that no upload was started; without End the id would stay in the list and
        // block further tries.
        if (KivHelper.UploadVideoToCDN("userspace", path, (isSent, address, _) =>
        {
            // An upload without an address counts as failed, since there would be nothing to save.
            isSent &= !string.IsNullOrEmpty(address);
            BusinessTrackHelper.PicUpload(new BusinessTrackHelper.Builder().SetPage("PageSpaceVideoEdit").SetActionID(isSent ? "1" : "0"));
            if (isSent)
                Save(space, id, type, address);
            else
                End(id, false);
        }) == null)
            End(id, false);
    }

    /// <summary>Tells the server anew what a screen shows.</summary>
    public static void UploadVideo(CVideoView view) => Save(view.SpaceId, view.BussinessId, (FunctionType)view.Conf.functionType, view.videoUrl);

    public static void ResetTheTV(CVideoView view, bool isBlack) => view.Reset(isBlack);

    /// <summary>A copy that stands on its head.</summary>
    public static Texture2D InverseTex(Texture2D picture)
    {
        // Turns the order of the rows only: A, B, C become C, B, A, each still running from left
        // to right. That makes a mirror image, not a half turn.
        var (rows, turned) = (picture.ReadPixels().Chunk(picture.Width), new Texture2D(picture.Width, picture.Height, linear: true) { Name = picture.Name });
        turned.SetPixels([.. rows.Reverse().SelectMany(static row => row)]);
        turned.Apply();
        return turned;
    }

    static void Save(string space, string id, FunctionType type, string address) => NetManager.Instance.RoomNet.UpdatePropContent(new()
    {
        objectId = id, objectType = type, content = address, spaceId = space, scene_type = (int)DataManager.Instance.RoomDataModule.RoomType, type = Video, space_name = "",
    }).completedResult += saved =>
    {
        if (saved.Error == null)
        {
            // Carries the address alone, so that the screen knows its video at once; Ask then
            // fetches the rest.
            Messenger.Broadcast(MsgType.RoomPhotoBoardContentUpdateMessage, new RoomPropContentMsg { ObjectId = id, SpaceId = space, Content = address });
            // The server has a picture of it, too.
            RoomMgr.Instance.ECSRoomWorld?.GetCVideoView(id, space)?.Ask();
        }
        End(id, saved.Error == null);
    };

    static void End(string id, bool isDone)
    {
        // Must come before the broadcast, whose listeners ask VideoIsLoading.
        UploadingList.Remove(id);
        // After a failure path and time stay, so that the upload can be offered again.
        if (isDone)
            ClearUploadCatchData(id);
        else
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        Messenger.Broadcast(isDone ? MsgType.RoomVideoUploadSuccess : MsgType.RoomVideoUploadFailed);
    }
}
