/*
 * Independent components that write to shared drawing state: shader globals and keywords, ambient
 * light, or the properties of materials and renderers. SetAddiLights counts its users, so that the
 * last one to go restores the setting, while SetGlobalIDs and SetGlobalRim simply write on
 * enabling and disabling. SetEnvColors and SetMaterialProperties work from Update, and
 * RandomTextureOffset acts once in Awake.
 */
using System;
using System.Linq;
using System.Numerics;

// What a scene changes for everything that is drawn, for as long as the component is enabled.

/// <summary>Lamps beside the sun, where the quality has none. The last of several that goes takes them away again.</summary>
public class SetAddiLights : Behaviour
{
    static int wanted, originalAdditionalLights;

    static SetAddiLights() => TestReset.Register(static () => wanted = 0);

    public string conciseAdditionalLightKeyword = "_CONCISE_ADDITIONAL_LIGHTS";
    public int maxAdditionalLights = 4;

    void OnEnable()
    {
        // Only the first reads the setting, as a second would read what the first has put there.
        // With 0 at the start and a maximum of 4, the first stores 0 and sets 4, the second
        // changes nothing, and the last to go sets 0 again.
        if (wanted++ == 0)
            originalAdditionalLights = Drawing.AdditionalLights;
        if (Drawing.AdditionalLights == 0)
            Drawing.AdditionalLights = maxAdditionalLights;
        ShaderGlobals.SetKeyword(conciseAdditionalLightKeyword, true);
    }

    void OnDisable()
    {
        if (--wanted > 0)
            return;
        ShaderGlobals.SetKeyword(conciseAdditionalLightKeyword, false);
        // A setting other than zero was left alone in OnEnable, so there is nothing to put back.
        if (originalAdditionalLights == 0)
            Drawing.AdditionalLights = 0;
    }
}

/// <summary>Light from above, from the horizon and from below.</summary>
public class SetEnvColors : Behaviour
{
    /// <summary>
    /// Compared with a squared distance, so colours count as the same when less than about 0.00001
    /// apart.
    /// </summary>
    const float Same = 1e-10f;

    public Color skyColor, equatorColor, groundColor;
    [Runtime] Color previousSkyColor, previousEquatorColor, previousGroundColor;

    /// <summary>
    /// Applies without comparing: colours left at their defaults equal the previous ones, and
    /// Update alone would then not set the ambient mode.
    /// </summary>
    void Awake() => Apply();

    void Update()
    {
        if (!IsSame(skyColor, previousSkyColor) || !IsSame(equatorColor, previousEquatorColor) || !IsSame(groundColor, previousGroundColor))
            Apply();
    }

    void Apply()
    {
        ref var light = ref RenderEnvironment.Current;
        light.AmbientMode = AmbientMode.Trilight;
        (light.AmbientSky, light.AmbientEquator, light.AmbientGround) = (skyColor, equatorColor, groundColor);
        (previousSkyColor, previousEquatorColor, previousGroundColor) = (skyColor, equatorColor, groundColor);
    }

    static bool IsSame(Color a, Color b) => new Vector4(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A).LengthSquared() < Same;
}

/// <summary>Lamps throw shadows.</summary>
public class SetGlobalIDs : Behaviour
{
    const string AdditionalAttenID = "needAddiShadowAtten";

    void OnEnable() => ShaderGlobals.SetFloat(AdditionalAttenID, 1);

    void OnDisable() => ShaderGlobals.SetFloat(AdditionalAttenID, 0);
}

/// <summary>A bright edge on everything, from one side.</summary>
public class SetGlobalRim : Behaviour
{
    const string Enable = "_EnableEnvironmentRim";

    public Color rimColor;
    public float rimPower = 1;
    public Vector3 rimDirection = Vector3.UnitZ;

    /// <summary>
    /// The values are read here only; a change to colour, power or direction shows at the next
    /// enabling.
    /// </summary>
    void OnEnable()
    {
        ShaderGlobals.SetInt(Enable, 1);
        ShaderGlobals.SetFloat("_EnvironmentRimPower", rimPower);
        ShaderGlobals.SetColor("_EnvironmentRimColor", rimColor);
        ShaderGlobals.SetVector("_EnvironmentRimDir", new(rimDirection, 0));
    }

    void OnDisable() => ShaderGlobals.SetInt(Enable, 0);
}

/// <summary>One value of a material, which an animation may move.</summary>
public class SetMaterialProperties : Behaviour
{
    public Material material;
    public string propertyName = "_MyFloat";
    public Vector4 value;
    public bool isSingleChannal = true;

    /// <summary>
    /// Writes without comparing, so a value moved by an animation arrives with the next Update. For
    /// a single channel only X counts.
    /// </summary>
    void Update()
    {
        if (material == null)
            return;
        if (isSingleChannal)
            material.SetFloat(propertyName, value.X);
        else
            material.SetVector(propertyName, value);
    }
}

/// <summary>Copies of a thing don't show the same grain.</summary>
public class RandomTextureOffset : Behaviour
{
    public Vector2 offsetRange = Vector2.One;

    /// <summary>
    /// The four numbers are drawn once, so all renderers below share them: a and b shift the normal
    /// map, c and d the mask.
    /// </summary>
    void Awake()
    {
        float a = Chance(offsetRange.X), b = Chance(offsetRange.Y), c = Chance(offsetRange.X), d = Chance(offsetRange.Y);
        foreach (var renderer in GetAllInChildren<Renderer>())
        {
            // Starts from the properties the renderer already has, because SetProperties is given
            // the whole set.
            var own = renderer.GetProperties() ?? new();
            own.SetVector("_DetailNormalMap_ST", new(1, 1, a, b));
            own.SetVector("_DetailMaskMap_ST", new(1, 1, c, d));
            renderer.SetProperties(own);
        }
    }

    static float Chance(float range) => Random.Shared.NextSingle() * range;
}
