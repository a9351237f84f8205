using System.Collections.Generic;

/// <summary>A room's murmurs: the band before the camera in which they lie, and those that wait to come into it.</summary>
public class CRoomLullen(string uid) : RoomBaseComponent(uid)
{
    public SceneObject MgrObject;
    public RoomLullenMgr LullenMgr;
    public RoomCameraComponent CameraControler;

    /// <summary>Moves with the camera. Gone when that is.</summary>
    public Transform LullenRoot;
    public bool IsListAsked;

    /// <summary>Those that were here already drop in; those that come meanwhile pop out of nothing.</summary>
    public readonly Queue<string> SpawnQueue = [], ExtrudeQueue = [];
    public float SpawnedTime, ExtrudeTime;

    /// <summary>How many have come: each lies a little before the one before.</summary>
    public int Count;

    public override bool IsRefresh() => true;

    public override void Destroy()
    {
        SceneObject.Destroy(MgrObject);
        if (LullenRoot != null)
            SceneObject.Destroy(LullenRoot.SceneObject);
        (MgrObject, LullenMgr, LullenRoot) = (null, null, null);
    }
}
