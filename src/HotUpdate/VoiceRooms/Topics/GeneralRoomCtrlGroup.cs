/*
 * Splits the room's work into controls with a common life cycle and passes each step on to all of
 * them. GeneralRoomCtrlGroup creates the controls and is how they reach one another, through
 * GeneralRoomMdu.CtrlGroup. GeneralRoomDataCtrl collects seat messages until HandleSeatUpdateMsg
 * applies them in one go.
 */
using System.Collections.Generic;
using SeatUpdate = Kivoro.Kivchat.Protobuf.IMPlayerSeatUpdate;

namespace VoiceRooms;

/// <summary>One part of the room's work.</summary>
public abstract class GeneralRoomBaseCtrl(GeneralRoomMdu mdu)
{
    public GeneralRoomMdu GeneralRoomMdu = mdu;

    public abstract void Init();
    public virtual void OnUpdate() { }
    public virtual void OnLateUpdate() { }
    public virtual void OnPause() { }
    public virtual void OnResume() { }
    public abstract void OnDispose();
}

public class GeneralRoomCtrlGroup : GeneralRoomBaseCtrl
{
    /// <summary>
    /// Fixed at construction. Assigning another control to a property doesn't put it in here, so it
    /// would get no Init, update or disposal.
    /// </summary>
    readonly GeneralRoomBaseCtrl[] ctrlArray;

    public GeneralRoomDataCtrl DataCtrl { get; set; }

    /// <summary>Without an avatar: each seat has its own.</summary>
    public GeneralRoomAvatarCtrl AvatarCtrl { get; set; }

    public GeneralRoomResourceCtrl ResourceCtrl { get; set; }
    public GeneralRoomNetCtrl NetCtrl { get; set; }
    public GeneralRoomGameCtrl GameCtrl { get; set; }
    public GeneralRoomSeatCtrl SeatCtrl { get; set; }
    public GeneralRoomLoadingCtrl LoadingCtrl { get; set; }

    /// <summary>
    /// The order here is the order of every step: data first, loading last.
    /// </summary>
    public GeneralRoomCtrlGroup(GeneralRoomMdu mdu) : base(mdu) => ctrlArray =
        [DataCtrl = new(mdu), AvatarCtrl = new(mdu), ResourceCtrl = new(mdu), NetCtrl = new(mdu), GameCtrl = new(mdu), SeatCtrl = new(mdu), LoadingCtrl = new(mdu)];

    public override void Init()
    {
        foreach (var ctrl in ctrlArray)
            ctrl.Init();
    }

    public override void OnUpdate()
    {
        foreach (var ctrl in ctrlArray)
            ctrl.OnUpdate();
    }

    public override void OnLateUpdate()
    {
        foreach (var ctrl in ctrlArray)
            ctrl.OnLateUpdate();
    }

    public override void OnPause()
    {
        foreach (var ctrl in ctrlArray)
            ctrl.OnPause();
    }

    public override void OnResume()
    {
        foreach (var ctrl in ctrlArray)
            ctrl.OnResume();
    }

    /// <summary>
    /// Same order as Init, not reversed, so a control mustn't count on those before it when it is
    /// disposed of.
    /// </summary>
    public override void OnDispose()
    {
        foreach (var ctrl in ctrlArray)
            ctrl.OnDispose();
    }
}

/// <summary>Changes of seats that are to be applied together.</summary>
public class GeneralRoomDataCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu)
{
    Queue<SeatUpdate.Message> playerSeatUpdateQueue = new();

    public override void Init() { }

    /// <summary>
    /// Messages not yet applied are dropped with the room.
    /// </summary>
    public override void OnDispose() => playerSeatUpdateQueue = new();

    public void CachePlayerSeatUpdate(SeatUpdate.Message message)
    {
        if (message != null)
            playerSeatUpdateQueue.Enqueue(message);
    }

    public void HandleSeatUpdateMsg()
    {
        if (playerSeatUpdateQueue.Count == 0)
            return;
        // Oldest first, so for the same seat the latest message wins.
        while (playerSeatUpdateQueue.TryDequeue(out var message))
            GeneralRoomMdu.CtrlGroup.NetCtrl.Apply(message);
        // Once after all of them: three waiting messages mean three calls of Apply but a single
        // redraw, and no half-applied state is shown.
        GeneralRoomMdu.CtrlGroup.SeatCtrl.RefreshSeat();
    }
}
