/// <summary>Draws the camera beside it over the main one, as large as that.</summary>
public class OverlayCameraController : Behaviour
{
    const float Above = 0.01f;

    public Camera mainCamera;

    [Runtime] public Camera overlayCam;

    void Start()
    {
        overlayCam = Get<Camera>();
        if (overlayCam == null || mainCamera == null)
            return;
        Lay(overlayCam, mainCamera);
    }

    /// <summary>What one camera sees lies over what the other one sees.</summary>
    public static void Lay(Camera over, Camera under) => (over.Clear, over.Depth) = (CameraClear.Depth, under.Depth + Above);

    void LateUpdate()
    {
        if (overlayCam != null && mainCamera != null)
            overlayCam.OrthographicSize = mainCamera.OrthographicSize;
    }

    void OnEnable() => SwitchPostProcessing(false);

    void OnDisable() => SwitchPostProcessing(true);

    void SwitchPostProcessing(bool isOn)
    {
        if (mainCamera != null)
            mainCamera.PostProcessing = isOn;
    }
}
