using System.Collections.Generic;
using Content.Modelling;
using Content.Modelling.Preview;

namespace Content.Avatar;

/// <summary>A dressed avatar: what it wears and its colours.</summary>
public sealed record Look(int Skin, int Hair, int? Iris, params string[] Wears)
{
    public void Colour(Stage stage)
    {
        stage.SkinTone = Modelling.Colour.Of(Skin) / Modelling.Colour.Of(HeadTexture.Skin);
        stage.HairTone = Modelling.Colour.Of(Hair);
        stage.BrowTone = Modelling.Colour.Of(EyeStyle.Mix(Hair, 0x4A2E2A, .45f));
        stage.EyeTone = Iris is int iris ? Modelling.Colour.Of(iris) with { W = 1 } : default;
    }
}

public static class Looks
{
    public static readonly IReadOnlyDictionary<string, Look> All = new Dictionary<string, Look>
    {
        ["bare"] = new(0xF9D5BD, 0x7B4A35, null, "eyes_round", "brows_soft"),
        ["mia"] = new(0xF9D5BD, 0xF3A8BC, 0x5C8FD6, "eyes_round", "brows_soft", "hair_buns", "top_heart_sweater", "bottom_pleated_skirt", "shoes_mary_janes"),
        ["ana"] = new(0xFBDCC6, 0x8A5237, 0x5E9A72, "eyes_round", "brows_soft", "hair_long_waves", "top_heart_sweater", "bottom_pleated_skirt", "shoes_mary_janes"),
        ["kim"] = new(0xEDBE97, 0x3B2C33, null, "eyes_round", "brows_soft", "hair_bob", "top_heart_sweater", "bottom_pleated_skirt", "shoes_mary_janes"),
    };
}
