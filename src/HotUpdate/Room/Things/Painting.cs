static class Painting
{
    /// <summary>On materials of its own.</summary>
    public static void Paint(this Renderer renderer, Color color)
    {
        foreach (var material in renderer.Materials)
            material.SetColor("_BaseColor", color);
    }

    public static void PaintAll(this SceneObject model, Color color)
    {
        foreach (var renderer in model.GetAllInChildren<MeshRenderer>())
            renderer.Paint(color);
    }
}
