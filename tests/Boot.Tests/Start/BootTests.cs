/*
 * Runs the whole start of the program against a simulated host and small packages on disk. The
 * constructor prepares what a normal start needs: recording stubs for the main module, the
 * packaged version information, two packages and the server time. Each start test then calls
 * Create, moves on with Frame or Until, and checks Host.Told, Errors, the preferences or the
 * files. Because the boot objects are static, Dispose lets a start finish before the next test
 * begins.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using AppBoot;
using AppBoot.AppBootTasks;
using App.Common.Localization;
using Engine;
using Xunit;

namespace Boot.Tests.Start;

public class BootTests : HostedTest
{
    /// <summary>
    /// The version 123 in this name has to match the ResPackage that the constructor writes.
    /// </summary>
    const string Material = "server/ResPackage_123.manifest";

    readonly List<string> ran = [];

    public BootTests()
    {
        MainModuleStub.Container = () => ran.Add("container");
        MainModuleStub.Run = () => ran.Add("run");
        Directory.CreateDirectory(AppResourceManifestsPathUtility.SPath_ResourceManifests);
        File.WriteAllText(AppResourceManifestsPathUtility.SPath_ResourceVersionInfo, Json.Write(new { target_code = "", target_material_list = new[] { Material } }));
        // The test environment lets the start write its timing log, which the prod environment
        // does not.
        SharePreference.SaveString("serverEnv", "test");
        TestPackage.Write("packages", "ProPackage", "1");
        TestPackage.Write("server", "ResPackage", "123");
        Host.On("GlobalSettingService/getServerMilliTime", new { serviceMilliTime = 1700000000000 });
        // The packages are empty, and most tests set no texts and no addresses.
        Allow("in all package", "getLanguageJsonPath failed", "HotUpdateUrl");
    }

    /// <summary>The start runs to its end, or its rest would run into the next test.</summary>
    public override void Dispose()
    {
        // Without a boot object no start is running, and waiting for its end would be pointless.
        if (AppBoot.AppBoot.Instance != null)
            Until(() => AppBoot.AppBootStateMachine.AppBootStateMachine.HasFinished);
        base.Dispose();
    }

    static AppBoot.AppBoot Create()
    {
        // The test runner has put a context of its own around the test, which would wait for what the program leaves running.
        MainThread.Adopt();
        return BootScene.Create();
    }

    [Fact]
    public void The_host_hears_the_start_in_its_order()
    {
        string language = Path.Combine(Folder, "ko.json");
        // The day entry looks like a date, so it shows whether texts pass through the JSON reader
        // unchanged.
        File.WriteAllText(language, """{"hello": "안녕", "day": "2024-01-01T00:00:00Z"}""");
        Host.On("AppConfig/getAppInfo", new Dictionary<string, string> { ["X-Orvane-Language"] = "ko-KR" });
        Host.On("AppConfig/getLanguageJsonPath", new { path = language });
        // Notes the last message the host had received when the container ran, which fixes its
        // place between two host messages.
        MainModuleStub.Container = () => ran.Add("container after " + Host.Told[^1]);

        var boot = Create();
        // These three are sent within Create, before any frame has run.
        Assert.Equal(["GlobalSettingService/getServerMilliTime", "AppConfig/getAppInfo", "AppConfig/getLanguageJsonPath"], Host.Told);
        Assert.Equal(4, Runtime.LoadingPriority);

        Frame();
        // Skips the three messages from Create; the four here belong to the first frame.
        Assert.Equal(
            ["UnityEngineInitFinish", "UnityContainerMgrInitFinish", "FirstScreenLoadingCompleted", "WidgetService/loading_widget"],
            Host.Told.Skip(3));
        Assert.Equal("container after UnityEngineInitFinish", ran[0]);
        // Parsing the body and writing it again compares the content regardless of how the message
        // was escaped.
        Assert.Equal(
            """{"id":1,"loading_type":"hide","progress":100,"title_style":"image","title":"Kivoro","content":""}""",
            Json.Write(Json.Parse((string)Host.Arrived[^1]["body"])["params"]["params"]));
        Assert.Equal(1700000000000, GetServerTimeTask.ServerMilliTime);
        Assert.Equal((Language.ko, "안녕"), (LanguageManager.Instance.CurLanguage, LanguageManager.Instance.GetStringForKey("hello")));
        Assert.Equal("2024-01-01T00:00:00Z", LanguageManager.Instance.GetStringForKey("day"));

        // The only frame in which the host's init data are heard.
        string heard = Host.Call("UnityInitService", "UnityInitAction", new { DeviceInfo = new { scaleFactor = 3, density = 2.75 } });
        Frame();
        // One frame later the same call is refused: the first gets code 0, this one 2, and its
        // density of 1 changes nothing.
        string late = Host.Call("UnityInitService", "UnityInitAction", new { DeviceInfo = new { density = 1 } });
        Frame();
        Assert.Equal((0, 2), ((int)Host.Replies[heard]["code"], (int)Host.Replies[late]["code"]));
        // The value comes from density, 2.75, and not from the field called scaleFactor, which is
        // 3.
        Assert.Equal(2.75f, GetNaInitDataTask.ScaleFactor);
        Assert.Contains("2.75", GetNaInitDataTask.UnityInitData_Consume());

        int finished = 0;
        boot.AppBootStateMachineFinishedCb += () => finished++;
        Until(() => ran.Contains("run"));
        // Two more frames would reveal a second call of the finished callback.
        Frame(2);
        Assert.Equal(1, finished);
        // The end of the state machine alone does not lower the priority. It stays at 4 until the
        // managers report that they are done, then drops to 2.
        Assert.Equal(4, Runtime.LoadingPriority);
        MonitorInitMgrsTask.InitMgrsFinish();
        Frame(3);
        Assert.Equal(2, Runtime.LoadingPriority);

        AppLaunchMgr.Instance.FirstScreenLoadComplete("HomePage");
        string log = File.ReadAllText(AppResourceManifestsPathUtility.BootLogPath);
        Assert.Contains(".AppBoot Start\t\t\tdelta: ", log);
        Assert.Contains("AppBootStateMachine stop in GameBootStrapState", log);
        Assert.Contains("FirstScreenLoadComplete HomePage", log);
    }

    [Fact]
    public void A_failing_module_container_stops_nothing_else()
    {
        // The exception must be logged, while the init data are still answered and the loading
        // priority still comes down to 2.
        MainModuleStub.Container = () => throw new Exception("boom");
        Create();
        Frame();
        string heard = Host.Call("UnityInitService", "UnityInitAction", new { DeviceInfo = new { density = 3 } });
        Frame();
        Assert.Equal(0, (int)Host.Replies[heard]["code"]);
        MonitorInitMgrsTask.InitMgrsFinish();
        Frame(5);
        Assert.Equal(2, Runtime.LoadingPriority);
        Assert.Contains(Errors, e => e.Contains("boom"));
    }

    /// <summary>
    /// The first two rows remove a package folder. The third has no list of code modules, and the
    /// fourth lists one that does not belong to this build.
    /// </summary>
    [Theory]
    [InlineData("packages", "")]
    [InlineData("server", "")]
    [InlineData("modules", "No code module")]
    [InlineData("strange modules", "not those of this build")]
    public void A_start_that_cannot_go_on_offers_another(string lacking, string error)
    {
        // The host answers the dialog with the positive button, and that leads to the restart
        // awaited below.
        Host.On("WidgetService/dialog_widget", "positive");
        if (lacking == "strange modules")
            TestPackage.Write(
                "packages", "ProPackage", "1",
                ("Assets/HybridCLRData/Dlls/manifest.json", """{ "HotUpdateDlls": ["a.bytes"] }"""), ("Assets/HybridCLRData/Dlls/a.bytes", "MZ"));
        else if (lacking != "modules")
            Directory.Delete(Path.Combine(Runtime.PackagedFolder, lacking), true);
        var boot = Create();
        // Code modules are looked for only with this switch on. It is set after Create, because
        // the configuration hangs on the boot object, and before the frames that load them.
        boot.ApkConf.enableHybridClR = error != "";
        try
        {
            Until(() => Host.Told.Contains("BasicService/restartApp"));
            Assert.Single(Host.Told, t => t == "WidgetService/dialog_widget");
            Assert.Contains(Errors, e => e.Contains("the start has failed") && e.Contains(error));
        }
        finally
        {
            boot.ApkConf.enableHybridClR = false;
            // This start does not reach its end by itself, so the flag is set by hand; otherwise
            // Dispose would wait for it.
            AppBoot.AppBootStateMachine.AppBootStateMachine.HasFinished = true;
        }
    }

    [Fact]
    public void The_online_environment_writes_no_timing()
    {
        // Replaces the test environment that the constructor saved.
        SharePreference.SaveString("serverEnv", "prod");
        Create();
        Frame(3);
        AppLaunchMgr.Instance.FirstScreenLoadComplete("HomePage");
        Assert.False(File.Exists(AppResourceManifestsPathUtility.BootLogPath));
    }

    [Fact]
    public void Packaged_addresses_replace_the_saved_ones_after_an_update_only()
    {
        string saved = AppResourceManifestsPathUtility.PPath_ResourceVersionInfo;
        Start();
        Assert.Equal(("1.0.0", Runtime.Version), (SharePreference.GetString("versionKey"), SharePreference.GetString("NativeVersionCache")));
        Assert.Equal(Material, AppBoot.AppBoot.ResourceVersionInfo.target_material_list[0]);

        // The saved application version still matches, so the saved addresses win over the
        // packaged ones.
        File.WriteAllText(saved, Json.Write(new { target_code = "kept" }));
        Start();
        Assert.Equal("kept", AppBoot.AppBoot.ResourceVersionInfo.target_code);

        // A file cut off in the middle is reported and replaced by the packaged one.
        File.WriteAllText(saved, "{\"target_code\": \"to");
        Start();
        Assert.Equal(Material, AppBoot.AppBoot.ResourceVersionInfo.target_material_list[0]);
        Assert.Contains(Errors, e => e.Contains("Recopy."));

        File.WriteAllText(saved, Json.Write(new { target_code = "old" }));
        // A different saved version looks like an update of the application, so the packaged file
        // with its empty target_code replaces the old one.
        SharePreference.SaveString("NativeVersionCache", "0.9");
        Start();
        Assert.Equal("", AppBoot.AppBoot.ResourceVersionInfo.target_code);

        void Start()
        {
            // Gives the previous start time to run out before its state is reset.
            if (AppBoot.AppBoot.Instance != null)
                Frame(20);
            // An entry left by the previous start would end the wait for run at once.
            ran.Clear();
            AgainFresh();
            Create();
            Until(() => ran.Contains("run"));
        }
    }

    /// <summary>
    /// Version 124 is written to the server folder below and 999 is not. The third address climbs
    /// out of its folder and yields no version.
    /// </summary>
    [Theory]
    [InlineData("server/ResPackage_124.manifest", true)]
    [InlineData("server/ResPackage_999.manifest", false)]
    [InlineData("server/ResPackage_1/../../x.manifest", false)]
    public void The_servers_addresses_are_kept_once_their_version_is_here(string material, bool kept)
    {
        TestPackage.Write("server", "ResPackage", "124");
        Host.On("NAServerReq/request", new { target_code = "new", target_material_list = new[] { material } });
        string saved = AppResourceManifestsPathUtility.PPath_ResourceVersionInfo;
        Create();
        Until(() => ran.Contains("run"));
        // The main module runs before the addresses are settled, so the test waits for the saved
        // file to change or for the error that explains why it does not.
        Until(() => kept ? File.ReadAllText(saved).Contains("124") : Errors.Any(e => e.Contains("DownloadResManifestAndBuiltinBundles failed") || e.Contains("No package version")));
        Assert.Equal(kept, File.ReadAllText(saved).Contains("new"));
        // The new addresses count from the next start: this one keeps its own information and
        // stays on package 123.
        Assert.Equal("", AppBoot.AppBoot.ResourceVersionInfo.target_code);
        Assert.Equal("123", framework.resourcemgr.ResourcesMgr.GetResPackageVersion());
    }

    /// <summary>
    /// The version is what stands between the underscore and the extension, so res_12.3.zip gives
    /// 12.3. Path parts, bare dots or a missing underscore are refused with an exception.
    /// </summary>
    [Theory]
    [InlineData("http://s/res/ResPackage_1.2.3.bytes", "1.2.3")]
    [InlineData("x/y/res_12.3.zip", "12.3")]
    [InlineData("http://s/res/ResPackage_1/../../../etc.bytes", null)]
    [InlineData("http://s/res/ResPackage_...bytes", null)]
    [InlineData("http://s/res/ResPackage", null)]
    public void A_version_from_outside_can_only_name_a_version(string material, string version)
    {
        if (version == null)
            Assert.Throws<InvalidDataException>(() => AppBoot.AppBootStateMachine.HotUpdateUrl.VersionOf(material));
        else
            Assert.Equal(version, AppBoot.AppBootStateMachine.HotUpdateUrl.VersionOf(material));
    }

    [Fact]
    public void The_size_is_watched_from_the_second_frame_on()
    {
        var boot = Create();
        int changes = 0;
        boot.ScreenResolutionChange += () => changes++;
        var (width, height) = (Screen.Width, Screen.Height);
        // The first frames let the boot object note the starting size, so that only later
        // differences count as changes.
        Frame(2);
        Screen.Resize(width + 10, height);
        Frame(2);
        // Only the height differs this time. Each resize is followed by two frames but must be
        // reported once, which makes 2.
        Screen.Resize(width + 10, height + 10);
        Frame(2);
        Assert.Equal(2, changes);
        // The screen is static, so its size is put back for the tests that follow.
        Screen.Resize(width, height);
    }

    [Fact]
    public void There_is_one_boot_object()
    {
        var first = Create();
        // A second creation returns null and logs instead of replacing the first object.
        Assert.Null(AppBoot.AppBoot.CreateInstance());
        new SceneObject("second").Add<AppBoot.AppBoot>();
        Assert.Same(first, AppBoot.AppBoot.Instance);
        // The two attempts together log the message three times.
        Assert.Equal(3, Errors.Count(e => e.Contains("Fatal error! AppBoot.Instance already exists.")));
    }
}
