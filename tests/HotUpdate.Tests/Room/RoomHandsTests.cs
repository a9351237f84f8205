/*
 * Drags people and things through the room's state machine and brushes, then checks the records,
 * the scene and the changes sent to the server. A test furnishes the room with Open, calls Enter
 * to add people and prepare walls and camera, and then drags with DragMe, DragThing or Drag.
 * Records count in cells and the scene in units of four cells, so cell 8 lies at 2. Uploaded
 * changes gather in told until a test clears it, and release holds how long the last drag took to
 * end.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

/// <summary>Fingers in a room: they lift people and things, and let them go where they may be.</summary>
public class RoomHandsTests : FurnishedRoomTest
{
    const string Me = "me", Mina = "mina", Changes = "api/proxy/userspace/mile/change_upload";

    /// <summary>
    /// The opt_type numbers in the order they were uploaded. Tests clear it between steps to see
    /// only what the next one sends.
    /// </summary>
    readonly List<int> told = [];
    readonly CRoomStateMachine machine;
    /// <summary>
    /// Milliseconds that the last call of End took, set by Drag.
    /// </summary>
    double release;

    RoomCameraComponent Eye => scene.GetInChildren<RoomCameraComponent>();

    public RoomHandsTests()
    {
        DataManager.SetMe(Me);
        new asset_user_info { user_info = new() { user_id = Me }, user_asset = Looks[0] }.TryGetAvatarInfo(out var me);
        DataManager.Instance.SetAvatarInfo(me);
        // Answers with Mina's looks whoever is asked for; the looks of Me are set directly above.
        OnServer("api/proxy/user/info/getusersdress",
            _ => new { user_profile_list = new[] { new { user_info = new { user_id = Mina }, user_asset = Looks[1] } } });
        OnServer(Changes, request =>
        {
            told.AddRange(request["opt_list"].Select(o => (int)o["opt_type"]));
            return new JObject();
        });
        _ = new SceneObject("events").Add<EventSystem>();
        machine = room.AddRoomComponent<CRoomStateMachine>(Home, nameof(CRoomStateMachine));
        // Its modes stay out of this.
        machine.IsInit = true;
        // Input is shared between tests, so a finger still down from an earlier one would disturb
        // the first drag.
        Input.ReleaseAll();
    }

    /// <summary>
    /// Needed after Open even without people, because it also sets up the space, the walls and the
    /// camera. Each person gets a record in Info and an entity made from that same record.
    /// </summary>
    void Enter(params (string Id, int X, int Z)[] people)
    {
        foreach (var (id, x, z) in people)
        {
            var person = new UserAvatarInfo { userid = id, object_id = id, Position = new(x, 0, z), Direction = FaceDirection.FaceY,
                AvatarAnimIndex = 2 };
            (Info.UserAvatarInfos ??= []).Add(person);
            RoomEntityFactory.CreateAvatarEntity(id, Home, person, RoomNewDataUtil.GetAvatarConf(id), true);
        }
        UntilLoaded();
        room.GetCRoomSpace(Home).SetRoomSpaceInfo();
        room.GetCRoomSpace(Home).RefreshAllWalls();
        Eye.ToNormalState(true);
        // Leaves the camera and the avatars time to settle, since Over works out finger positions
        // from where the camera is.
        Frame(40);
    }

    CRoomAvatarView Of(string id) => room.GetCRoomAvatarView(id, Home);
    CRoomAvatarData DataOf(string id) => room.GetCRoomAvatarData(id, Home);
    /// <summary>
    /// Object ids here are the asset name with a 1, so "table_low" finds "table_low1". The result
    /// is null once the thing has left the room.
    /// </summary>
    static FurnitureInfo Record(string thing) => (FurnitureInfo)Info.FindFurnitureInfo(thing + "1");

    /// <summary>Where a finger has to be for what it drags to be over that cell of the floor.</summary>
    Vector2 Over(float x, float z, float y = 0)
    {
        // Dividing by 4 turns cells into scene units. The finger is then shifted by .07 of the
        // screen height, 70 pixels on a screen 1000 high, because what is dragged isn't drawn
        // right under it.
        var on = Eye.Camera.WorldToScreen(new Vector3(x, y, z) / 4);
        return new(on.X, on.Y - .07f * Screen.Height);
    }

    /// <summary>
    /// Goes through one whole drag. The finger comes down at the target already, so nothing is
    /// carried along a path. The action before runs while the thing is still lifted, and from is
    /// the state the machine has to return to.
    /// </summary>
    void Drag(Action<RoomBrushController> press, Vector2 to, StateType from = StateType.WaitInputOperateState, Action before = null)
    {
        machine.CurState = from;
        Frame();
        machine.CurState = StateType.DragEditState;
        Frame();
        var brushes = room.GetCRoom(Home).RoomBrushController;
        // Names what is pressed directly instead of searching under the finger. It must come
        // before SetBrush, which isn't told the thing and can only take it from the controller.
        press(brushes);
        Input.FeedFinger(0, TouchPhase.Began, to);
        Frame();
        brushes.SetBrush(Eye.CreateDragSession(), room.GetCRoomGrid(Home), machine);
        brushes.CurBrush.Start(from);
        // The brush needs frames to lift the thing and bring it to the finger before anything is
        // checked or let go.
        Frame(15);
        before?.Invoke();
        Input.FeedFinger(0, TouchPhase.Ended, to);
        Frame(2);
        // Lifting the finger alone brings the old state back, before End has put the thing down.
        Assert.Equal(from, machine.CurState);
        var watch = Stopwatch.StartNew();
        // Only the putting down is timed, without the frames around it.
        brushes.End();
        release = watch.Elapsed.TotalMilliseconds;
        // Gives movements that follow the release time to finish before the test looks.
        Frame(40);
    }

    void DragMe(float x, float z, Action before = null) =>
        Drag(b => b.PressedRoomPlayer = Of(Me).Go.Get<RoomPlayer>(), Over(x, z), before: before);

    /// <summary>
    /// Starts from the decorating state unless told otherwise. Tests pass another state to see what
    /// the same drag does outside of decorating.
    /// </summary>
    void DragThing(string thing, Vector2 to, StateType from = StateType.WaitInputEditState, Action before = null) =>
        Drag(b => b.PressedFurniture = View(thing).Go.GetInChildren<Furniture>(), to, from, before);

    /// <summary>
    /// The mark may carry the name of its prefab or that name with "(Clone)", so both are tried;
    /// null means there is none.
    /// </summary>
    static SceneObject Mark => SceneObject.Find("ui_zuowo") ?? SceneObject.Find("ui_zuowo(Clone)");

    /// <summary>
    /// The first two cases lie beyond an edge of the floor, the third where the chair stands.
    /// </summary>
    [Theory, InlineData(-1, 7), InlineData(7, -1), InlineData(10, 10)]
    public void A_table_carried_where_it_cant_stand_is_seen_whole(int x, int z)
    {
        Open(Thing("table_low", 3, 3), Thing("chair_soft", 9, 9));
        Enter();
        Vector3 seen = default;
        // The position is taken while the table is lifted, since it moves on to a free place when
        // let go.
        DragThing("table_low", Over(x, z), before: () => seen = View("table_low").Go.Transform.Position);
        Look($"hands table {x} {z}");
        float Depth(Vector3 place) => Eye.Camera.WorldToScreen(place).Z;
        // Z of a screen point is the distance from the camera. The table has to be 2.5 to 6 units
        // nearer than the floor at that spot, so that neither wall nor chair hides it.
        Assert.InRange(Depth(new Vector3(x, 0, z) / 4) - Depth(seen), 2.5f, 6);
    }

    [Fact]
    public void An_avatar_let_go_over_a_free_chair_sits_and_over_a_taken_one_stands_beside()
    {
        Open(Thing("chair_soft", 1, 1), Thing("stool_cookie", 12, 1));
        Enter((Me, 10, 10), (Mina, 4, 11));
        // While the avatar hangs over a free chair the mark has to be shown.
        DragMe(3, 3, () => Assert.True(Mark is { IsActive: true }));
        Look("hands chair");
        Assert.Equal("chair_soft1", DataOf(Me).GetFirstInteractFurnitureId());
        Assert.True(Of(Me).InteractingSit);
        Assert.Equal([8], told);

        // Off again: the chair is free, and the server has the whole record.
        told.Clear();
        DragMe(9, 9);
        Assert.Equal(("", false), (DataOf(Me).GetFirstInteractFurnitureId(), Of(Me).InteractingSit));
        // Getting up leaves null rather than an empty set of sitters.
        Assert.Null(Record("chair_soft").hold_with);
        Assert.Equal([4], told);
        Assert.InRange(DataOf(Me).Info.Position.x, 6, 9);

        // Mina is seated without a drag, so the same drag as before now meets a taken chair.
        DataOf(Mina).Interact(room.GetCFurniture("chair_soft1", Home), 0, 0);
        Frame(40);
        DragMe(3, 3);
        Look("hands full");
        Assert.Equal("", DataOf(Me).GetFirstInteractFurnitureId());
        Assert.Equal([Mina], Record("chair_soft").hold_with.Keys);
        Assert.True(room.GetCRoomGrid(Home).IsInRoomGrid(Of(Me).UID));
        // The finger was over cell 3, which is .75 in the scene. Half a unit to two and a half
        // away means beside the chair, neither in it nor across the room.
        Assert.InRange(Vector3.Distance(Of(Me).Go.Transform.LocalPosition, new(.75f, 0, .75f)), .5f, 2.5f);
    }

    [Fact]
    public void A_wall_of_photos_takes_another_walls_place_and_leaves_a_usual_one()
    {
        // Says which wall the photos replace: the first wall of the first space.
        const string onTheLeft = """{"SpaceIndex":0,"WallIndex":0}""";
        Open(new FurnitureInfo { object_id = "wall_photos1", asset_id = "wall_photos", Direction = FaceDirection.FaceZ, extra = onTheLeft });
        Allow("imagewall/carousel");
        var cube = Info.SpaceInfos[0];
        // A wall of photos stands in place of a usual one, so the cube must have no left wall
        // while the photos are there.
        cube.WallLeft = null;
        Enter();
        // With z at 0 the finger is over the wall where the photos already are, so nothing may
        // change.
        DragThing("wall_photos", Over(8, 0, 8));
        Assert.Equal((onTheLeft, true), (Record("wall_photos").extra, cube.WallLeft == null));

        // With x at 0 it is over the other wall. The photos turn to FaceX and take wall index 1,
        // the left side gets a usual wall back and the right one gives way.
        DragThing("wall_photos", Over(0, 8, 8));
        Assert.Equal((FaceDirection.FaceX, 1), (Record("wall_photos").Direction, RoomTool.FindPhotoWall(Record("wall_photos")).Value.wallIndex));
        Assert.Equal((true, true), (cube.WallLeft != null, cube.WallRight == null));
        Assert.InRange(View("wall_photos").Go.Transform.LocalPosition.X, -.1f, .1f);
    }

    [Fact]
    public void A_cup_goes_into_ones_own_hand_and_back_to_its_place()
    {
        Open(Thing("table_low", 1, 1), Thing("cup_cocoa", 2, 2, y: 2));
        Enter((Me, 8, 8), (Mina, 2, 10));
        // The place on the table, to which the cup has to return after each attempt and after
        // being given back.
        var place = Record("cup_cocoa").Position;
        const StateType looking = StateType.WaitInputOperateState;
        // Nobody takes it from the floor, nor for somebody else.
        foreach (var (x, z) in new[] { (13, 3), (4, 12) })
        {
            // The first target is bare floor, the second is Mina: she stands at 2, 10 and the
            // finger aims two cells further both ways. Likewise 10, 10 below meets Me, who stands
            // at 8, 8.
            DragThing("cup_cocoa", Over(x, z), looking);
            Assert.Equal((null, place), (Record("cup_cocoa").interacted_by, Record("cup_cocoa").Position));
            Assert.True(room.GetCRoomGrid(Home).IsInRoomGrid(View("cup_cocoa").UID));
        }
        // Attempts that came to nothing aren't uploaded either.
        Assert.Empty(told);

        DragThing("cup_cocoa", Over(10, 10), looking);
        Look("hands cup");
        Assert.Equal([Me], Record("cup_cocoa").interacted_by.Keys);
        var hand = View("cup_cocoa").Go.Transform;
        // A held cup hangs under the avatar in the scene, so it moves along without a change to
        // its own place.
        Assert.Same(Of(Me).Go.Transform, hand.Parent);
        Assert.Equal([8], told);

        // With the cup one can still sit down.
        DragMe(3, 13);
        // Clears what walking with the cup sent, leaving only the giving back to be checked.
        told.Clear();
        RoomHands.GiveBack();
        Frame(10);
        Look("hands cup back");
        Assert.Equal((null, null, place), (DataOf(Me).Info.hold_with, Record("cup_cocoa").interacted_by, Record("cup_cocoa").Position));
        // Cell 2 begins at .5, and half a cell, .125, leads to the middle of the cup: .625. The
        // height of 2 cells is .5.
        Assert.Equal(new Vector3(.625f, .5f, .625f), View("cup_cocoa").Go.Transform.LocalPosition);
        Assert.Equal([15], told);
    }

    [Fact]
    public void A_friend_is_seen_to_take_a_cup_to_drink_and_to_put_it_back()
    {
        Open(Thing("table_low", 1, 1), Thing("cup_cocoa", 2, 2, y: 2));
        Enter((Me, 8, 8), (Mina, 2, 10));
        // Hands a change to the room's sync as if it had come from the server, with the kind as a
        // number in text and the data as JSON.
        void Hear(RoomDataSyncType change, object data)
        {
            room.GetCRoomSync(Home).RoomSyncModuel.ProcessSingleMsg(
                new() { SpaceId = Home }, new() { OptType = ((int)change).ToString(), OptData = JToken.FromObject(data) }, false);
            Frame(10);
        }
        // Both are fetched before the cup is taken, so the test follows the same cup through the
        // hand and back.
        var (cup, held) = (View("cup_cocoa").Go.Transform, room.GetCHeldAnim("cup_cocoa1", Home));
        var place = cup.LocalPosition;
        Hear(RoomDataSyncType.AvatarInteractFurniture, new { userid = Mina, interact_type = 2, hold_with = new { cup_cocoa1 = new { } } });
        Assert.Same(Of(Mina).Go.Transform, cup.Parent);
        string first = held.TruAnimGraph.GetCurPlayNode().name;

        // A clone is changed, since otherwise the new animation would be in Mina's data before the
        // message arrives and nothing would show that the message brought it.
        var drinks = DataOf(Mina).Info.Clone();
        drinks.hold_with = new() { ["cup_cocoa1"] = new() { hold_furniture_anim_index = 1 } };
        Hear(RoomDataSyncType.AvatarDataChange, drinks);
        Assert.NotEqual(first, held.TruAnimGraph.GetCurPlayNode().name);

        // Also a copy, for the same reason: the cup may only become free through the message.
        var record = CloneUtility.DeepCopyWithJsonConvert(Record("cup_cocoa"));
        record.interacted_by = null;
        Hear(RoomDataSyncType.RestoreHeld, new { userid = Mina, furn_type = "normal", furn_data = record });
        // Put back, the cup has its old place and no longer an animation graph.
        Assert.Equal((place, null), (cup.LocalPosition, held.TruAnimGraph));
        Assert.NotSame(Of(Mina).Go.Transform, cup.Parent);
    }

    [Fact]
    public void What_one_brought_and_sits_in_moves_along_and_is_left_for_a_free_chair()
    {
        Open(Thing("beanbag_peach", 10, 10), Thing("chair_soft", 1, 1));
        Enter((Me, 6, 11));
        // The beanbag has to be owned before it is sat in; that makes it a thing brought along,
        // which moves with its owner.
        DataOf(Me).Info.AddOwned("beanbag_peach1", Home);
        DataOf(Me).Interact(room.GetCFurniture("beanbag_peach1", Home), 0, 0);
        Frame(40);
        var seat = View("beanbag_peach").Go.GetInChildren<Furniture>();
        // The seat is pressed, not the person, through a field of its own in the controller.
        Drag(b => b.PressedPropsFurniture = seat, Over(4, 12));
        Look("hands brought");
        // The finger at 4, 12 puts the beanbag's position three cells less in both directions: 1,
        // 9.
        Assert.Equal((1, 9), (Record("beanbag_peach").Position.x, Record("beanbag_peach").Position.z));
        Assert.True(Of(Me).InteractingSit);
        Assert.Equal([2], told);

        told.Clear();
        Drag(b => b.PressedPropsFurniture = seat, Over(3, 3));
        Look("hands left");
        Assert.Equal("chair_soft1", DataOf(Me).GetFirstInteractFurnitureId());
        Assert.Null(Record("beanbag_peach"));
        Assert.Empty(DataOf(Me).Info.OwnFurnitureID);
        // Order counts here: the change to the chair, the 8 that sitting down also gave in the
        // chair test, is sent before the 3.
        Assert.Equal([8, 3], told);
    }

    [Fact]
    public void A_lamp_is_switched_by_a_tap_and_stays_as_it_is_when_somebody_sits_down()
    {
        Open(Thing("lamp_mushroom", 8, 8));
        Enter();
        var lamp = room.GetCFurnitureAnim("lamp_mushroom1", Home);
        // Inactive children are searched too, so the light is found whether it is on or off.
        var light = lamp.Go.GetAllInChildren<Light>(true).Single().SceneObject;
        bool Switch(bool onlyOff)
        {
            PropSwitchHelper.SwitchProp(lamp.Anim, lamp.SkillGraphGroup, lamp.Go, lamp.AssetConf, onlyOff);
            return light.IsActive;
        }
        Assert.True(light.IsActive);
        // Read from left to right: with onlyOff a call leaves the lamp as it is, on at first and
        // off later, while the calls without it turn it off and on again.
        Assert.Equal([true, false, false, true], new[] { Switch(true), Switch(false), Switch(true), Switch(false) });
    }

    [Fact]
    public void A_table_takes_along_what_stands_on_it_and_finds_the_nearest_free_place()
    {
        Open(Thing("table_low", 1, 1), Thing("vase_tulips", 2, 2, y: 2), Thing("bed_cloud", 8, 0));
        Enter();
        DragThing("table_low", Over(4, 13), before: () => Look("hands table"));
        // The table goes from 1, 1 to 1, 11 and the vase from 2, 2 to 2, 12, so it keeps its
        // distance of one cell and its height of 2.
        Assert.Equal(new(1, 0, 11), Record("table_low").Position);
        Assert.Equal(new(2, 2, 12), Record("vase_tulips").Position);
        // Cell 2 is .5 and cell 12 is 3 in the scene; the middle of the vase lies another .25 in,
        // which gives .75 and 3.25.
        Assert.Equal(new Vector3(.75f, .5f, 3.25f), View("vase_tulips").Go.Transform.LocalPosition);
        Assert.False(room.GetCRoomGrid(Home).HasRoomGrid && room.GetCRoomGrid(Home).GetInfo(View("table_low").UID).Id == null);

        // The finger is over the bed now, so the table has to look for a place. Only that it moved
        // and stands in the grid is checked, not where.
        DragThing("table_low", Over(12, 4));
        Assert.True(room.GetCRoomGrid(Home).IsInRoomGrid(View("table_low").UID));
        Assert.NotEqual(new(1, 0, 11), Record("table_low").Position);
    }

    [Fact]
    public void A_clock_stays_on_its_wall_while_the_finger_crosses_the_floor()
    {
        var clock = Thing("clock_cat", 5, 0, y: 8);
        clock.Direction = FaceDirection.FaceZ;
        Open(clock);
        Enter();
        DragThing("clock_cat", Over(10, 10), before: () => Look("hands clock"));
        // A finger over the floor doesn't take the clock off its wall: it still faces Z and its z
        // is 0.
        Assert.Equal((FaceDirection.FaceZ, 0), (Record("clock_cat").Direction, Record("clock_cat").Position.z));
        // With x at 0 the finger is on the other wall, so the clock changes over, now facing X
        // with x at 0.
        DragThing("clock_cat", Over(0, 8, 9));
        Assert.Equal((FaceDirection.FaceX, 0), (Record("clock_cat").Direction, Record("clock_cat").Position.x));
        Assert.InRange(Record("clock_cat").Position.y, 6, 9);
    }

    [Fact]
    public void What_is_dragged_out_of_the_room_leaves_it_only_while_decorating()
    {
        Open(Thing("chair_soft", 6, 6));
        Enter();
        GridItemSet gone = null;
        // Catches the wish to remove a thing; gone stays null as long as none was sent.
        Messenger.AddListener<GridItemSet>(MsgType.UIDeleteHierarchy, set => gone = set);
        DragThing("chair_soft", Over(25, 25), StateType.RoomPropInteractState);
        Assert.Null(gone);
        // Outside of decorating the chair is only brought to a place inside the room.
        Assert.InRange(Record("chair_soft").Position.x, 6, 12);
        DragThing("chair_soft", Over(25, 25), before: () => Look("hands out"));
        Assert.Equal(View("chair_soft").UID, gone?.Root);
    }

    /// <summary>
    /// Plants fill a pattern of 8 by 8 at two cells each, except where the column is 4 or more and
    /// the row 5 or more. That leaves out 12 of 64, so 52 stand, and the corner from x 8 and z 10
    /// is free for the table.
    /// </summary>
    [Fact]
    public void A_drag_through_a_crowded_room_is_light()
    {
        // All but a corner is full.
        var plants = Enumerable.Range(0, 64).Where(i => i % 8 < 4 || i / 8 < 5).Select(i => new FurnitureInfo
        {
            object_id = $"plant{i}", asset_id = "cactus_friend", Position = new(i % 8 * 2, 0, i / 8 * 2), Direction = FaceDirection.FaceY,
        });
        Open([.. plants, Thing("table_low", 9, 11), Thing("vase_tulips", 10, 12, y: 2)]);
        Enter();
        // The target lies among the plants, so both the frames of the drag and the release have to
        // cope with taken places.
        DragThing("table_low", Over(3, 3), before: Measure);
        // The table must come to stand on the floor, not on a plant.
        Assert.Equal(0, Record("table_low").Position.y);
        Assert.True(room.GetCRoomGrid(Home).IsInRoomGrid(View("vase_tulips").UID));
        Assert.InRange(release, 0, 30);
    }

    /// <summary>
    /// Runs inside a drag, as the action before, because only then is there a lifted thing for
    /// CurBrush to move.
    /// </summary>
    void Measure()
    {
        var brush = room.GetCRoom(Home).RoomBrushController.CurBrush;
        // One round beforehand keeps the cost of a first call out of the figures.
        brush.Update();
        long before = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < 100; i++)
            brush.Update();
        double ms = watch.Elapsed.TotalMilliseconds / 100;
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 100;
        // Both figures are averages over 100 updates, so a single slow one counts for a hundredth.
        Assert.True(bytes < 200 && ms < 4, $"{bytes} bytes and {ms:0.00} ms a frame");
    }

    /// <summary>
    /// The same limits for a person as for a table, over free floor.
    /// </summary>
    [Fact]
    public void A_lifted_avatar_is_light()
    {
        Open(Thing("table_low", 1, 9));
        Enter((Me, 10, 10));
        DragMe(12, 6, Measure);
    }
}
