/// <summary>Puts the picture's camera away, with everything that hangs on it.</summary>
public class DestoryCameraGoTask : SnapshotStep
{
    /// <summary>Also when it went with its page: the picture is there already.</summary>
    public override void OnStart() => Run();

    protected override void Run()
    {
        PutAway(Request);
        Finish();
    }

    internal static void PutAway(InnerSnapshotData request)
    {
        if (ReferenceEquals(request.SnapshotCamera, null))
            return;
        if (request.SnapshotCamera != null)
            EngineObject.Destroy(request.SnapshotCamera.SceneObject);
        request.SnapshotCamera = null;
        if (request.Paper != null)
            request.Paper.Return();
        request.Paper = null;
        // What was hidden for the picture shows again.
        Messenger.Broadcast(MsgType.POIContentActive, true);
    }
}
