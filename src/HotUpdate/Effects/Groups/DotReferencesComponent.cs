/// <summary>On the lighting root of a scene: what its effect groups drive.</summary>
public class DotReferencesComponent : Behaviour
{
    public LightComponent Lights = new();
    public SceneObject Floor;

    Material FloorMaterial => Floor != null && Floor.Get<Renderer>() is { } renderer ? renderer.SharedMaterial : null;

    public void RefreshFloor(TimeEffectComponent data)
    {
        if (FloorMaterial is not { } material)
            return;
        material.SetColor("_MainColor", data.Floor.BaseColor);
        material.SetColor("_SecondColor", data.Floor.BaseColor);
        material.SetColor("_ShadowColor", data.Effect.ShadowColor);
    }
}
