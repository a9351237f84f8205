/*
 * Follows planting in a room's garden from the edit state to saving or giving up, and then the
 * pages and signs that belong to flowers. Garden sets up one planted flower and a free slot and
 * enters RoomEditFlowerState; Plant adds a second flower on top. The tests hold that state in the
 * planting field and call its Exit themselves where the machine has moved on. A backup of the room
 * exists while edits are open, and both saving and giving up must end it.
 */
using System.Collections.Generic;
using System.Linq;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

// What becomes of what somebody plants.
public partial class RoomPanelTests
{
    const string Seeds = "api/proxy/userspace/flower/own_list", SaveGarden = "api/proxy/userspace/flower/save";

    RoomEditFlowerState planting;

    RoomInfoNew Info => Room.GetRoomInfo<RoomInfoNew>();
    /// <summary>
    /// Evaluated afresh at each use, so it follows Info even when its list of flowers is replaced.
    /// </summary>
    IEnumerable<string> Flowers => Info.Flowers.Select(f => f.object_id);

    void Garden()
    {
        Begin("en-US.json");
        Info.Flowers = [new() { object_id = "old", asset_id = "daisy" }];
        Room.PersonalRoomData.FlowerInfos = new() { flower_slot_count = 2 };
        // Two slots, of which the first already names "old". The second is the only place where a
        // new flower can go.
        RoomMgr.Instance.ECSRoomWorld.GetCGardenSlot(Home).UpdateGardenSlots(
            [new(0, 0, new(16, 0, 0), 0) { FlowerObjectId = "old" }, new(0, 1, new(16, 0, 4), 1)]);
        // The state is set before the object is made and entered, so that what asks the machine
        // during Enter finds the flower state.
        Machine.CurState = StateType.RoomEditFlowerState;
        planting = new(Machine);
        planting.Enter();
        Frame(15);
    }

    /// <summary>With the only seed there is, while somebody comes in.</summary>
    void Plant()
    {
        // There are no sounds here.
        Allow("add_flower.wav", "_handle is null");
        // Has to come before Garden, because the seeds are asked for once the state is entered. A
        // test that wants them missing calls Garden without it.
        OnServer(Seeds, new { list = new[] { new { asset_id = "daisy", object_id_list = new[] { "new" } } } });
        Garden();
        Messenger.Broadcast(new List<bool>(), MsgType.CreateNewFlower, "new", "daisy");
        // Sent twice for the same seed, which may be planted only once: the list must read old,
        // new and not old, new, new.
        Messenger.Broadcast(new List<bool>(), MsgType.CreateNewFlower, "new", "daisy");
        Assert.Equal(["old", "new"], Flowers);
        // Joins after editing began, so the backup does not know her. Restoring the whole room
        // from it would throw her out.
        Info.UserAvatarInfos.Add(new() { userid = "mina" });
    }

    [Fact]
    public void Giving_up_takes_back_the_flowers_and_nothing_else()
    {
        Plant();
        Messenger.Broadcast(new List<bool>(), MsgType.BackGesture);
        Assert.Equal(StateType.RoomEditFlowerCancelSaveState, Machine.CurState);
        // Exit and the next state's Enter are called by hand, in the order of a real change. The
        // flowers are taken back only after both.
        planting.Exit();
        new RoomEditFlowerCancelSaveState(Machine).Enter();
        Assert.Equal(["old"], Flowers);
        Assert.Contains(Info.UserAvatarInfos, a => a.userid == "mina");
        Assert.False(Room.HasRoomBackupData());
    }

    [Fact]
    public void Escape_on_a_sheet_or_with_a_flower_in_hand_keeps_what_was_planted()
    {
        Plant();
        OnServer("api/proxy/userspace/energy/detail", new { });
        Panels.ShowUI(UIType.RoomFlowerPollenPanel);
        // The open sheet takes the gesture: it closes, and the planting goes on.
        Messenger.Broadcast(new List<bool>(), MsgType.BackGesture);
        Assert.Equal(StateType.RoomEditFlowerState, Machine.CurState);
        Until(() => Panels.GetUI(UIType.RoomFlowerPollenPanel) == null);
        // In a drag the gesture must change neither the state nor the flowers, and the backup must
        // remain for a later decision.
        Machine.CurState = StateType.DragEditState;
        Messenger.Broadcast(new List<bool>(), MsgType.BackGesture);
        Assert.Equal(StateType.DragEditState, Machine.CurState);
        Assert.True(Room.HasRoomBackupData());
        Assert.Equal(["old", "new"], Flowers);
    }

    [Fact]
    public void A_seed_that_one_has_just_got_is_asked_for()
    {
        Plant();
        // Plant has already asked for the seeds. Without clearing, that request would satisfy the
        // wait below.
        Requests.Clear();
        Messenger.Broadcast(MsgType.GetFlowerSeed, new Dictionary<string, SeedItem>());
        Until(() => Requests.Contains(Seeds));
    }

    /// <summary>What shows seeds asks whether there is still a room. There are no effects here.</summary>
    void BeginPage()
    {
        Allow("AssetItem", "audio path", "cant not find", "add_flower.wav", "_handle is null");
        Begin("en-US.json");
        NAModuleMgr.Instance.Stack.OpenContainer(new("room", new RoomModuleEntry("PersonalSpaceScene", "", "room"), "PersonalSpaceScene"));
    }

    [Fact]
    public void A_tap_beside_the_first_seeds_leads_on_to_the_next_step_of_the_guide()
    {
        BeginPage();
        // The guide starts at 6 and counts 7 while the seeds are shown. Only closing their panel
        // brings it to 8 and its own panel back.
        OnboardingManager.Instance.BeginFlowerGuide(6);
        var guide = OnboardingManager.Instance.GetRoomFLowerOnboardingProcess();
        Open(UIType.RoomGetFlowerSeedPanel, new List<SeedItem> { new() { AssetId = "daisy", NameKey = "Daisy", Count = 1 } });
        Frame(40);
        Assert.Equal(7, guide.GetCompletedStepCount());
        Panels.OnCloseBgMask();
        Until(() => Panels.GetUI(UIType.RoomGetFlowerSeedPanel) == null);
        Assert.Equal(8, guide.GetCompletedStepCount());
        Assert.True(Panels.GetUI(UIType.CommonOnboardingPanel).SceneObject.IsActive);
    }

    [Fact]
    public void A_seed_made_of_pollen_is_shown_also_to_who_has_closed_the_page_meanwhile()
    {
        BeginPage();
        // have_num equals num, so there is just enough pollen to make one seed.
        OnServer("api/proxy/userspace/flower/pollen", new { pollen_list = new[] { new { asset_id = "daisy", name_key = "Daisy", have_num = 10, num = 10 } } });
        OnServer("api/proxy/userspace/flower/pollen_change", _ =>
        {
            // The page goes away between request and answer. What shows the new seed must
            // therefore not depend on the pollen panel.
            EngineObject.DestroyNow(Panels.GetUI(UIType.RoomFlowerPollenPanel).SceneObject);
            return new { remain_num = 0, name = "Daisy", count = 1 };
        });
        Open(UIType.RoomFlowerPollenPanel);
        // Items that are not active are passed over, as their buttons are not on the screen.
        Panels.CommonLayer.GetAllInChildren<FlowerPollenItem>().First(item => item.SceneObject.IsActive).viewRef.BtnCrafting.onClick();
        Until(() => Panels.GetUI(UIType.RoomGetFlowerSeedPanel) != null);
    }

    [Fact]
    public void What_couldnt_be_saved_stays_to_be_saved_again()
    {
        Plant();
        Expect(SaveGarden);
        var save = Panels.GetUI<RoomFlowerEditPanel>(UIType.RoomFlowerEditPanel).viewRef.BtnSave;
        // No answer is set up for this first save. It must leave the state and both flowers alone,
        // so that the second tap can send them again.
        Tap(save);
        Until(() => Requests.Contains(SaveGarden));
        Frame(5);
        Assert.Equal((StateType.RoomEditFlowerState, 2), (Machine.CurState, Flowers.Count()));
        OnServer(SaveGarden, new { space_id = Home });
        Tap(save);
        Until(() => Machine.CurState == StateType.WaitInputOperateState);
        // After the save the state is left by hand, and only then is the backup checked to be
        // gone.
        planting.Exit();
        Assert.Equal(["old", "new"], Flowers);
        Assert.False(Room.HasRoomBackupData());
    }

    [Fact]
    public void A_flower_that_is_due_is_asked_about_seldom_when_no_answer_changes_it()
    {
        const string Ask = "api/proxy/userspace/flower/batch_get";
        int answers = 0;
        // The answer carries a rising timestamp and no flower details, so "old" stays due however
        // often it is asked about.
        OnServer(Ask, _ => new { get_space_timestamp = ++answers });
        Begin("en-US.json");
        Info.Flowers = [new() { object_id = "old" }];
        var due = new FlowerDetail { count_down_to_bud = 1, init_time = 0 };
        Room.PersonalRoomData.FlowerInfos = new() { flower_detail_new = new() { ["old"] = due } };
        var clock = new GardenClock();
        // Each pair gives the seconds of a frame and the answers expected by then. Questions go
        // out in rounds one, two and four. In round three Until returns at once, as the timestamp
        // is already 2, and the count must not have moved.
        foreach (var (seconds, asked) in new[] { (1, 1), (2, 2), (5, 2), (6, 3) })
        {
            Loop.Frame(seconds);
            clock.Update(Room);
            Until(() => Room.PersonalRoomData.get_space_timestamp == asked);
            Assert.Equal(asked, answers);
        }
    }

    [Fact]
    public void A_guide_to_seeds_that_dont_come_leaves_the_screen()
    {
        BeginCanvas();
        OnboardingManager.Instance.BeginFlowerGuide(2);
        Assert.NotNull(Panels.GetUI(UIType.CommonOnboardingPanel));
        // Garden runs here without an answer for the seeds, so the guide waits for something that
        // does not come and has to close.
        Garden();
        Until(() => Panels.GetUI(UIType.CommonOnboardingPanel) == null);
    }

    /// <summary>
    /// Closing normally leads to the state before the flower page. The prop state is the exception:
    /// from there one lands in WaitInputOperateState, while the guest editor is returned to.
    /// </summary>
    [Theory]
    [InlineData(StateType.RoomPropInteractState, StateType.WaitInputOperateState)]
    [InlineData(StateType.RoomGuestEditorState, StateType.RoomGuestEditorState)]
    public void Closing_a_flowers_page_leads_back_but_never_into_another_close_up(StateType from, StateType back)
    {
        Begin("en-US.json");
        Info.Flowers = [new() { object_id = "old", asset_id = "daisy" }];
        Room.PersonalRoomData.FlowerInfos = new() { flower_detail_new = new() { ["old"] = new() { name = "Daisy" } } };
        foreach (var state in new[] { from, StateType.RoomFlowerDetailState })
        {
            Machine.CurState = state;
            // SwitchState runs for both states in turn, so the machine has been in the first
            // before it reaches the flower page.
            Machine.SwitchState();
        }
        Open(UIType.RoomFlowerFocusPanel, "old", new List<string> { "old" });
        Panels.GetUI<RoomFlowerFocusPanel>(UIType.RoomFlowerFocusPanel).viewRef.BtnClose.onClick();
        Until(() => Panels.GetUI(UIType.RoomFlowerFocusPanel) == null);
        Assert.Equal(back, Machine.CurState);
    }

    [Fact]
    public void A_pinch_out_of_a_close_up_shows_the_garden_straight()
    {
        OnServer(Seeds, new { });
        Garden();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.Add<Camera>().Orthographic = true;
        var view = camera.Add<RoomCameraComponent>();
        Frame();
        view.ToDecorationState();
        view.FocusOnAvatar(new SceneObject("flower").Transform, true);
        Frame(60);
        for (int i = 0; i < 10; i++)
        {
            view.HandlePinchGesture(.9f, 40, 0);
            Frame();
        }
        // Shows that the camera really is tilted in the middle of the pinch. Otherwise the angle
        // of 0 at the end would prove nothing.
        Assert.InRange(view.Controller.GetCameraParam().Angle.Y, 5, 90);
        view.HandlePinchEndedGesture();
        Frame(60);
        Assert.Equal(RoomCameraController.State.Decoration, view.Controller.Current);
        Assert.Equal(0, view.Controller.GetCameraParam().Angle.Y, .1f);
    }

    [Fact]
    public void A_boost_that_came_while_one_was_elsewhere_shows_with_the_room()
    {
        Begin("en-US.json");
        // The boost arrives while the operate panel is not open, so it has to be remembered until
        // the panel shows.
        RoomUtil.UpdateInteractionFlowerInfo(
            new() { get_space_timestamp = 1, space_buff_info = new() { ExtraList = [new() { Name = "visitor", PropNum = 1 }] } }, false);
        // The same news must show at the first opening and no longer at the second.
        foreach (bool isNews in new[] { true, false })
        {
            Open(UIType.RoomOperateStatePanel);
            Assert.Equal(isNews, Operate.viewRef.BuffEffectLeft.ActiveSelf);
            Panels.CloseUI(UIType.RoomOperateStatePanel, null, true);
            Frame(2);
        }
    }

    [Fact]
    public void Rings_show_where_seeds_can_be_planted()
    {
        BeginCanvas();
        var rings = FlowerDragBrushDebugDraw.Create();
        Assert.Same(rings, FlowerDragBrushDebugDraw.Create());
        rings.UpdateScreenPositions([new(100, 200), new(300, 600)]);
        rings.SetRadius(50);
        byte[] Picture()
        {
            Frame(2);
            return Drawing.TakePicture(null, null).EncodePng();
        }
        // Taken with positions and radius set but the rings not enabled, so the picture also
        // serves to show that disabled rings draw nothing.
        byte[] before = Picture();
        rings.SetEnabled(true);
        Assert.NotEqual(before, Picture());
        // Destroying has to take the rings off the screen and also clear Instance, or a later
        // Create could hand out the dead one.
        FlowerDragBrushDebugDraw.DestroyInstance();
        Assert.Equal(before, Picture());
        Assert.Null(FlowerDragBrushDebugDraw.Instance);
    }
}
