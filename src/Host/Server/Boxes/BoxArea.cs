/*
 * Runs the surprise boxes: home page, opening, album, history, and trading duplicates or luck for
 * something else. An opening goes from OpenOnce, which answers a repeated key from what it kept,
 * to OpenBoxes, where Pay checks and takes the price, BoxDraw picks the prizes and Win hands them
 * over. Changes to a BoxPlayer are made on copies and count only once players.Save is called;
 * coins are kept apart, in the purse. Booster cards for duplicates are not paid at once but wait
 * in the box_draw row until ExchangeDuplicates collects them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Kivoro.Blindbox.Protobuf.GameResult;
using Newtonsoft.Json.Linq;
using Wire;
using Album = Kivoro.Blindbox.Protobuf.APIPlayerBoxCollectList;
using Cards = Kivoro.Blindbox.Protobuf.APIPlayerExchangeBoosterCard;
using Cost = Kivoro.Blindbox.Protobuf.Common.BlindBoxCostMode;
using EasterEgg = Kivoro.Blindbox.Protobuf.APIPlayerExchangeEasterEgg;
using Home = Kivoro.Blindbox.Protobuf.APIPlayerHomeInfo;
using Open = Kivoro.Blindbox.Protobuf.APIPlayerOpenBox;

namespace Host.Server.Boxes;

/// <summary>Surprise boxes: what they cost, what is in them, and who has won it.</summary>
sealed class BoxArea : IServerArea
{
    const string Player = "game/gacha/blindbox/player/", Recharge = "api/proxy/order-api/orvane/merrow/recharge/";

    /// <summary>The 3D part begins anew after these, and shows the text.</summary>
    const int PriceChanged = 1027, SeasonOver = 1028;

    /// <summary>The 3D part says the text of the key.</summary>
    const int NoCoins = 1024, NoLuck = 1025, TooLate = 1026, HasIt = 1029;

    /// <summary>A price that was right a moment ago still counts.</summary>
    static readonly double[] moments = [0, 60, -60];

    /// <summary>
    /// How far back the list of opened boxes goes.
    /// </summary>
    const int MostDraws = 100;

    readonly ServerTools tools;
    readonly Purse purse;
    readonly BoxCatalogue catalogue;
    readonly BoxPlayers players;
    readonly BoxWear wear;
    readonly BoxClock clock;

    public BoxArea(ServerTools tools, Goods goods, Purse purse)
    {
        (this.tools, this.purse) = (tools, purse);
        catalogue = new(tools.Catalogue);
        players = new(tools);
        wear = new(tools, goods);
        // Takes players, so it has to be made after them.
        clock = new(tools, players);
    }

    public void Map(Routes routes)
    {
        routes.Protobuf("game/gacha/blindbox/resources/config", r => new BoxConfig(tools, catalogue, wear).For(r.User));
        routes.Protobuf(Player + "home/info", r => HomeInfo(r.User));
        routes.Protobuf(Player + "open/box", OpenOnce);
        routes.Protobuf(Player + "collect/list", AlbumPage);
        routes.Protobuf(Player + "exchange/booster/card", ExchangeDuplicates, once: true);
        routes.Protobuf(Player + "exchange/easteregg", BuyWithLuck, once: true);
        // The wallet has nothing extra for a first time.
        routes.Json(Recharge + "qualification_judge", _ => new JObject { ["hasFirstChargeQualification"] = false, ["hasSecondChargeQualification"] = false, ["show_flag"] = false });
        routes.Json(Recharge + "query_qualification", r => new JObject { ["userid"] = r.User, ["start_time"] = "", ["end_time"] = "", ["h5_url"] = "" });
        // Opened splits the stored prizes, such as "12,7,12", back into ids and looks each up in
        // the catalogue. Ids not found there are left out, and a series not found gives a null
        // key, so old draws stay readable when the catalogue changes.
        routes.Json("phone/boxes/opened", Opened);
        // Luck and cards come from the same values that OpenBoxes adds up and BuyWithLuck charges,
        // so what is shown here changes along with them.
        routes.Json("phone/boxes/odds", _ => new JObject
        {
            ["guarantee"] = BoxDraw.Guarantee, ["hours"] = BoxPrice.HoursToWait, ["luck"] = BoxConfig.LuckForBonus,
            ["odds"] = new JArray(Rarity.All.Select(r => new JObject { ["rarity"] = r.Level, ["percent"] = r.Percent, ["cards"] = r.Cards, ["luck"] = r.Luck })),
        });
    }

    PlayerCoinsInfo CoinsOf(string user) => new() { Beans = (ulong)purse.Of(user) };

    static PlayerBoosterCardInfo CardsOf(BoxPlayer player) => new() { BoosterCards = (ulong)player.Cards };

    Home.Response HomeInfo(string user)
    {
        var player = players.Of(user);
        clock.Watch(player);
        return new()
        {
            StatusInfo = BoxClock.Status(player, players.Now),
            BoosterCardInfo = CardsOf(player),
            CoinsInfo = CoinsOf(user),
            CollectedGoods = { players.WonBy(user).Select(id => new CollectedBlindBoxGoods { GoodsId = id }) },
            TotalBoxGoodsConfigCount = (uint)catalogue.Prizes.Count,
            LeftOpenBoxsToGainSLevelGoods = { catalogue.Series.Select(s => new PlayerLeftOpenBoxsToGainSLevelGoods { SeriesId = s.Id, LeftOpenBoxsToGainSLevelGoods = (uint)players.Left(user, s) }) },
        };
    }

    /// <summary>Who tries the same again, because the answer got lost, gets what they have paid for already.</summary>
    Open.Response OpenOnce(ServerRequest request)
    {
        var (user, wish) = (request.User, request.Message<Open.Request>());
        // Without a key a repeat cannot be told from a new wish, so each such request pays and
        // opens anew.
        if (wish.UniqKey == "") return OpenBoxes(user, wish);
        if (players.AnswerTo(user, wish.UniqKey) is { } given)
        {
            // Prizes and order id are those of the first time. Cards and coins are read afresh,
            // because they may have changed since, and the kept numbers would show an old balance.
            var again = Open.Response.Parser.ParseFrom(given);
            (again.BoosterCardInfo, again.CoinsInfo) = (CardsOf(players.Of(user)), CoinsOf(user));
            return again;
        }
        var answer = OpenBoxes(user, wish);
        // Kept only after success: a refusal throws before this line, so the same key can be tried
        // again.
        players.Keep(user, wish.UniqKey, answer.ToByteArray());
        return answer;
    }

    /// <summary>Pays, draws and gives, all or nothing.</summary>
    Open.Response OpenBoxes(string user, Open.Request wish)
    {
        // An unknown series and one out of season get the same refusal.
        var series = catalogue.Series.FirstOrDefault(s => s.Id == wish.SeriesId && s.IsOpen(tools.Clock.GetLocalNow())) ?? throw Refused(SeasonOver, "box_season_over");
        if (wish.OpenBoxs is not (1 or BoxPrice.Many)) throw new ServerError(ServerError.Malformed, "one box, or ten");
        // Paying comes before drawing, so a refused price leaves the counter, the prizes and the
        // history untouched.
        var player = Pay(players.Of(user), wish);
        var (prizes, left) = (catalogue.In(series).ToList(), players.Left(user, series));
        // Each draw changes left for the next one. ToList makes all draws happen here, once; a
        // lazy sequence would draw again each time it is read, and SetLeft would store the count
        // from before the draws.
        var drawn = Enumerable.Range(0, (int)wish.OpenBoxs).Select(_ => BoxDraw.Next(tools.Random, prizes, ref left)).ToList();
        BestFirst(drawn);
        players.SetLeft(user, series, left);

        // Opened is still the number from before this opening, so FirstFlag is true only for the
        // very first one.
        var result = new OpenBoxResult { LeftOpenBoxsToGainSLevelGoods = (uint)left, FirstFlag = player.Opened == 0 };
        foreach (var prize in drawn)
        {
            // Prizes are won one after the other, so a new prize drawn twice in a ten is collected
            // the first time and a duplicate the second. Luck is added both times, cards only for
            // the duplicate.
            var (isNew, rarity) = (Win(user, prize), Rarity.Of(prize.Rarity));
            result.OpenBoxRewards.Add(new OpenBoxReward { BoxSeries = prize.Series.Id, GoodsId = prize.Id, IsCollect = isNew, GoodsNum = 1 });
            result.LuckyScoreRewards += rarity.Luck;
            if (isNew) continue;
            result.DuplicateGoodsNum++;
            result.CanExchangeBoosterCards += rarity.Cards;
        }
        // The duplicates' cards are left out here on purpose of the exchange: adding them would
        // pay them twice, as they also go into the order below.
        player = player with { Luck = player.Luck + (long)result.LuckyScoreRewards, Opened = player.Opened + drawn.Count };
        players.Save(player);
        // The returned id goes to the phone as OpenBoxOrderId and is what ExchangeDuplicates looks
        // for later.
        var order = tools.Store.First($"""
            insert into box_draw(user, series, prizes, cards, at)
            values({user}, {(long)series.Id}, {string.Join(',', drawn.Select(p => p.Id))}, {(long)result.CanExchangeBoosterCards}, {tools.NowMs}) returning id
            """)!.Value.Number(0);
        clock.Tell(player);
        // Grouped by series because Page describes one series at a time. All prizes count as
        // collected, having just been won or been there before.
        return new()
        {
            OpenBoxResult = result, BoosterCardInfo = CardsOf(player), CoinsInfo = CoinsOf(user), OpenBoxOrderId = order.ToString(),
            CollectBoxs = { drawn.Distinct().GroupBy(p => p.Series).Select(g => Page(g.Key, g, _ => true)) },
        };
    }

    /// <summary>The first of those that are rare is the one that is made most of.</summary>
    static void BestFirst(List<BoxPrize> drawn)
    {
        // Without a rare prize the order stays as drawn. If Rare were 3, rarities 1, 3, 2, 4 would
        // give first = 1 and best = 3, and the swap 1, 4, 2, 3.
        var first = drawn.FindIndex(p => p.Rarity >= Rarity.Rare);
        if (first < 0) return;
        var best = drawn.IndexOf(drawn.MaxBy(p => p.Rarity));
        (drawn[first], drawn[best]) = (drawn[best], drawn[first]);
    }

    bool Win(string user, BoxPrize prize)
    {
        // False when the person has the prize already; it is then not given to wear a second time.
        if (!players.Win(user, prize)) return false;
        wear.Give(user, prize);
        return true;
    }

    /// <summary>The price is worked out here; what was asked only says whether the person saw the same.</summary>
    BoxPlayer Pay(BoxPlayer player, Open.Request wish)
    {
        // OpenBoxes has let through only 1 or BoxPrice.Many, so the cast loses nothing.
        var boxes = (int)wish.OpenBoxs;
        // Free openings count here only if they cover the whole wish; fewer than that go into the
        // price below.
        if (player.Free >= boxes)
        {
            if (wish.CostMode != (uint)Cost.CostAttempts) throw Refused(PriceChanged, "box_price_changed");
            // Waiting starts when the first free opening is used, that is when Next is 0. A wait
            // already running keeps its end.
            return player with { Free = player.Free - boxes, Next = player.Next == 0 ? players.Now + BoxPlayers.SecondsToWait : player.Next };
        }
        foreach (var moment in moments)
        {
            // Next and Now are in seconds, hoursLeft in hours with a fraction. With 3590 seconds
            // to go, the three moments give about 0.997, 1.014 and 0.981 hours; a wait that is
            // over counts as 0.
            var hoursLeft = player.Next == 0 ? 0 : Math.Max((player.Next - players.Now + moment) / 3600, 0);
            var (toBuy, needed) = BoxPrice.Cards(boxes, (ulong)player.Free, (ulong)player.Cards, hoursLeft, BoxConfig.Single, BoxConfig.Ten);
            // With nothing to buy, needed cards are the whole price. Otherwise all the person's
            // cards go and coins pay for the missing ones: with 3 cards and toBuy at 2, that is 3
            // cards and 2 * CardPrice * Coin.
            var (mode, cards, coins) = toBuy == 0 ? (Cost.CostBoosterCard, needed, 0L) : (Cost.CostBeans, player.Cards, toBuy * BoxConfig.CardPrice * Offer.Coin);
            // Mode, cards and coins must all be as the phone showed them, or the next moment is
            // tried. The amounts taken are still those worked out here.
            if (wish.CostMode != (uint)mode || wish.CostBoosterCard != (ulong)cards || wish.CostBeans != (ulong)coins) continue;
            // Checked before anything is taken. Being short of coins ends the attempt instead of
            // going on to another price.
            if (purse.Of(player.User) < coins) throw Refused(NoCoins, "box_no_coins");
            if (coins > 0) purse.Pay(player.User, coins);
            // The hours waited so far were part of the price.
            return player with { Cards = player.Cards - cards, Free = 0, Next = players.Now + BoxPlayers.SecondsToWait };
        }
        // No moment gave the price that was asked, and nothing has been taken.
        throw Refused(PriceChanged, "box_price_changed");
    }

    ServerError Refused(int code, string key) => new(code, code is PriceChanged or SeasonOver ? tools.Texts.Of(key) : key);

    CollectBlindBoxSeries Page(BoxSeries series, IEnumerable<BoxPrize> prizes, Func<BoxPrize, bool> isWon)
    {
        // A series without a season gives null, and both times are then sent as 0.
        var season = series.Season(tools.Clock.GetLocalNow());
        return new()
        {
            BoxSeriesId = series.Id, BoxSeriesNameKey = series.NameKey, CategoryId = series.Category, DescKey = series.AboutKey, IconColor = series.Colour,
            AvailableStartTime = (ulong)(season?.From.ToUnixTimeSeconds() ?? 0), AvailableEndTime = (ulong)(season?.To.ToUnixTimeSeconds() ?? 0),
            CollectBgUrl = Address("ground"), CollectBgUrlSpecial = Address("ground_rare"), BgUrl = Address("logo"), BgUrlSpecial = Address("logo"),
            BoxGoods =
            {
                prizes.Select(p => new CollectBlindBoxGoods
                {
                    GoodsId = p.Id, GoodsNameKey = p.NameKey, GoodsRarityLevel = p.Rarity, GoodsImagePath = p.Picture, Collected = isWon(p),
                    SloganKey = p.LineKey, DescKey = p.LineKey, CardId = p.Card, EasterEggImgUrl = Address("logo"),
                }),
            },
        };

        string Address(string kind) => tools.Files.Absolute("content/" + series.Picture(kind));
    }

    Album.Response AlbumPage(ServerRequest request)
    {
        // A LastBoxSeriesId of 0 starts at the front; otherwise the list goes on behind that
        // series. With series 5, 6, 7, last 5 and size 2, the page is 6 and 7. An id not in the
        // category gives an empty page, and the size is held between 1 and 20.
        var (wish, won) = (request.Message<Album.Request>(), players.WonBy(request.User));
        return new()
        {
            CollectBoxs =
            {
                catalogue.Series.Where(s => s.Category == wish.CategoryId).SkipWhile(s => wish.LastBoxSeriesId != 0 && s.Id != wish.LastBoxSeriesId)
                    .Skip(wish.LastBoxSeriesId == 0 ? 0 : 1).Take((int)Math.Clamp(wish.BoxSeriesSize, 1, 20)).Select(s => Page(s, s.Prizes, p => won.Contains(p.Id))),
            },
        };
    }

    Cards.Response ExchangeDuplicates(ServerRequest request)
    {
        // An id that is no number becomes 0. An order that is missing, belongs to someone else or
        // has been exchanged already ends up with 0 cards, and all are refused as too late.
        var order = long.TryParse(request.Message<Cards.Request>().OpenBoxOrderId, out var id) ? id : 0;
        var cards = tools.Store.First($"select cards from box_draw where id = {order} and user = {request.User}")?.Number(0) ?? 0;
        if (cards == 0) throw Refused(TooLate, "box_nothing_to_exchange");
        // The order is emptied before the cards are credited, so the next exchange of it finds
        // nothing.
        tools.Store.Run($"update box_draw set cards = 0 where id = {order}");
        var player = players.Of(request.User);
        player = player with { Cards = player.Cards + cards };
        players.Save(player);
        return new() { BoosterCardInfo = CardsOf(player) };
    }

    EasterEgg.Response BuyWithLuck(ServerRequest request)
    {
        var wish = request.Message<EasterEgg.Request>();
        // The prize must be a bonus and belong to the series that was named; ordinary prizes
        // cannot be bought with luck.
        if (catalogue.Find(wish.EasterEggGoodsId) is not { Series.Category: BoxSeries.Bonus } prize || prize.Series.Id != wish.BoxSeries) throw new ServerError(ServerError.NotFound, "no such bonus");
        var player = players.Of(request.User);
        if (player.Luck < BoxConfig.LuckForBonus) throw Refused(NoLuck, "box_no_luck");
        // Win both checks and gives, so it has to come after the luck check. If the person has the
        // prize already, this throws before any luck is taken.
        if (!Win(request.User, prize)) throw Refused(HasIt, "box_has_it");
        player = player with { Luck = player.Luck - BoxConfig.LuckForBonus };
        players.Save(player);
        clock.Tell(player);
        return new() { ExchangeResult = new() { IncludeEasterEggGoods = true, OpenBoxRewards = { new OpenBoxReward { BoxSeries = prize.Series.Id, GoodsId = prize.Id, IsCollect = true, GoodsNum = 1 } } } };
    }

    /// <summary>Boxes that the person has opened, the last first.</summary>
    JToken Opened(ServerRequest request) => new JObject
    {
        ["draws"] = new JArray(tools.Store.Rows($"select series, prizes, at from box_draw where user = {request.User} order by id desc limit {MostDraws}").Select(row => new JObject
        {
            ["series_key"] = catalogue.Series.FirstOrDefault(s => (long)s.Id == row.Number(0))?.NameKey,
            ["at"] = row.Number(2),
            ["prizes"] = new JArray(row.Text(1).Split(',').Select(catalogue.Find).Where(p => p != null).Select(p => new JObject
            {
                ["name_key"] = p.NameKey, ["rarity"] = p.Rarity, ["picture"] = tools.Files.Absolute("content/" + p.Picture),
            })),
        })),
    };
}
