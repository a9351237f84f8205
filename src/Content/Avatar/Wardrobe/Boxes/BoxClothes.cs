/*
 * Holds the table of box series, their prizes and the dyed garments in each prize, and an index of
 * those garments by name. A row pairs a garment type with colours through Of, which makes no
 * garment yet. When the class is first used, Pieces flattens the table from series to prizes to
 * dyes, keeps each dye beside its prize, and asks NameOf for the key. That is when the garment
 * types are first instantiated, so a bad row shows up as a failure of the whole class.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Content.Avatar.Wardrobe;

/// <summary>All that surprise boxes hold. A new prize is a line here, and its name with a line about it in content/texts/boxes.txt.</summary>
public static class BoxClothes
{
    /// <summary>
    /// The numbers grow with rarity, so they can be compared for order but are not odds, where the
    /// scarcest would be smallest.
    /// </summary>
    const int Common = 100, Fine = 200, Rare = 300, Rarest = 400;

    /// <summary>
    /// Must stay above Pieces: static fields are set in the order they are written, and Pieces
    /// would otherwise read null. The first three series hold four Common, two Fine, one Rare and
    /// one Rarest prize; the last has no Common one. Give as many colours as the garment's own
    /// constructor does, in the same order: FairyDress takes four, as its code reads up to
    /// Colours[3], and Tiara takes two.
    /// </summary>
    public static readonly BoxSeries[] All =
    [
        new(1, 1, "sweets", 0xF2879B,
            new("macaron", Common, "mia", Of<PuffBlouse>(0xBFE3C8, 0xFFF6EC, 0xF08CA0), Of<PleatedSkirt>(0xF7B9C6, 0xFFF6EC), Of<MaryJanes>(0x8CCBB0, 0xFFFDF8)),
            new("waffle", Common, "kim", Of<Hoodie>(Print.Stripes(0xD99E5C, .05f, .3f), 0xF0C283, 0xFFF4DC), Of<CargoShorts>(0x8B5A3C, 0x744830, 0xF0C283), Of<Sneakers>(0xFFF4DC, 0xB5713F, 0xF0C283)),
            new("bubblegum", Common, "sky", Of<StarTee>(Print.Dots(0xFFFFFF), 0xF79CC0, 0x7CCDE8), Of<Joggers>(0x7CCDE8, 0xF79CC0), Of<Sneakers>(0xFFFFFF, 0xF79CC0, 0x7CCDE8)),
            new("licorice", Common, "max", Of<VarsityJacket>(0x3A3038, 0xF6F0EC, 0xE8566C), Of<Jeans>(0x3A3038, 0x6A5A66, 0xE8566C), Of<Boots>(0x2E262C, 0xE8566C)),
            new("cupcake", Fine, "ivy", Of<PuffBlouse>(Print.Dots(0xF08CA0, .012f, .06f), 0xFFF3E4, 0xFFFFFF, 0xD65A6A), Of<TulleSkirt>(0xF5A8BC, 0xFFE3EA, 0xD65A6A), Of<Beret>(0xD65A6A, 0xB8424F), Of<MaryJanes>(0xD65A6A, 0xFFF3E4)),
            new("honeycomb", Fine, "sam", Of<Dungarees>(0xF2B23E, 0xFFF1CC, 0x8A5A2C, 0xFFF1CC), Of<Beanie>(0x6B4426, 0xF2B23E), Of<Boots>(0x8A5A2C, 0xFFF1CC)),
            new("gingerbread", Rare, "leo", Of<ToyCoat>(0xB8693C, 0xFFF6EA, 0xD94F57, 0x6F3F28), Of<Boots>(0x6F3F28, 0xFFF6EA)),
            new("sugarfairy", Rarest, "mia", Of<FairyDress>(0xFBC4D6, 0xFFF3F8, 0xF27FA6, 0xE6DAFA), Of<Tiara>(0xF6D98A, 0xF27FA6), Of<PartyHeels>(0xF9B4CB, 0xF6D98A, 0xFFF6EC))),
        new(2, 1, "forest", 0x58AE8C,
            new("fox", Common, "ben", Of<Hoodie>(Print.Dipped(0xFFF4E6, 1.25f), 0xE8824A, 0xFFF4E6), Of<Joggers>(0x5A3A30, 0xE8824A), Of<Sneakers>(0xFFF4E6, 0xE8824A, 0x5A3A30)),
            new("mushroom", Common, "sue", Of<HeartSweater>(Print.Dots(0xFFF9F0, .02f, .085f), 0xD5544E, 0xFFF9F0), Of<PleatedSkirt>(0xF1DFC6, 0xD5544E), Of<Boots>(0xA0764E, 0xFFF9F0)),
            new("moss", Common, "kai", Of<Cardigan>(0x7F9B5A, 0xF3EBD2, 0x5B4430), Of<WideTrousers>(0xB89B74, 0x5B4430), Of<Boots>(0x5B4430, 0xF3EBD2)),
            new("hedgehog", Common, "leo", Of<PufferVest>(0x8C6A4E, 0xF0DDC2, 0xF6D98A), Of<CargoShorts>(0x5E4A3C, 0x4C3B30, 0xF0DDC2), Of<Sneakers>(0xF0DDC2, 0x8C6A4E, 0xF6D98A)),
            new("robin", Fine, "noa", Of<SailorTop>(0xF7EBDD, 0x6F8BA8, 0xE8683F), Of<TulleSkirt>(0x8FA9C2, 0xDCE6EE, 0xE8683F), Of<Beret>(0x6F8BA8, 0x567089), Of<MaryJanes>(0x7A4B36, 0xF7EBDD)),
            new("frog", Fine, "kim", Of<BearOnesie>(0x8CC46A, 0xF4F6CE, 0x3E5A34, 0x8CC46A), Of<BunnySlippers>(0x8CC46A, 0xF4F6CE)),
            new("hare", Rare, "ana", Of<ToyCoat>(0x9CB6A0, 0xFFF8EC, 0xD9A65A, 0x6E5B4A), Of<BunnyEars>(0xE9DCCB, 0xF6B8B4), Of<Boots>(0x8A6A4E, 0xFFF8EC)),
            new("deerqueen", Rarest, "may", Of<FairyDress>(0x8CC7A4, 0xF4F3DC, 0xD9A65A, 0xD8F0DC), Of<Antlers>(0xB98A5E, 0xF4A8A8), Of<PartyHeels>(0xC79A6B, 0xF6D98A, 0xF4F3DC))),
        new(3, 2, "night", 0x3B4290,
            new("pyjamas", Common, "noa", Of<Cardigan>(Print.Stripes(0xFFFFFF, .05f, .28f), 0x9DB4E8, 0xFFFFFF, 0x5B6BB0), Of<WideTrousers>(0x9DB4E8, 0x5B6BB0), Of<BunnySlippers>(0xF4F1FF, 0x9DB4E8)),
            new("comet", Common, "kai", Of<StarTee>(Print.Dipped(0x7F86D9, 1.28f), 0x3D4479, 0xFFE08A), Of<Jeans>(0x3D4479, 0x7F86D9, 0xFFE08A), Of<Sneakers>(0xFFE08A, 0x3D4479, 0xFFFFFF)),
            new("firefly", Common, "sky", Of<Hoodie>(Print.Dots(0xFFE873, .012f, .07f), 0x4A5A72, 0xFFE873), Of<CargoShorts>(0x333F55, 0x28324A, 0xFFE873), Of<Boots>(0x333F55, 0xFFE873)),
            new("cloudnap", Common, "joy", Of<HeartSweater>(0xEEF1FB, 0xA9B7EA), Of<PleatedSkirt>(0xA9B7EA, 0xFFFFFF), Of<Beanie>(0xFFFFFF, 0xA9B7EA), Of<MaryJanes>(0x7F86D9, 0xFFFFFF)),
            new("aurora", Fine, "ivy", Of<SummerDress>(Print.Dipped(0x9A86E0, 1.40f), 0x66C9B8, 0xE9FFF6, 0x9A86E0), Of<CatEars>(0x5E55A8, 0x8FE8CE), Of<MaryJanes>(0x5E55A8, 0xE9FFF6)),
            new("lantern", Fine, "max", Of<VarsityJacket>(0x5B3F7E, 0xFFB95E, 0xFFE3A6), Of<Joggers>(0x3B2C58, 0xFFB95E), Of<BucketHat>(0x5B3F7E, 0xFFB95E, 0xFFE3A6), Of<Sneakers>(0xFFE3A6, 0x5B3F7E, 0xFFB95E)),
            new("wizard", Rare, "sam", Of<ToyCoat>(0x4B4C97, 0xFFE9A8, 0xFFD45E, 0x2F2F66), Of<WizardHat>(0x4B4C97, 0xFFD45E), Of<Boots>(0x2F2F66, 0xFFE9A8)),
            new("moondancer", Rarest, "sue", Of<FairyDress>(0x5C62B8, 0xE8EAFF, 0xFFE08A, 0xB9C8FF), Of<Tiara>(0xE3E8F6, 0xFFE08A), Of<PartyHeels>(0x8B93DC, 0xE3E8F6, 0xE8EAFF))),
        new(4, 3, "luck", 0xE3A63A,
            new("clover", Fine, "ben", Of<Dungarees>(0x5FB370, 0xFFFBE8, 0xF2C24E, 0xF6D98A), Of<BucketHat>(0x5FB370, 0xFFFBE8, 0xF2C24E), Of<Sneakers>(0xFFFBE8, 0x5FB370, 0xF2C24E)),
            new("goldfish", Rare, "joy", Of<SummerDress>(Print.Stripes(0xFFF3DC, .05f, .3f), 0xF58A3C, 0xFFF3DC, 0xE8503C), Of<CatEars>(0xE8503C, 0xFFE3A6), Of<PartyHeels>(0xF58A3C, 0xF6D98A, 0xFFF3DC)),
            new("ringmaster", Rare, "leo", Of<ToyCoat>(0xC63F4A, 0xFFF4DA, 0xF2C24E, 0x3A3046), Of<Boots>(0x3A3046, 0xF2C24E)),
            new("phoenix", Rarest, "zoe", Of<FairyDress>(0xF2674A, 0xFFE9B0, 0xFFC23E, 0xFFB38A), Of<Tiara>(0xFFC23E, 0xE8503C), Of<PartyHeels>(0xE8503C, 0xFFC23E, 0xFFE9B0))),
    ];

    /// <summary>
    /// Plain cloth leaves the print null. The constraint lets an abstract garment through, but
    /// NameOf couldn't create one, so T must be a concrete class with a public constructor that
    /// takes no arguments.
    /// </summary>
    static Dye Of<T>(params int[] colours) where T : Garment => new(typeof(T), null, colours);

    /// <summary>
    /// Chosen when the first argument is a Print. The print takes no place among the colours, so
    /// the first number after it is still Colours[0].
    /// </summary>
    static Dye Of<T>(Print print, params int[] colours) where T : Garment => new(typeof(T), print, colours);

    /// <summary>What each piece is called, and how it differs from the garment that the shop has.</summary>
    public static readonly IReadOnlyDictionary<string, (Dye Dye, BoxPrize Prize)> Pieces =
        All.SelectMany(s => s.Prizes).SelectMany(p => p.Wears.Select(w => (Prize: p, Dye: w))).ToDictionary(x => NameOf(x.Prize, x.Dye), x => (x.Dye, x.Prize));

    /// <summary>
    /// Joins the garment's own name and the prize's, so the tiara of "sugarfairy" becomes
    /// "hat_tiara_sugarfairy". Each call creates a garment just to read its name. The results are
    /// keys in Pieces, and ToDictionary throws on a duplicate: one prize can't hold the same
    /// garment type twice, and two prizes that share a garment need different names, even across
    /// series.
    /// </summary>
    public static string NameOf(BoxPrize prize, Dye dye) => ((Garment)Activator.CreateInstance(dye.Garment)).Name + "_" + prize.Name;
}
