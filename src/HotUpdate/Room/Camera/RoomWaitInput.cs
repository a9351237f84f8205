using System.Numerics;

/// <summary>
/// Says once a frame what a finger chose in a room: a tap selects, a press that stays moves, and a drag is the camera's.
/// Each mode of the room has its own.
/// </summary>
public partial class RoomWaitInput
{
    float _pressThreshold = 0.3f, _fingerStayTime, _fingerStayMove, _fingerTabWaitTime;
    bool _fingerDown, _isOnDownUI, _isOnCreature, _firstTab;
    Vector2 _mousePosition;
    IRoomObj tmpFurniture;
    Camera _camera;
    int _playerLayer, _furnitureLayer, _ui3dLayer, _flowerLayer, wallContainerLayer;

    enum Finger { Busy, Held, Released }

    public Camera MainCamera
    {
        get
        {
            if (_camera == null)
                _camera = Camera.Main;
            return _camera;
        }
    }

    /// <summary>Before each use of its mode.</summary>
    public void Initial(float threshold)
    {
        _pressThreshold = threshold;
        _playerLayer = Layers.Mask("Player");
        _furnitureLayer = Layers.Mask("Furniture");
        _flowerLayer = Layers.Mask("Flower");
        _ui3dLayer = Layers.Mask("UI3D");
        wallContainerLayer = Layers.Mask("WallContainer");
        (_fingerDown, _isOnDownUI, _firstTab, tmpFurniture) = (false, false, false, null);
    }

    // Held and Released end the press.
    Finger Track()
    {
        if (Input.IsPointerPressed)
        {
            (_fingerStayTime, _fingerStayMove, _fingerDown, _mousePosition) = (0, 0, true, Input.PointerPosition);
            _isOnDownUI = RaycastUtility.IsPointerOverUIObjectAll();
            // It may have hopped away when the finger leaves.
            _isOnCreature = GetClickObj(false) is Plimmo;
            return Finger.Busy;
        }
        if (!_fingerDown)
            return Finger.Busy;
        _fingerStayMove += Vector2.Distance(_mousePosition, Input.PointerPosition);
        _fingerStayTime += TouchGestures.HeldDelta;
        _mousePosition = Input.PointerPosition;
        var now = _fingerStayMove > BaseSceneController.MaxTapMove || Input.TouchCount > 1 ? Finger.Busy
            : _fingerStayTime > _pressThreshold ? Finger.Held : Finger.Released;
        _fingerDown = now == Finger.Released && !Input.IsPointerReleased;
        return _fingerDown ? Finger.Busy : now;
    }

    /// <summary>Tells everybody when a tap met nothing.</summary>
    public void WaitInput(out IRoomObj selectFurniture, out IRoomObj moveFurniture, out bool isClickOther)
    {
        isClickOther = false;
        if (Wait(out selectFurniture, out moveFurniture) && !RaycastUtility.IsPointerOverUIObjectAll())
            Messenger.Broadcast(MsgType.RoomClickEmpty);
    }

    /// <summary>Tells nobody.</summary>
    public void WaitInputClickProp(out IRoomObj selectFurniture, out IRoomObj moveFurniture, out bool isClickOther)
    {
        isClickOther = false;
        Wait(out selectFurniture, out moveFurniture);
    }

    /// <summary>One hears that it was met. Walls and floor keep silent, and creatures speak for themselves.</summary>
    static IRoomObj Answer(IRoomObj met)
    {
        if (met is Furniture or RoomPlayer or Flower or NewFlowerSlot or Room3dIcon or WallContainer or POIRoomContentClick)
            EventSystem.Answer();
        return met;
    }

    // Whether a tap that began beside the panels met nothing.
    bool Wait(out IRoomObj selectFurniture, out IRoomObj moveFurniture)
    {
        (selectFurniture, moveFurniture) = (null, null);
        switch (Track())
        {
            case Finger.Held:
                moveFurniture = GetClickObj(false);
                break;
            case Finger.Released when !_isOnDownUI:
                selectFurniture = Answer(GetClickObj(false));
                return selectFurniture == null && !_isOnCreature;
        }
        return false;
    }

    /// <summary>A tap counts when no second one follows it.</summary>
    public void WaitInput(out IRoomObj selectFurniture, out IRoomObj moveFurniture, out IRoomObj doubleClick, out bool isClickOther)
    {
        (selectFurniture, moveFurniture, doubleClick, isClickOther) = (null, null, null, false);
        switch (Track())
        {
            case Finger.Held:
                moveFurniture = GetClickObj(false);
                break;
            case Finger.Released when _firstTab:
                doubleClick = GetClickObj(false);
                isClickOther = tmpFurniture == null;
                _firstTab = false;
                break;
            case Finger.Released:
                tmpFurniture = Answer(GetClickObj(false));
                _fingerTabWaitTime = 0;
                _firstTab = tmpFurniture != null;
                isClickOther = !_firstTab;
                break;
        }
        if (!_firstTab)
            return;
        _fingerTabWaitTime += Time.Delta;
        if (_fingerTabWaitTime <= _pressThreshold)
            return;
        _firstTab = false;
        selectFurniture = tmpFurniture;
        isClickOther = tmpFurniture == null;
    }
}
