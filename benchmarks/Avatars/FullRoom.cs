/*
 * Builds a two-cube room straight into the game's shared data and entity objects, measures it and
 * can save a picture of it. Run publishes one ECSRoomWorld first, because the helpers reach the
 * room through Data and RoomEntityFactory. Furnish must come before Fill and Invite, since it sets
 * the RoomData that both add to. The room is updated only once Run has added its Driver and steps
 * frames with Loop.Frame; when the room has settled, Meter.Run takes over.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using App.Data.Models;
using Engine;
using framework.resourcemgr;
using KivoroFramework;
using Newtonsoft.Json.Linq;

namespace Benchmarks;

/// <summary>A room of two cubes, as full as somebody would furnish it who can't stop, with a few people in it.</summary>
static class FullRoom
{
    const string Home = "20000001";
    const int Things = 60, People = 5;

    sealed class Driver : Behaviour
    {
        [Runtime] public ECSRoomWorld Room;

        void Update()
        {
            AppEntry.Update(Time.Delta);
            Room.Update();
        }
    }

    static DataManager Data => DataManager.Instance;

    public static void Run(LogicWorld world, JObject catalogue, List<Equipments> looks, string picture)
    {
        var scene = ResourcesMgr.InstantiateSync("Assets/GameRes/Prefab/Scene/sc_room_RoomStart.prefab");
        scene.Name = "sc_room_RoomStart";
        // RoomMgr and RoomEntityFactory each keep a reference, so both must get this same world,
        // and before the factory's first call.
        ECSRoomWorld room = new(new(), new(), new());
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, Data.CurRoomSpaceId, RoomMgr.Instance.CurRoomWord) = (room, room, Home, world);
        RoomEntityFactory.CreateRoomEntity(Home);
        (room.GetCRoom(Home).RoomRoot, room.GetCRoom(Home).FurnitureRoot) = (scene, scene.Transform.Find("Root").SceneObject);
        Furnish(room);
        int things = Fill(room, catalogue);
        Invite(room, looks);
        room.GetCRoomLoadingData(Home).IsStart = true;
        // Add returns the component, so Room is set before the first Loop.Frame below.
        new SceneObject("rooms").Add<Driver>().Room = room;
        // As the program chooses it for a room that the processor draws.
        DynamicPerformanceUtility.logicMoudleType = LogicMoudleType.personal_space;
        DynamicPerformanceUtility.SetCurrentQualityLevel((QualityLevel)DynamicPerformanceUtility.GetCurrentDeviceLevel());
        SkinEntityMgr.Instance.OnUpdateQualityEvent();
        var camera = scene.GetInChildren<Camera>();
        camera.SceneObject.Get<RoomCameraComponent>().Enabled = false;
        // Finer models and what people wear may come later.
        for (int settled = 0; settled < 100;)
        {
            // The loop ends after 100 frames in which the room reports itself loaded. They need
            // not follow one another, as a failed check leaves the count as it is.
            Loop.Frame(1 / 30.0);
            Thread.Sleep(10);
            if (room.GetCRoomLoadingData(Home).IsLoadDone())
                settled++;
        }
        camera.OrthographicSize = 8.2f;
        // Thirty units back along the view direction from (4, 1.2, 2), so that this point lies in
        // the middle of the picture.
        camera.Transform.Position = new Vector3(4, 1.2f, 2) - camera.Transform.Forward * 30;
        Meter.Run($"a room with {things} things and {People} people");
        if (picture != null)
            System.IO.File.WriteAllBytes(picture, Drawing.TakePicture(null, null).EncodePng());
    }

    static void Furnish(ECSRoomWorld room)
    {
        RoomInfoNew info = new()
        {
            SpaceInfos = [new(), new() { Index = 1, Position = new(16, 0, 0) }],
            AllFurnitureInfos = [], AllCubeFurnitureInfos = [], AllWindowFurnitureInfos = [], UserAvatarInfos = [],
            BackGround = RoomConst.GetBackGroundInfo(),
        };
        foreach (var cube in info.SpaceInfos)
        {
            (cube.WallLeft, cube.WallRight, cube.Floor) =
                (RoomConst.GetDefaultWallLeftInfo(), RoomConst.GetDefaultWallRightFurnitureInfo(), RoomConst.GetDefaultNewFloorFurnitureInfo());
            // Both cubes take their parts from the same defaults, so the index tells the ids
            // apart: an id x becomes x_1 in the second cube. Parts hands out the cube's own
            // objects, so the entities below are created under the new ids.
            foreach (var part in Parts(cube))
                part.object_id += "_" + cube.Index;
        }
        Data.RoomDataModule.RoomData = new RoomData(new() { space_info = info, owned_space_info = new() { SpaceId = Home, SpaceType = 101 } });
        RoomUtil.ChangeSize(info.SpaceInfos, Home);
        Data.RoomDataModule.RoomInfoIsReady = true;
        // Two cubes with three parts each make six entities.
        foreach (var part in info.SpaceInfos.SelectMany(Parts))
            RoomEntityFactory.CreateFurnitureEntity(part.object_id, Home, part.asset_id, true);
        RoomEntityFactory.CreateBackgroundEntity(info.BackGround.object_id, Home, true);
        RoomEntityFactory.CreateLightEntity("light", Home, "roomlightDaylight", true, false);
    }

    static RoomObjInfo[] Parts(RoomSpaceInfo cube) => [cube.Floor, cube.WallLeft, cube.WallRight];

    /// <summary>The largest first: what is small goes on top.</summary>
    static int Fill(ECSRoomWorld room, JObject catalogue)
    {
        // A piece without a function is left out, as null < 21 is false, and so is one without a
        // kind. Sides below 1 count as 1, so a size of 4, 0, 2 ranks as 8 and not as nothing.
        var pieces = catalogue["pieces"].Where(static p => (int?)p["function"] < 21 && (string)p["kind"] is "" or "carpet" or "windows" or "messageboard")
            .OrderByDescending(p => p["size"].Aggregate(1, (all, side) => all * Math.Max((int)side, 1))).Select(p => (string)p["id"]).ToList();
        int count = 0;
        // After the first round only the smaller half is offered again: of 50 pieces, later rounds
        // start at the 26th. Filling stops at 60 things, or after nine rounds with as many as
        // found a place.
        for (int round = 0; round < 9; round++)
            foreach (string asset in pieces.Skip(round == 0 ? 0 : pieces.Count / 2))
            {
                if (count == Things)
                    return count;
                // A piece without a configuration or a free place is passed over and may be tried
                // again in a later round. The count does not rise, so the ids stay without gaps.
                if (RoomNewDataUtil.GetConf(asset) is not { } conf || !room.GetCRoomGrid(Home).TryRandomPosition(new(), conf.size, conf.StackType, default,
                    (FaceDirection)conf.faceDirection, null, false, out var place, false, default))
                    continue;
                FurnitureInfo record = new()
                {
                    object_id = "thing" + count++, asset_id = asset, Position = place.Position, Rotation = place.Rotation, Direction = place.Direction,
                };
                // The entity is given ids but no place, so the record that holds the place is
                // added first.
                Data.RoomDataModule.AddFurnitureInfos(conf, record);
                RoomEntityFactory.CreateFurnitureEntity(record.object_id, Home, asset, true);
            }
        return count;
    }

    static void Invite(ECSRoomWorld room, List<Equipments> looks)
    {
        DataManager.SetMe("guest0");
        for (int i = 0; i < People; i++)
        {
            string id = "guest" + i;
            // Looks are used in turn and start over when there are fewer than people; the list
            // must not be empty.
            room.GetCRoomAvatarDataCatch(Home).AddData(id, new() { user_info = new() { user_id = id }, user_asset = looks[i % looks.Count] });
            // People stand at x = 3, 9, 15, 21 and 27, with the animation indices 0, 1, 2, 0, 1.
            UserAvatarInfo person = new()
            {
                userid = id, object_id = id, Position = new(3 + i * 6, 0, 13), Direction = FaceDirection.FaceY, AvatarAnimIndex = i % 3,
            };
            ((RoomInfoNew)Data.RoomDataModule.RoomInfo).UserAvatarInfos.Add(person);
            RoomEntityFactory.CreateAvatarEntity(id, Home, person, RoomNewDataUtil.GetAvatarConf(id), true);
        }
    }
}
