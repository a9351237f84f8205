/*
 * Keeps album pages, collected goods, "new" marks and the countdown to a rare box in step with
 * what the server answers. Both public Collect overloads end in the private one, which updates the
 * home info and the album together. ShowsNew gathers marks while the album is open, and EndAlbum
 * saves them.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Kivoro.Blindbox.Protobuf.GameResult;

// What the person has, as answers of the server add to it.
public partial class BlindBoxModel
{
    public void AddToAlbum(ulong categoryId, IReadOnlyCollection<CollectBlindBoxSeries> page)
    {
        // Returning this early means that an empty page creates no album for the category.
        if (page.Count == 0)
            return;
        if (!BlindBoxAlbumDict.TryGetValue(categoryId, out var album))
            BlindBoxAlbumDict[categoryId] = album = [];
        foreach (var series in page)
            if (!album.Exists(s => s.BoxSeriesId == series.BoxSeriesId))
                album.Add(series);
    }

    public void Collect(CollectBlindBoxSeries drawn)
    {
        foreach (var goods in drawn.BoxGoods)
            Collect(drawn.CategoryId, drawn.BoxSeriesId, goods.GoodsId);
    }

    public void Collect(OpenBoxReward reward)
    {
        // A reward names only its series, and the category comes from the config. Without it the
        // album can't be searched, so just the home info gains the goods.
        if (GetSeriesDataBySeriesId(reward.BoxSeries) is { } series)
            Collect(series.CategoryId, series.SeriesId, reward.GoodsId);
        else if (!IsBlindBoxCollected(reward.GoodsId))
            APIPlayerHomeInfoData?.CollectedGoods.Add(new CollectedBlindBoxGoods { GoodsId = reward.GoodsId });
    }

    void Collect(ulong categoryId, ulong seriesId, string goodsId)
    {
        // Keeps CollectedGoods free of doubles when the same goods are drawn again.
        if (IsBlindBoxCollected(goodsId))
            return;
        APIPlayerHomeInfoData?.CollectedGoods.Add(new CollectedBlindBoxGoods { GoodsId = goodsId });
        if (BlindBoxAlbumDict.GetValueOrDefault(categoryId)?.Find(s => s.BoxSeriesId == seriesId)?.BoxGoods.FirstOrDefault(g => g.GoodsId == goodsId) is { } kept)
            kept.Collected = true;
    }

    HashSet<string> seen;
    /// <summary>
    /// Kept apart from seen so that goods stay new for as long as the album is open, however often
    /// ShowsNew is asked.
    /// </summary>
    readonly HashSet<string> seenNow = [];

    static string SeenKey => $"bbox{DataManager.GetMyUid()}seen";

    /// <summary>True until the album has been closed after showing it.</summary>
    public bool ShowsNew(string goodsId)
    {
        seen ??= CacheStorageUtil.Load<HashSet<string>>(SeenKey) ?? [];
        // Goods not yet won aren't marked, so they still count as new once they are.
        if (!IsBlindBoxCollected(goodsId) || seen.Contains(goodsId))
            return false;
        seenNow.Add(goodsId);
        return true;
    }

    public void EndAlbum()
    {
        if (seenNow.Count == 0)
            return;
        // seen can't be null here: ShowsNew loads it before it adds to seenNow.
        seen.UnionWith(seenNow);
        seenNow.Clear();
        CacheStorageUtil.Save(SeenKey, seen);
    }

    /// <summary>How many boxes of the series are left until a rare one.</summary>
    public void SetLeftToRare(ulong seriesId, uint boxes)
    {
        var entry = listGainGoods.FindLast(g => g.SeriesId == seriesId);
        if (entry == null)
            listGainGoods.Add(entry = new() { SeriesId = seriesId });
        entry.LeftOpenBoxsToGainSLevelGoods = boxes;
    }
}
