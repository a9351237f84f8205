using System.Linq;

/// <summary>Makes the picture's camera: the main one again, without what else is on it. It never draws to the screen.</summary>
public class CreateCameraGoTask : SnapshotStep
{
    protected override void Run()
    {
        var camera = Request.SnapshotCamera = Camera.Main == null ? new SceneObject("").Add<Camera>() : CopyOf(Camera.Main);
        camera.SceneObject.Name = "InnerSnapshotCamera";
        camera.SceneObject.Tag = "Untagged";
        camera.Enabled = false;
        var place = camera.Transform;
        Request.CameraParam ??= new() { Position = place.LocalPosition, Rotation = place.LocalEuler, Scale = place.LocalScale, OrthographicSize = camera.OrthographicSize };
        Finish();
    }

    static Camera CopyOf(Camera main)
    {
        // Below something switched off nothing of the copy wakes before it is stripped.
        var workshop = new SceneObject("Workshop");
        workshop.SetActive(false);
        var copy = EngineObject.Instantiate(main.SceneObject, workshop.Transform);
        while (copy.Transform.ChildCount > 0)
            EngineObject.DestroyNow(copy.Transform.GetChild(0).SceneObject);
        foreach (var other in copy.Components.Where(c => c is not (Engine.Camera or Transform)).Reverse().ToList())
            EngineObject.DestroyNow(other);
        copy.Transform.SetParent(main.Transform.Parent, keepWorld: false);
        EngineObject.Destroy(workshop);
        return copy.Get<Camera>();
    }
}
