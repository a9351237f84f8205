/*
 * Turns its object after a one-finger swipe: each fixed step pulls the speed towards the finger's
 * and then brakes it, so the turn fades once the finger is gone.
 */
using System;

/// <summary>One finger turns the object; let go, it runs out.</summary>
public class DampingSlide : Behaviour
{
    const float PixelsADegree = 12;

    public float rotationSpeedScalar = 7, timeScalar = 5, currentSpeed;
    public bool shouldRotate;

    /// <summary>Degrees to either side; 0 for none.</summary>
    public float limitAngle;

    void FixedUpdate()
    {
        float target = 0;
        if (Input.TouchCount == 1)
        {
            shouldRotate = true;
            target = Input.GetTouch(0).Delta.X / Math.Max(Time.Delta, float.Epsilon) / PixelsADegree;
        }
        if (!shouldRotate)
            return;
        // With timeScalar 5 and a step of 0.02 s, t is 0.1: a target of 100 takes the speed from 0
        // to 10, then braked to 9.
        float t = Math.Clamp(timeScalar * Time.Delta, 0, 1);
        currentSpeed += (target - currentSpeed) * t;
        currentSpeed -= currentSpeed * t;
        Transform.Turn(new(0, -rotationSpeedScalar * Time.Delta * currentSpeed, 0));
        float yaw = Transform.LocalEuler.Y;
        // With a limit of 30, a yaw of 100 goes back to 30 and one of 200 to -30.
        if (limitAngle != 0 && yaw > limitAngle && yaw < 360 - limitAngle)
            Transform.LocalEuler = new(0, yaw <= 180 ? limitAngle : -limitAngle, 0);
        if (MathF.Abs(currentSpeed) < 1e-4f)
        {
            currentSpeed = 0;
            shouldRotate = false;
        }
    }
}
