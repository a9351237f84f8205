using System;
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.StackType;

/// <summary>
/// Which cells of a room are taken, and what may stand where. Thick things share one tree; flat ones have a tree for each kind of surface,
/// so that a poster and the cupboard before it don't disturb each other.
/// </summary>
public partial class RoomGrid
{
    public enum WalkMode { Check, Set, Unset }

    /// <summary>Whether something may stand there, and on which surface.</summary>
    public readonly record struct CshResult
    {
        public CshResult(bool succeed, FaceDirection direction)
        {
            if (direction == FaceDirection.None)
            {
                YLog.Error("Wrong direction!");
                direction = FaceDirection.FaceY;
            }
            (Succeed, Direction) = (succeed, direction);
        }

        public bool Succeed { get; }
        public FaceDirection Direction { get; }
    }

    /// <summary>What a trial took off the grid and put there; each is null while there is nothing.</summary>
    public record struct Context
    {
        public List<GridItemInfo> Removed;
        public List<string> Added;
    }

    readonly IRoomFoundation _foundation;
    readonly IntOctree<string> _space, _surfaceX, _surfaceXNote, _surfaceY, _surfaceZ, _surfaceZNote;
    readonly Dictionary<string, GridItemInfo> _items = [];
    Random _random = new(Environment.TickCount);

    // Kept between questions, since some are asked each frame.
    readonly List<string> _touching = [];
    readonly HashSet<string> _notes = [];

    /// <summary>Where chance comes from: places are the same on all devices while it has a seed that they share.</summary>
    public Random Chance { get => _random; set => _random = value; }

    public RoomGrid(IRoomFoundation foundation)
    {
        _foundation = foundation;
        (_space, _surfaceX, _surfaceXNote) = (NewTree(), NewTree(), NewTree());
        (_surfaceY, _surfaceZ, _surfaceZNote) = (NewTree(), NewTree(), NewTree());

        IntOctree<string> NewTree() => new(RoomMax - RoomMin, RoomMin);
    }

    public Cells RoomMin => _foundation.Min;
    public Cells RoomMax => _foundation.Max;

    public static IntBounds GetBounds(Cells position, Cells size) => new(position, position + size);

    public static Cells SetThick(Cells self, FaceDirection face, int thick) =>
        face == FaceDirection.FaceY ? self with { y = thick } : self with { x = thick };

    static bool Has(StackType flags, StackType any) => GridHelper.Test(flags, any);

    static Cells GlobalSize(in FurniturePlacement placement, Cells size) =>
        GridHelper.GetGlobalSize(placement.Direction, size, placement.Rotation);

    static Cells GlobalSize(in GridItemInfo info) => GlobalSize(info.Placement, info.Conf.Size);

    // A flat thing takes one cell.
    static IntBounds BoxOf(in GridItemInfo info)
    {
        var box = GetBounds(info.Placement.Position, GlobalSize(info));
        IntOctree<string>.ValidateBound(ref box);
        return box;
    }

    /// <summary>
    /// Looks at the cells that something takes, takes them, or gives them back. Looking answers whether they are free, and fills
    /// <paramref name="collector"/> with who is there.
    /// </summary>
    public bool WalkGrid(string id, Cells originSize, FurniturePlacement placement, WalkMode set, HashSet<string> collector,
        StackType stackType)
    {
        var size = GlobalSize(placement, originSize);
        bool isNote = Has(stackType, IsRealNote);
        IntOctree<string> tree;
        switch (placement.Direction)
        {
            case FaceDirection.FaceX or FaceDirection.FaceXB:
                tree = size.x > 0 ? _space : isNote ? _surfaceXNote : _surfaceX;
                size.x = Math.Max(size.x, 1);
                break;
            case FaceDirection.FaceY:
                tree = size.y > 0 ? _space : _surfaceY;
                size.y = Math.Max(size.y, 1);
                break;
            case FaceDirection.FaceZ or FaceDirection.FaceZB:
                tree = size.z > 0 ? _space : isNote ? _surfaceZNote : _surfaceZ;
                size.z = Math.Max(size.z, 1);
                break;
            default:
                YLog.Error($"FaceDirection is error placement.Direction = {placement.Direction}");
                return false;
        }
        var bounds = GetBounds(placement.Position, size);
        switch (set)
        {
            case WalkMode.Set:
                tree.Add(id, bounds);
                return true;
            case WalkMode.Unset:
                tree.Remove(id, bounds);
                return true;
            case WalkMode.Check when isNote:
                return IsFreeForNote(tree, bounds, collector);
            case WalkMode.Check when collector == null:
                return !tree.IsColliding(bounds);
            case WalkMode.Check:
                tree.GetColliding(collector, bounds);
                return collector.Count == 0;
            default:
                return false;
        }
    }

    // Over flat things on the wall, as long as those can carry something.
    bool IsFreeForNote(IntOctree<string> tree, in IntBounds bounds, HashSet<string> found)
    {
        if (found == null)
        {
            found = _notes;
            found.Clear();
        }
        tree.GetColliding(found, bounds);
        if (found.Count > 0)
        {
            _surfaceX.GetColliding(found, bounds);
            _surfaceZ.GetColliding(found, bounds);
            return false;
        }
        _surfaceX.GetColliding(found, bounds);
        _surfaceZ.GetColliding(found, bounds);
        foreach (string id in found)
            if (!Has(GetInfo(id).Conf.StackType, CanHasChild))
                return false;
        return true;
    }

    /// <summary>Free cells within the room; a pier stands outside.</summary>
    public bool CheckSpace(Cells oriSize, FurniturePlacement placement, bool isPier, StackType stackType) =>
        (isPier || _foundation.CheckSpace(placement.Position, GlobalSize(placement, oriSize)))
        && WalkGrid(null, oriSize, placement, WalkMode.Check, null, stackType);

    public bool CheckSpace(FurniturePlacement placement, GridItemConf conf) =>
        CheckSpace(conf.Size, placement, Has(conf.StackType, IsPier), conf.StackType);

    /// <summary>With its children, where they are.</summary>
    public CshResult CheckSpace(GridItemSet itemSet)
    {
        var root = itemSet.RootInfo;
        return !CheckSpace(root.Placement, root.Conf) ? new(false, root.Placement.Direction)
            : CheckFoundationAndChild(itemSet.ChildrenInfo, root.Placement, root.Placement, root.Conf);
    }

    /// <summary>Free, and with all of its base on something. Flat things lie on the floor only.</summary>
    public CshResult CheckFoundation(FurniturePlacement placement, Cells oriSize, StackType stackType)
    {
        var (status, direction) = GetFoundation(oriSize, placement, stackType, false, null, null, "");
        if (status == FoundationType.Floating)
            return new(false, direction);
        bool isPier = Has(stackType, IsPier);
        if (GridHelper.GetThick(oriSize, placement.Direction) != 0)
            return new(CheckSpace(oriSize, placement, isPier, stackType), direction);
        if (placement.Direction != FaceDirection.FaceY)
            return new(CheckSpace(oriSize with { x = 1 }, placement, isPier, stackType), placement.Direction);
        return placement.Position.y >= 1 ? new(false, FaceDirection.FaceY)
            : new(CheckSpace(oriSize, placement, isPier, stackType), direction);
    }

    public CshResult CheckFoundationAndChild(List<GridItemInfo> children, FurniturePlacement oldPlacement,
        FurniturePlacement newPlacement, GridItemConf conf) =>
        CheckFoundationAndChild(children, oldPlacement, newPlacement, conf.Size, conf.StackType);

    /// <summary>After a move. What it carries only needs room.</summary>
    public CshResult CheckFoundationAndChild(List<GridItemInfo> children, FurniturePlacement oldPlacement, FurniturePlacement newPlacement,
        Cells oriSize, StackType stackType)
    {
        var result = CheckFoundation(newPlacement, oriSize, stackType);
        if (!result.Succeed || children == null)
            return result;
        var offset = newPlacement.Position - oldPlacement.Position;
        foreach (var child in children)
        {
            var moved = child.Placement;
            moved.Position += offset;
            if (!CheckSpace(moved, child.Conf))
                return new(false, result.Direction);
        }
        return result;
    }

    /// <summary>Straight down to where it may stand.</summary>
    public FurniturePlacement FallDown(GridItemSet itemSet, FurniturePlacement placement)
    {
        var root = itemSet.RootInfo;
        while (!CheckFoundationAndChild(itemSet.ChildrenInfo, root.Placement, placement, root.Conf).Succeed && placement.Position.y >= 1)
            placement.Position.y--;
        return placement;
    }

    public bool Place(string id, FurniturePlacement placement, GridItemConf conf, bool strict) =>
        (strict ? CheckFoundation(placement, conf.Size, conf.StackType).Succeed : CheckSpace(placement, conf))
        && AddEntity(id, placement, conf);

    /// <summary>Where nothing else is, be it in mid-air. What is on the grid already stays where it is.</summary>
    public bool AddEntity(string id, FurniturePlacement placement, GridItemConf conf)
    {
        if (_items.ContainsKey(id))
            return true;
        if (!WalkGrid(id, conf.Size, placement, WalkMode.Check, null, conf.StackType))
            return false;
        WalkGrid(id, conf.Size, placement, WalkMode.Set, null, conf.StackType);
        _items.Add(id, new() { Id = id, Placement = placement, Conf = conf });
        return true;
    }

    public void RemoveEntity(string entity)
    {
        if (entity != null && _items.Remove(entity, out var info))
            WalkGrid(entity, info.Conf.Size, info.Placement, WalkMode.Unset, null, info.Conf.StackType);
    }

    public void Remove(string id, int _ = 0) => RemoveEntity(id);

    /// <summary>Begins a trial: what is to be replaced leaves the grid, what is to be avoided stands there meanwhile.</summary>
    public Context StartContext(IEnumerable<string> replaced, IEnumerable<GridItemInfo> avoid)
    {
        var context = new Context();
        foreach (string id in replaced ?? [])
            if (_items.TryGetValue(id, out var info))
            {
                RemoveEntity(id);
                (context.Removed ??= []).Add(info);
            }
        foreach (var info in avoid ?? [])
            if (!IsInRoomGrid(info.Id) && CheckSpace(info.Placement, info.Conf) && AddEntity(info.Id, info.Placement, info.Conf))
                (context.Added ??= []).Add(info.Id);
        return context;
    }

    /// <summary>When nothing was replaced, all that still fits comes back.</summary>
    public void EndContext(Context context, bool replaced)
    {
        if (!replaced)
            foreach (var info in context.Removed ?? [])
                if (CheckSpace(info.Placement, info.Conf))
                    AddEntity(info.Id, info.Placement, info.Conf);
        foreach (string id in context.Added ?? [])
            RemoveEntity(id);
    }

    /// <summary>The thick thing there, or null.</summary>
    public string GetEntityByCoord(Cells coord) => _space.GetColliding(coord);

    /// <summary>The flat thing there, or null.</summary>
    public string GetSurfaceEntityByCoord(Cells coord, FaceDirection direction) => SurfaceOf(direction).GetColliding(coord);

    IntOctree<string> SurfaceOf(FaceDirection direction) => direction switch
    {
        FaceDirection.FaceX or FaceDirection.FaceXB => _surfaceX,
        FaceDirection.FaceY => _surfaceY,
        FaceDirection.FaceZ or FaceDirection.FaceZB => _surfaceZ,
        _ => throw new NotImplementedException($"surface {direction}"),
    };

    /// <summary>Without an id when it isn't there.</summary>
    public GridItemInfo GetInfo(string id) => id == null ? default : _items.GetValueOrDefault(id);

    public bool IsInRoomGrid(string id) => id != null && _items.ContainsKey(id);

    /// <summary>All of it lies on the room's cubes.</summary>
    public bool IsVlideArena(Cells position, Cells globalSize) => _foundation.CheckSpace(position, globalSize);

    public void Clear()
    {
        foreach (var tree in (IntOctree<string>[])[_space, _surfaceX, _surfaceXNote, _surfaceY, _surfaceZ, _surfaceZNote])
            tree.Clear();
        _items.Clear();
    }
}
