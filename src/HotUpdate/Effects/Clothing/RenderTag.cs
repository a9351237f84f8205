/// <summary>Puts its renderer on a layer that passes choose by name, as long as it is enabled.</summary>
public class RenderTag : Behaviour
{
    public const string Frozen = "ClothingFrozen", Glitch = "ClothingGlitch";

    public string tagName = Frozen;

    /// <summary>
    /// Each effect has a high bit of its own; the top one doesn't fit a positive int, hence
    /// unchecked. Other names give the plain layer.
    /// </summary>
    public static int GetRenderingLayerMaskByTagName(string name) => name switch
    {
        Frozen => unchecked((int)0x80000000),
        Glitch => 0x40000000,
        _ => 1,
    };

    public void Refresh()
    {
        if (Get<Renderer>() is not { } renderer || string.IsNullOrEmpty(tagName))
            return;
        Get<FurSwitcher>().Alive()?.Switch(false);
        // The plain bit stays set beside the effect's, so the renderer isn't taken off its
        // ordinary layer.
        renderer.RenderingLayers = GetRenderingLayerMaskByTagName(tagName) | 1;
    }

    void OnEnable() => Refresh();

    void OnDisable() => Clear();

    /// <summary>
    /// Undoes Refresh: fur may grow again and only the plain layer remains.
    /// </summary>
    public void Clear()
    {
        if (Get<Renderer>() is not { } renderer)
            return;
        Get<FurSwitcher>().Alive()?.Switch(true);
        renderer.RenderingLayers = 1;
    }
}
