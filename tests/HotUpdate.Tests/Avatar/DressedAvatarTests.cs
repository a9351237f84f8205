/*
 * Dresses avatars from outfit records and checks that the pieces arrive, that the wardrobe's cards
 * are supported and that an outfit outlives its wearer. Dressed supplies a finished avatar,
 * Picture and Save take views from four sides, and Above lets a test find a piece's file among the
 * names over a renderer. Tests that kill an avatar wait until the world's snapshot holds no
 * entities before going on.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Avatar;

public class DressedAvatarTests : AvatarTest
{
    [Fact]
    public void An_outfit_record_becomes_a_dressed_avatar()
    {
        var avatar = Dressed(Looks[1]);
        for (int turn = 0; turn < 360; turn += 90)
            Save(() => Picture(new(0, 1.1f, 0), 7, turn), "mia" + turn);
        Assert.Empty(Errors);
    }

    [Fact]
    public void No_card_is_refused()
    {
        foreach (var offer in Offers)
        {
            string id = (string)offer["asset_id"];
            // The smallest card for one piece, over which the offer's own card is laid. Arrays are
            // replaced, not joined, so an item_list of its own takes the place of this one.
            var card = JObject.FromObject(new { card_id = id, card_type = "free", item_list = new[] { new { item_type = "free", item_id = id, content_list = new[] { new { id, type = 0 } } } } });
            if (offer["card"] is JObject own)
                card.Merge(own, new() { MergeArrayHandling = MergeArrayHandling.Replace });
            Assert.True(Json.Read<DressUpUIItemInfo>(card).GetIsSupport(), id);
        }
    }

    [Fact]
    public void Whatever_the_wardrobe_offers_can_be_worn_together()
    {
        // Seed 1 unless AVATAR_SEED says otherwise; the ten outfits follow from it one after
        // another.
        var random = new Random(int.Parse(Environment.GetEnvironmentVariable("AVATAR_SEED") ?? "1"));
        for (int i = 0; i < 10; i++)
        {
            var outfit = Any(random);
            var avatar = Dressed(outfit);
            // A piece is recognised by its file name, which may stand on any object above the
            // mesh, so the whole chain of names is kept.
            var shown = avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Select(r => Above(r.Transform)).ToHashSet();
            foreach (string id in outfit.dress["normal"].item)
            {
                string file = AssetUtility.LoadAssetItemResourcePath(id, 0);
                Assert.True(shown.Any(name => name.Contains(file)), $"{id} of {string.Join(' ', outfit.dress["normal"].item)} is missing");
            }
            for (int turn = 0; turn < 360; turn += 90)
                Save(() => Picture(new(0, 1.1f, 0), 7, turn), $"random{i}_{turn:000}");
            World.KillEntity(avatar.data.uid);
            Until(() => World.snapshot.GetAllEntities().Count == 0);
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void An_outfit_keeps_its_colours_when_who_wore_it_is_gone()
    {
        var avatar = Dressed(Looks[0]);
        var outfit = GameUtility.CreateDressUp(GameUtility.Normal, Looks[1], false);
        // Copied before the outfit is worn: compared with a live view of the keys, the last
        // assertion could not notice a loss. NotEmpty rules out that two empty lists pass as
        // equal.
        var colours = outfit.Model.PartColorDatas.Keys.ToArray();
        avatar.RefreshDressUpData(outfit);
        World.KillEntity(avatar.data.uid);
        Until(() => World.snapshot.GetAllEntities().Count == 0);
        Assert.NotEmpty(colours);
        Assert.Equal(colours, outfit.Model.PartColorDatas.Keys);
    }

    static string Above(Transform part)
    {
        // Goes from the part up to the root, so a mesh under hat under root gives "mesh hat root
        // ".
        string names = "";
        for (; part != null; part = part.Parent)
            names += part.Name + " ";
        return names;
    }
}
