/// <summary>What an avatar is made of before it wears anything.</summary>
public static class DressupModel
{
    /// <summary>
    /// Constants are copied into an assembly when it is compiled, so after a change of one of
    /// these, the assemblies that use it must be compiled again.
    /// </summary>
    public const string cDefaultBody = "QV_avatar_body_rig";
    public const string cDefaultHead = "QV_avatar_head_rig";
    public const string cDefaultEye = "22101811315701010000011";
    public const string cDefaultEyebrow = "22101811322701010000011";
    public const string cDefaultTooth = "22100620283301010000011";
    public const string cDefaultUpper = "Default_QV_cloth_upper_005_low_rig";
    public const string cDefaultPants = "Default_QV_cloth_pants_045_low_rig";
    public const string cDefaultUpperPants = "Default_jumpsuit_099";
    public const string cDefaultHair = "22100520594301010000011";
    public const string cDefaultHeadBs408 = "22101818484201010000011";
    public const string cDefaultHeadSkinTone = "Assets/Share/ExportBundle/ab_setting/ResDesc/QV_avatar_head_rig_skintone.asset";
    /// <summary>
    /// cDefaultUpper, cDefaultPants and cDefaultUpperPants begin with this, so they have to change
    /// together.
    /// </summary>
    public const string cDefaultPrefix = "Default_";
}

public class AssetRefBase
{
    public enum AssetLevel { Level1, Level2, Level3, Level4, Level5, Level6 }

    /// <summary>
    /// Level1 is 0 and so the value while nothing has been set.
    /// </summary>
    public AssetLevel resLevel;
}
