/*
 * Builds the paths of the start-up's files under two roots: the S members lie in the packaged
 * folder, the P members in the persistent one. FirstInitializeState and GetBootConfigState copy
 * the version info from its S path to its P path, and read and save it only there. Each path is
 * put together when it is read, so it follows the folders that Runtime gives at that moment.
 */
using System.IO;
using Engine;

namespace AppBoot;

/// <summary>Where the start-up's files lie.</summary>
public static class AppResourceManifestsPathUtility
{
    public const string AssetsPackDirNameOfAndroid = "assetspack";
    public const string AssetsPackDirNameOfIos = "ios";
    public const string ManifestsDirName = "Manifests";
    public const string FileNameOfResourceVersionInfo = "ResourceVersionInfo.json";
    public const string PlatformNum = "1";
    public const string localBundlesFileName_main = "LocalBundleFile_Project.json";
    public const string localBundlesFileName_res = "LocalBundleFile_KivoroRes.json";

    static string bootLogPath;

    static AppResourceManifestsPathUtility() => framework.common.TestReset.Register(static () => bootLogPath = null);

    public static string AssetsPackSPath => Path.Combine(Runtime.PackagedFolder, AssetsPackDirNameOfAndroid);
    public static string PPath_ResourcesRoot => Path.Combine(Runtime.PersistentFolder, AssetsPackDirNameOfAndroid);
    public static string PPath_ResourceManifests => Path.Combine(Runtime.PersistentFolder, ManifestsDirName);
    /// <summary>
    /// The packaged side has no Manifests folder of its own: its manifests lie directly in
    /// assetspack, while the persistent side keeps them apart from PPath_ResourcesRoot.
    /// </summary>
    public static string SPath_ResourceManifests => AssetsPackSPath;
    public static string PPath_ResourceVersionInfo => Path.Combine(PPath_ResourceManifests, FileNameOfResourceVersionInfo);
    public static string SPath_ResourceVersionInfo => Path.Combine(SPath_ResourceManifests, FileNameOfResourceVersionInfo);
    public static string LocalBundlesFilePath_S_main => Path.Combine(SPath_ResourceManifests, localBundlesFileName_main);
    public static string LocalBundlesFilePath_S_res => Path.Combine(SPath_ResourceManifests, localBundlesFileName_res);
    public static string LocalBundlesFilePath_P_main => Path.Combine(PPath_ResourceManifests, localBundlesFileName_main);
    public static string LocalBundlesFilePath_P_res => Path.Combine(PPath_ResourceManifests, localBundlesFileName_res);
    public static string FullModelTagPath => Path.Combine(PPath_ResourcesRoot, "FullModelTag.json");

    public static string BootLogPath
    {
        // Setting null brings the default back. The default's folder isn't made here but in
        // FirstInitializeState.Prepare.
        get => bootLogPath ?? Path.Combine(PPath_ResourceManifests, "BootLog.txt");
        set => bootLogPath = value;
    }
}
