using System.Linq;

/// <summary>Lets a figure with all it wears and holds show only where a mask in the scene says so.</summary>
public static class SceneStencil
{
    const int Opaque = 2000;

    /// <param name="queue">When it is drawn: after its mask, with what is transparent behind the rest.</param>
    /// <param name="order">Figures of a higher order are drawn after all of a lower one.</param>
    public static void Set(SceneObject figure, int reference, CompareFunction compare, int queue, int order = 0)
    {
        foreach (var renderer in figure.GetAllInChildren<Renderer>(true))
        {
            renderer.SortingOrder = order;
            foreach (var material in renderer.Materials.Where(static m => m != null))
            {
                Write(material, reference, compare);
                material.RenderQueue = queue + (material.Has("_QueueOffset") ? material.GetInt("_QueueOffset") : material.Shader.RenderQueue - Opaque);
            }
        }
    }

    public static void Clear(SceneObject figure)
    {
        foreach (var renderer in figure.GetAllInChildren<Renderer>(true))
        {
            renderer.SortingOrder = 0;
            foreach (var material in renderer.Materials.Where(static m => m != null))
            {
                Write(material, 0, CompareFunction.Always);
                material.RenderQueue = material.Has("_QueueOffset") ? Opaque + material.GetInt("_QueueOffset") : -1;
            }
        }
    }

    static void Write(Material material, int reference, CompareFunction compare)
    {
        material.SetInt("_Stencil", reference);
        material.SetInt("_StencilCompare", (int)compare);
        material.SetInt("_ZTest", (int)CompareFunction.LessEqual);
    }
}
