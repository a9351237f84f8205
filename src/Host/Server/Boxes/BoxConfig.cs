/*
 * Builds the answer that describes the boxes to the 3D part: costs, rarities, series, prizes,
 * assets and sounds. For joins the constants with the catalogue, the series open at the local time
 * and the user's own outfit, so an answer fits one person and one moment. The two Describe methods
 * turn a series and a prize into their records.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using Newtonsoft.Json.Linq;
using Config = Kivoro.Blindbox.Protobuf.APIGameResourcesConfig.Response;

namespace Host.Server.Boxes;

/// <summary>What the 3D part has to know about the boxes, with each prize as this person would wear it.</summary>
sealed class BoxConfig(ServerTools tools, BoxCatalogue catalogue, BoxWear wear)
{
    /// <summary>The 3D part reckons with a card an hour and a box a day.</summary>
    public const uint Single = Wire.BoxPrice.HoursToWait, Ten = 192;

    public const int CardPrice = 1, LuckForBonus = 100;

    /// <summary>
    /// Sent as both the current and the latest version, so the answer never announces a newer one.
    /// </summary>
    const int Version = 1;

    public Config For(string user)
    {
        // One moment serves the filter and the dates, so a timed series is listed with the same
        // season that let it through.
        var now = tools.Clock.GetLocalNow();
        var files = tools.Catalogue.Read("boxes");
        // Bonus needs its own test because IsOpen is false for it. A timed series drops out at
        // 00:00 on the 28th, 27 days after the first, and is back when the next month begins.
        var series = catalogue.Series.Where(s => s.Category == Boxes.BoxSeries.Bonus || s.IsOpen(now)).ToList();
        // The discount rate is the cost of Ten as a percentage of Many single boxes, in whole
        // numbers: with Single 24 and Many 10, 192 * 100 / 240 gives "80". The goods take in every
        // prize, so some may name a series that the list leaves out.
        return new()
        {
            GameResourcesVersion = Version, LatestGameResourcesVersion = Version,
            GameAssetInfos = { Named("effects").Select(p => new GameAssetInfo { AssetKey = p.Name, AssetPath = (string)p.Value }) },
            GameSoundInfos = { Named("sounds").Select(p => new GameSoundInfo { SoundKey = p.Name, AssetPath = (string)p.Value }) },
            GameLogic = new()
            {
                CooldownSeconds = BoxPlayers.SecondsToWait, SingeDrawBoosterCards = Single, TenDrawBoosterCards = Ten, LuckyScoreEasterEgg = LuckForBonus,
                MaxAccumulatedBoxAttempts = BoxPlayers.MostFree, TenDrawBoosterCardsDiscountRate = (Ten * 100 / (Single * Wire.BoxPrice.Many)).ToString(), Version = Version,
            },
            BoosterCard = new() { PriceBeans = CardPrice, ReduceCoolDownSeconds = 3600 },
            BlindBoxGoodsRaritys = { Rarity.All.Select(r => new BlindBoxGoodsRarity { RarityLevel = r.Level, DisassembleToBoosterCards = r.Cards, LuckyScore = r.Luck }) },
            // The album also shows what can't be won at the moment.
            BlindBoxCategorys = { catalogue.Series.Select(s => s.Category).Distinct().Order().Select(id => new BlindBoxCategory { CategoryId = id, NameKey = "box_category_" + id }) },
            BlindBoxSeries = { series.Select(s => Describe(s, now)) },
            BlindBoxGoods = { catalogue.Prizes.Select(p => Describe(p, user)) },
            CdnDomain = tools.Files.Address + "content/",
            LogicShow = new() { LoadingImgUrl = Address("server/boxes/loading.png") },
            SystemTimeSecond = (ulong)(tools.NowMs / 1000),
        };

        // A section that is missing or no object gives no entries instead of failing.
        System.Collections.Generic.IEnumerable<JProperty> Named(string what) => (files[what] as JObject ?? []).Properties();
    }

    string Address(string path) => tools.Files.Absolute("content/" + path);

    BlindBoxSeries Describe(Boxes.BoxSeries series, System.DateTimeOffset now)
    {
        // Null for a series that isn't timed; both times are then sent as 0.
        var season = series.Season(now);
        return new()
        {
            SeriesId = series.Id, CategoryId = series.Category, NameKey = series.NameKey, DescKey = series.AboutKey, IconColor = series.Colour,
            Asset = "box_" + series.Name, AssetBg = "box_ground_" + series.Name,
            IconUrl = Address(series.Picture("icon")), IconSelectUrl = Address(series.Picture("icon_chosen")), BgUrl = Address(series.Picture("logo")),
            BgUrlSpecial = Address(series.Picture("logo")), CollectBgUrl = Address(series.Picture("ground")), CollectBgUrlSpecial = Address(series.Picture("ground_rare")),
            AvailableStartTime = (ulong)(season?.From.ToUnixTimeSeconds() ?? 0), AvailableEndTime = (ulong)(season?.To.ToUnixTimeSeconds() ?? 0),
        };
    }

    /// <summary>
    /// The prize's pieces go beside DressJson, not into it: Base writes only those of the user's
    /// own items whose kind the prize doesn't bring.
    /// </summary>
    BlindBoxGoods Describe(BoxPrize prize, string user) => new()
    {
        SeriesId = prize.Series.Id, CategoryId = prize.Series.Category, GoodsId = prize.Id, NameKey = prize.NameKey, RarityLevel = prize.Rarity, ImagePath = prize.Picture,
        DescKey = prize.LineKey, SloganKey = prize.LineKey, EasterEggImgUrl = Address(prize.Series.Picture("logo")), PreviewSeriesIdSet = { prize.AlsoIn }, CardId = prize.Card,
        GoodsAsset = new GoodsAsset { DressJson = wear.Base(user, prize), GoodsAssetIds = { prize.Pieces } },
    };
}
