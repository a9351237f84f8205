/*
 * Describes dressed avatars as skin, hair and iris colours plus a list of piece names, and keeps a
 * table of ready looks by name. A piece's kind is the text before its first underscore, and With
 * relies on it to decide what a new piece displaces. Colour hands the look's colours to a preview
 * stage, while the pieces themselves are not touched there.
 */
using System.Collections.Generic;
using System.Linq;
using Content.Modelling.Preview;

namespace Content.Avatar;

/// <summary>A dressed avatar: what it wears and its colours.</summary>
public sealed record Look(int Skin, int Hair, int? Iris, params string[] Wears)
{
    /// <summary>Wears these in place of what is worn there.</summary>
    public Look With(params string[] pieces)
    {
        // Kinds of the new pieces; what is worn of the same kind goes.
        string[] kinds = [.. pieces.Select(KindOf)];
        // A suit and a top or bottom exclude each other: putting suit_dungarees on "mia" removes
        // her sweater and skirt but keeps hair and shoes. Putting a top on "may" removes her
        // dress, and no bottom is added for her.
        bool Stays(string worn) => KindOf(worn) is var kind && !kinds.Contains(kind)
            && !(kind is "top" or "bottom" && kinds.Contains("suit")) && !(kind == "suit" && kinds.Any(k => k is "top" or "bottom"));
        // New eyes bring their own iris, so the old override is cleared. The new pieces go last,
        // after those that stay.
        return this with { Iris = kinds.Contains("eyes") ? null : Iris, Wears = [.. Wears.Where(Stays), .. pieces] };
    }

    /// <summary>
    /// "hair_long_waves" gives "hair". A name without an underscore throws, since IndexOf then
    /// returns -1.
    /// </summary>
    static string KindOf(string piece) => piece[..piece.IndexOf('_')];

    public void Colour(Stage stage)
    {
        // A factor relative to HeadTexture.Skin and not a colour: a look with that same skin gets
        // ones.
        stage.SkinTone = Modelling.Colour.Of(Skin) / Modelling.Colour.Of(HeadTexture.Skin);
        stage.HairTone = Modelling.Colour.Of(Hair);
        stage.BrowTone = Modelling.Colour.Of(Modelling.Colour.Mix(Hair, 0x4A2E2A, .45f));
        // W is 1 only when an iris colour is set; without one all four components are zero, which
        // tells the two cases apart.
        stage.EyeTone = Iris is int iris ? Modelling.Colour.Of(iris) with { W = 1 } : default;
    }
}

public static class Looks
{
    public static readonly IReadOnlyDictionary<string, Look> All = new Dictionary<string, Look>
    {
        ["bare"] = new(0xF9D5BD, 0x7B4A35, null, "eyes_round", "brows_soft", "QV_cloth_upper_005_low_rig", "QV_cloth_pants_045_low_rig"),
        ["mia"] = new(0xF9D5BD, 0xF3A8BC, 0x5C8FD6, "eyes_round", "brows_soft", "hair_buns", "top_heart_sweater", "bottom_pleated_skirt", "shoes_mary_janes"),
        ["ana"] = new(0xFBDCC6, 0x8A5237, 0x5E9A72, "eyes_round", "brows_soft", "hair_long_waves", "top_varsity_jacket", "bottom_jeans", "shoes_sneakers"),
        ["kim"] = new(0xEDBE97, 0x3B2C33, null, "eyes_round", "brows_soft", "hair_tousled", "top_hoodie", "bottom_cargo_shorts", "shoes_sneakers"),
        ["leo"] = new(0xA66B47, 0x3A2A2C, null, "eyes_round", "brows_soft", "hair_curls", "top_striped_tee", "bottom_joggers", "shoes_boots"),
        ["ivy"] = new(0xF4C9A8, 0xC98F4E, 0x7FA35A, "eyes_round", "brows_soft", "hair_ponytail", "top_puff_blouse", "bottom_tulle_skirt", "shoes_bunny_slippers"),
        ["sue"] = new(0xC98A60, 0x5B3A31, null, "eyes_round", "brows_soft", "hair_buns", "top_sailor", "bottom_pleated_skirt", "shoes_boots"),
        ["max"] = new(0x7C4A33, 0x2B2226, null, "eyes_round", "brows_soft", "hair_tousled", "top_puffer_vest", "bottom_wide_trousers", "shoes_sneakers"),
        ["may"] = new(0xF1C4A0, 0x7E4E36, null, "eyes_doe", "brows_fine", "hair_long_waves", "hat_bucket", "suit_summer_dress", "shoes_mary_janes"),
        ["sam"] = new(0xC98F66, 0x4E342E, null, "eyes_bright", "brows_bold", "hair_tousled", "glasses_round", "suit_dungarees", "shoes_sneakers"),
        ["ben"] = new(0xFDE3D2, 0xD9654A, null, "eyes_sleepy", "brows_straight", "hair_curls", "suit_bear_onesie", "shoes_bunny_slippers"),
        ["zoe"] = new(0x80502F, 0x2C2328, null, "eyes_cat", "brows_fine", "hair_braids", "hat_beret", "glasses_heart", "top_heart_sweater", "bottom_tulle_skirt", "shoes_boots"),
        ["kai"] = new(0xE3AC82, 0x2C2328, null, "eyes_bright", "brows_bold", "hair_tousled", "hat_beanie", "glasses_square", "top_hoodie", "bottom_joggers", "shoes_sneakers"),
        ["joy"] = new(0xF9D5BD, 0xB79CE8, null, "eyes_starry", "brows_soft", "hair_bob", "hat_cat_ears", "glasses_cat_eye", "top_sailor", "bottom_pleated_skirt", "shoes_mary_janes"),
        ["noa"] = new(0xF9D5BD, 0xE8C27A, 0x6C9BD0, "eyes_round", "brows_soft", "hair_bob", "top_cardigan", "bottom_jeans", "shoes_mary_janes"),
        ["sky"] = new(0xFBDCC6, 0x8FB8E6, 0x8E6FC9, "eyes_round", "brows_soft", "hair_braids", "top_star_tee", "bottom_cargo_shorts", "shoes_bunny_slippers"),
    };
}
