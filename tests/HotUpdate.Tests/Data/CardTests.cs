/*
 * Checks what cards answer from the items on them: ids, prices, free objects, whether they can be
 * worn, and which worn assets are still to be paid for. Most cards are built with Item and
 * Discount, one is read from the servers' JSON. Where other models have a say, they are filled
 * first: room objects through RoomEditMod, known assets through Catalogue. The cart is reached
 * only from outside, by menu broadcasts and purchase events of the host, and is then asked about a
 * list of worn ids.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

namespace HotUpdate.Tests.Data;

public class CardTests : DataTest
{
    /// <summary>
    /// Each content gets as many objects as are owned, with numbered ids: ("A", 1) gives the object
    /// A0, and ("A", 0) gives an empty list, which means not owned.
    /// </summary>
    static BaseItemInfo Item(string type, string id, long price = 0, params (string Id, int Owned)[] contents) => new()
    {
        itemType = type, itemId = id, originPrice = price, maxBuyNum = 5,
        contentList = [.. contents.Select(c => new ContentInfo { id = c.Id, objectList = [.. Enumerable.Range(0, c.Owned).Select(n => new ObjectItemInfo { objectId = c.Id + n })] })],
    };

    static CampaignInfo Discount(long price) => new() { type = CampaginType.Discount, price = price, campaignId = "half" };

    [Fact]
    public void A_card_is_read_as_the_servers_write_it()
    {
        var card = Json.Read<AssetUIItem>("""
            {"card_id":"c","card_type":"sku","new":1,"tags":[{"pos":0},{"pos":1,"tag_show_type":1},{"pos":1}],"item_list":[
              {"item_type":"sku","content_list":[{"id":"A","use_type":0,"category_three":1401001,"object_list":[{"object_id":"o","is_used":true}]},{"id":"G1","type":99}],
               "campaign_list":[{"type":0},{"type":1,"campaign_end_time":1999}]},
              {"item_type":"bag","content_list":[{"id":"B"},{"id":"A"}]}]}
            """);
        // A is on both items but listed once, and G1, with type 99, counts among the goods and not
        // the assets.
        Assert.Equal(["A", "B"], card.GetAssetIds());
        Assert.Equal(["G1"], card.GetGoodsIds());
        // There are two assets, so index 2 is past the end: it answers null for the one and an
        // empty text for the other instead of throwing.
        Assert.Equal((null, ""), (card.GetTargetIndexAssetId(2), card.GetNodeIdByIndex(2)));
        Assert.Equal("o", card.GetFirstObjectId());
        Assert.True(card.GetTagTypeIsImage(card.GetNeedShowTag()));
        // Of the two campaigns the one with type 1 is the discount, and its end is told in whole
        // seconds: 1999 becomes 1.
        Assert.Equal(1, card.GetDiscountCampaignInfo().CampaignEndTime);
        Assert.Equal((1401001, 1, ItemUseType.UseTypeApply), (card.GetCategory(), card.itemList[0].contentList[0].standardNum, card.GetItemUseType()));
    }

    [Fact]
    public void Cards_without_anything_on_them_answer_too()
    {
        // Four ways to be empty: no list, a list without items, an item without contents, and an
        // item whose contents are null.
        foreach (var items in new List<BaseItemInfo>[] { null, [], [new() { contentList = [] }], [new() { contentList = null }] })
        {
            var card = new DressUpUIItemInfo { itemList = items, cardType = "suit" };
            Assert.Equal((null, 0, 0, ItemUseType.None), (card.GetFirstAssetId(), card.GetCategory(), card.GetCategoryOne(), card.GetItemUseType()));
            Assert.Empty(card.GetOwnedCount());
            Assert.Empty(new ShowOffPropItemInfo { itemList = items ?? [] }.GetTotalAnimIds());
        }
    }

    [Fact]
    public void A_card_costs_what_its_last_item_costs()
    {
        var card = new DressUpUIItemInfo { cardType = "sku", itemList = [Item("sku", "1", 50000), Item("sku", "2", 30000), Item("vip", "3", 90000)] };
        Assert.True(card.TryGetPrice(out var price, out _));
        // Prices are divided by 10000. The last sku item counts, so 30000 gives 3; the vip item
        // after it is passed over.
        Assert.Equal((3, 3), price);
        card.itemList[1].campaignList.Add(Discount(15000));
        card.TryGetPrice(out price, out _);
        // The pair is the price now and the price before. 15000 is cut down to 1, while the
        // original stays 3.
        Assert.Equal((1, 3), price);
        card.cardType = "suit";
        Assert.False(card.TryGetPrice(out _, out _));
    }

    [Fact]
    public void A_space_costs_all_that_is_in_it()
    {
        // The bsku item keeps its numbers as they are, whereas the sku prices are divided by
        // 10000.
        var discounted = Item("bsku", "2", 50, ("B", 0));
        discounted.campaignList.Add(Discount(40));
        var card = new SpaceAssetUIItem
        {
            cardType = "official_space", assetCountMap = new() { ["A"] = 3, ["B"] = 2 }, itemList = [Item("sku", "1", 20000, ("A", 0)), discounted, Item("sku", "1", 20000, ("A", 0))],
        };
        Assert.True(card.TryGetPrice(out var price, out var other));
        // Sku 1 costs 2 and A is there three times: 6, counted once although the item is listed
        // twice. B is there twice, at 40 instead of 50: 80 instead of 100.
        Assert.Equal(((6, 6), (80, 100)), (price, other));
        card.assetCountMap = null;
        Assert.False(card.TryGetPrice(out _, out _));
    }

    [Fact]
    public void What_is_placed_in_the_room_isnt_free()
    {
        Allow("PrivateRoomItem.bytes");
        var shared = new ContentInfo
        {
            id = "A", haveNumLimit = 10, standardNum = 2,
            objectList = [new() { objectId = "kept", isUsed = true, sceneType = ObjectUseSceneType.PersonSpace }, new() { objectId = "taken", isUsed = true, sceneType = ObjectUseSceneType.PersonSpace }, new() { objectId = "free" }, new() { objectId = "lent", isUsed = true, sceneType = ObjectUseSceneType.Gathering }],
        };
        // The objects are known only through this; the card made below has none of its own for A.
        RoomEditMod.Instance.RefreshContentInfo([shared]);
        Pack();
        var card = new AssetUIItem { itemList = [Item("sku", "1", 0, ("A", 0))] };
        // The argument names what is placed now. Without "kept", there remain "taken", in spite of
        // its mark as used in the room, and "free"; "lent" is in use at a gathering and doesn't
        // count.
        Assert.Equal(2, card.RemainCount(["kept"]));
        Assert.Equal("taken", card.GetOneObjectId(["kept"]));
        Assert.Equal(0, card.RemainCount(["kept", "taken", "free"]));
        Assert.Equal(2, card.GetRemainPurchaseCount(1));
        Assert.Equal(0, new AssetUIItem { itemList = [Item("sku", "1", 0, ("unknown", 0))] }.GetRemainPurchaseCount(1));
    }

    [Fact]
    public void The_cart_holds_what_isnt_owned()
    {
        // One entry of the menu and one of the order below can't be read. Each is reported, and
        // the entries around it must still count.
        Expect("JsonSerializationException: UpdateMenuItemIds 7 : Error converting");
        Expect("JsonSerializationException: OnShoppingCartPurchaseSuccess : Error");
        Pack();
        using var scene = new DressupSceneModel();
        // Plays the answer to a menu request for menu 7; with 0 as its first argument, the cards
        // replace those sent before.
        void Page(int last, params object[] cards) => Messenger.Broadcast(MsgType.UpdateMenuItemIds, last, new ServiceBusCaller.Result { Value = Json.Write(new { menu_id = "7", list = cards }) });
        Page(0,
            new DressUpUIItemInfo { cardType = "suit", itemList = [Item("sku", "s1", 0, ("A", 1), ("B", 0))] },
            "no card",
            new DressUpUIItemInfo { cardType = "suit", suitType = 2, itemList = [Item("bsku", "s2", 0, ("C", 0), ("D", 1))] },
            new DressUpUIItemInfo { cardType = "activity", itemList = [Item("goods", "g", 0, ("E", 0))], activityInfo = new() { activityURL = "u" } },
            new DressUpUIItemInfo { cardType = "free", itemList = [Item("free", "f", 0, ("F", 0))] });
        Assert.True(scene.CheckItemIsInCustomMenu(7, "F") && !scene.CheckItemIsInCustomMenu(7, "B"));

        List<string> worn = ["v1", "A", "B", "C", "D", "E", "v2"];
        var (multis, singles) = scene.GetNoPaidItemList(worn, out var activities);
        // A is owned, so only B of that suit is still to be paid for; v1 and v2, which are on no
        // card, are listed as well.
        Assert.Equal(["v2", "v1", "B"], singles.Select(s => s.assetId));
        // C and D are sold as one, so both are listed together although D is owned.
        Assert.Equal(["D", "C"], Assert.Single(multis).assetIds);
        Assert.Equal("u", Assert.Single(activities).activityUrl);
        // The list handed in is changed: v1, v2, C and D are taken out, while A, B and E stay.
        Assert.Equal(["A", "B", "E"], worn);

        // A purchase that names neither orders nor assets must do no harm before the real one.
        Host.Event("kGoodsPurchaseFinishNotification", new { code = 0 });
        // Paid for by item id, s1 and s2 cover B, C and D; E comes by its asset id with its new
        // object.
        Host.Event("kGoodsPurchaseFinishNotification", new
        {
            order_info = new object[] { 5, new { cnt = 1, item_id = "s1" }, new { cnt = 1, item_id = "s2" } }, assets_info = new[] { new { asset_id = "E", object_id_list = new[] { "o" } } },
        });
        Frame(2);
        (multis, singles) = scene.GetNoPaidItemList(["B", "C", "D", "E"], out activities);
        Assert.True(multis.Count + singles.Count + activities.Count == 0);
        // An empty first page clears the menu, so F is no longer in it.
        Page(0);
        Assert.False(scene.CheckItemIsInCustomMenu(7, "F"));

        Page(0, new DressUpUIItemInfo { cardType = "sku", itemList = [Item("sku", "s3", 0, ("G", 0))] }, new DressUpUIItemInfo { cardType = "activity", itemList = [Item("goods", "h", 0, ("H", 0))] });
        // The same cards come again, now owned; if the older ones were still remembered, G and H
        // would remain to be paid for.
        Page(0, new DressUpUIItemInfo { cardType = "sku", itemList = [Item("sku", "s3", 0, ("G", 1))] }, new DressUpUIItemInfo { cardType = "activity", itemList = [Item("goods", "h", 0, ("H", 1))] });
        (_, singles) = scene.GetNoPaidItemList(["G", "H"], out activities);
        Assert.True(singles.Count + activities.Count == 0);
    }

    [Fact]
    public void Only_what_the_catalogue_knows_can_be_worn()
    {
        Expect("CheckAssetIsValid Error:Resource does not exist assetId:ghost");
        Allow("ClothArtItem.bytes", "PrivateRoomItem.bytes");
        Catalogue(new[] { (Id: "coat", Type: EquipmentConfType.Clothing), (Id: "sofa", Type: EquipmentConfType.PrivateRoom) }.ToDictionary(a => a.Id, a => new AssetItem { ID = a.Id, EType = (int)a.Type }));
        Pack();
        DressUpUIItemInfo Card(string type, string id) => new() { cardType = type, itemList = [Item("sku", "1", 0, (id, 0))] };
        // A suit needs a known asset to wear. The types "disable" and "collocation" are let
        // through, even with a sofa or with the unknown "ghost".
        Assert.True(Card("suit", "coat").GetIsSupport() && Card("disable", "sofa").GetIsSupport() && Card("collocation", "ghost").GetIsSupport());
        // Turned down are a sofa as a suit, an asset the catalogue doesn't know, and a goods card,
        // even though its coat is known.
        Assert.False(Card("suit", "sofa").GetIsSupport() || Card("sku", "ghost").GetIsSupport() || Card("goods", "coat").GetIsSupport());
    }
}
