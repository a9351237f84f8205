/*
 * Shows one series of the album with the rewards just won marked as new. SetData comes first: it
 * fills the cells, counts the new outfits and remembers whether the series is complete. The page
 * then slides in, its new cells can be found with GetNewItem and flipped, and PlayCollectFullAnim
 * ends with either the completion effect or the "+ n" label.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GameResult;

namespace KivoroFramework;

/// <summary>The album's page of a series, with what has just come to it.</summary>
public class BlindBoxResultSeriesItem : Behaviour
{
    const float Below = -100;

    [Authored] Label m_TmpSeriesName, m_TmpProgressAdd;
    [Authored] Animator m_FullCollectAnim;
    [Authored] List<BlindBoxResultSeriesAvatarItem> m_AvatarItemList = [];

    bool isCollectFull;

    RectTransform root => (RectTransform)Transform;

    public void SetData(BlindBoxMdu mdu, ulong seriesId, IReadOnlyList<OpenBoxReward> rewards)
    {
        var series = mdu.Model.GetSeriesDataBySeriesId(seriesId);
        var goods = mdu.Model.GetBlindBoxesBySeriesId(seriesId);
        m_TmpSeriesName.Text = BlindBoxConst._(series?.NameKey);
        int added = 0;
        for (int i = 0; i < m_AvatarItemList.Count; i++)
        {
            // With 8 cells and 6 goods, cells 6 and 7 are hidden.
            m_AvatarItemList[i].SceneObject.SetActive(i < goods.Count);
            if (i >= goods.Count)
                continue;
            // The first reward with this id decides; without one the outfit isn't new.
            bool isNew = rewards.FirstOrDefault(r => r.GoodsId == goods[i].GoodsId)?.IsCollect ?? false;
            m_AvatarItemList[i].SetData(mdu, series, goods[i], mdu.Model.IsBlindBoxCollected(goods[i].GoodsId), isNew);
            added += isNew ? 1 : 0;
        }
        isCollectFull = goods.TrueForAll(g => mdu.Model.IsBlindBoxCollected(g.GoodsId));
        m_TmpProgressAdd.Text = "+ " + added.ToString(CultureInfo.InvariantCulture);
        // Both stay hidden until PlayCollectFullAnim picks one.
        m_TmpProgressAdd.SceneObject.SetActive(false);
        m_FullCollectAnim.SceneObject.SetActive(false);
    }

    public System.Threading.Tasks.Task PlayExpandAnim() => Slide(0, Below, 0, 0.5f, Ease.OutCubic);

    public System.Threading.Tasks.Task PlayShrinkAnim() => Slide(1, root.Rect.Height, Below, 0.35f, Ease.InCubic);

    System.Threading.Tasks.Task Slide(float pivot, float from, float to, float seconds, Ease ease)
    {
        // The pivot goes first because the position is measured to it. Expanding moves the bottom
        // edge from -100 to 0; shrinking starts with the top edge at the page's height, say 600,
        // and takes it down to -100.
        root.Pivot = new(0.5f, pivot);
        root.AnchoredPosition = root.AnchoredPosition with { Y = from };
        return root.TweenAnchoredY(to, seconds).SetEase(ease).Done();
    }

    /// <summary>
    /// Takes 3.25 seconds for a complete series, otherwise 1.
    /// </summary>
    public async System.Threading.Tasks.Task PlayCollectFullAnim()
    {
        if (isCollectFull)
        {
            m_FullCollectAnim.SceneObject.SetActive(true);
            await BlindBoxWaits.Seconds(2.25f);
        }
        else
        {
            m_TmpProgressAdd.SceneObject.SetActive(true);
        }
        await BlindBoxWaits.Seconds(1);
    }

    /// <summary>
    /// Hidden cells can still carry the id of an earlier series, hence the test for active ones.
    /// Null when nothing matches.
    /// </summary>
    public BlindBoxResultSeriesAvatarItem GetNewItem(string goodsId) => m_AvatarItemList.Find(i => i.SceneObject.ActiveSelf && i.GoodsId == goodsId);
}
