/*
 * Keeps a shadow-casting light as the sun while shader globals carry the direction and colour of
 * the real main light. Each Update finds the camera, then the real light below it, reads its
 * direction, switches the shadow light on if needed and writes the globals. The flag
 * shadowLightEnabled joins the frame loop with the scene events: whatever clears it makes a later
 * EnableShadowLight do the whole set-up again.
 */
using System.Numerics;

/// <summary>On a light that only casts shadows: makes it the sun, red, and tells the shaders of the real main light instead.</summary>
public class ShadowLight : Behaviour
{
    const string Strength = "_AdditionalLightShadowStrength", Direction = "_OriginalMainLightPos", Brightness = "_OriginalMainLightColor", NoL = "_NoLStrength";

    public bool enableShadowLight;

    /// <summary>Turns with the camera.</summary>
    public bool followCamera;
    public float additionalLightsShadowStrength = 0.25f;
    public Light originalMainLight;
    public Camera cam;
    public string snapshotSceneName = "Snapshot", arSceneName = "ARScene";
    public float NoLStrength = 2;
    public bool isInAR;

    [Runtime] string curSceneName;
    [Runtime] bool shadowLightEnabled;
    [Runtime] Light _shadowLight;
    [Runtime] Color originalMainLightColor;
    [Runtime] float originalMainLightIntensity;
    [Runtime] Vector4 originalMainLightDir;
    [Runtime] Vector3 originalRotationEulerAngle;

    public bool IsOn => shadowLightEnabled;

    /// <summary>
    /// Looked up on first use and again if the cached light has been destroyed.
    /// </summary>
    Light shadowLight => _shadowLight == null ? _shadowLight = SceneObject.Get<Light>() : _shadowLight;

    void Start()
    {
        originalRotationEulerAngle = Transform.Euler;
        Scene.ActiveChanged += OnActiveSceneChanged;
        curSceneName = Scene.Active.Name;
    }

    /// <summary>
    /// The event is static and would go on calling a destroyed component.
    /// </summary>
    void OnDestroy() => Scene.ActiveChanged -= OnActiveSceneChanged;

    void OnDisable() => DisableShadowLight();

    void Update()
    {
        GetCamera();
        if (isInAR && cam == null)
            return;
        // A main light that is missing, or is this very light, is searched for below the camera;
        // the frame ends if none is there. Without a camera the stored values are sent on.
        if ((originalMainLight == null || originalMainLight == shadowLight) && cam != null && !FindMainLight())
            return;
        GetOriginalLightDirData();
        EnableShadowLight();
        FollowCamLight();
        ShaderGlobals.SetVector(Direction, originalMainLightDir);
        ShaderGlobals.SetVector(Brightness, MainLightColor);
    }

    public void GetCamera()
    {
        if (cam == null)
            cam = Camera.Main;
    }

    bool FindMainLight()
    {
        if (cam.Transform.Find("ARlight/main_light") is not { } found || found.Get<Light>() is not { } light)
            return false;
        // Colour and intensity are sampled here, when the light is found, while the direction is
        // read in every frame.
        originalMainLight = light;
        GetOriginalLightColorData();
        return true;
    }

    /// <summary>Towards the real light.</summary>
    public void GetOriginalLightDirData()
    {
        // Forward is the way the light shines, so it is negated: a light shining down (0, -1, 0)
        // gives (0, 1, 0, 0). W is 0 because this is a direction, not a point.
        if (originalMainLight != null)
            originalMainLightDir = new(-originalMainLight.Transform.Forward, 0);
    }

    public void GetOriginalLightColorData()
    {
        if (originalMainLight != null)
            (originalMainLightColor, originalMainLightIntensity) = (originalMainLight.Color, originalMainLight.Intensity);
    }

    /// <summary>
    /// Intensity scales all four parts: (1, 0.5, 0, 1) at intensity 2 becomes (2, 1, 0, 2).
    /// </summary>
    Vector4 MainLightColor => new Vector4(originalMainLightColor.R, originalMainLightColor.G, originalMainLightColor.B, originalMainLightColor.A) * originalMainLightIntensity;

    public void EnableShadowLight()
    {
        // Update calls this in every frame; the flag lets the set-up run only once until it is
        // cleared.
        if (!enableShadowLight || shadowLightEnabled || shadowLight == null)
            return;
        Light.Sun = shadowLight;
        (shadowLight.Intensity, shadowLight.Color) = (1, new(1, 0, 0));
        ShaderGlobals.SetVector(Direction, originalMainLightDir);
        ShaderGlobals.SetVector(Brightness, MainLightColor);
        ShaderGlobals.SetFloat(Strength, additionalLightsShadowStrength);
        ShaderGlobals.SetFloat(NoL, NoLStrength);
        shadowLightEnabled = true;
    }

    public void DisableShadowLight()
    {
        shadowLightEnabled = false;
        if (shadowLight != null)
            shadowLight.Intensity = 0;
    }

    public void FollowCamLight()
    {
        // Only Y comes from the camera: a start of (50, 30, 0) with the camera at Y 90 gives (50,
        // 90, 0). Pitch and roll stay as they were in Start.
        if (followCamera && cam != null)
            Transform.LocalEuler = originalRotationEulerAngle with { Y = cam.Transform.LocalEuler.Y };
    }

    /// <summary>
    /// Darkens the real light but not the stored intensity, so the shaders still get the old
    /// brightness. Calling GetOriginalLightColorData afterwards would store the 0.
    /// </summary>
    public void SetOriginalMainLightIntensity()
    {
        if (originalMainLight != null)
            originalMainLight.Intensity = 0;
    }

    void OnActiveSceneChanged(Scene before, Scene now)
    {
        // True on entering the snapshot scene from anywhere, or on going from it to the AR scene;
        // && binds before ||.
        if (now.Name == snapshotSceneName || before.Name == snapshotSceneName && now.Name == arSceneName)
        {
            // Switched on anew by the next frame.
            shadowLightEnabled = false;
            Light.Sun = shadowLight;
        }
        else if (now.Name == curSceneName)
        {
            EnableShadowLight();
        }
        else
        {
            DisableShadowLight();
        }
    }
}
