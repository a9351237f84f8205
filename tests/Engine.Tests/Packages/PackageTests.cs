/*
 * Publishes small asset packages into a temporary folder that plays the server, then opens, loads,
 * downloads, damages and cleans them. Publish writes bundles, manifest, hash and version file;
 * Open creates the package, initializes it and takes over the manifest of one version. Work that
 * runs over time moves on while Until turns the engine's loop, so a test must wait through Until
 * before it looks at a result. The asset system and its faults are static, so the constructor
 * starts the system and Dispose clears and stops it before the folder goes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Xunit;

namespace Engine.Tests;

public sealed class PackageTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("packages").FullName;

    public PackageTests()
    {
        Runtime.Begin(folder, Path.Combine(folder, "data"), Path.Combine(folder, "tmp"));
        AssetSystem.Initialize();
    }

    public void Dispose()
    {
        PackageFaults.Clear();
        AssetSystem.Shutdown();
        Directory.Delete(folder, true);
    }

    /// <summary>Each asset in a bundle of its own, tagged with the second part.</summary>
    string Publish(string package, string version, params (string Path, string Text, string Tag, int[] Needs)[] assets)
    {
        // Versions share this folder. A second call adds its files to those of the first and
        // overwrites the version file.
        string server = Directory.CreateDirectory(Path.Combine(folder, "server")).FullName;
        var manifest = new PackageManifest { Package = package, Version = version };
        foreach (var (path, text, tag, needs) in assets)
        {
            using var stream = new MemoryStream();
            // The 16 must match the BundleOffset given to Initialize and the offset given to
            // Bundle, or the content is looked for in the wrong place.
            Bundle.Write(stream, 16, [(path, Encoding.UTF8.GetBytes(text))]);
            var bytes = stream.ToArray();
            // The hash covers the whole file, the 16 bytes in front included, because it is
            // checked against the file as it is stored.
            var bundle = new BundleInfo { Hash = Convert.ToHexStringLower(SHA256.HashData(bytes)), Size = bytes.Length, Tags = [tag] };
            // Named by content, a bundle that is the same in two versions is one file, on the
            // server and in the cache. The test of cleaning counts on this.
            bundle.FileName = bundle.Hash[..16] + ".bundle";
            File.WriteAllBytes(Path.Combine(server, bundle.FileName), bytes);
            // The index is taken before the bundle is added, so it points at the one added next.
            // Needs holds indices into the assets, in the order of the arguments.
            manifest.Assets.Add(new() { Path = path, Bundle = manifest.Bundles.Count, Needs = needs });
            manifest.Bundles.Add(bundle);
        }
        var whole = manifest.ToBytes();
        File.WriteAllBytes(Path.Combine(server, PackageManifest.FileName(package, version)), whole);
        File.WriteAllText(Path.Combine(server, PackageManifest.HashFileName(package, version)), Convert.ToHexStringLower(SHA256.HashData(whole)));
        File.WriteAllText(Path.Combine(server, package + ".version"), version);
        return server;
    }

    static void Until(Func<bool> done)
    {
        // At most 500 turns of at least 4 ms, so work that never ends fails the test after a few
        // seconds instead of hanging it.
        for (int i = 0; i < 500 && !done(); i++)
        {
            System.Threading.Thread.Sleep(4);
            Loop.Frame(0.03);
        }
        Assert.True(done());
    }

    AssetPackage Open(string name, string server, string version)
    {
        var package = AssetSystem.Create(name);
        var begun = package.Initialize(new() { RemoteFolder = server, BundleOffset = _ => 16 });
        Until(() => begun.IsDone);
        // Initialize must be done before this, as the manifest is fetched from the folder it was
        // given.
        var updated = package.UpdateManifest(version, true, 5);
        Until(() => updated.IsDone);
        Assert.True(updated.Succeeded, updated.Error);
        return package;
    }

    [Fact]
    public void Assets_load_both_ways_with_what_they_need_and_go_when_nobody_holds_them()
    {
        var server = Publish("Res", "1",
            ("a.prefab", """{ "name": "A", "components": [{ "type": "Engine.Tests.Door", "Handle": null }], "children": [{ "template": "b.prefab" }] }""", "x", [1]),
            ("b.prefab", """{ "name": "B" }""", "y", []));
        // Makes the name "Engine.Tests.Door" in the prefab's text resolvable.
        TypeNames.Add(typeof(Door).Assembly);
        var package = Open("Res", server, "1");

        var later = package.LoadLater("a.prefab", typeof(SceneObject));
        int calls = 0;
        later.Completed += _ => calls++;
        Assert.False(later.IsDone);
        // Loading at once finishes the load that is already under way for the same asset, so the
        // earlier handle's callback has run when this returns.
        var now = package.Load("a.prefab", typeof(SceneObject));
        Assert.Equal("B", ((SceneObject)now.Asset).Transform.GetChild(0).Name);
        Assert.Equal(1, calls);
        // A callback added after the end is called right away, so nobody who comes late waits for
        // ever.
        later.Completed += _ => calls++;
        Assert.Equal(2, calls);

        now.Release();
        package.UnloadUnused();
        // The other handle still holds the prefab, and the prefab holds the one it needs.
        Assert.Equal(["a.prefab", "b.prefab"], package.Loaded.Select(l => l.Path).Order());
        later.Release();
        // Releasing the same handle twice must not count twice or throw.
        later.Release();
        package.UnloadUnused();
        Assert.Empty(package.Loaded);
        Assert.Null(now.Asset);
    }

    [Fact]
    public void A_shader_outlives_its_load()
    {
        var package = Open("Res", Publish("Res", "1", ("plain.shader", "Unlit", "x", [])), "1");
        // The second round loads the shader after its first handle was released and unused assets
        // were unloaded. It must come back under its name and not as something destroyed.
        for (int i = 0; i < 2; i++)
        {
            var load = package.Load("plain.shader", typeof(Shader));
            Assert.Equal((LoadStatus.Succeeded, "Unlit"), (load.Status, load.Asset?.Name));
            load.Release();
            package.UnloadUnused();
        }
    }

    [Fact]
    public void A_failed_load_ends_and_the_next_one_tries_anew()
    {
        var package = Open("Res", Publish("Res", "1", ("a.txt", "hello", "x", [])), "1");
        PackageFaults.Add("a.txt", 0.05, true);
        var failed = package.LoadLater("a.txt", typeof(TextAsset));
        Until(() => failed.IsDone);
        Assert.Equal(LoadStatus.Failed, failed.Status);
        Assert.Null(failed.Asset);
        PackageFaults.Clear();
        // The failure must not be remembered: a new load starts from the beginning and doesn't get
        // the failed result.
        var again = package.LoadLater("a.txt", typeof(TextAsset));
        Until(() => again.IsDone);
        Assert.Equal("hello", ((TextAsset)again.Asset).Text);
    }

    [Fact]
    public void What_lacks_a_part_fails_with_it_and_is_whole_the_next_time()
    {
        var package = Open("Res", Publish("Res", "1",
            ("a.prefab", """{ "name": "A", "children": [{ "template": "b.prefab" }] }""", "x", [1]), ("b.prefab", """{ "name": "B" }""", "y", [])), "1");
        PackageFaults.Add("b.prefab", 0.05, true);
        var failed = package.LoadLater("a.prefab", typeof(SceneObject));
        Until(() => failed.IsDone);
        // The fault sits on the child alone, yet the parent fails with it instead of arriving
        // incomplete.
        Assert.Equal(LoadStatus.Failed, failed.Status);
        PackageFaults.Clear();
        var again = package.LoadLater("a.prefab", typeof(SceneObject));
        Until(() => again.IsDone);
        // One child shows that nothing half-built was kept from the failed attempt.
        Assert.Equal(1, ((SceneObject)again.Asset).Transform.ChildCount);
    }

    [Fact]
    public void Downloads_go_by_tag_survive_a_restart_and_refuse_damage()
    {
        var server = Publish("Res", "7", ("a.txt", "a", "preload", []), ("b.txt", "b", "late", []));
        var package = Open("Res", server, "7");
        var download = package.CreateDownloader(["preload"]);
        Assert.Equal(1, download.TotalCount);
        download.Begin();
        Until(() => download.IsDone);
        Assert.True(download.Succeeded);
        Assert.True(package.IsCached("a.txt"));
        Assert.False(package.IsCached("b.txt"));

        string cached = Directory.GetFiles(AssetPackage.SandboxFolder, package.Manifest.Bundles[0].FileName, SearchOption.AllDirectories)[0];
        // Cuts the cached bundle to 20 bytes, 4 beyond the offset. The load below must notice this
        // and fetch the bundle from the server again.
        using (var file = File.OpenWrite(cached))
            file.SetLength(20);
        Assert.Equal("a", ((TextAsset)package.Load("a.txt", typeof(TextAsset)).Asset)?.Text);

        string late = Path.Combine(server, package.Manifest.Bundles[1].FileName);
        var bytes = File.ReadAllBytes(late);
        Assert.Null(PackageCheck.FindDamage(server));
        File.WriteAllBytes(late, bytes[..20]);
        Assert.Equal(late, PackageCheck.FindDamage(server));
        // The bytes were read before the cut, so this file has its full size and one wrong bit,
        // which its length can't reveal but its hash does.
        bytes[^1] ^= 1;
        File.WriteAllBytes(late, bytes);
        var damaged = package.CreateDownloader(["late"], retries: 1);
        damaged.Begin();
        Until(() => damaged.IsDone);
        Assert.False(damaged.Succeeded);
        Assert.False(package.IsCached("b.txt"));

        AssetSystem.Destroy("Res");
        Directory.Delete(server, true);
        var reopened = AssetSystem.Create("Res");
        // Open isn't used here because it updates the manifest from the server, and that folder is
        // gone. Version and asset must come from what the first run stored.
        var begun = reopened.Initialize(new() { RemoteFolder = server, BundleOffset = _ => 16 });
        Until(() => begun.IsDone);
        Assert.Equal("7", reopened.Version);
        Assert.Equal("a", ((TextAsset)reopened.Load("a.txt", typeof(TextAsset)).Asset).Text);
    }

    [Fact]
    public void Counts_that_cant_be_true_take_no_memory()
    {
        // The asset needs itself, so that the manifest has a list of needs whose count can be
        // falsified as well.
        var server = Publish("Res", "1", ("a.txt", "a", "x", [0]));
        long before = GC.GetAllocatedBytesForCurrentThread();
        foreach (string file in Directory.GetFiles(server, "*.manifest").Concat(Directory.GetFiles(server, "*.bundle")))
        {
            var good = File.ReadAllBytes(file);
            // Moves byte by byte, so that each count in the file is overwritten at some step,
            // whether it is aligned or not.
            for (int at = 0; at + 4 <= good.Length; at++)
            {
                var lying = (byte[])good.Clone();
                BitConverter.GetBytes(1_000_000_000).CopyTo(lying, at);
                File.WriteAllBytes(file, lying);
                try
                {
                    // Of the two endings, .manifest and .bundle, the first ends with "t".
                    if (file.EndsWith("t"))
                        PackageManifest.FromBytes(lying);
                    else
                        new Bundle(file, 16).Dispose();
                }
                catch (InvalidDataException)
                {
                }
            }
        }
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000_000);
    }

    [Theory]
    [InlineData("../1")]
    [InlineData("1/../../x")]
    [InlineData("")]
    public void A_version_never_leaves_its_folder(string version)
    {
        var package = Open("Res", Publish("Res", "1", ("a.txt", "a", "x", [])), "1");
        // The version becomes part of file names, so one with "../" in it could reach other
        // folders. It must be refused, and the version in use stays.
        var update = package.UpdateManifest(version, true, 1);
        Until(() => update.IsDone);
        Assert.False(update.Succeeded);
        Assert.Equal("1", package.Version);
    }

    [Fact]
    public void A_bundle_without_an_end_is_given_up_and_an_emptied_one_fetched_again()
    {
        var server = Publish("Res", "1", ("a.txt", "a", "x", []));
        var package = Open("Res", server, "1");
        var bundle = package.Manifest.Bundles[0];
        string published = Path.Combine(server, bundle.FileName);
        var bytes = File.ReadAllBytes(published);
        File.WriteAllBytes(published, new byte[10_000_000]);
        long arrived = 0;
        Assert.Throws<InvalidDataException>(() => package.FetchBundle(0, 5, count => arrived += count, default).GetAwaiter().GetResult());
        // Reading ends once more has come than the manifest promises, so the 10 MB are not taken
        // in.
        Assert.InRange(arrived, 0, bundle.Size);

        File.WriteAllBytes(published, bytes);
        package.FetchBundle(0, 5, _ => { }, default).GetAwaiter().GetResult();
        string cached = Directory.GetFiles(AssetPackage.SandboxFolder, bundle.FileName, SearchOption.AllDirectories)[0];
        // The size is right, so a check of the length alone would accept these zeros.
        File.WriteAllBytes(cached, new byte[bundle.Size]);
        Assert.Equal("a", ((TextAsset)package.Load("a.txt", typeof(TextAsset)).Asset)?.Text);
        Assert.Equal(bytes, File.ReadAllBytes(cached));
    }

    [Fact]
    public void A_file_that_its_source_refuses_ends_the_download_however_patient()
    {
        var server = Publish("Res", "1", ("a.txt", "a", "x", []), ("b.txt", "b", "x", []));
        var package = Open("Res", server, "1");
        File.Delete(Path.Combine(server, package.Manifest.Bundles[0].FileName));
        // With endless retries, repeating the request for a missing file would keep the download
        // from ending, and Until would fail. The refusal must count as final.
        var download = package.CreateDownloader(retries: int.MaxValue);
        download.Begin();
        Until(() => download.IsDone);
        Assert.False(download.Succeeded);
        // The other bundle still arrives, although the download as a whole fails.
        Assert.True(package.IsCached("b.txt"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Damage_inside_a_file_is_mended_or_told(bool canBeMended)
    {
        var server = Publish("Res", "1", ("a.txt", "a long text", "x", []));
        var package = Open("Res", server, "1");
        package.FetchBundle(0, 5, _ => { }, default).GetAwaiter().GetResult();
        string cached = Directory.GetFiles(AssetPackage.SandboxFolder, "*.bundle", SearchOption.AllDirectories)[0];
        // With the cached file alone damaged, the server's copy can replace it. With both damaged
        // there is no whole one left.
        foreach (string file in canBeMended ? new[] { cached } : [cached, Path.Combine(server, Path.GetFileName(cached))])
        {
            var bytes = File.ReadAllBytes(file);
            bytes[^1] ^= 1;
            File.WriteAllBytes(file, bytes);
        }
        var lost = new List<string>();
        AssetSystem.FileLost = lost.Add;
        var text = (TextAsset)package.Load("a.txt", typeof(TextAsset)).Asset;
        // The callback is static and would go on adding to this list in later tests.
        AssetSystem.FileLost = null;
        Assert.Equal(canBeMended ? "a long text" : null, text?.Text);
        // The loss is told once, and not at all when the file could be mended.
        Assert.Equal(canBeMended ? 0 : 1, lost.Count);
    }

    [Fact]
    public void Cleaning_keeps_the_version_in_use_and_the_one_that_comes_next()
    {
        var package = Open("Res", Publish("Res", "1", ("a.txt", "old", "x", []), ("b.txt", "same", "x", [])), "1");
        Fetch(package.CreateDownloader().Begin());
        Publish("Res", "2", ("a.txt", "new", "x", []), ("b.txt", "same", "x", []));
        Fetch(package.PreDownload("2", ["x"], 2, 5));
        // Version 1 is still in use, so its files don't count as former ones.
        Assert.False(package.HasFormerVersions);
        Fetch(package.ClearUnlisted());
        // The old and the new a.txt and the b.txt that both versions share make three files.
        Assert.Equal(3, Cached());

        package = Reopen("2");
        Assert.True(package.HasFormerVersions);
        Fetch(package.ClearUnlisted());
        Assert.False(package.HasFormerVersions);
        // Now that version 2 is in use, the old a.txt has gone and two files are left.
        Assert.Equal(2, Cached());
        Assert.Equal("new", ((TextAsset)package.Load("a.txt", typeof(TextAsset)).Asset).Text);

        int Cached() => Directory.GetFiles(AssetPackage.SandboxFolder, "*.bundle", SearchOption.AllDirectories).Length;

        AssetPackage Reopen(string version)
        {
            AssetSystem.Destroy("Res");
            return Open("Res", Path.Combine(folder, "server"), version);
        }

        void Fetch(PackageOperation work)
        {
            Until(() => work.IsDone);
            Assert.True(work.Succeeded, work.Error);
        }
    }

    [Fact]
    public void Who_awaits_a_load_goes_on_when_it_is_released()
    {
        var package = Open("Res", Publish("Res", "1", ("a.txt", "a", "x", [])), "1");
        PackageFaults.Add("a.txt", 1, false);
        var handle = package.LoadLater("a.txt", typeof(TextAsset));
        bool ended = false;
        // Runs up to its await and returns here, with the load still pending.
        Await();
        handle.Release();
        // No frame has run since the release, so Release itself must let the waiting code go on.
        Assert.True(ended);

        async void Await()
        {
            await handle;
            ended = true;
        }
    }

    [Theory]
    [InlineData(new[] { 1 }, new[] { 2 }, new int[0], null)]
    [InlineData(new[] { 1 }, new[] { 2 }, new[] { 1 }, "bc")]
    [InlineData(new[] { 1, 2 }, new[] { 2 }, new int[0], null)]
    public void Assets_that_need_each_other_are_found(int[] a, int[] b, int[] c, string circle)
    {
        var manifest = new PackageManifest { Assets = [new() { Path = "a", Needs = a }, new() { Path = "b", Needs = b }, new() { Path = "c", Needs = c }] };
        Assert.Equal(circle, manifest.FindCircle() is { } found ? string.Concat(found) : null);
    }
}
