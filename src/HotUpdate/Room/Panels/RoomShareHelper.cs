using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using App.Data.Models;

/// <summary>Invites friends into one's room with a picture of it and a link. Both can be fetched before they are needed.</summary>
public static class RoomShareHelper
{
    const string Copies = "RoomShare_";

    static bool isPicturing;
    static string of = "";

    /// <summary>Rooms that were pictured since the start; what lies there from before may look like another room.</summary>
    static readonly HashSet<string> pictured = [];

    static RoomShareHelper() => TestReset.Register(static () =>
    {
        (isPicturing, of, ShareLinkStr, ShareLocalImgStr) = (false, "", "", "");
        pictured.Clear();
    });

    public static string ShareLinkStr { get; private set; } = "";

    /// <summary>A file or an address.</summary>
    public static string ShareLocalImgStr { get; private set; } = "";

    static string SpaceId => DataManager.Instance.RoomDataModule.SpaceId;

    static string PictureOf => (DataManager.GetMyModel().audit_nickname is { Length: > 0 } name ? name : DataManager.GetMyName()) + SpaceId;

    static string Saved => SnapshotUtility.GetFilePath(SnapshotUtility.GetCommonSaveFolder(), ImageRequest.GetRoomSharePngName(PictureOf));

    public static void PrepareShareInAdvance()
    {
        ForgetOthers();
        if (ShareLinkStr == "")
            PrepareShareLink();
        PrepareLocalImgPath();
    }

    /// <summary>What belongs to another room or person must not go out with this one.</summary>
    static void ForgetOthers()
    {
        string now = DataManager.GetMyUid() + "/" + SpaceId;
        if (of != now)
            (of, ShareLinkStr, ShareLocalImgStr) = (now, "", "");
    }

    /// <summary>Nobody hears of a link that can't be had.</summary>
    public static void PrepareShareLink(Action<string> callback = null) => AskForLink(false, isThere =>
    {
        if (isThere)
            callback?.Invoke(ShareLinkStr);
    });

    public static Task<bool> PrepareShareLinkAsync()
    {
        var answered = new TaskCompletionSource<bool>();
        AskForLink(true, answered.SetResult);
        return answered.Task;
    }

    // Whoever wants to share it asks again, and isn't kept waiting.
    static void AskForLink(bool isAwaited, Action<bool> answer)
    {
        var (question, asked) = (new Lifetime(), of);
        NetManager.Instance.RoomNet.GetRoomSharingLink(question, SpaceId, (success, link) =>
        {
            question.End();
            if (success && asked == of)
                ShareLinkStr = link;
            answer(success);
        }, isAwaited: isAwaited);
    }

    /// <summary>The picture that was taken before, under a name of its own; a new one when there is none.</summary>
    public static void PrepareLocalImgPath()
    {
        try
        {
            if (Copy() is { } copy)
                ShareLocalImgStr = copy;
            else if (!isPicturing)
            {
                isPicturing = true;
                OpenShareTask(picture =>
                {
                    isPicturing = false;
                    ShareLocalImgStr = picture ?? ShareLocalImgStr;
                });
            }
        }
        catch (Exception e)
        {
            YLog.Error(e, "RoomShareHelper");
        }
    }

    /// <summary>Of this room, taken since the start; null without one.</summary>
    public static string CopyOfPicture()
    {
        try
        {
            return pictured.Contains(PictureOf) ? Copy() : null;
        }
        catch (Exception e)
        {
            YLog.Error(e, "RoomShareHelper");
            return null;
        }
    }

    static string Copy()
    {
        string saved = Saved;
        if (!File.Exists(saved))
            return null;
        string folder = Path.GetDirectoryName(saved), copy = Path.Combine(folder, $"{Copies}{TimeUtility.GetTimeStamp()}.png");
        Array.ForEach(Directory.GetFiles(folder, Copies + "*"), File.Delete);
        File.Copy(saved, copy);
        return copy;
    }

    /// <param name="back">Gets where the picture is; null when none could be taken.</param>
    public static void OpenShareTask(Action<string> back)
    {
        string of = PictureOf;
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.RoomShare, ImageRequest.CreateRoomShare(of), picture =>
        {
            bool isThere = !string.IsNullOrEmpty(picture?.ServerImagePath);
            if (isThere)
                pictured.Add(of);
            back(isThere ? picture.ServerImagePath : null);
        });
    }

    /// <summary>The room looks different now: the next picture is a new one.</summary>
    public static void ForgetPicture()
    {
        ShareLocalImgStr = "";
        File.Delete(Saved);
    }

    /// <summary>Opens the phone's page for sharing as soon as picture and link are there.</summary>
    public static async Task ShareImmediately(ShareEnum.PreviousPage previousPage)
    {
        ForgetOthers();
        if (ShareLocalImgStr == "")
            PrepareLocalImgPath();
        while (ShareLocalImgStr == "" && isPicturing)
            await Loop.NextFrame();
        if (ShareLinkStr == "")
            await PrepareShareLinkAsync();
        if (ShareLocalImgStr == "" || ShareLinkStr == "")
            UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        else
            ShareModule.SendMsgToNative(GlobalShareData.CreateRoomShare(
                ShareLocalImgStr, DataManager.GetMyUid(), DataManager.GetMyName(), ShareLinkStr, previousPage, false, "", ""));
    }
}
