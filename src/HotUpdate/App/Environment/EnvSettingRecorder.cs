/// <summary>One set of light, fog and sky.</summary>
public class EnvSettingRecorder
{
    /// <summary>
    /// Off until somebody sets it, so the fog values below are only a starting point.
    /// </summary>
    public bool fog;
    /// <summary>
    /// A start and an end matter to linear fog; the mode set below goes by fogDensity instead.
    /// </summary>
    public float fogStartDistance, fogEndDistance = 300;
    public FogMode fogMode = FogMode.ExponentialSquared;
    public Color fogColor = new(0.5f, 0.5f, 0.5f);
    /// <summary>
    /// Starts at 0, at which exponential fog hides nothing.
    /// </summary>
    public float fogDensity;
    public AmbientMode ambientMode;
    public Color ambientSkyColor, ambientEquatorColor, ambientGroundColor;
    public float ambientIntensity;
    public Color ambientLight, subtractiveShadowColor;
    public Material skybox;
    public float reflectionIntensity = 1;
    public int reflectionBounces = 1, defaultReflectionResolution = 128;
    public float haloStrength = 0.5f, flareStrength = 1, flareFadeSpeed = 3;
    public AmbientProbe ambientProbe;
}
