using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Blades that speed up and run down, with ribbons in their wind. When they stand, nothing changes any more.</summary>
public class FanRot : Behaviour
{
    /// <summary>Its speeds are told in frames of this rate.</summary>
    const float Rate = 30;

    const float RampSeconds = 1.5f, SpeedsUp = 1, RunsDown = .45f, Fastest = 20, FlutterSpeed = 9;
    const string RibbonShader = "Dot/Special/FanRibbon";

    public bool onOff = true;

    /// <summary>Seconds that the wind has had to rise; its part; degrees a frame.</summary>
    [Runtime] float add, anilerp, rot;
    [Runtime] float flutter;
    [Runtime] List<Material> ribbonMats = [];

    public bool IsTurning => rot > 0;

    void Start() => ribbonMats = [.. Transform.Parent.SceneObject.GetAllInChildren<MeshRenderer>(true).SelectMany(r => r.Materials).Where(m => m != null && m.Shader.Name == RibbonShader)];

    void Update()
    {
        if (!onOff && rot == 0 && add == 0)
            return;
        float frames = Time.Delta * Rate;
        add = Math.Clamp(add + (onOff ? Time.Delta : -Time.Delta), 0, RampSeconds);
        anilerp = add / RampSeconds * (add / RampSeconds);
        flutter = (flutter + Time.Delta * FlutterSpeed) % MathF.Tau;
        foreach (var ribbon in ribbonMats)
        {
            ribbon.SetFloat("_AniLerp", anilerp);
            ribbon.SetFloat("_Flutter", flutter);
        }
        rot = onOff ? Math.Min(rot + SpeedsUp * frames, Fastest) : Math.Max(rot - RunsDown * frames, 0);
        Transform.LocalRotation *= Angles.ToRotation(0, 0, rot * frames);
    }
}
