/*
 * Runs the room's page from entering to leaving against a pretended server, with the real panels
 * and room world. The constructor loads the content, registers harmless answers for the many side
 * requests and makes a page; the answer with the room itself is left to each test, because its
 * presence, content or failure is what they vary. A page is entered with OnEnter and then
 * OnResume, and left with OnPause. From there on the tests wait for the room's state machine, read
 * through Mode, or for a panel to open. Features passes each frame on to the program, without
 * which neither would get anywhere.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App;
using App.Data.Models;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

/// <summary>A room's page from its opening to its end, with the program's own panels and furniture.</summary>
public class RoomVisitTests : FeatureTest, IClassFixture<HiddenWindow>
{
    const string Me = "me", Friend = "ana", Data = "api/proxy/userspace/mile/get_space_data", Presence = "api/proxy/userspace/mile/enter_out";

    /// <summary>
    /// Names somebody else as user but also asks for one's own room, and the latter wins: the tests
    /// that enter through it find the room of Me.
    /// </summary>
    readonly RoomModuleEntry page;

    public RoomVisitTests()
    {
        MainThread.Adopt();
        TypeNames.Add(typeof(Game).Assembly);
        BuiltContent.Open();
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        new SceneObject("EnvSettingsLoader").Add<EnvSettingsLoader>();
        new SceneObject("features").Add<Features>();
        CacheUtility.AppVersion = 1;
        DataManager.SetMe(Me);
        new asset_user_info { user_info = new() { user_id = Me, true_nickname = "Mia" } }.TryGetAvatarInfo(out var me);
        DataManager.Instance.SetAvatarInfo(me);
        OnServer("common/setting/config/dynamic", new { global = new { kivoro_u3d_max_space_count = new { max_space_count = 16 } } });
        OnServer("api/proxy/userspace/room/infov1", new { room_total = 0 });
        OnServer("api/proxy/userspace/flower/config", new { guide_info = Array.Empty<int>() });
        OnServer("api/proxy/userspace/mile/plimmo_seed", new { seed = 1, expire = 1, duration = 1 });
        OnServer("user/user/info/profile", new { is_private = 0 });
        OnServer(Presence, new { on_stage = 1 });
        OnServer("api/proxy/userspace/content/listv2", new RoomMessageMsg());
        OnServer("api/proxy/userspace/share/link", new { share_url = "kivoro://room/somebody" });
        OnServer("api/proxy/userspace/has_new_visitor", new { has_visitor = 0 });
        OnServer("api/proxy/userspace/has_energy", new HasEnergyModel());
        OnServer("api/proxy/userspace/secretshop/new_refresh", new { has_new_refresh = 0 });
        page = new("PersonalSpaceScene", """{"enterMyRoom":1,"userId":"somebody"}""", "1");
    }

    /// <summary>
    /// Stands in for the program's main loop. The entry is updated before the room world, both with
    /// the same time step.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.RoomWorld.DoUpdate(Time.Delta);
        }
    }

    /// <summary>
    /// The server's answer with a room holding a single chair. The defaults describe a room that
    /// opens normally; tests change one value to get a friend's room, one that needs a newer
    /// program, a cancelled user or other furniture.
    /// </summary>
    static object Reply(string owner = Me, int type = 101, int minCode = 2, int status = 100, string thing = "chair") => new
    {
        space_info = new
        {
            space_id = owner, space_owner = owner, space_owner_list = new[] { owner }, data_version = 2, min_code_version = minCode,
            all_furniture_infos = new[] { new { object_id = thing, asset_id = "chair_soft", position = new { x = 4, y = 0, z = 4 }, direction = 2 } },
            user_avatar_infos = Array.Empty<int>(),
        },
        user_list = new[] { new { userid = owner, user_status = status } },
        owned_space_info = new { current_space_id = owner, current_space_type = type },
        current_server_time = 1, get_space_timestamp = 1, space_buff_info = new { },
    };

    /// <summary>
    /// Null while there is no room world or no state machine for the current room. Comparing it
    /// with a state is then just false, so it can be waited on from the start.
    /// </summary>
    static StateType? Mode => RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(DataManager.Instance.CurRoomSpaceId)?.GetCurrentStateType();

    static bool IsOpen(UIType panel) => UIManager.Instance.GetUIIsOpenning(panel);

    void Enter()
    {
        page.OnEnter();
        page.OnResume();
    }

    /// <summary>
    /// The same page is entered twice, because what a first visit left behind would only trouble
    /// the second. Two visits must make exactly two requests for the room.
    /// </summary>
    [Fact]
    public void Ones_own_room_stands_furnished_each_time_and_leaves_nothing_behind()
    {
        OnServer(Data, Reply());
        for (int visit = 0; visit < 2; visit++)
        {
            Enter();
            Assert.True(IsOpen(UIType.PersonalSpaceLoadingPanel));
            Until(() => Mode == StateType.RoomAtHomeState);
            Assert.True(DataManager.Instance.RoomDataModule.IsMeRoom);
            Assert.NotNull(RoomMgr.Instance.ECSRoomWorld.GetCFurnitureView("chair", Me).Go);
            Until(() => !IsOpen(UIType.PersonalSpaceLoadingPanel));
            page.OnPause();
            // Leaving takes some frames, so the scene and the panels are waited for, and the
            // room's entity is checked once they have gone.
            Until(() => SceneObject.Find("sc_room_RoomStart") == null && UIManager.Instance.UIList.Count == 0);
            Assert.Null(RoomMgr.Instance.ECSRoomWorld.GetCRoom(Me));
        }
        Assert.Equal(2, Requests.Count(r => r == Data));
    }

    [Fact]
    public void Without_an_answer_the_room_says_so_and_trying_again_works()
    {
        // No answer for the room is registered yet, so the first request fails and these errors
        // are expected.
        Expect(Data, "GetUserRoomMsgV_New_2", "LoadRoomData failed");
        Allow("_getCurrentModuleEntryCb");
        Enter();
        Until(() => IsOpen(UIType.RoomErrorStatePanel));
        // Loading has to be over before the reload, or the old loading panel could be mistaken for
        // the new attempt's.
        Until(() => !IsOpen(UIType.PersonalSpaceLoadingPanel));
        OnServer(Data, Reply());
        RoomMgr.Instance.ReloadRoom();
        Until(() => Mode == StateType.RoomAtHomeState);
        Assert.False(IsOpen(UIType.RoomErrorStatePanel));
    }

    /// <param name="waits">The room can't be shown without it.</param>
    [Theory]
    [InlineData(Data, true)]
    [InlineData("common/setting/config/dynamic", false)]
    [InlineData("user/user/info/profile", false)]
    public void After_trouble_with_the_server_the_room_is_there_without_a_tap(string path, bool waits)
    {
        Allow("GetUserRoomMsgV_New_2", "LoadRoomData failed", Data, "_getCurrentModuleEntryCb");
        OnServer(Data, Reply());
        // Comes after the good answer on purpose: when the path is that of the room itself, the
        // trouble has to replace it.
        InTrouble(path);
        Enter();
        Frame(450);
        // Only the room's own data is indispensable. When the configuration or the profile fails,
        // the room must stand after these 450 frames all the same.
        Assert.Equal(waits ? StateType.RoomErrorState : StateType.RoomAtHomeState, Mode);
        if (!waits)
            return;
        // Only the case of the room's data gets here. Nobody calls ReloadRoom, so the page has to
        // try again by itself within 900 frames.
        OnServer(path, Reply());
        Until(() => Mode == StateType.RoomAtHomeState, 900);
        Assert.False(IsOpen(UIType.RoomErrorStatePanel));
    }

    [Fact]
    public void Whoever_cant_be_let_in_just_now_comes_in_later_and_sees_no_room_come_and_go_until_then()
    {
        Allow("_getCurrentModuleEntryCb");
        OnServer(Data, Reply());
        InTrouble(Presence);
        var entry = new RoomModuleEntry("PersonalSpaceScene", """{"enterMyRoom":1,"cameraFovType":1}""", "2");
        entry.OnEnter();
        entry.OnResume();
        Until(() => IsOpen(UIType.RoomErrorStatePanel), 900);
        // Checked after each single frame, since a retry that showed the room for just a moment
        // would slip through a check at the end.
        for (int i = 0; i < 600; i++)
        {
            Frame();
            Assert.Equal(StateType.RoomErrorState, Mode);
        }
        OnServer(Presence, new { on_stage = 1 });
        Until(() => Mode == StateType.WaitInputOperateState, 900);
        // Once in, the room has to stay; a late retry mustn't bring the error back.
        Frame(300);
        Assert.Equal((StateType.WaitInputOperateState, false), (Mode, IsOpen(UIType.RoomErrorStatePanel)));
    }

    [Fact]
    public void Nobody_asks_for_a_room_any_more_that_was_left_in_trouble()
    {
        Allow("GetUserRoomMsgV_New_2", "LoadRoomData failed", Data, "_getCurrentModuleEntryCb");
        InTrouble(Data);
        Enter();
        Until(() => IsOpen(UIType.RoomErrorStatePanel), 600);
        page.OnPause();
        // Lets requests already under way finish before the list is cleared, so that whatever
        // appears in it later was asked after leaving.
        Frame(30);
        Requests.Clear();
        Frame(900);
        Assert.Empty(Requests);
    }

    [Fact]
    public void Leaving_before_the_answer_builds_no_room()
    {
        OnServer(Data, Reply());
        Enter();
        page.OnPause();
        // Thirty frames of a thirtieth of a second make one second, enough for the answer to
        // arrive at a page that has already been left.
        Frame(30, 1 / 30.0);
        Assert.Null(SceneObject.Find("sc_room_RoomStart"));
        Assert.Empty(UIManager.Instance.UIList);
    }

    static void Frame(int count, double seconds)
    {
        for (int i = 0; i < count; i++)
            Loop.Frame(seconds);
    }

    /// <summary>
    /// The parameters decide between operating and editing, and plain entering chooses neither. A
    /// camera type or the wish to centre the room leads to operating, a menu list or menu type to
    /// editing.
    /// </summary>
    [Theory]
    [InlineData("""{"enterMyRoom":1}""", false, false)]
    [InlineData("""{"enterMyRoom":1,"cameraFovType":1}""", true, false)]
    [InlineData("""{"enterMyRoom":1,"parameters":{"isChangeRoomToCenter":true}}""", true, false)]
    [InlineData("""{"enterMyRoom":1,"menuIdList":[3,7]}""", false, true)]
    [InlineData("""{"enterMyRoom":1,"menuType":4}""", false, true)]
    public void What_it_is_opened_for_chooses_the_mode(string parameters, bool operates, bool edits)
    {
        OnServer(Data, Reply());
        var entry = new RoomModuleEntry("PersonalSpaceScene", parameters, "2");
        entry.OnEnter();
        entry.OnResume();
        Until(() => RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(Me) != null);
        var store = DataManager.Instance.RoomDataModule;
        Assert.Equal((operates, edits), (store.CanEnterRoomOperateState, store.CanEnterEditState));
        // False even where the parameters said true: the wish is used up on entering and won't be
        // carried out a second time.
        Assert.False(entry.EnterParams.parameters.isChangeRoomToCenter);
        // Of several menu ids the last is taken, 7 from [3,7]. A menu type alone leaves the
        // default at 0.
        Assert.Equal(parameters.Contains("[3,7]") ? 7 : 0, store.GetRoomEditPanelDefaultMenuId());
    }

    [Theory, InlineData(StateType.WaitInputEditState, UIType.RoomEditPanel), InlineData(StateType.RoomPlimmoEditState, UIType.PlimmoEditPanel)]
    public void After_decorating_or_inviting_creatures_one_sees_what_others_did_meanwhile(StateType mode, UIType panel)
    {
        Allow("asset/getskuroom", "asset/getspacemenu", "plimmo");
        OnServer(Data, Reply());
        var entry = new RoomModuleEntry("PersonalSpaceScene", """{"enterMyRoom":1,"parameters":{"isChangeRoomToCenter":true}}""", "2");
        entry.OnEnter();
        entry.OnResume();
        Until(() => Mode == StateType.WaitInputOperateState);
        RoomTool.ChangeRoomState(mode);
        Until(() => IsOpen(panel));
        // Changes the server's room while the panel is open. The new thing can appear only if
        // leaving the mode asks for the room again.
        OnServer(Data, Reply(thing: "brought"));
        // Decorating ends by the message for leaving without saving, inviting by a plain change of
        // state.
        if (mode == StateType.WaitInputEditState)
            Messenger.Broadcast(MsgType.UICancelSave);
        else
            RoomTool.ChangeRoomState(StateType.WaitInputOperateState);
        Until(() => RoomMgr.Instance.ECSRoomWorld.GetCFurniture("brought", Me) != null);
        // The fresh answer replaces the furniture and isn't merely added to it.
        Assert.Null(RoomMgr.Instance.ECSRoomWorld.GetCFurniture("chair", Me));
    }

    [Fact]
    public void The_first_creature_that_one_invites_from_its_card_comes()
    {
        const string Creatures = "api/proxy/assets/plimmo/";
        var reply = JObject.FromObject(Reply());
        // The shared reply carries no limit for creatures, so one is added to leave room for this
        // one.
        reply["space_info"]["plimmo_count_max"] = 20;
        OnServer(Data, reply);
        OnServer(Creatures + "menu", new { menu_type = 1, own_total_count = 1 });
        // The creature is missing from the owned list and stands only in the recent one, so the id
        // from the parameters has to be found there.
        OnServer(Creatures + "own_list", new { list = Array.Empty<int>() });
        OnServer(Creatures + "recent_list", new { list = new[] { new { asset_id = "creature_pip", name = "Pip", image = "", own_count = 1, object_list = new[] { new { object_id = "pip" } } } } });
        var entry = new RoomModuleEntry("PersonalSpaceScene", """{"enterMyRoom":1,"cameraFovType":1,"OpenPlimmoEditPanel":true,"SelectPlimmoAssetId":"creature_pip"}""", "2");
        entry.OnEnter();
        entry.OnResume();
        Until(() => IsOpen(UIType.PlimmoEditPanel));
        // Nothing is tapped: opening with a selected creature must be enough to place it.
        Until(() => DataManager.Instance.RoomDataModule.GetPlimmoInfo("pip") != null);
    }

    /// <summary>
    /// Each row pairs the room's answer with the owner's profile and the picture expected. A
    /// private profile shows the private one even with block_status set; blocked_status leads to
    /// the blocked one. In the third row the profile is open and the user's status of 500 in the
    /// room's answer decides.
    /// </summary>
    public static TheoryData<object, object, string> Refusals => new()
    {
        { Reply(Friend), new { is_private = 1, Relation = new { follow_status = 0, block_status = 1 } }, "BgImageIsPrivate" },
        { Reply(Friend), new { is_private = 1, Relation = new { follow_status = 1, blocked_status = 1 } }, "BgImageIsBlock" },
        { Reply(Friend, status: 500), new { is_private = 0 }, "BgImageCancelled" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void A_friends_room_may_be_closed_and_says_why(object reply, object profile, string shown)
    {
        OnServer(Data, reply);
        // Replaces the open profile that the constructor registered.
        OnServer("user/user/info/profile", profile);
        var entry = new RoomModuleEntry("PersonalSpaceScene", """{"userId":"ana"}""", "3");
        entry.OnEnter();
        entry.OnResume();
        Until(() => IsOpen(UIType.RoomErrorStatePanel));
        var panel = UIManager.Instance.GetUI(UIType.RoomErrorStatePanel);
        Assert.True(panel.Transform.FindDeep(shown).SceneObject.ActiveSelf);
        // The refusal has to come before building: the furniture was in the answer but mustn't be
        // made.
        Assert.Null(RoomMgr.Instance.ECSRoomWorld.GetCFurniture("chair", Friend));
    }

    [Fact]
    public void A_room_of_a_newer_program_waits_for_it()
    {
        // The other tests get in with 2, so 3 is the first version this program is too old for.
        OnServer(Data, Reply(minCode: 3));
        Enter();
        Until(() => IsOpen(UIType.RoomVersionCheckPanel));
        Assert.Equal(StateType.RoomVersionCheckState, Mode);
    }

    [Fact]
    public void What_the_server_tells_of_an_interaction_counts_once()
    {
        OnServer(Data, Reply());
        Enter();
        Until(() => Mode == StateType.RoomAtHomeState);
        var room = DataManager.Instance.RoomDataModule.PersonalRoomData;
        (room.FlowerInfos = new()).flower_slot_count = 5;
        // An update counts only if it is newer than the last one, and the number of slots never
        // falls. The room came with time 1, so the first row is ignored and 5 stays; time 2 brings
        // 9; a second one at time 2 is ignored; time 3 is newer, but 4 is less than 9.
        foreach (var (time, slots, expected) in new[] { (1, 9, 5), (2, 9, 9), (2, 12, 9), (3, 4, 9) })
        {
            RoomUtil.UpdateInteractionFlowerInfo(new() { get_space_timestamp = time, flower_slot_count = slots }, false);
            Assert.Equal(expected, room.FlowerInfos.flower_slot_count);
        }

        // No panel has shown the new level yet.
        foreach (var (time, isNew) in new[] { (10, 1), (11, 0) })
            RoomUtil.UpdateInteractionFlowerInfo(new() { get_space_timestamp = time, space_level_info = new() { HasRoomNewLv = isNew } }, false);
        Assert.Equal(1, room.SpaceLevelInfo.HasRoomNewLv);
    }
}
