/*
 * Turns goods from the config, or a series from the album, into the flat entries that the preview
 * shows. Both fill methods first call Release, which moves the old entries to a pool, and then
 * Take one entry per goods, so PreviewDataList has the order and length of the source. Entries are
 * reused, so one kept from an earlier fill may later describe another outfit.
 */
using System.Collections.Generic;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using PreviewData = BlindBoxModel.BlindBoxAvatarPreviewData;

/// <summary>The outfits that the preview leafs through.</summary>
public class BlindBoxDataFactory(BlindBoxModel model)
{
    /// <summary>
    /// Pooled entries still carry their old values, so both fill methods have to set every field; a
    /// new field needs a line in each.
    /// </summary>
    readonly Stack<PreviewData> previewDataPool = new();

    public List<PreviewData> PreviewDataList { get; } = [];

    /// <summary>The one to begin with.</summary>
    public int PreviewIndex { get; private set; }

    /// <param name="previewIndex">Counts before the id when it is one.</param>
    public void BlindBoxGoods2PreviewData(IReadOnlyList<BlindBoxGoods> goodsList, string goodsId, int previewIndex)
    {
        Release();
        for (int i = 0; i < goodsList.Count; i++)
        {
            var goods = goodsList[i];
            // May be null for a series that the config lacks; the entry then gets category 0 and
            // no series texts.
            var series = model.GetSeriesDataBySeriesId(goods.SeriesId);
            if (goods.GoodsId == goodsId)
                PreviewIndex = i;
            var data = Take();
            (data.CardId, data.Category, data.GoodsId, data.Quality) = (goods.CardId, series?.CategoryId ?? 0, goods.GoodsId, goods.RarityLevel);
            (data.NameKey, data.DescKey, data.SloganKey, data.EasterEggLogo) = (goods.NameKey, goods.DescKey, goods.SloganKey, goods.EasterEggImgUrl);
            (data.SeriesNameKey, data.SeriesDescKey, data.SeriesLogo) = (series?.NameKey, series?.DescKey, series?.BgUrl);
            (data.Collected, data.GoodsAsset) = (model.IsBlindBoxCollected(goods.GoodsId), goods.GoodsAsset);
        }
        // An index out of range, such as -1, leaves the place found by id, or 0 if the id wasn't
        // found either.
        if (previewIndex >= 0 && previewIndex < goodsList.Count)
            PreviewIndex = previewIndex;
    }

    public void CollectBlindBoxGoods2PreviewData(CollectBlindBoxSeries series, string goodsId)
    {
        Release();
        for (int i = 0; i < series.BoxGoods.Count; i++)
        {
            var goods = series.BoxGoods[i];
            if (goods.GoodsId == goodsId)
                PreviewIndex = i;
            // Album goods say themselves whether they are collected; only a missing GoodsAsset is
            // looked up in the config.
            var data = Take();
            (data.CardId, data.Category, data.GoodsId, data.Quality) = (goods.CardId, series.CategoryId, goods.GoodsId, goods.GoodsRarityLevel);
            (data.NameKey, data.DescKey, data.SloganKey, data.EasterEggLogo) = (goods.GoodsNameKey, goods.DescKey, goods.SloganKey, goods.EasterEggImgUrl);
            (data.SeriesNameKey, data.SeriesDescKey, data.SeriesLogo) = (series.BoxSeriesNameKey, series.DescKey, series.BgUrl);
            (data.Collected, data.GoodsAsset) = (goods.Collected, goods.GoodsAsset ?? model.GetBlindBoxGoodsByGoodsId(goods.GoodsId)?.GoodsAsset);
        }
    }

    PreviewData Take()
    {
        var data = previewDataPool.TryPop(out var used) ? used : new();
        PreviewDataList.Add(data);
        return data;
    }

    void Release()
    {
        // Push before clearing, or the entries would be lost to the pool.
        PreviewDataList.ForEach(previewDataPool.Push);
        PreviewDataList.Clear();
        PreviewIndex = 0;
    }

    public void Dispose()
    {
        previewDataPool.Clear();
        PreviewDataList.Clear();
    }
}
