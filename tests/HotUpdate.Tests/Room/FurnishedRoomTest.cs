/*
 * Builds the room that the room tests share: a scene, an entity world wired into the static
 * managers, and a driver that updates both once a frame. A test calls Open with its furniture,
 * which writes the room's records and creates the entities, and then UntilLoaded before it looks
 * at views. The rest are helpers to describe a thing, find its view, take a picture or make an
 * asset look absent.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using HotUpdate.Tests.Avatar;
using Vector3 = System.Numerics.Vector3;

namespace HotUpdate.Tests;

/// <summary>A room with its scene, where things and people stand as their records say.</summary>
public abstract class FurnishedRoomTest : AvatarTest
{
    protected const string Home = "20000001";

    protected readonly SceneObject scene;
    protected readonly ECSRoomWorld room;

    protected static RoomInfoNew Info => (RoomInfoNew)DataManager.Instance.RoomDataModule.RoomInfo;

    protected FurnishedRoomTest()
    {
        Time.Clock = Noon.Clock();
        // The sun and camera that are already there go first; Picture takes the camera of the
        // room's own scene.
        EngineObject.DestroyNow(SceneObject.Find("sun"));
        EngineObject.DestroyNow(Camera.SceneObject);
        scene = ResourcesMgr.InstantiateSync("Assets/GameRes/Prefab/Scene/sc_room_RoomStart.prefab");
        scene.Name = "sc_room_RoomStart";
        room = new(new(), new(), new());
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId,
            RoomMgr.Instance.CurRoomWord) = (room, room, Home, World);
        RoomEntityFactory.CreateRoomEntity(Home);
        (room.GetCRoom(Home).RoomRoot, room.GetCRoom(Home).FurnitureRoot) = (scene, scene.Transform.Find("Root").SceneObject);
        new SceneObject("rooms").Add<Driver>().Room = room;
    }

    public override void Dispose()
    {
        // The faults are static and would outlive the test that set them.
        PackageFaults.Clear();
        base.Dispose();
    }

    sealed class Driver : Behaviour
    {
        [Runtime] public ECSRoomWorld Room;

        void Update()
        {
            AppEntry.Update(Time.Delta);
            Room.Update();
        }
    }

    /// <summary>
    /// The object id is the asset id with a 1 behind it, which View counts on. Two things of one
    /// asset would therefore share an id and need records written by hand.
    /// </summary>
    protected static FurnitureInfo Thing(string id, int x, int z, ObjRotation turn = ObjRotation.Zero, int y = 0) =>
        new() { object_id = id + "1", asset_id = id, Position = new(x, y, z), Rotation = turn, Direction = FaceDirection.FaceY };

    /// <summary>
    /// Writes the records first, then sizes the grid from them, then creates the entities, and only
    /// at the end lets loading start. Things of type FurnitureInfoOutRoom go into the list of what
    /// is off the room, yet get an entity like the others.
    /// </summary>
    protected void Open(params FurnitureInfo[] things)
    {
        var space = new RoomSpaceInfo { WallLeft = RoomConst.GetDefaultWallLeftInfo(),
            WallRight = RoomConst.GetDefaultWallRightFurnitureInfo(), Floor = RoomConst.GetDefaultNewFloorFurnitureInfo() };
        var info = new RoomInfoNew { SpaceInfos = [space], AllFurnitureInfos = [.. things.Where(t => t is not FurnitureInfoOutRoom)],
            AllCubeFurnitureInfos = [], AllWindowFurnitureInfos = [], AllFurnitureOffRoom = [.. things.OfType<FurnitureInfoOutRoom>()],
            BackGround = RoomConst.GetBackGroundInfo() };
        DataManager.Instance.RoomDataModule.RoomData = new RoomData(new() { space_info = info,
            owned_space_info = new() { SpaceId = Home, SpaceType = 101 } });
        room.GetCRoomGrid(Home).SetRoomSize(info.SpaceInfos);
        DataManager.Instance.RoomDataModule.RoomInfoIsReady = true;
        foreach (var part in new RoomObjInfo[] { space.WallLeft, space.WallRight, space.Floor }.Concat(things))
            RoomEntityFactory.CreateFurnitureEntity(part.object_id, Home, part.asset_id, true);
        RoomEntityFactory.CreateBackgroundEntity(info.BackGround.object_id, Home, true);
        RoomEntityFactory.CreateLightEntity("light", Home, "roomlightDaylight", true, false);
        room.GetCRoomLoadingData(Home).IsStart = true;
    }

    /// <summary>
    /// Needs Open before it, since that is what sets loading going.
    /// </summary>
    protected void UntilLoaded() => Until(room.GetCRoomLoadingData(Home).IsLoadDone);

    protected CFurnitureView View(string id) => room.GetCFurnitureView(id + "1", Home);

    /// <param name="half">How much of the room's height is seen, from the middle.</param>
    protected void Look(string name, float half = 4) => Save(() => Picture(half), name);

    protected Texture2D Picture(float half = 4)
    {
        var camera = scene.GetInChildren<Camera>();
        camera.OrthographicSize = half;
        // Looks at (2, 1.2, 2), over the middle of the first cube, from 30 units back. The camera
        // is orthographic, so the distance doesn't change the scale; only half does.
        camera.Transform.Position = new Vector3(2, 1.2f, 2) - camera.Transform.Forward * 30;
        return camera.Capture(720, 1280);
    }

    /// <summary>As if the file of this asset weren't on the device yet.</summary>
    protected static void Forget(string path)
    {
        string folder = Path.Combine(BuiltContent.Folder, "server", "packages");
        var files = ResourcesMgr.ResPackage.Manifest;
        // Looked up before the package is initialized anew. Whatever else lies in the same bundle
        // goes missing with the asset.
        string missing = files.Bundles[files.Find(path).Bundle].FileName;
        // Both folders are the same, so the bundle can still be fetched as a remote one; it only
        // no longer counts as packaged.
        var opening = ResourcesMgr.ResPackage.Initialize(new() { PackagedFolder = folder, RemoteFolder = folder,
            IsPackaged = (_, file, _) => file != missing, BundleOffset = _ => 32 });
        Until(() => opening.IsDone);
    }
}
