/*
 * Plays the reveal once SetData has filled the panel. AnimProcess picks the single or the ten
 * sequence by openBoxMode, waits for it, and then lets PostResultProcess show prices and buttons.
 * In a ten result the items appear in turn, with the one at t01ItemIdx kept for the end. The
 * rewards in newRewardIdxList are then played into the series collection, which opens, marks them
 * and shrinks again. The panel can be destroyed during a wait, which is why this is compared with
 * null again and again.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace KivoroFramework;

// The best moment: prizes come one after the other, the rare one last, and fly to their places in the album.
public partial class BlindBoxResultPanel
{
    const string TenScene = "BlindBoxGotchaTen(Clone)", SpecialGoods = "SpecialGoods";

    /// <summary>
    /// Being async void it can't be awaited by SetData, so an exception has to end here: no caller
    /// could catch it.
    /// </summary>
    async void AnimProcess()
    {
        try
        {
            if (IsTen)
                await SpotlightMultipleAvatar();
            else
                await SpotlightSingleAvatar();
        }
        catch (Exception e)
        {
            // With a rare prize PrepareEnvironment leaves the panel at alpha 0 and without
            // raycasts. If the reveal fails before it has faded in, nobody could see or press the
            // buttons that come next.
            YLog.Error(e, "a result can't be shown");
            if (this != null)
                Show(canvasGroup, true);
        }
        // The way on is there in any case.
        if (this != null)
            PostResultProcess();
    }

    async System.Threading.Tasks.Task SpotlightSingleAvatar()
    {
        var tag = viewRef.ImgAvatarQuality;
        tag.Color = tag.Color with { A = 0.1f };
        tag.Transform.LocalScale = new(4);
        // Scaling from 4 to 1 takes 0.16 s and the fade from 0.1 to 1 runs beside it for 0.1 s;
        // the shake starts only when the scaling is done.
        var sequence = new Sequence();
        sequence.SetTarget(SceneObject);
        sequence.Append(tag.Transform.TweenScale(1, 0.16f)).Join(tag.TweenAlpha(1, 0.1f)).Append(BlindBoxMotion.Shake(tag.Transform, 0.16f, 10));
        await sequence.Done();
        await BlindBoxWaits.Seconds(0.5f);
        // PopulateData gives the collection its data only when this list has entries, so without a
        // new reward it has nothing current to show and stays closed.
        if (this == null || newRewardIdxList.Count == 0)
            return;
        // State 3 lasts while the collection is open; PostResultProcess sets 1 or 2 afterwards.
        Ctrl.MapCtrl.SetContentHeightByState(3);
        Show(viewRef.CgCollectionNode, true);
        await scriptCollection.PlayExpandAnim();
        // The list holds indices into openBoxRewards. A reward without a living cell is passed
        // over and costs no wait.
        foreach (int i in newRewardIdxList)
            if (this != null && scriptCollection.GetNewItem(openBoxRewards[i].GoodsId) is { IsDestroyed: false } cell)
            {
                cell.PlayAnim();
                await BlindBoxWaits.Seconds(0.5f);
            }
        await EndCollection();
    }

    async System.Threading.Tasks.Task EndCollection()
    {
        await BlindBoxWaits.Seconds(0.8f);
        if (this != null)
            await scriptCollection.PlayCollectFullAnim();
        if (this != null)
            await scriptCollection.PlayShrinkAnim();
    }

    /// <summary>
    /// Without a rare item the panel is visible already; RevealRare has to fade it in first.
    /// </summary>
    async System.Threading.Tasks.Task SpotlightMultipleAvatar()
    {
        if (t01ItemIdx < 0)
            await RevealInTurn(_ => true);
        else
            await RevealRare();
        if (this == null || newRewardIdxList.Count == 0)
            return;
        Show(viewRef.CgCollectionNode, true);
        await scriptCollection.PlayExpandAnim();
        await PlayStarUpdownAnim();
        await EndCollection();
    }

    /// <summary>
    /// Starts an effect every 0.15 s without waiting for the one before, so they overlap. Indices
    /// that are turned down cost no time: for ten items the last starts after 1.5 s, or after 1.35
    /// s when the rare one is left out.
    /// </summary>
    async System.Threading.Tasks.Task RevealInTurn(Func<int, bool> which)
    {
        var running = new List<System.Threading.Tasks.Task>();
        for (int i = 0; i < Math.Min(multipleAvatarItemList.Count, openBoxRewards.Count); i++)
        {
            if (!which(i))
                continue;
            await BlindBoxWaits.Seconds(0.15f);
            if (this == null)
                return;
            running.Add(multipleAvatarItemList[i].PlayEffect());
        }
        // Only when the slowest effect has ended may the caller go on; a failed effect also comes
        // up here and reaches AnimProcess.
        await System.Threading.Tasks.Task.WhenAll(running);
    }

    /// <summary>All others first; then it shows itself before everything, and flies to its place.</summary>
    async System.Threading.Tasks.Task RevealRare()
    {
        // Only alpha comes back here. Raycasts stay off until the last step, so no item can be
        // tapped while the rare one is on its way.
        await canvasGroup.TweenAlpha(1, 0.4f).Done();
        await RevealInTurn(i => i != t01ItemIdx);
        if (this == null)
            return;
        var place = multipleAvatarItemList[t01ItemIdx];
        // Without the scene object, or with its image disabled, the flight is left out and the
        // item still plays its own animation below.
        if (SceneObject.Find(TenScene).Alive()?.Transform.FindDeep(SpecialGoods) is RectTransform { IsDestroyed: false } flying && flying.Get<Image>().Enabled)
        {
            // The scale is zero before the object becomes active, so it isn't seen at full size
            // for a frame.
            flying.LocalScale = default;
            flying.SceneObject.SetActive(true);
            Ctrl.SoundCtrl.PlaySfxByKey("sound_blindbox_getspecial");
            // Both canvases lie over the same screen.
            var screen = place.CacheRectTransform.LocalToScreen(place.CacheRectTransform.Rect.Center);
            ((RectTransform)flying.Parent).ScreenToLocal(screen, out var end);
            // It grows for 0.4 s, rests for 0.7 s and flies for 0.5 s to the item's centre. On the
            // way it shrinks to the item's height: a height of 200 against its own 800 gives a
            // scale of 0.25.
            var sequence = new Sequence();
            sequence.SetTarget(flying);
            sequence.Append(flying.TweenScale(1, 0.4f).SetEase(Ease.OutBack)).AppendInterval(0.7f)
                .Append(flying.TweenLocalPosition(new(end, 0), 0.5f).SetEase(Ease.InCubic))
                .Join(flying.TweenScale(place.CacheRectTransform.Rect.Height / flying.Rect.Height, 0.5f).SetEase(Ease.InCubic));
            await sequence.Done();
            // It belongs to the scene, so it is only hidden and can serve the next draw.
            flying.Alive()?.SceneObject.SetActive(false);
        }
        if (this == null)
            return;
        await place.PlayT0T1Anim();
        if (this != null)
            canvasGroup.BlocksRaycasts = true;
    }

    /// <summary>
    /// Stars start 0.5 s apart and fly for 0.8 s. The last one isn't waited for: three stars start
    /// at 0, 0.5 and 1.0 s, and the third lands at 1.8 s, just as the 0.8 s at the start of
    /// EndCollection run out.
    /// </summary>
    async System.Threading.Tasks.Task PlayStarUpdownAnim()
    {
        for (int k = 0; k < newRewardIdxList.Count && this != null; k++)
        {
            int i = newRewardIdxList[k];
            var cell = scriptCollection.GetNewItem(openBoxRewards[i].GoodsId);
            if (cell == null || Ctrl.ResourceCtrl.GetSettleEffectByGoodsQuality(GoodsOf(i).RarityLevel) is not { IsDestroyed: false } effect)
                continue;
            // The star is a child of this panel because LocalPositionToLocal gives both ends of
            // the flight in the panel's own space.
            var star = Instantiate(effect, Transform);
            star.Transform.LocalPosition = new(LocalPositionToLocal(multipleAvatarItemList[i].CacheRectTransform), 0);
            star.Transform.TweenLocalPosition(new(LocalPositionToLocal(cell.CacheRectTransform), 0), 0.8f).SetEase(Ease.InQuad).OnComplete(() =>
            {
                cell.PlayAnim();
                Destroy(star);
            });
            if (k < newRewardIdxList.Count - 1)
                await BlindBoxWaits.Seconds(0.5f);
        }
    }

    /// <summary>
    /// Takes the centre of the rect, not its pivot, through world space into this panel's space, so
    /// rects under different parents can be compared.
    /// </summary>
    Vector2 LocalPositionToLocal(RectTransform rect)
    {
        var at = Transform.ToLocalPoint(rect.ToWorldPoint(new(rect.Rect.Center, 0)));
        return new(at.X, at.Y);
    }

    void PostResultProcess()
    {
        // Without a result the comparison with null is false, so it counts as having no
        // duplicates.
        bool isNewbie = Model.isNewUser, hasDuplicates = openBoxResult?.DuplicateGoodsNum > 0, isExchange = openBoxMode == EOpenBoxMode.Exchange;
        viewRef.VLgNormal.Padding = viewRef.VLgNormal.Padding with { Bottom = hasDuplicates ? 0 : 18 };
        if (isNewbie)
        {
            Ctrl.MapCtrl.SetContentHeightByState(1);
        }
        else
        {
            if (IsTen)
            {
                viewRef.TmpMultipleSeriesInfo.SceneObject.SetActive(true);
            }
            else
            {
                // An exchange without duplicates leaves the height as it is.
                if (hasDuplicates || !isExchange)
                    Ctrl.MapCtrl.SetContentHeightByState(hasDuplicates ? 2 : 1);
                viewRef.BtnDressup.SceneObject.SetActive(true);
                viewRef.TmpSingleSeriesInfo.SceneObject.SetActive(true);
            }
            viewRef.GoExchangeBoostCard.SetActive(hasDuplicates);
            viewRef.BtnClose.SceneObject.SetActive(true);
        }
        ShowPrices();
        // Exactly one of these three groups is shown, and the exchange goes first: a new user who
        // exchanges sees the easter egg group, not the newbie one.
        Show(viewRef.CgEasterEggPost, isExchange);
        Show(viewRef.CgNewbiePost, isNewbie && !isExchange);
        Show(viewRef.CgNormalPost, !isNewbie && !isExchange);
        Show(viewRef.CgPostResultNode, true);
    }
}
