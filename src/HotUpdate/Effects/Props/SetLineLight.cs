/*
 * Registers a lamp with LineLightManager while it is enabled, and writes its ends, colours and
 * ranges into that class's arrays by slot. OnEnable registers first and then reads lightIndex:
 * below zero the component turns itself off, otherwise it shows its shine object and lights a
 * point light of its own. OnDisable takes the lamp off the list and hides both. SetLightParams
 * fills one slot and leaves the choice of the slot to its caller.
 */
using System.Numerics;

/// <summary>Light from a long lamp, while it is enabled. Four can shine at a time; one more switches itself off again.</summary>
public class SetLineLight : Behaviour
{
    const float UpperThird = 2 / 3f, Minimum = 1e-5f;

    public Color topColor = Color.White, rootColor = Color.White;

    /// <summary>The two ends, and what turns with the plane that the light ends at.</summary>
    public SceneObject topObj, rootObj, lightGizmObj;

    /// <summary>Seen only while it shines.</summary>
    public SceneObject shine;

    public float horizontalRange = 3.4f, verticalRange = 3.4f, lightIntensity = .8f, lightGradientIntensity = 1, topRootColorOffset, planeClippingDistance, atmosphereTranslucency, moreLikePointLight;

    /// <summary>Its place among those that shine; -1 without any.</summary>
    [Runtime] public int lightIndex = -1;

    [Runtime] Light drawn;

    public void initLight() => LineLightManager.Register(this);

    void OnEnable()
    {
        // Has to come first: what follows goes by the lightIndex that stands after registering.
        initLight();
        shine.Alive()?.SetActive(lightIndex >= 0);
        if (lightIndex < 0)
        {
            Enabled = false;
            return;
        }
        if (drawn == null && topObj != null && rootObj != null)
        {
            // Made once and reused. Kind, shadows and range are set only here; colour, strength
            // and place are set anew at each enabling.
            drawn = new SceneObject("light", Transform).Add<Light>();
            (drawn.Kind, drawn.CastsShadow, drawn.Range) = (LightKind.Point, false, horizontalRange);
        }
        if (drawn == null)
            return;
        (drawn.Color, drawn.Intensity) = (topColor, lightIntensity);
        // Two thirds of the way up from the root: ends at heights 0 and 3 put it at 2.
        drawn.Transform.Position = Vector3.Lerp(rootObj.Transform.Position, topObj.Transform.Position, UpperThird);
        drawn.SceneObject.SetActive(true);
    }

    void OnDisable()
    {
        LineLightManager.Remove(this);
        drawn.Alive()?.SceneObject.SetActive(false);
        shine.Alive()?.SetActive(false);
    }

    /// <summary>As shaders have it.</summary>
    public void SetLightParams(int slot)
    {
        // Without both ends nothing is written, and the slot keeps what it held.
        if (topObj == null || rootObj == null)
            return;
        LineLightManager.topPose[slot] = new(topObj.Transform.Position, planeClippingDistance);
        LineLightManager.rootPose[slot] = new(rootObj.Transform.Position, atmosphereTranslucency);
        LineLightManager.lineLightTopColor[slot] = new(topColor.R, topColor.G, topColor.B, topColor.A);
        LineLightManager.lineLightRootColor[slot] = new(rootColor.R, rootColor.G, rootColor.B, rootColor.A);
        LineLightManager.lineLightParam[slot] = new(horizontalRange, lightIntensity, verticalRange, lightGradientIntensity);
        LineLightManager.lineLightStyle[slot] = new(moreLikePointLight, 0, 0, topRootColorOffset);
        LineLightManager.clippingPlane[slot] = Plane();
    }

    /// <summary>
    /// Gives the plane as normal and distance, so that dot(normal, point) + w is zero on it. Facing
    /// up at height 2 it is (0, 1, 0, -2), and a point at height 5 yields 3. Without a gizmo, or
    /// with a direction too short to normalize, all four are zero.
    /// </summary>
    Vector4 Plane()
    {
        if (lightGizmObj == null || lightGizmObj.Transform.Forward is var way && way.Length() < Minimum)
            return default;
        way = Vector3.Normalize(way);
        return new(way, -Vector3.Dot(way, lightGizmObj.Transform.Position));
    }
}
