using System;
using System.Numerics;

/// <summary>Stays where it began on the screen, as large as then, while the camera moves, turns and looks closer.</summary>
public class PinToInitialScreenPosition : Behaviour
{
    /// <summary>The one it follows, and the one that says where it begins; the main one, if none is given.</summary>
    public Camera targetCamera, StartCamera;

    /// <summary>About the seconds until it is there again.</summary>
    public float positionSmoothTime = 0.1f, scaleSmoothTime = 0.1f;

    /// <summary>How far it gives way when the camera turns.</summary>
    public float compensationStrength = 0.01f;

    /// <summary>How much it grows with what the camera sees.</summary>
    public float camScaleRatio = 1;

    /// <summary>In parts of the window, which may become another one.</summary>
    [Runtime] Vector2 initialScreenPosition;
    [Runtime] float initialCameraSize, desiredWorldDepth = 10;
    [Runtime] Quaternion initialCameraRotation;
    [Runtime] bool isInitialized;
    [Runtime] Vector3 initialScale, targetPosition, targetScale, positionVelocity, scaleVelocity;

    void Start()
    {
        if (StartCamera == null)
            StartCamera = Camera.Main;
        (targetPosition, targetScale) = (Transform.Position, Transform.LocalScale);
        if (StartCamera == null)
            return;
        var place = StartCamera.WorldToScreen(Transform.Position);
        (initialScreenPosition, desiredWorldDepth) = (new(place.X / Screen.Width, place.Y / Screen.Height), place.Z);
        (initialCameraSize, initialCameraRotation, initialScale) = (StartCamera.OrthographicSize, StartCamera.Transform.Rotation, Transform.LocalScale);
        isInitialized = true;
    }

    void LateUpdate()
    {
        if (targetCamera == null)
            targetCamera = Camera.Main;
        if (isInitialized && targetCamera != null)
            Aim();
        Transform.Position = Follow(Transform.Position, targetPosition, ref positionVelocity, positionSmoothTime);
        Transform.LocalScale = Follow(Transform.LocalScale, targetScale, ref scaleVelocity, scaleSmoothTime);
    }

    void Aim()
    {
        var turned = Angles.FromRotation(targetCamera.Transform.Rotation * Quaternion.Conjugate(initialCameraRotation));
        float pitch = Signed(turned.X), yaw = Signed(turned.Y), roll = Signed(turned.Z);
        float giving = Math.Clamp(desiredWorldDepth / 20, 0, 1) * compensationStrength;
        float right = initialScreenPosition.X - (yaw * 0.1f + roll * 0.05f) * giving, up = initialScreenPosition.Y + (pitch * 0.1f + roll * 0.05f) * giving;
        targetPosition = targetCamera.ScreenToWorld(new(right * Screen.Width, up * Screen.Height, desiredWorldDepth));
        targetScale = initialScale * (camScaleRatio * (targetCamera.OrthographicSize / initialCameraSize - 1) + 1);
    }

    static float Signed(float degrees) => degrees > 180 ? degrees - 360 : degrees;

    static Vector3 Follow(Vector3 now, Vector3 to, ref Vector3 speed, float seconds) => new(
        Damping.Follow(now.X, to.X, ref speed.X, seconds, Time.Delta),
        Damping.Follow(now.Y, to.Y, ref speed.Y, seconds, Time.Delta),
        Damping.Follow(now.Z, to.Z, ref speed.Z, seconds, Time.Delta));
}
