using System.Numerics;

/// <summary>Holds a background in its place whatever moves it.</summary>
public class CheckMetaBGPos : Behaviour
{
    public Vector3 metaBGPos = new(0, -0.02f, 0);

    void Update() => Transform.Position = metaBGPos;
}
