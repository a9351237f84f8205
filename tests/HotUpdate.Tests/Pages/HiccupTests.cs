/*
 * Compares what a page shows after a short failure with what it shows undisturbed. Visit is the
 * common path: switch a fault on, enter, switch it off after two seconds of frames, let ten more
 * pass, count with Seen, leave. The tests learn the usual counts from undisturbed visits and hand
 * them to a disturbed one, which must reach at least the same numbers. The constructor starts the
 * game and records in asked the server paths that one test later lets fail. Another test covers a
 * page with a second one and checks that it hides and returns.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>
/// The network fails for two seconds while one enters a page. Ten seconds later all is there that would have been there without it.
/// </summary>
public class HiccupTests : JoinedTest, IClassFixture<HiddenWindow>
{
    const string Mina = "20000001", Container = "page";
    /// <summary>
    /// Time is counted in frames here, 30 to the second, so 2 * PerSecond is 60 frames. Patience is
    /// in real seconds, while MostToLoad and Quiet are frames again.
    /// </summary>
    const int PerSecond = 30, Groups = 3, Patience = 20, MostToLoad = 150, Quiet = 10;

    /// <summary>
    /// Paths without outer slashes, so that "/a/b" and "a/b" count as one. It keeps growing during
    /// every visit, hence the Clear before the visit that matters.
    /// </summary>
    readonly HashSet<string> asked = [];

    public HiccupTests()
    {
        Phone.GuestCalled += (service, action, parameters) =>
        {
            // A call whose parameters are no object, or have no path, gives null here and is
            // passed over.
            if (service == "NAServerReq" && (string)(parameters as JObject)?["path"] is { } path)
                asked.Add(path.Trim('/'));
        };
        new SceneObject("[Game]").Add<Game>().InitMgrs().MoveNext();
        GameNAMgr.InitByReflection();
        GameNAMgr.UnityEngineReady = true;
        Phone.Guest.PostEvent("EventUnityHoldMsgComplete");
        Frame();
        bool isKnown = false;
        // The listener has to be there before the task starts, or a quick answer would be missed
        // and Until would wait in vain.
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
    }

    void Page(string action, object parameters) => Call("UnitySceneStackService", action, parameters);

    void Enter(string scene, object opening)
    {
        // Params travels as JSON text within the call, not as a nested object.
        Page("onCreate", new { SceneName = scene, ContainerId = Container, Params = Json.Write(opening) });
        Page("onResume", new { ContainerId = Container });
        if (scene != "PrivateChatScene")
            return;
        Call("InteractiveZoneService", "StartPrivateChat", new
        {
            privateChatId = Mina, chatFriend = new { userId = Mina, accountState = 0 }, cameraParam = new { cameraFovType = 0 },
            chatBackGround = new { bgId = "", isDark = false, bgPath = "", bgOwnerId = "", VipURL = "" },
        });
        Call("InteractiveZoneService", "PlayPrivateChatEvent", new JArray());
    }

    void Leave()
    {
        Page("onFinish", new { ContainerId = Container, PreviousContainerId = "" });
        Frame(PerSecond);
    }

    /// <summary>What can be seen, by name and number.</summary>
    static Dictionary<string, int> Seen()
    {
        // The key tells the kinds apart: a plain name for a renderer, quotes around a label's
        // text, "(picture)" after an image. Labels with a digit are left out, since times and
        // counts may differ between two visits without anything being lost.
        var seen = new Dictionary<string, int>();
        foreach (var scene in Scene.Loaded)
            foreach (var root in scene.Roots.Where(r => r.ActiveSelf))
            {
                // Sparks come and go with somebody's mood.
                foreach (var drawn in root.GetAllInChildren<Renderer>().Where(one => one is not ParticleRenderer))
                    Add(drawn.SceneObject.Name);
                foreach (var label in root.GetAllInChildren<Label>())
                    if (!string.IsNullOrWhiteSpace(label.Text) && !label.Text.Any(char.IsDigit))
                        Add($"\"{label.Text}\"");
                foreach (var picture in root.GetAllInChildren<RawImage>())
                    if (picture.Texture != null)
                        Add(picture.SceneObject.Name + " (picture)");
            }
        if (NetManager.Instance.RoomNet.isRoomChatInit)
            Add("(hears the room's chat)");
        return seen;

        // The first find starts from 0, so five renderers named body_LOD0 end as one entry with
        // the value 5.
        void Add(string name) => seen[name] = seen.GetValueOrDefault(name) + 1;
    }

    /// <summary>
    /// Plays until nothing loads any more. On a busy computer ten seconds of frames pass before the files are there, and an empty page would
    /// be taken for the usual one.
    /// </summary>
    static void Settle()
    {
        // Ends after 10 frames in a row without work, or after 150 in any case. Work in the ninth
        // quiet frame sets the count back to 0, so a short pause between two files doesn't end the
        // wait.
        for (int frames = 0, quiet = 0; frames < MostToLoad && quiet < Quiet; frames++)
        {
            Frame();
            quiet = HasWorked() ? 0 : quiet + 1;
        }
    }

    /// <summary>
    /// Without usual this is a visit to learn from, and Settle decides when the page is complete.
    /// With usual it waits for those very counts, and gives back what was seen last even if they
    /// were never reached, so that the caller can name what is missing.
    /// </summary>
    Dictionary<string, int> Visit(string scene, object opening, Action begin = null, Action end = null, Dictionary<string, int> usual = null)
    {
        // The fault must be on before the page is entered, as the first requests go out while it
        // opens.
        begin?.Invoke();
        Enter(scene, opening);
        Frame(2 * PerSecond);
        end?.Invoke();
        Frame(10 * PerSecond);
        if (usual == null)
            Settle();
        var seen = Seen();
        // Files load in real time, however quickly the frames pass.
        for (var since = Stopwatch.StartNew(); since.Elapsed.TotalSeconds < Patience && usual?.Any(one => seen.GetValueOrDefault(one.Key) < one.Value) == true;)
        {
            // Sleeping gives the files real time, and the frame after it lets the game take up
            // what has arrived. The loop ends as soon as no name is below its usual count; with
            // usual null it doesn't run at all.
            System.Threading.Thread.Sleep(20);
            Frame();
            seen = Seen();
        }
        Leave();
        // Unloading after the page has gone makes the next visit load its files again. With them
        // still in memory, a fault in loading could go unnoticed.
        ResourcesMgr.UnloadUnusedAndGc(true);
        Frame(5);
        return seen;
    }

    [Theory]
    [InlineData("PersonalSpaceScene", """{"enterMyRoom":1,"cameraFovType":1}""")]
    [InlineData("PersonalSpaceScene", """{"userId":"20000001","cameraFovType":1}""")]
    [InlineData("PrivateChatScene", "{}")]
    [InlineData("MapSquareScene", "{}")]
    [InlineData("HomePageScene", "{}")]
    [InlineData("StatusPostScene", "{}")]
    [InlineData("ShowOffScene", "{}")]
    [InlineData("IMBackgroundScene", """{"other_uid":"20000002"}""")]
    [InlineData("FloatingScene", """{"a":1}""")]
    [InlineData("LudoGameScene", "{}")]
    public void All_is_there_after_a_moment_without_its_files(string scene, string parameters)
    {
        Allow("");
        var opening = JObject.Parse(parameters);
        var once = Visit(scene, opening);
        // Names found in both visits count, with the numbers of the second: {a:1, b:1} and then
        // {a:2, c:1} give {a:2}. The square has fixed numbers instead and is visited once less.
        var usual = scene == "MapSquareScene" ? Crowd : Visit(scene, opening).Where(one => once.ContainsKey(one.Key)).ToDictionary();
        // With nothing to compare, the check at the end would pass whatever happened.
        Assert.NotEmpty(usual);
        var seen = Visit(scene, opening, () => PackageFaults.Add("Assets/", 0, fail: true), PackageFaults.Clear, usual);
        // More than usual is fine; a name fails when it has fewer than before.
        Assert.Empty(usual.Where(one => seen.GetValueOrDefault(one.Key) < one.Value).Select(one => one.Key));
    }

    [Theory]
    [InlineData("StatusPostScene")]
    [InlineData("ShowOffScene")]
    [InlineData("LudoGameScene")]
    public void A_page_below_another_one_shows_nothing_of_itself(string scene)
    {
        Allow("");
        Enter(scene, new { });
        Frame(2 * PerSecond);
        // Panels and renderers are remembered while the page is in front, so that the same objects
        // can be asked again once it is covered and once it is back.
        UIBasePanel[] panels = [.. UIManager.Instance.UIList.Where(panel => panel != null && panel.SceneObject.IsActive)];
        var drawn = Scene.FindAll<Renderer>().Where(renderer => renderer.IsLive).ToList();
        Assert.NotEmpty(panels);
        Assert.NotEmpty(drawn);
        Page("onCreate", new { SceneName = "Empty", ContainerId = "above", Params = "{}" });
        Frame(3);
        Assert.All(panels, panel => Assert.True(panel.IsHideInScreen()));
        // A remembered renderer may be gone by now, which is as good as hidden. The panels, in
        // contrast, must still exist and say that they are hidden.
        Assert.DoesNotContain(drawn, renderer => renderer != null && renderer.IsLive && renderer.SceneObject.IsActive);
        Page("onFinish", new { ContainerId = "above", PreviousContainerId = Container });
        Frame(3);
        Assert.All(panels, panel => Assert.False(panel.IsHideInScreen()));
        // One renderer in sight is enough here, while every remembered panel has to be back.
        Assert.Contains(drawn, renderer => renderer != null && renderer.IsLive && renderer.SceneObject.IsActive);
        Leave();
    }

    /// <summary>A square shows others each time, in other clothes.</summary>
    static Dictionary<string, int> Crowd => new() { ["body_LOD0"] = 5, ["head_LOD0"] = 5, ["\"map_square_title_nearby_kivories\""] = 1 };

    [Theory]
    [InlineData("PersonalSpaceScene", """{"enterMyRoom":1,"cameraFovType":1}""")]
    [InlineData("PersonalSpaceScene", """{"userId":"20000001","cameraFovType":1}""")]
    [InlineData("PrivateChatScene", "{}")]
    [InlineData("MapSquareScene", "{}")]
    [InlineData("HomePageScene", "{}")]
    [InlineData("PersonalHomePageScene", """{"userId":"20000001"}""")]
    public void All_is_there_after_a_moment_without_a_server(string scene, string parameters)
    {
        // What failed may be told.
        Allow("");
        var opening = JObject.Parse(parameters);
        // People say now this, now that.
        var once = Visit(scene, opening);
        // Drops what the start and the first visit asked for, so that the faults fall on paths
        // this page asks for when entered again.
        asked.Clear();
        var usual = Visit(scene, opening).Where(one => once.ContainsKey(one.Key)).ToDictionary();
        Assert.NotEmpty(usual);
        Assert.NotEmpty(asked);
        if (scene == "MapSquareScene")
            usual = Crowd;
        // All at once would rightly end at "Try again".
        foreach (var group in asked.Order().Index().GroupBy(one => one.Index % Groups, one => one.Item).ToList())
        {
            // The index modulo 3 deals the sorted paths out in turn: of five, the first and fourth
            // fail together, then the second and fifth, then the third alone. The groups are fixed
            // before this loop, since the visits in it go on adding to asked.
            var seen = Visit(scene, opening, () =>
            {
                foreach (string path in group)
                    Phone.Server.Faults.Set(JObject.FromObject(new { path, status = 500 }));
            }, () => Phone.Server.Faults.Set([]), usual);
            // The message names both the things lost and the paths that failed with them, which
            // narrows a failure down to a third of the requests.
            var lost = usual.Where(one => seen.GetValueOrDefault(one.Key) < one.Value).Select(one => one.Key).ToList();
            Assert.True(lost.Count == 0, $"{string.Join(", ", lost)} without {string.Join(", ", group)}");
        }
    }
}
