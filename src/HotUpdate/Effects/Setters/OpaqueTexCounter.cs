/// <summary>What looks through itself at the picture behind it. There is a copy of that for as long as one such thing is in sight.</summary>
public class OpaqueTexCounter : Behaviour
{
    [Runtime] Renderer seen;
    [Runtime] bool curVisibleState;

    void Awake() => seen = Get<Renderer>();

    void LateUpdate() => Count(seen != null && seen.IsVisible);

    void OnDisable() => Count(false);

    void Count(bool isVisible)
    {
        if (isVisible == curVisibleState)
            return;
        curVisibleState = isVisible;
        RendererGlobalControllerFeature.requireOpaqueTextureObjCounter += isVisible ? 1 : -1;
    }
}
