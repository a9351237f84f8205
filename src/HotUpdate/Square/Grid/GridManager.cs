/*
 * Keeps who stands where on a grid of cells and finds places for newcomers. Registering first fits
 * the scope to the number of people, then searches from a wanted cell outwards in square rings,
 * and Place widens the scope when nothing is free. ActorData holds the cell, the cell being left
 * and the radius, from which the marks on the nodes are worked out. LayUp and TryLayDown therefore
 * come in pairs around a change of place or size. Everybody is known by reference, and asking
 * again for somebody already registered gives their present position.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using HotUpdate.Application.Module._Common.Grid;

namespace App.Modules.DovSpace.Grid;

/// <summary>The ground of a square in cells: nobody stands in another's, and some distance remains.</summary>
public partial class GridManager
{
    const float UsualRadius = 0.5f;
    const int Apart = 2;

    sealed class ActorData(float radius)
    {
        /// <summary>Negative off the grid.</summary>
        public int Index = -2;

        /// <summary>Which it is leaving; negative when it stands.</summary>
        public int OldIndex = -1;

        public int Radius = ToCells(radius);

        /// <summary>
        /// A half goes down: 0.5 gives 0 and 1.5 gives 1, while 2 gives 2. Radius 0 means the one
        /// cell, radius 1 a square of 3 by 3.
        /// </summary>
        public static int ToCells(float radius) => (int)MathF.Round(radius - 0.1f);
    }

    public readonly int CenterX, CenterY;

    readonly int _width, _height;
    readonly Vector2 _gridSize;
    readonly bool _autoScope;
    readonly Func<List<(int x, int y)>> _initListFunc;
    readonly Dictionary<IGridActor, ActorData> _actors = new(ReferenceEqualityComparer.Instance);
    readonly Random _random = new();

    // Made when somebody comes near.
    GridNode[] _gridList;

    // The first cell that people may use, and the first beyond.
    (int x, int y) _moveScopeMinPoint = (-3, -6), _moveScopeMaxPoint = (4, 7);

    public GridManager(Vector2 gridSize, Func<List<(int x, int y)>> initListFunc)
        : this(gridSize, true, GridHelper._MaxColumns, GridHelper._MaxRows, initListFunc) { }

    /// <param name="autoScope">People keep together: the part that they use grows with their number.</param>
    public GridManager(Vector2 gridSize, bool autoScope, int xRange, int yRange, Func<List<(int x, int y)>> initListFunc)
    {
        (_gridSize, _autoScope, _initListFunc) = (gridSize, autoScope, initListFunc);
        (CenterX, CenterY, _width, _height) = (xRange / 2, yRange / 2, xRange | 1, yRange | 1);
        // Without autoScope the whole grid is in use from the start.
        if (!autoScope)
            (_moveScopeMinPoint, _moveScopeMaxPoint) = ((-CenterX, -CenterY), (CenterX + 1, CenterY + 1));
        // Width and height are odd, so that there is a middle cell: a range of 10 gives 11 cells,
        // from -5 to 5. The slots start as null and NodeAt fills them.
        _gridList = new GridNode[_width * _height];
    }

    /// <summary>Nobody stands or walks behind it.</summary>
    public int LastRow { get; set; } = int.MaxValue - 1;

    public IReadOnlyCollection<IGridActor> AllActors => _actors.Keys;

    /// <summary>Cells on which somebody stands, through which they go, or which they keep free around them.</summary>
    public int MarkedCells
    {
        get
        {
            int marked = 0;
            // A slot that is still null was never touched, so it has no marks.
            foreach (var node in _gridList)
                if (node != null && !node.CanGoThrough())
                    marked++;
            return marked;
        }
    }

    public void RefreshGrid()
    {
        // People and marks go together, as marks without their owner could not be taken away
        // again. The scope stays as it was.
        _actors.Clear();
        _gridList = new GridNode[_width * _height];
    }

    public void Dispose()
    {
        _actors.Clear();
        // No cell can be looked up after this until RefreshGrid makes the array anew.
        _gridList = [];
    }

    /// <summary>Where each of them stands now, in their order.</summary>
    public List<Vector3> RegisterGridActors(List<IGridActor> actors, List<float> radii)
    {
        var positions = new List<Vector3>(actors.Count);
        if (_actors.Count > 0)
        {
            // When people are already here, nobody is moved: those who are known keep their
            // places, and newcomers go in from the middle with some distance.
            RefreshScopeAround(_actors.Count + actors.Count);
            for (int i = 0; i < actors.Count; i++)
                positions.Add(_actors.TryGetValue(actors[i], out var data)
                    ? PositionOf(data)
                    : InsertActor(actors[i], (0, 0), radii?[i] ?? UsualRadius, true));
            return positions;
        }
        var layout = RefreshScopeAndGetList(actors.Count);
        for (int i = 0; i < actors.Count; i++)
        {
            if (_actors.ContainsKey(actors[i]))
            {
                YLog.Error("Actor duplicated!");
                continue;
            }
            float radius = radii?[i] ?? UsualRadius;
            var data = new ActorData(radius);
            // The function may give fewer places than there are people; the rest start from the
            // middle and spread out. The layout itself sees to the distance here, so only their
            // own radius is kept free.
            positions.Add(Place(actors[i], data, i < layout.Count ? layout[i] : (0, 0)));
        }
        // Without radii the comparison with null is false and the loop does not run. It comes
        // after the placing, so it widens the scope for later and does not change where these
        // people stand.
        for (int i = 0; i < radii?.Count && i < layout.Count; i++)
        {
            int room = (int)radii[i];
            SetScope(
                (Math.Min(_moveScopeMinPoint.x, layout[i].x - room), Math.Min(_moveScopeMinPoint.y, layout[i].y - room)),
                (Math.Max(_moveScopeMaxPoint.x, layout[i].x + room), Math.Max(_moveScopeMaxPoint.y, layout[i].y + room)));
        }
        return positions;
    }

    public Vector3 RegisterGridActor(IGridActor actor, bool keepDis, float radius = UsualRadius) => RegisterGridActor(actor, keepDis, (0, 0), radius);

    /// <param name="keepDis">Not beside others, while there is room elsewhere.</param>
    public Vector3 RegisterGridActor(IGridActor actor, bool keepDis, (int x, int y) pos, float radius = UsualRadius)
    {
        // The position and radius asked for are ignored for somebody who is already here.
        if (_actors.TryGetValue(actor, out var data))
            return PositionOf(data);
        RefreshScopeAround(_actors.Count + 1);
        return InsertActor(actor, pos, radius, keepDis);
    }

    public void UnregisterGridActor(IGridActor actor)
    {
        if (_actors.Remove(actor, out var data))
            LayUp(data);
    }

    Vector3 InsertActor(IGridActor actor, (int x, int y) point, float radius, bool keepDis)
    {
        var data = new ActorData(radius);
        // The distance counts only for the search: at least 5 by 5 cells must be free, but the
        // marks made are those of their own radius. If there is no such place, standing closer
        // comes before using more ground.
        if (!keepDis || !TryLayDown(actor, data, point, Math.Max(Apart, data.Radius)))
            return Place(actor, data, point);
        _actors.Add(actor, data);
        return PositionOf(data);
    }

    /// <summary>Uses more of the ground when what is used is full.</summary>
    Vector3 Place(IGridActor actor, ActorData data, (int x, int y) point)
    {
        bool isPlaced = TryLayDown(actor, data, point, data.Radius);
        // Each round starts again from the wanted point, in a scope that reaches one radius and a
        // cell further on each side where the limits allow it. When it can grow no more, the actor
        // is not added and the answer is Vector3.Zero.
        while (!isPlaced && Widen(data.Radius + 1))
            isPlaced = TryLayDown(actor, data, point, data.Radius);
        if (isPlaced)
            _actors.Add(actor, data);
        else
            YLog.Error("GridManager insert failed!");
        return PositionOf(data);
    }

    /// <summary>For somebody who needs less room than before. True when they had to move.</summary>
    public bool TryChangeActorSize(IGridActor actor, float radius, out Vector3 position)
    {
        position = default;
        if (!_actors.TryGetValue(actor, out var data))
            return false;
        position = PositionOf(data);
        int room = ActorData.ToCells(radius), before = data.Index;
        // More room is refused before anything changes, and position then still tells where they
        // stand.
        if (room > data.Radius)
            return false;
        var point = before < 0 ? (0, 0) : PointOf(before);
        // The marks were made with the old radius, so they must go before it changes. A step under
        // way ends here too.
        LayUp(data);
        data.Radius = room;
        if (!TryLayDown(actor, data, point, room))
        {
            YLog.Error("GridManager Resize Actor failed");
            // As a last resort they take a single cell, which is the least that anybody can need.
            data.Radius = 0;
            if (!TryLayDown(actor, data, point, 0))
            {
                YLog.Error("GridManager Resize Actor failed. critical!");
                return false;
            }
        }
        position = PositionOf(data);
        return data.Index != before;
    }

    /// <summary>Tries the cell, and then ever wider around it.</summary>
    /// <param name="room">How far around must be free.</param>
    bool TryLayDown(IGridActor actor, ActorData data, (int x, int y) center, int room)
    {
        if (CheckRange(center) && TryLayDown(actor, data, center, IndexOf(center), room))
            return true;
        // Distance is the larger of the two offsets, so from a centre on the grid no cell lies
        // farther than the longer side.
        int farthest = Math.Max(_width, _height);
        for (int distance = 1; distance <= farthest; distance++)
        {
            bool isInside = false;
            foreach (var point in Ring(center, distance))
            {
                if (!CheckRange(point))
                    continue;
                isInside = true;
                if (TryLayDown(actor, data, center, IndexOf(point), room))
                    return true;
            }
            if (!isInside)
                return false;
        }
        return false;
    }

    bool TryLayDown(IGridActor actor, ActorData data, (int x, int y) center, int index, int room)
    {
        if (index < 0)
            return true;
        if (!actor.CheckPosition(center) || !CanOccupyPlayer(index, room))
            return false;
        // The index comes first, since the marks are worked out from it.
        data.Index = index;
        ChangePlayeFlag(data, 1);
        return true;
    }

    void LayUp(ActorData data)
    {
        // The marks are found through both indexes, so those are reset only afterwards.
        ChangePlayeFlag(data, -1);
        data.Index = data.OldIndex = -1;
    }

    /// <summary>
    /// Gives the 8 * d cells of a square outline, each corner once. For d = 1 it begins at (-1,
    /// -1), runs along that row to (1, -1), and ends at (-1, 0).
    /// </summary>
    static IEnumerable<(int x, int y)> Ring((int x, int y) center, int d)
    {
        for (int x = center.x - d; x <= center.x + d; x++)
            yield return (x, center.y - d);
        for (int y = center.y - d + 1; y <= center.y + d; y++)
            yield return (center.x + d, y);
        for (int x = center.x + d - 1; x >= center.x - d; x--)
            yield return (x, center.y + d);
        for (int y = center.y + d - 1; y > center.y - d; y--)
            yield return (center.x - d, y);
    }
}
