public enum YouTubeIfamePlayerStatus { none, start, playing, ended, pause, stop, buffering, error }

/// <summary>What the phone app's player says of itself.</summary>
public class MusicStatus
{
    public string musicId;
    public int status, errorCode;

    public YouTubeIfamePlayerStatus GetStatus() => (YouTubeIfamePlayerStatus)status;
}

/// <summary>Where the phone app shows what plays, in pixels of the window.</summary>
public class YouTubeVideoInfo
{
    public float Width, Top, Left;
}

public class VideoDetail
{
    public int IsShowVideo, ThemeType;

    public bool IsNeedShowVideo => IsShowVideo == 1;
}

/// <summary>Something that shall play, and for which thing.</summary>
public class VideoParams
{
    public string Page, BusinessId, MusicId;
    public VideoDetail VideoDetail;
}

public static class ContainerMusicConst
{
    /// <summary>Only to be heard.</summary>
    public static VideoDetail GetFarVideoDetail() => new() { ThemeType = 2 };

    /// <summary>Whoever is there also sees what plays.</summary>
    public static VideoDetail GetNearVideoDetail() => new() { IsShowVideo = 1, ThemeType = 2 };
}
