static class Painting
{
    /// <summary>On materials of its own.</summary>
    public static void Paint(this Renderer renderer, Color color)
    {
        foreach (var material in renderer.Materials)
            material.SetColor("_BaseColor", color);
    }

    /// <summary>Also what is hidden just now.</summary>
    public static void PaintAll(this SceneObject model, Color color)
    {
        foreach (var renderer in model.GetAllInChildren<MeshRenderer>(true))
            renderer.Paint(color);
    }
}
