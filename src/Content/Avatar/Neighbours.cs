/*
 * Supplies looks for townspeople: two fixed lists, and a generator for as many more as are asked
 * for. Others draws a skin tone, hair colour and hairstyle until the three together are new, then
 * adds eyes, brows and perhaps an extra at random. The clothes come in turn from the fixed list
 * for the same sex, so that outfits stay matched as they were put together there. Its random
 * numbers are seeded with the count, which makes the result repeatable.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Content.Avatar;

/// <summary>People of the town who are only met: with those of <see cref="Looks"/> there is a face for everybody.</summary>
static class Neighbours
{
    /// <summary>
    /// The order counts: Others deals these outfits out from the top, so moving, adding or removing
    /// an entry changes what generated people wear. An entry has either a suit or a top and a
    /// bottom, and always shoes, because Others takes nothing else from it and fills no gaps.
    /// </summary>
    public static readonly Look[] Women =
    [
        new(0xF9D5BD, 0x2C2328, null, "eyes_doe", "brows_soft", "hair_bob", "top_cardigan_butter", "bottom_pleated_skirt_check", "shoes_mary_janes_black"),
        new(0xF1C4A0, 0x4E342E, null, "eyes_bright", "brows_fine", "hair_ponytail", "top_star_tee_navy", "bottom_jeans_white", "shoes_sneakers_sky"),
        new(0xC98F66, 0x2C2328, null, "eyes_cat", "brows_bold", "hair_curls", "glasses_round", "top_hoodie_lilac", "bottom_joggers_ink", "shoes_sneakers"),
        new(0xFDE3D2, 0xE3BC78, 0x5C8FD6, "eyes_starry", "brows_soft", "hair_braids", "suit_dungarees_rose", "shoes_sneakers_sky"),
        new(0xE3AC82, 0x7E4E36, null, "eyes_sleepy", "brows_straight", "hair_bob", "hat_beret_cream", "top_striped_tee_coral", "bottom_wide_trousers", "shoes_boots"),
        new(0xA87049, 0x4E342E, null, "eyes_doe", "brows_soft", "hair_long_waves", "suit_summer_dress_coral", "shoes_mary_janes_rose"),
        new(0xF9D5BD, 0xD9654A, 0x6FA05A, "eyes_bright", "brows_fine", "hair_braids", "hat_bucket_denim", "top_sailor_rose", "bottom_jeans", "shoes_sneakers"),
        new(0xF1C4A0, 0x2C2328, null, "eyes_round", "brows_straight", "hair_long_waves", "glasses_square", "top_puffer_vest_sky", "bottom_jeans_dark", "shoes_boots_ink"),
        new(0x80502F, 0x2C2328, null, "eyes_starry", "brows_bold", "hair_buns", "top_heart_sweater_mint", "bottom_wide_trousers_lilac", "shoes_sneakers"),
        new(0xFDE3D2, 0xB79CE8, 0x8E6FC9, "eyes_doe", "brows_soft", "hair_ponytail", "top_puff_blouse_cream", "bottom_pleated_skirt_coral", "shoes_boots_red"),
        new(0xE3AC82, 0xB0703F, null, "eyes_cat", "brows_fine", "hair_curls", "suit_summer_dress_sky", "shoes_mary_janes"),
        new(0xF9D5BD, 0x8FCFB8, 0x4F9E98, "eyes_round", "brows_soft", "hair_bob", "top_hoodie_stone", "bottom_tulle_skirt", "shoes_sneakers_ink"),
        new(0xC98F66, 0x7E4E36, null, "eyes_bright", "brows_soft", "hair_ponytail", "hat_beanie_rose", "top_cardigan_rose", "bottom_joggers", "shoes_sneakers_sky"),
        new(0x5C3A28, 0x2C2328, null, "eyes_doe", "brows_bold", "hair_braids", "top_varsity_jacket_green", "bottom_jeans_white", "shoes_sneakers"),
        new(0xF1C4A0, 0xE3BC78, null, "eyes_sleepy", "brows_fine", "hair_long_waves", "hat_beanie_blue", "top_star_tee_sun", "bottom_cargo_shorts_sand", "shoes_sneakers"),
        new(0xF9D5BD, 0x4E342E, null, "eyes_cat", "brows_straight", "hair_bob", "glasses_round", "suit_bear_onesie_pink", "shoes_bunny_slippers"),
    ];

    /// <summary>
    /// Dealt out by Others in the same way, in turns of 14 where Women has 16.
    /// </summary>
    public static readonly Look[] Men =
    [
        new(0xF1C4A0, 0x2C2328, null, "eyes_bright", "brows_bold", "hair_curls", "top_striped_tee_night", "bottom_jeans", "shoes_sneakers"),
        new(0xE3AC82, 0x4E342E, null, "eyes_round", "brows_straight", "hair_tousled", "top_varsity_jacket_green", "bottom_wide_trousers_cocoa", "shoes_sneakers_ink"),
        new(0xFDE3D2, 0xE3BC78, 0x5C8FD6, "eyes_bright", "brows_soft", "hair_curls", "hat_bucket_sun", "top_hoodie_sky", "bottom_cargo_shorts_sand", "shoes_sneakers_sky"),
        new(0xC98F66, 0x2C2328, null, "eyes_sleepy", "brows_bold", "hair_tousled", "glasses_square", "top_cardigan", "bottom_joggers_ink", "shoes_sneakers"),
        new(0xF9D5BD, 0x7E4E36, null, "eyes_round", "brows_bold", "hair_curls", "glasses_round", "top_puffer_vest_olive", "bottom_jeans_dark", "shoes_boots"),
        new(0xA87049, 0x2C2328, null, "eyes_bright", "brows_straight", "hair_curls", "hat_beanie_blue", "suit_dungarees_moss", "shoes_boots_ink"),
        new(0xF1C4A0, 0xB0703F, 0x6FA05A, "eyes_sleepy", "brows_soft", "hair_tousled", "top_star_tee_navy", "bottom_cargo_shorts_grey", "shoes_sneakers_ink"),
        new(0x80502F, 0x4E342E, null, "eyes_round", "brows_bold", "hair_tousled", "hat_beret_ink", "top_striped_tee_coral", "bottom_wide_trousers", "shoes_sneakers"),
        new(0xFDE3D2, 0x8FB8E6, 0x8B8A94, "eyes_bright", "brows_straight", "hair_tousled", "top_hoodie_stone", "bottom_joggers_mint", "shoes_sneakers_sky"),
        new(0xE3AC82, 0x7E4E36, null, "eyes_bright", "brows_soft", "hair_tousled", "hat_bucket_denim", "top_star_tee_sun", "bottom_jeans_white", "shoes_sneakers"),
        new(0xF9D5BD, 0xD9654A, 0x6FA05A, "eyes_round", "brows_bold", "hair_tousled", "top_puffer_vest_sky", "bottom_jeans", "shoes_boots_red"),
        new(0x5C3A28, 0x2C2328, null, "eyes_bright", "brows_bold", "hair_tousled", "glasses_round", "top_hoodie_lilac", "bottom_cargo_shorts", "shoes_sneakers"),
        new(0xF1C4A0, 0x2C2328, null, "eyes_sleepy", "brows_straight", "hair_tousled", "hat_beanie_rose", "top_varsity_jacket", "bottom_joggers", "shoes_boots_ink"),
        new(0xC98F66, 0xE3BC78, null, "eyes_bright", "brows_bold", "hair_curls", "top_heart_sweater_ink", "bottom_jeans_white", "shoes_sneakers_ink"),
    ];

    /// <summary>
    /// What Others draws from. Repeated entries act as weights: four of the ten extras are empty,
    /// so four people in ten get none, two in ten get glasses and four in ten a hat. Changing the
    /// length or order of an array can change the people that a given count yields.
    /// </summary>
    static readonly string[] women = ["hair_bob", "hair_ponytail", "hair_curls", "hair_braids", "hair_long_waves", "hair_buns", "hair_twin_tails"], men = ["hair_tousled", "hair_curls"],
        herEyes = ["eyes_doe", "eyes_bright", "eyes_cat", "eyes_starry", "eyes_sleepy", "eyes_round"], hisEyes = ["eyes_bright", "eyes_round", "eyes_sleepy"],
        brows = ["brows_soft", "brows_fine", "brows_straight", "brows_bold"],
        extras = ["", "", "", "", "glasses_round", "glasses_square", "hat_beret_cream", "hat_beanie_blue", "hat_bucket_sun", "hat_beanie_rose"];

    /// <summary>The clothes of those above on heads that nobody else has.</summary>
    public static IEnumerable<Look> Others(bool areMen, int count)
    {
        // The seed is the count, so asking again for the same number gives the same people. Asking
        // for 21 instead of 20 starts another sequence and may change them all, not just add one.
        var random = new Random(count);
        // Skin, hair colour and hairstyle already given out. Eyes, brows, extras and clothes do
        // not count towards being different.
        var heads = new HashSet<(int, int, string)>();
        var (clothes, hair, eyes) = areMen ? (Men, men, hisEyes) : (Women, women, herEyes);
        // Runs until enough different heads are found, so count must not exceed the number of
        // possible combinations; zero or less yields nobody. One hair colour in five is drawn from
        // the whole list, the others from its first five entries, which must therefore exist.
        for (var i = 0; heads.Count < count;)
        {
            // Most have a colour that hair comes in.
            var (skin, colour, style) = (Any(Faces.SkinTones), Faces.HairColours[random.Next(random.Next(5) == 0 ? Faces.HairColours.Length : 5)], Any(hair));
            // A head seen before is drawn afresh; i stays as it is, so no outfit is skipped.
            if (!heads.Add((skin, colour, style))) continue;
            var extra = Any(extras);
            // The 17th woman wears the clothes of the first again. Only top, bottom, suit and
            // shoes are taken over: the hat, glasses, hair and face of the fixed look stay behind,
            // so they cannot clash with those drawn here. The iris is null, so no eye colour is
            // set.
            yield return new Look(skin, colour, null,
                [Any(eyes), Any(brows), style, .. extra == "" ? [] : new[] { extra }, .. clothes[i++ % clothes.Length].Wears.Where(piece => piece.Split('_')[0] is "top" or "bottom" or "suit" or "shoes")]);
        }

        // Each entry is equally likely; an empty array would throw.
        T Any<T>(T[] all) => all[random.Next(all.Length)];
    }
}
