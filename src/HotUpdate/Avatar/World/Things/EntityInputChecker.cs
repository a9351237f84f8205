/*
 * Sorts presses into taps, holds and drags, and finds what lies under the pointer. WaitInput is
 * meant to run once a frame: it starts on a press, adds up time and movement, and ends the press
 * as soon as its kind is clear. A subclass supplies the hold time and GetClickObj, and hears of
 * taps through Tapped. EntityInputChecker does this with rays and passes taps on to an action;
 * Initial has to come before Update, as it sets the camera and layers.
 */
using System;
using System.Numerics;

/// <summary>Tells taps on what is in a room from presses that mean to move it.</summary>
public abstract class RoomInputChecker
{
    float _fingerStayTime, _fingerStayMove;
    Vector2 _mousePosition;

    protected bool _fingerDown;

    protected abstract float Threshold { get; }

    public abstract IRoomObj GetClickObj();

    /// <summary>
    /// All three results are empty in most frames. A hold fills moveFurniture while the finger is
    /// still down, a tap fills selectFurniture on release, and isClickOther is true only for a tap
    /// that hit nothing.
    /// </summary>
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
        // Adds up the path, not the distance from the start: 6 to the right and 6 back count as
        // 12.
        _fingerStayMove += Vector2.Distance(_mousePosition, Input.PointerPosition);
        _fingerStayTime += TouchGestures.HeldDelta;
        _mousePosition = Input.PointerPosition;
        // Movement is checked first, so a drag never becomes a hold or a tap. Clearing _fingerDown
        // drops the rest of the press.
        if (_fingerStayMove > BaseSceneController.MaxTapMove || Input.TouchCount > 1)
            _fingerDown = false;
        else if (_fingerStayTime > Threshold)
        {
            // The release that follows is then ignored. With a threshold of 0.3, letting go after
            // 0.2 is a tap, while 0.35 has already been reported as a hold.
            _fingerDown = false;
            moveFurniture = GetClickObj();
        }
        else if (Input.IsPointerReleased)
        {
            _fingerDown = false;
            selectFurniture = GetClickObj();
            Tapped(selectFurniture);
            isClickOther = selectFurniture == null;
        }
    }

    protected virtual void Tapped(IRoomObj what) { }
}

/// <summary>The things and avatars of a room.</summary>
public class EntityInputChecker : RoomInputChecker
{
    const string Board = "DisplayBoard";
    const float Far = 10000;

    Action<IRoomObj> _clickAction;
    float _pressThreshold = 0.3f;
    Camera _camera;
    int _furnitureLayer, _playerLayer, _ui3dLayer, wallContainerLayer;

    public void Initial(Camera camera, Action<IRoomObj> action, float threshold = 0.3f)
    {
        (_camera, _clickAction, _pressThreshold) = (camera, action, threshold);
        _furnitureLayer = Layers.Mask("Furniture");
        _playerLayer = Layers.Mask("Player");
        _ui3dLayer = Layers.Mask("UI3D");
        wallContainerLayer = Layers.Mask("WallContainer");
    }

    protected override float Threshold => _pressThreshold;

    public void Update() => WaitInput(out _, out _, out _);

    /// <summary>
    /// The action gets null when the tap hit nothing.
    /// </summary>
    protected override void Tapped(IRoomObj what) => _clickAction?.Invoke(what);

    /// <summary>Pictures come before avatars, avatars before furniture.</summary>
    public override IRoomObj GetClickObj()
    {
        var ray = _camera.ScreenRay(Input.PointerPosition);
        // Looks at all hits on this layer, so a board counts even when something else on the layer
        // lies in front of it.
        foreach (var hit in Physics.RaycastAll(ray, Far, _ui3dLayer))
            if (hit.Collider.SceneObject.Tag == Board && BoardOf(hit.Collider.SceneObject) is { } board)
                return board;
        // This ray has no layer, so a board on another layer counts only when it is the very
        // nearest thing hit.
        if (Physics.Raycast(ray, out var nearest, 1000) && nearest.Collider.SceneObject.Tag == Board && nearest.Collider.GetInParents<Furniture>() is { } near)
            return near;
        // A hit on the player layer ends the search, even if no RoomPlayer is found above the
        // collider.
        if (Physics.Raycast(ray, out var player, Far, _playerLayer))
            return player.Collider.GetInParents<RoomPlayer>();
        if (Physics.Raycast(ray, out var thing, Far, _furnitureLayer))
            return thing.Collider.GetInParents<Furniture>();
        if (Physics.Raycast(ray, out var icon, Far, _ui3dLayer))
            return icon.Collider.GetInParents<Room3dIcon>();
        return Physics.Raycast(ray, out var wall, Far, wallContainerLayer) ? wall.Collider.Get<WallContainer>() : null;
    }

    /// <summary>
    /// The collider may sit beside the Furniture instead of below it; then the search goes up to
    /// the entity's root and down again.
    /// </summary>
    static Furniture BoardOf(SceneObject o) => o.GetInParents<Furniture>() is { } above ? above
        : o.GetInParents<EntityDestroyChecker>() is { } entity ? entity.SceneObject.GetInChildren<Furniture>() : null;
}
