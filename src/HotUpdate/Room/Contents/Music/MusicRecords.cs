public enum YouTubeIfamePlayerStatus { none, start, playing, ended, pause, stop, buffering, error }

/// <summary>What the phone app's player says of itself.</summary>
public class MusicStatus
{
    public string musicId;
    public int status, errorCode;

    public YouTubeIfamePlayerStatus GetStatus() => (YouTubeIfamePlayerStatus)status;
}

/// <summary>How it looks. What was set last counts.</summary>
public class YouTubeVideoTheme
{
    int _themeType;

    public int ThemeType
    {
        get => _themeType;
        set
        {
            _themeType = value;
            ContainerMusicMgr.Instance.SetYouTubeVideoTheme(this);
        }
    }
}

/// <summary>Where the phone app shows what plays, in pixels of the window.</summary>
public class YouTubeVideoInfo : YouTubeVideoTheme
{
    public float Width = 100, Top = 200, Left = 100;
}

public class PlayInfo : YouTubeVideoInfo
{
    public int IsShowVideo;
}

public class PlayYoutubeVideoInfo : YouTubeVideoInfo
{
    public string MusicId;
    public int PlayMode = 2;
}

public class MusicEditParams
{
    public string previousPage = "";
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

    public static VideoDetail GetPreviewPanelVideoDetail() => new() { IsShowVideo = 1, ThemeType = 1 };
}
