/*
 * Works out which items go along when one is taken off the grid, and puts such a set back. The
 * CollectAffected overloads search a one-cell layer at each relevant face of an item, sort the
 * finds into the set's children (carried) or affected (touched), and can follow those in turn.
 * LayUp collects first and then removes everything; LayDown adds root, children and affected in
 * that order, because later ones may rest on earlier ones. LayUpJustOne lifts a set and settles
 * the rest into the gap. The queries by area, wall and carrier read the grid without changing it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.StackType;

// What goes along when something is taken up, and how it comes down again.
public partial class RoomGrid
{
    /// <summary>
    /// The four wall directions; FaceY is left out because the top is looked at separately, under
    /// its own flag.
    /// </summary>
    static readonly FaceDirection[] _sides = [FaceDirection.FaceX, FaceDirection.FaceZ, FaceDirection.FaceXB, FaceDirection.FaceZB];

    /// <summary>A new set around <paramref name="info"/>.</summary>
    public GridItemSet CollectAffected(GridItemInfo info, bool hierarchy, bool isAffected)
    {
        var found = new GridItemSet(info);
        CollectAffected(found, hierarchy, isAffected, info);
        return found;
    }

    /// <summary>
    /// Adds what <paramref name="info"/> carries or touches; with <paramref name="hierarchy"/> also what those carry. With <paramref
    /// name="isAffected"/> nothing counts as carried.
    /// </summary>
    public void CollectAffected(GridItemSet itemSet, bool hierarchy, bool isAffected, GridItemInfo info)
    {
        if (!Has(info.Conf.StackType, CanHasChild))
            return;
        // These are the set's own lists, shared by the whole recursion. The two counts mark where
        // this call's additions begin, so that it follows only those.
        var (children, affected) = (itemSet.ChildrenInfo, itemSet.AffectedInfo);
        int firstChild = children.Count, firstAffected = affected.Count;
        if (info.Placement.Direction != FaceDirection.FaceY)
        {
            if (Has(itemSet.RootInfo.Conf.StackType, CanHasChildOnSide))
                CollectAffected(itemSet, isAffected, info.Placement.Direction, info);
        }
        else
        {
            if (Has(info.Conf.StackType, CanStackBelow))
                CollectAffected(itemSet, isAffected, FaceDirection.FaceY, info);
            if (Has(info.Conf.StackType, CanHasChildOnSide))
                foreach (var side in _sides)
                    CollectAffected(itemSet, isAffected, side, info);
        }
        if (!hierarchy)
            return;
        // Both lists change while their entries are followed; each call looks after what it added itself.
        var touched = affected.Skip(firstAffected).ToList();
        // The end is fixed before the loop, since deeper calls append to the same list and have
        // already followed their own finds. With 2 children before this call and 5 after its
        // search, only indexes 2 to 4 are followed here.
        if (!isAffected)
            for (int i = firstChild, end = children.Count; i < end; i++)
                if (_items.TryGetValue(children[i].Id, out var child))
                    CollectAffected(itemSet, true, false, child);
        // A copy is walked because deeper calls add to the affected list and may also remove from
        // it. Something touched at first may have become a child meanwhile; it was then followed
        // as one and is skipped here.
        foreach (var other in touched)
            if (isAffected ? IsInRoomGrid(other.Id) : !Holds(children, other.Id))
                CollectAffected(itemSet, true, true, other);
    }

    static bool Holds(List<GridItemInfo> list, string id) => list.Exists(i => i.Id == id);

    /// <summary>What is at one face: thick things first, then flat ones.</summary>
    public void CollectAffected(GridItemSet itemSet, bool isAffected, FaceDirection face, GridItemInfo parent)
    {
        // The order counts: children found among the thick things already serve as possible
        // parents when the flat ones are judged.
        CollectAffected(itemSet, isAffected, false, face, parent);
        CollectAffected(itemSet, isAffected, true, face, parent);
    }

    public void CollectAffected(GridItemSet itemSet, bool isAffected, bool isSurface, FaceDirection face, GridItemInfo parent)
    {
        // The parent's box is turned into the layer to search. Each tuple reads its old values
        // before writing, so the position still uses the full size.
        var (at, size) = (parent.Placement.Position, GlobalSize(parent));
        switch (face)
        {
            // A parent at x = 3 with size 2 gives the layer at x = 5; a flat one with size 0 still
            // takes one cell, so its layer is x = 4.
            case FaceDirection.FaceX:
                (at.x, size.x) = (at.x + (size.x == 0 ? 1 : size.x), 1);
                break;
            case FaceDirection.FaceY:
                (at.y, size.y) = (at.y + size.y, 1);
                break;
            case FaceDirection.FaceZ:
                (at.z, size.z) = (at.z + (size.z == 0 ? 1 : size.z), 1);
                break;
            // Thick neighbours on this side are in the cell before the parent, flat ones in the
            // parent's own first cell: for x = 3 that is 2 or 3.
            case FaceDirection.FaceXB:
                (at.x, size.x) = (isSurface ? at.x : at.x - 1, 1);
                break;
            case FaceDirection.FaceZB:
                (at.z, size.z) = (isSurface ? at.z : at.z - 1, 1);
                break;
            default:
                throw new NotImplementedException($"CollectAffected {face}");
        }
        var found = new List<string>();
        var layer = GetBounds(at, size);
        (isSurface ? SurfaceOf(face) : _space).GetColliding(found, layer);
        // Notes on walls are kept in trees of their own, which SurfaceOf doesn't return; the floor
        // has no such tree.
        if (isSurface && face != FaceDirection.FaceY)
            (face is FaceDirection.FaceX or FaceDirection.FaceXB ? _surfaceXNote : _surfaceZNote).GetColliding(found, layer);
        var (children, affected) = (itemSet.ChildrenInfo, itemSet.AffectedInfo);
        foreach (string id in found)
        {
            // Opposite directions share a tree and the thick tree holds all directions, so a hit
            // counts only when it faces the side being searched.
            if (!_items.TryGetValue(id, out var info) || info.Placement.Direction != face || !isAffected && Holds(children, id))
                continue;
            // Carried means attached with just the root and the children so far as parents. The
            // answer can therefore change as the set grows, and something noted earlier as
            // affected moves over to the children.
            if (!isAffected && IsCarried(info, false, itemSet.RootAndChildren()))
            {
                affected.RemoveAll(i => i.Id == id);
                children.Add(info);
            }
            else if (!Holds(affected, id))
                affected.Add(info);
        }
    }

    /// <summary>How much touches it, directly or through others.</summary>
    public int CountAffected(GridItemInfo info) => CollectAffected(info, true, true).AffectedInfo.Count;

    /// <summary>Something stands on it.</summary>
    public bool HasAffected(GridItemInfo info) =>
        CollectAffected(info, false, true).AffectedInfo.Exists(i => i.Placement.Direction == FaceDirection.FaceY);

    /// <summary>How much would be disturbed without it.</summary>
    public int CalScore(GridItemInfo info) => info.Conf.Size.x * info.Conf.Size.y * info.Conf.Size.z + CountAffected(info) * 100000;

    /// <summary>Takes it off the grid with all that it carries or touches.</summary>
    public GridItemSet LayUp(string id)
    {
        // An unknown id gives a set without a root, which LayUpJustOne tests for.
        if (!IsInRoomGrid(id))
            return new();
        // Collecting has to come before removing, because neighbours are found through the trees
        // and _items.
        var lifted = CollectAffected(_items[id], true, false);
        foreach (var info in lifted.AllInfo())
            RemoveEntity(info.Id);
        return lifted;
    }

    /// <summary>Children come back where there is room, what was only touched needs something to rest on.</summary>
    public void LayDown(GridItemSet itemSet, HashSet<string> succeed)
    {
        // A set from GetEntityInBound has no root, so there is nothing to put back first.
        if (itemSet.Root != null)
            TryAdd(itemSet.RootInfo, succeed);
        TryAddItems(itemSet.ChildrenInfo, succeed);
        TryAddItemsStrict(itemSet.AffectedInfo, succeed);
    }

    /// <summary>
    /// An id that is already on the grid also counts as a success, because AddEntity returns true
    /// for it. The set for the ids may be null.
    /// </summary>
    bool TryAdd(in GridItemInfo info, HashSet<string> succeed)
    {
        if (!AddEntity(info.Id, info.Placement, info.Conf))
            return false;
        succeed?.Add(info.Id);
        return true;
    }

    public void TryAddItems(List<GridItemInfo> items, HashSet<string> succeed)
    {
        foreach (var info in items)
            TryAdd(info, succeed);
    }

    /// <summary>
    /// One pass in list order: an entry that rests on a later one fails and isn't tried again.
    /// </summary>
    public void TryAddItemsStrict(List<GridItemInfo> items, HashSet<string> succeed)
    {
        foreach (var info in items)
            if (CheckFoundation(info.Placement, info.Conf.Size, info.Conf.StackType).Succeed)
                TryAdd(info, succeed);
    }

    /// <summary>True when anything came back; <paramref name="dropped"/> is null when all did.</summary>
    public bool Place(GridItemSet set, out HashSet<string> placed, out HashSet<string> dropped)
    {
        placed = [];
        LayDown(set, placed);
        // With 2 of 3 placed, dropped holds the third id and the result is true; with none of 3
        // placed it holds all three and the result is false.
        dropped = placed.Count == set.Count ? null : CollectFurniture(set, [], placed);
        return dropped == null || placed.Count > 0;
    }

    /// <summary>Its ids, added to <paramref name="hs"/>.</summary>
    public static HashSet<string> CollectFurniture(GridItemSet set, HashSet<string> hs, HashSet<string> exclude)
    {
        // Without an exclude set every id is added. The caller's own set is filled and returned,
        // so results can be gathered over several calls.
        foreach (string id in set.All())
            if (exclude?.Contains(id) != true)
                hs.Add(id);
        return hs;
    }

    public GridItemSet RemoveStrict(string id) => LayUp(id);

    /// <summary>Takes one thing away; what it carried moves into its place where it can.</summary>
    public void RemoveJustOne(string id, out HashSet<string> dropped, out HashSet<string> moved)
    {
        (var lifted, moved) = LayUpJustOne(id);
        // What has moved is already out of the lists by now, so only the ids that found no new
        // place are left.
        dropped = CollectFurniture(lifted, [], null);
    }

    /// <summary>The set without what has moved.</summary>
    public (GridItemSet Set, HashSet<string> Moved) LayUpJustOne(string id)
    {
        var lifted = LayUp(id);
        // With nothing to move, the second value is null rather than an empty set.
        if (lifted.Root == null || !lifted.HasChild && !lifted.HasAffected)
            return (lifted, null);
        var size = GlobalSize(lifted.RootInfo);
        // The shift is the removed item's own extent along its direction: on the floor with a
        // height of 2, what stood at y = 2 is tried at y = 0.
        var offset = lifted.RootInfo.Placement.Direction switch
        {
            FaceDirection.FaceX => new Cells(size.x, 0, 0),
            FaceDirection.FaceY => new Cells(0, size.y, 0),
            FaceDirection.FaceZ => new Cells(0, 0, size.z),
            _ => default,
        };
        var moved = new HashSet<string>();
        // Children settle first, so that affected items can find them as a base.
        Settle(lifted.ChildrenInfo);
        Settle(lifted.AffectedInfo);
        return (lifted, moved);

        // RemoveAll goes from front to back, and each item that settles is on the grid before the
        // next is checked. One that finds no base or no room stays in the list.
        void Settle(List<GridItemInfo> items) => items.RemoveAll(info =>
        {
            info.Placement.Position -= offset;
            return CheckFoundation(info.Placement, info.Conf.Size, info.Conf.StackType).Succeed && TryAdd(info, moved);
        });
    }

    /// <summary>What goes when a part of the room goes: things wholly inside are children, the others affected.</summary>
    public GridItemSet GetEntityInBound(IntBounds bounds)
    {
        var found = new GridItemSet();
        var carried = new List<GridItemInfo>();
        foreach (var info in _items.Values)
        {
            var box = BoxOf(info);
            if (!box.Overlap(bounds))
                continue;
            // Carried items wait until the end, since collecting from their carriers usually
            // brings them in.
            if (IsCarried(info))
            {
                carried.Add(info);
                continue;
            }
            // The item joins its list before its surroundings are collected, so that a child can
            // already count as a parent for what it carries.
            bool isInside = bounds.Encapsulates(box);
            (isInside ? found.ChildrenInfo : found.AffectedInfo).Add(info);
            CollectAffected(found, true, !isInside, info);
        }
        // Whatever is still in neither list has a carrier that didn't bring it in, so it counts as
        // affected even when it lies wholly inside.
        foreach (var info in carried)
            if (!Holds(found.ChildrenInfo, info.Id) && !Holds(found.AffectedInfo, info.Id))
                found.AffectedInfo.Add(info);
        return found;
    }

    /// <summary>
    /// Only the status Attached counts. Without parents the question is put to the grid at large;
    /// CollectAffected narrows it to the set.
    /// </summary>
    bool IsCarried(in GridItemInfo info, bool strictFloating = true, IEnumerable<string> parents = null) =>
        GetFoundation(info.Conf.Size, info.Placement, info.Conf.StackType, strictFloating, parents, null,
            "").Status == FoundationType.Attached;

    /// <summary>What goes with a wall.</summary>
    public HashSet<string> GetEntityOnWall(IntBounds bounds, FaceDirection dir)
    {
        var found = new HashSet<string>();
        // Carried items are no starting points; they come in through what they are on. The result
        // is a set of ids, so overlapping collections don't repeat any.
        foreach (var info in _items.Values)
            if (info.Placement.Direction == dir && BoxOf(info).Overlap(bounds) && !IsCarried(info))
                CollectFurniture(CollectAffected(info, true, true), found, null);
        return found;
    }

    /// <summary>What carries it.</summary>
    public List<GridItemInfo> GetParent(string id)
    {
        var carriers = new List<GridItemInfo>();
        if (IsInRoomGrid(id))
        {
            var info = _items[id];
            // Called for the list it fills; the status is ignored.
            GetFoundation(info.Conf.Size, info.Placement, info.Conf.StackType, true, null, carriers, id);
        }
        return carriers;
    }

    /// <summary>The walls behind it, and whether those are left ones.</summary>
    public (List<string> Walls, bool IsLeft) GetBehindWall(string id)
    {
        var walls = new List<string>();
        if (!IsInRoomGrid(id))
            return (walls, false);
        var info = _items[id];
        _foundation.GetWallFoundation(GlobalSize(info), info.Placement, Has(info.Conf.StackType, StackType.IsCube), walls);
        // The side follows from the item's direction alone, whether or not walls were found.
        return (walls, info.Placement.Direction == FaceDirection.FaceZ);
    }
}
