using System;
using System.Numerics;
using App;
using static BaseRoomStateMachine;
using static CameraHelper;

// One finger moves or turns the view, or scrolls the murmurs above the room; two zoom and turn it.
public partial class RoomCameraController
{
    const float DegreesPerScreen = 320, LullenPerScreen = -57, LeastPan = 0.03f;

    bool _swipingHeight, _swipingPos, _swipingAngle, _piching;
    float _lastPosY;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    /// <summary>Below the line between the murmurs and the room.</summary>
    public bool CheckHeight(float y) => y / Screen.Height < 0.61f - _shadow.CameraHeight / 28.5f;

    public void OnSwipe(float dx, float dy, Vector2 position)
    {
        if (_current == State.Dragging)
            return;
        if (!_swipingHeight && !_swipingPos && !_swipingAngle)
            StartSwipe(position);
        if (_swipingHeight)
        {
            _lastPosY = position.Y;
            OnHeight(dy);
        }
        else if (_swipingPos)
            OnMove(dx, dy);
        else
            OnRotate(dx, dy);
    }

    void StartSwipe(Vector2 position)
    {
        if (_current == State.Normal && (LullenHeightParam.HasLullen || _currentNormal == NormalState.Low) && !CheckHeight(position.Y)
            && !IsOnThing(position))
        {
            _swipingHeight = true;
            _currentParam.LullenHeight = _shadow.LullenHeight;
        }
        else if (NoSwing || !IsFocus && GetPositionFactor(_shadow.Size) >= LeastPan)
        {
            _swipingPos = true;
            _currentParam.Position = _shadow.Position;
        }
        else
        {
            _swipingAngle = true;
            _currentParam.Angle = _shadow.Angle;
        }
    }

    bool IsOnThing(Vector2 position) =>
        Physics.Raycast(_camera.ScreenRay(position), out var hit, 10000, _furnitureLayer)
            && hit.Collider.SceneObject.GetInChildren<Renderer>() != null;

    public void OnHeight(float dy)
    {
        _lullenMode = UpdateMode.KalmanKey;
        _currentParam.LullenHeight += dy / Screen.Height * LullenPerScreen;
    }

    public void OnMove(float dx, float dy)
    {
        _positionMode = UpdateMode.KalmanKey;
        _currentParam.Position += GetMoveVector(dx, dy);
        ClampPosition();
    }

    public void OnRotate(float dx, float dy)
    {
        _angleMode = UpdateMode.KalmanKey;
        _currentParam.Angle += new Vector2(-dy, dx) / Screen.Height * DegreesPerScreen;
    }

    public void OnSwipeEnd()
    {
        if (_swipingHeight)
        {
            _lullenMode = UpdateMode.Free;
            ChooseNormal();
        }
        if (_swipingAngle)
            ReleaseAngle();
        if (_swipingPos)
            _positionMode = UpdateMode.Free;
        _swipingHeight = _swipingAngle = _swipingPos = false;
    }

    void ChooseNormal()
    {
        if (_currentNormal == NormalState.High && CheckHeight(_lastPosY))
            SetNormal(NormalState.Low, HeightLow);
        else if (_currentNormal == NormalState.Low && _currentParam.LullenHeight < LullenLowBound)
            SetNormal(NormalState.High, HeightHigh);
        float height = 2 * LullenHeightParam.Height;
        _lullenHeightMax = _currentNormal == NormalState.Low ? Math.Max(0, height - HeightLow - LullenLowBound) : height;
    }

    void SetNormal(NormalState state, float height)
    {
        _currentNormal = state;
        SetHeight(height);
    }

    // While decorating, the view stays as one turned it.
    void ReleaseAngle()
    {
        if (_current == State.Decoration)
            _angleMode = UpdateMode.Free;
        else
            TurnStraight();
    }

    void TurnStraight() => (_angleMode, _currentParam.Angle) = (UpdateMode.Target, default);

    public void OnPinch(float dp, float dx, float dy)
    {
        if (_current == State.Dragging)
            return;
        bool turns = Room.RoomType != RoomType.POI;
        if (!_piching)
        {
            _piching = true;
            _currentParam.Size = _shadow.Size;
            if (turns)
                _currentParam.Angle = _shadow.Angle;
        }
        _scaleMode = UpdateMode.KalmanKey;
        // Fingers that meet in one point would ask for an endless room.
        _currentParam.Size = Math.Clamp(_currentParam.Size / Math.Max(dp, 0.01f), LimitMinSize, LimitMaxSize);
        if (turns)
            OnRotate(dx, dy);
    }

    public void OnPinchEnd()
    {
        if (!_piching)
            return;
        _piching = false;
        _scaleMode = UpdateMode.Free;
        bool wasCloseUp = IsFocus;
        if (_current != State.Decoration)
        {
            if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(Room.SpaceId) is not { } machine)
                return;
            EndCloseUp(machine.CurState);
        }
        // Who decorates on after a close-up sees the room straight again.
        if (wasCloseUp)
            TurnStraight();
        else
            ReleaseAngle();
    }

    // A close-up is held until one has zoomed far enough out of it.
    void EndCloseUp(StateType state)
    {
        bool isOwn = Room.RoomType is RoomType.Personale or RoomType.CoupleRoom, isCloseUp = state switch
        {
            StateType.RoomPropInteractState or StateType.RoomFlowerDetailState => true,
            StateType.RoomNearCameraState or StateType.WaitInputEditState or StateType.WaitInputOperateState or StateType.RoomEditFlowerState
                or StateType.RoomPlimmoEditState => IsFocus,
            _ => false,
        };
        if (!isOwn || !isCloseUp)
            return;
        if (_currentParam.Size <= SwitchSize)
            (_currentParam.Size, _scaleMode) = (LookAtSize, UpdateMode.Target);
        else if (state == StateType.RoomPlimmoEditState)
            Messenger.Broadcast(MsgType.CanclePlimmoFocesState);
        else if (state is StateType.RoomEditFlowerState or StateType.RoomFlowerDetailState)
            Messenger.Broadcast(MsgType.ExitEditFlowerNearState);
        else
            Messenger.Broadcast<bool, Transform>(MsgType.ChangeRoomNearCameraState, false, null);
    }
}
