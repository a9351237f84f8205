/*
 * Chooses and holds one step at a time for somebody on the grid. PeekTargetGrid takes up their
 * marks, gives each free neighbouring cell a cost for people nearby, for hiding and for turning,
 * and lays them down on one of the cheapest. From then on they count as standing on the new cell,
 * while the old one stays marked until EndMove. A caller has to call EndMove before the next step
 * can be chosen.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace App.Modules.DovSpace.Grid;

// Strolling, a cell at a time: where few others are, and rather straight on.
public partial class GridManager
{
    const int NearPeople = 2, Crowd = 10, Turn = 3, Back = 2;

    /// <summary>The square is seen from a slant: somebody and their name hide whoever stands up to so many cells behind.</summary>
    const int Shade = 6, Hidden = 20;

    readonly List<(int Index, int Density)> _peekSelectList = [];

    /// <summary>Takes the next cell for somebody. Until <see cref="EndMove"/> it stays the same.</summary>
    /// <param name="direction">Of the step before, then of this one.</param>
    public bool PeekTargetGrid(IGridActor actor, out Vector3 validPos, ref (int x, int y) direction)
    {
        validPos = default;
        if (!_actors.TryGetValue(actor, out var data) || data.Index < 0)
            return false;
        if (data.OldIndex >= 0)
        {
            validPos = PositionOf(data);
            return true;
        }
        int old = data.Index;
        var from = PointOf(old);
        // Their own marks must be gone before the neighbours are looked at, or they would block
        // the way and count as a crowd.
        LayUp(data);
        _peekSelectList.Clear();
        foreach (int cell in CellsWithin(old, 1))
        {
            var point = PointOf(cell);
            if (cell == old || !actor.CheckPosition(point) || !(data.Radius == 0 ? CanMovePlayer(old, cell) : CanOccupyPlayer(cell, data.Radius)))
                continue;
            _peekSelectList.Add((cell, GetNodeDensityByIndex(cell) + HiddenCost(point) + TurnCost(direction, (point.x - from.x, point.y - from.y))));
        }
        if (_peekSelectList.Count == 0)
        {
            // With no cell to go to, they are laid down on the old one again, and direction stays
            // as it was.
            if (!TryLayDown(actor, data, from, old, data.Radius))
                YLog.Error("GridManager fallback error!");
            return false;
        }
        int least = _peekSelectList.Min(item => item.Density);
        // Cells of equal cost are drawn by lot, so the order in which they were found gives no
        // preference.
        int drawn = _random.Next(_peekSelectList.Count(item => item.Density == least));
        int target = _peekSelectList.Where(item => item.Density == least).ElementAt(drawn).Index;
        if (!TryLayDown(actor, data, from, target, data.Radius))
        {
            YLog.Error("GridManager check error!");
            return false;
        }
        // Set only after laying down, which would otherwise make the marks of the step too, and
        // they would be counted twice with the next line.
        data.OldIndex = old;
        ChangeMovePlayer(old, target, data.Radius, 1);
        validPos = PositionOf(data);
        var to = PointOf(target);
        direction = (to.x - from.x, to.y - from.y);
        return true;
    }

    public void EndMove(IGridActor actor)
    {
        if (!_actors.TryGetValue(actor, out var data) || data.Index < 0 || data.OldIndex < 0)
            return;
        // The marks are worked out from OldIndex, so they go before it is reset.
        ChangeMovePlayer(data.OldIndex, data.Index, data.Radius, -1);
        data.OldIndex = -1;
    }

    bool CanMovePlayer(int from, int to) => NodeAt(to).CanGoThrough() && Corners(from, to).All(corner => NodeAt(corner).CanGoThrough());

    static int TurnCost((int x, int y) before, (int x, int y) step)
    {
        if (before == default)
            return 0;
        // After a step (1, 0), going on costs 0, (1, 1) costs 3, (0, 1) costs 6 and turning back
        // 12. Back after a slanting step has a turn of 4 and comes to 12 without the extra.
        int turn = Math.Abs(step.x - before.x) + Math.Abs(step.y - before.y);
        bool isStraightBack = step == (-before.x, -before.y) && (step.x == 0 || step.y == 0);
        return Turn * (turn + (isStraightBack ? Back : 0));
    }

    /// <summary>For each one who would hide them or be hidden.</summary>
    int HiddenCost((int x, int y) point)
    {
        // Looks at 3 columns and 13 rows. One person there costs 20, more than turning right back.
        int cost = 0;
        for (int x = point.x - 1; x <= point.x + 1; x++)
            for (int y = point.y - Shade; y <= point.y + Shade; y++)
                if (CheckRange((x, y)) && NodeAt(GetGridIndex(x, y)).HasPlayer())
                    cost += Hidden;
        return cost;
    }

    int GetNodeDensityByIndex(int index)
    {
        var (x, y) = PointOf(index);
        int density = 0;
        foreach (int cell in CellsWithin(index, NearPeople))
            if (cell != index && NodeAt(cell).HasPlayer())
            {
                var (otherX, otherY) = PointOf(cell);
                // Somebody right beside adds 10, at a slant 7, two cells away 5, and in the far
                // corner 3. The cell itself is left out above, as its distance is zero.
                density += (int)(Crowd / MathF.Sqrt((otherX - x) * (otherX - x) + (otherY - y) * (otherY - y)));
            }
        return density;
    }
}
