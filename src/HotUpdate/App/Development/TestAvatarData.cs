/*
 * Holds ten outfits as JSON text. DemoUtility.CreateDemoAvatar takes one by the number of its
 * DemoAvatarType, reads it as Data_Dress and makes an avatar of it. The text is read only at that
 * moment, so a mistake in an entry shows when its type is asked for, not at the start.
 */
namespace HotUpdate.FrameWork;

/// <summary>Sample outfits.</summary>
public static class TestAvatarData
{
    /// <summary>
    /// The order is tied to DemoAvatarType: Type1 takes entry 0 and Type10 entry 9. A new outfit
    /// goes to the end together with a new type, as one put in between would shift those after it,
    /// and a type without an entry throws on the index. Each entry has the same three lists, the
    /// last two empty here.
    /// </summary>
    public static readonly string[] avatarDataArray =
    [
        """{"dressProperties": ["hair_buns", "top_heart_sweater", "bottom_pleated_skirt", "shoes_mary_janes", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_long_waves", "top_varsity_jacket", "bottom_jeans", "shoes_sneakers", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_tousled", "top_hoodie", "bottom_cargo_shorts", "shoes_sneakers", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_curls", "top_striped_tee", "bottom_joggers", "shoes_boots", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_ponytail", "top_puff_blouse", "bottom_tulle_skirt", "shoes_bunny_slippers", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_buns", "top_sailor", "bottom_pleated_skirt", "shoes_boots", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_long_waves", "hat_bucket", "suit_summer_dress", "shoes_mary_janes", "eyes_doe", "brows_fine"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_tousled", "glasses_round", "suit_dungarees", "shoes_sneakers", "eyes_bright", "brows_bold"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["hair_curls", "suit_bear_onesie", "shoes_bunny_slippers", "eyes_sleepy", "brows_straight"], "facials": [], "stickers": []}""",
        """{"dressProperties": ["22100520594301010000011", "top_cardigan", "bottom_jeans", "shoes_mary_janes", "22101811315701010000011", "22101811322701010000011"], "facials": [], "stickers": []}""",
    ];
}
