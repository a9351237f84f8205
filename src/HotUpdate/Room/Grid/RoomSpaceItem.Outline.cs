/*
 * Draws the frame around a chosen cube as a quad on its left wall, its right wall and its floor.
 * LoadMat has to run first, for a part without a material is skipped. AddOutline hangs the quad
 * under the view's object once and reuses it later, since RemoveOutline merely hides it.
 * _oriMatDic holds the quads now showing by the UID of their view, and _isShowingOutline tells
 * SelectAgain whether a changed view calls for a new outline.
 */
using System.Collections.Generic;
using System.Numerics;

// The frame around the chosen cube.
public partial class RoomSpaceItem
{
    const string OutlineName = "outlineMesh";
    const float EdgeWidth = 0.02f, Off = 0.02f;

    enum NormalDir { Y, X, Z }

    static Material _wallLeftMat, _wallRightMat, _floorMat;

    readonly Dictionary<string, SceneObject> _oriMatDic = [];
    bool _isShowingOutline;

    /// <summary>Shared by all cubes, since only one is chosen.</summary>
    public static void LoadMat()
    {
        _wallLeftMat = BuiltInAssets.Load<Material>("RoomSpace/LeftWallOutline");
        _wallRightMat = BuiltInAssets.Load<Material>("RoomSpace/RightWallOutline");
        _floorMat = BuiltInAssets.Load<Material>("RoomSpace/GroundOutline");
    }

    /// <summary>Open where two shown parts meet.</summary>
    public void AddOutline()
    {
        // A shown wall gives 0, a hidden one 1. With the left wall shown and the right one hidden,
        // the floor gets the edges (0, 1, 1, 1).
        float left = LeftWallIsShow() ? 0 : 1, right = RightWallIsShow() ? 0 : 1;
        AddOutline(WallLeft, _wallLeftMat, NormalDir.Z, new(1, 0, 1, right), new(2, 2, Off), new(0, -180, 0));
        AddOutline(WallRight, _wallRightMat, NormalDir.X, new(1, 0, left, 1), new(Off, 2, 2), new(0, -90, 0));
        AddOutline(Floor, _floorMat, NormalDir.Y, new(left, 1, 1, right), new(2, Off, 2), new(90, -180, 0));
        _isShowingOutline = true;
    }

    void AddOutline(COtherObjView view, Material material, NormalDir normal, Vector4 edges, Vector3 place, Vector3 angles)
    {
        if (view?.Go is not { } shown || material == null || _oriMatDic.ContainsKey(view.UID))
            return;
        var outline = shown.Transform.Find(OutlineName)?.SceneObject;
        if (outline == null)
        {
            outline = new(OutlineName, shown.Transform);
            outline.Add<MeshRenderer>().Mesh = Primitives.Quad();
            outline.Transform.LocalScale = new(4, 4, 4);
        }
        outline.SetActive(true);
        (outline.Transform.LocalPosition, outline.Transform.LocalEuler) = (place, angles);
        // The material is shared, so these values are those of the cube outlined last.
        material.SetVector("_Selection", edges);
        material.SetFloat("_UVBoundary", EdgeWidth);
        material.SetFloat("_DrawInNormalDir", (int)normal);
        outline.Get<MeshRenderer>().SharedMaterial = material;
        _oriMatDic.Add(view.UID, outline);
    }

    public void RemoveOutline()
    {
        // An outline hangs under its view's object and may be gone along with it.
        foreach (var outline in _oriMatDic.Values)
            if (outline != null)
                outline.SetActive(false);
        _oriMatDic.Clear();
        _isShowingOutline = false;
    }
}
