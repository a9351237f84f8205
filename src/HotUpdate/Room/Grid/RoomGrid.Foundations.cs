using System;
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.StackType;

// What carries what.
public partial class RoomGrid
{
    /// <summary>
    /// What something would rest on. One carrier is enough with <paramref name="strictFloating"/> or when carriers are collected; else
    /// each cell of its base needs one. Only <paramref name="parents"/> carry, when given. Where a wall carries it, the flat things
    /// behind it are collected, but for <paramref name="uid"/>.
    /// </summary>
    public FoundationResult GetFoundation(Cells oriSize, FurniturePlacement placement, StackType stackType, bool strictFloating,
        IEnumerable<string> parents, List<GridItemInfo> collect, string uid)
    {
        var (size, facing) = (GlobalSize(placement, oriSize), placement.Direction);
        var (probe, layer) = (placement.Position, size);
        bool isInside;
        switch (facing)
        {
            case FaceDirection.FaceX:
                isInside = probe.x > RoomMin.x;
                (probe.x, layer.x) = (probe.x - 1, 1);
                break;
            case FaceDirection.FaceY:
                isInside = probe.y > RoomMin.y;
                (probe.y, layer.y) = (probe.y - 1, 1);
                break;
            case FaceDirection.FaceZ:
                isInside = probe.z > RoomMin.z;
                (probe.z, layer.z) = (probe.z - 1, 1);
                break;
            case FaceDirection.FaceXB:
                (probe.x, layer.x, isInside) = (probe.x + size.x, 1, true);
                if (probe.x >= RoomMax.x)
                    return FoundationResult.Floating(facing);
                break;
            case FaceDirection.FaceZB:
                (probe.z, layer.z, isInside) = (probe.z + size.z, 1, true);
                if (probe.z >= RoomMax.z)
                    return FoundationResult.Floating(facing);
                break;
            default:
                throw new NotImplementedException($"GetFoundation {facing}");
        }
        if (isInside && Has(stackType, facing == FaceDirection.FaceY ? CanStackUpper : CanBeHung))
        {
            bool isNote = Has(stackType, IsNote);
            if (strictFloating || collect != null
                ? IsAttached(placement, probe, layer, isNote, parents, collect, Has(stackType, IsRealNote))
                : !IsFloating(placement, probe, layer, isNote, parents))
                return FoundationResult.Attached(facing);
        }
        var surface = _foundation.CheckFoundation(size, placement, Has(stackType, StackType.IsCube), Has(stackType, IsPier));
        return surface switch
        {
            FaceDirection.None => FoundationResult.Floating(facing),
            FaceDirection.FaceY => FoundationResult.Ground(surface),
            _ => OnWall(surface, GetBounds(placement.Position, size), size, collect, uid),
        };
    }

    // Something thick hides a flat thing only when that is at least as large.
    FoundationResult OnWall(FaceDirection wall, IntBounds box, Cells size, List<GridItemInfo> collect, string uid)
    {
        _touching.Clear();
        SurfaceOf(wall).GetColliding(_touching, box);
        collect?.Clear();
        var (thick, width) = wall == FaceDirection.FaceX ? (size.x, size.z) : (size.z, size.x);
        bool covers = true;
        foreach (string id in _touching)
        {
            if (!_items.TryGetValue(id, out var flat))
                continue;
            if (collect != null && (string.IsNullOrEmpty(uid) || id != uid) && Has(flat.Conf.StackType, CanHasChild))
                collect.Add(flat);
            covers &= flat.Conf.Size.y >= size.y && flat.Conf.Size.z >= width;
        }
        return thick == 0 || covers ? FoundationResult.Ground(wall) : FoundationResult.Floating(wall);
    }

    /// <summary>Whether it can carry something that faces that way.</summary>
    public bool CheckTarget(string id, FaceDirection direction, bool isNote, IEnumerable<string> parents)
    {
        if (id == null || !_items.TryGetValue(id, out var info))
            return false;
        var (facing, flags) = (info.Placement.Direction, info.Conf.StackType);
        bool carries = direction == FaceDirection.FaceY ? facing == FaceDirection.FaceY && Has(flags, CanStackBelow)
            : (facing == FaceDirection.FaceY || facing == direction) && Has(flags, isNote ? CanStickNote : CanHangSomething);
        return carries && (parents == null || parents.Contains(id));
    }

    /// <summary>Anything in the layer behind it carries it.</summary>
    public bool IsAttached(FurniturePlacement placement, Cells position, Cells size, bool isNote, IEnumerable<string> parents,
        List<GridItemInfo> collect, bool isRealNote)
    {
        bool found = FindCarriers(_space, size);
        if (!isRealNote || found && collect == null)
            return found;
        // A note sticks to the flat thing that it lies on, too.
        return placement.Direction switch
        {
            FaceDirection.FaceX => FindCarriers(_surfaceX, size with { x = size.x + 1 }),
            FaceDirection.FaceZ => FindCarriers(_surfaceZ, size with { z = size.z + 1 }),
            _ => false,
        } || found;

        bool FindCarriers(IntOctree<string> tree, Cells box)
        {
            _touching.Clear();
            tree.GetColliding(_touching, GetBounds(position, box));
            bool any = false;
            foreach (string id in _touching)
            {
                if (!CheckTarget(id, placement.Direction, isNote, parents))
                    continue;
                if (collect == null)
                    return true;
                any = true;
                collect.Add(_items[id]);
            }
            return any;
        }
    }

    /// <summary>Some cell of the layer behind it doesn't carry it.</summary>
    public bool IsFloating(FurniturePlacement placement, Cells position, Cells size, bool isNote, IEnumerable<string> parents)
    {
        if (size.x < 1 || size.y < 1 || size.z < 1)
            return false;
        // Mostly there is nothing at all.
        if (!_space.IsColliding(position))
            return true;
        var layer = GetBounds(position, size);
        _touching.Clear();
        _space.GetColliding(_touching, layer);
        // Thick things never share a cell, so what they cover adds up.
        int open = size.x * size.y * size.z;
        foreach (string id in _touching)
        {
            if (!CheckTarget(id, placement.Direction, isNote, parents))
                return true;
            var shared = BoxOf(_items[id]).Intersection(layer);
            open -= (shared.maxX - shared.minX) * (shared.maxY - shared.minY) * (shared.maxZ - shared.minZ);
        }
        return open > 0;
    }
}
