/*
 * Start opens the two asset packages one after the other, then sets up the managers, makes two
 * templates and sets IsReady last. Update drives the program's tasks, world and audio by hand, in
 * a fixed order. It also runs AppBoot.MainThreadCaller, where the asset system's posts to the main
 * thread go.
 */
using System.Collections;
using System.IO;
using KivoroFramework.Task;

/// <summary>Starts the benches without phone, server and people: the program's own content, and as little else as they need.</summary>
public class Launcher : Behaviour
{
    const string Panels = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";
    const int FrameRate = 60, NeverSleep = -1, Offset = 32;

    public static Launcher instance { get; set; }

    static Launcher() => TestReset.Register(static () => instance = null);

    /// <summary>Benches can be opened.</summary>
    public bool IsReady { get; private set; }

    IEnumerator Start()
    {
        instance = this;
        (Runtime.SleepTimeout, Runtime.TargetFrameRate) = (NeverSleep, FrameRate);
        SceneObject.Add<YooAssetLauncher>();
        // Set before the packages open, so that what they post on the way already has somewhere to
        // go.
        AssetSystem.PostToMainThread = AppBoot.MainThreadCaller.Put;
        AssetHandleWrapper.MainThreadCallerPut = AppBoot.MainThreadCaller.Put;
        yield return Open(nameof(E_YooAssetPackage.ProPackage), Path.Combine(Runtime.PackagedFolder, "packages"));
        yield return Open(nameof(E_YooAssetPackage.ResPackage), Path.Combine(Runtime.PackagedFolder, "..", "server", "packages"));

        CoroutineManager.Instance.Init();
        DataManager.Instance.Init();
        foreach (string template in (string[])["UIManager.prefab", "EnvSettingsLoader.prefab"])
            ResourcesMgr.InstantiateSync(Panels + template);
        SystemEventManager.Instance.Init();
        SnapshotTaskManager.Instance.Init();
        // Whoever waits for this finds the managers and templates in place.
        IsReady = true;
    }

    static IEnumerator Open(string package, string folder)
    {
        // A package of this name may be left from an earlier start; it goes before a new one is
        // created.
        AssetSystem.Destroy(package);
        var begun = AssetSystem.Create(package).Initialize(new() { PackagedFolder = folder, BundleOffset = static _ => Offset });
        while (!begun.IsDone)
            yield return null;
        // A failure is logged and does not stop Start.
        if (!begun.Succeeded)
            Log.Error($"{package}: {begun.Error}");
    }

    /// <summary>
    /// Runs while Start is still waiting too, so nothing here may count on IsReady.
    /// </summary>
    void Update()
    {
        GlobalTask.Update();
        NativeManager.Update();
        AppBoot.MainThreadCaller.Update();
        TaskManager.Instance.Update();
        Game.DoUpdateWorld(Time.Delta);
        AppEntry.Update(Time.Delta);
        ShowOffAudioManager.Instance.OnUpdate(Time.Delta);
    }
}
