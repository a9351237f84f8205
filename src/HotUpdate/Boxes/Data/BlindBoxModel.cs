/*
 * Holds the server's answers and the numbers derived from them, and answers lookups over both.
 * Init creates the album and the preview factory; InitModel and SetServerDate then belong to the
 * arrival of the config, and SetAPIPlayerHomeInfo to that of the home info, which relies on the
 * config for the clock and the series. Most lookups bear a missing config and give null, an empty
 * list or false. Lists are built anew on each call, but the series and goods in them are the
 * shared ones.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using Config = Kivoro.Blindbox.Protobuf.APIGameResourcesConfig.Response;
using Exchanged = Kivoro.Blindbox.Protobuf.APIPlayerExchangeEasterEgg.Response;
using Home = Kivoro.Blindbox.Protobuf.APIPlayerHomeInfo.Response;
using Opened = Kivoro.Blindbox.Protobuf.APIPlayerOpenBox.Response;

/// <summary>All that a visit knows: what there is to win, what the person has, and what was drawn last.</summary>
public partial class BlindBoxModel
{
    public class EnterParams
    {
        public string PreviousPage;
        public string PreviousPage2;
        /// <summary>
        /// Text, not a number; SetEnterParams parses it.
        /// </summary>
        public string seriesId;
    }

    /// <summary>One outfit to look at.</summary>
    public class BlindBoxAvatarPreviewData
    {
        public string CardId;
        public ulong Category;
        public string GoodsId;
        public uint Quality;
        public string NameKey, DescKey, SloganKey, SeriesNameKey, SeriesDescKey, SeriesLogo, EasterEggLogo;
        public bool Collected;
        public GoodsAsset GoodsAsset;
    }

    const string HomePage = "PageHomeAggregate";

    public string BlindBoxJsonParams { get; set; }
    public Config APIGameResourcesConfigData;
    public Home APIPlayerHomeInfoData;
    public Exchanged APIPlayerExchangeEasterEggData;
    public Opened APIPlayerOpenBoxData;

    /// <summary>The album's pages so far, by category.</summary>
    public Dictionary<ulong, List<CollectBlindBoxSeries>> BlindBoxAlbumDict;
    public BlindBoxDataFactory DataFactory;

    /// <summary>Has never opened a box.</summary>
    public bool isNewUser;
    /// <summary>
    /// SetAPIPlayerHomeInfo chooses this anew whenever there are series to choose from.
    /// </summary>
    public ulong curSeriesId;
    public bool isFromNewUser;
    public string previousPage = HomePage;
    public ulong enterSeriesId;

    /// <summary>Where the page is to begin; -1 once that was done.</summary>
    public int enterSeriesIndex = -1, enterBonusIndex = -1;

    /// <summary>Boxes that cost nothing.</summary>
    public int gotchaNum;
    /// <summary>
    /// Not before the server's present when set, so a cool-down that is over reads as now rather
    /// than as a past time.
    /// </summary>
    public DateTime nextAddNumTime;
    public ulong accCardNum;
    public bool hasGetAccCard;
    /// <summary>
    /// The score needed comes from the config, the current one from the box status.
    /// </summary>
    public ulong bonusNeedNum, bonusCurNum, bonusAddNum;

    /// <summary>In ten-thousandths of a coin.</summary>
    public ulong kivoroCoinNum;
    public ulong bonusNextAttempts;

    /// <summary>By series: boxes until one is certain to hold something rare.</summary>
    public List<PlayerLeftOpenBoxsToGainSLevelGoods> listGainGoods = [];
    public bool isTest;
    /// <summary>
    /// The local clock as SetServerDate found it; GetServerDateNow measures from here how much time
    /// has passed.
    /// </summary>
    public DateTime serverStartTime;

    public void Init()
    {
        BlindBoxAlbumDict = [];
        DataFactory = new(this);
    }

    public void Dispose()
    {
        DataFactory.Dispose();
        BlindBoxAlbumDict.Clear();
    }

    public void SetEnterParams()
    {
        (previousPage, enterSeriesId) = (HomePage, 0);
        if (string.IsNullOrEmpty(BlindBoxJsonParams))
            return;
        // The JSON text null reads as no object, and then the defaults set above stay.
        var from = Json.Read<EnterParams>(BlindBoxJsonParams) ?? new();
        if (!string.IsNullOrEmpty(from.PreviousPage))
            previousPage = from.PreviousPage;
        // Comes second on purpose: when both pages are given, PreviousPage2 wins.
        if (!string.IsNullOrEmpty(from.PreviousPage2))
            previousPage = from.PreviousPage2;
        // NumberStyles.None takes digits only, so "12" gives 12, while "+12", " 12", an empty text
        // or null leave 0.
        ulong.TryParse(from.seriesId, NumberStyles.None, CultureInfo.InvariantCulture, out enterSeriesId);
    }

    /// <summary>
    /// The config has to be set before this; only its GameLogic may be missing, which gives 0.
    /// </summary>
    public void InitModel() => bonusNeedNum = APIGameResourcesConfigData.GameLogic?.LuckyScoreEasterEgg ?? 0;

    /// <summary>
    /// Belongs right after the config arrives: any delay between the two makes the server's clock
    /// run late by as much.
    /// </summary>
    public void SetServerDate() => serverStartTime = Now;

    // The phone's clock, which tests and walks can set.
    static DateTime Now => TimeUtils.Clock.GetUtcNow().LocalDateTime;

    /// <summary>
    /// Adds the time passed locally to the server's own time, so a wrong phone clock cancels out.
    /// If the server said 12:00:00 when the phone read 12:05:00, then at 12:05:30 on the phone this
    /// gives 12:00:30. Without a server time it falls back to the phone.
    /// </summary>
    public DateTime GetServerDateNow() => APIGameResourcesConfigData is not { SystemTimeSecond: > 0 and var then }
        ? Now
        : LocalTime(then) + (Now - serverStartTime);

    /// <summary>
    /// The cap is the last second of the year 9999; FromUnixTimeSeconds throws beyond it, and a
    /// larger ulong could turn negative in the cast.
    /// </summary>
    public static DateTime LocalTime(ulong unixSeconds) => DateTimeOffset.FromUnixTimeSeconds((long)Math.Min(unixSeconds, 253402300799)).LocalDateTime;

    public void SetAPIPlayerHomeInfo(Home response)
    {
        APIPlayerHomeInfoData = response;
        // A missing status counts as all zeros, which also makes the person a new user.
        var status = response.StatusInfo ?? new();
        UpdatePlayerBoxStatusInfo(status);
        isNewUser = status.TotalAttempts == 0;
        accCardNum = response.BoosterCardInfo?.BoosterCards ?? 0;
        kivoroCoinNum = response.CoinsInfo?.Beans ?? 0;
        // An empty list doesn't wipe the counts known so far, including those from SetLeftToRare.
        if (response.LeftOpenBoxsToGainSLevelGoods.Count > 0)
            listGainGoods = [.. response.LeftOpenBoxsToGainSLevelGoods];
        // Prefers the second series: with five the index is 1, with a single one it is 0. Without
        // any, the old choice stays.
        if (GetListSeries() is { Count: > 0 } series)
            curSeriesId = series[Math.Min(1, series.Count - 1)].SeriesId;
    }

    public void UpdatePlayerBoxStatusInfo(PlayerBoxStatusInfo status)
    {
        // Pushes renew it too, and the pay panel asks whether a clock runs.
        if (APIPlayerHomeInfoData != null)
            APIPlayerHomeInfoData.StatusInfo = status;
        // Capped before the cast, so that a huge count can't turn negative.
        gotchaNum = (int)Math.Min(status.AvailableAttempts, int.MaxValue);
        var now = GetServerDateNow();
        // CoolDownSecond is a moment in Unix seconds, not a duration. Zero lies in 1970, so it
        // counts as over.
        var then = LocalTime(status.CoolDownSecond);
        nextAddNumTime = then > now ? then : now;
        (bonusCurNum, bonusNextAttempts) = (status.TotalLuckyScore, status.TotalAttempts);
    }

    public List<BlindBoxSeries> GetListSeries() =>
        [.. (IEnumerable<BlindBoxSeries>)APIGameResourcesConfigData?.BlindBoxSeries?.Where(s => s.CategoryId != BlindBoxConst.CATEGORY_BONUS) ?? []];

    /// <summary>
    /// Goods whose series the config lacks have no category to compare and are left out.
    /// </summary>
    public List<BlindBoxGoods> GetBonusList() => Goods(g => GetSeriesDataBySeriesId(g.SeriesId)?.CategoryId == BlindBoxConst.CATEGORY_BONUS);

    List<BlindBoxGoods> Goods(Func<BlindBoxGoods, bool> which) => [.. (IEnumerable<BlindBoxGoods>)APIGameResourcesConfigData?.BlindBoxGoods?.Where(which) ?? []];

    public BlindBoxCategory GetCategoryById(ulong id) => APIGameResourcesConfigData?.BlindBoxCategorys.FirstOrDefault(c => c.CategoryId == id);

    public BlindBoxCategory GetCategoryBySeriesId(ulong seriesId) => GetSeriesDataBySeriesId(seriesId) is { } series ? GetCategoryById(series.CategoryId) : null;

    public BlindBoxSeries GetSeriesDataBySeriesId(ulong seriesId) => APIGameResourcesConfigData?.BlindBoxSeries.FirstOrDefault(s => s.SeriesId == seriesId);

    public List<BlindBoxGoods> GetBlindBoxesBySeriesId(ulong seriesId) => Goods(g => g.SeriesId == seriesId);

    public BlindBoxGoods GetBlindBoxGoodsByGoodsId(string goodsId) => APIGameResourcesConfigData?.BlindBoxGoods.FirstOrDefault(g => g.GoodsId == goodsId);

    /// <summary>The series' own and those that others lend it: the rare ones first, and its own before the others.</summary>
    public List<BlindBoxGoods> GetBlendSeriesGoodsBySeriesId(ulong seriesId) =>
        [.. Goods(g => g.SeriesId == seriesId || g.PreviewSeriesIdSet.Contains(seriesId)).OrderByDescending(g => g.RarityLevel).ThenBy(g => g.SeriesId != seriesId)];

    /// <summary>
    /// Goes by the lending list alone, whichever series the goods belong to.
    /// </summary>
    public List<BlindBoxGoods> GetDuplicateBlindBoxesBySeriesIdFromAll(ulong seriesId) => Goods(g => g.PreviewSeriesIdSet.Contains(seriesId));

    /// <summary>
    /// Returns how many are collected and puts the total in count; goods lent by other series count
    /// in neither. In the mock data series 1 gives 1 of 10.
    /// </summary>
    public int GetSeriesCollectedInfo(ulong seriesId, out int count)
    {
        var goods = GetBlindBoxesBySeriesId(seriesId);
        count = goods.Count;
        return goods.Count(g => IsBlindBoxCollected(g.GoodsId));
    }

    /// <summary>
    /// False also while no home info has arrived.
    /// </summary>
    public bool IsBlindBoxCollected(string goodsId) => APIPlayerHomeInfoData?.CollectedGoods.Any(g => g.GoodsId == goodsId) ?? false;

    public string GetAssetPathByKey(string key) => APIGameResourcesConfigData?.GameAssetInfos?.FirstOrDefault(a => a.AssetKey == key) is { } asset
        ? PathOf(asset.AssetPath, asset.AssetId) : null;

    /// <summary>
    /// A written path wins, and the id is resolved only when there is none. Effects and sounds both
    /// rely on this.
    /// </summary>
    public static string PathOf(string assetPath, string assetId) => string.IsNullOrEmpty(assetPath) ? AssetUtility.LoadAssetItemResourcePath(assetId) : assetPath;

    /// <summary>
    /// AddToAlbum appends, so the last entry is the last series received. A missing or empty album
    /// gives 0.
    /// </summary>
    public ulong GetAlbumLastSeriesIdOfHistoryRequest(ulong categoryId) => BlindBoxAlbumDict.GetValueOrDefault(categoryId) is [.., var last] ? last.BoxSeriesId : 0;

    public bool CanFreeGotcha() => gotchaNum > 0;

    public bool CanGotchaWithoutBeans(int openBoxNum, BlindBoxMdu mdu)
    {
        // PayCtrl decides: the answer is yes when no more cards are needed. The sum in the log
        // only informs; it counts a free box as the cards for a single draw, in the mock data 1 +
        // 1 * 24 = 25. It reads GameLogic directly, so the config must be there.
        var (needAccCard, accNeedWithoutCard) = mdu.CtrlGroup.PayCtrl.GetNeedAccCardNum(openBoxNum, false);
        YLog.Debug($"curCardNum:{accCardNum + (ulong)gotchaNum * APIGameResourcesConfigData.GameLogic.SingeDrawBoosterCards} needAccCard:{needAccCard} accNeedWithoutCard:{accNeedWithoutCard}");
        return needAccCard == 0;
    }

    public bool CanTenGotchaWithoutBeans(BlindBoxMdu mdu) => CanGotchaWithoutBeans(10, mdu);
}
