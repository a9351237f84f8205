/*
 * Carries one asset from its file to a live object that handles and other assets share. Start
 * begins the reading on the thread pool and queues the provider; once AssetSystem sees IsReady,
 * Finish either plans another try or goes on to FinishNow, which creates the object. FinishNow can
 * also be called directly and then does the whole job within the call. Both ways close in End,
 * which sets Status, lets go of the needs after a failure and completes the waiting handles.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;

namespace Engine;

/// <summary>One loaded (or loading) asset of a package, shared by all its handles.</summary>
sealed class AssetProvider(AssetPackage package, AssetInfo info)
{
    /// <summary>Seconds until a file that couldn't be read is tried again.</summary>
    static readonly float[] pauses = [0.4f, 0.8f, 1.6f];

    readonly List<AssetHandle> waiting = [];
    /// <summary>
    /// Each entry stands for one count in that provider's Users, which Drop takes back.
    /// </summary>
    readonly List<AssetProvider> needs = [];
    readonly Dictionary<Type, EngineObject> views = [];
    /// <summary>
    /// Null before Start, during a pause between tries and after End.
    /// </summary>
    Task<object> prepared;
    EngineObject asset;
    bool creating;
    int failures;

    public AssetPackage Package => package;
    public string Path => info.Path;
    public AssetInfo Info => info;
    public LoadStatus Status { get; private set; }
    public string Error { get; private set; } = "";
    public uint Priority { get; private set; }
    public int Users { get; private set; }

    public void Retain() => Users++;

    /// <summary>
    /// Taking the handle off the list keeps a load that ends later from completing it.
    /// </summary>
    public void Release(AssetHandle handle)
    {
        waiting.Remove(handle);
        Users--;
    }

    public EngineObject Get(Type type)
    {
        if (Status != LoadStatus.Succeeded)
            return null;
        // Somebody destroyed a shared asset: whoever asks next gets a live one.
        if (asset == null)
            Recreate();
        if (asset == null || type.IsInstanceOfType(asset))
            return asset;
        // A view is made once per type and kept; one that has become null is made again.
        if (!views.TryGetValue(type, out var view) || view == null)
            views[type] = view = AssetLoader.View(asset, type);
        return view;
    }

    /// <summary>
    /// Status must be Waiting again or FinishNow would return at once. The old views go because
    /// they were made from the lost asset, while needs that are still held are not retained twice.
    /// </summary>
    void Recreate()
    {
        views.Clear();
        prepared = null;
        Status = LoadStatus.Waiting;
        FinishNow();
    }

    public void Wait(AssetHandle handle)
    {
        if (Status == LoadStatus.Waiting)
            waiting.Add(handle);
    }

    public void Start(uint priority)
    {
        Priority = Math.Max(Priority, priority);
        // A repeated call can only raise the priority. As prepared is set before the needs are
        // started, needs that lead back here stop at this check.
        if (prepared != null || Status != LoadStatus.Waiting)
            return;
        prepared = PrepareLater();
        foreach (var need in package.Needs(info))
        {
            need.Retain();
            needs.Add(need);
            need.Start(priority);
        }
        // The needs were queued first, so at equal priority they stand ahead of this one.
        AssetSystem.Queue(this);
    }

    async Task<object> PrepareLater()
    {
        await PackageFaults.Await(Path).ConfigureAwait(false);
        return await Task.Run(async () =>
        {
            await package.EnsureCached(info.Bundle).ConfigureAwait(false);
            return PrepareNow();
        }).ConfigureAwait(false);
    }

    /// <summary>
    /// Runs on a pool thread or on the caller of FinishNow, so a loader's Prepare must not count on
    /// either.
    /// </summary>
    object PrepareNow()
    {
        using var file = package.Open(info);
        return AssetLoader.Of(Path).Prepare(Path, file);
    }

    /// <summary>Its bytes are there and all that it needs has ended.</summary>
    public bool IsReady
    {
        get
        {
            if (prepared is not { IsCompleted: true })
                return false;
            // A failed need counts as ended too; FinishNow then turns it into a failure of this
            // asset.
            foreach (var need in needs)
                if (need.Status == LoadStatus.Waiting)
                    return false;
            return true;
        }
    }

    /// <summary>Ends the load inside this call, whatever it takes.</summary>
    public void FinishNow()
    {
        if (Status != LoadStatus.Waiting || creating)
            return;
        object ready;
        try
        {
            // A preparation that is still running is not waited for: the file is prepared anew
            // here and the task's result goes unused.
            if (prepared is { IsCompletedSuccessfully: true })
            {
                ready = prepared.Result;
            }
            else
            {
                PackageFaults.Check(Path);
                package.EnsureCached(info.Bundle).GetAwaiter().GetResult();
                ready = PrepareNow();
            }
            // Empty when Start never ran, so the needs are collected here; otherwise they are
            // already held.
            if (needs.Count == 0)
                foreach (var need in package.Needs(info))
                {
                    need.Retain();
                    needs.Add(need);
                }
            // Set before the needs are finished, to end circles. If A needs B and B needs A, the
            // inner call on A returns at once with Status still Waiting, and B is created while A
            // still gives null.
            creating = true;
            foreach (var need in needs)
            {
                need.FinishNow();
                if (need.Status == LoadStatus.Failed)
                    throw new InvalidOperationException($"{need.Path} is missing: {need.Error}");
            }
            asset = AssetLoader.Of(Path).Create(new AssetSource { Path = Path, Find = Find }, ready);
            if (asset == null)
                throw new InvalidOperationException("nothing was made of it");
            if (asset is not SceneObject && string.IsNullOrEmpty(asset.Name))
                asset.Name = System.IO.Path.GetFileNameWithoutExtension(Path);
            End(LoadStatus.Succeeded, "");
        }
        catch (Exception e)
        {
            if (e is AggregateException { InnerException: { } inner })
                e = inner;
            End(LoadStatus.Failed, e.Message);
            AssetSystem.TellFailed($"{Path}: {e.Message}");
        }
    }

    /// <summary>Goes on in the frame once it is ready.</summary>
    public void Finish()
    {
        if (prepared is { IsFaulted: true } failed)
        {
            // Only read errors are worth another try, and a missing file is not. The pauses run
            // 0.4, 0.8 and 1.6 seconds, so the fourth failure is final. Status stays Waiting
            // meanwhile, and the handles keep waiting.
            if (failures < pauses.Length && failed.Exception.InnerException is IOException and not FileNotFoundException)
            {
                prepared = null;
                Timers.After(pauses[failures++], TryAgain, unscaled: true);
                return;
            }
            End(LoadStatus.Failed, failed.Exception.InnerException.Message);
            AssetSystem.TellFailed($"{Path}: {Error}");
            return;
        }
        FinishNow();
    }

    void TryAgain()
    {
        // During the pause FinishNow may have ended the load, or Start may have begun a new
        // preparation and queued it.
        if (Status != LoadStatus.Waiting || prepared != null || package.IsClosed)
            return;
        prepared = PrepareLater();
        AssetSystem.Queue(this);
    }

    EngineObject Find(string path, Type type)
    {
        foreach (var need in needs)
            if (need.Path == path)
                return need.Get(type);
        // Not in the manifest's list: another package, or a text that names a path at run time.
        if (AssetSystem.Locate(path) is not { } home)
            return null;
        var provider = home.Provide(path);
        // Held like a listed need, so that Drop gives it back with the others.
        provider.Retain();
        needs.Add(provider);
        provider.FinishNow();
        return provider.Get(type);
    }

    void End(LoadStatus status, string error)
    {
        creating = false;
        prepared = null;
        Status = status;
        Error = error;
        if (status == LoadStatus.Failed)
        {
            // The next one who asks tries anew.
            package.Forget(this);
            Drop();
        }
        // Goes over a copy, since a handle that is released while completing removes itself from
        // the list.
        foreach (var handle in waiting.ToArray())
            handle.Complete();
        waiting.Clear();
    }

    public void Unload()
    {
        foreach (var view in views.Values)
            EngineObject.DestroyNow(view);
        views.Clear();
        // There is one shader of each name, whoever loaded it.
        if (asset is not Shader)
            EngineObject.DestroyNow(asset);
        asset = null;
        // With any status but Succeeded, Get returns null instead of recreating what was just
        // unloaded.
        Status = LoadStatus.Failed;
        Error = "unloaded";
        Drop();
    }

    void Drop()
    {
        foreach (var need in needs)
            need.Users--;
        needs.Clear();
    }
}
