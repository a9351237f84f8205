/*
 * Dresses avatars in suits that bring more than cloth: animations, particle effects, a trail and a
 * skill the host can ask for. Wearing prepares the look for each test. What a suit grants depends
 * on its being whole, so the tests take a piece away and check that the extras end.
 */
using System.Linq;
using AssetCfg;

namespace HotUpdate.Tests.Avatar;

public class SpecialSuitTests : AvatarTest
{
    const string Dress = "suit_summer_dress_coral", Shoes = "shoes_mary_janes_rose";

    /// <summary>
    /// Clears the slots for tops, bottoms and shoes first, so in these slots the avatar wears just
    /// the given pieces.
    /// </summary>
    static Equipments Wearing(params string[] pieces)
    {
        var look = Looks[1];
        look.dress["normal"].item.RemoveAll(id => id.StartsWith("top_") || id.StartsWith("bottom_") || id.StartsWith("shoes_"));
        look.dress["normal"].item.AddRange(pieces);
        return look;
    }

    [Fact]
    public void A_whole_suit_brings_its_animations_and_its_effect_along()
    {
        var avatar = Dressed(Wearing(Dress, Shoes));
        Assert.True(avatar.GetIsWearT0Suit());
        Assert.True(avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var appears));
        Assert.Equal(("card_twirl", true), (appears.assetId, appears.nodeIds.Count > 0));

        // Searches again at each call, because a change of dress can replace or remove the effect;
        // null means there is none.
        ParticleSystem Effect() => avatar.SceneObject.GetInChildren<ParticleSystem>();
        Assert.Contains("petals", Effect().Transform.Parent.Name + Effect().Name);
        Frame(90);
        Save(() => Picture(new(0, 1.2f, 0), 8), "suit_petals");

        var dress = avatar.GetCom<CM_DressUp>();
        dress.RemoveDressUpPart(Shoes);
        // Completion alone could still describe the outfit before the removal, so the part must be
        // gone as well.
        Until(() => dress.isDressUpComplete && !avatar.GetAllPartIds().Contains(Shoes));
        Assert.False(avatar.GetIsWearT0Suit());

        // A top takes the place of the suit, so the dress has to go without being removed by name,
        // and its effect with it.
        dress.AddDressUpPart("top_hoodie");
        Until(() => dress.isDressUpComplete && !avatar.GetAllPartIds().Contains(Dress));
        Assert.Null(Effect());
        Assert.Empty(Errors);
    }

    [Fact]
    public void Effects_around_the_head_stay_there()
    {
        var avatar = Dressed(Wearing("suit_bear_onesie_panda"));
        var effect = avatar.SceneObject.GetInChildren<ParticleSystem>();
        // This height range is where the head is; an effect left at the avatar's feet would be
        // near 0.
        Assert.InRange(effect.Transform.Position.Y, 1.7f, 2.1f);
        Frame(60);
        Save(() => Picture(new(0, 1.2f, 0), 8), "suit_hearts");
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_trail_comes_back_whole_after_it_was_hidden()
    {
        var avatar = Dressed(Wearing(Dress, Shoes));
        var outfit = avatar.GetCom<CM_DressUp>().data;
        var trail = outfit.DressProperties.Single(p => p.AssetId == Dress);
        // The row belongs to the configuration and outlives this avatar, so its slots are put back
        // in finally even when an assertion fails.
        var row = (SlotsConfItem)trail.GetConf();
        string slots = row.Slots;
        row.Slots = "00000000000000008000000000000000";
        try
        {
            // ToArray creates the three objects once; without it each call of Seen would create
            // new ones.
            var looks = new[] { "dust_normal", "dust_preview", "light" }.Select(name => new SceneObject(name, trail.Model.Transform)).ToArray();
            string Seen() => string.Join(' ', looks.Where(l => l.IsActive).Select(l => l.Name));
            // The first flag shows or hides the trail, the second chooses dust_preview over
            // dust_normal; light appears with both.
            outfit.SetIsShowTailingEffect(true, false);
            Assert.Equal("dust_normal light", Seen());
            outfit.SetIsShowTailingEffect(false, false);
            Assert.Equal("", Seen());
            // A hidden trail makes the query return false, so its state is read only after showing
            // it again.
            Assert.False(outfit.TryGetIsShowTailingEffect(out _));
            outfit.SetIsShowTailingEffect(true, true);
            Assert.Equal("dust_preview light", Seen());
            Assert.True(outfit.TryGetIsShowTailingEffect(out var state));
            Assert.Equal((true, true), state);
        }
        finally
        {
            row.Slots = slots;
        }
    }

    [Fact]
    public void The_host_learns_what_a_whole_suit_can_do()
    {
        // Makes "me" the wearer of the pieces, asks as the host would and returns the result as
        // JSON. The reply comes later under the number that Call returned.
        string Skill(params string[] pieces)
        {
            new asset_user_info { user_info = new() { user_id = "me" }, state_info = new() { is_default = 1 }, user_asset = Wearing(pieces) }.TryGetAvatarInfo(out var me);
            DataManager.SetMe("me");
            DataManager.Instance.SetAvatarInfo(me);
            string seq = Host.Call("UnityCommonService", "getClothingSkill", null);
            Until(() => Host.Replies.ContainsKey(seq));
            return Json.Write(Host.Replies[seq]["result"]);
        }
        UnityCommonService.Instance.Init();
        // None of our suits has a skill of its own.
        Assert.Equal("""{"skillEffect":""}""", Skill(Dress, Shoes));
        // Without the shoes the suit is not whole, and the answer is null instead of an object
        // with an empty effect.
        Assert.Equal("null", Skill(Dress));
    }
}
