/*
 * Describes things on the grid as plain values, and groups them into a set that is moved as one.
 * The root is a single value, while children and affected things are kept in two lists that
 * callers fill directly. All enumerations go through Walk, in the order root, children, affected.
 * SetPosition and SetPlacement carry the children along with the root and leave the affected
 * things where they are.
 */
using System;
using System.Collections.Generic;

public record struct GridItemConf
{
    /// <summary>Before it is turned.</summary>
    public Cells Size;
    /// <summary>
    /// A set of flags: GridHelper.Test compares two of them by their common bits.
    /// </summary>
    public StackType StackType;
}

/// <summary>Something on the grid; without an id there is nothing.</summary>
public record struct GridItemInfo
{
    /// <summary>
    /// Null marks the empty value, which is how a set without a root is recognised.
    /// </summary>
    public string Id;
    public FurniturePlacement Placement;
    public GridItemConf Conf;
}

/// <summary>
/// What is lifted, moved and laid down as one: a thing, its children that rest on it alone, and those it touches, which rest on other
/// things, too.
/// </summary>
public class GridItemSet
{
    readonly List<GridItemInfo> _children = [], _affected = [];

    public GridItemInfo RootInfo;

    public GridItemSet() { }

    public GridItemSet(GridItemInfo root) => RootInfo = root;

    public GridItemSet(string id, FurniturePlacement placement, GridItemConf conf)
        : this(new GridItemInfo { Id = id, Placement = placement, Conf = conf }) { }

    public string Root => RootInfo.Id;
    /// <summary>
    /// A root with two children and one affected thing gives 4; without the root it is 3.
    /// </summary>
    public int Count => _children.Count + _affected.Count + (Root != null ? 1 : 0);

    /// <summary>The list itself, as the next one.</summary>
    public List<GridItemInfo> ChildrenInfo => _children;
    public List<GridItemInfo> AffectedInfo => _affected;
    public bool HasChild => _children.Count > 0;
    public bool HasAffected => _affected.Count > 0;

    public IEnumerable<string> All() => Ids(AllInfo());
    public IEnumerable<string> RootAndChildren() => Ids(RootAndChildrenInfo());
    public IEnumerable<string> ChildrenAndAffected() => Ids(Walk(false, true, true));
    public IEnumerable<string> Children() => Ids(Walk(false, true, false));
    public IEnumerable<string> Affected() => Ids(Walk(false, false, true));
    public IEnumerable<GridItemInfo> AllInfo() => Walk(true, true, true);
    public IEnumerable<GridItemInfo> RootAndChildrenInfo() => Walk(true, true, false);

    // By index: the lists may grow meanwhile.
    IEnumerable<GridItemInfo> Walk(bool root, bool children, bool affected)
    {
        if (root && Root != null)
            yield return RootInfo;
        // The flag is part of the loop's condition, so a false one skips the list. Nothing runs
        // before the caller enumerates, and the result shows the set as it is then.
        for (int i = 0; children && i < _children.Count; i++)
            yield return _children[i];
        for (int i = 0; affected && i < _affected.Count; i++)
            yield return _affected[i];
    }

    static IEnumerable<string> Ids(IEnumerable<GridItemInfo> infos)
    {
        foreach (var info in infos)
            yield return info.Id;
    }

    /// <summary>With its children.</summary>
    public void SetPosition(Cells position)
    {
        // Taken before the root moves, or it would be zero. From (2, 0, 3) to (5, 0, 3) it is (3,
        // 0, 0), and a child at (2, 1, 3) lands at (5, 1, 3).
        var offset = position - RootInfo.Placement.Position;
        RootInfo.Placement.Position = position;
        for (int i = 0; i < _children.Count; i++)
        {
            // The list hands out a copy of the struct, so the changed child must be written back.
            var child = _children[i];
            child.Placement.Position += offset;
            _children[i] = child;
        }
    }

    /// <summary>With its children, from one wall to the other, too. Its rotation stays.</summary>
    public void SetPlacement(FurniturePlacement placement)
    {
        // Read before the root is overwritten: the children's offsets below are measured from the
        // old position.
        var (from, old) = (RootInfo.Placement.Direction, RootInfo.Placement.Position);
        var (to, now) = (placement.Direction, placement.Position);
        // On the same kind of surface a move is enough. Otherwise only FaceX and FaceZ can be
        // exchanged, and any other pair throws as soon as there is a child.
        if (from == to)
        {
            SetPosition(now);
            return;
        }
        (RootInfo.Placement.Direction, RootInfo.Placement.Position) = (to, now);
        // The root's size as it is after the change, since the children are laid out inside the
        // new box.
        var size = GridHelper.GetGlobalSize(to, RootInfo.Conf.Size, RootInfo.Placement.Rotation);
        for (int i = 0; i < _children.Count; i++)
        {
            var child = _children[i];
            var at = child.Placement.Position - old;
            // Measured in the child's old direction, so it has to come before the direction is
            // changed below.
            var own = GridHelper.GetGlobalSize(child.Placement.Direction, child.Conf.Size, child.Placement.Rotation);
            // Depth and width change places, and the width is mirrored. A root of size (1, 4, 6)
            // goes from FaceZ to FaceX with a child of size (1, 1, 2) at offset (1, 2, 0): its own
            // size is (2, 1, 1), and the new offset is (0, 2, 6 - 1 - 2) = (0, 2, 3). The way back
            // gives (6 - 3 - 2, 2, 0) = (1, 2, 0) again.
            child.Placement.Position = now + (from, to) switch
            {
                (FaceDirection.FaceZ, FaceDirection.FaceX) => new Cells(at.z, at.y, size.z - at.x - own.x),
                (FaceDirection.FaceX, FaceDirection.FaceZ) => new Cells(size.x - at.z - own.z, at.y, at.x),
                _ => throw new NotImplementedException($"SetDirection old:{from} new {to}"),
            };
            child.Placement.Direction = to;
            _children[i] = child;
        }
    }
}
