using System.Numerics;

/// <summary>Takes something along, a little aside as that one is turned.</summary>
public class AirPlaneUIFItPos : Behaviour
{
    public Transform target;
    public Vector3 translateVec;

    void Update() => target.Position = Transform.Position + Vector3.Transform(translateVec, target.Rotation);
}
