/*
 * Draws one outlined quad where a dragged thing would go. InitQuad asks for the prefab once, and
 * until it has arrived the show methods return without drawing. ShowShader fits the quad to one
 * face of a thing, ShowShaderOrnament to a wall; both pass turn, shift, size and colour to Show,
 * which switches the renderer on. HideShader only switches it off, so the same quad serves again.
 */
using System;
using System.Numerics;

/// <summary>The outline of the cells that a dragged thing would take, green where it may go.</summary>
public class CGridShadow(string uid) : RoomBaseComponent(uid)
{
    static readonly string m_s_resShaderPath =
        "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab/SelectedBox.prefab";

    /// <summary>
    /// Dividing by 255f keeps the fraction, about 0.39; with whole numbers the alpha would be 0.
    /// </summary>
    static readonly Color valid = new(0, 1, 0, 100 / 255f), invalid = new(1, 0, 0, 100 / 255f);

    /// <summary>
    /// QuadScale is the length of a cell in room units, so 4 cells make 1; Below is thus two cells.
    /// </summary>
    const float QuadScale = 0.25f, Below = 0.5f;

    SceneObject m_pGridRoot, _quad, _rendererGo;
    MeshRenderer _quadMeshRenderer;
    Material material;
    CRoomGrid _cRoomGrid;
    /// <summary>
    /// isAsked stops a second request while the first is under way; isGone tells a late callback
    /// that Destroy has already run.
    /// </summary>
    bool isAsked, isGone;

    public override void InitParam() => _cRoomGrid = World.GetCRoomGrid(SpaceId);

    /// <summary>Once, when something is dragged for the first time.</summary>
    public void InitQuad()
    {
        if (isAsked)
            return;
        isAsked = true;
        ResourcesMgr.Instantiate(m_s_resShaderPath, quad =>
        {
            if (quad == null)
                return;
            // Destroy found no quad to remove, so the late one has to be removed here.
            if (isGone)
            {
                SceneObject.Destroy(quad);
                return;
            }
            _quad = quad;
            _quad.Name = "_quad";
            _quadMeshRenderer = quad.GetInChildren<MeshRenderer>();
            (_rendererGo, material) = (_quadMeshRenderer.SceneObject, _quadMeshRenderer.Material);
            _quadMeshRenderer.Enabled = false;
        });
    }

    void InitRoot()
    {
        InitQuad();
        // The quad may come long after the first call, so the root is made by the first ShowShader
        // that finds it.
        if (m_pGridRoot != null || _quad == null)
            return;
        m_pGridRoot = new("RoomGridMesh");
        _quad.Transform.SetParent(m_pGridRoot.Transform);
        RoomUtil.SetFurnitureToRoot(m_pGridRoot.Transform, SpaceId);
        m_pGridRoot.Transform.LocalPosition = default;
    }

    /// <param name="facing">Of what it lies on.</param>
    /// <param name="coordPosition">The middle of the thing's back or foot.</param>
    /// <param name="gSize">In cells, as the room sees it.</param>
    public void ShowShader(FaceDirection facing, Vector3 coordPosition, Cells gSize, bool isValid, FurniturePlacement placement)
    {
        InitRoot();
        if (_quad == null)
            return;
        var size = gSize.ToVector() * QuadScale;
        // Takes the two sides that lie in the face. A thing of 4 by 8 by 2 cells measures 1, 2 and
        // 0.5; on FaceX that gives width 2 and height 0.5, on FaceY 1 and 0.5.
        var (euler, width, height) = facing switch
        {
            FaceDirection.FaceX => (new Vector3(0, 0, 90), size.Y, size.Z),
            FaceDirection.FaceY => (default, size.X, size.Z),
            FaceDirection.FaceZ => (new(90, 0, 0), size.X, size.Y),
            _ => throw new ArgumentOutOfRangeException(nameof(facing), "getFaceDirection"),
        };
        // The outline grows from one cell in a corner.
        Show(euler, new((width - QuadScale) / 2, 0, (QuadScale - height) / 2), width, height, isValid);
        if (_cRoomGrid.CheckRange(gSize, placement, false, FaceDirection.None) == GridHelper.RangeStrategy.Drop)
            coordPosition.Y -= Below;
        _quad.Transform.LocalPosition = coordPosition;
    }

    /// <summary>For what takes a whole wall.</summary>
    public void ShowShaderOrnament(bool isValid, bool left, Vector3 position)
    {
        // Doesn't make the root, so the quad may still be without a parent; that is why its world
        // position is set below, not the local one.
        InitQuad();
        if (_quad == null)
            return;
        Show(left ? default : new(0, 90, 0), default, 4, 0.2f, isValid);
        _quad.Transform.Position = position + (left ? new Vector3(3.9f, 4.01f, -0.1f) : new(-0.1f, 4.01f, 0.1f));
    }

    void Show(Vector3 euler, Vector3 corner, float width, float height, bool isValid)
    {
        _quad.Transform.LocalEuler = euler;
        // Shifts the outline so that its middle meets the quad's origin. For 1 by 0.5, ShowShader
        // passes (0.375, 0, -0.125); a single cell of 0.25 needs no shift.
        _rendererGo.Transform.LocalPosition = corner;
        material.SetVector("_ScaleDir", new(width, height, 0, 0));
        material.SetColor("_OutlineColor", isValid ? valid : invalid);
        _quadMeshRenderer.Enabled = true;
    }

    public void HideShader()
    {
        // Hiding may be asked for before the prefab has arrived, when there is no renderer yet.
        if (_quadMeshRenderer != null)
            _quadMeshRenderer.Enabled = false;
    }

    public override void Destroy()
    {
        isGone = true;
        if (m_pGridRoot != null)
            SceneObject.Destroy(m_pGridRoot);
        // Destroyed by itself as well, since it has no root when ShowShader never ran after
        // loading.
        if (_quad != null)
            SceneObject.Destroy(_quad);
        (m_pGridRoot, _quad) = (null, null);
    }
}
