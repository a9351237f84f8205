/*
 * Keeps up to four line lights in a list and passes their values to global shader arrays. Lights
 * enter through Register and leave through Remove; late in each frame SetLightsParams has each
 * light fill its slot and then uploads the arrays. A light's lightIndex equals its place in the
 * list.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>All line lights that shine, and what shaders may know of them.</summary>
public static class LineLightManager
{
    const int Most = 4;
    const string Keyword = "_CUSTOM_STYLIZED_LIGHT";

    static readonly List<SetLineLight> lineLights = [];

    public static readonly Vector4[] topPose = new Vector4[Most], rootPose = new Vector4[Most], lineLightParam = new Vector4[Most], lineLightStyle = new Vector4[Most],
        lineLightTopColor = new Vector4[Most], lineLightRootColor = new Vector4[Most], clippingPlane = new Vector4[Most];

    static LineLightManager()
    {
        TestReset.Register(lineLights.Clear);
        Loop.Add(FramePhase.Late, SetLightsParams);
    }

    public static int lightCount => lineLights.Count;

    internal static void Register(SetLineLight light)
    {
        // A fifth light gets -1 and is not kept; Remove doesn't bring it in when a slot comes
        // free.
        light.lightIndex = lineLights.Count < Most ? lineLights.Count : -1;
        if (light.lightIndex < 0)
            return;
        lineLights.Add(light);
        ShaderGlobals.SetKeyword(Keyword, true);
    }

    /// <summary>Those behind it move up.</summary>
    internal static void Remove(SetLineLight light)
    {
        if (!lineLights.Remove(light))
            return;
        // Closes the gap, so that the slots in use stay 0 to count - 1.
        for (int i = 0; i < lineLights.Count; i++)
            lineLights[i].lightIndex = i;
        if (lineLights.Count == 0)
            ShaderGlobals.SetKeyword(Keyword, false);
    }

    /// <summary>Nothing while none shines.</summary>
    public static void SetLightsParams()
    {
        if (lineLights.Count == 0)
            return;
        for (int i = 0; i < lineLights.Count; i++)
            lineLights[i].SetLightParams(i);
        ShaderGlobals.SetArray("_TopPose", topPose);
        ShaderGlobals.SetArray("_RootPose", rootPose);
        ShaderGlobals.SetArray("_LineLightParam", lineLightParam);
        ShaderGlobals.SetArray("_LineLightStyle", lineLightStyle);
        ShaderGlobals.SetArray("_LineLightRootColor", lineLightRootColor);
        ShaderGlobals.SetArray("_LineLightTopColor", lineLightTopColor);
        ShaderGlobals.SetArray("_LineLightPlane", clippingPlane);
        // Slots past this count are not cleared here and may hold values of lights that have gone.
        ShaderGlobals.SetFloat("_LineLightCount", lineLights.Count);
    }
}
