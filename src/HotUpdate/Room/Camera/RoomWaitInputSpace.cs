using System.Numerics;

/// <summary>The same for the cubes that a room is made of.</summary>
public class RoomWaitInputSpace
{
    const float Threshold = 0.55f;

    bool _fingerDown;
    float _fingerStayTime, _fingerStayMove;
    Vector2 _mousePosition;
    Camera _camera;
    int _spaceLayer;

    public void Initial() => (_camera, _spaceLayer, _fingerDown) = (Camera.Main, Layers.Mask("Space"), false);

    public void WaitInput(out IRoomObj selectFurniture, out IRoomObj moveFurniture, out bool isClickOther)
    {
        (selectFurniture, moveFurniture, isClickOther) = (null, null, false);
        if (Input.IsPointerPressed)
        {
            (_fingerStayTime, _fingerStayMove, _fingerDown, _mousePosition) = (0, 0, true, Input.PointerPosition);
            return;
        }
        if (!_fingerDown)
            return;
        _fingerStayMove += Vector2.Distance(_mousePosition, Input.PointerPosition);
        _fingerStayTime += TouchGestures.HeldDelta;
        _mousePosition = Input.PointerPosition;
        if (_fingerStayMove > BaseSceneController.MaxTapMove || Input.TouchCount > 1)
            _fingerDown = false;
        else if (_fingerStayTime > Threshold)
        {
            _fingerDown = false;
            moveFurniture = GetClickObj();
        }
        else if (Input.IsPointerReleased)
        {
            _fingerDown = false;
            selectFurniture = GetClickObj();
            isClickOther = selectFurniture == null;
        }
    }

    public IRoomObj GetClickObj() => _camera != null && !RaycastUtility.IsPointerOverUIObject()
        && Physics.Raycast(_camera.ScreenRay(Input.PointerPosition), out var hit, 10000, _spaceLayer)
            ? hit.SceneObject.GetInParents<SpaceSign>() : null;
}
