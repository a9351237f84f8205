/*
 * Checks loading, sharing and releasing of assets across two packages, ProPackage and ResPackage,
 * which the constructor writes to disk and opens. The tests load through ResourcesMgr, let go of
 * what they loaded in different ways, and then ask Held which assets are still in memory. Held
 * first unloads what is unused, so it shows only what something still holds on to.
 */
using System;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using Engine;
using framework.resourcemgr;
using Xunit;

namespace Boot.Tests.Resources;

public class ResourceTests : HostedTest
{
    const string Template = """{ "name": "thing" }""";

    public ResourceTests()
    {
        MainThread.Adopt();
        AddBridge();
        AssetSystem.Initialize();
        // Finalizers run on a thread of their own, so a handle needs this way to pass work to the
        // main thread.
        AssetHandleWrapper.MainThreadCallerPut = AppBoot.MainThreadCaller.Put;
        // Both packages contain both.txt with different content, which shows the package an asset
        // came from.
        Open("ProPackage", ("both.txt", "main"), ("thing.prefab", Template));
        Open("ResPackage", ("both.txt", "other"), ("late.txt", "late"));
    }

    static void Open(string name, params (string, string)[] assets)
    {
        TestPackage.Write(name, name, "1", assets);
        // The reader must skip the same number of bytes that TestPackage put in front of the
        // bundles.
        var begun = AssetSystem.Create(name).Initialize(new()
        {
            PackagedFolder = Path.Combine(Runtime.PackagedFolder, name), BundleOffset = _ => TestPackage.Offset,
        });
        Until(() => begun.IsDone);
        Assert.True(begun.Succeeded, begun.Error);
    }

    /// <summary>What memory holds once everything unused has gone.</summary>
    static string Held()
    {
        ResourcesMgr.YooAssetUnloadUnusedBundle();
        return string.Join(" ", new[] { "ProPackage", "ResPackage" }.SelectMany(p => AssetSystem.TryGet(p).Loaded).Select(l => l.Path));
    }

    [Fact]
    public void The_main_package_comes_first_and_one_made_anew_takes_its_place()
    {
        // Loads again on each call, so the answer follows the packages that exist at that moment.
        string Read() => ResourcesMgr.LoadAssetSyncByHandle<TextAsset>("both.txt").GetAssetObject<TextAsset>().Text;
        Assert.Equal("main", Read());
        AssetSystem.Destroy("ProPackage");
        Assert.Equal("other", Read());
        Open("ProPackage", ("both.txt", "anew"));
        // ProPackage is now the younger of the two and still wins, so the order of search does not
        // follow the order of creation.
        Assert.Equal("anew", Read());
    }

    [Fact]
    public void An_instance_holds_its_template()
    {
        var first = ResourcesMgr.InstantiateSync("thing.prefab");
        var second = ResourcesMgr.InstantiateSync("thing.prefab");
        second.SetActive(false);
        EngineObject.Destroy(first);
        Frame();
        // The remaining instance is inactive but must still keep the template loaded.
        Assert.Equal("thing.prefab", Held());
        EngineObject.Destroy(second);
        Frame();
        Assert.Equal("", Held());
    }

    [Fact]
    public void A_page_that_leaves_releases_what_it_loaded()
    {
        string page = "one";
        // The callback reads the variable when it is called, so assigning page changes the module
        // that later loads are booked under.
        ResourcesMgr.SetGetCurrentModuleEntryCb(() => page);
        ResourcesMgr.LoadAssetSyncInCurrentModule<TextAsset>("both.txt");
        page = "two";
        ResourcesMgr.LoadAssetSyncInCurrentModule<TextAsset>("late.txt");
        ResourcesMgr.OnModuleExist("one");
        Assert.Equal("late.txt", Held());
        ResourcesMgr.OnModuleExist("two");
        Assert.Equal("", Held());
    }

    [Fact]
    public void A_forgotten_handle_is_reported_and_released()
    {
        Forget();
        // The report may need more than one round, because the finalizer runs on another thread
        // and its message comes through the main one.
        Until(() =>
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            return Errors.Count > 0;
        });
        Assert.Equal("~AssetHandleWrapper: late.txt", Assert.Single(Errors));
        Assert.Equal("", Held());
    }

    /// <summary>
    /// Without inlining, the handle's reference ends with this method's frame; kept alive in the
    /// caller, it might not be collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Forget() => Assert.Equal("late", ResourcesMgr.LoadAssetSyncByHandle<TextAsset>("late.txt").GetAssetObject<TextAsset>().Text);

    [Fact]
    public void A_queued_instance_comes_once_or_not_at_all()
    {
        Expect("missing.prefab");
        int made = 0, gone = 0;
        var wanted = ResourcesMgr.InstantiateHandle("thing.prefab", null, E_ResLoadType.Async, new(1, 2, 3), 0);
        // A right callback adds 1 and a wrong one 100, so the final (1, 1) excludes wrong,
        // repeated and cancelled calls at once.
        wanted.callback = o => made += o != null && o.Transform.LocalPosition == new System.Numerics.Vector3(1, 2, 3) ? 1 : 100;
        var missing = ResourcesMgr.InstantiateHandle("missing.prefab", null, E_ResLoadType.Async, default, 0);
        missing.callback = o => gone += o == null ? 1 : 100;
        var cancelled = ResourcesMgr.InstantiateHandle("thing.prefab", null, E_ResLoadType.Async, default, 0);
        cancelled.callback = _ => made += 100;
        // Lets a frame pass first, so that the cancellation meets a request already queued.
        Frame();
        cancelled.Cancel();
        Until(() => made > 0 && gone > 0);
        // Leaves time for a callback that comes too late to show itself.
        System.Threading.Thread.Sleep(20);
        Frame(5);
        Assert.Equal((1, 1), (made, gone));
        // The cancelled request must not leave an object behind either.
        Assert.Single(Scene.Loaded.SelectMany(s => s.Roots), r => r.Name.StartsWith("thing"));
    }
}
