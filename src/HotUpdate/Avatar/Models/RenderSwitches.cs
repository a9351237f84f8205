/// <summary>Effects of all cameras, on or off.</summary>
public static class CameraCustomData
{
    public static bool enablePostProcessing = true, enableBloom = true, enableTonemapping = true, enableCustomBloom = true, enableShadows = true;
}

/// <summary>What features share to steer drawing without calling each other.</summary>
public static class RendererGlobalControllerFeature
{
    public static int requireOpaqueTextureObjCounter;
    public static bool enableFurEffect = true;
    public static bool enableDynamicBlur;
    public static int furLayerCount = 20, maxFurLayerCount = 20;
}
