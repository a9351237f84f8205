/*
 * Runs whole squares on the frame loop, from creation through SquareClusterMgr to disposal, and
 * looks at their data, people, camera, sounds and loading. The constructor sets up the window,
 * device level, content and the objects that drive updates; a test then makes a square, usually
 * puts people on it with Fill, and lets Frame or Until move time on. SquareClusterMgr, Messenger,
 * Screen and SharePreference are reached statically, so their state is shared beyond a single
 * square. The last tests need no square and check plain calculations.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests.Square;

/// <summary>Squares with their real scene, and nobody to see them.</summary>
public class SquareTests : FeatureTest
{
    /// <summary>
    /// Window size and device level set here are defaults. A test that needs others overwrites them
    /// before it creates its square.
    /// </summary>
    public SquareTests()
    {
        MainThread.Adopt();
        TypeNames.Add(typeof(SquareMdu).Assembly);
        Screen.Resize(540, 1170);
        SharePreference.SaveInt("key_performance_device_level", (int)DeviceLevel.High);
        BuiltContent.Open();
        new SceneObject("loop").Add<Features>();
        new SceneObject("sky").Add<EnvSettingsLoader>();
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
    }

    /// <summary>
    /// Passes the time of each frame on to the application and the square world. No test calls
    /// these updates itself; they come with Frame and Until.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
        }
    }

    /// <summary>Without a post, and so with nobody on it.</summary>
    static SquareMdu Square(string id = "test", SquareMduType kind = SquareMduType.ShowOffSquare) => SquareClusterMgr.Instance.CreateSquareMdu(id, kind, null);

    static SquareUserInfo Person(int index) => new() { UserId = "u" + index, Index = index };

    /// <summary>
    /// Merging comes first, because CreateSquareItems takes no list and works from the data already
    /// merged. The people are u0 to u(count - 1), with matching indices.
    /// </summary>
    static void Fill(SquareMdu square, int count)
    {
        square.ControllerGroup.SquareDataCtr.MergeSquareItems([.. Enumerable.Range(0, count).Select(Person)], false);
        square.ControllerGroup.SquareDataCtr.CreateSquareItems();
    }

    [Fact]
    public void Squares_run_beside_each_other()
    {
        SquareMdu first = Square("a"), second = Square("b");
        // An id that exists gives back its square even when another kind is asked for, and the
        // request adds nothing to the counts below.
        Assert.Same(first, Square("a", SquareMduType.EchoSquare));
        Assert.Equal((2, 2), (SquareClusterMgr.Instance.GetCount(SquareMduType.ShowOffSquare), SquareClusterMgr.Instance.GetActiveCount(SquareMduType.ShowOffSquare)));
        Assert.Equal("sc_mapsquare_start_b", second.Root.SceneObject.Name);
        Fill(first, 5);
        first.OnPause();
        // Pausing twice must count once: the one square still active is b.
        first.OnPause();
        Assert.Equal((false, 1), (first.Root.SceneObject.IsActive, SquareClusterMgr.Instance.GetAllActiveCount()));
        Fill(second, 3);
        SquareClusterMgr.Instance.DisposeSquareMdu("b");
        // Disposing an id that is already gone must do no harm, neither to the call nor to square
        // a, which resumes afterwards with its five people.
        SquareClusterMgr.Instance.DisposeSquareMdu("b");
        first.OnResume();
        Frame(5);
        Assert.True(first.MduRunning && first.Root.SceneObject.IsActive);
        Assert.Equal(5, first.ControllerGroup.SquarePatrolCtr.AllSquareActors.Count);
        Assert.Null(SquareClusterMgr.Instance.GetSquareRootById("b"));
        // Still 2 with b disposed: this count is expected not to go down with a dispose, while
        // looking up b's root gives null.
        Assert.Equal(2, SquareClusterMgr.Instance.GetCount(SquareMduType.ShowOffSquare));
    }

    /// <summary>
    /// The names are joined in the order they are returned, so order counts too. At home, rain
    /// takes the place of the hour's sound: a rainstorm in period 2 gives "rain" without "night".
    /// At the beach the sea is heard as well, and a null weather leaves sea and night.
    /// </summary>
    [Theory]
    [InlineData("home", "sunny", 0, "town")]
    [InlineData("home", "cloudy", 2, "night")]
    [InlineData("home", "rainstorm", 2, "rain")]
    [InlineData("beach", "rain", 0, "rain sea")]
    [InlineData("beach", null, 2, "sea night")]
    public void A_place_sounds_by_where_it_is_its_hour_and_its_weather(string place, string weather, int period, string sounds) =>
        Assert.Equal(sounds, string.Join(' ', SquareSoundCtr.SoundsOf(place, weather, period).Select(System.IO.Path.GetFileNameWithoutExtension)));

    [Theory]
    [InlineData("harbour")]
    [InlineData("beach")]
    [InlineData("oldtown")]
    [InlineData("home")]
    public void Steps_are_heard_on_every_ground(string place) => Assert.True(ResourcesMgr.HasAsset(SquareSoundCtr.StepOn(place)));

    [Fact]
    public void A_square_takes_all_that_it_brought_with_it()
    {
        static int Objects() => Scene.FindAll<Transform>(true).Count;
        void Visit()
        {
            Fill(Square("a"), 9);
            Frame(30);
            SquareClusterMgr.Instance.DisposeSquareMdu("a");
            Frame(450);
        }
        // This visit isn't measured. What a first square leaves behind for good is counted into
        // before, so the test fails on growth over the two visits that follow.
        Visit();
        // Bodies are kept for a while, for whoever comes next.
        Until(() => !Scene.FindAll<Transform>(true).Exists(t => t.SceneObject.Name.Contains("Avatar#")), 3000);
        int before = Objects();
        Visit();
        Visit();
        Until(() => Objects() <= before, 3000);
    }

    [Fact]
    public void Pages_go_on_after_the_last_one_who_is_there()
    {
        var model = Square().Model;
        foreach (int index in new[] { 1, 2, 3 })
            model.AddToSquareItemsDataDic(Person(index));
        model.SetSquareItemDispose("u2");
        model.AddToSquareItemsDataDic(Person(4));
        // The answer is expected to be u3 although u4 was added later, after u2 had gone.
        Assert.Equal("u3", model.GetTheLastSquareUserId());
        model.AddToSquareItemsDataDic(new SquareShowOffInfo { ShowOffId = "p1", UserId = "u9" });
        // A post with FiveFlag is passed over when the last post is asked for, so p1 stays the
        // answer. It also outlives the disposal by user id below, which takes p1 away but leaves
        // p2 to be found for u9.
        model.AddToSquareItemsDataDic(new SquareShowOffInfo { ShowOffId = "p2", UserId = "u9", FiveFlag = true });
        Assert.Equal("p1", model.GetTheLastShowOffId());
        model.SetSquareItemDisposeByUserId("u9");
        Assert.Equal((null, "p2"), (model.GetSquareItemByKey("p1"), model.GetSquareShowOffByUid("u9").ShowOffId));
    }

    [Theory]
    [InlineData(540, 1170)]
    [InlineData(540, 720)]
    [InlineData(1600, 900)]
    public void Whoever_is_in_sight_is_there_in_any_window(int width, int height)
    {
        Screen.Resize(width, height);
        SharePreference.SaveInt("key_performance_device_level", (int)DeviceLevel.Super);
        Square("map", SquareMduType.IntimateSquare);
        var square = SquareClusterMgr.Instance.GetSquareMduById("map");
        Fill(square, 31);
        var camera = square.ControllerGroup.SquareCameraCtrl;
        // The fixed seed gives the same route in each run. The upper bounds of Next are exclusive,
        // so x goes from -15 to 15 and z from -18 to 18.
        var random = new Random(3);
        for (int i = 0; i < 12; i++)
        {
            // In the first round the window changes under the standing square and the camera
            // stays. The sizes from the test data therefore matter for how the square is created;
            // the checks themselves run at 1600 by 900.
            if (i > 0)
                camera.SetMoveTarget(random.Next(-15, 16), random.Next(-18, 19));
            else
                Screen.Resize(1600, 900);
            Frame(90);
            foreach (var actor in square.ControllerGroup.SquarePatrolCtr.AllSquareActors.Values)
            {
                // Measured one unit above the ground position, so that it is the body that counts.
                // Viewport coordinates between 0 and 1 are in the picture. The rule goes one way:
                // somebody out of sight may have an agent too.
                var seen = square.Camera.WorldToViewport(actor.GetPosition() + Vector3.UnitY);
                if (seen is { X: > 0 and < 1, Y: > 0 and < 1 })
                    Assert.NotNull(square.ControllerGroup.SquareAgentCtr.GetSquareAgent(actor.UniqueId));
            }
        }
    }

    /// <summary>It shows nine people. Nobody who can be seen is missing while somebody has a figure who can't.</summary>
    [Fact]
    public void A_weak_device_shows_those_in_sight()
    {
        SharePreference.SaveInt("key_performance_device_level", (int)DeviceLevel.Low);
        var square = Square("map", SquareMduType.IntimateSquare);
        Fill(square, 31);
        var camera = square.ControllerGroup.SquareCameraCtrl;
        foreach (var (x, z) in new[] { (0, 0), (3, 0), (3, 5), (-2, 9), (0, -4) })
        {
            camera.SetMoveTarget(x, z);
            Frame(130);
            // Splits the people by whether they have a figure and keeps their places in the
            // viewport. A lookup gives an empty sequence for a missing key, so neither half needs
            // a check.
            var people = square.ControllerGroup.SquarePatrolCtr.AllSquareActors.Values.ToLookup(
                actor => square.ControllerGroup.SquareAgentCtr.GetSquareAgent(actor.UniqueId) != null,
                actor => square.Camera.WorldToViewport(actor.GetPosition() + Vector3.UnitY));
            Assert.InRange(people[true].Count(), 1, 9);
            // Figures out of sight are a fault only while somebody visible has none. Even then a
            // margin of .2 is allowed around the picture: a figure at X 1.1 passes, one at 1.3
            // fails.
            if (people[false].Any(place => place is { X: > 0 and < 1, Y: > 0 and < 1 }))
                Assert.All(people[true], place => Assert.True(place is { X: > -.2f and < 1.2f, Y: > -.2f and < 1.2f }, place.ToString()));
        }
    }

    [Fact]
    public void Who_comes_first_stands_around_the_middle()
    {
        var square = Square("map", SquareMduType.MapSquare);
        Fill(square, 60);
        // Moves the view away first, so that the reset has something to undo. Directly after
        // creation, before another frame, u0 must have a figure.
        square.ControllerGroup.SquareCameraCtrl.SetMoveTarget(30, 0);
        Frame(90);
        square.ControllerGroup.SquareDataCtr._ResetView();
        square.ControllerGroup.SquareDataCtr.CreateSquareItems();
        Assert.Contains("u0", Made());
        var first = Made();
        // Three frames later the same set must stand there: the first choice has to be the right
        // one already, not one that is replaced at once.
        Frame(3);
        Assert.Equal(first, Made());

        HashSet<string> Made() => [.. square.ControllerGroup.SquareAgentCtr.GetAllActiveSquareAgent().Select(agent => agent.UniqueId)];
    }

    [Fact]
    public void A_pinch_ends_in_one_of_three_sizes()
    {
        var camera = Square().ControllerGroup.SquareCameraCtrl;
        int maps = 0;
        Messenger.AddListener(MsgType.OpenNativeMapFromSquare, () => maps++);
        // One whole gesture: the same factor at each step, then the end of the pinch, which picks
        // the gear, then 60 frames for the size to settle.
        void Pinch(float by, int steps)
        {
            for (int i = 0; i < steps; i++)
                camera.HandlePinchGesture(by, 0, 0);
            camera.HandlePinchEndedGesture();
            Frame(60);
        }
        Pinch(1.04f, 40);
        Assert.Equal((CameraZoomGear.Middle, SquareCameraController.MiddleSize), (camera.TargetZoomGear, MathF.Round(camera.targetCamera.OrthographicSize, 1)));
        Pinch(0.97f, 9);
        Assert.Equal((CameraZoomGear.Far, SquareCameraController.FarSize, 0), (camera.TargetZoomGear, MathF.Round(camera.targetCamera.OrthographicSize, 1), maps));
        // The native map opens when a pinch goes on outwards from Far. The pinch before ended in
        // Far with no message; the 60 steps of this one must give a single message, not one per
        // step.
        Pinch(0.95f, 60);
        Assert.Equal((CameraZoomGear.Far, 1), (camera.TargetZoomGear, maps));
    }

    /// <summary>
    /// Swiping towards negative x reaches the right edge. In the narrow window 14 steps of -14 make
    /// -196 and don't lead on, while 40 steps make -560 and do. The wide rows carry a 1 on the
    /// other axis, which must not change the edge that is reported.
    /// </summary>
    [Theory]
    [InlineData(540, 1170, -14, 0, 40, RefreshDirection.Right, true)]
    [InlineData(540, 1170, -14, 0, 14, RefreshDirection.Right, false)]
    [InlineData(1600, 900, 1, -40, 40, RefreshDirection.Up, true)]
    [InlineData(1600, 900, 40, 1, 40, RefreshDirection.Left, true)]
    public void Pulling_far_over_an_edge_leads_on(int width, int height, float dx, float dy, int steps, RefreshDirection edge, bool leadsOn)
    {
        Screen.Resize(width, height);
        var camera = Square().ControllerGroup.SquareCameraCtrl;
        List<string> heard = [];
        // All four messages go into one list under short names, so that their order can be
        // checked: "at" must come first and "end" last.
        foreach (var (message, name) in new[]
        {
            (MsgType.SquareSlidesToTheBorder, "at"), (MsgType.SquareSlidesBeyondTheBorders, "beyond"), (MsgType.SquareBoundaryStopsSliding, "over"),
            (MsgType.SquareSlidesEnterTheBorders, "end"),
        })
            Messenger.AddListener<RefreshDirection>(message, direction => heard.Add($"{name} {direction}"));
        Frame(5);
        for (int i = 0; i < steps; i++)
        {
            camera.HandleSwipeGesture(dx, dy, default);
            Frame();
        }
        camera.HandleSwipeEndGesture();
        Assert.Equal($"at {edge}", heard[0]);
        Assert.Equal(leadsOn, heard.Contains($"over {edge}"));
        Assert.Equal($"end {edge}", heard[^1]);
        Frame(90);
        var (min, max) = camera.GetScope();
        // The smaller distance to the two limits on each axis. With a scope from -10 to 10, a
        // camera at 9 is 19 and 1 away, and 1 is too near: after the pull it must come to rest
        // more than 1.5 inside.
        var left = Vector2.Min(camera.GetCameraParam().Position - min, max - camera.GetCameraParam().Position);
        Assert.True(MathF.Min(left.X, left.Y) > 1.5f);
    }

    [Fact]
    public void What_matters_most_loads_first()
    {
        var loads = Square().ControllerGroup.SquareLoadSortCtrl;
        List<string> started = [];
        // A load that may start at once runs its action and returns the callback that reports it
        // done. One that has to wait returns null, as "far" does.
        var done = loads.RegisteLoad(0, "me", () => started.Add("me"));
        Assert.Null(loads.RegisteLoad(2, "far", () => started.Add("far")));
        loads.RegisteLoad(1, "friend", () => started.Add("friend"));
        loads.RegisteLoad(1, "other", () => started.Add("other"));
        Assert.Equal(["me"], started);
        // With rank 0 finished, both loads of rank 1 start within this call, without a frame,
        // while rank 2 goes on waiting.
        done("me");
        Assert.Equal(["me", "friend", "other"], started);
        done("friend");
        // A removed load no longer holds others back. With friend done and other removed, "far"
        // gets its turn within two frames.
        loads.RemoveLoad("other");
        Frame(2);
        Assert.Equal(["me", "friend", "other", "far"], started);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Better_clothes_are_worth_a_restart_on_the_square_only(bool isThere)
    {
        var square = Square("map", SquareMduType.MapSquare);
        if (!isThere)
            square.OnPause();
        TestPackage.Open(Folder, new() { ["Assets/coat.bytes"] = new byte[1000] }, "ResPackage", "HeightCloth");
        var clothes = UpdateResLoadModel.Instance;
        clothes.Init();
        clothes.ResumeDownload();
        // Waits for the download and not for the dialog, since with a paused square the download
        // ends just the same and no dialog comes.
        Until(() => !clothes.NeedDownload);
        Assert.Equal(isThere, Host.Arrived.Any(a => a.ToString().Contains("dialog_downloaded_title")));
    }

    /// <summary>
    /// Each period includes its first minute: 06:00 is already 0 and 17:30 already 1. Period 2
    /// starts by 19:30 and runs over midnight, so 05:59 still belongs to it.
    /// </summary>
    [Theory]
    [InlineData("05:59", 2)]
    [InlineData("06:00", 0)]
    [InlineData("17:29", 0)]
    [InlineData("17:30", 1)]
    [InlineData("19:30", 2)]
    public void The_ground_follows_the_day(string time, int period) => Assert.Equal(period, SquareTimePeriodHelper.PeriodOf(DateTime.Parse("2026-01-01 " + time)));

    /// <summary>
    /// The point lies far units from (1, 0, 2), turned by degrees away from the x axis. At distance
    /// 5, 14 degrees are inside and 16 outside; at 7 even straight ahead is too far.
    /// </summary>
    [Theory]
    [InlineData(5, 14, true)]
    [InlineData(5, 16, false)]
    [InlineData(7, 0, false)]
    public void A_swipe_finds_the_neighbour_in_its_way(float far, float degrees, bool isFound)
    {
        var (sin, cos) = MathF.SinCos(degrees * Angles.ToRadians);
        Assert.Equal(isFound, SquareFocus.IsPointInSector(new Vector3(1, 0, 2) + new Vector3(cos, 0, sin) * far, new(1, 0, 2), new(6, 0, 0)));
    }
}
