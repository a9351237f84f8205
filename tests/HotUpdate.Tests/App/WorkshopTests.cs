/*
 * Opens the developers' workshop in a hidden window and tries its benches one by one, by pictures,
 * by the objects in the scene and by pressing what can be pressed. The constructor starts the game
 * up to a ready Launcher and opens the workshop. A test then calls Open, which starts a bench and
 * waits until it has settled, lets time pass with Play and presses buttons by name. Time is
 * counted in frames of fixed length, so two pictures of the same state can be compared byte by
 * byte.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ArtVerificationTool;
using AssetCfg;
using KivoroGame;
using Kivoro.DynamicPerformance;

namespace HotUpdate.Tests;

/// <summary>Benches stand without phone, server and people. Each leaves its picture in "pictures/benches".</summary>
public sealed class WorkshopTests : RunningTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// Seconds is how long a bench has to stand, Rate how many frames make up one second in Play;
    /// together 90 frames.
    /// </summary>
    const int Seconds = 3, Rate = 30;

    /// <summary>They take pictures, which go on for real seconds and also when nobody looks any more.</summary>
    static readonly string[] slow = ["Measure", "Take a picture", "Ten in a row", "Great moments"];

    readonly Workshop workshop;

    /// <summary>
    /// Static, since the test runner reads the names before any instance exists.
    /// </summary>
    public static TheoryData<string> Benches => [.. Workshop.Benches().Select(static b => b.Name)];

    public WorkshopTests()
    {
        MainThread.Adopt();
        TypeNames.Add(typeof(Game).Assembly);
        Runtime.Begin(Path.Combine(BuiltContent.Folder, "packaged"), Path.Combine(Folder, "persistent"), Path.Combine(Folder, "temporary"));
        // Nothing goes out to a phone and the store is a pretended one. Both are set before the
        // Launcher is added, which starts using them.
        HostEndpoint.Receiver = static _ => { };
        HostEndpoint.Store = new Boot.Tests.FakeHost.FakeStore();
        Screen.Resize(540, 1170);
        var launcher = new SceneObject("Launcher").Add<Launcher>();
        Until(() => launcher.IsReady);
        workshop = Workshop.Open(static () => { });
    }

    [Theory, MemberData(nameof(Benches))]
    public void EveryBenchStandsForSomeSeconds(string name)
    {
        Open(name);
        Play(Seconds);
        Keep(name);
    }

    [Fact]
    public void EveryLeverCanBeSeenAndTakenBack()
    {
        Open(nameof(sc_test_levers));
        Settle();
        Play(1);
        static byte[] Shown() => Drawing.TakePicture(null, null, inFullLight: false).EncodePng();
        var levers = new List<DynamicPerformanceScaler>();
        // Fills the list with the levers that are not in use, so the picture taken next is the one
        // in full quality.
        DynamicPerformanceHolder.Instance.Indexer.GetUnappliedScalers(levers);
        byte[] full = Shown();
        // In which order things are drawn only takes time.
        foreach (var lever in levers.Where(static l => l is not (DynamicBatching or DynamicDynamicSorting)))
        {
            // Each lever is tried alone: at its highest level the picture has to differ, and back
            // at 0 it has to be the full one again, byte for byte, before the next lever has its
            // turn.
            lever.OverrideLevel = lever.MaxLevel;
            Assert.False(full.AsSpan().SequenceEqual(Shown()), lever.Name + " changes nothing");
            lever.OverrideLevel = 0;
            // Sight goes back as far as its scale does, which is beyond the hills.
            Assert.True(lever is DynamicViewDistance || full.AsSpan().SequenceEqual(Shown()), lever.Name + " leaves something behind");
        }
    }

    [Theory, InlineData(540, 1170), InlineData(1600, 900)]
    public void AllCamerasBlendIntoEachOtherInAnyWindow(int width, int height)
    {
        Screen.Resize(width, height);
        Open(nameof(sc_test_cameras));
        Play(3);
        var brain = Camera.Main.SceneObject.Get<CameraBrain>();
        string first = brain.Live.SceneObject.Name;
        // Whom it follows is in the middle of what the controls leave free.
        var followed = Camera.Main.WorldToViewport(brain.Live.Follow.Position + new System.Numerics.Vector3(0, 1.1f, 0));
        Assert.InRange(followed.X, 0.45f, 0.55f);
        Assert.InRange(followed.Y, 0.45f, 0.55f);
        // One toggle is no camera and is left out. For the others, three frames after switching on
        // the blend must be under way, two seconds later it must be over with another camera live,
        // and switching off must lead back to the first.
        foreach (var view in workshop.SceneObject.GetAllInChildren<Toggle>().Where(static t => t.SceneObject.Name != "Room below for a board").ToArray())
        {
            view.IsOn = true;
            Play(0.1f);
            Assert.True(brain.IsBlending, view.SceneObject.Name);
            Play(2);
            Assert.False(brain.IsBlending, view.SceneObject.Name);
            Assert.NotEqual(first, brain.Live.SceneObject.Name);
            view.IsOn = false;
            Play(1);
            Assert.Equal(first, brain.Live.SceneObject.Name);
        }
        Keep($"{nameof(sc_test_cameras)} {width}");
    }

    [Fact]
    public void ClosedBenchLeavesNothing()
    {
        Open(nameof(sc_test_demo1));
        Assert.NotEmpty(Scene.FindAll<SkinEntity>());
        // Closing means destroying the workshop's object; the skins and the main camera must go
        // with it, though the bench made them.
        EngineObject.Destroy(workshop.SceneObject);
        Play(1);
        Assert.Empty(Scene.FindAll<SkinEntity>());
        Assert.Null(Camera.Main);
    }

    [Fact]
    public void WhatWasPutOnComesOffAgain()
    {
        Open(nameof(UITest_ui_dressup));
        Play(1);
        byte[] first = Picture();
        // The single bar binds more tightly than the double ampersand, so a button must be usable
        // and end in 1 or 2. The array is taken beforehand, as pressing may change what is there.
        foreach (var button in workshop.SceneObject.Transform.Find(nameof(UITest_ui_dressup) + " controls").SceneObject.GetAllInChildren<Button>()
            .Where(static b => b.Interactable && b.SceneObject.Name.EndsWith('1') | b.SceneObject.Name.EndsWith('2')).ToArray())
        {
            button.OnClick.Invoke();
            Settle();
        }
        Play(1);
        // Without this check, buttons that do nothing would pass the comparison at the end.
        Assert.NotEqual(first, Picture());
        // The way back to the clothes of the beginning takes both buttons: all comes off, then the
        // first look is put on again.
        Press("RemoveAllDress");
        Press("CloneDress");
        Settle();
        Play(1);
        Assert.Equal(first, Picture());
    }

    [Fact]
    public void OfTwoInAHurryTheSecondStaysOn()
    {
        Open(nameof(UITest_ui_dressup));
        Press("Upper2");
        Settle();
        Play(1);
        // The yardstick: how Upper2 looks when it is put on without haste. After CloneDress has
        // led back to the beginning, AsyncAvatar has to end in the same picture.
        byte[] second = Picture();
        Press("CloneDress");
        Settle();
        Press("AsyncAvatar");
        Settle();
        Play(1);
        Assert.Equal(second, Picture());
    }

    /// <summary>Whoever presses a developer's button wants to see something, not an error.</summary>
    [Theory, MemberData(nameof(Benches))]
    public void EveryButtonCanBePressed(string name)
    {
        // A button that fills the real server's room, of which a bench has none.
        Allow("AddFullRobot roomId is null");
        Open(name);
        var controls = workshop.SceneObject.Transform.Find(name + " controls");
        // Pressing one button can take away others that are already in the array, hence the check
        // for null.
        foreach (var button in controls.SceneObject.GetAllInChildren<Button>().Where(static b => b.Interactable && !slow.Contains(b.SceneObject.Name)).ToArray())
            if (button != null)
            {
                button.OnClick.Invoke();
                Play(0.3f);
            }
        // Whoever leaves in the middle takes all of it along.
        EngineObject.Destroy(workshop.SceneObject);
        Play(1);
    }

    /// <summary>Somebody else's camera looks on at those without one.</summary>
    [Fact]
    public void Every_storyboard_is_acted_out()
    {
        Open(nameof(sc_test_storyboards));
        var buttons = workshop.SceneObject.Transform.Find(nameof(sc_test_storyboards) + " controls").SceneObject.GetAllInChildren<Button>().Where(static b => b.SceneObject.Name != "Back").ToArray();
        // An empty list would let the loop below pass without having tried anything.
        Assert.NotEmpty(buttons);
        foreach (var button in buttons)
        {
            button.OnClick.Invoke();
            Play(0.1f);
            // The button bears the name of its storyboard, whose seats tell how many play in it.
            // The count must match exactly over the whole scene, so the skills of the one before
            // have to be gone as well.
            int cast = AssetConfig<AssetConfArtItem>.Get(button.SceneObject.Name).Seats.Count;
            Until(() => Scene.FindAll<Framework.Skill>().Count(static s => s.State == Framework.SkillState.Playing) == cast);
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6)]
    public void Catalogue_can_be_pressed_in_a_hurry(int seed)
    {
        Open(nameof(UIMainPanel));
        // The seed makes a run repeatable, so a failure comes back with the same number.
        var random = new Random(seed);
        var controls = workshop.SceneObject.Transform.Find(nameof(UIMainPanel) + " controls");
        for (int i = 0; i < 250; i++)
        {
            // Read anew in each round, since any press may have changed which buttons are there
            // and usable.
            var buttons = controls.SceneObject.GetAllInChildren<Button>().Where(static b => b.Interactable && b.SceneObject.IsActive).ToArray();
            buttons[random.Next(buttons.Length)].OnClick.Invoke();
            if (random.Next(4) == 0 && workshop.SceneObject.GetAllInChildren<TreeViewControl>() is [var tree, ..] && tree.Shown.Count > 0)
                tree.RefreshTreeView(random.Next(tree.Shown.Count));
            // One time in three 12 frames pass, otherwise a single one, so that presses also fall
            // into the middle of loading.
            Play(random.Next(3) == 0 ? 0.4f : 0.04f);
        }
    }

    [Fact]
    public void OptionsShowWhatOthersSet()
    {
        UIGMTools.Create();
        UIGMTools.instance.Show(true);
        var window = UIGMTools.instance.SceneObject.Transform;
        window.FindDeep("Options").SceneObject.Get<Button>().OnClick.Invoke();
        Play(0.3f);
        var pixels = window.FindDeep("Part of the pixels").SceneObject.Get<Slider>();
        (float scale, int rate) = (Drawing.RenderScale, Runtime.TargetFrameRate);
        (Drawing.RenderScale, Runtime.TargetFrameRate) = (0.5f, 200);
        Play(0.5f);
        // The slider follows what was set elsewhere, and the rate is still 200: showing a value
        // must not write another one back.
        Assert.Equal((0.5f, 200), (pixels.Value, Runtime.TargetFrameRate));
        (Drawing.RenderScale, Runtime.TargetFrameRate) = (scale, rate);
        window.FindDeep("Back").SceneObject.Get<Button>().OnClick.Invoke();
        Assert.False(pixels.SceneObject.IsActive);
        EngineObject.Destroy(UIGMTools.instance.SceneObject);
    }

    [Fact]
    public void SearchFindsHoodies()
    {
        var all = AssetConfig<AssetItem>.GetAll().Values.GroupBy(static i => (EquipmentConfType)i.EType).ToDictionary(static g => g.Key, static g => g.ToList());
        var found = UIMainPanel.CreateTreeViewData(all, "hood");
        Assert.NotEmpty(found);
        Assert.All(found, static row => Assert.Contains("hoodie", row.Id));
        // More words narrow the search rather than widen it, as "hood" alone finds something.
        Assert.Empty(UIMainPanel.CreateTreeViewData(all, "hood hat"));
    }

    [Fact]
    public void On_the_board_neither_wind_nor_a_shaken_dice_stays_behind()
    {
        SoundPlay.Init();
        Open(nameof(sc_test_ludo));
        var (core, controls) = (LdCore.Instance, workshop.SceneObject.Transform.Find(nameof(sc_test_ludo) + " controls"));
        // Sets the toggle, presses the number and waits until the board has nothing left to do, so
        // the next throw begins at rest.
        void Throw(int number, bool isLast)
        {
            controls.FindDeep("In turns").SceneObject.Get<Toggle>().IsOn = isLast;
            controls.FindDeep(number.ToString()).SceneObject.Get<Button>().OnClick.Invoke();
            Play(0.2f);
            Until(() => core.NetMgr.IsIdle, 1500);
        }

        // The first pawn waits where the second one's first step leads.
        Throw(6, false);
        Throw(4, true);
        Throw(1, true);
        Assert.Equal(FlyingTileSpecialType.Start, core.CharacterMgr.GetPlayer(0).CurMapCom.specialType);
        Assert.False(core.Map.MapRes.Transform.Find("Vfx/vfx_gr_flyingbox_TakeOff_02").SceneObject.ActiveSelf);

        // Something else lies where one has been away for a while.
        var lies = core.LudoGameData.panoramicInfo.listPropInfo;
        // The entry is changed as a copy and put back at its index, since "with" leaves the one in
        // the list untouched.
        int first = lies.FindIndex(static prop => prop.spaceId == 12);
        lies[first] = lies[first] with { propId = LdSkillMgr.Kill };
        core.Map.InitItem();
        // Exactly one child means that the old thing is gone and the new one lies there.
        Until(() => core.Map.GetTile(12).m_obj.Transform.ChildCount == 1);

        // The shaking can be told by its sound, an effect that plays in a loop.
        static bool IsShaken() => AudioManager.Instance.SceneObject.GetAllInChildren<AudioSource>(true).Exists(static source => source is { Group: SoundGroup.Effects, Loop: true, IsPlaying: true });
        core.diceController.SyncLongPress(core.LudoGameData.GetUid(2));
        Until(IsShaken);
        // The dice is still being shaken when the board goes, so nobody else would end the loop.
        core.OnDestroy();
        Assert.False(IsShaken());
    }

    /// <summary>
    /// Looks for the button anywhere below the workshop and lets 6 frames pass; whoever needs the
    /// loading to be over calls Settle afterwards.
    /// </summary>
    void Press(string name)
    {
        workshop.SceneObject.Transform.FindDeep(name).SceneObject.Get<Button>().OnClick.Invoke();
        Play(0.2f);
    }

    void Open(string name)
    {
        workshop.Start(name);
        // Settle reads the bench, so a name that starts none fails here with a clear message.
        Assert.NotNull(workshop.Bench);
        Settle();
    }

    void Settle()
    {
        // Frames come first, so that what was just pressed has begun before anyone asks whether it
        // is over.
        Play(0.1f);
        Until(() => workshop.Bench.IsSettled);
    }

    /// <summary>
    /// Parts of a frame are cut off: 0.1 seconds make 3 frames, 0.04 make 1.
    /// </summary>
    static void Play(float seconds) => Frame((int)(seconds * Rate), 1.0 / Rate);

    static byte[] Picture() => Drawing.TakePicture(null, null).EncodePng();

    /// <summary>
    /// Makes the folder if it is missing and replaces the picture of an earlier run, as the name is
    /// that of the file.
    /// </summary>
    static void Keep(string name) =>
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Path.Combine(TestPackage.Repository(), "pictures", "benches")).FullName, name + ".png"), Picture());
}
