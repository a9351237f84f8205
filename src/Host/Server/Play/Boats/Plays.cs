using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

/// <summary>
/// What two in boats can act: each play has the same five parts, with what they say first and what they answer, so that any two of them fit together.
/// The words are texts, "floating_play_PLAY_PART_a1" for who begins and "b1" for the other one.
/// </summary>
sealed class Plays(ServerTools tools)
{
    const int Beats = 4;

    public static readonly string[] All = ["biscuit", "moon"];

    static readonly (string Id, string Picture, string[] Clothes)[] parts =
    [
        ("captain", "top_sailor", ["hair_tousled", "top_sailor", "bottom_wide_trousers", "shoes_boots", "hat_beret_ink"]),
        ("bear", "suit_bear_onesie", ["suit_bear_onesie", "shoes_bunny_slippers"]),
        ("detective", "glasses_round", ["hair_tousled", "top_cardigan", "bottom_cargo_shorts_sand", "shoes_boots_ink", "hat_bucket", "glasses_round"]),
        ("star", "glasses_heart", ["hair_long_waves", "suit_summer_dress_coral", "shoes_party_heels", "glasses_heart", "ears_stars", "held_bouquet"]),
        ("burglar", "hat_cat_ears", ["hair_ponytail", "top_striped_tee_night", "bottom_jeans_dark", "shoes_sneakers_ink", "hat_cat_ears", "held_bag"]),
    ];

    static readonly (int Timbre, string Picture)[] voices = [(3, "creature_squeak"), (4, "creature_splash"), (5, "creature_boo")];

    /// <summary>Where a voice can be heard, by its timbre; they are recorded when somebody first asks.</summary>
    readonly Dictionary<int, string> samples = [];

    public List<JObject> Roles() => [.. parts.Select(part => new JObject
    {
        ["roleId"] = part.Id, ["roleName"] = tools.Texts.Of("floating_role_" + part.Id), ["roleNameAbbr"] = tools.Texts.Of("floating_role_" + part.Id),
        ["roleIcon"] = tools.Files.Absolute($"content/server/wardrobe/{part.Picture}.png"), ["roleClothingIds"] = new JArray(part.Clothes),
    })];

    public List<JObject> Voices() => [.. voices.Select(voice => new JObject
    {
        ["voiceId"] = voice.Timbre.ToString(), ["voiceName"] = tools.Texts.Of(Timbre.Of(voice.Timbre).NameKey),
        ["voiceIcon"] = tools.Files.Absolute($"content/server/creatures/{voice.Picture}.png"), ["voiceContent"] = tools.Files.Absolute(Sample(voice.Timbre)),
    })];

    string Sample(int timbre)
    {
        if (!samples.TryGetValue(timbre, out var sample)) samples.Add(timbre, sample = tools.Files.Save(Babble.Say(tools.Texts.Of("floating_voice_hello"), Timbre.Of(timbre)), "wav"));
        return sample;
    }

    /// <param name="begins">Whoever proposed the play has the first word.</param>
    public JArray Lines(string play, string part, bool begins) => new(Enumerable.Range(1, Beats).Select(beat => tools.Texts.Of($"floating_play_{play}_{part}_{(begins ? "a" : "b")}{beat}")));

    public string Name(string play) => tools.Texts.Of("floating_play_" + play);

    public string Recap(string play) => tools.Texts.Of($"floating_play_{play}_recap");
}
