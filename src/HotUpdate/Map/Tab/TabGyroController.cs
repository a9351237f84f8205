using System;
using System.Numerics;

/// <summary>Turns somebody after the pointer, and to the front again when it has rested for a while.</summary>
public class TabGyroController(Transform turned)
{
    const float Widest = 60, Quickness = 6, CheckingStableAccTimeThreshold = 3;

    Vector2 last;
    float rested = CheckingStableAccTimeThreshold, yaw;

    public void Update()
    {
        var now = Input.WatchedPointer;
        rested = now == last ? rested + Time.Delta : 0;
        last = now;
        float to = rested >= CheckingStableAccTimeThreshold ? 0 : Math.Clamp((0.5f - now.X / Screen.Width) * 2, -1, 1) * Widest;
        if (MathF.Abs(to - yaw) < 0.05f)
            return;
        yaw += (to - yaw) * (1 - MathF.Exp(-Quickness * Time.Delta));
        turned.LocalRotation = Angles.ToRotation(0, yaw, 0);
    }
}
