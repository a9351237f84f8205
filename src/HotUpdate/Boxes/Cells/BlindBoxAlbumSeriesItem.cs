/*
 * Lays out one row of the album and works out its height. A normal series takes one row with all
 * its outfits, and its height follows from the text and the number of outfits. The bonus series is
 * spread over several rows of two, of which only the first carries the heading. Init must run
 * before SetData, because the layout is calculated from the sizes it measures.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Extension;
using Kivoro.Blindbox.Protobuf.GamePanoramic;

namespace KivoroFramework;

/// <summary>A series with all its outfits, or two of the outfits that luck buys.</summary>
public class BlindBoxAlbumSeriesItem : Behaviour
{
    [Authored] Image imgSeriesLogo;
    [Authored] Label tmpSeriesName, tmpOpeningTime, tmpCollectInfo;
    [Authored] RectTransform avatarGroupRectT;
    [Authored] List<BlindBoxAlbumSeriesAvatarItem> avatarItemList = [];
    [Authored] float startOffset, spaceDescAndTime, spaceTmpAndAvatar;

    float originH, minDescHOneLine;
    GridLayout normalAvatarLg;
    BlindBoxMdu blindBoxMdu;
    CollectBlindBoxSeries seriesData;
    int itemIdx;

    RectTransform Rect => (RectTransform)Transform;

    public void Init(BlindBoxMdu mdu)
    {
        // Measures only once. SetHeight changes Rect later, and a second measurement would take
        // that height for the authored one.
        if (blindBoxMdu != null)
            return;
        blindBoxMdu = mdu;
        originH = Rect.Size.Y;
        minDescHOneLine = ((RectTransform)tmpSeriesName.Transform).Rect.Height;
        normalAvatarLg = avatarGroupRectT.Get<GridLayout>();
    }

    public void SetData(CollectBlindBoxSeries series, int index)
    {
        (seriesData, itemIdx) = (series, index);
        if (series.CategoryId == BlindBoxConst.CATEGORY_BONUS)
        {
            HandleEasterEggSeries();
            return;
        }
        _ = imgSeriesLogo.LoadImageFromUrlAsync(series.BgUrl);
        HandleNormalSeries();
    }

    int GetCollectedCount() => seriesData.BoxGoods.Count(g => g.Collected);

    void HandleEasterEggSeries()
    {
        // Only the first bonus row has the heading; the others hide it and shrink to the height of
        // the outfits.
        bool isHead = itemIdx == 0;
        tmpSeriesName.Text = BlindBoxConst._(seriesData.BoxSeriesNameKey);
        tmpSeriesName.Color = tmpSeriesName.Color with { A = isHead ? 1 : 0 };
        tmpCollectInfo.SceneObject.SetActive(isHead);
        // Counts the whole series, not just the two outfits of this row.
        tmpCollectInfo.Text = $"{GetCollectedCount()}/{seriesData.BoxGoods.Count}";
        SetHeight(isHead ? originH : avatarGroupRectT.Rect.Height);
        // Row 0 takes goods 0 and 1, row 3 goods 6 and 7. With an odd number the last row gets a
        // single one.
        RefreshAvatarItems([.. seriesData.BoxGoods.Skip(itemIdx * 2).Take(2)]);
    }

    void HandleNormalSeries()
    {
        tmpSeriesName.Text = BlindBoxConst.SeriesLine(seriesData.BoxSeriesNameKey, seriesData.DescKey);
        int collected = GetCollectedCount(), all = seriesData.BoxGoods.Count;
        tmpCollectInfo.Text = collected == all ? BlindBoxConst._(BlindBoxConst.KEY_ALBUM_COLLECTION_FULL) : $"{collected}/{all}";
        tmpOpeningTime.Text = HasTimes
            ? $"{BlindBoxModel.LocalTime(seriesData.AvailableStartTime):yyyy.MM.dd} - {BlindBoxModel.LocalTime(seriesData.AvailableEndTime):yyyy.MM.dd}" : "";
        RefreshAvatarItems(seriesData.BoxGoods);
        // Has to follow the texts above, because the preferred height of the name depends on what
        // it says.
        float height = CalculateItemHeight(out float descH, out float avatarH);
        var time = (RectTransform)tmpOpeningTime.Transform;
        // Y runs downwards as negative values, so the time line moves down by the full height of
        // the description.
        time.AnchoredPosition = time.AnchoredPosition with { Y = -(startOffset + descH + spaceDescAndTime) };
        avatarGroupRectT.SetSize(1, avatarH);
        SetHeight(height);
    }

    /// <summary>
    /// The bitwise or is zero only if both times are zero, so one known time is enough to show the
    /// line.
    /// </summary>
    bool HasTimes => seriesData.CategoryId == BlindBoxConst.CATEGORY_LIMIT && (seriesData.AvailableStartTime | seriesData.AvailableEndTime) != 0;

    float CalculateItemHeight(out float descH, out float avatarH)
    {
        // Rounds down to whole lines, with at least one: a preferred height of 65 at 30 a line
        // gives 2 lines, 60.
        descH = MathF.Floor(MathF.Max(tmpSeriesName.PreferredHeight, minDescHOneLine) / minDescHOneLine) * minDescHOneLine;
        float timeH = HasTimes ? ((RectTransform)tmpOpeningTime.Transform).Rect.Height : 0;
        // Division rounded up: 7 outfits in 3 columns make (7 + 2) / 3 = 3 rows. Three rows have
        // two gaps between them, and Max keeps the gaps from turning negative when there are no
        // outfits.
        int rows = (seriesData.BoxGoods.Count + normalAvatarLg.ConstraintCount - 1) / normalAvatarLg.ConstraintCount;
        avatarH = normalAvatarLg.CellSize.Y * rows + normalAvatarLg.Spacing.Y * Math.Max(rows - 1, 0) + normalAvatarLg.Padding.Along(1);
        // Both spaces count even when there is no time line; only the line's own height drops out.
        return MathF.Max(startOffset, 0) + descH + timeH + avatarH + spaceDescAndTime + spaceTmpAndAvatar;
    }

    void SetHeight(float height) => Rect.SetSize(1, height);

    void RefreshAvatarItems(IReadOnlyList<CollectBlindBoxGoods> goods)
    {
        // Cells are authored, not created, so the length of this list limits how many outfits can
        // show. Spare cells are hidden, as they may hold an earlier series.
        for (int i = 0; i < avatarItemList.Count; i++)
        {
            avatarItemList[i].SceneObject.SetActive(i < goods.Count);
            if (i < goods.Count)
                avatarItemList[i].SetData(blindBoxMdu, seriesData, goods[i]);
        }
    }
}
