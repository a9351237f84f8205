/*
 * Compares the configured app version and the native version with those saved at an earlier start.
 * If either differs, it copies the packaged ResourceVersionInfo.json to the persistent folder,
 * reads it as a test and saves both versions. GetBootConfigState follows in every case, also after
 * a failure.
 */
using System.Collections;
using System.IO;
using Engine;

namespace AppBoot.AppBootStateMachine;

/// <summary>After an update of the program, the packaged addresses take the place of the saved ones.</summary>
public class FirstInitializeState(AppBootStateMachine machine) : AppBootStrapStateBase(machine)
{
    const string VersionKey = "versionKey", Key_NativeVersion = "NativeVersionCache";

    public override void Enter(params object[] args)
    {
        AppBoot.Instance.Stopwatch_MarkSub("FirstInitializeState Enter");
        Run(Prepare(), () => _stateMachine.Enter(AppBootStateMachine.StateType.GetBootConfigState));
    }

    IEnumerator Prepare()
    {
        AppBoot.Instance.Stopwatch_Mark("FirstInitializeState begin copy");
        // Comes before the early exit, so the folder is there for later states even when nothing
        // is copied.
        Directory.CreateDirectory(AppResourceManifestsPathUtility.PPath_ResourceManifests);
        string appVersion = AppBoot.Instance.ApkConf.AppVersion;
        string nativeVersion = GetNativeVersion(), cached = GetNativeVersionCache();
        _stateMachine.Log($"nativeVersion:{nativeVersion}. nativeVersion_cached:{cached}.");
        // On a first start the saved values are the defaults "0.0.0" and "None", so an app version
        // of "1.0.0" differs and the copy is made.
        if (appVersion == GetCachedAppVersion() && nativeVersion == cached)
            yield break;
        yield return CopyRequestResult();
        string text = File.ReadAllText(AppResourceManifestsPathUtility.PPath_ResourceVersionInfo);
        AppBoot.Instance.Stopwatch_MarkSub("RequestResult.json copy finish");
        // The result isn't kept. If reading throws, the coroutine ends before the versions below
        // are saved, and the next start finds them different and copies again.
        Json.Read<HotUpdateUrl>(text);
        AppBoot.Instance.Stopwatch_MarkSub("RequestResult.json Deserialize finish. result is " + text);
        CacheAppVersion(appVersion);
        SetNativeVersionCache(nativeVersion);
        AppBoot.Instance.Stopwatch_MarkSub("PlayerPrefs.SetString finish");
    }

    /// <summary>
    /// Static because GetBootConfigState uses it too, when the saved file is missing, can't be read
    /// or has to be reset.
    /// </summary>
    public static IEnumerator CopyRequestResult() => CommonUtility.CopyFromStreamingAssets(
        AppResourceManifestsPathUtility.SPath_ResourceVersionInfo,
        AppResourceManifestsPathUtility.PPath_ResourceVersionInfo);

    public IEnumerator CopyFromStreamingAssets(string source, string target) =>
        CommonUtility.CopyFromStreamingAssets(source, target, _stateMachine.Log);

    public static string GetCachedAppVersion() => SharePreference.GetString(VersionKey, "0.0.0");
    public static void CacheAppVersion(string version) => SharePreference.SaveString(VersionKey, version);
    public static string GetNativeVersion() => Runtime.Version;
    public static string GetNativeVersionCache() => SharePreference.GetString(Key_NativeVersion, "None");
    public static void SetNativeVersionCache(string version) => SharePreference.SaveString(Key_NativeVersion, version);
}
