/// <summary>Properties of the avatars' materials.</summary>
public static class AvatarShaderConstants
{
    /// <summary>
    /// Constants are copied into the assemblies that use them, so after a change those have to be
    /// rebuilt too.
    /// </summary>
    public const float DefaultHeadCurveFactor = 1.8f, DefaultBodyCurveFactor = 1.8f;

    /// <summary>
    /// Each text has to match the shader's property letter for letter, underscores and case
    /// included; the compiler can't notice a misspelt one.
    /// </summary>
    public const string
        AddColorOff = "_AddColorOff", AddColor = "_AddColor", BaseColor = "_BaseColor",
        Hue = "_Hue", Saturation = "_Saturation", Value = "_Value",
        BaseMap = "_BaseMap", Albedo = "_Albedo", CurveFactor = "_CurveFactor", CurveTex = "_CurveTex",
        HairRampOn = "_HairRampOn", HairRampColor = "_HairRampColor", HairNormalOn = "_HairNormalOn", HairKivoroStyleOn = "_HairKivoroStyleOn",
        ReceiveShadows = "_ReceiveShadows", Skin_Clip = "_Skin_Clip",
        ClipThreshold01 = "_ClipThreshold01", ClipThreshold02 = "_ClipThreshold02", ClipThreshold03 = "_ClipThreshold03", ClipThreshold04 = "_ClipThreshold04",
        ClipThreshold05 = "_ClipThreshold05", ClipThreshold06 = "_ClipThreshold06", ClipThreshold07 = "_ClipThreshold07";
}
