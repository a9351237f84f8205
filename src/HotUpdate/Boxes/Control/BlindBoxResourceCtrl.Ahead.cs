/*
 * Loads templates and clothes before a screen needs them. ReadAhead starts all templates together
 * and waits for them, while PreloadAvatar queues the bundles that aren't on the device and
 * downloads them singly. The running download stays at the head of the queue until it finishes;
 * there Running finds it for pausing and resuming, and OnPreDownloadOverCallback removes it and
 * launches the next.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Task = System.Threading.Tasks.Task;

// What is fetched before anybody waits for it.
public partial class BlindBoxResourceCtrl
{
    const int Tries = 5;

    readonly Queue<PackageDownloader> predownloadQueue = new();

    /// <summary>Reads the templates beside the frames, so that <see cref="LoadResource"/> finds them there.</summary>
    public async Task ReadAhead(CancellationToken token)
    {
        var paths = Scenes.Concat(Parts).Concat(Model.GetListSeries().SelectMany(s => new[] { s.Asset, s.AssetBg }).Select(id => AssetUtility.LoadAssetItemResourcePath(id)))
            .Concat(Model.APIGameResourcesConfigData.GameAssetInfos.Select(a => BlindBoxModel.PathOf(a.AssetPath, a.AssetId)));
        // ToList starts each load exactly once; a lazy sequence would start them again at every
        // pass.
        var handles = paths.Where(path => !string.IsNullOrEmpty(path)).Distinct().Select(path => ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(path)).ToList();
        // Pooled before the wait, so the handles are held even if the token cancels it. Cancelling
        // ends only the waiting, not the loads.
        handles.ForEach(ahwPool.Add);
        await Task.WhenAll(handles.ConvertAll(h => h.Awaitable)).WaitAsync(token);
    }

    /// <summary>Clothes that prizes consist of, one file after the other, for whoever tries them on.</summary>
    public void PreloadAvatar()
    {
        // Before the config has come the list is empty, and nothing is queued.
        foreach (var asset in (Model.APIGameResourcesConfigData?.BlindBoxGoods ?? []).Select(g => g.GoodsAsset).Where(a => a != null))
            foreach (string id in asset.GoodsAssetIds.Concat(asset.FreeAssetIds).Where(id => id != ""))
                PreLoadAssetByAssetId(id);
        Launch();
    }

    void PreLoadAssetByAssetId(string assetId)
    {
        string path = AssetUtility.LoadAssetItemResourcePath(assetId);
        if (ResourcesMgr.HasLocalCache(path))
            YLog.Debug($"HasLocalCache: {path}");
        else if (ResourcesMgr.CreateBundleDownloader(path, Tries) is { } downloader)
            predownloadQueue.Enqueue(downloader);
    }

    void Launch()
    {
        // IsBegun keeps a second PreloadAvatar from starting the running download again.
        if (!predownloadQueue.TryPeek(out var next) || next.IsBegun)
            return;
        next.Finished += OnPreDownloadOverCallback;
        next.Begin();
    }

    void OnPreDownloadOverCallback(bool isSucceed)
    {
        // A failed download is dropped like a finished one, so it doesn't hold up the rest.
        if (predownloadQueue.TryDequeue(out _))
            Launch();
    }

    PackageDownloader Running => predownloadQueue.TryPeek(out var first) && first.IsBegun && !first.IsDone ? first : null;

    void Stop() => Running?.Pause();

    public void CancelPreloadAvatar() => Stop();

    public void Resume() => Running?.Resume();

    void Clear()
    {
        // Pausing comes first, since Running can't find the download in an emptied queue.
        Stop();
        predownloadQueue.Clear();
    }
}
