using System;
using System.Numerics;
using App.Common.Localization;

/// <summary>What picture to make of what a camera sees.</summary>
public class ImageRequest
{
    public int Width, Height;

    /// <summary>Pixels left around the content.</summary>
    public int PaddingTop, PaddingBottom;

    /// <summary>A PNG with alpha; others become a JPEG.</summary>
    public bool IsTransparent;

    public string SaveImgName, SaveFolderName;
    public int JpgQuality = 80;

    /// <summary>Only a transparent picture can be cut to its content.</summary>
    public bool isNeedCutting = true;

    public static ImageRequest ShowOff => Transparent(60, 73, $"ShowOff_{TimeUtility.GetTimeStamp()}.png");
    public static ImageRequest RoomDecorated => Transparent(1000, 1000, $"RoomDecoratedDone_{TimeUtility.GetTimeStamp()}.png");
    public static ImageRequest RoomSaveTemplate => new() { Width = 1000, Height = 1000, SaveImgName = "RoomSave.png" };
    public static ImageRequest POISpaceKiv => Transparent(670, 1000, "POIKiv.png", cut: false);
    public static ImageRequest POISpaceUpload => Transparent(1024, 1024, "POIUpload.png", cut: false);
    public static ImageRequest CreatePhotoUserStatus => Transparent(2000, 3000, "photo_user_status_share1.png");

    public static ImageRequest CreatePhotoUserStatusWithPadding
    {
        get
        {
            var request = Transparent(2000, 3000, "photo_user_status_share.png");
            request.PaddingBottom = 60;
            return request;
        }
    }

    public static ImageRequest CreateRoomShare(string nickName) => new() { Width = 971, Height = 1280, SaveImgName = GetRoomSharePngName(nickName) };

    public static ImageRequest CreateFloatingIcon(string nickName) => Transparent(600, 600, nickName, cut: false);

    public static ImageRequest CreateFloating(string photoId) => Transparent(1536, 2048, GetFloatingPath(photoId));

    public static ImageRequest CreateARTakePhotoRequest(int height) =>
        Transparent(Screen.Width, height, $"photo_ar_takephoto_{TimeUtility.GetTimeStamp()}.png");

    static ImageRequest Transparent(int width, int height, string name, bool cut = true) =>
        new() { Width = width, Height = height, IsTransparent = true, SaveImgName = name, isNeedCutting = cut };

    public static string GetFloatingPath(string photoId) => $"Floating_photo_{photoId}.png";

    public static string GetMedianPath(string photoId) => $"Median_Photo_{photoId}.png";

    public static string GetLetsKivSelectPath() => "LetsKivInfoPos.jpg";

    /// <summary>The same for the same name, in every run.</summary>
    public static string GetRoomSharePngName(string nickName)
    {
        string title = LanguageManager.Instance.GetStringForKey("global_mine_general_someoneskzone")
            .Replace("%s", string.IsNullOrEmpty(nickName) ? DataManager.GetMyName() : nickName);
        int hash = 17;
        foreach (char c in title)
            hash = unchecked(hash * 31 + c);
        return $"{hash}RoomShare.png";
    }
}

/// <summary>Where the picture lies.</summary>
public class ImageResponse
{
    public string LocalImagePath, ServerImagePath, RemoteUrl;
}

/// <summary>Where a camera made for one picture stands.</summary>
public class SnapshotCameraParam
{
    public Vector3 Position, Rotation, Scale = Vector3.One;
    public float OrthographicSize;
    public Transform CameraHangPoint;
}

/// <summary>A picture on white paper.</summary>
public class ImageRequestWhiteBg : ImageRequest
{
    /// <summary>Cuts the paper away rather than what is transparent.</summary>
    public bool IsCutOffWhiteBg = true;
}
