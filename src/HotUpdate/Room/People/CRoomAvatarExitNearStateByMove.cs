/*
 * Calls TriggerCallback once when Target leaves the middle of the screen while the pointer is
 * held. The system runs Check on each component that has a target, on updates with a main camera
 * and a held pointer.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>Tells once when somebody drags the view so far that the target leaves its middle.</summary>
public class CRoomAvatarExitNearStateByMove(string uid) : RoomBaseComponent(uid)
{
    SceneObject target;

    public Action TriggerCallback { get; set; }
    public SceneObject Target { get => target; set => target = value; }

    public override bool IsRefresh() => target != null;

    internal void Check(Camera camera)
    {
        var at = camera.WorldToScreen(target.Transform.Position);
        // On a screen of 1000 by 2000 the middle runs from 10 to 990 across and from 400 to 1600
        // in height.
        if (at.X / Screen.Width is >= 0.01f and <= 0.99f && at.Y / Screen.Height is >= 0.2f and <= 0.8f)
            return;
        // Both are emptied before the call, so that the callback can set a new target and callback
        // without losing them.
        var told = TriggerCallback;
        (target, TriggerCallback) = (null, null);
        told?.Invoke();
    }
}

public class SRoomAvatarExitNearStateByMove(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarExitNearStateByMove)];

    public override void OnUpdate(ComponentGroup group)
    {
        if (Camera.Main == null || !Input.IsPointerHeld)
            return;
        ECSUtil.ForEach<CRoomAvatarExitNearStateByMove>(group.MetaGroupIndex, group.Types, World, static (_, watched) =>
        {
            if (watched.IsRefresh())
                watched.Check(Camera.Main);
        });
    }
}
