/*
 * Fetches a list of bundles with several workers at once, trying failed ones again and counting
 * files and bytes for progress. Begin starts Work once, and its workers share one queue, each
 * calling Fetch until the queue is empty. Transfers run on the thread pool, while the code around
 * them resumes in the context that began it, which is why the counters are atomic but the queue
 * and the flags have no lock. Pause, Resume and Cancel act through the shared fields resumed and
 * cancel.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Brings a package's files to this device. Not begun until <see cref="Begin"/>. Can be awaited.</summary>
public sealed class PackageDownloader
{
    /// <summary>
    /// With enough retries allowed, refusals on attempts 0 and 1 are tried again and one on attempt
    /// 2 ends the file.
    /// </summary>
    const int TriesAfterRefusal = 2;

    readonly List<(AssetPackage Package, int Bundle)> files;
    readonly int concurrency, retries;
    readonly double timeout;
    readonly CancellationTokenSource cancel = new();
    bool refused;
    TaskCompletionSource resumed;
    PackageOperation operation;
    long currentBytes;
    int currentCount;

    internal PackageDownloader(AssetPackage package, IEnumerable<int> bundles, int concurrency, int retries, double timeout)
    {
        files = [.. bundles.Select(b => (package, b))];
        // At least one worker, or a concurrency of 0 would finish at once with nothing fetched.
        this.concurrency = Math.Max(1, concurrency);
        this.retries = retries;
        this.timeout = timeout;
        TotalBytes = files.Sum(f => f.Package.Manifest.Bundles[f.Bundle].Size);
    }

    public int TotalCount => files.Count;
    public long TotalBytes { get; private set; }
    public int CurrentCount => Volatile.Read(ref currentCount);
    public long CurrentBytes => Interlocked.Read(ref currentBytes);
    /// <summary>
    /// With nothing to weigh, progress jumps from 0 to 1 at the end instead of dividing by zero.
    /// </summary>
    public float Progress => TotalBytes == 0 ? IsDone ? 1 : 0 : Math.Min(1, CurrentBytes / (float)TotalBytes);

    public bool IsBegun => operation != null;
    public bool IsDone => operation is { IsDone: true };
    public bool Succeeded => operation is { Succeeded: true };
    public bool IsPaused => resumed != null;
    public string Error => operation?.Error ?? "";

    /// <summary>Total files, finished files, total bytes, finished bytes; on the main thread after each file.</summary>
    public Action<int, int, long, long> Progressed;

    /// <summary>Name and size, as each file begins; on the main thread.</summary>
    public Action<string, long> FileStarted;

    /// <summary>Whether all arrived.</summary>
    public Action<bool> Finished;

    /// <summary>Takes over another's files; both unbegun.</summary>
    public void Merge(PackageDownloader other)
    {
        // The queue is copied from the list when work begins, so files added later would be
        // counted but never fetched.
        if (IsBegun || other.IsBegun)
            throw new InvalidOperationException("a running download can't be merged");
        files.AddRange(other.files);
        TotalBytes += other.TotalBytes;
    }

    public PackageOperation Begin() => operation ??= Start();

    PackageOperation Start()
    {
        var started = PackageOperation.Run(Work);
        Tell(started);
        return started;
    }

    async void Tell(PackageOperation started)
    {
        await started;
        Finished?.Invoke(started.Succeeded);
    }

    /// <summary>
    /// Asynchronous continuations keep Resume from running the waiting workers inside its own call.
    /// </summary>
    public void Pause() => resumed ??= new(TaskCreationOptions.RunContinuationsAsynchronously);

    public void Resume()
    {
        var waiting = resumed;
        resumed = null;
        waiting?.TrySetResult();
    }

    public void Cancel()
    {
        cancel.Cancel();
        // Paused workers must wake to notice that they are cancelled.
        Resume();
    }

    async Task Work()
    {
        var queue = new Queue<(AssetPackage, int)>(files);
        async Task Worker()
        {
            while (queue.TryDequeue(out var next))
                await Fetch(next.Item1, next.Item2);
        }
        // A worker whose file fails stops, but the others go on emptying the queue, and the
        // failure shows once all have ended.
        await Task.WhenAll(Enumerable.Range(0, Math.Min(concurrency, files.Count)).Select(_ => Worker()));
    }

    async Task Fetch(AssetPackage package, int bundle)
    {
        for (int attempt = 0; ; attempt++)
        {
            // Looked at before each attempt, so a pause holds back the next one and lets a running
            // transfer finish.
            if (resumed is { } pause)
                await pause.Task;
            cancel.Token.ThrowIfCancellationRequested();
            if (attempt == 0)
                FileStarted?.Invoke(package.Manifest.Bundles[bundle].FileName, package.Manifest.Bundles[bundle].Size);
            long arrived = 0;
            try
            {
                await Task.Run(() => package.FetchBundle(bundle, timeout, count =>
                {
                    arrived += count;
                    Interlocked.Add(ref currentBytes, count);
                }, cancel.Token));
                Interlocked.Increment(ref currentCount);
                Progressed?.Invoke(TotalCount, CurrentCount, TotalBytes, CurrentBytes);
                return;
            }
            catch (Exception e) when (attempt < retries && !cancel.IsCancellationRequested && !refused)
            {
                // Only silence deserves patience: what is missing or wrong at its source stays so.
                if (RemoteFolder.IsRefusal(e) && attempt >= TriesAfterRefusal)
                {
                    // Shared by all workers: from now on the filter above lets any file's failure
                    // through without another try.
                    refused = true;
                    throw;
                }
                // Takes back what the broken attempt counted, since the next one starts from the
                // first byte: 3 of 10 MB arrived, then minus 3.
                Interlocked.Add(ref currentBytes, -arrived);
                Log.Debug($"download, attempt {attempt + 1}: {e.Message}");
                // Waits 200, 400, 800, 1600, 3200, then 5000 ms; capping the shift keeps it from
                // overflowing.
                await Task.Delay(Math.Min(5000, 200 << Math.Min(attempt, 5)));
            }
        }
    }

    public PackageOperation.Awaiter GetAwaiter() => Begin().GetAwaiter();
}
