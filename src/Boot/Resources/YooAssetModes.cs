/*
 * Holds one class for each way to initialise a package. YooAssetLauncher picks a class, passes its
 * settings struct as an object and gets success and a message through the callback. YooHostMode
 * goes furthest: it initialises, settles on a version, updates the manifest and downloads the
 * preload files. While doing so it gives the package GameQueryServices.Query, which looks up files
 * shipped with the app in an index that StreamingAssetsHelper reads once.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Engine;
using Newtonsoft.Json;

namespace framework.resourcemgr;

public struct HostModeData
{
    public string PackageName;
    public string HostServerIp;
    /// <summary>
    /// When empty, YooHostMode asks the server for the version.
    /// </summary>
    public string AppVersion;
    /// <summary>
    /// False limits the download to the preload tag; the launcher leaves it so.
    /// </summary>
    public bool LoadAllBundle;
}

public struct OffineModeData
{
    public string PackageName;
}

public struct SimulateModeData
{
    public string PackageName;
    public string BuildPipeline;
}

/// <summary>How one package is initialised.</summary>
public abstract class AbsYooAssetMode
{
    /// <summary>Bytes that the packer puts before a bundle's contents.</summary>
    const int Offset = 32;

    /// <summary>
    /// Each override casts args to its own struct, and another type throws InvalidCastException. An
    /// override has to call the callback on every path that doesn't throw, as the launcher waits
    /// for it; this base version doesn't call it.
    /// </summary>
    public virtual Task TaskExcute(object args, Action<bool, string> callback) => Task.CompletedTask;

    /// <summary>
    /// The returned function ignores the bundle's name and gives 32 for each, so a packer that
    /// writes a prefix of another length needs the constant changed with it.
    /// </summary>
    public virtual Func<string, int> GetDecryptionServices() => static _ => Offset;

    protected static string PackagedFolder => Path.Combine(Runtime.PackagedFolder, "packages");

    protected static void Mark(string key) => AssetSystem.Mark?.Invoke(key, "");
}

/// <summary>Cache on the device, the rest from the package server.</summary>
public class YooHostMode : AbsYooAssetMode
{
    const string PRELOAD_TAG = "preload";
    const int TimeOut = 10;

    /// <summary>
    /// Kept for UpdaeManifest, which reads LoadAllBundle from it. One object therefore serves one
    /// package at a time; the launcher makes a new one for each call.
    /// </summary>
    HostModeData m_HostData;

    public override async Task TaskExcute(object args, Action<bool, string> callback)
    {
        m_HostData = (HostModeData)args;
        // A repeated attempt starts with a fresh package, unlike YooOffineMode, which reuses an
        // existing one.
        AssetSystem.Destroy(m_HostData.PackageName);
        var package = AssetSystem.Create(m_HostData.PackageName);
        Mark("[YooHostMode] package.InitializeAsync begin. " + m_HostData.AppVersion);
        var begun = await package.Initialize(new PackageParameters
        {
            RemoteFolder = m_HostData.HostServerIp,
            PackagedFolder = PackagedFolder,
            IsPackaged = new GameQueryServices().Query,
            BundleOffset = GetDecryptionServices(),
        });
        Mark("[YooHostMode] package.InitializeAsync end");
        if (!begun.Succeeded)
        {
            callback(false, "YooHostMode Init Fail :" + begun.Error);
            return;
        }
        // A known version saves the request to the server.
        if (!string.IsNullOrEmpty(m_HostData.AppVersion))
        {
            await UpdaeManifest(package, m_HostData.AppVersion, callback);
            return;
        }
        var asked = package.RequestVersion(TimeOut);
        await asked;
        if (asked.Succeeded)
        {
            await UpdaeManifest(package, asked.Version, callback);
            return;
        }
        // The server gave no answer, so the version the package already has must do. With an empty
        // one there is nothing to start with.
        if (package.Version == "")
        {
            callback(false, "Please check the local network，There is new game content that needs to be updated！");
            return;
        }
        // Only two retries, so a start without a network comes to an end. The version at hand is
        // enough to go on, so success is reported whatever this download brings.
        await package.CreateDownloader([PRELOAD_TAG], concurrency: 20, retries: 2, timeout: TimeOut);
        callback(true, "");
    }

    public async Task UpdaeManifest(AssetPackage package, string version, Action<bool, string> callback)
    {
        try
        {
            Mark("[YooHostMode] package.UpdatePackageManifestAsync begin.");
            var updated = await package.UpdateManifest(version, true, TimeOut);
            Mark("[YooHostMode] package.UpdatePackageManifestAsync end.");
            if (!updated.Succeeded)
            {
                callback(false, "YooHostMode UpdateManifast " + version + " Fail : " + updated.Error);
                return;
            }
            // Here the new files are needed, so the downloader may retry up to int.MaxValue times
            // instead of giving up early. A null tag list sets no limit by tag.
            var downloader = package.CreateDownloader(m_HostData.LoadAllBundle ? null : [PRELOAD_TAG], concurrency: 20, retries: int.MaxValue, timeout: TimeOut);
            Mark($"[YooHostMode] downLoader begin. {downloader.TotalCount} {downloader.TotalBytes}");
            await downloader;
            Mark("[YooHostMode] downLoader end.");
            // The failure text is passed on success as well; it has a meaning only when the first
            // argument is false.
            callback(downloader.Succeeded, "downloader fail : " + downloader.Error);
        }
        catch (Exception e)
        {
            // An exception becomes an answer, so the launcher's task still ends.
            callback(false, $"YooHostMode UpdateManifast {version}  Fail :  {e}");
        }
    }
}

/// <summary>Only what came with the program.</summary>
public class YooOffineMode : AbsYooAssetMode
{
    public override async Task TaskExcute(object args, Action<bool, string> callback)
    {
        string name = ((OffineModeData)args).PackageName;
        // Reuses the package if an earlier call has created it.
        var package = AssetSystem.TryGet(name) ?? AssetSystem.Create(name);
        var begun = await package.Initialize(new PackageParameters { PackagedFolder = PackagedFolder, BundleOffset = GetDecryptionServices() });
        callback(begun.Succeeded, begun.Error);
    }
}

/// <summary>A simulated build is the packaged one.</summary>
public class YooEditorSimulateMode : AbsYooAssetMode
{
    /// <summary>
    /// YooOffineMode casts to its own struct, so the name is wrapped again; BuildPipeline plays no
    /// part.
    /// </summary>
    public override Task TaskExcute(object args, Action<bool, string> callback) =>
        new YooOffineMode().TaskExcute(new OffineModeData { PackageName = ((SimulateModeData)args).PackageName }, callback);
}

/// <summary>The list of files packed with the app.</summary>
public class BuildinFileManifest
{
    public class Element
    {
        public string PackageName;
        public string FileName;
        public string FileCRC32;
    }

    public List<Element> BuildinFiles = [];
}

public class GameQueryServices
{
    public static bool CompareFileCRC = true;

    /// <summary>
    /// A file counts as packed only if its name is listed and, while CompareFileCRC is true, its
    /// checksum is the same. The texts are compared exactly, so "0A" and "0a" differ. A file
    /// changed since the app was built therefore counts as not packed.
    /// </summary>
    public bool Query(string packageName, string fileName, string fileCRC) =>
        StreamingAssetsHelper.Find(packageName, fileName) is { } element && (!CompareFileCRC || element.FileCRC32 == fileCRC);
}

public static class StreamingAssetsHelper
{
    /// <summary>
    /// By package name, then file name. Null until the first Find and then kept, even when empty,
    /// so the list is read once.
    /// </summary>
    static Dictionary<string, Dictionary<string, BuildinFileManifest.Element>> index;

    public static BuildinFileManifest.Element Find(string package, string file)
    {
        index ??= Read();
        return index.TryGetValue(package, out var files) && files.TryGetValue(file, out var element) ? element : null;
    }

    static Dictionary<string, Dictionary<string, BuildinFileManifest.Element>> Read()
    {
        var read = new Dictionary<string, Dictionary<string, BuildinFileManifest.Element>>();
        string path = Path.Combine(Runtime.PackagedFolder, "BuildinFileManifest.bytes");
        // Without the list, no file counts as packed.
        if (!File.Exists(path))
            return read;
        foreach (var element in JsonConvert.DeserializeObject<BuildinFileManifest>(File.ReadAllText(path)).BuildinFiles)
        {
            if (!read.TryGetValue(element.PackageName, out var files))
                read[element.PackageName] = files = [];
            // If a file is listed twice for one package, the later entry wins.
            files[element.FileName] = element;
        }
        return read;
    }
}
