/*
 * Broadcasts OnClickEnterPOIRoom after one tap that meets neither UI nor anything in the room. The
 * component only knows whether it still waits; the system remembers where the press began, judges
 * the tap on release and calls CheckDone, after which the component is passed over.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Waits for one tap that meets nothing in its room.</summary>
public class CRoomClickNothing(string uid) : RoomBaseComponent(uid)
{
    bool _isCheck = true;

    public override bool IsRefresh() => _isCheck;

    public void CheckDone() => _isCheck = false;
}

public class SRoomClickNothing : RoomSystemBase
{
    const float PressSeconds = 0.3f, Tap = 0.02f;

    readonly RoomWaitInput _roomWaitInput = new();
    readonly Action<string, CRoomClickNothing> check;
    Vector2? _clickPoint;

    public SRoomClickNothing(WorldBase world) : base(world)
    {
        check = Check;
        _roomWaitInput.Initial(PressSeconds);
    }

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomClickNothing)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, check);

    void Check(string uid, CRoomClickNothing room)
    {
        if (!room.IsRefresh())
            return;
        _roomWaitInput.WaitInput(out var selected, out var moved, out _, out bool isNothing);
        // An earlier starting point is kept until a release clears it.
        if (Input.IsPointerPressed)
            _clickPoint ??= Input.PointerPosition;
        if (!Input.IsPointerReleased || _clickPoint is not { } from)
            return;
        // Cleared before the tests, so that a rejected tap doesn't lend its start to the next one.
        _clickPoint = null;
        // On a screen 1000 wide, a pointer that ends more than 0.02 * 1000 = 20 from its start was
        // dragging, not tapping.
        if (Vector2.Distance(from, Input.PointerPosition) > Tap * Screen.Width || RaycastUtility.IsPointerOverUIObject() || selected != null || moved != null || !isNothing)
            return;
        room.CheckDone();
        Messenger.Broadcast(MsgType.OnClickEnterPOIRoom, room.SpaceId);
    }
}
