/*
 * Gives the creatures of a room a place on the floor, on furniture, on a wall or outside, and
 * builds or destroys their entities. PickNeedRandomPlimmo marks who shall move;
 * NewRandomPlacePlimmo sets up the creature's chance, lets GetPlimmoPlacementType settle the kind
 * and hands over to the method for it. Devices agree because they draw from RandomGenerator alike,
 * so the number and order of draws here are part of the result. The destroying methods also clear
 * wall groups, seats and the outdoor lists, which are kept apart from the entities.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using KivoroFramework.RoomECS;

// Which creature lives where.
public static partial class RoomUtil
{
    /// <summary>
    /// The numbers are stored in a record's nType, where 0 stands for no kind yet.
    /// </summary>
    public enum PlimmoPlacementType { OnFloor = 1, InteractFurniture, OnWall, OutHome }

    /// <summary>In cells, X and Length along x, Y and Width along z.</summary>
    public record Rectangle(double X, double Y, double Length, double Width);

    const int MostThatMove = 6, CreatureSide = 2, _placeCountMax = 10;

    /// <summary>
    /// Overlaps met in the present floor search; CellSeed takes it in, so a further try looks with
    /// another seed.
    /// </summary>
    static int _placeCount;

    /// <summary>Draws who finds a new place this time: only the first few, and nobody who walks on a wall.</summary>
    public static void PickNeedRandomPlimmo(List<PlimmoInfo> records)
    {
        // Back to the first draw, so that the marks depend on the seed and the records alone.
        RandomGenerator.ResetNetSeed();
        ResetRandomPos(records);
        int count = System.Math.Min(records.Count, MostThatMove);
        if (count == 0)
            return;
        // Between 7 and count + 6 picks: 3 records give 7 to 9. The same creature may come up
        // again and again, so fewer may be marked than picked.
        for (int picks = RandomGenerator.NetRange(1, count + 1) + MostThatMove; picks > 0; picks--)
        {
            var picked = records[RandomGenerator.NetRange(0, count)];
            // One on a wall uses up its pick without being marked.
            if (picked.extra?.nType != (int)PlimmoPlacementType.OnWall)
                picked.isRandomPos = true;
        }
    }

    public static void ResetRandomPos(List<PlimmoInfo> records)
    {
        foreach (var creature in records)
            creature.isRandomPos = false;
    }

    /// <param name="born">The user has just added it.</param>
    public static void NewRandomPlacePlimmo(PlimmoInfo creature, string spaceId, bool born)
    {
        // Called for its effect: CellSeed and PlimmoRange need this creature's seed before a kind
        // is asked for.
        GetSeedAndCount(creature, out _, out _);
        // From here on it is on no furniture until it is put on one.
        creature.furniture_id = null;
        switch (GetPlimmoPlacementType(creature, spaceId, out var placement, born))
        {
            case PlimmoPlacementType.OnFloor:
                PlimmoOnFloor(creature, spaceId, placement);
                break;
            case PlimmoPlacementType.InteractFurniture:
                PlimmoInteractFurniture(creature, spaceId);
                break;
            case PlimmoPlacementType.OnWall:
                PlimmoOnWall(creature, spaceId);
                break;
            case PlimmoPlacementType.OutHome:
                PlimmoOutHome(creature, spaceId);
                break;
        }
    }

    static void GetSeedAndCount(PlimmoInfo creature, out int seed, out int count)
    {
        // A creature without extra keeps the room's seed and count as they are now, so its later
        // draws start from the same numbers.
        creature.extra ??= new() { seed = RandomGenerator.NetSeed, count = RandomGenerator.NetSeedCount };
        RandomGenerator.SetPlimmoSeedAndCount(creature.extra.seed, creature.extra.count);
        (seed, count) = creature.isRandomPos ? (RandomGenerator.NetSeed, RandomGenerator.NetSeedCount) : (creature.extra.seed, creature.extra.count);
    }

    /// <summary>0 when there is no place for it at all.</summary>
    public static PlimmoPlacementType GetPlimmoPlacementType(PlimmoInfo creature, string spaceId, out FurniturePlacement placement, bool born)
    {
        // PlimmoCanOnFloor raises this as it goes and would otherwise begin with the last
        // creature's tries.
        _placeCount = 0;
        // All are asked, since asking draws.
        bool onFloor = PlimmoCanOnFloor(creature.asset_id, out placement), onFurniture = PlimmoCanInteractFurniture();
        bool onWall = PlimmoCanOnWall(spaceId), outHome = PlimmoCanOutHome(spaceId);
        // A kind drawn before comes first, then the record's, unless the creature is to move.
        // Either holds only while its place is still to be had.
        var known = creature.drawn != 0 ? creature.drawn : creature.isRandomPos ? 0 : (PlimmoPlacementType)(creature.extra?.nType ?? 0);
        if (known switch
        {
            PlimmoPlacementType.OnFloor => onFloor,
            PlimmoPlacementType.InteractFurniture => onFurniture,
            PlimmoPlacementType.OnWall => onWall,
            PlimmoPlacementType.OutHome => outHome,
            _ => false,
        })
            return creature.drawn = known;
        var kinds = new List<PlimmoPlacementType>();
        if (onFloor)
            kinds.Add(PlimmoPlacementType.OnFloor);
        if (onFurniture)
            kinds.Add(PlimmoPlacementType.InteractFurniture);
        if (born && onWall)
            kinds.Add(PlimmoPlacementType.OnWall);
        if (outHome)
            kinds.Add(PlimmoPlacementType.OutHome);
        if (kinds.Count == 0)
            return 0;
        // With floor and outside possible, 0 means floor and 1 outside, so the order of the Adds
        // matters.
        var kind = kinds[RandomGenerator.NetRange(0, kinds.Count)];
        // Only where its owner saw it first is kept: others draw from the record that the server has.
        if (born)
            (creature.extra ??= new()).nType = (int)kind;
        return creature.drawn = kind;
    }

    /// <summary>
    /// Searches again while the cell overlaps another creature. _placeCount runs from 0 to 11, so
    /// twelve overlaps in a row mean no; a search that finds nothing ends it at once.
    /// </summary>
    public static bool PlimmoCanOnFloor(string assetId, out FurniturePlacement placement)
    {
        while (true)
        {
            if (!PlacePlimmoOnFloor(out placement, assetId))
                return false;
            // The answer goes unused, but the draw moves the room's count on by one for each cell
            // found; without it the later draws would differ.
            RandomGenerator.NetRange(0, 2);
            if (!CheckPlimmosIntersecting(placement.Position.x, placement.Position.z))
                return true;
            if (_placeCount > _placeCountMax)
                return false;
            _placeCount++;
        }
    }

    public static bool PlimmoCanInteractFurniture() => FurnitureForCreatures().Count > 0;

    public static bool PlimmoCanOnWall(string spaceId) => World?.GetCRoomPlimmoWallGroup(spaceId)?.FindWallGroup() != null;

    public static bool PlimmoCanOutHome(string spaceId) => World?.GetCRoomPlimmoOutHome(spaceId) != null;

    /// <summary>With a place free, and with nobody using it. In the same order for everybody, however the room came to be.</summary>
    static List<string> FurnitureForCreatures()
    {
        var found = Store.FindPlimmoCanInteractFurnitureList();
        // A piece whose record or view can't be found stays in.
        found.RemoveAll(static id => World.GetCFurnitureData(id, Store.SpaceId)?.FurnitureInfo?.hold_with is { Count: > 0 }
            || World.GetCFurnitureView(id, Store.SpaceId)?.HasFailed == true);
        // Ordinal order is free of the device's language, so a drawn index means the same piece
        // everywhere.
        found.Sort(string.CompareOrdinal);
        return found;
    }

    /// <summary>One search, whose chance comes from the room's seed so that everybody sees the creature on the same cell.</summary>
    public static bool PlacePlimmoOnFloor(out FurniturePlacement placement, string assetId)
    {
        placement = default;
        if (AssetConfig<BeansTypeItem>.Get(assetId) is not { } kind || World?.GetCRoomGrid(Store.SpaceId) is not { HasRoomGrid: true } grid)
            return false;
        // The grid's own chance is set aside for this one search and put back right after, so
        // other searches are not disturbed.
        var usual = grid.Chance;
        grid.Chance = new(RandomGenerator.CellSeed(_placeCount));
        bool hasRoom = grid.TryRandomPosition(new(), new(kind.xSize, kind.ySize, kind.zSize), StackType.None, default, FaceDirection.FaceY,
            null, false, out placement, false, default);
        grid.Chance = usual;
        if (!hasRoom)
            return false;
        // One shall see its face.
        placement.Rotation = ObjRotation.Zero;
        var found = placement.Position;
        // A cell is refused when the first record found at that position has an entity in the
        // space; a record alone doesn't block it.
        return Store.GetAllPlimmoInfos()?.Find(c => c.Position == found) is not { } there || World.GetCPlimmo(there.object_id, Store.SpaceId) == null;
    }

    public static bool CheckPlimmosIntersecting(int x, int z)
    {
        var taken = new List<Rectangle>();
        // Creatures without data are left out; without a world nothing is taken.
        foreach (string uid in World?.EntityManager.GetAllEntitiesByCompoentTypes([nameof(CPlimmo)]) ?? [])
            if (World.GetCPlimmoData(RoomEntityFactory.GetObjectIdByUID(uid), RoomEntityFactory.GetSpaceIdByUID(uid))?.GetPlimmoInfo() is { } other)
                taken.Add(SquareAt(other.Position.x, other.Position.z));
        // Squares of 2 by 2: at equal z, x 4 and 5 overlap (5 < 6), while x 4 and 6 only touch (6
        // < 6 fails).
        return IsIntersectingWithAny(taken, SquareAt(x, z));

        static Rectangle SquareAt(int x, int z) => new(x, z, CreatureSide, CreatureSide);
    }

    public static bool IsIntersectingWithAny(List<Rectangle> rectangles, Rectangle target) => rectangles.Exists(r => IsIntersecting(r, target));

    /// <summary>Touching isn't overlapping.</summary>
    public static bool IsIntersecting(Rectangle r1, Rectangle r2) =>
        r2.X < r1.X + r1.Length && r1.X < r2.X + r2.Length && r2.Y < r1.Y + r1.Width && r1.Y < r2.Y + r2.Width;

    /// <summary>Somebody or something else has its place now.</summary>
    public static void GoElsewhere(PlimmoInfo creature, string spaceId)
    {
        PlimmoMgr.Instance.DeletePlimmoEntityView(creature.object_id);
        // DrawFor lends a generator of its own and puts the room's back, so this move shifts
        // nobody else's draws. drawn, once set, is kept, so the kind stays if it is still
        // possible.
        RandomGenerator.DrawFor(creature, () => NewRandomPlacePlimmo(creature, spaceId, false));
    }

    /// <summary>
    /// Adds the component when it is missing; InitParam runs only then, so a second call keeps the
    /// values set before.
    /// </summary>
    static T Part<T>(EntityBase creature) where T : ComponentBase
    {
        if (World.GetComponent<T>(creature.UID, typeof(T).Name) is { } known)
            return known;
        var part = (T)World.AddComponent(creature.UID, typeof(T).Name);
        part.InitParam();
        return part;
    }

    public static void PlimmoOnFloor(PlimmoInfo creature, string spaceId, FurniturePlacement placement)
    {
        // The third argument is the kind less one: 0 here, 1 on furniture, 2 on a wall, 3 outside.
        var entity = RoomEntityFactory.CreatePlimmoEnttiy(creature.object_id, spaceId, 0, false);
        Part<CPlimmoAnim>(entity);
        Part<CPlimmoPlaceOnFloor>(entity).SetTarPlacement(placement);
        (Store.RoomInfo as RoomInfoNew)?.UpdatePlimmoInfoFurniturePlacement(creature.object_id, placement);
        Part<CPlimmoData>(entity).SetPlimmoInfo(creature);
    }

    public static void PlimmoInteractFurniture(PlimmoInfo creature, string spaceId)
    {
        var furniture = FurnitureForCreatures();
        if (furniture.Count == 0)
            return;
        // Drawn from the creature's own chance, which leaves the room's count alone.
        string chosen = furniture[RandomGenerator.PlimmoRange(0, furniture.Count)];
        // Asked before the creature is entered in hold_plimmo_with, so that its new entry plays no
        // part.
        int place = FreePlace(chosen, spaceId);
        if (World.GetCFurnitureData(chosen, spaceId)?.FurnitureInfo is { } record)
            (record.hold_plimmo_with ??= [])[creature.object_id] = new();
        var entity = RoomEntityFactory.CreatePlimmoEnttiy(creature.object_id, spaceId, 1, false);
        Part<CPlimmoAnim>(entity);
        var seat = Part<CPlimmoInteractFurniture>(entity);
        seat.SetFurnitureUid(chosen);
        seat.SetSetIndex(place);
    }

    /// <summary>The first of its places that no other creature has.</summary>
    static int FreePlace(string furniture, string spaceId)
    {
        // Entries without a seat component, or with one on another piece, take no place.
        var taken = (World.GetCFurnitureData(furniture, spaceId)?.FurnitureInfo?.hold_plimmo_with?.Keys ?? Enumerable.Empty<string>())
            .Select(id => World.GetCPlimmoInteractFurniture(id, spaceId)).Where(s => s?.GetFurnitureUid() == furniture).Select(s => s.GetSetIndex()).ToHashSet();
        // With 0 and 2 taken this gives 1.
        int place = 0;
        while (taken.Contains(place))
            place++;
        return place;
    }

    public static void PlimmoOnWall(PlimmoInfo creature, string spaceId)
    {
        if (World?.GetCRoomPlimmoWallGroup(spaceId) is not { } walls || walls.FindWallGroup() is not { } group)
            return;
        var entity = RoomEntityFactory.CreatePlimmoEnttiy(creature.object_id, spaceId, 2, false);
        var walker = Part<CPlimmoOnWall>(entity);
        Part<CPlimmoAnim>(entity).aniState = BeanManager.AniState.Move;
        AddPlimmoData(entity);
        // 0 means not drawn yet: the first walker draws between .5 and 1.5, and the rest of the
        // group share it.
        if (group.speed == 0)
            group.speed = RandomGenerator.NetRangeFloat(.5f, 1.5f);
        var (start, end) = (group.LineSegment.Start, group.LineSegment.End);
        (walker.index, walker.startPos, walker.targetPos) = (group.AllPlimmoInfos.Count, new(start.x, start.z), new(end.x, end.z));
        (walker.prePlimmoId, walker.AllPlimmoInfos, walker.speed) = (group.AllPlimmoInfos.LastOrDefault()?.object_id ?? "", group.AllPlimmoInfos, group.speed);
        // Comes last: index and prePlimmoId above must describe the group without this creature.
        // With two there already it gets index 2, and prePlimmoId names the second.
        walls.AddPlimmoInfo(creature, group);
    }

    public static void PlimmoOutHome(PlimmoInfo creature, string spaceId)
    {
        if (creature == null || World?.GetCRoomPlimmoOutHome(spaceId) is not { } outside)
            return;
        var entity = RoomEntityFactory.CreatePlimmoEnttiy(creature.object_id, spaceId, 3, false);
        var agent = Part<CPlimmoAgent>(entity);
        agent.plimmoInfo = creature;
        // 101 to 199 join a group, 99 chances in 200; the other 101 stay alone.
        if (RandomGenerator.PlimmoRange(0, 200) > 100)
        {
            if (outside.FindOutHomeGroup() is not { } group)
                outside.AddOutHomeGroup(group = new(outside.GetFreeGroupIndex()));
            outside.AddPlimmoInfo(creature, group);
            (agent.plimmoOutHomeGroup, agent.groupType) = (group, 1);
        }
        else
        {
            outside.AddSinglePlimmoInfo(creature);
        }
        AddPlimmoData(entity);
    }

    /// <summary>
    /// For those who walk on walls or outside; on the floor SetPlimmoInfo fills the data.
    /// </summary>
    public static void AddPlimmoData(EntityBase creature)
    {
        var data = Part<CPlimmoData>(creature);
        (data.isMove, data.IsCheckRotation) = (true, false);
    }

    /// <summary>Their records stay.</summary>
    public static void DestroyAllPlimmo(RoomDataModule roomDataModule, string spaceId)
    {
        // Walks a copy, so the list may change meanwhile.
        foreach (var creature in roomDataModule?.GetAllPlimmoInfos()?.ToArray() ?? [])
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, creature.object_id));
        ForgetCreatures(spaceId);
    }

    public static void DestroyAllPlimmo(bool isClearData)
    {
        foreach (var creature in Store.GetAllPlimmoInfos()?.ToArray() ?? [])
            DestroyPlimmoByObjectId(creature.object_id, false);
        if (isClearData)
            Store.GetAllPlimmoInfos()?.Clear();
        ForgetCreatures(Store.SpaceId);
    }

    static void ForgetCreatures(string spaceId)
    {
        World?.GetCRoomPlimmoWallGroup(spaceId)?.Clear();
        World?.GetCRoomPlimmoOutHome(Store.SpaceId)?.Clear();
        // Otherwise furniture would go on listing creatures that are gone.
        foreach (var furniture in Store.RoomInfo?.GetAllFurnitureInfos() ?? [])
            furniture.hold_plimmo_with?.Clear();
    }

    /// <returns>Its record, when that was removed.</returns>
    public static PlimmoInfo DestroyPlimmoByObjectId(string objectId, bool removeData)
    {
        // Stays null when the data is kept or no record is found.
        var removed = removeData ? (Store.RoomInfo as RoomInfoNew)?.GetPlimmoInfo(objectId) : null;
        if (removed != null)
            Store.GetAllPlimmoInfos().Remove(removed);
        string spaceId = Store.SpaceId;
        if (World is not { } world)
            return removed;
        world.GetCRoomPlimmoWallGroup(spaceId)?.RemovePlimmoInfo(objectId);
        world.GetCRoomPlimmoOutHome(spaceId)?.RemovePlimmoInfo(objectId);
        // Its seat is free at once, for whoever looks for one next.
        if (world.GetCPlimmoInteractFurniture(objectId, spaceId) is { } seat)
            world.GetCFurnitureData(seat.GetFurnitureUid(), spaceId)?.FurnitureInfo?.hold_plimmo_with?.Remove(objectId);
        // Last, because the seat is found through this entity's own component.
        world.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, objectId));
        return removed;
    }
}
