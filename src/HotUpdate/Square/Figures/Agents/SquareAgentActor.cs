/*
 * Keeps the position, rotation and size of one agent as plain values that exist without a view,
 * and carries the IsRegistered flag on which the agent's own Registered property rests.
 */
using System;
using System.Numerics;
using App.Modules.DovSpace.Grid;

public interface IAgentActor
{
    bool IsRegistered { get; set; }
    void OnConfiguration();
}

public interface IPositionProvider
{
    Vector3 GetPosition();
    void SetPosition(Vector3 position);
}

/// <summary>Where somebody stands on the square and where they look, also while nobody sees them.</summary>
public class SquareAgentActor(string uniqueId, Vector3 size) : IAgentActor, IGridActor, IPositionProvider
{
    Vector3 _position;
    Quaternion _rotation;

    public bool IsRegistered { get; set; }
    public string UniqueId { get; set; } = uniqueId;
    public Vector3 Size { get; } = size;
    /// <summary>
    /// Half the longer side on the ground; the height in Y doesn't count. A size of (1, 2, 3) gives
    /// 1.5.
    /// </summary>
    public float Radius => MathF.Max(Size.X, Size.Z) / 2;

    public void OnConfiguration() => SetAngle(180);
    public bool CheckPosition((int x, int y) pos) => true;

    public Vector3 GetPosition() => _position;
    public void SetPosition(Vector3 position) => _position = position;

    public Quaternion GetRotation() => _rotation;
    public void SetAngle(float angle) => _rotation = Angles.ToRotation(0, angle, 0);
    public void SetAngle(Quaternion angle) => _rotation = angle;
}
