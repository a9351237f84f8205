/*
 * Keeps its object on a level circle around aroundPoint, at the height of that point. Turning
 * moves the angle and spreading the radius; both end in Place.
 */
using System;
using System.Numerics;

namespace TA.KivCollect;

/// <summary>Circles around something, and spreads from it until it has vanished.</summary>
public class CollectKivSphereRotate : Behaviour
{
    public Transform aroundPoint;

    /// <summary>Degrees, a second and from the start.</summary>
    public float angularSpeed, offset;

    public float aroundRadius, spreadRadius = 1, spreadSpeed = 1.1f, spreadSleep = 1.5f;
    public bool isRotate, isSpread;

    float angled;

    void Start()
    {
        var ahead = aroundPoint.Forward;
        Transform.Position = new(ahead.X * aroundRadius, aroundPoint.Position.Y, ahead.Z * aroundRadius);
    }

    void Update()
    {
        if (isRotate)
        {
            angled += angularSpeed * Time.Delta % 360;
            Place();
        }
        if (!isSpread)
            return;
        aroundRadius += spreadSpeed * Time.Delta;
        // Starts again from the middle, for as long as isSpread is set.
        if (aroundRadius > spreadRadius)
            aroundRadius = 0;
        Place();
        // With spreadSleep at 1.5 a radius of .4 leaves a scale of .4, and from two thirds on
        // nothing is left.
        Transform.LocalScale = new(1 - Math.Clamp(aroundRadius * spreadSleep, 0, 1));
    }

    void Place()
    {
        // Zero degrees lies towards +Z and 90 towards +X.
        var (sin, cos) = MathF.SinCos((angled + offset) * Angles.ToRadians);
        Transform.Position = aroundPoint.Position + new Vector3(aroundRadius * sin, 0, aroundRadius * cos);
    }
}
