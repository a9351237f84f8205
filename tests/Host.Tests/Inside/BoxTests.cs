/*
 * Checks the surprise boxes from two sides: the drawing itself, by calling BoxDraw directly with a
 * seeded random, and the server's answers, by sending protobuf questions as Ann. Draw opens boxes
 * and Purse reads what Ann has afterwards, both through Ask. The tests compare Purse before and
 * after an opening, and some write cards, luck or outfits straight into the store to get a state
 * that play would reach slowly. Restarting the rooms between two questions shows that an answer
 * was stored and not just remembered.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Boxes;
using Wire;
using Xunit;
using static Host.Tests.Inside.TestRooms;
using Config = Kivoro.Blindbox.Protobuf.APIGameResourcesConfig;
using Cost = Kivoro.Blindbox.Protobuf.Common.BlindBoxCostMode;
using EasterEgg = Kivoro.Blindbox.Protobuf.APIPlayerExchangeEasterEgg;
using Exchange = Kivoro.Blindbox.Protobuf.APIPlayerExchangeBoosterCard;
using Home = Kivoro.Blindbox.Protobuf.APIPlayerHomeInfo;
using Open = Kivoro.Blindbox.Protobuf.APIPlayerOpenBox;

namespace Host.Tests.Inside;

/// <summary>What surprise boxes cost and hold.</summary>
public sealed class BoxTests : IDisposable
{
    const string Player = "game/gacha/blindbox/player/";
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    T Ask<T>(string path, IMessage question) where T : IMessage => (T)rooms.Send(Ann, Player + path, question);

    /// <summary>
    /// Each read sends a new question, so keep the value in a variable where a test needs the state
    /// from before an opening. The messages compare by content, which lets a whole purse be checked
    /// at once.
    /// </summary>
    Home.Response Purse => Ask<Home.Response>("home/info", new Home.Request());

    /// <summary>
    /// The caller states the price along with the way to pay, and the server refuses with 1027 if
    /// they don't fit. Cards and coins left at zero suit a free box.
    /// </summary>
    Open.Response Draw(uint boxes, Cost mode, long cards = 0, long coins = 0, ulong series = 1) => Ask<Open.Response>("open/box", new Open.Request
    {
        SeriesId = series, OpenBoxs = boxes, CostMode = (uint)mode, CostBoosterCard = (ulong)cards, CostBeans = (ulong)coins,
    });

    [Fact]
    public void Ten_thousand_boxes_hold_what_the_odds_promise()
    {
        // One prize for each rarity, so that counting prizes by rarity counts the draws of that
        // level.
        BoxPrize[] prizes = [.. Rarity.All.Select(r => new BoxPrize(r.Level.ToString(), "", r.Level, [], "", []))];
        // The fixed seed repeats the same draws in every run. The countdown starts full and
        // BoxDraw.Next changes it through the ref, so it has to live outside the loop.
        var (random, left, since, longest) = (new Random(5), BoxDraw.Guarantee, 0, 0);
        var found = new Dictionary<uint, int>();
        // With 10,000 boxes a count divided by 100 is a percentage, and its standard deviation is
        // sqrt(p * (100 - p)) / 100. For odds of 50 percent that is 0.5, so the range below would
        // reach from 48 to 52.
        for (var i = 0; i < 10_000; i++)
        {
            var prize = BoxDraw.Next(random, prizes, ref left);
            found[prize.Rarity] = found.GetValueOrDefault(prize.Rarity) + 1;
            // Counts the boxes since the last rare one. Adding one gives the box that comes next:
            // after 3 misses, the 4th.
            since = prize.Rarity >= Rarity.Rare ? 0 : since + 1;
            longest = Math.Max(longest, since + 1);
        }
        // Equality proves two things: no run went past the guarantee, and at least one went right
        // up to it, so the guarantee did step in.
        Assert.Equal(BoxDraw.Guarantee, longest);
        // Four standard deviations.
        Assert.All(Rarity.All, r => Assert.InRange(found[r.Level] / 100.0, r.Percent - 4 * Math.Sqrt(r.Percent * (100 - r.Percent)) / 100, r.Percent + 4 * Math.Sqrt(r.Percent * (100 - r.Percent)) / 100));
    }

    [Fact]
    public void Whoever_pays_reads_the_odds_that_count()
    {
        // Climbs from the folder of the built tests until the content folder is found. Without one
        // it ends in an exception at the root, where there is no parent left.
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "content/texts/boxes.txt"))) folder = Path.GetDirectoryName(folder)!;
        // The first column is the key and is cut off below. Exactly two texts must follow, both
        // with the same odds.
        var told = File.ReadLines(Path.Combine(folder, "content/texts/boxes.txt")).First(line => line.StartsWith("box_odds_line")).Split(" | ");
        // One star for each full hundred of the level: a level of 300 gives three. Spaces count
        // too, since the texts are compared as a whole.
        var odds = string.Join("   ", Rarity.All.Select(r => $"{new string('★', (int)r.Level / 100)} {r.Percent}%"));
        Assert.Equal([odds, odds], told[1..]);
    }

    [Fact]
    public void The_first_box_is_free_and_what_was_won_outlives_the_program()
    {
        var drawn = Draw(1, Cost.CostAttempts);
        var won = drawn.OpenBoxResult.OpenBoxRewards.Single();
        Assert.True(won.IsCollect);
        // It ends here, before anybody has seen the prize.
        rooms.Restart();
        // The purse is asked after the restart, so the prize must have been stored when the box
        // was opened.
        Assert.Equal([won.GoodsId], Purse.CollectedGoods.Select(g => g.GoodsId));
        Assert.Equal(0ul, Purse.StatusInfo.AvailableAttempts);
    }

    /// <summary>
    /// The free box is used up first, so the first row asks for a free one that is no longer there.
    /// The others offer cards or coins in amounts that must be refused, a price of zero among them.
    /// </summary>
    [Theory]
    [InlineData(Cost.CostAttempts, 0, 0)]
    [InlineData(Cost.CostBoosterCard, 24, 0)]
    [InlineData(Cost.CostBeans, 0, 10_000)]
    [InlineData(Cost.CostBeans, 0, 0)]
    public void Another_price_than_ours_changes_nothing(Cost mode, long cards, long coins)
    {
        Draw(1, Cost.CostAttempts);
        var before = Purse;
        Assert.Equal(1027, Assert.Throws<ServerError>(() => Draw(1, mode, cards, coins)).Code);
        Assert.Equal(before, Purse);
    }

    [Fact]
    public void Coins_pay_for_as_many_cards_as_are_missing()
    {
        Draw(1, Cost.CostAttempts);
        var before = Purse.CoinsInfo.Beans;
        // Asks the same calculation for the price of one box with no free one, no cards and the
        // whole wait ahead, because the server takes no other amount.
        var (toBuy, _) = BoxPrice.Cards(1, 0, 0, BoxPrice.HoursToWait, BoxConfig.Single, BoxConfig.Ten);
        var price = toBuy * BoxConfig.CardPrice * 10_000;
        var drawn = Draw(1, Cost.CostBeans, 0, price);
        Assert.Equal(before - (ulong)price, drawn.CoinsInfo.Beans);
        // The answer to the opening and a fresh purse must agree, or the coins would be shown as
        // taken without being stored.
        Assert.Equal(before - (ulong)price, Purse.CoinsInfo.Beans);
    }

    [Fact]
    public void The_same_opening_again_brings_the_same_box_and_takes_nothing()
    {
        Draw(1, Cost.CostAttempts);
        var price = BoxPrice.HoursToWait * BoxConfig.CardPrice * 10_000;
        // The key marks one opening. The same key again must bring back the stored answer, while a
        // new key is a new opening with its own order and price.
        Open.Response Try(string key) => Ask<Open.Response>("open/box", new Open.Request { SeriesId = 1, OpenBoxs = 1, CostMode = (uint)Cost.CostBeans, CostBeans = (ulong)price, UniqKey = key });
        // The purse is read before the first try because a tuple is evaluated from left to right.
        // Turned round, the sums below would be off by one price.
        var (before, first) = (Purse.CoinsInfo.Beans, Try("a"));
        rooms.Restart();
        Assert.Equal(first, Try("a"));
        Assert.Equal(before - (ulong)price, Purse.CoinsInfo.Beans);
        Assert.NotEqual(first.OpenBoxOrderId, Try("b").OpenBoxOrderId);
        Assert.Equal(before - 2 * (ulong)price, Purse.CoinsInfo.Beans);
    }

    [Fact]
    public void Duplicates_are_changed_into_cards_once()
    {
        rooms.Store.Run($"update box_player set cards = 5000 where user = {Ann}");
        _ = Purse;
        // Sets the same 0 free boxes and 5000 cards that the price is worked out from in the next
        // step.
        rooms.Store.Run($"update box_player set cards = 5000, free = 0 where user = {Ann}");
        var (_, needed) = BoxPrice.Cards(10, 0, 5000, BoxPrice.HoursToWait, BoxConfig.Single, BoxConfig.Ten);
        var drawn = Draw(10, Cost.CostBoosterCard, needed);
        // Without a duplicate there would be nothing to change, and the sum below would prove
        // nothing.
        Assert.True(drawn.OpenBoxResult.DuplicateGoodsNum > 0);
        var question = new Exchange.Request { BoxGoodsId = "", OpenBoxOrderId = drawn.OpenBoxOrderId };
        var after = Ask<Exchange.Response>("exchange/booster/card", question).BoosterCardInfo.BoosterCards;
        Assert.Equal(drawn.BoosterCardInfo.BoosterCards + drawn.OpenBoxResult.CanExchangeBoosterCards, after);
        // The order has been changed into cards already, so a second try must fail and leave the
        // cards as they are.
        Assert.Throws<ServerError>(() => Ask<Exchange.Response>("exchange/booster/card", question));
        Assert.Equal(after, Purse.BoosterCardInfo.BoosterCards);
    }

    [Fact]
    public void Luck_buys_what_is_in_no_box_but_not_twice()
    {
        var question = new EasterEgg.Request { BoxSeries = 4, EasterEggGoodsId = "401" };
        _ = Purse;
        Assert.Throws<ServerError>(() => Ask<EasterEgg.Response>("exchange/easteregg", question));
        // 250 is enough for two: the first takes 100 and leaves 150. The second try is therefore
        // refused because the prize is already hers, not for want of luck.
        rooms.Store.Run($"update box_player set luck = 250 where user = {Ann}");
        Assert.Equal("401", Ask<EasterEgg.Response>("exchange/easteregg", question).ExchangeResult.OpenBoxRewards.Single().GoodsId);
        Assert.Throws<ServerError>(() => Ask<EasterEgg.Response>("exchange/easteregg", question));
        Assert.Equal(150, rooms.Store.First($"select luck from box_player where user = {Ann}")!.Value.Number(0));
        Assert.Contains("401", Purse.CollectedGoods.Select(g => g.GoodsId));
    }

    [Fact]
    public void Whoever_puts_a_prize_on_keeps_their_face_and_takes_off_the_rest()
    {
        rooms.Store.Run($"update user set outfit = {Json.Text(Outfit.Of("hair_bob", "eyes_round", "top_old").Write())} where id = {Ann}");
        var config = (Config.Response)rooms.Send(Ann, "game/gacha/blindbox/resources/config", new Config.Request());
        var wear = config.BlindBoxGoods.First(g => g.GoodsId == "103").GoodsAsset;
        // Hair and eyes stay from her own outfit, and the old top goes because the suit takes its
        // place.
        Assert.Equal(["hair_bob", "eyes_round"], Outfit.Read(Json.Object(wear.DressJson)).Dress["normal"].Items);
        Assert.Equal(["suit_ginger"], wear.GoodsAssetIds);
    }

    [Fact]
    public void A_prize_in_the_wardrobe_comes_with_one_s_own_face()
    {
        Draw(1, Cost.CostAttempts);
        rooms.Store.Run($"update user set outfit = {Json.Text((Outfit.Of("hair_bob", "top_old") with { Face = ["face_round"], Stickers = ["paint_star"] }).Write())} where id = {Ann}");
        var card = GoodsCard.ReadAll(rooms.Post(Ann, "api/proxy/economy-go/asset/getdressasset", new { menu_id = 900 })).Single();
        // Her hair, face and sticker have to be among the offers, but others may be there too,
        // such as the prize itself.
        Assert.Superset(new HashSet<string> { "hair_bob", "face_round", "paint_star" }, card.Offers.Select(offer => offer.Asset).ToHashSet());
        Assert.Equal(0, card.Price);
    }

    [Fact]
    public void Free_boxes_come_while_nobody_looks_up_to_two()
    {
        Draw(1, Cost.CostAttempts);
        Assert.Equal(1027, Assert.Throws<ServerError>(() => Draw(1, Cost.CostAttempts)).Code);
        // Five waits go by, yet two free boxes can be opened and the third is refused: what nobody
        // collects stops adding up at two.
        rooms.Clock.Advance(BoxPrice.HoursToWait * 3600 * 5);
        Draw(1, Cost.CostAttempts);
        Draw(1, Cost.CostAttempts);
        Assert.Equal(1027, Assert.Throws<ServerError>(() => Draw(1, Cost.CostAttempts)).Code);
    }
}
