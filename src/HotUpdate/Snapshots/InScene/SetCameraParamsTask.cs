using System;

/// <summary>Puts the picture's camera where the wish says.</summary>
public class SetCameraParamsTask : SnapshotStep
{
    protected override void Run()
    {
        var (place, param) = (Camera.Transform, Request.CameraParam);
        if (param.CameraHangPoint != null)
            place.SetParent(param.CameraHangPoint, keepWorld: false);
        (place.LocalPosition, place.LocalEuler, place.LocalScale) = (param.Position, param.Rotation, param.Scale);
        Camera.OrthographicSize = param.OrthographicSize;
        Finish();
    }
}

/// <summary>Looks at the whole room, however the user has turned it.</summary>
public abstract partial class RoomViewTask(float distance) : SnapshotStep
{
    // Written where the room's camera is.
    static partial void LookAtRoom(Camera main, Camera camera, float distance, ref bool isDone);

    protected override void Run()
    {
        bool isDone = false;
        LookAtRoom(Engine.Camera.Main, Camera, distance, ref isDone);
        if (!isDone)
            throw new InvalidOperationException("there is no room to look at");
        Finish();
    }
}

public class RoomSaveSetCameraParamsTask() : RoomViewTask(5);

public class RoomShareSetCameraParamsTask() : RoomViewTask(4.548f);

/// <summary>At the room's angle, but from where the user looks.</summary>
public class POISpaceKivSetCameraParamsTask() : RoomViewTask(4.5f)
{
    const int Hidden = 16;

    protected override void Run()
    {
        base.Run();
        Camera.CullingMask &= ~(1 << Hidden);
        Camera.Transform.Position = Engine.Camera.Main.Transform.Position;
    }
}
