/*
 * Sets an orthographic camera up for the kinds of dress-up picture. The presets hand Place a view
 * size, a local position and a downward tilt in degrees. Place overwrites all three, so presets
 * can follow one another on one camera in any order.
 */
using System.Numerics;

/// <summary>Where the camera stands for each kind of picture.</summary>
public static class DressUpCameraConfig
{
    public static void SetAPose(Camera camera) => Place(camera, 1.68f, new(0, 1.44f, -6), 0);
    public static void SetHead(Camera camera) => Place(camera, 0.49f, new(0, 1.9f, -10), 0);
    public static void SetPublishHead(Camera camera) => Place(camera, 0.37f, new(0, 6.95f, -10), 0);
    public static void SetEmptyState(Camera camera) => Place(camera, 2.8f, new(0, 16, -38.2f), 22);
    public static void SetHasState(Camera camera) => Place(camera, 2, new(0, 15.5f, -38), 20);
    public static void SetSitState(Camera camera) => Place(camera, 3.5f, new(0, 14.3f, -38), 20);
    public static void SetMultiState(Camera camera) => Place(camera, 2.8f, new(0, 16, -37.6f), 20);

    static void Place(Camera camera, float size, Vector3 position, float down)
    {
        camera.OrthographicSize = size;
        camera.Transform.LocalPosition = position;
        // The other two angles become zero, so an earlier turn doesn't linger.
        camera.Transform.LocalEuler = new(down, 0, 0);
    }
}
