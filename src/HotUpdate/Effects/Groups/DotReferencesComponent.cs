/// <summary>On the lighting root of a scene: what its effect groups drive.</summary>
public class DotReferencesComponent : Behaviour
{
    const string Main = "_MainColor", Second = "_SecondColor", Shadow = "_ShadowColor";

    public LightComponent Lights = new();
    public PostVolume GlobalVolume;
    public ReflectionProbe Probe;
    public SceneObject Floor;

    /// <summary>
    /// Kept after the first lookup. Once found, it goes on being used even if Floor is pointed at
    /// another object.
    /// </summary>
    [Runtime] Renderer _floorRender;

    Material FloorMaterial
    {
        get
        {
            // Asks again as long as nothing was found, so Floor may be set after this component
            // has come to life.
            if (_floorRender == null && Floor != null)
                _floorRender = Floor.Get<Renderer>();
            return _floorRender == null ? null : _floorRender.SharedMaterial;
        }
    }

    /// <summary>White without a floor.</summary>
    public void GetFloorColors(out Color baseColor, out Color shadowColor)
    {
        var material = FloorMaterial;
        (baseColor, shadowColor) = material == null ? (Color.White, Color.White) : (material.GetColor(Main), material.GetColor(Shadow));
    }

    /// <summary>
    /// Does nothing without a floor material.
    /// </summary>
    public void RefreshFloor(TimeEffectComponent data)
    {
        if (FloorMaterial is not { } material)
            return;
        material.SetColor(Main, data.Floor.BaseColor);
        // The second colour gets the base colour too, so reading the main one back in
        // GetFloorColors is enough.
        material.SetColor(Second, data.Floor.BaseColor);
        material.SetColor(Shadow, data.Effect.ShadowColor);
    }
}
