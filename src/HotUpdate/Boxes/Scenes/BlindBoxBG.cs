/*
 * Keeps a background quad 10 units in front of a camera, scaled to fill its view, and places
 * pictures just before it. SetUp ties the quad to a camera and fits it once; Update fits quad and
 * pictures again when the aspect has changed.
 */
using System;
using System.Linq;
using System.Numerics;

/// <summary>Fills the view of the camera that shows, with the series' background before it.</summary>
public class BlindBoxBG : Behaviour
{
    const float Away = 10, Before = -0.1f, WidestView = 1.8f;

    public Camera targetCamera;
    public float targetSize = 0.25f;

    float fitted;

    public void SetUp(Camera camera)
    {
        if (camera == null)
            return;
        targetCamera = camera;
        Transform.SetParent(camera.Transform);
        (Transform.LocalPosition, Transform.LocalRotation) = (new(0, 0, Away), Quaternion.Identity);
        FitQuadToCamera(Transform, camera);
    }

    // In a window of another shape.
    void Update()
    {
        if (targetCamera == null || targetCamera.Aspect == fitted)
            return;
        // Copied to an array first, because detaching changes the children while they would be
        // counted through.
        Transform[] pictures = [.. Enumerable.Range(0, Transform.ChildCount).Select(Transform.GetChild)];
        Array.ForEach(pictures, static picture => picture.SetParent(null));
        FitQuadToCamera(Transform, targetCamera);
        Array.ForEach(pictures, picture => FitElementToBg(picture.SceneObject));
    }

    public void FitQuadToCamera(Transform quad, Camera camera)
    {
        fitted = camera.Aspect;
        float distance = Vector3.Dot(quad.Position - camera.Transform.Position, camera.Transform.Forward);
        // The height of the view at that distance: 10 units and a field of view of 60 degrees give
        // 2 * 10 * tan 30 = 11.55, and the width is that times the aspect.
        float height = 2 * distance * MathF.Tan(camera.FieldOfView / 2 * MathF.PI / 180);
        quad.LocalScale = new(camera.Aspect * height, height, 1);
        YLog.Debug("Bg Fit To Camera Finish!");
    }

    public void FitElementToBg(SceneObject element)
    {
        if (element == null)
            return;
        var at = element.Transform;
        // The scale is set while it has no parent, so the quad's stretch doesn't enter into it. Up
        // to an aspect of 1.8 it is targetSize; 2.16 gives 1.2 times that, 0.3 instead of 0.25.
        at.SetParent(null);
        // It grows with views that are wider than its pictures.
        at.LocalScale = new(targetSize * MathF.Max(1, ((targetCamera.Alive() ?? Camera.Main).Alive()?.Aspect ?? 1) / WidestView));
        at.SetParent(Transform);
        (at.LocalPosition, at.LocalRotation) = (new(0, 0, Before), Quaternion.Identity);
    }
}
