using System.Numerics;

namespace HotUpdate.Application.Module._Common.Grid;

/// <summary>A cell on which people of a square stand, or through which they walk.</summary>
public class GridNode
{
    public (int x, int y) Point;
    public Vector3 Position;
    public int PlayerNum, MovePlayerNum, OccupyPlayerNum;

    public GridNode((int x, int y) point, Vector3 position, Vector2 size) => (Point, Position) = (point, position);

    public bool HasPlayer() => PlayerNum > 0;
    public bool HasMovePlayer() => MovePlayerNum > 0;
    public bool HasOccupyPlayer() => OccupyPlayerNum > 0;
    public bool CanGoThrough() => PlayerNum == 0 && MovePlayerNum == 0 && OccupyPlayerNum == 0;
    public void Draw() { }
}
