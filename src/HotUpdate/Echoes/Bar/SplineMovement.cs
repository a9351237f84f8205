using System.Numerics;

/// <summary>A way that swings aside and back. Whoever moves along it asks where it is.</summary>
public class SplineMovement : Behaviour
{
    public const float SplineRatio = 90;

    public Vector3 startPoint, endPoint;
    public float duration = 0.5f, timeElapsed;

    public void SetMove(Vector3 startPoint, Vector3 endPoint, float duration)
    {
        (this.startPoint, this.endPoint, this.duration, timeElapsed) = (startPoint, endPoint, duration, 0);
        Enabled = true;
    }

    public static Vector3 CalculateSplinePosition(Vector3 startPos, Vector3 endPos, float t) =>
        Vector3.Lerp(startPos, endPos, t) + new Vector3(System.MathF.Sin(System.MathF.Tau * t) * SplineRatio, 0, 0);
}
