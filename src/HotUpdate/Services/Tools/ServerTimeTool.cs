using System;
using AppBoot.AppBootTasks;

/// <summary>The servers' clock: their time at the start and what has passed here since.</summary>
public static class ServerTimeTool
{
    static bool _isInitialized;
    static long _serverTimeStampSecond;
    static DateTime _updateTimeStamp;

    static ServerTimeTool() => TestReset.Register(static () => _isInitialized = false);

    static DateTime Now => TimeUtils.Clock.GetUtcNow().UtcDateTime;

    public static long GetServerTime()
    {
        Refresh();
        return (long)Math.Round(_serverTimeStampSecond + Elapsed.TotalSeconds);
    }

    public static long GetServerTimeMilliseconds()
    {
        Refresh();
        return (long)Math.Round(_serverTimeStampSecond * 1000 + Elapsed.TotalMilliseconds);
    }

    public static void UpdateTimeStamp(long milliseconds)
    {
        _serverTimeStampSecond = milliseconds / 1000;
        _updateTimeStamp = Now;
    }

    // A device clock that was set back must not turn the servers' back too.
    static TimeSpan Elapsed => Now is var now && now > _updateTimeStamp ? now - _updateTimeStamp : TimeSpan.Zero;

    static void Refresh()
    {
        if (!_isInitialized && GetServerTimeTask.ServerMilliTime != 0)
        {
            _serverTimeStampSecond = GetServerTimeTask.ServerMilliTime / 1000;
            _updateTimeStamp = GetServerTimeTask.ClientReceiveTime;
            _isInitialized = true;
        }
        else if (GetServerTimeTask.ServerMilliTime == 0)
        {
            _updateTimeStamp = Now;
            _serverTimeStampSecond = new DateTimeOffset(_updateTimeStamp).ToUnixTimeSeconds();
        }
    }
}
