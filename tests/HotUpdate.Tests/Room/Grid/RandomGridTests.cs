/*
 * Runs 100,000 random steps on a RoomGrid and on a simple VoxelRoom model side by side and demands
 * that they agree. A step places, moves, turns or removes a thing; Place, Move and Turn compare
 * the grid's answer with the model's and then bring the model up to date. After a step one random
 * cell is compared as well. The model must hold exactly what the grid holds when a step ends, or
 * later steps fail for the wrong reason.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;
using static App.Data.Models.FaceDirection;
using static App.Data.Models.StackType;

namespace HotUpdate.Tests;

public class RandomGridTests
{
    /// <summary>
    /// Three cubes in the shape of an L, so that the room has an inner corner and a cube place that
    /// isn't part of it.
    /// </summary>
    static readonly List<Cells> L = [new(0, 0, 0), new(1, 0, 0), new(0, 0, 1)];

    static readonly (Cells Size, StackType Flags, FaceDirection[] Faces)[] Kinds =
    [
        (new(6, 3, 4), CanStackBelow | CanStackUpper | CanHangSomething, [FaceY]), // table
        (new(3, 3, 3), CanStackBelow | CanStackUpper | CanHangSomething, [FaceY]), // box
        (new(2, 3, 1), CanStackUpper, [FaceY]), // vase
        (new(5, 0, 7), Nothing, [FaceY]), // carpet
        (new(1, 2, 3), CanBeHung, [FaceX, FaceZ, FaceXB, FaceZB]), // shelf
        (new(0, 2, 2), CanBeHung, [FaceX, FaceZ, FaceXB, FaceZB]), // poster
    ];

    /// <summary>
    /// The fixed seed repeats the same steps on each run, so a failure can be found again.
    /// </summary>
    readonly Random random = new(7);
    readonly VoxelRoom model = new(L);
    readonly RoomGrid grid;

    public RandomGridTests()
    {
        var foundation = new RoomCell(L, true);
        foreach (var cell in L)
        {
            // A wall stands only where no cube comes before this one along the axis. That makes
            // two walls for each direction; the far edges stay open.
            if (!L.Contains(cell - new Cells(1, 0, 0)))
                foundation.AddRightWall(cell, $"x{cell}");
            if (!L.Contains(cell - new Cells(0, 0, 1)))
                foundation.AddLeftWall(cell, $"z{cell}");
        }
        grid = new(foundation);
    }

    /// <summary>
    /// The room covers 0 to 32, so -1 and 32 try places outside it. Heights 0 and 3 come up more
    /// often because they are the floor and the top of a table or box.
    /// </summary>
    Cells AnyPlace() => new(random.Next(-1, 33), random.Next(3) switch { 0 => 0, 1 => 3, _ => random.Next(8) }, random.Next(-1, 33));

    [Fact]
    public void The_grid_agrees_with_a_plain_model_whatever_happens_in_a_room()
    {
        int next = 0, placed = 0, moved = 0, turned = 0;
        for (int step = 0; step < 100_000; step++)
        {
            var ids = model.Items.Keys;
            // Of 20 numbers 16 place, 2 move, 1 turns and 1 removes. An empty room leaves only
            // placing.
            int what = ids.Count == 0 ? 0 : random.Next(20);
            string id = what < 16 ? $"thing{next++}" : ids.ElementAt(random.Next(ids.Count));
            if (what < 16)
                placed += Place(id) ? 1 : 0;
            else if (what < 18)
                moved += Move(id) ? 1 : 0;
            else if (what == 18)
                turned += Turn(id) ? 1 : 0;
            else
                foreach (string gone in grid.RemoveStrict(id).All())
                    model.Remove(gone);
            var cell = AnyPlace();
            Assert.Equal(model.At(cell), grid.GetEntityByCoord(cell));
        }
        Assert.Equal(model.Items.Count, model.Items.Keys.Count(grid.IsInRoomGrid));
        // Guards against a run that agrees only because hardly anything succeeded.
        Assert.True(placed > 2000 && moved > 500 && turned > 100, $"{placed} placed, {moved} moved, {turned} turned");
    }

    bool Place(string id)
    {
        var (size, flags, faces) = Kinds[random.Next(Kinds.Length)];
        var item = new GridItemInfo
        {
            Id = id, Conf = new() { Size = size, StackType = flags },
            Placement = new() { Position = AnyPlace(), Direction = faces[random.Next(faces.Length)],
                Rotation = (ObjRotation)(90 * random.Next(4)) },
        };
        bool fits = grid.Place(id, item.Placement, item.Conf, true);
        // A refusal is checked as strictly as a success: the grid must say yes exactly when the
        // model finds both support and free cells.
        Assert.True(fits == (model.MayStand(item) && model.IsFree(item)), $"{item}: {fits}");
        if (fits)
            model.Add(item);
        return fits;
    }

    // Up with all that it carries, and down somewhere else.
    bool Move(string id)
    {
        // Asked before the lifting, while the model still holds the things.
        var (carried, touched) = model.Follow(id);
        var set = grid.LayUp(id);
        Assert.Equal(carried.Order(), set.Children().Order());
        Assert.Equal(touched.Order(), set.Affected().Order());
        foreach (string lifted in set.All())
            model.Remove(lifted);
        // Half of the time the set goes back where it was, and also when the new place is refused.
        if (random.Next(2) == 0)
        {
            var there = set.RootInfo.Placement with { Position = AnyPlace() };
            if (grid.CheckFoundationAndChild(set.ChildrenInfo, set.RootInfo.Placement, there, set.RootInfo.Conf).Succeed)
                set.SetPosition(there.Position);
        }
        grid.Place(set, out var placed, out var dropped);
        Follow(set, placed);
        // What isn't placed must be reported as dropped; the list may be null.
        Assert.Equal(set.All().Except(placed).Order(), (dropped ?? []).Order());
        return true;
    }

    void Follow(GridItemSet set, HashSet<string> placed)
    {
        foreach (var item in set.AllInfo())
        {
            // Things are judged in the set's order against those already back in the model.
            // Affected ones also need support of their own, since they didn't move with the root.
            bool fits = model.IsFree(item) && (!set.Affected().Contains(item.Id) || model.MayStand(item));
            Assert.True(fits == placed.Contains(item.Id), $"{item}: {!fits}");
            if (fits)
                model.Add(item);
        }
    }

    // All that turns keeps its place on the turned thing.
    bool Turn(string id)
    {
        var before = model.Items[id];
        var (carried, touched) = model.Follow(id);
        if (!grid.Rotate(id, out var rotated, out var dropped))
        {
            // A refused turn must leave the thing and all around it as it was.
            Assert.All(carried.Concat(touched).Append(id), i => Assert.Equal(model.Items[i], grid.GetInfo(i)));
            return false;
        }
        Assert.Equal(carried.Append(id).Order(), rotated.Order());
        Assert.True(dropped.IsSubsetOf(touched));
        // Quarter turns count downwards in the angle: from 0 to 270 is (0 - 270 + 360) % 360 / 90
        // = 1.
        int turns = ((int)before.Placement.Rotation - (int)grid.GetInfo(id).Placement.Rotation + 360) % 360 / 90;
        // Turned works around the origin, so this is the way from there to the thing's new corner.
        // If the same shift fits all parts, they kept their places on it.
        var shift = grid.GetInfo(id).Placement.Position - Turned(before, turns).Min;
        foreach (string part in rotated)
        {
            var (min, max) = Turned(model.Items[part], turns);
            Assert.Equal((min + shift, max + shift), Turned(grid.GetInfo(part), 0));
        }
        // All leave the model before any returns, because a part may now stand where another
        // stood.
        foreach (string part in rotated.Concat(touched))
            model.Remove(part);
        foreach (string part in rotated)
        {
            Assert.True(model.IsFree(grid.GetInfo(part)));
            model.Add(grid.GetInfo(part));
        }
        foreach (string part in touched.Except(dropped))
            model.Add(grid.GetInfo(part));
        return true;
    }

    // Its corners, from x towards z.
    static (Cells Min, Cells Max) Turned(GridItemInfo item, int turns)
    {
        // A quarter turn takes (x, z) to (-z, x), so the far z gives the new lower x. A box from
        // (1, 0, 2) to (4, 3, 6) comes to lie from (-6, 0, 1) to (-2, 3, 4).
        var (min, max) = (item.Placement.Position, item.Placement.Position + VoxelRoom.Size(item));
        for (; turns > 0; turns--)
            (min, max) = (new(-max.z, min.y, min.x), new(-min.z, max.y, max.x));
        return (min, max);
    }
}
