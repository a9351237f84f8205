/*
 * Makes downloaders for asset bundles, chosen by path or by tag. A path belongs to ProPackage if
 * that contains it, and otherwise to ResPackage. The overload with a callback and PreDownload
 * start the download themselves; the others return a downloader on which the caller still has to
 * call Begin. For these lookups a missing package shows as null, false or NotFound and not as an
 * exception.
 */
using System;
using System.Collections.Generic;
using Engine;
using framework.common;

namespace framework.resourcemgr;

public partial class ResourcesMgr
{
    public enum DownloadResult { Success, NotFound, DownloadFailed }

    /// <summary>
    /// DownloadIndex is passed as the concurrency and FailedTryAgain as the number of retries.
    /// </summary>
    const int TimeOut = 10, FailedTryAgain = 5, DownloadIndex = 16;

    static AssetPackage HolderOf(string path) =>
        ProPackage?.Contains(path) == true ? ProPackage : ResPackage?.Contains(path) == true ? ResPackage : null;

    public static void CreateBundleDownloader(string path, Action<bool> callBack)
    {
        if (CreateBundleDownloader(path, FailedTryAgain) is not { } downloader)
        {
            callBack?.Invoke(false);
            return;
        }
        // Set before Begin, so that a download which ends at once is still reported.
        downloader.Finished = callBack;
        downloader.Begin();
    }

    public static PackageDownloader CreateBundleDownloader(string path, int failedTryAgain) =>
        HolderOf(path)?.CreateDownloader(paths: [path], concurrency: DownloadIndex, retries: failedTryAgain, timeout: TimeOut);

    /// <summary>
    /// Returns a downloader only when there is something to fetch. Otherwise the callback has run
    /// before the return: NotFound when no package holds the path, Success when TotalCount is 0.
    /// </summary>
    public static PackageDownloader PreDownload(string path, Action<DownloadResult> callback, int failedTryAgain)
    {
        var downloader = CreateBundleDownloader(path, failedTryAgain);
        if (downloader == null || downloader.TotalCount == 0)
        {
            callback?.Invoke(downloader == null ? DownloadResult.NotFound : DownloadResult.Success);
            return null;
        }
        downloader.Finished = succeeded => callback?.Invoke(succeeded ? DownloadResult.Success : DownloadResult.DownloadFailed);
        downloader.Begin();
        return downloader;
    }

    /// <summary>One downloader for all paths over both packages; null when no package holds any.</summary>
    public static PackageDownloader CreateBundleDownloader(List<string> paths)
    {
        List<string> main = [], resource = [];
        // A path that both packages hold goes to ProPackage alone, and one that neither holds is
        // left out without a message.
        foreach (var path in paths)
        {
            if (ProPackage?.Contains(path) == true)
                main.Add(path);
            else if (ResPackage?.Contains(path) == true)
                resource.Add(path);
        }
        var fromMain = main.Count == 0 ? null : ProPackage.CreateDownloader(paths: main, concurrency: DownloadIndex, retries: FailedTryAgain, timeout: TimeOut);
        // With only main paths this is their downloader, with no paths at all null. With both
        // kinds the main one is merged into the other, so the caller has a single one to start.
        if (resource.Count == 0)
            return fromMain;
        var downloader = ResPackage.CreateDownloader(paths: resource, concurrency: DownloadIndex, retries: FailedTryAgain, timeout: TimeOut);
        if (fromMain != null)
            downloader.Merge(fromMain);
        return downloader;
    }

    static AssetPackage PackageOf(E_YooAssetPackage type) => type switch
    {
        E_YooAssetPackage.ProPackage => ProPackage,
        E_YooAssetPackage.ResPackage => ResPackage,
        E_YooAssetPackage.HybridCLRPackage => AssetSystem.TryGet("HybridCLRPackage"),
        _ => null,
    };

    /// <summary>
    /// False means that the package is missing, not that nothing needs downloading. The retries are
    /// practically endless, so a lasting failure doesn't end the download by itself.
    /// </summary>
    public static bool DownloadForTags(string[] tags, E_YooAssetPackage type, out PackageDownloader downloader)
    {
        downloader = PackageOf(type)?.CreateDownloader(tags, concurrency: 20, retries: int.MaxValue, timeout: 60);
        return downloader != null;
    }

    /// <summary>
    /// A missing package gives 0 as well.
    /// </summary>
    public static long GetCacheDownloadSizeByTags(string[] tags, E_YooAssetPackage type) => PackageOf(type)?.CachedBytes(tags) ?? 0;

    /// <summary>Manifest of a version together with the files tagged "preload".</summary>
    public static PackageOperation DownloadResManifestAndBuiltinBundles(string version) =>
        ResPackage.PreDownload(version, ["preload"], 20, 60);

    /// <summary>
    /// Never null: a missing package, a missing version and an exception all give an empty text.
    /// </summary>
    public static string GetResPackageVersion()
    {
        try
        {
            return ResPackage?.Version ?? "";
        }
        catch (Exception e)
        {
            YLog.Error(e, "");
            return "";
        }
    }
}
