/// <summary>Lights that turn with the camera.</summary>
public class ARGyroLightAndShadowSetting : Behaviour
{
    public SceneObject mainCam;

    /// <summary>Degrees.</summary>
    public float offSet;

    void Update()
    {
        if (mainCam != null)
            Transform.Euler = Transform.Euler with { Y = mainCam.Transform.Euler.Y + offSet };
    }
}
