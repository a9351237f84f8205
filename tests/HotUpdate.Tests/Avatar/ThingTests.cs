/*
 * Builds a small package with one chair template and a few catalogues, then creates furniture,
 * walls, photos and props in a StageWorld. Models load over several frames and return to a pool,
 * so many tests ask what happens when a thing leaves, changes or is reused before or after its
 * model arrives. The Driver component ticks the world whenever Until or Frame runs the loop.
 * SkinEntityMgr leads from a skin id to the loaded model.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;
using AssetCfg;
using HotUpdate.Tests.Data;
using Vector3 = System.Numerics.Vector3;

namespace HotUpdate.Tests.Avatar;

public class ThingTests : DataTest
{
    /// <summary>
    /// Gone gets no entry in Files, so loading it fails.
    /// </summary>
    const string Chair = "Assets/Test/Chair.prefab", Gone = "Assets/Test/Gone.prefab";

    readonly StageWorld world;

    public ThingTests()
    {
        TypeNames.Add(typeof(ET_Avatar).Assembly);
        // The names matter: seats are found as seat_L, timelines as rock and tip, and the picture
        // node carries the photo.
        Files[Chair] = Encoding.UTF8.GetBytes("""
            { "name": "Chair", "children": [
              { "name": "Timelines", "children": [{ "name": "rock", "components": ["Framework.Skill"] }, { "name": "tip", "components": ["Framework.Skill"] }] },
              { "name": "Traps", "children": [{ "name": "seat_L" }, { "name": "seat_R" }] },
              { "name": "Handles", "children": [{ "name": "picture" }] }] }
            """);
        // The same paths serve each quality level, so the quality setting does not change what is
        // loaded. Without paths the lists are empty.
        static AssetItem Item(string id, params List<string> paths) => new() { ID = id, Values = paths, LowValues = paths, SuperLowValues = paths, Keys = [.. paths.Select(_ => "")] };
        // Five kinds of loading: one piece, two pieces (bench), a missing file (gone), no path
        // (none), and "unknown", which is not in the catalogue at all.
        Catalogue(new[] { Item("chair", Chair), Item("frame", Chair), Item("board", Chair), Item("bench", Chair, Chair), Item("gone", Gone), Item("none") }.ToDictionary(i => i.ID));
        // Node 1 plays rock and node 2 plays tip; an avatar on seat_L uses node 1.
        Catalogue(new[] { "chair", "frame", "board" }.ToDictionary(id => id, _ => new AssetConfArtItem
        {
            AnimType = 1, Seats = [new() { SeatName = "seat_L", AvatarAnim = new() { GraphId = "g", DefaultNodeId = "1" } }],
            Graphs = [new() { GroupId = "g", Nodes = [new() { NodeId = "1", Timeline = "rock" }, new() { NodeId = "2", Timeline = "tip" }] }],
        }));
        // chair has a size for the room grid; frame and board differ in FunctionType and go
        // through the photo test.
        Catalogue(new Dictionary<string, PrivateRoomItem>
        {
            ["chair"] = new() { ID = "chair", XSize = 4, ZSize = 8 }, ["frame"] = new() { ID = "frame", FunctionType = 3 }, ["board"] = new() { ID = "board", FunctionType = 11 },
        });
        // The files and catalogues above must be complete before they are packed and the world is
        // made.
        Pack();
        world = new StageWorld { Root = new("[StageWorld]") };
        new SceneObject("world").Add<Driver>().World = world;
    }

    sealed class Driver : Behaviour
    {
        [Runtime] public StageWorld World;

        void Update() => World.DoUpdate(Time.Delta);
    }

    /// <summary>
    /// Creates one of each kind of thing, waits for the models and ends the world. Things whose
    /// model failed must report completion too, or the first Until would not end.
    /// </summary>
    [Theory]
    [InlineData("chair")]
    [InlineData("bench")]
    [InlineData("gone")]
    [InlineData("none")]
    [InlineData("unknown")]
    public void Things_go_when_their_time_has_come_however_their_models_loaded(string asset)
    {
        // The broken assets log these messages, which are expected here.
        Allow("in all package", "handle IS NULL Error", "asset path is empty", "get AssetItem:unknown failed");
        world.CreateFurniture(asset);
        world.CreateCommonEntity(asset);
        world.CreatePlimmoEntity(asset);
        world.CreateExhibitionStandEntity(Gone);
        world.CreateColumn(asset, Color.White);
        world.CreateBackGround(asset, Color.White);
        world.CreateWallFloor(asset, E_EntityType.Floor);
        world.CreatePhotoBoard(new() { AssetId = asset });
        world.CreatePhotoFrame(new() { AssetId = asset });
        // A copy, since the snapshot empties while the things are still needed for the last check.
        var things = world.snapshot.GetAllEntities().Values.ToArray();
        Until(() => things.All(t => t.IsSkinComplete()));
        world.SetDead();
        Until(() => world.snapshot.GetAllEntities().Count == 0);
        Assert.All(things, t => Assert.True(t.SceneObject == null));
    }

    [Fact]
    public void A_thing_of_several_pieces_comes_also_when_the_one_before_went_while_it_loaded()
    {
        var first = world.CreateFurniture("bench");
        // The skin entity exists before its pieces are loaded, and the next assertion makes sure
        // that the release comes in the middle of loading.
        Until(() => first.GetSkinEntity() != null);
        var model = (SkinMultiFurnitureModel)first.GetSkinEntity();
        Assert.False(model.isAllComplete);
        world.snapshot.DoRelease();
        // The half-loaded model goes back to the cache instead of being destroyed.
        Until(() => model.State == E_EntityState.Cach);

        var later = new StageWorld { Root = new("[LaterWorld]") };
        new SceneObject("later").Add<Driver>().World = later;
        // The same asset in a second world picks up that cached model, and its completion must
        // still be reported.
        var next = later.CreateFurniture("bench");
        bool isThere = false;
        next.GetCom<CM_Furniture>().onSkinComplete = () => isThere = true;
        Until(() => isThere);
        Assert.Same(model, next.GetSkinEntity());
        // Two pieces exactly: one would mean that loading broke off, more that it was done twice.
        Assert.Equal(2, next.GetSkinEntity().Transform.ChildCount);
    }

    [Fact]
    public void An_avatar_sits_down_and_gets_up_again()
    {
        var chair = world.CreateFurniture("chair", new(1, 0, 2));
        int told = 0;
        chair.GetCom<CM_Furniture>().onSkinComplete = () => told++;
        Until(chair.IsSkinComplete);
        // Some more frames give a second, unwanted call the chance to show itself.
        Frame(3);
        Assert.Equal(1, told);

        var avatar = world.snapshot.NewEntity<ET_Avatar>("0");
        avatar.AddCom<CM_DressUp>();
        avatar.Create();
        // An unknown seat logs an error and leaves the avatar without a parent.
        chair.BindAvatarToSeat(avatar, "nowhere", "1");
        Assert.Contains("Bind fail because nowhere find fail", Errors);
        Assert.Null(avatar.Transform.Parent);

        bool isBound = false;
        chair.BindAvatarToSeat(avatar, "seat_L", "1", (bound, _) => isBound = bound);
        // No frame has passed, so the callback came before BindAvatarToSeat returned.
        Assert.True(isBound);
        Assert.Equal("seat_L", avatar.Transform.Parent.Name);
        // The seat has no offset in the template, so the avatar lands where the chair stands.
        Assert.Equal(new(1, 0, 2), avatar.Transform.Position);
        chair.UnBindAvatar(avatar, "1");
        Assert.Null(avatar.Transform.Parent);
    }

    [Fact]
    public void A_thing_plays_one_of_its_animations_unless_told_otherwise()
    {
        var chair = world.CreateFurniture("chair", default);
        Until(chair.IsSkinComplete);
        var rock = chair.PlaySkillTimeline("1");
        Assert.True(rock.NodeState);
        // Playing a node stops the others by default; hideOther: false lets rock go on beside tip.
        var tip = chair.PlaySkillTimeline("2", hideOther: false);
        Assert.True(rock.NodeState && tip.NodeState);
        chair.PlaySkillTimeline("1");
        Assert.True(rock.NodeState && !tip.NodeState);
        // A blank id and an unknown one both return null, with one error each. The exact list
        // below also rules out errors from the earlier calls.
        Assert.Null(chair.PlaySkillTimeline(" "));
        Assert.Null(chair.PlaySkillTimeline("9"));
        Assert.Equal(["nodeId is  empty or null", "find skill timeline fail  nodeId:9"], Errors);
    }

    [Theory]
    [InlineData("chair")]
    [InlineData("bench")]
    public void A_model_comes_from_the_pool_as_it_came_from_its_template(string asset)
    {
        // Lists each child, inactive ones too, with what a user of the model might change. Skip(1)
        // leaves out the root, and names with '#' are passed over.
        string Describe(ET_Furniture thing)
        {
            Until(thing.IsSkinComplete);
            Frame(3);
            return string.Join("\n", thing.SceneObject.GetAllInChildren<Transform>(true).Skip(1).Where(t => !t.Name.Contains('#')).Select(t =>
                $"{t.Name} {t.SceneObject.ActiveSelf} {t.SceneObject.Layer} {t.SceneObject.Tag} {t.LocalPosition} {string.Join(" ", t.SceneObject.Components)}"));
        }
        var first = world.CreateFurniture(asset, default);
        string fresh = Describe(first);
        // Each change from here on spoils something that Describe prints: components, position,
        // tag, layer, children and the active state.
        var seat = first.SceneObject.GetAllInChildren<Transform>(true).First(t => t.Name == "seat_L");
        seat.SceneObject.Add<BoxCollider>();
        seat.LocalPosition = new(0, 5, 0);
        seat.SceneObject.Tag = "mine";
        seat.SceneObject.SetLayerOfAll(7);
        _ = new SceneObject("note", seat);
        seat.Parent.SceneObject.SetActive(false);
        // A living entity hangs on the seat while the furniture goes; the pool must not take it
        // along or destroy it.
        var guest = new ET_Entity { world = world };
        guest.Create();
        guest.Transform.SetParent(seat, false);
        first.SetDestroy(false);
        Until(() => first.SceneObject == null);
        Frame(3);
        // The second thing of the same asset must read exactly like the first one did when fresh.
        Assert.Equal(fresh, Describe(world.CreateFurniture(asset, default)));
        Assert.False(guest.SceneObject == null);
    }

    [Fact]
    public void Walls_show_only_where_the_room_ends()
    {
        // Four tiles, at 0 and 4 in each direction, each with a floor, a left and a right wall:
        // twelve pieces.
        var info = new RoomDataInfo { backGround = null };
        for (int x = 0; x < 8; x += 4)
            for (int z = 0; z < 8; z += 4)
            {
                info.AddFloor(new() { AssetId = "chair", Pos = new(x, 0, z) });
                info.AddLeftWall(new() { AssetId = "chair", Pos = new(x, 0, z) });
                info.AddRightWall(new() { AssetId = "chair", Pos = new(x, 0, z) });
            }
        info.roomGridData.InitAllCellData();
        info.AddFurniture(new(SkinIdGenerator.GenId(), "chair") { Pos = new(4, 0, 8), Rotation = 90 });
        var room = world.CreateRoom(info);
        Until(() => room.childEntities.TrueForAll(e => e.IsSkinComplete()));

        // Whether a wall shows is read from its model, as the wall entities stay in the room
        // either way. Left walls remain where z is 0 and right walls where x is 0, so with four
        // floors eight pieces are seen.
        var seen = room.childEntities.OfType<ET_WallFloor>().Select(w => w.GetCom<CM_WallFloor>().data)
            .Where(d => SkinEntityMgr.Instance.GetEntity(d.skinId).SceneObject.IsActive).Select(d => $"{d.EntityType} {d.Pos.X} {d.Pos.Z}").Order();
        Assert.Equal(["Floor 0 0", "Floor 0 4", "Floor 4 0", "Floor 4 4", "LefWall 0 0", "LefWall 4 0", "RightWall 0 0", "RightWall 0 4"], seen);
        // The numbers agree with the middle of the piece at a quarter unit per cell: (4 + 4 / 2) /
        // 4 = 1.5 and (8 + 8 / 2) / 4 = 3. The turn by 90 degrees does not swap the sizes.
        Assert.Equal(new Vector3(1.5f, 0, 3), room.childEntities.OfType<ET_Furniture>().Single().Transform.Position);
    }

    [Fact]
    public void A_photo_board_can_be_found_by_its_picture()
    {
        var board = world.CreatePhotoBoard(new() { AssetId = "chair", ObjectId = "mine" });
        Until(board.IsSkinComplete);
        var tag = board.SceneObject.GetInChildren<PhotoBoard>();
        // The node called picture receives the component, the ids and the tag, so whoever finds
        // the picture can tell which board it belongs to.
        Assert.Equal(("picture", "mine", "chair", "DisplayBoard"), (tag.Name, tag.GetObjectId(), tag.GetAssetId(), tag.SceneObject.Tag));
    }

    [Fact]
    public void Of_two_photos_the_last_one_wanted_is_kept_however_late_the_first_comes()
    {
        // The widths tell the pictures apart: 8 from the slow server, 16 from the fast one.
        using var slow = new PictureServer { File = new Texture2D(8, 8).EncodePng(), DelayMilliseconds = 100 };
        using var fast = new PictureServer { File = new Texture2D(16, 8).EncodePng() };
        var board = world.CreatePhotoBoard(new() { AssetId = "chair", UserContentImage = slow.Address + "a.png" });
        // The first picture must be under way before the second is asked for, or nothing could
        // arrive late.
        Until(() => slow.Asked.Count > 0);
        var photo = board.SceneObject.GetInChildren<PhotoBoard>().DtPhotoBoard;
        photo.SetTexture(fast.Address + "b.png");
        // Waits until the slow server is through with its request; the 20 frames then give its
        // picture time to do harm.
        Until(() => slow.Steps == 2 && photo.RemoteImageTexture != null);
        Frame(20);
        Assert.Equal(16, photo.RemoteImageTexture.Width);
        photo.SetTexture(slow.Address + "c.png");
        Until(() => slow.Asked.Count == 2);
        // Going back to the default while c.png is still loading must also outlast its arrival, so
        // the texture stays null.
        photo.AsDefaultTexture();
        Until(() => slow.Steps == 4);
        Frame(20);
        Assert.Null(photo.RemoteImageTexture);
    }

    [Theory]
    [InlineData("frame")]
    [InlineData("board")]
    public void A_photo_stands_by_its_avatar_once_it_can_be_seen(string asset)
    {
        var avatar = world.snapshot.NewEntity<ET_Avatar>("0");
        avatar.world = world;
        avatar.AddCom<CM_DressUp>();
        avatar.Create();
        avatar.Transform.Position = new(1, 2, 3);
        var held = new ShowOffProp();
        var told = new List<string>();
        // Notes whether the model exists at the moment of the call, which is what the test is
        // about.
        void Tell(SkillTimeline node, int model) => told.Add($"{node.nodeId} {SkinEntityMgr.Instance.GetEntity(model) != null}");
        ShowOffUtility.CreateProp(avatar, asset, "0", Tell, null, held);
        // Asked for before the model is there, so this request has to wait as well.
        ShowOffUtility.FindPropTimeline(held.entity, "2", Tell);
        // The prop is filled in at once, but nobody has been told yet.
        Assert.Equal((asset, "1", 0), (held.assetId, held.nodeId, told.Count));
        Until(() => told.Count == 2);
        Frame(2);
        // Both are told in the order they asked, and each with its model present.
        Assert.Equal(["1 True", "2 True"], told);
        // The prop takes the avatar's place and keeps its full size.
        Assert.Equal((new Vector3(1, 2, 3), Vector3.One), (held.entity.Transform.Position, held.entity.Transform.LocalScale));
    }
}
