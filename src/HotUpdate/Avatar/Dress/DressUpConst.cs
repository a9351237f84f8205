/*
 * Holds the fixed names and small lookups that dressing relies on: asset ids of the default body,
 * head and clothes, shape names of the head, kinds of part, and a running number for avatars. The
 * slots of the default hair, eyes, brows and clothes come from the asset catalogue, so they are
 * looked up together on first use and then kept. The counter and the kept slots outlive a single
 * avatar, and their static constructors register a reset for both.
 */
using AssetCfg;

public enum E_DressupPartType { None, Body, Head, Facial, DressUp, TimeLine }

/// <summary>The order in which avatars load: the first made goes first.</summary>
public static class AvatarIdGenerator
{
    static uint priority_id;

    static AvatarIdGenerator() => TestReset.Register(Reset);

    /// <summary>
    /// Adds before it returns: the first id is 1, the next 2, and after Reset it starts at 1 again.
    /// </summary>
    public static uint GenId() => ++priority_id;

    public static void Reset() => priority_id = 0;
}

public static class DressUpConst
{
    public const string
        cDefaultPrefix = "Default_",
        cDefaultBody = "QV_avatar_body_rig_new",
        cDefaultHead = "QV_avatar_head_rig_new",
        cDefaultUpper = "QV_cloth_upper_005_low_rig",
        cDefaultPants = "QV_cloth_pants_045_low_rig",
        cDefaultHair = "22100520594301010000011",
        cDefaultEye = "22101811315701010000011",
        cDefaultEyebrow = "22101811322701010000011";

    /// <summary>Where the head hangs.</summary>
    public const string HeadName = "Head_M_point";

    // Shapes of the head.
    public const string
        HEAD_BS_LOD0 = "QV_mod_BS.QV",
        HEAD_BS_MARKPOINT = "markpoints_mod_BS.markpoints",
        HEAD_BS_HAT = "QV_mod_BS.QV_mod_hat",
        HEAD_BS_BIGHAT = "QV_mod_BS.QV_mod_big_hat",
        HEAD_BS_BIG = "QV_mod_BS.QV_mod_big",
        MOUSE_BIG = "QV_mod_BS.QV_mouse_big",
        MOUSE_ZHANG = "QV_mod_BS.QV_mouse_zhang",
        MOUSE_GRIN01 = "QV_mod_BS.QV_mouse_grin01",
        MOUSE_GRIN02 = "QV_mod_BS.QV_mouse_grin02",
        MOUSE_HARELIP = "QV_mod_BS.QV_mouse_harelip",
        MOUSE_CAT = "QV_mod_BS.QV_mouse_cat",
        MOUSE_POUT = "QV_mod_BS.QV_mouse_pout",
        EXPRESSION_SMILE = "QV_mod_BS.QV_expression_smile",
        EARSOFF = "QV_mod_BS.QV_ears_off",
        MOUSE_DOWN = "QV_mod_BS.QV_mod_mousedown";

    sealed record Slots(SlotBites Hair, SlotBites Eye, SlotBites EyeBrow, SlotBites Upper, SlotBites Pants);

    static Slots slots;

    static DressUpConst() => TestReset.Register(static () => slots = null);

    /// <summary>
    /// Filled as a whole when one of the five properties is first read. An id that the catalogue
    /// lacks at that moment stays at Full until the record is reset.
    /// </summary>
    static Slots Known => slots ??= new(GetSlots(cDefaultHair), GetSlots(cDefaultEye), GetSlots(cDefaultEyebrow), GetSlots(cDefaultUpper), GetSlots(cDefaultPants));

    public static SlotBites cHairSlot => Known.Hair;
    public static SlotBites cEyeSlot => Known.Eye;
    public static SlotBites cEyeBrowSlot => Known.EyeBrow;
    public static SlotBites cUpperSlot => Known.Upper;
    public static SlotBites cPantsSlot => Known.Pants;

    /// <summary>All slots for an asset that the catalogue doesn't know.</summary>
    public static SlotBites GetSlots(string assetId) =>
        AssetConfig.GetByAssetId(assetId.Replace(cDefaultPrefix, "")) is SlotsConfItem row ? SlotBites.FromString(row.Slots) : SlotBites.Full;

    /// <summary>Placeholder clothes: neither saved nor listed.</summary>
    public static bool CheckIsDefault(string assetId) => assetId is cDefaultPants or cDefaultUpper;
}
