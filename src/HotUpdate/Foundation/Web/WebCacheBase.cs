/*
 * Hands out one shared WebResource per file name and downloads the file when it is missing or
 * outdated. GetWebResource checks the living resources, then the disk, and passes what must be
 * fetched to Queue, which starts Download in a free slot or lets the resource wait. Download
 * tries, stores and completes, then Release gives the slot to the next in line. A resource's
 * webRequest marks which download owns it: when it is replaced, the older download gives up
 * quietly. Watch aborts requests that stay silent.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;

/// <summary>Fetches files once and keeps them in a folder. Some downloads run at a time; the others wait by priority, then arrival.</summary>
public abstract partial class WebCacheBase
{
    /// <summary>Seconds between the attempts.</summary>
    static readonly float[] pauses = [0.25f, 0.5f, 1, 2, 4];

    const float WatchSeconds = 7, SilentSeconds = 10;

    readonly string cachePath;
    /// <summary>
    /// Held weakly, so a waiting resource that nobody else holds can be collected and is then not
    /// fetched. A running one is held by its slot.
    /// </summary>
    readonly Dictionary<string, WeakReference<WebResource>> m_resources = [];

    // A slot stays busy until it is released, also while its finished download tells its listeners.
    readonly List<Slot> _webDownloadSlot = [];
    int maxWebDownload;
    long currentQue = 1;
    float watched;

    protected WebCacheBase(string _cachePath, int maxDownload)
    {
        // Keys are built from this full path and Clear compares them with what GetFiles returns,
        // so both must be spelled alike.
        cachePath = Path.GetFullPath(_cachePath);
        AppEntry.RegisterUpdate(Watch);
        SetMaxDownload(maxDownload);
        Directory.CreateDirectory(cachePath);
    }

    sealed class Slot
    {
        public WebResource Resource;
    }

    protected abstract IWebCacheMeta NewMetaData();

    /// <summary>Called on a worker with what has arrived; the first reader gets the result.</summary>
    protected virtual object Prepare(byte[] data) => null;

    /// <summary>Forgets a stored file: the next load fetches it again.</summary>
    protected static void Drop(WebResource resource)
    {
        try
        {
            File.Delete(resource.diskFileName);
            // Losing either file is enough for a later load to miss. GetWebResource also checks
            // the disk for finished resources, so m_resources needs no change here.
            if (resource.metaData?.MetaFile is { } meta)
                File.Delete(meta);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            YLog.Warning($"{resource.diskFileName}: {e.Message}");
        }
    }

    /// <summary>The file of that name, stored or soon to be. A greater version than the stored one fetches it anew; a smaller priority goes first.</summary>
    public WebResource GetWebResource(string version, string url, string path, int piority)
    {
        if (string.IsNullOrEmpty(url))
        {
            YLog.Error("Empty url!!");
            // The caller gets an object instead of null, but it isn't entered in m_resources and
            // nothing is queued for it.
            return new WebResource();
        }
        if (string.IsNullOrEmpty(path))
            path = PictureNames.Of(url.Replace("file://", ""));
        // The query is cut off, so names that differ only behind "?" share one file.
        string key = Path.Combine(cachePath, path.Split('?')[0]);

        if (m_resources.TryGetValue(key, out var known) && known.TryGetTarget(out var resource))
        {
            // Queue sets resource.Version to the version being fetched, so a second request for it
            // isn't newer and starts nothing.
            bool newer = (resource.metaData ?? NewMetaData()).GreaterThan(version, resource.Version);
            if (resource.IsWaiting)
            {
                // Nothing has been sent yet, so changing the place in line, the version and the
                // url is enough: Download reads them when it starts.
                resource.Hasten(piority);
                if (newer)
                    (resource.Version, resource.Url) = (version, url);
                return resource;
            }
            if (newer)
            {
                // Makes IsOver true for a download still under way, so it ends without completing
                // the resource with old content.
                resource.webRequest = null;
                Queue(resource, url, version, piority);
            }
            // Still loading, or finished with its file in place: share it. After a failure or a
            // deleted file, the same object is cleared and loaded again, so its holders keep a
            // working handle.
            if (!resource.IsDone || resource.IsValid && File.Exists(key))
                return resource;
            resource.Clear();
        }
        else
        {
            resource = new WebResource();
            m_resources[key] = new(resource);
        }

        resource.diskFileName = key;
        resource.metaData = NewMetaData();
        string stored = resource.metaData.InitFromFile(key);
        // With "12" stored, asking for "13" downloads, while asking for "11" takes the stored 12.
        if (stored == null || resource.metaData.GreaterThan(version, stored))
            Queue(resource, url, version, piority);
        else
            resource.Version = stored;
        return resource;
    }

    /// <summary>More slots at once; fewer when the returned step says so.</summary>
    public TaskSystem.DoTask SetMaxDownload(int newMax)
    {
        maxWebDownload = newMax;
        while (_webDownloadSlot.Count < newMax)
            _webDownloadSlot.Add(new Slot());
        bool Shrink()
        {
            // Only free slots at the end can go. Shrinking from 4 to 2 while the last is busy
            // removes nothing yet, so the caller repeats the step until it returns true. It reads
            // the field, so a later limit applies to earlier steps too.
            while (_webDownloadSlot.Count > maxWebDownload && _webDownloadSlot[^1].Resource == null)
                _webDownloadSlot.RemoveAt(_webDownloadSlot.Count - 1);
            return _webDownloadSlot.Count <= maxWebDownload;
        }
        Shrink();
        return Shrink;
    }

    /// <summary>Deletes the files that nobody holds.</summary>
    public void Clear()
    {
        var kept = new HashSet<string>();
        foreach (var resource in LiveResources())
        {
            kept.Add(resource.diskFileName);
            // A null MetaFile does no harm, as no file found on disk equals it.
            kept.Add(resource.metaData?.MetaFile);
        }
        foreach (string file in Directory.GetFiles(cachePath))
            if (!kept.Contains(file))
                File.Delete(file);
    }

    public void ClearAll()
    {
        // Takes the files of living resources too; Store creates the folder again before it
        // writes.
        if (Directory.Exists(cachePath))
            Directory.Delete(cachePath, true);
    }

    void Queue(WebResource resource, string url, string version, int piority)
    {
        (resource.Url, resource.Version, resource.waitDownload) = (url, version, -1);
        // The rising number from currentQue settles the order between equal priorities.
        if (_webDownloadSlot.Find(s => s.Resource == null) is { } free)
            Download(free, resource);
        else
            resource.Wait(piority, ++currentQue);
    }

    async void Download(Slot slot, WebResource resource)
    {
        slot.Resource = resource;
        resource.waitDownload = -1;
        // Remembered so that a download from before a reset can tell that it no longer belongs to
        // the current run.
        int run = TestReset.Run;
        WebCacheFunctions.Downloading++;
        // Makes up to six requests: one at once and one after each of the five pauses, which add
        // up to 7.75 seconds.
        for (int attempt = 0; ; attempt++)
        {
            using var request = new WebRequest(resource.Url);
            resource.webRequest = request;
            resource.webRequestStartTime = Time.Now;
            await request;
            if (IsOver())
                break;
            if (await Store(resource, request))
            {
                // Asked again after every await, since GetWebResource may have replaced the
                // request meanwhile.
                if (IsOver())
                    break;
                // Cleared before Complete, so listeners find no request on the resource.
                resource.webRequest = null;
                resource.Complete();
                break;
            }
            if (IsOver())
                break;
            // What isn't there won't be there in a moment either.
            if (attempt == pauses.Length || request.StatusCode is 403 or 404 or 410)
            {
                resource.webRequest = null;
                YLog.Error($"save web file failed:{resource.Url} result:{request.Error}");
                resource.Complete();
                break;
            }
            var pause = new TaskCompletionSource();
            // Unscaled, so a slowed or paused game doesn't stretch the wait.
            Timers.After(pauses[attempt], pause.SetResult, unscaled: true);
            await pause.Task;
            if (IsOver())
                break;

            bool IsOver() => resource.webRequest != request || run != TestReset.Run;
        }
        // The reset sets Downloading to 0 itself; counting down here as well would falsify the new
        // run's number.
        if (run != TestReset.Run)
            return;
        WebCacheFunctions.Downloading--;
        Release(slot);
    }

    async Task<bool> Store(WebResource resource, WebRequest request)
    {
        // Network, Prepare and disk errors all end as false, which Download treats as one failed
        // attempt.
        try
        {
            if (request.Result != WebResult.Success)
                throw new IOException("Net error! url:" + resource.Url);
            // Copied before the worker starts, because GetWebResource can change the resource's
            // url and version while it writes.
            var (meta, url, path, version) = (resource.metaData, resource.Url, resource.diskFileName, resource.Version);
            return await Task.Run(() =>
            {
                // Runs before the write, so if it throws, nothing is stored.
                resource.prepared = Prepare(request.Bytes);
                // Somebody may have cleaned up meanwhile.
                Directory.CreateDirectory(Path.GetDirectoryName(path));
                return meta.InitFromData(url, path, version, request.Bytes);
            });
        }
        catch (Exception e)
        {
            YLog.Warning($"save web file failed:{e.Message} trace:{e.StackTrace}");
            return false;
        }
    }

    void Release(Slot slot)
    {
        slot.Resource = null;
        // A slot beyond the limit stays empty so that Shrink can remove it: with a limit of 2,
        // that is index 2 and up.
        if (_webDownloadSlot.IndexOf(slot) >= maxWebDownload)
            return;
        // The smallest waitDownload goes first. MinBy gives null when nobody waits.
        if (LiveResources().Where(r => r.IsWaiting).MinBy(r => r.waitDownload) is { } next)
            Download(slot, next);
        else
            WebCacheFunctions.LastDownload = Time.Local;
    }

    /// <summary>
    /// Also drops the entries of collected resources; a Dictionary allows Remove during its own
    /// enumeration. The result is a separate list, so callers may change m_resources while they go
    /// through it.
    /// </summary>
    List<WebResource> LiveResources()
    {
        var live = new List<WebResource>();
        foreach (var (key, reference) in m_resources)
        {
            if (reference.TryGetTarget(out var resource))
                live.Add(resource);
            else
                m_resources.Remove(key);
        }
        return live;
    }

    /// <summary>By a time that stands still while the program does: an answer may have come meanwhile.</summary>
    void Watch()
    {
        watched += Time.Delta;
        if (watched <= WatchSeconds)
            return;
        watched = 0;
        foreach (var slot in _webDownloadSlot)
        {
            // Looks only every 7 seconds, so a silent request is cut after 10 to about 17. One
            // that has received a byte is left alone.
            if (slot.Resource?.webRequest is not { IsDone: false, BytesReceived: 0 } request || Time.Now - slot.Resource.webRequestStartTime <= SilentSeconds)
                continue;
            YLog.Error("WebCache connect timeout url:" + slot.Resource.Url);
            // webRequest stays set, so once its await returns, Download takes this for a failed
            // attempt and not for a replaced one.
            request.Abort();
        }
    }
}
