/// <summary>Effects of all cameras, on or off.</summary>
public static class CameraCustomData
{
    static bool bloom = true, customBloom = true;

    public static bool enableShadows = true;

    public static bool enablePostProcessing { get => PostEffects.Enabled; set => PostEffects.Enabled = value; }

    public static bool enableTonemapping { get => PostEffects.Tone; set => PostEffects.Tone = value; }

    /// <summary>Bloom needs both.</summary>
    public static bool enableBloom
    {
        get => bloom;
        set => PostEffects.Bloom = (bloom = value) && customBloom;
    }

    public static bool enableCustomBloom
    {
        get => customBloom;
        set => PostEffects.Bloom = (customBloom = value) && bloom;
    }
}

/// <summary>What features share to steer drawing without calling each other.</summary>
public static class RendererGlobalControllerFeature
{
    static readonly TabScreenBlur tabBlur = new();
    static bool dynamicBlur;

    static RendererGlobalControllerFeature() => TestReset.Register(static () => enableDynamicBlur = false);

    public static int requireOpaqueTextureObjCounter;
    public static bool enableFurEffect = true;
    public static int furLayerCount = 20, maxFurLayerCount = 20;

    /// <summary>A blurred copy of the screen for whoever wants to look like frosted glass.</summary>
    public static bool enableDynamicBlur
    {
        get => dynamicBlur;
        set
        {
            if (dynamicBlur == value)
                return;
            dynamicBlur = value;
            if (value)
                RenderPass.Add(tabBlur);
            else
                RenderPass.Remove(tabBlur);
        }
    }
}

sealed class TabScreenBlur() : ScreenCopy("_TabScreenBlurTex", downsample: 4, blurs: 3);
