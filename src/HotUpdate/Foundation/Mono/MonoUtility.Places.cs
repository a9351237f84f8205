/*
 * Copies scene objects, creates children at a place and measures centres, screen positions and
 * heights. GetCenterPosition supplies the place for an empty duplicate and for GetCenterScreenPos,
 * and GetMeshBoundingPoints supplies the corners for GetObjectHeight. Screen positions are worked
 * out through the main camera.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

// Where things are, and copies of them.
public static partial class MonoUtility
{
    public static SceneObject Duplicate(SceneObject go, string goName = null)
    {
        var copy = EngineObject.Instantiate(go, go.Transform.Parent);
        copy.Transform.LocalPosition = go.Transform.LocalPosition;
        copy.Transform.LocalRotation = go.Transform.LocalRotation;
        copy.Transform.LocalScale = go.Transform.LocalScale;
        if (goName != null)
            copy.Name = goName;
        return copy;
    }

    /// <summary>An empty object at the middle of this one, beside it.</summary>
    public static SceneObject Duplicate(Transform tsf, bool isWorldPos = false) => CreatChild(tsf.Parent, GetCenterPosition(tsf.SceneObject), isWorldPos);

    public static SceneObject CreatChild(Transform parent, Vector3 pos, bool isWorldPos = false)
    {
        var child = new SceneObject();
        // A world position is set before parenting, a local one after it, because local values
        // count from the parent.
        if (isWorldPos)
        {
            child.Transform.Place(pos, Quaternion.Identity);
            child.Transform.SetParent(parent);
        }
        else
        {
            child.Transform.SetParent(parent, false);
            child.Transform.LocalPosition = pos;
            child.Transform.LocalRotation = Quaternion.Identity;
        }
        // Set after parenting in both branches, so the scale ends as one relative to the parent.
        child.Transform.LocalScale = Vector3.One;
        return child;
    }

    /// <summary>Of its renderer, else of its children; its own place when it has neither.</summary>
    public static Vector3 GetCenterPosition(SceneObject go)
    {
        if (go.Get<Renderer>() is { } renderer)
            return renderer.Bounds.Center;
        var transform = go.Transform;
        if (transform.ChildCount == 0)
            return transform.Position;
        var sum = Vector3.Zero;
        for (int i = 0; i < transform.ChildCount; i++)
            sum += GetCenterPosition(transform.GetChild(i).SceneObject);
        // Direct children weigh the same however many objects they hold. With one child at x 0 and
        // another whose own children lie at 4 and 8, the result is (0 + 6) / 2 = 3, not 4.
        return sum / transform.ChildCount;
    }

    /// <summary>
    /// Null gives (0, 0), which a real object can also have.
    /// </summary>
    public static Vector2 GetScreenPosition(SceneObject go) => go == null ? default : ToScreen(go.Transform.Position);

    public static Vector2 GetCenterScreenPos(Transform tsf) => ToScreen(GetCenterPosition(tsf.SceneObject));

    public static int ConvertThePixelsToWorld(int thePixels) => (int)Camera.Main.ScreenToWorld(new(thePixels, 0, 0)).X;

    public static Vector3[] GetMeshBoundingPoints(Transform trans, Bounds bounds, bool isLocal)
    {
        Vector3 min = bounds.Min, max = bounds.Max;
        Vector3[] corners =
        [
            new(min.X, max.Y, min.Z), new(max.X, max.Y, min.Z), min, new(max.X, min.Y, min.Z),
            new(min.X, max.Y, max.Z), max, new(min.X, min.Y, max.Z), new(max.X, min.Y, max.Z),
        ];
        // With isLocal the box is in the space of trans and its corners come out in world space.
        // Otherwise trans isn't used and may be null.
        return isLocal ? Array.ConvertAll(corners, trans.ToWorldPoint) : corners;
    }

    public static float GetObjectHeight(SceneObject o)
    {
        var corners = new List<Vector3>();
        // Skinned meshes give boxes in their own space, so their corners are converted; the
        // renderers below are taken as they are.
        foreach (var skinned in o.GetAllInChildren<SkinnedRenderer>())
            if (skinned.Mesh != null)
                corners.AddRange(GetMeshBoundingPoints(skinned.Transform, skinned.Mesh.Bounds, true));
        foreach (var mesh in o.GetAllInChildren<MeshRenderer>())
            corners.AddRange(GetMeshBoundingPoints(null, mesh.Bounds, false));
        // Spans all parts together, gaps included: parts from 0 to 2 and 3 to 5 give 5. Without
        // corners Max would throw, hence the 0.
        return corners.Count == 0 ? 0 : corners.Max(c => c.Y) - corners.Min(c => c.Y);
    }

    static Vector2 ToScreen(Vector3 position)
    {
        var place = Camera.Main.WorldToScreen(position);
        return new(place.X, place.Y);
    }
}
