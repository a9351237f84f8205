/*
 * Switches on the floor for a time of day and scales it to fill an orthographic camera's view. A
 * flag marks the fit as done; Update tries each frame until it succeeds, and UpdateFloorSize
 * clears the flag to fit again, as a switch of floors does.
 */
using System.Numerics;

/// <summary>A floor for every time of day, as large as the camera's view.</summary>
public class SetOnBoardingFloor : Behaviour
{
    public enum TimeOfDay { Day, Noon, Night, None }

    const float LeastSize = 0.0001f;

    public Camera targetCamera;

    /// <summary>In the order of the times.</summary>
    public SceneObject[] floorObjects = [];
    public Vector3 originalScale = Vector3.One, originalLocalScale = Vector3.One;

    bool isCamOrthoChanged;

    void Update() => Fit();

    public void SwitchFloorObjects(TimeOfDay time)
    {
        // The time's number is the index, so None, which is 3, switches off all of three floors.
        for (int i = 0; i < floorObjects.Length; i++)
            if (floorObjects[i] != null)
                floorObjects[i].SetActive(i == (int)time);
        UpdateFloorSize();
    }

    public void UpdateFloorSize()
    {
        isCamOrthoChanged = false;
        Fit();
    }

    void Fit()
    {
        if (isCamOrthoChanged)
            return;
        if (targetCamera == null)
            targetCamera = Camera.Main;
        var floor = System.Array.Find(floorObjects, o => o != null && o.ActiveSelf);
        if (targetCamera == null || floor == null || floor.GetInChildren<MeshRenderer>() is not { Mesh: { } mesh })
            return;
        var size = mesh.Bounds.Size;
        if (size.X <= LeastSize || size.Z <= LeastSize)
            return;
        float height = targetCamera.OrthographicSize * 2;
        // With an orthographic size of 5 the view is 10 high, and on a screen of 1000 by 2000 it
        // is 5 wide. A mesh of 10 by 10 then gets 0.5 in X and 1 in Z, each times its original
        // scale.
        floor.Transform.LocalScale = new(
            (float)Screen.Width / Screen.Height * height / size.X * originalScale.X,
            originalLocalScale.Y,
            height / size.Z * originalScale.Z);
        isCamOrthoChanged = true;
    }
}
