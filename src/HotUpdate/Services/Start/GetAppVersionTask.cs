/*
 * Asks the host's account service for a record and keeps its app_version in CacheUtility, as text
 * and as a number. The task finishes at once when there is no call to wait for, otherwise when the
 * call completes.
 */
using KivoroFramework.Task;

/// <summary>Learns the host's version.</summary>
public class GetAppVersionTask : BaseTask
{
    public override void OnStart()
    {
        var call = NativeManager.SendNativeService(NativeServiceUtil.NativeAccountService, "getPrivacyPermissionList");
        if (call == null)
        {
            Finish();
            return;
        }
        call.completed += () =>
        {
            // Finish has to run even when the answer can't be parsed, or the task would never end.
            try
            {
                if (Json.TextOf(call.Result) is { Length: > 0 } text)
                    Keep((string)Json.Parse(text).SelectToken("app_version"));
            }
            finally
            {
                Finish();
            }
        };
    }

    public override void OnStop() { }

    public override void Update() { }

    static void Keep(string version)
    {
        CacheUtility.AppVersion = CacheUtility.ConvertAppVersion(version);
        var parts = version?.Split('.') ?? [];
        CacheUtility.AppVersionNumber = VersionNumber.FromString(
            parts.Length >= 3 ? string.Join('.', parts[..3]) : AppBoot.AppBoot.Instance.ApkConf.AppVersion);
    }
}
