/*
 * Takes the result of one box, ten boxes or an exchange from the model and lays it out. OnAwake
 * has to come first, as it fetches the collection and the canvas group. SetData then stores mode
 * and rewards and calls PrepareEnvironment, PopulateData and AnimProcess in that order: the first
 * hides what comes later and finds the rare item, the second writes the texts and gathers the new
 * rewards, and the third starts the reveal from those fields. A missing result becomes an empty
 * reward list.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using Kivoro.Blindbox.Protobuf.GameResult;

namespace KivoroFramework;

/// <summary>What was in the boxes, and what one does with it.</summary>
public partial class BlindBoxResultPanel : BlindBoxBasePanel<APP.BlindBoxResultPanelRef, BlindBoxRewardsNode>
{
    /// <summary>
    /// SetData casts these from its first argument, so callers pass 1, 2 or 3 and the numbers must
    /// stay.
    /// </summary>
    public enum EOpenBoxMode { One = 1, Ten, Exchange }

    /// <summary>
    /// Indices into openBoxRewards, filled by PopulateData, of the rewards that the reveal plays
    /// into the collection. Empty means that the collection doesn't open.
    /// </summary>
    readonly List<int> newRewardIdxList = [];
    /// <summary>
    /// Null until the first ten result, then kept for later ones.
    /// </summary>
    List<BlindBoxMultipleAvatarItem> multipleAvatarItemList;
    BlindBoxResultSeriesItem scriptCollection;
    EOpenBoxMode openBoxMode;
    OpenBoxResult openBoxResult;
    IReadOnlyList<OpenBoxReward> openBoxRewards;
    CanvasGroup canvasGroup;

    /// <summary>The rare one of ten; -1 for none.</summary>
    int t01ItemIdx = -1;

    BlindBoxModel Model => BlindBoxMdu.Model;
    BlindBoxCtrlGroup Ctrl => BlindBoxMdu.CtrlGroup;
    bool IsTen => openBoxMode == EOpenBoxMode.Ten;

    public override void OnAwake()
    {
        base.OnAwake();
        scriptCollection = viewRef.GoSeriesItem.Get<BlindBoxResultSeriesItem>();
        canvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        OnRegisterEvents();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without an int as first argument the result is logged and treated as one of ten.
        openBoxMode = EOpenBoxMode.Ten;
        if (args is [int mode, ..])
            openBoxMode = (EOpenBoxMode)mode;
        else
            YLog.Error("a result of no kind");
        openBoxResult = openBoxMode == EOpenBoxMode.Exchange ? Model.APIPlayerExchangeEasterEggData?.ExchangeResult : Model.APIPlayerOpenBoxData?.OpenBoxResult;
        openBoxRewards = openBoxResult?.OpenBoxRewards.ToList() ?? [];
        PrepareEnvironment();
        PopulateData();
        AnimProcess();
    }

    /// <summary>
    /// Alpha and raycasts change together, so a group that can't be seen doesn't take taps either.
    /// The object itself stays active.
    /// </summary>
    static void Show(CanvasGroup group, bool isShown) => (group.Alpha, group.BlocksRaycasts) = (isShown ? 1 : 0, isShown);

    /// <summary>
    /// Null when the index lies past the last reward.
    /// </summary>
    BlindBoxGoods GoodsOf(int index) => index < openBoxRewards.Count ? Model.GetBlindBoxGoodsByGoodsId(openBoxRewards[index].GoodsId) : null;

    /// <summary>
    /// An exchange always counts, a single box only if its series is in the bonus category, and a
    /// ten result never does. Such a prize gets its own title and isn't played into the collection.
    /// </summary>
    bool IsEasterEgg => openBoxMode == EOpenBoxMode.Exchange
        || openBoxMode == EOpenBoxMode.One && openBoxRewards is [var first, ..] && Model.GetSeriesDataBySeriesId(first.BoxSeries)?.CategoryId == BlindBoxConst.CATEGORY_BONUS;

    /// <summary>
    /// Undoes what an earlier result has left visible, since PostResultProcess only switches its
    /// buttons and texts on.
    /// </summary>
    void PrepareEnvironment()
    {
        Show(viewRef.CgSingleAvatar, !IsTen);
        Show(viewRef.CgMultipleAvatar, IsTen);
        Show(viewRef.CgCollectionNode, false);
        Show(viewRef.CgPostResultNode, false);
        viewRef.BtnClose.SceneObject.SetActive(false);
        viewRef.BtnDressup.SceneObject.SetActive(false);
        viewRef.DressupWaiting.SceneObject.SetActive(false);
        viewRef.TmpSingleSeriesInfo.SceneObject.SetActive(false);
        viewRef.TmpMultipleSeriesInfo.SceneObject.SetActive(false);
        viewRef.ImgUIBg.Color = viewRef.ImgUIBg.Color with { A = IsTen ? 1 : 0 };
        // Has to be reset before PrepareTen: that sets it only when an item fits, and a single
        // result doesn't touch it.
        t01ItemIdx = -1;
        if (IsTen)
            PrepareTen();
        else
            PrepareOne();
        // With a rare item the panel starts invisible and untouchable, and RevealRare brings both
        // back.
        Show(canvasGroup, t01ItemIdx < 0);
    }

    /// <summary>
    /// The title is chosen in order: an easter egg keeps its own title even when the prize is new.
    /// </summary>
    void PrepareOne()
    {
        if (openBoxRewards is not [var first, ..])
            return;
        viewRef.TmpContent.Text = BlindBoxConst._(
            IsEasterEgg ? BlindBoxConst.KEY_GACHA_RESULT_SINGLE_EASTEREGG_TITLE
            : first.IsCollect ? BlindBoxConst.KEY_GACHA_RESULT_SINGLE_NEW_TITLE
            : BlindBoxConst.KEY_GACHA_RESULT_SINGLE_REPEAT_TITLE);
        viewRef.CgSingleAvatar.SceneObject.GetOrAdd<UIFollow3D>().SetFollow(Ctrl.MapCtrl.GetGoodsTransform());
    }

    void PrepareTen()
    {
        viewRef.TmpContent.Text = BlindBoxConst._(BlindBoxConst.KEY_GACHA_RESULT_TITLE);
        // The items are found and initialised once, so a second result doesn't hand them the click
        // handler again.
        if (multipleAvatarItemList == null)
        {
            multipleAvatarItemList = viewRef.CgMultipleAvatar.GetAllInChildren<BlindBoxMultipleAvatarItem>(true);
            for (int i = 0; i < multipleAvatarItemList.Count; i++)
                multipleAvatarItemList[i].Init(BlindBoxMdu, i, OnClick2Preview);
        }
        // The first reward with level 300 or 400 wins: levels 100, 300, 400 give index 1, and the
        // 400 appears in turn with the others. If its index has no item, t01ItemIdx stays -1.
        int rare = Enumerable.Range(0, openBoxRewards.Count).FirstOrDefault(i => GoodsOf(i)?.RarityLevel is 300 or 400, -1);
        if (rare < multipleAvatarItemList.Count)
            t01ItemIdx = rare;
    }

    void PopulateData()
    {
        // Cleared before the early return, so an empty result doesn't keep the indices of the last
        // one.
        newRewardIdxList.Clear();
        if (openBoxRewards.Count == 0)
            return;
        // Ten rewards can come from several series, so the current one is used; a single reward
        // brings its own.
        ulong seriesId = IsTen ? Model.curSeriesId : openBoxRewards[0].BoxSeries;
        if (IsTen)
            PopulateTen(seriesId);
        else
            PopulateOne();
        (IsTen ? viewRef.TmpMultipleSeriesInfo : viewRef.TmpSingleSeriesInfo).Text = ProgressOf(seriesId);
        if (newRewardIdxList.Count > 0)
            scriptCollection.SetData(BlindBoxMdu, seriesId, openBoxRewards);
    }

    string ProgressOf(ulong seriesId)
    {
        int collected = Model.GetSeriesCollectedInfo(seriesId, out int all);
        return $"{BlindBoxConst._(Model.GetSeriesDataBySeriesId(seriesId)?.NameKey)}  <color=#8D7A86>{collected}/{all}</color>";
    }

    void PopulateOne()
    {
        var (reward, goods) = (openBoxRewards[0], GoodsOf(0));
        // A prize from the bonus category still gets its new tag below, but isn't listed for the
        // collection.
        if (reward.IsCollect && !IsEasterEgg)
            newRewardIdxList.Add(0);
        viewRef.GoNewTag.SetActive(reward.IsCollect);
        viewRef.TmpAvatarName.Text = BlindBoxConst._(goods?.NameKey);
        viewRef.ImgAvatarQuality.Sprite = Ctrl.ResourceCtrl.GetGoodsQualitySprite(EGoodsQualityType.Tag, goods?.RarityLevel ?? 0);
    }

    void PopulateTen(ulong seriesId)
    {
        var taken = new HashSet<string>();
        for (int i = 0; i < multipleAvatarItemList.Count; i++)
        {
            var item = multipleAvatarItemList[i];
            item.SceneObject.SetActive(i < openBoxRewards.Count);
            if (i >= openBoxRewards.Count)
                continue;
            var (reward, goods) = (openBoxRewards[i], GoodsOf(i));
            // One draw can hold the same goods twice, both marked as collected. If indices 2 and 5
            // are the same, Add succeeds at 2 and fails at 5, so only 2 is new. The order matters
            // too: goods that aren't collected must not enter the set.
            bool isNew = reward.IsCollect && taken.Add(reward.GoodsId);
            // The collection shows one series, so new goods of another get their mark on the item
            // but no place in the list.
            if (isNew && reward.BoxSeries == seriesId)
                newRewardIdxList.Add(i);
            item.SetData(goods, isNew);
        }
    }
}
