/*
 * Plays the stage pieces of several games frame by frame and checks what they show and when. A
 * test calls Begin first, builds its objects by hand, then advances the loop with fixed frame
 * lengths, so a number of frames stands for a known time: 12 frames of 0.05 are 0.6 seconds. Loops
 * that wait for a callback have an upper bound, so a piece that never finishes fails an assertion
 * instead of hanging.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Effects;

/// <summary>What several games put on their stages.</summary>
public class StageTests : PageTest
{
    /// <summary>
    /// Makes a new material at each reading, so boxes don't share one and a change to one doesn't
    /// reach another.
    /// </summary>
    static Material Plain => new(Shader.Find("Unlit"));

    static SceneObject Box(string name, Transform parent = null)
    {
        var box = new SceneObject(name, parent);
        var renderer = box.Add<MeshRenderer>();
        renderer.Mesh = Primitives.RoundedBox(Vector3.One, 0);
        renderer.SharedMaterial = Plain;
        return box;
    }

    /// <summary>
    /// The light makes six full rounds and then goes on to the target: 6 * 5 + 2 + 1 = 33 steps for
    /// the first case, 6 * 2 + 0 + 1 = 13 for the second.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 33)]
    [InlineData(2, 0, 13)]
    public void A_light_stops_on_whoever_was_chosen_whatever_the_frame_rate(int count, int target, int steps)
    {
        Begin();
        // Both frame lengths must give the same list of steps. At 12 frames a second a step may
        // not be dropped just because a frame is long.
        foreach (double frame in new[] { 1 / 60.0, 1 / 12.0 })
        {
            var seen = new List<int>();
            int won = -1, frames = 0;
            ScrollSelector.Instance.Play_Spotlight(target, count, seen.Add, i => won = i);
            for (; won < 0 && frames * frame < 10; frames++)
                Loop.Frame(frame);
            Assert.Equal(target, won);
            Assert.Equal(Enumerable.Range(0, steps).Select(i => i % count), seen);
            // For five the run takes about 4.5 seconds at either frame rate.
            if (count == 5)
                Assert.InRange(frames * frame, 4.4, 4.6);
        }
    }

    [Fact]
    public void A_second_target_is_shown_once_and_then_passed_over()
    {
        Begin();
        var seen = new List<int>();
        int second = -1, last = -1;
        ScrollSelector.Instance.Play_Result(1, 3, 5, seen.Add, i => last = i, i =>
        {
            second = i;
            // Forgets the steps up to the second target, so seen then holds only what was lit
            // afterwards, where 3 may not appear.
            seen.Clear();
        });
        for (int i = 0; i < 300 && last < 0; i++)
            Loop.Frame(0.05);
        Assert.Equal((3, 1), (second, last));
        Assert.DoesNotContain(3, seen);
        ScrollSelector.Instance.Play_Spotlight(0, 1, seen.Add, null);
        // No frame has run since the new call, so the list still ends with the 1 on which the last
        // run stopped.
        Assert.Equal(1, seen[^1]);
    }

    [Fact]
    public void The_stage_grows_dark_around_one_and_is_bright_for_whatever_comes_next()
    {
        Begin();
        var stage = new SceneObject("stage");
        var background = Box("BlackBG", stage.Transform).Get<MeshRenderer>();
        background.SharedMaterial = new(Shader.Find("LitTransparent"));
        background.Material.SetColor("_BaseColor", new(0, 0, 0, 1));
        background.Enabled = false;
        // Reads the alpha of the black background: 0 is clear, .8 is as dark as it gets.
        float Dark() => background.Material.GetColor("_BaseColor").A;
        var avatar = new SceneObject("avatar");
        var hair = new SceneObject("hair", avatar.Transform);
        var layer = avatar.Add<SetFlyingBoxObjectsLayer>();
        var text = new SceneObject("text", null, ui: true);
        text.Add<Image>().Color = Color.White;
        text.Add<SetFlyingBoxBlackUI>().targetColor = Color.Black;

        layer.setTargetLayer = true;
        layer.EnableBlackBG_Anim();
        // The material was set to full black above; starting the animation has to bring it to
        // clear at once, or the stage would flash dark.
        Assert.Equal(0, Dark());
        // Two frames let the layer and the text colour follow, well before the fade is over.
        Frame(2);
        Assert.Equal((Layers.Index("NativeMapCapture"), Color.Black), (hair.Layer, text.Get<Image>().Color));
        for (int i = 0; i < 12; i++)
            Loop.Frame(0.05);
        Assert.Equal(.8f, Dark(), 3);

        layer.DisableBlackBG_Anim();
        layer.setDefaultLayer = true;
        Loop.Frame(0.05);
        Loop.Frame(0.05);
        // Layer and text are back after two frames, while the background is still fading and
        // therefore still enabled.
        Assert.Equal((Layers.Index("Player"), Color.White, true), (hair.Layer, text.Get<Image>().Color, background.Enabled));
        // The next one is meant before it is bright again.
        layer.setTargetLayer = true;
        // Only the flag was set this time, without another call to EnableBlackBG_Anim. The dark
        // must return to .8, and the end of the earlier fade must not switch the background off
        // under it.
        for (int i = 0; i < 12; i++)
            Loop.Frame(0.05);
        Assert.Equal((.8f, true), (Dark(), background.Enabled));
        // Destroying the stage in the dark must give the text its own colour back.
        EngineObject.DestroyNow(stage);
        Frame(2);
        Assert.Equal(Color.White, text.Get<Image>().Color);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Keys_show_children_and_boxes_differ()
    {
        Begin();
        var prop = new SceneObject("prop");
        var switcher = prop.Add<ChildSwitchController>();
        var parents = new[] { "a", "b" }.Select(n => new SceneObject(n, prop.Transform)).ToArray();
        foreach (var parent in parents)
            for (int i = 0; i < 3; i++)
                new SceneObject(parent.Name + i, parent.Transform);
        // Two rules share the key 1-1 and the parent, and the first of them wins. The last rule
        // points to index 3, one past the three children, so it can show nothing.
        switcher.switchRules =
        [
            new() { key = "1-1", parent = parents[0], childIndex = 1 }, new() { key = "1-1", parent = parents[0], childIndex = 2 },
            new() { key = "2-5", parent = parents[1], childIndex = 2 }, new() { key = "3-1", parent = parents[1], childIndex = 3 },
        ];
        // Skips the first transform found under a parent, which is the parent itself, and joins
        // the names of the children switched on.
        string Shown() => string.Join(' ', parents.SelectMany(p => p.GetAllInChildren<Transform>(true).Skip(1)).Where(t => t.SceneObject.ActiveSelf).Select(t => t.Name));
        // Blanks around a key and the empty entry between the commas are passed over.
        switcher.SwitchChildrenByKeys(" 1-1 ,, 2-5");
        Assert.Equal("a1 b2", Shown());
        // Neither key leads to a child, yet the children shown before are hidden: each call starts
        // afresh.
        switcher.SwitchChildrenByKeys("3-1,9-9");
        Assert.Equal("", Shown());

        var box = new SceneObject("box");
        for (int i = 0; i < 3; i++)
            new SceneObject("BlindboxRandomSet" + i, box.Transform);
        var sets = box.Add<BlindboxRandomizer>();
        sets.Init();
        // Single throws unless exactly one set is active. The same set two frames later shows that
        // the component doesn't draw again when its own start comes after Init.
        var first = sets.GetBlindboxRandomSets().Single(s => s.ActiveSelf);
        Frame(2);
        Assert.Same(first, sets.GetBlindboxRandomSets().Single(s => s.ActiveSelf));
        sets.HideAllSets();
        Assert.DoesNotContain(sets.GetBlindboxRandomSets(), s => s.ActiveSelf);
    }

    [Fact]
    public void Effects_are_loaded_once_kept_and_survive_their_stage()
    {
        const string Path = "Assets/Test/spark.prefab";
        // Cuts the seven characters of ".prefab" off, as the test asset is registered without its
        // extension.
        Begin((Path[..^7], """{ "name": "spark" }"""));
        var effects = MedEffectManager.Instance;
        var map = new SceneObject("map");
        effects.Stage = map.Transform;
        var shown = new List<SceneObject>();
        // A play without seconds has no time limit: it gets -1 and stays until it is recycled.
        void Play(float seconds = -1) => effects.PlayEffect("spark", Path, new(1, 2, 3), default, null, seconds, shown.Add);
        // Both calls come before the effect is loaded, so both callbacks have to wait for the
        // loading.
        Play(3);
        Play();
        Until(() => shown.Count == 2);
        Assert.Equal((new Vector3(1, 2, 3), true), (shown[0].Transform.LocalPosition, shown[0].Transform.IsBelow(map.Transform)));
        // Runs 3.1 seconds, just past the limit of the first effect; the second has none and
        // stays.
        for (int i = 0; i < 31; i++)
            Loop.Frame(0.1);
        Assert.Equal((false, true), (shown[0].IsActive, shown[1].IsActive));
        effects.RecycleEffect("spark", shown[1]);
        // Recycling the same object twice may not store it twice. Two objects are then free, so
        // three plays reuse both and make one more: five shown, three distinct. A double entry
        // would hand one object to two plays.
        effects.RecycleEffect("spark", shown[1]);
        Play();
        Play();
        Play();
        Assert.Equal(5, shown.Count);
        Assert.Equal(3, shown.Distinct().Count());

        // The effects under the map go with it. The next play must notice this and deliver a
        // living object, even without a stage.
        EngineObject.DestroyNow(map);
        effects.Stage = null;
        Play();
        Assert.True(shown[^1].IsActive);
        effects.ClearAll();
        // After ClearAll a returned effect is no longer kept for reuse but destroyed, within two
        // frames.
        effects.RecycleEffect("spark", shown[^1]);
        Frame(2);
        Assert.True(shown[^1].IsDestroyed);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// The board's face is 2 wide and the view 10 high. Aspect .5 gives a width of 5 and a scale of
    /// 2.5. Aspect 1.8 is held at 9/16, so the width is 5.625 and the scale 2.8125.
    /// </summary>
    [Theory]
    [InlineData(.5f, 2.5f)]
    [InlineData(1.8f, 2.8125f)]
    public void A_board_is_as_wide_as_a_phone_and_faces_the_camera(float aspect, float scale)
    {
        Begin();
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Aspect) = (true, 5, aspect);
        camera.Transform.Euler = new(20, 180, 0);
        var board = new SceneObject("board");
        Box("face", board.Transform).Transform.LocalScale = new(2, 1, .1f);
        var fixedBoard = board.Add<Fixed3DWorldCanvas>();
        Frame(2);
        Assert.Equal(scale, board.Transform.LocalScale.X, 3);
        fixedBoard.SetDepth(9);
        // The smallest float leaves the depth as it was, so the distance from the camera is still
        // 9.
        fixedBoard.SetDepth(float.MinValue);
        Assert.Equal(9, camera.WorldToViewport(board.Transform.Position).Z, 3);
    }

    [Fact]
    public void The_platform_swings_whoever_begins_to_the_front()
    {
        Begin();
        var platform = new SceneObject("platform");
        SceneObject root = new("root", platform.Transform), child = new("child", root.Transform);
        var lights = new SceneObject("LightGroup", platform.Transform);
        var (day, dark) = (new SceneObject("Daylight", lights.Transform), new SceneObject("Dark", lights.Transform));
        dark.SetActive(false);
        new SceneObject("camera", platform.Transform).Add<Camera>();
        var pick = new AnimationClip(1, false) { Name = "pick" };
        var animator = platform.Add<Animator>();
        // The "pick" state plays a clip of length 1 and then goes back to "rest", which gives the
        // motion an end to report.
        animator.Controller = AnimatorController.Read(
            JObject.Parse("""{ "states": { "rest": {}, "pick": { "clip": "pick", "to": { "rest": "" } } } }"""), _ => pick, null);
        var motion = platform.Add<LudoPlatformMotion>();
        (motion.platformRoot, motion.platformChild, motion.animName) = (root, child, "pick");
        var notes = new List<string>();
        motion.OnAnimStart += () => notes.Add("start");
        motion.OnAnimEnd += () => notes.Add("end");
        for (int i = 0; i < 20; i++)
            Loop.Frame(0.05);
        Assert.InRange(root.Transform.LocalEuler.Y, 28, 31);
        // Starts the turn; the 30 frames after it last 1.5 seconds, longer than the clip, so both
        // start and end can be told.
        motion.SetFirstAvatar(2);
        for (int i = 0; i < 30; i++)
            Loop.Frame(0.05);
        Assert.Equal(90, child.Transform.Euler.Y, 2);
        // The joined text shows that each callback came once and in order, with the dark light in
        // place of the daylight.
        Assert.Equal((false, true, "start end"), (day.ActiveSelf, dark.ActiveSelf, string.Join(' ', notes)));
        Assert.Empty(Errors);
    }

    [Fact]
    public void An_arrow_band_begins_at_an_anchor_and_rests_while_nobody_sees_it()
    {
        Begin();
        var arrow = Box("arrow");
        var anchors = new SceneObject("AnchorPoints", arrow.Transform);
        // Uneven distances tell an anchor's place from its index: index 2 lies at 2 of 4 and gives
        // .5.
        foreach (float x in new[] { 0, 1, 2, 4 })
            new SceneObject("anchor", anchors.Transform).Transform.LocalPosition = new(x, 0, 0);
        var path = arrow.Add<ArrowModelPath>();
        // Before its first frame, as when one comes back into a round.
        path.SetArrowPath(1);
        Frame(2);
        var band = arrow.Get<MeshRenderer>();
        // Choosing a path doesn't show the band; that takes SetArrowPathActive.
        Assert.False(band.Enabled);
        path.SetArrowPathActive(true);
        path.SetArrowPath(3);
        // The later of two calls in one frame wins, so the band begins at anchor 2 and not at 3.
        path.SetArrowPath(2);
        for (int i = 0; i < 22; i++)
            Loop.Frame(0.05);
        Assert.Equal((.5f, 1f, true), (band.Material.GetFloat("_StartPos"), band.Material.GetFloat("_Alpha"), band.Enabled));
        path.SetArrowPathActive(false);
        // The band fades for about a second, and its renderer is switched off once that is over,
        // so it is no longer drawn.
        for (int i = 0; i < 22; i++)
            Loop.Frame(0.05);
        Assert.False(band.Enabled);
        Assert.Empty(Errors);
    }
}
