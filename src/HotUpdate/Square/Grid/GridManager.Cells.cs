/*
 * Turns cells into indexes and positions, counts the marks that people leave on cells, and keeps
 * the bounds of the part in use. The marks are counters on GridNode: ChangePlayeFlag adds them for
 * somebody and must later take the same ones away, so it has to run with -1 before the index, old
 * index or radius of that person changes. The bounds run from a first cell to one beyond the last.
 * They pass through SetScope, which cuts them to the grid and to LastRow, and placing and walking
 * look for cells only inside them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using HotUpdate.Application.Module._Common.Grid;

namespace App.Modules.DovSpace.Grid;

// Cells, what marks them, and the part of them that people use.
public partial class GridManager
{
    /// <summary>
    /// Row by row, with (0, 0) in the middle: on a grid 261 wide and 301 high it is 130 + 261 * 150
    /// = 39280. Nothing is checked here, and an x beyond the edge gives a cell of the neighbouring
    /// row, so check the point first.
    /// </summary>
    public int GetGridIndex(int x, int y) => x + CenterX + _width * (y + CenterY);

    public Vector3 GetPositionByGridIndex(int index) => NodeAt(index).Position;

    int IndexOf((int x, int y) point) => GetGridIndex(point.x, point.y);

    (int x, int y) PointOf(int index) => (index % _width - CenterX, index / _width - CenterY);

    Vector3 PositionOf(ActorData data) => data.Index < 0 ? Vector3.Zero : GetPositionByGridIndex(data.Index);

    /// <summary>
    /// Makes the node on first use and keeps it, since the marks live in it. The y of a cell
    /// becomes the Z of its position.
    /// </summary>
    GridNode NodeAt(int index)
    {
        if (_gridList[index] is { } node)
            return node;
        var (x, y) = PointOf(index);
        return _gridList[index] = new((x, y), new(x * _gridSize.X, 0, y * _gridSize.Y), _gridSize);
    }

    public bool CheckRange((int x, int y) point) => IsBetween(point, _moveScopeMinPoint, _moveScopeMaxPoint);

    bool IsOnGrid((int x, int y) point) => IsBetween(point, (-CenterX, -CenterY), (CenterX + 1, CenterY + 1));

    static bool IsBetween((int x, int y) point, (int x, int y) min, (int x, int y) max) =>
        point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y;

    /// <summary>Those of the part that people use.</summary>
    IEnumerable<int> CellsWithin(int index, int radius) => Square(index, radius, _moveScopeMinPoint, _moveScopeMaxPoint);

    /// <summary>Marks reach beyond that part, and count there: it changes while they last.</summary>
    IEnumerable<int> MarkedBy(int index, int radius) => Square(index, radius, (-CenterX, -CenterY), (CenterX + 1, CenterY + 1));

    /// <summary>
    /// The square is cut to the bounds before any index is worked out, so it cannot run over into
    /// the next row. Radius 0 gives the cell alone, radius 1 up to 9 cells.
    /// </summary>
    IEnumerable<int> Square(int index, int radius, (int x, int y) min, (int x, int y) max)
    {
        var (ix, iy) = PointOf(index);
        for (int x = Math.Max(ix - radius, min.x); x < Math.Min(ix + radius + 1, max.x); x++)
            for (int y = Math.Max(iy - radius, min.y); y < Math.Min(iy + radius + 1, max.y); y++)
                yield return GetGridIndex(x, y);
    }

    bool CanOccupyPlayer(int index, int radius) => MarkedBy(index, radius).All(cell => NodeAt(cell).CanGoThrough());

    /// <summary>All marks of somebody; -1 takes them away.</summary>
    void ChangePlayeFlag(ActorData data, int sign)
    {
        // Somebody off the grid has no marks, so there is nothing to add or take away. For the
        // others the marks follow from Index, OldIndex and Radius as they are now.
        if (data.Index < 0)
            return;
        NodeAt(data.Index).PlayerNum += sign;
        if (data.OldIndex >= 0)
            ChangeMovePlayer(data.OldIndex, data.Index, data.Radius, sign);
        if (data.Radius > 0)
            foreach (int cell in MarkedBy(data.Index, data.Radius))
                if (cell != data.Index)
                    NodeAt(cell).OccupyPlayerNum += sign;
    }

    /// <summary>What a step needs beside the place it leads to.</summary>
    void ChangeMovePlayer(int oldIndex, int index, int radius, int sign)
    {
        // Only cells of the old square that the new one does not cover are marked, as the others
        // have their marks from the new place. With radius 1, a step to the right marks the 3
        // cells of the left column, and a slanting step marks 5.
        if (radius > 0)
        {
            var to = PointOf(index);
            foreach (int cell in MarkedBy(oldIndex, radius))
            {
                var (x, y) = PointOf(cell);
                if (Math.Abs(x - to.x) > radius || Math.Abs(y - to.y) > radius)
                    NodeAt(cell).MovePlayerNum += sign;
            }
            return;
        }
        // Without a radius, the cell being left stays marked until the step ends. A step from (0,
        // 0) to (1, 1) also marks (0, 1) and (1, 0), so that nobody cuts across it.
        NodeAt(oldIndex).MovePlayerNum += sign;
        foreach (int corner in Corners(oldIndex, index))
            NodeAt(corner).MovePlayerNum += sign;
    }

    /// <summary>The two beside a slanting step.</summary>
    int[] Corners(int from, int to)
    {
        var (x, y) = PointOf(from);
        var (toX, toY) = PointOf(to);
        return x == toX || y == toY ? [] : [GetGridIndex(x, toY), GetGridIndex(toX, y)];
    }

    /// <summary>The positions of its first and last cell.</summary>
    public (Vector3 Min, Vector3 Max) GetScope() =>
        (GetPositionByGridIndex(IndexOf(_moveScopeMinPoint)), GetPositionByGridIndex(GetGridIndex(_moveScopeMaxPoint.x - 1, _moveScopeMaxPoint.y - 1)));

    void SetScope((int x, int y) min, (int x, int y) max)
    {
        _moveScopeMinPoint = (Math.Max(min.x, -CenterX), Math.Max(min.y, -CenterY));
        _moveScopeMaxPoint = (Math.Min(max.x, CenterX + 1), Math.Min(Math.Min(max.y, CenterY + 1), LastRow + 1));
    }

    /// <summary>False when it is the whole grid already.</summary>
    bool Widen(int cells)
    {
        var (min, max) = (_moveScopeMinPoint, _moveScopeMaxPoint);
        SetScope((min.x - cells, min.y - cells), (max.x + cells, max.y + cells));
        // Place repeats its search for as long as this is true, so an unchanged scope has to give
        // false or that loop would not end.
        return (min, max) != (_moveScopeMinPoint, _moveScopeMaxPoint);
    }

    public void RefreshScope(int count)
    {
        if (_autoScope)
            RefreshScopeAndGetList(count);
    }

    /// <summary>The same, but nobody is left outside.</summary>
    void RefreshScopeAround(int count)
    {
        // The scope is first set for the number of people and then stretched over those who
        // already stand, because a smaller count could otherwise shrink it past them.
        RefreshScope(count);
        var (min, max) = (_moveScopeMinPoint, _moveScopeMaxPoint);
        foreach (var data in _actors.Values)
            if (data.Index >= 0)
            {
                var (x, y) = PointOf(data.Index);
                min = (Math.Min(min.x, x), Math.Min(min.y, y));
                max = (Math.Max(max.x, x + 1), Math.Max(max.y, y + 1));
            }
        SetScope(min, max);
    }

    /// <summary>Moves those back who stand outside; tells where to.</summary>
    public Dictionary<IGridActor, Vector3> RefreshScope()
    {
        RefreshScope(_actors.Count);
        Dictionary<IGridActor, Vector3> moved = new(ReferenceEqualityComparer.Instance);
        foreach (var (actor, data) in _actors)
        {
            if (data.Index < 0 || PointOf(data.Index) is var point && CheckRange(point))
                continue;
            // The marks go first, or their own would block the search for a new cell. This also
            // ends a step under way.
            LayUp(data);
            if (!TryLayDown(actor, data, point, data.Radius))
                YLog.Error("GridManager UnregisterGridActor replace actor failed!!");
            moved[actor] = PositionOf(data);
        }
        return moved;
    }

    /// <summary>As many more as there would be behind the last row.</summary>
    List<(int x, int y)> Rings(int count)
    {
        // With LastRow at 0, 6 people first get 7 places, of which the two at y = 6 are removed.
        // Five are too few, so 13 are asked for next, which gives 19 places and leaves 12. The
        // added one lets the number grow from zero as well.
        for (int more = count; ; more = more * 2 + 1)
        {
            var places = GridHelper.GetInitList(more, 6, default);
            places.RemoveAll(place => place.y > LastRow);
            if (places.Count >= Math.Max(count, 1))
                return places;
        }
    }

    public List<(int x, int y)> RefreshScopeAndGetList(int count)
    {
        var layout = _initListFunc?.Invoke() ?? Rings(count);
        if (!_autoScope)
            return layout;
        // The scope is as wide to the left as to the right and at least 7 by 13 cells before
        // SetScope cuts it. One ring reaches x = -6, so it runs from -6 to 6, with 7 as the first
        // cell beyond. The layout needs at least one place, since Max throws on an empty list.
        int side = Math.Max(layout.Max(p => Math.Abs(p.x)), 3);
        SetScope((-side, Math.Min(layout.Min(p => p.y), -6)), (side + 1, Math.Max(layout.Max(p => p.y), 6) + 1));
        return layout;
    }

    /// <summary>Makes a cell the middle one. Whoever has no place on the grid any more is forgotten, and told.</summary>
    public List<IGridActor> MoveGridTo((int x, int y) pos)
    {
        List<IGridActor> dropped = [];
        // Marks are taken away while the old indexes still hold; afterwards they could no longer
        // be found. With pos (2, 0), somebody at (5, 1) comes to stand at (3, 1). The scope itself
        // is not shifted.
        foreach (var data in _actors.Values)
            ChangePlayeFlag(data, -1);
        foreach (var (actor, data) in _actors)
        {
            data.Index = Shifted(data.Index);
            // When only the cell being left falls off the grid, the person stays and simply
            // stands, with no marks for the step.
            data.OldIndex = data.Index < 0 ? -1 : Shifted(data.OldIndex);
            if (data.Index < 0)
                dropped.Add(actor);
            else
                ChangePlayeFlag(data, 1);
        }
        foreach (var actor in dropped)
            _actors.Remove(actor);
        return dropped;

        int Shifted(int index)
        {
            if (index < 0)
                return -1;
            var (x, y) = PointOf(index);
            return IsOnGrid((x - pos.x, y - pos.y)) ? GetGridIndex(x - pos.x, y - pos.y) : -1;
        }
    }
}
