/// <summary>Names in the rooms' content containers.</summary>
public static class ContainerConstants
{
    public const string GameObjectTag = "DisplayBoard";
    public const string TextBoardColorKey = "contentBgColor";
    public const string MusicVfxTransformName = "Vfx_MusicContainers";
    public const string ContainerMatNameKey = "Picture";
}

public static class ServerEnvironmentConstant
{
    public const string TestEnv = "qa";
    public const string TestEnv1 = "test";
    public const string DevEnv = "dev";
    public const string PreEnv = "pre";
    public const string Prodpkg0 = "prodpkg0";
    public const string ProdEnv = "prod";
}
