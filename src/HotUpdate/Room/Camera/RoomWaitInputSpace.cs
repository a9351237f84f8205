/// <summary>The cubes that a room is made of.</summary>
public class RoomWaitInputSpace : RoomInputChecker
{
    Camera _camera;
    int _spaceLayer;

    /// <summary>
    /// Has to run before picking: until then the camera is null and GetClickObj finds nothing.
    /// Another main camera is noticed only after a new call.
    /// </summary>
    public void Initial() => (_camera, _spaceLayer, _fingerDown) = (Camera.Main, Layers.Mask("Space"), false);

    protected override float Threshold => 0.55f;

    public override IRoomObj GetClickObj() => _camera != null && !RaycastUtility.IsPointerOverUIObject()
        && Physics.Raycast(_camera.ScreenRay(Input.PointerPosition), out var hit, 10000, _spaceLayer)
            ? hit.SceneObject.GetInParents<SpaceSign>() : null;
}
