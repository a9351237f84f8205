/// <summary>Puts its renderer on a layer that passes choose by name, as long as it is enabled.</summary>
public class RenderTag : Behaviour
{
    public string tagName = "ClothingFrozen";

    public static int GetRenderingLayerMaskByTagName(string name) => name switch
    {
        "ClothingFrozen" => unchecked((int)0x80000000),
        "ClothingGlitch" => 0x40000000,
        _ => 1,
    };

    public void Refresh()
    {
        if (Get<Renderer>() is { } renderer && !string.IsNullOrEmpty(tagName))
            renderer.RenderingLayers = GetRenderingLayerMaskByTagName(tagName) | 1;
    }

    void OnEnable() => Refresh();

    void OnDisable()
    {
        if (Get<Renderer>() is { } renderer)
            renderer.RenderingLayers = 1;
    }
}
