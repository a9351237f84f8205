/*
 * Answers geometric questions about points, boxes and a camera: whether something is in view,
 * near, or within a polygon on a plane. IsVisibleFromScreen joins the two classes: PlanesOf
 * derives six planes from the camera's matrices, and IsBoundsInCameraFrustum tests a box against
 * them. Nothing is kept between calls.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

// Where things are, seen from a camera.
public static partial class ARHelper
{
    const float Nowhere = 0.00001f;

    public static bool IsVisibleFromScreen(Bounds bounds, Camera camera) => camera != null && ARBoundsHelper.IsBoundsInCameraFrustum(bounds, ARBoundsHelper.PlanesOf(camera));

    /// <summary>On the ground, whatever their heights.</summary>
    public static float DetectPlaneDistance(Vector3 p1, Vector3 p2) => Vector2.Distance(new(p1.X, p1.Z), new(p2.X, p2.Z));

    public static bool IsPointInPolygon(Vector2 point, List<Vector2> polygonVertices)
    {
        // A null or empty polygon has no edges, so the answer stays false.
        bool isInside = false;
        int count = polygonVertices?.Count ?? 0;
        // j trails i by one and starts at the last vertex, so the closing edge is tested, too.
        for (int i = 0, j = count - 1; i < count; j = i++)
        {
            var (from, to) = (polygonVertices[i], polygonVertices[j]);
            // Counts the edges that a ray towards greater X crosses; an odd number means inside.
            // For the square (0,0), (2,0), (2,2), (0,2) and the point (1,1), only the edge at X =
            // 2 counts. The first condition also rules out level edges, which would divide by
            // zero.
            if (point.Y < to.Y != point.Y < from.Y && point.X < (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y) + from.X)
                isInside = !isInside;
        }
        return isInside;
    }

    public static bool IsPointInPolygon(Vector2 point, List<List<Vector2>> polygons) => polygons?.Exists(one => IsPointInPolygon(point, one)) == true;

    /// <param name="horizontalMistake">How far beside the picture it may be, in parts of its width.</param>
    /// <param name="verticalMistake">The same for the height.</param>
    public static bool CheckItemInScreen(Vector3 itemPosition, Camera camera, float horizontalMistake, float verticalMistake)
    {
        var (place, way) = (camera.WorldToViewport(itemPosition), itemPosition - camera.Transform.Position);
        // A point behind the camera can also land within the picture's range, hence the test
        // against Forward; one at the camera itself has no direction. The picture spans 0 to 1, so
        // a mistake of 0.1 lets -0.1 to 1.1 pass.
        return way.Length() > Nowhere && Vector3.Dot(way, camera.Transform.Forward) > 0
            && place.X >= -horizontalMistake && place.X <= 1 + horizontalMistake && place.Y >= -verticalMistake && place.Y <= 1 + verticalMistake;
    }

    public static bool CheckItemInSurrounding(Vector3 itemPosition, Camera camera, float distanceMistake) =>
        Vector3.Distance(camera.Transform.Position, itemPosition) <= distanceMistake;

    /// <summary>With this scale it looks equally large from everywhere.</summary>
    public static Vector3 NearFarScaleNoChange(Camera mainCamera, Vector3 position, float nameScale, float sizeDeltaX) =>
        new(2 * Vector3.Distance(mainCamera.Transform.Position, position) * MathF.Tan(mainCamera.FieldOfView * 0.017453292f * 0.5f) / sizeDeltaX * nameScale);

    /// <summary>In another order. The first one comes last.</summary>
    public static List<T> RandomSort<T>(List<T> list)
    {
        // Null or an empty list comes back as the same object, anything else as a new list.
        if (list is not { Count: > 0 })
            return list;
        var (mixed, random) = (new List<T>(), new Random());
        // Next stays below the count, so each insertion lands before the last element, which is
        // why the first one is pushed to the end.
        foreach (var one in list)
            mixed.Insert(random.Next(mixed.Count), one);
        return mixed;
    }
}

/// <summary>Boxes, some of which may be missing.</summary>
public static class ARBoundsHelper
{
    /// <summary>
    /// Extents are half the box's size, so the signs -1 and 1 on each axis give its eight corners;
    /// Z changes fastest.
    /// </summary>
    public static Vector3[] GetWorldCorners(Bounds? bounds, Transform transform) => bounds is not { } box ? null :
        [.. from x in (float[])[-1, 1] from y in (float[])[-1, 1] from z in (float[])[-1, 1] select transform.ToWorldPoint(box.Center + box.Extents * new Vector3(x, y, z))];

    public static bool IsScreenPointInScreen(Vector3 screenPoint) =>
        screenPoint is { X: >= 0, Y: >= 0, Z: >= 0 } && screenPoint.X <= Screen.Width && screenPoint.Y <= Screen.Height;

    public static bool IsCameraInBounds(Bounds? bounds, Camera camera) => bounds?.Contains(camera.Transform.Position) == true;

    /// <summary>
    /// Adds the box's reach along the normal to its centre's distance. A centre 1 behind a plane
    /// with a reach of 2 gives 1 and passes. Only a box wholly behind one plane fails, so one
    /// beside a corner of the view may still pass.
    /// </summary>
    public static bool IsBoundsInCameraFrustum(Bounds bounds, Plane[] planes) =>
        Array.TrueForAll(planes, plane => Plane.DotCoordinate(plane, bounds.Center) + Vector3.Dot(Vector3.Abs(plane.Normal), bounds.Extents) >= 0);

    /// <summary>Around what it sees; their front is inside.</summary>
    internal static Plane[] PlanesOf(Camera camera)
    {
        var m = camera.View * camera.Projection;
        // These are the matrix's columns, which give a point's clip coordinates. Inside means -w
        // <= x <= w, hence w + x and w - x, and likewise for y and z. The planes aren't
        // normalised, which is enough for a test of signs but not for distances.
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        return [new(w + x), new(w - x), new(w + y), new(w - y), new(w + z), new(w - z)];
    }
}
