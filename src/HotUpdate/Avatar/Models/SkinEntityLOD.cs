/// <summary>Shows its renderer while the group stands at its level.</summary>
public class SkinEntityLOD : Behaviour
{
    [Runtime] public int curLod;
    [Runtime] public Renderer renderer;
    [Runtime] public LODGroupEx lodGroup;

    public void Create(LODGroupEx group, int level, Renderer renderer) => (lodGroup, curLod, this.renderer) = (group, level, renderer);

    public Renderer GetRenderer() => renderer;

    void Update()
    {
        // The levels must be equal: with curLod 1 the renderer is on only while currentLevel is 1.
        // Without a group, levels or renderer nothing is switched.
        if (lodGroup != null && lodGroup.lods is { Length: > 0 } && renderer != null)
            renderer.Enabled = curLod == lodGroup.currentLevel;
    }
}
