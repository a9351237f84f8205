using System;

/// <summary>What the parts of a duration are followed by.</summary>
public class TimeFlag(string split = " ", string day = "Day", string hour = "h", string min = "m", string sec = "s")
{
    public string Split = split, Day = day, Hour = hour, Min = min, Sec = sec;
    public bool HideSec, HideMin;
}

public static class TimerUtility
{
    /// <summary>On the user's clock; from milliseconds of Unix time.</summary>
    public static DateTime GetDateTime(long milliseconds) =>
        TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(milliseconds), Engine.Time.Clock.LocalTimeZone).DateTime;

    /// <summary>Days and hours only when there are any; minutes and seconds unless they are hidden. Without a flag only the digits.</summary>
    public static string SecondsToTime(int sec, TimeFlag flag = null)
    {
        int minutes = sec / 60, hours = minutes / 60, days = hours / 24;
        return string.Join(flag?.Split ?? "",
            days < 1 ? "" : days + flag?.Day,
            hours % 24 < 1 ? "" : hours % 24 + flag?.Hour,
            flag?.HideMin == true ? "" : minutes % 60 + flag?.Min,
            flag?.HideSec == true ? "" : sec % 60 + flag?.Sec);
    }

    /// <summary>How long so many fixed steps take.</summary>
    public static string FrameToTime(int frame) => frame < 0 ? "00:00" : SecondsToTime((int)(Engine.Time.FixedDelta * frame));

    public static string FrameToTime(int currentFrame, int totalFrames) => $"{FrameToTime(currentFrame)} / {FrameToTime(totalFrames)}";
}
