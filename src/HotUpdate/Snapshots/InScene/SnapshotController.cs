/// <summary>On a scene that rooms are photographed in: tells of it once it is there.</summary>
public class SnapshotController : Component
{
    public Camera Camera;
    public Transform Root;
    public SceneObject LightGroup;

    void Start() => Messenger.Broadcast(MsgType.RoomSnapshotSceneCreated, Camera, Root, LightGroup);
}
