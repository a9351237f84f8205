/*
 * Writes the id of each placed thing into the cells it covers and works out from those cells what
 * is free, what may stand and what depends on what. Add and Remove keep Items and the layers in
 * step, while the questions only read them. MayStand joins the rules for carriers, for floor and
 * walls and for free cells; Follow uses the same rules for carriers to find what rests on a thing.
 * Cubes are given by index and cells in units, 16 to a cube.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.FaceDirection;
using static App.Data.Models.StackType;

namespace HotUpdate.Tests;

/// <summary>The room's rules once more, cell by cell and without a thought for speed.</summary>
class VoxelRoom(List<Cells> cubes)
{
    /// <summary>
    /// Edge shifts the indices, so that cells down to -8 have a place and Behind can look below the
    /// floor or past a wall. x and z then reach 55 and y reaches 31.
    /// </summary>
    const int Wide = 64, High = 40, Edge = 8;

    // One layer for thick things, one for the flat ones of each kind of surface.
    readonly string[][,,] layers = [.. Enumerable.Range(0, 4).Select(_ => new string[Wide, High, Wide])];
    public readonly Dictionary<string, GridItemInfo> Items = [];

    public static Cells Size(GridItemInfo item)
    {
        // The z walls exchange width and depth whatever the rotation; on the floor only a quarter
        // turn does.
        var size = item.Conf.Size;
        bool isTurned = item.Placement.Direction is FaceZ or FaceZB || item.Placement.Direction == FaceY
            && (int)item.Placement.Rotation % 180 != 0;
        return isTurned ? new(size.z, size.y, size.x) : size;
    }

    /// <summary>
    /// On a wall the unturned x is the depth, so a poster of (0, 4, 4) is flat on an x wall and on
    /// a z wall alike.
    /// </summary>
    static bool IsFlat(GridItemInfo item) => (item.Placement.Direction == FaceY ? item.Conf.Size.y : item.Conf.Size.x) == 0;

    static int LayerOf(GridItemInfo item) =>
        !IsFlat(item) ? 0 : item.Placement.Direction switch { FaceY => 1, FaceX or FaceXB => 2, _ => 3 };

    /// <summary>
    /// A size of 0 still gives one layer, so a poster of (0, 4, 4) takes 1 * 4 * 4 = 16 cells.
    /// </summary>
    static IEnumerable<Cells> Box(Cells at, Cells size)
    {
        for (int x = 0; x < Math.Max(size.x, 1); x++)
            for (int y = 0; y < Math.Max(size.y, 1); y++)
                for (int z = 0; z < Math.Max(size.z, 1); z++)
                    yield return at + new Cells(x, y, z);
    }

    static IEnumerable<Cells> CellsOf(GridItemInfo item) => Box(item.Placement.Position, Size(item));

    /// <summary>
    /// A cell outside the arrays reads as empty, so callers may look past the edge.
    /// </summary>
    public string At(Cells cell, int layer = 0)
    {
        var at = cell + new Cells(Edge, Edge, Edge);
        return at.x is >= 0 and < Wide && at.y is >= 0 and < High && at.z is >= 0 and < Wide ? layers[layer][at.x, at.y, at.z] : null;
    }

    /// <summary>
    /// It overwrites what is there, so IsFree has to be asked before Add.
    /// </summary>
    void Fill(GridItemInfo item, string id)
    {
        foreach (var cell in CellsOf(item))
            layers[LayerOf(item)][cell.x + Edge, cell.y + Edge, cell.z + Edge] = id;
    }

    public void Add(GridItemInfo item)
    {
        Items.Add(item.Id, item);
        Fill(item, item.Id);
    }

    /// <summary>
    /// The cells are cleared by the item's placement, which therefore has to be the one it was
    /// added with.
    /// </summary>
    public void Remove(string id)
    {
        Items.Remove(id, out var item);
        Fill(item, null);
    }

    /// <summary>
    /// Only the item's own layer counts, so a carpet and the table on it don't get in each other's
    /// way.
    /// </summary>
    public bool IsFree(GridItemInfo item) => CellsOf(item).All(c => At(c, LayerOf(item)) == null);

    /// <summary>
    /// The shift rounds down below zero too: -1 &gt;&gt; 4 is -1, so a cell before the room isn't
    /// taken for one of cube 0.
    /// </summary>
    bool IsCube(int x, int z) => cubes.Contains(new(x >> 4, 0, z >> 4));

    bool IsInRoom(GridItemInfo item) => CellsOf(item).All(c => c.y is >= 0 and < 16 && IsCube(c.x, c.z));

    /// <summary>The cells that have to carry it.</summary>
    static IEnumerable<Cells> Behind(GridItemInfo item)
    {
        var (at, size) = (item.Placement.Position, Size(item));
        return item.Placement.Direction switch
        {
            FaceX => Box(at - new Cells(1, 0, 0), size with { x = 1 }),
            FaceY => Box(at - new Cells(0, 1, 0), size with { y = 1 }),
            FaceZ => Box(at - new Cells(0, 0, 1), size with { z = 1 }),
            FaceXB => Box(at + new Cells(size.x, 0, 0), size with { x = 1 }),
            _ => Box(at + new Cells(0, 0, size.z), size with { z = 1 }),
        };
    }

    /// <summary>
    /// A carrier has to face up itself; what hangs on a wall carries nothing here, whatever its
    /// flags.
    /// </summary>
    bool Carries(string id, GridItemInfo item) => id != null && Items[id] is { Placement.Direction: FaceY } carrier
        && (carrier.Conf.StackType & (item.Placement.Direction == FaceY ? CanStackBelow : CanHangSomething)) != 0;

    /// <summary>
    /// The item needs the flag for being carried, and each cell behind it has to belong to a
    /// carrier that the given function accepts. One empty cell is enough to fail.
    /// </summary>
    bool IsCarried(GridItemInfo item, Func<string, bool> by) => (item.Conf.StackType & (item.Placement.Direction == FaceY
        ? CanStackUpper : CanBeHung)) != 0
        && Behind(item).All(c => At(c) is { } id && Carries(id, item) && by(id));

    bool IsOnRoom(GridItemInfo item)
    {
        var (at, size) = (item.Placement.Position, Size(item));
        if (at.y < 0 || at.y + size.y > 16)
            return false;
        switch (item.Placement.Direction)
        {
            case FaceY:
                return at.y == 0 && IsInRoom(item);
            // Low sides of cubes without a neighbour have walls.
            case FaceX:
                // At x 16 there is a wall only if no cube lies at x 15, and each cell along the
                // width has to pass.
                return at.x % 16 == 0 && Enumerable.Range(at.z, size.z).All(z => IsCube(at.x, z) && !IsCube(at.x - 1, z))
                    && !HidesSmaller(item);
            case FaceZ:
                return at.z % 16 == 0 && Enumerable.Range(at.x, size.x).All(x => IsCube(x, at.z) && !IsCube(x, at.z - 1))
                    && !HidesSmaller(item);
            default:
                return false;
        }
    }

    /// <summary>
    /// Height and width are compared unturned. A shelf of (2, 2, 6) hides a poster of (0, 4, 4)
    /// because 4 &lt; 6, while one of (2, 2, 2) doesn't.
    /// </summary>
    bool HidesSmaller(GridItemInfo item) => !IsFlat(item) && CellsOf(item).Any(c =>
        At(c, item.Placement.Direction == FaceX ? 2 : 3) is { } flat && (Items[flat].Conf.Size.y < item.Conf.Size.y
            || Items[flat].Conf.Size.z < item.Conf.Size.z));

    public bool MayStand(GridItemInfo item)
    {
        // A carrier or the room itself is enough to hold the item, but in both cases all its cells
        // have to be in the room.
        if (!IsCarried(item, _ => true) && !IsOnRoom(item) || !IsInRoom(item))
            return false;
        // Before a poster there has to be air, and carpets lie on the floor.
        return !IsFlat(item) ? IsFree(item) : item.Placement.Direction == FaceY ? item.Placement.Position.y == 0 && IsFree(item)
            : CellsOf(item).All(c => At(c) == null);
    }

    /// <summary>What goes along with it, and what it touches besides.</summary>
    public (HashSet<string> Carried, HashSet<string> Touched) Follow(string root)
    {
        HashSet<string> carried = [root], touched = [];
        // Each pass adds one thing until none is left, so a stack is followed to its top. To be
        // carried, a thing has to rest wholly on what goes along. This has to be finished before
        // the next loop, which would otherwise count such things as touched.
        while (Items.Values.FirstOrDefault(i => !carried.Contains(i.Id) && IsCarried(i, carried.Contains)) is { Id: { } more })
            carried.Add(more);
        // Here one cell is enough: a lamp half on the table and half on a shelf that stays is
        // touched, and so is what stands on that lamp.
        while (Items.Values.FirstOrDefault(i => !carried.Contains(i.Id) && !touched.Contains(i.Id) && Behind(i).Any(c =>
            At(c) is { } id && (carried.Contains(id) || touched.Contains(id)) && Carries(id, i))) is { Id: { } more })
            touched.Add(more);
        carried.Remove(root);
        return (carried, touched);
    }
}
