/*
 * Keeps one download per game id, each a DownloaderModel that holds the running operation, its
 * listeners and the state saved to local storage. AddDownloader creates and begins an operation,
 * and Listen ties its callbacks to the model. Those callbacks and the timer in Watch lead to
 * OnDownloadUpdateStatus, which decides whether a change is worth saving and announcing to the
 * host. Init must run after a restart to take up what was stored as running or done.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Fetches what games need; goes on while the user is elsewhere and after a restart, and keeps the host informed.</summary>
public class DownloaderManager : Singleton<DownloaderManager>
{
    public const string DownloaderModelKey = "DownloaderModel";

    const string _gameDownloadNotificationAction = "GameDownloadNotification";
    const float WatchSeconds = 0.25f;
    /// <summary>
    /// Derive is only an argument that asks for the status to be worked out. The others are saved
    /// and sent to the host, so renumbering them would misread stored entries.
    /// </summary>
    const int Derive = -1, NotBegun = 0, Running = 1, Paused = 2, Done = 3, Failed = 4;

    readonly Dictionary<string, DownloaderModel> _downloaderOperation = [];

    class Notice
    {
        public string gameId;
        public int progress, status;
    }

    public void Init()
    {
        // Entries stored as not begun, paused or failed are not taken up here.
        foreach (var kept in Stored())
        {
            if (kept.Status == Running)
            {
                AddDownloader(kept.GameId, kept.AssetPathList, kept.UserData, true);
            }
            else if (kept.Status == Done)
            {
                // Created but not begun: if nothing is left to fetch, its TotalCount is 0 and
                // Process reads 1.
                kept.Operation = ResourcesMgr.CreateBundleDownloader(kept.AssetPathList);
                _downloaderOperation[kept.GameId] = kept;
            }
        }
    }

    /// <summary>A download of the same paths goes on; one of others, or one that failed, makes room.</summary>
    public void AddDownloader(string id, List<string> paths, string userData, bool isAutoDownload)
    {
        // The paths must match in order too. When the known download stays, the new userData and
        // isAutoDownload are ignored.
        if (TryGetDownloaderById(id, paths, out var known) && !HasFailed(known))
            return;
        DeleteDownloaderById(id);
        var model = new DownloaderModel { GameId = id, UserData = userData, AssetPathList = paths, Operation = ResourcesMgr.CreateBundleDownloader(paths) };
        _downloaderOperation[id] = model;
        // Without an operation there will be no callbacks, so the failure is saved and announced
        // right here. HasFailed counts a null operation as failed, which lets a later call try
        // again.
        if (model.Operation == null)
        {
            model.Status = Failed;
            UpdateDownloadStatusToStorage(model);
            Announce(model, 0);
            return;
        }
        Listen(model);
        // Paused ahead of Begin, so a download that isn't automatic waits for
        // ResumeDownloaderById.
        if (!isAutoDownload)
            model.Operation.Pause();
        model.Operation.Begin();
        UpdateDownloadStatusToStorage(model);
    }

    public bool TryGetDownloaderById(string id, List<string> paths, out DownloaderModel model) =>
        TryGetDownloaderById(id, out model) && paths != null && model.AssetPathList != null && paths.SequenceEqual(model.AssetPathList);

    public bool TryGetDownloaderById(string id, out DownloaderModel model) => _downloaderOperation.TryGetValue(id, out model);

    /// <summary>Files and bytes, all and done; whether all arrived; file and error; file and size.</summary>
    public void AddListenerById(
        string id, Action<int, int, long, long> progress, Action<bool> done, Action<string, string> error, Action<string, long> fileStart, string caller = "")
    {
        // Listeners belong to the model, so the download has to be added first; for an unknown id
        // nothing is registered. They outlast a resume after failure, but not a replacement by
        // AddDownloader, which makes a new model.
        if (!TryGetDownloaderById(id, out var model))
            return;
        model.OnProgress += progress;
        model.OnDone += done;
        model.OnError += error;
        model.OnFileStart += fileStart;
    }

    public void RemoveListenerById(
        string id, Action<int, int, long, long> progress, Action<bool> done, Action<string, string> error, Action<string, long> fileStart)
    {
        if (!TryGetDownloaderById(id, out var model))
            return;
        model.OnProgress -= progress;
        model.OnDone -= done;
        model.OnError -= error;
        model.OnFileStart -= fileStart;
    }

    public float GetProgressById(string id) => TryGetDownloaderById(id, out var model) ? model.Process : 0;

    /// <summary>
    /// An unknown id has progress 0 and so isn't finished.
    /// </summary>
    public bool GetIsFinishById(string id) => GetProgressById(id) >= 1;

    public void PauseDownloaderById(string id)
    {
        if (!TryGetDownloaderById(id, out var model) || model.Operation is not { IsDone: false } download)
            return;
        if (!download.IsPaused)
            download.Pause();
        // Paused is passed explicitly because Derive would report an unfinished download as
        // running.
        OnDownloadUpdateStatus(model, Paused);
    }

    /// <summary>One that failed begins anew.</summary>
    public void ResumeDownloaderById(string id)
    {
        if (!TryGetDownloaderById(id, out var model))
            return;
        if (HasFailed(model))
        {
            Drop(model);
            // Progress counts from the start again; with the old percent kept, the new download
            // would report nothing until it had passed it.
            model.LastPercent = 0;
            model.Operation = ResourcesMgr.CreateBundleDownloader(model.AssetPathList);
        }
        if (model.Operation is not { } download)
            return;
        // A finished download only repeats its result to the listeners.
        if (download.IsDone)
            model.OnDone?.Invoke(download.Succeeded);
        else if (download.IsPaused)
            download.Resume();
        // True for the one just recreated after a failure, and for one from Init that was never
        // begun.
        if (!download.IsBegun)
        {
            Listen(model);
            download.Begin();
        }
    }

    public bool DeleteDownloaderById(string id)
    {
        if (!_downloaderOperation.Remove(id, out var model))
            return false;
        Drop(model);
        return true;
    }

    /// <summary>
    /// The live dictionary, not a copy: changes made by the caller change the manager's own state.
    /// </summary>
    public Dictionary<string, DownloaderModel> GetAllDownloader() => _downloaderOperation;

    public void DeleteAllDownloader()
    {
        foreach (var model in _downloaderOperation.Values)
            Drop(model);
        _downloaderOperation.Clear();
    }

    static bool HasFailed(DownloaderModel model) => model.Operation is null or { IsDone: true, Succeeded: false };

    static void Drop(DownloaderModel model)
    {
        if (model.Operation is not { } download)
            return;
        // The callbacks go before Cancel, so nothing it may report reaches the model. Clearing
        // Operation afterwards also ends the Watch chain.
        download.Progressed = null;
        download.Finished = null;
        download.FileStarted = null;
        download.Cancel();
        model.Operation = null;
    }

    void Listen(DownloaderModel model)
    {
        var download = model.Operation;
        // The model's events are looked up at each call, so listeners added after Begin are heard
        // too.
        download.FileStarted = (name, size) => model.OnFileStart?.Invoke(name, size);
        download.Progressed = (files, filesDone, bytes, bytesDone) =>
        {
            OnDownloadUpdateStatus(model, Derive);
            model.OnProgress?.Invoke(files, filesDone, bytes, bytesDone);
        };
        download.Finished = succeeded =>
        {
            // Status is saved before the listeners run, so they find it up to date. After a
            // failure OnError comes first, then OnDone with false.
            OnDownloadUpdateStatus(model, Derive);
            if (!succeeded)
                model.OnError?.Invoke("", download.Error);
            model.OnDone?.Invoke(succeeded);
        };
        Watch(model, download);
    }

    // A large file tells nothing by itself until it is here.
    void Watch(DownloaderModel model, PackageDownloader download) => Timers.After(WatchSeconds, () =>
    {
        // Each pass schedules the next, so the chain ends when the download is done or the model
        // has moved on to another one or none.
        if (model.Operation != download || download.IsDone)
            return;
        // Derive knows no pause and would turn Paused back into Running.
        if (!download.IsPaused)
            OnDownloadUpdateStatus(model, Derive);
        Watch(model, download);
    }, unscaled: true);

    void OnDownloadUpdateStatus(DownloaderModel model, int status)
    {
        var download = model.Operation;
        if (status == Derive)
            status = !download.IsBegun ? NotBegun : !download.IsDone ? Running : download.Succeeded ? Done : Failed;
        float progress = status == Done ? 1 : download.Progress;
        int percent = (int)(progress * 100), last = model.LastPercent;
        // Only a risen whole percent gets through while running: 0.421 and 0.428 both give 42, so
        // the second is dropped. This keeps the timer from saving and announcing four times a
        // second.
        if (status == Running)
        {
            if (percent <= last)
                return;
            model.LastPercent = percent;
        }
        // At zero progress only a failure is saved and announced; a pause before the first byte is
        // not.
        if (progress <= 0 && status != Failed)
            return;
        model.Status = status;
        // A jump from 0 straight to 100 is taken as files already present, and the host isn't
        // told. Finishing with LastPercent at 40 gives a difference of 60 and is announced.
        model.IsCacheLocal = Math.Abs(percent - last) == 100;
        UpdateDownloadStatusToStorage(model);
        if (!model.IsCacheLocal)
            Announce(model, percent);
    }

    static void Announce(DownloaderModel model, int percent) => NativeManager.SendNativeEvent(
        _gameDownloadNotificationAction, new Notice { gameId = model.GameId, progress = percent, status = model.Status });

    static List<DownloaderModel> Stored() => LocalStorage.GetObject<List<DownloaderModel>>(DownloaderModelKey) ?? [];

    static void UpdateDownloadStatusToStorage(DownloaderModel model)
    {
        var all = Stored();
        // One entry per game id: a known one is replaced in place, and the whole list is written
        // back each time.
        int at = all.FindIndex(kept => kept.GameId == model.GameId);
        if (at < 0)
            all.Add(model);
        else
            all[at] = model;
        SharePreference.SaveString(DownloaderModelKey, Json.WriteBrief(all));
    }
}
