/*
 * Leads from an asset's path to its bytes: the manifest names the bundle, LocalFile finds it among
 * the packaged or cached files, FetchBundle downloads it and Open reads from it. Initialize comes
 * first, as it sets the parameters and the first manifest; UpdateManifest can exchange that later.
 * Load and LoadLater share one AssetProvider for a path, whose users decide what UnloadUnused and
 * TryUnload may drop. The open bundles and running fetches are touched only under the gate; the
 * providers have no lock, so their methods must not run at the same time.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Where a package finds its files.</summary>
public sealed class PackageParameters
{
    /// <summary>Folder of the files that came with the program; a package whose files all do needs nothing else.</summary>
    public string PackagedFolder;

    /// <summary>Folder or web address that other files come from.</summary>
    public string RemoteFolder;

    /// <summary>Tells whether a file came with the program: package, file name, hash.</summary>
    public Func<string, string, string, bool> IsPackaged;

    /// <summary>How many bytes stand before a bundle's contents.</summary>
    public Func<string, int> BundleOffset = static _ => 0;
}

/// <summary>A named set of assets in one version. Loads them by path, keeps count of who uses them, and keeps its files in a cache.</summary>
public sealed class AssetPackage(string name)
{
    /// <summary>Files that came with the program and were found sound, with their hashes: they stay as they are while it runs.</summary>
    static readonly ConcurrentDictionary<(string File, string Hash), bool> sound = [];

    /// <summary>
    /// One provider for a path, so that its users are counted in one place. Upper and lower case
    /// matter.
    /// </summary>
    readonly Dictionary<string, AssetProvider> providers = new(StringComparer.Ordinal);
    /// <summary>
    /// The keys are positions in the present manifest's list, so this has to be emptied before
    /// another manifest is used. Lazy lets several askers share one opening without holding the
    /// gate meanwhile.
    /// </summary>
    readonly Dictionary<int, Lazy<Bundle>> bundles = [];
    /// <summary>
    /// Fetches begun by EnsureCached. A finished one stays until somebody asks for its bundle
    /// again.
    /// </summary>
    readonly Dictionary<int, Task> fetching = [];
    readonly Lock gate = new();
    PackageParameters parameters = new();
    /// <summary>
    /// The second is the version being downloaded ahead, remembered so that clearing up spares its
    /// files.
    /// </summary>
    PackageManifest manifest = new(), coming;

    public string Name => name;

    /// <summary>"" until a manifest is there.</summary>
    public string Version => manifest.Version;

    public bool IsClosed { get; private set; }

    public PackageManifest Manifest => manifest;

    public static string SandboxFolder => Path.Combine(Runtime.PersistentFolder, "packages");

    string CacheFolder => Path.Combine(SandboxFolder, name, "bundles");
    string ManifestFolder => Path.Combine(SandboxFolder, name, "ManifestFiles");
    /// <summary>
    /// Holds only the version's name; the manifest of that name lies in ManifestFolder.
    /// </summary>
    string VersionFile => Path.Combine(SandboxFolder, name, "version.txt");

    /// <summary>Begins with the newest manifest at hand: the cached one, else the one that came with the program.</summary>
    public PackageOperation Initialize(PackageParameters with) => PackageOperation.Run(async () =>
    {
        parameters = with;
        // A cached manifest counts only with a remote folder, because without one the bundles it
        // lists could not be fetched.
        if (parameters.RemoteFolder != null && File.Exists(VersionFile))
        {
            try
            {
                // A garbled version name raises InvalidDataException too, so it leads to the
                // packaged manifest just as a missing file does.
                manifest = await ReadCachedManifest(File.ReadAllText(VersionFile).Trim());
                return;
            }
            catch (Exception e) when (e is IOException or InvalidDataException)
            {
                Log.Debug($"{name}: the cached manifest is of no use: {e.Message}");
            }
        }
        if (parameters.PackagedFolder != null && Directory.Exists(parameters.PackagedFolder))
        {
            // Of several manifests the last in plain text order wins, so versions must be named in
            // such a way that later ones sort later.
            string file = Directory.GetFiles(parameters.PackagedFolder, name + "_*.manifest").Order(StringComparer.Ordinal).LastOrDefault();
            if (file != null)
            {
                manifest = await Task.Run(() => PackageManifest.Read(file));
                return;
            }
        }
        // With a remote folder it is no error to have no manifest: it stays empty until
        // UpdateManifest.
        if (parameters.RemoteFolder == null)
            throw new FileNotFoundException($"the package {name} is missing from the program's files");
    });

    /// <summary>
    /// Only asks; the manifest stays as it is until the version is passed to UpdateManifest.
    /// </summary>
    public VersionOperation RequestVersion(double timeout)
    {
        var operation = new VersionOperation();
        return PackageOperation.Run(operation, async () =>
        {
            RequireRemote();
            var bytes = await RemoteFolder.Read(parameters.RemoteFolder, name + ".version", timeout);
            operation.Version = CheckVersion(Encoding.UTF8.GetString(bytes).Trim());
        });
    }

    public PackageOperation UpdateManifest(string version, bool save, double timeout) => PackageOperation.Run(async () =>
    {
        // Fetching comes first, so that a failure leaves the former manifest and its open bundles
        // in use.
        var next = await FetchManifest(version, timeout);
        // Must come before the exchange, since the open bundles are numbered by the former
        // manifest.
        CloseBundles();
        manifest = next;
        // By now the manifest lies in the cache, so the saved name leads the next start to a file
        // that was written.
        if (save)
            SaveVersion(version);
    });

    /// <summary>Fetches a version's manifest without using it yet.</summary>
    public PackageOperation PreDownload(string version, double timeout) => PackageOperation.Run(() => FetchManifest(version, timeout));

    /// <summary>Fetches a version's manifest and its files with any of the tags, without using them yet.</summary>
    public PackageOperation PreDownload(string version, string[] tags, int concurrency, double timeout) => PackageOperation.Run(async () =>
    {
        // Set before the files arrive, so that ClearUnlisted doesn't delete them in the meantime.
        coming = await FetchManifest(version, timeout);
        // A second package of the same name uses the same cache folder but looks at the coming
        // manifest, while this one goes on with its own.
        var next = new AssetPackage(name) { manifest = coming, parameters = parameters };
        var download = await next.CreateDownloader(tags, concurrency: concurrency, retries: int.MaxValue, timeout: timeout);
        if (!download.Succeeded)
            throw new IOException(download.Error);
    });

    async Task<PackageManifest> FetchManifest(string version, double timeout)
    {
        CheckVersion(version);
        try
        {
            // The cache is asked first, so a version fetched before needs no server. Only a
            // missing or unreadable file leads on to the download.
            return await ReadCachedManifest(version);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            RequireRemote();
        }
        var hash = await RemoteFolder.Read(parameters.RemoteFolder, PackageManifest.HashFileName(name, version), timeout);
        var bytes = await RemoteFolder.Read(parameters.RemoteFolder, PackageManifest.FileName(name, version), timeout);
        // The hash file holds hexadecimal text in lower case; capitals would count as damage. Trim
        // allows for a line break at its end.
        if (Convert.ToHexStringLower(SHA256.HashData(bytes)) != Encoding.UTF8.GetString(hash).Trim())
            throw new InvalidDataException($"the manifest of {name} {version} arrived damaged");
        // Read before it is written, so bytes that can't be understood don't get into the cache.
        var fetched = PackageManifest.FromBytes(bytes);
        SafeFile.Write(Path.Combine(ManifestFolder, PackageManifest.FileName(name, version)), bytes);
        SafeFile.Write(Path.Combine(ManifestFolder, PackageManifest.HashFileName(name, version)), hash);
        return fetched;
    }

    async Task<PackageManifest> ReadCachedManifest(string version)
    {
        CheckVersion(version);
        return await Task.Run(() => PackageManifest.Read(Path.Combine(ManifestFolder, PackageManifest.FileName(name, version))));
    }

    void SaveVersion(string version) => SafeFile.Write(VersionFile, version);

    /// <summary>A version becomes part of file names.</summary>
    static string CheckVersion(string version)
    {
        // Takes 1 to 64 ASCII letters, digits, dots and hyphens, but no two dots in a row, so that
        // a path can't lead out of its folder: "1.2-b" passes, "1..2" and "a/b" don't.
        if (version.Length is 0 or > 64 || !version.All(c => char.IsAsciiLetterOrDigit(c) || c is '.' or '-') || version.Contains(".."))
            throw new InvalidDataException($"\"{version}\" is no version");
        return version;
    }

    void RequireRemote()
    {
        if (string.IsNullOrEmpty(parameters.RemoteFolder))
            throw new InvalidOperationException($"{name} has no server");
    }

    public bool Contains(string path) => !IsClosed && manifest.Find(path) != null;

    /// <summary>The path's file is on this device.</summary>
    public bool IsCached(string path) => manifest.Find(path) is { } asset && LocalFile(asset.Bundle) != null && !PackageFaults.Delays(path);

    public IEnumerable<string> FindPaths(Func<string, bool> match) => manifest.Assets.Select(a => a.Path).Where(match);

    /// <summary>Complete when it returns.</summary>
    public AssetHandle Load(string path, Type type)
    {
        var provider = Provide(path);
        // The handle adds itself as a user before the loading begins, so the provider is not
        // unused in between.
        var handle = new AssetHandle(provider, type);
        provider.FinishNow();
        return handle;
    }

    public AssetHandle LoadLater(string path, Type type, uint priority = 0)
    {
        var provider = Provide(path);
        var handle = new AssetHandle(provider, type);
        // The handle waits before this call starts anything, so it is on record even if the
        // loading ends quickly.
        provider.Wait(handle);
        provider.Start(priority);
        return handle;
    }

    /// <summary>
    /// Adds no user: that is up to the handle, or to whoever else asks. A path that the manifest
    /// lacks throws.
    /// </summary>
    internal AssetProvider Provide(string path)
    {
        if (!providers.TryGetValue(path, out var provider))
        {
            var info = manifest.Find(path) ?? throw new FileNotFoundException($"{name} has no {path}");
            providers[path] = provider = new AssetProvider(this, info);
        }
        return provider;
    }

    /// <summary>
    /// ToArray looks the numbers up at once. Done lazily, they would be looked up in whichever
    /// manifest is in use when the result is walked.
    /// </summary>
    internal IEnumerable<AssetProvider> Needs(AssetInfo info) => info.Needs.Select(i => Provide(manifest.Assets[i].Path)).ToArray();

    internal void Forget(AssetProvider provider)
    {
        // After a new manifest another provider may stand under the same path, and the former one
        // must not remove it.
        if (providers.TryGetValue(provider.Path, out var known) && ReferenceEquals(known, provider))
            providers.Remove(provider.Path);
    }

    string LocalFile(int bundle)
    {
        var info = manifest.Bundles[bundle];
        // A packaged file is preferred to a cached one. Without IsPackaged the folder itself is
        // tried for any bundle. The "is var" part always holds and just names the path for the
        // check after it.
        if (parameters.PackagedFolder != null
            && (parameters.IsPackaged == null || parameters.IsPackaged(name, info.FileName, info.Hash))
            && Path.Combine(parameters.PackagedFolder, info.FileName) is var packaged && info.IsWhole(packaged))
            return packaged;
        // One that was cut off later is fetched again.
        string cached = Path.Combine(CacheFolder, info.FileName);
        return info.IsWhole(cached) ? cached : null;
    }

    internal Stream Open(AssetInfo asset)
    {
        Lazy<Bundle> bundle;
        // Only the lookup is locked. Opening may check and even download a file, and under the
        // gate that would hold up askers for other bundles.
        lock (gate)
        {
            ObjectDisposedException.ThrowIf(IsClosed, this);
            if (!bundles.TryGetValue(asset.Bundle, out bundle))
                bundles[asset.Bundle] = bundle = new(() => OpenBundle(asset.Bundle));
        }
        // A Lazy keeps the exception of a failed opening and would throw it again at every use, so
        // the entry is removed, unless another has taken its place. When only reading one asset
        // fails, the value exists and the bundle stays open.
        try
        {
            return bundle.Value.Open(asset.Path);
        }
        catch when (!bundle.IsValueCreated)
        {
            // The next one who asks tries anew.
            lock (gate)
                if (bundles.GetValueOrDefault(asset.Bundle) == bundle)
                    bundles.Remove(asset.Bundle);
            throw;
        }
    }

    Bundle OpenBundle(int index)
    {
        var info = manifest.Bundles[index];
        string file = LocalFile(index) ?? throw new FileNotFoundException($"{info.FileName} is not there");
        // Decides what damage leads to: a cached file can be replaced, a packaged one can't.
        bool isCached = file.StartsWith(CacheFolder, StringComparison.Ordinal);
        // Packaged files that passed once are not checked again; cached ones are checked at each
        // opening.
        if (!sound.ContainsKey((file, info.Hash)) && !info.IsSound(file))
        {
            Log.Debug($"{name}: {info.FileName} is damaged");
            if (isCached)
            {
                File.Delete(file);
                // The caller needs the file now, so this blocks. Task.Run keeps the awaits inside
                // from waiting for the very thread that is blocked here.
                Task.Run(() => FetchWanted(index)).GetAwaiter().GetResult();
            }
            else
            {
                AssetSystem.FileLost?.Invoke(info.FileName);
                throw new InvalidDataException($"{info.FileName} is damaged");
            }
        }
        // Reached by a packaged file only when it has passed, now or earlier.
        if (!isCached)
            sound[(file, info.Hash)] = true;
        return new Bundle(file, parameters.BundleOffset(info.FileName));
    }

    /// <summary>For somebody who waits for an asset.</summary>
    async Task FetchWanted(int bundle)
    {
        try
        {
            await FetchBundle(bundle, 10, static _ => { }, CancellationToken.None).ConfigureAwait(false);
        }
        catch (Exception e) when (RemoteFolder.IsRefusal(e))
        {
            // Only a refusal is reported as a lost file; other failures just reach whoever awaits
            // the task.
            AssetSystem.FileLost?.Invoke(manifest.Bundles[bundle].FileName);
            throw;
        }
    }

    internal Task EnsureCached(int bundle)
    {
        if (LocalFile(bundle) != null)
            return Task.CompletedTask;
        lock (gate)
        {
            // Whoever asks during a fetch shares it. A finished task with the file still absent
            // means that it failed or the file has gone since, so a new one begins.
            if (!fetching.TryGetValue(bundle, out var task) || task.IsCompleted)
                fetching[bundle] = task = Task.Run(() => FetchWanted(bundle));
            return task;
        }
    }

    internal async Task FetchBundle(int bundle, double timeout, Action<long> progress, CancellationToken cancel)
    {
        RequireRemote();
        Directory.CreateDirectory(CacheFolder);
        var info = manifest.Bundles[bundle];
        await RemoteFolder.Fetch(parameters.RemoteFolder, info, Path.Combine(CacheFolder, info.FileName), timeout, progress, cancel)
            .ConfigureAwait(false);
        // After the await this may be on any thread, so listeners are told by way of the main
        // thread, and only when the fetch succeeded.
        AssetSystem.PostToMainThread(() => AssetSystem.CacheChanged?.Invoke(true));
    }

    /// <summary>For all bundles, or those with any of the tags, or those that hold the paths; what is here already is left out.</summary>
    public PackageDownloader CreateDownloader(string[] tags = null, IEnumerable<string> paths = null, int concurrency = 16, int retries = 5, double timeout = 10)
    {
        // Holds a bundle once, however many of the assets lie in it, in the manifest's order.
        var wanted = new SortedSet<int>();
        // Where paths are given, the tags are not looked at. Paths that the manifest lacks are
        // passed over.
        if (paths != null)
            foreach (var path in paths)
                AddWithNeeds(manifest.Find(path), wanted, []);
        else
            for (int i = 0; i < manifest.Bundles.Count; i++)
                if (tags == null || manifest.Bundles[i].HasAny(tags))
                    wanted.Add(i);
        wanted.RemoveWhere(i => LocalFile(i) != null);
        return new PackageDownloader(this, wanted, concurrency, retries, timeout);
    }

    void AddWithNeeds(AssetInfo asset, SortedSet<int> into, HashSet<AssetInfo> seen)
    {
        // Ends circles and repeated visits: if A needs B and C, and both need D, then D is
        // followed once.
        if (asset == null || !seen.Add(asset))
            return;
        into.Add(asset.Bundle);
        foreach (int need in asset.Needs)
            AddWithNeeds(manifest.Assets[need], into, seen);
    }

    /// <summary>
    /// Counts packaged files as well, because LocalFile finds both kinds.
    /// </summary>
    public long CachedBytes(string[] tags) =>
        manifest.Bundles.Where((b, i) => b.HasAny(tags) && LocalFile(i) != null).Sum(b => b.Size);

    /// <summary>Destroys what nobody holds, and closes the files that leaves unused.</summary>
    public void UnloadUnused()
    {
        const int ManyAssets = 100;
        int count = 0;
        // Unloading an asset can release others that it needed, so this repeats until a round
        // finds nothing. Assets still loading are left alone even without users.
        while (true)
        {
            var unused = providers.Values.Where(p => p.Users == 0 && p.Status != LoadStatus.Waiting).ToArray();
            if (unused.Length == 0)
                break;
            foreach (var provider in unused)
            {
                providers.Remove(provider.Path);
                provider.Unload();
            }
            count += unused.Length;
        }
        if (count >= ManyAssets)
            SpareMemory.Ask();
        // A bundle stays open while any provider is left for it, also one that is still waiting.
        lock (gate)
        {
            var used = providers.Values.Select(p => p.Info.Bundle).ToHashSet();
            foreach (int i in bundles.Keys.Where(i => !used.Contains(i)).ToArray())
            {
                Close(bundles[i]);
                bundles.Remove(i);
            }
        }
    }

    public void TryUnload(string path)
    {
        // Looks at this one asset only. What it needed and the bundle's open file are left for
        // UnloadUnused.
        if (providers.TryGetValue(path, out var provider) && provider.Users == 0 && provider.Status != LoadStatus.Waiting)
        {
            providers.Remove(path);
            provider.Unload();
        }
    }

    /// <summary>What is in memory, for developers.</summary>
    public IEnumerable<(string Path, int Users)> Loaded => providers.Values.Select(p => (p.Path, p.Users));

    /// <summary>Deletes cached files that carry one of the tags and none of those to keep.</summary>
    public PackageOperation ClearCache(string[] tags, string[] keep) => PackageOperation.Run(() =>
    {
        // A tag to keep outweighs a tag to delete: a bundle with both stays.
        for (int i = 0; i < manifest.Bundles.Count; i++)
            if (manifest.Bundles[i].HasAny(tags) && !manifest.Bundles[i].HasAny(keep))
                DeleteCached(manifest.Bundles[i].FileName);
        return Task.CompletedTask;
    });

    /// <summary>There are manifests of other versions than the one in use and the one that comes next.</summary>
    public bool HasFormerVersions => FormerManifests.Any();

    /// <summary>
    /// Names are compared without their last extension, so "ui_1.2.manifest" counts as "ui_1.2".
    /// </summary>
    IEnumerable<string> FormerManifests => Directory.Exists(ManifestFolder)
        ? Directory.EnumerateFiles(ManifestFolder).Where(f => Path.GetFileNameWithoutExtension(f) is var n && n != $"{name}_{Version}" && n != $"{name}_{coming?.Version}")
        : [];

    /// <summary>Deletes what belongs neither to the version in use nor to the one that comes next, and what a broken-off download has left.</summary>
    public PackageOperation ClearUnlisted() => PackageOperation.Run(() =>
    {
        var listed = manifest.Bundles.Concat(coming?.Bundles ?? []).Select(b => b.FileName).ToHashSet();
        // An unfinished download goes only when nothing was written to it for an hour, as a
        // younger one may still be running. Other unlisted files go at once.
        if (Directory.Exists(CacheFolder))
            foreach (var file in new DirectoryInfo(CacheFolder).GetFiles())
                if (!listed.Contains(file.Name) && (file.Extension != RemoteFolder.Unfinished || file.LastWriteTimeUtc < DateTime.UtcNow.AddHours(-1)))
                    DeleteCached(file.Name);
        // ToArray ends the walk through the folder before files are deleted from it.
        foreach (string file in FormerManifests.ToArray())
            File.Delete(file);
        return Task.CompletedTask;
    });

    void DeleteCached(string file)
    {
        // A file that the present manifest doesn't list gives -1 and can't be open under it, so it
        // is deleted. One with an entry among the open bundles is left in place.
        int index = manifest.Bundles.FindIndex(b => b.FileName == file);
        lock (gate)
            if (index >= 0 && bundles.ContainsKey(index))
                return;
        File.Delete(Path.Combine(CacheFolder, file));
    }

    static void Close(Lazy<Bundle> bundle)
    {
        // Asking an unopened Lazy for its value would open the file just to close it, or throw.
        if (bundle.IsValueCreated)
            bundle.Value.Dispose();
    }

    void CloseBundles()
    {
        lock (gate)
        {
            foreach (var bundle in bundles.Values)
                Close(bundle);
            bundles.Clear();
        }
        // Assets of the former version go on until their holders let go; new loads read the new one.
        providers.Clear();
    }

    internal void Close()
    {
        // From here on Open throws ObjectDisposedException and Contains says no to any path.
        CloseBundles();
        IsClosed = true;
    }
}
