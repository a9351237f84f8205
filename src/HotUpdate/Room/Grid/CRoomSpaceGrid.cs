/*
 * Draws the markers for dragging a cube, from objects that are made once and then shown and
 * hidden. ShowLine lights squares from a fixed pool, and ShowQuad moves a single box and colours
 * it by whether the place is valid. Both build the objects on first use through Init, and Destroy
 * clears the state so that a later call could build them again. Call HideLine before showing a
 * shorter list, because ShowLine only switches squares on.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>Where a dragged cube may go: dotted squares on the floor, and a box at the place that the finger points at.</summary>
public class CRoomSpaceGrid(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Side squared is the size of the pool, 16 squares, and so the most places that ShowLine can
    /// mark.
    /// </summary>
    const int QuadScale = 4, Side = 4;

    static readonly Color free = new(0, 1, 0, 70 / 255f), taken = new(1, 0, 0, 70 / 255f);

    readonly List<SceneObject> _xzLines = [];
    SceneObject _spaceGridRoot, _lineRoot, _quad, _rendererGo;
    MeshRenderer _quadMeshRenderer;
    /// <summary>
    /// The place and verdict last shown. They count only while _showing is true.
    /// </summary>
    Cells _curPos;
    bool _showing, _curValid;

    public override bool IsComplete() => true;

    // Made with the first drag: most visits have none.
    void Init()
    {
        // The root stands for all the rest: once it exists, squares and box do too.
        if (_spaceGridRoot != null)
            return;
        _spaceGridRoot = new("spaceGridRoot");
        _lineRoot = new("lineRoot", _spaceGridRoot.Transform);
        InitQuad();
        InitLine();
    }

    void InitLine()
    {
        for (int i = 0; i < Side * Side; i++)
        {
            // The row and column serve the name alone: square 6 is XZLine_1_2. Its position comes
            // from ShowLine.
            var line = NewSquare($"XZLine_{i / Side}_{i % Side}", _lineRoot.Transform, "RoomSpace/TransparentMaskWithDotline").SceneObject;
            line.SetActive(false);
            _xzLines.Add(line);
        }
    }

    void InitQuad()
    {
        _quad = new("spaceQuadGo", _spaceGridRoot.Transform);
        _quadMeshRenderer = NewSquare("place", _quad.Transform, "RoomSpace/SelectedPlace");
        _rendererGo = _quadMeshRenderer.SceneObject;
        // The box is hidden through its renderer, the squares through SetActive; showing and
        // hiding must use the same switch.
        _quadMeshRenderer.Enabled = false;
    }

    /// <summary>As large as a cube, on the floor.</summary>
    static MeshRenderer NewSquare(string name, Transform parent, string material)
    {
        var square = new SceneObject(name, parent);
        (square.Transform.LocalEuler, square.Transform.LocalScale) = (new(90, 0, 0), new(QuadScale));
        var renderer = square.Add<MeshRenderer>();
        renderer.Mesh = Primitives.Quad();
        renderer.SharedMaterial = BuiltInAssets.Load<Material>(material);
        renderer.CastsShadow = false;
        return renderer;
    }

    public void ShowLine(List<Cells> canMovePosList)
    {
        Init();
        // Stops at the shorter of the two: 20 places light 16 squares, and 5 places light the
        // first 5 and leave the others as they were.
        for (int i = 0; i < canMovePosList.Count && i < _xzLines.Count; i++)
        {
            _xzLines[i].SetActive(true);
            SetLinePos(_xzLines[i], canMovePosList[i]);
        }
    }

    static void SetLinePos(SceneObject line, Cells spacePos) => line.Transform.Position = FurnitureHelper.GetPositionBySpaceCoord(spacePos, true);

    public void HideLine()
    {
        foreach (var line in _xzLines)
            line.SetActive(false);
    }

    public void ShowQuad(Cells spacePos, bool valid)
    {
        Init();
        // A drag may ask again and again for the same cube; nothing is set unless the place or the
        // verdict changed or the box was hidden.
        if (_quadMeshRenderer == null || _showing && spacePos == _curPos && valid == _curValid)
            return;
        _quad.Transform.LocalRotation = Quaternion.Identity;
        _rendererGo.Transform.LocalPosition = FurnitureHelper.GetPositionBySpaceCoord(spacePos, true);
        _quadMeshRenderer.Material.SetColor("_OutlineColor", valid ? free : taken);
        _quadMeshRenderer.Enabled = true;
        (_curValid, _curPos, _showing) = (valid, spacePos, true);
    }

    public void HideQuad()
    {
        if (_quadMeshRenderer != null)
            _quadMeshRenderer.Enabled = false;
        // Without this, showing the box again at its last place would be skipped above and it
        // would stay hidden.
        _showing = false;
    }

    public override void Destroy()
    {
        SceneObject.Destroy(_spaceGridRoot);
        (_spaceGridRoot, _quadMeshRenderer, _showing, _curValid, _curPos) = (null, null, false, false, default);
        // InitLine appends, so squares left here would come first in the pool and ShowLine would
        // reach for destroyed ones.
        _xzLines.Clear();
    }
}
