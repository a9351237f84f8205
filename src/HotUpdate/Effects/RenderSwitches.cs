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

    static readonly BlitScreen behind = new();
    static int opaqueUsers;

    static RendererGlobalControllerFeature() => TestReset.Register(static () => (enableDynamicBlur, requireOpaqueTextureObjCounter) = (false, 0));

    /// <summary>How many things in sight show what is behind them.</summary>
    public static int requireOpaqueTextureObjCounter
    {
        get => opaqueUsers;
        set
        {
            if (value > 0 && opaqueUsers == 0)
                RenderPass.Add(behind);
            else if (value == 0 && opaqueUsers > 0)
                RenderPass.Remove(behind);
            opaqueUsers = value;
        }
    }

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

/// <summary>Everything opaque, for what is drawn over it.</summary>
sealed class BlitScreen() : ScreenCopy("_FullScreenTex")
{
    public override PassPoint Point => PassPoint.AfterOpaque;
}

sealed class TabScreenBlur() : ScreenCopy("_TabScreenBlurTex", downsample: 4, blurs: 3);
