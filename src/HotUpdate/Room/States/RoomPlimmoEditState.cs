/*
 * Opens the panel for placing creatures and forwards a tapped creature's id as OnClickPlimmo,
 * leaving the answer to the listeners. Enter first takes a deep copy of the creatures, which stays
 * reachable in a static list while the room's own list is changed.
 */
using System.Collections.Generic;

/// <summary>Placing the room's creatures.</summary>
public class RoomPlimmoEditState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const float PressSeconds = 0.3f;

    /// <summary>As they were when it began; the panel brings them back when nothing is to be saved.</summary>
    public static List<PlimmoInfo> _plimmoInfosCopy = [];

    readonly RoomWaitInput _roomWaitInput = new();

    /// <summary>
    /// The copy is static and outlives the state object, so it is registered for resetting.
    /// </summary>
    static RoomPlimmoEditState() => TestReset.Register(static () => _plimmoInfosCopy = []);

    public override void Enter(params object[] args)
    {
        // Without room info the former copy stays; a null list gives an empty one.
        if (Store.GetRoomInfo<RoomInfoNew>() is { } info)
            _plimmoInfosCopy = CloneUtility.DeepCopyWithJsonConvert(info.PlimmoInfos) ?? [];
        _roomWaitInput.Initial(PressSeconds);
        Panels.ShowUI(UIType.PlimmoEditPanel);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration);
    }

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out _, out _);
        if (tapped is not Plimmo creature)
            return;
        if (string.IsNullOrEmpty(creature.PlimmoId))
            YLog.Error("furniture entity is null:" + creature.PlimmoId);
        else
            Messenger.Broadcast(MsgType.OnClickPlimmo, creature.PlimmoId);
    }

    public override void Exit() => Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, false);
}
