/*
 * Posts log texts over HTTP to the first machine named in DebugIp; OnLogMessageReceived adds the
 * prefix and mOnLog decides whether to send.
 */
using Engine;

namespace AppBoot;

// Log texts to a developer's machine. Nothing installs it by itself.
public partial class AppBoot
{
    static string _logIp;

    public static void OnLogMessageReceived(string logString, string stackTrace, LogKind logType) =>
        mOnLog(logString.StartsWith("msg__") ? logString : "msg__ MyError:" + logString, stackTrace, logType);

    public static void mOnLog(string msg, string trace, LogKind type)
    {
        if (APIEnvironmentUtility.IsOnlineEnvironment() || string.IsNullOrEmpty(Boot.HotUpdate.DebugIp))
            return;
        // "a:1|b:2" gives "a". Kept after the first use, so a later change of DebugIp has no
        // effect on the target.
        _logIp ??= Boot.HotUpdate.DebugIp.Split('|')[0].Split(':')[0];
        WebRequest.Post($"http://{_logIp}:8888/", $"Message:{msg} Trace:{trace} Type:{type}", "application/x-www-form-urlencoded");
    }
}
