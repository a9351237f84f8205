/*
 * Leads the chosen box from selection to the open prize. FetchPrize asks for the picture, Select
 * brings the box to the front, makes its effects and hands PlayTurnOnEffect and OpenBox to the
 * tear strip, and OpenBox runs timeline, effects and sound. The picture may come before or after
 * the selection, so both ways lead to ShowPrize. ForgetPrize clears effects, request and texture
 * for another draw.
 */
using System.Linq;
using System.Numerics;

// The chosen box comes near, its strip is torn, and it opens.
public partial class BlindBoxInteractorOne
{
    const uint Rare = 300, Rarest = 400;
    const float LightsOut = 0.167f, SpecialBoom = 0.33f, SpecialPrize = 2.283f, SoundLater = 0.5f, HeightSeconds = 0.5f;

    /// <summary>
    /// Made for each selection, inactive at first, and destroyed by ForgetPrize. Any of them is
    /// null when its template is missing.
    /// </summary>
    SceneObject turnOnEffect, boomEffect, huodeEffect, openSpecialEffect;
    WebImagePool.ImageRCResource irc;
    Texture2D currenGoodsTexture;

    /// <summary>
    /// Looked up anew each time, so selectedItem must be set and be in the cache.
    /// </summary>
    BlindBoxResStructCache Parts => itemStructCache.Find(i => i.Box == selectedItem).Parts;

    void FetchPrize()
    {
        if (Prize is not { } goods)
            return;
        // While SetImage hasn't returned, irc is still null; the callback therefore turns away
        // only a request that differs from one already stored.
        irc = WebImagePool.SetImage(Ctrl.ResourceCtrl.ResultPicture(goods), "avatar", (_, _, picture) =>
        {
            // Another draw may have begun.
            if (irc != null && irc != picture || picture is not { IsValid: true, Result: { } texture })
                return;
            currenGoodsTexture = texture;
            if (selectedItem != null)
                ShowPrize();
        });
        if (irc == null)
            YLog.Error($"ImageRCResource is null, url:{goods.ImagePath}, flag:avatar.");
    }

    void ForgetPrize()
    {
        foreach (var effect in new[] { turnOnEffect, boomEffect, huodeEffect, openSpecialEffect })
            EngineObject.DestroyNow(effect);
        turnOnEffect = boomEffect = huodeEffect = openSpecialEffect = null;
        irc?.Dispose();
        irc = null;
        currenGoodsTexture = null;
    }

    void Select(Transform box)
    {
        // Comes first, because Hop, Parts, ShowPrize and MakeEffects all work on selectedItem.
        selectedItem = box;
        canSnap = false;
        Hop(false);
        int i = itemStructCache.FindIndex(c => c.Box == box);
        // Turns the ring back by the box's place in it: with 60 degrees between boxes, index 2
        // gets selectedFrontAngle - 120.
        if (i >= 0)
            targetAngle = selectedFrontAngle - i * BetweenBoxes;
        _timelineManager.PlayTimeline("Timeline_FocusOn");
        isFucosOn = true;
        stencilMasks.ForEach(mask => mask.SetActive(false));
        ShowPrize();
        // Must run before Setup below, which is handed the turnOnEffect that this creates.
        MakeEffects();
        _blindBoxInteractorTeartape.Setup(box.SceneObject, Parts, PlayTurnOnEffect, OpenBox, _timelineManager, turnOnEffect, mdu, _reference);
        if (Parts.First("teartape_mod").Alive()?.Get<Renderer>() is { IsDestroyed: false } strip && teartapeTips != null)
            strip.SharedMaterials = [.. strip.SharedMaterials, teartapeTips];
        // The other boxes are switched off here; FocusOff brings them back through ShowAll.
        foreach (var (other, _) in itemStructCache)
            other.SceneObject.SetActive(other == box);
    }

    /// <summary>The chosen one stands still: nobody could take its strip otherwise.</summary>
    void Hop(bool isHopping)
    {
        if (selectedItem == null || selectedItem.Get<Animator>() is not { IsDestroyed: false } idle)
            return;
        // The animator stops before the position is set, or it could move the box away from zero
        // again.
        idle.Enabled = isHopping;
        selectedItem.LocalPosition = Vector3.Zero;
    }

    public void FocusOff()
    {
        Hop(true);
        ShowAll();
        _timelineManager.PlayTimeline("Timeline_FocusOff");
        isFucosOn = false;
    }

    void ShowPrize()
    {
        if (Parts.First("Goods").Alive()?.Get<Renderer>() is not { IsDestroyed: false } goods)
        {
            YLog.Debug("a box without a place for its prize");
            return;
        }
        if (currenGoodsTexture == null)
            YLog.Debug("GoodsTexture is null");
        else
            goods.Material.SetTexture("_BaseMap", currenGoodsTexture);
        // Without a texture the prize is made transparent rather than shown blank; the callback in
        // FetchPrize calls again when the picture is there.
        goods.Material.SetColor("_BaseColor", goods.Material.GetColor("_BaseColor") with { A = currenGoodsTexture == null ? 0 : 1 });
    }

    void MakeEffects()
    {
        // An unknown prize asks for effects with level 0. The special effect is made for every
        // level, but OpenBox plays it only for 300 and 400.
        uint rarity = Prize?.RarityLevel ?? 0;
        var resources = Ctrl.ResourceCtrl;
        boomEffect = Make(resources.GetBoomEffectByGoodsQuality(rarity), "Point_Bottom");
        turnOnEffect = Make(resources.GetTurnOnEffectByGoodsQuality(rarity), "Point_Bottom");
        huodeEffect = Make(resources.GetHuoDeEffectByGoodsQuality(rarity), "Point_ContentEffect");
        openSpecialEffect = Make(resources.goBoxEffect_Open_Special, "Point_Bottom");
    }

    SceneObject Make(SceneObject template, string point)
    {
        if (template == null)
            return null;
        var effect = EngineObject.Instantiate(template, Parts.First(point));
        effect.SetActive(false);
        return effect;
    }

    public void PlayTurnOnEffect() => turnOnEffect.Restart();

    public void OpenBox()
    {
        bool isSpecial = Prize?.RarityLevel is Rare or Rarest;
        turnOnEffect.FadeTint(LightsOut);
        // Ends what is still running before the delays below are started, so they aren't stopped
        // with it.
        _reference.StopAllRoutines();
        EngineObject.DestroyNow(selectedItem.Get<Animator>());
        selectedItem.LocalPosition = Vector3.Zero;
        _timelineManager.PlayTimeline(isSpecial ? "Timeline_OpenBox_Special" : "Timeline_OpenBox", selectedItem.SceneObject);
        // The delayed calls keep these locals, since ForgetPrize may have cleared the fields by
        // then.
        var (boom, special, prize) = (boomEffect, openSpecialEffect, huodeEffect);
        prize.Alive()?.SetActive(false);
        if (isSpecial)
        {
            // Detached, the effect no longer follows the box. ForgetPrize still finds it through
            // its field.
            if (special != null)
                special.Transform.SetParent(null);
            // For a special prize the effects come one by one, at 0.167, 0.33 and 2.283 s, all
            // counted from now; otherwise boom and prize start at once.
            _reference.DelayInvoke(LightsOut, () => special.Restart());
            boom.Alive()?.SetActive(false);
            _reference.DelayInvoke(SpecialBoom, () => boom.Restart());
            _reference.DelayInvoke(SpecialPrize, () => prize.Restart());
        }
        else
        {
            boom.Restart();
            prize.Restart();
        }
        if (Parts.First("Collider_Teartape").Alive()?.Get<Collider>() is { IsDestroyed: false } strip)
            strip.Enabled = false;
        Ctrl.MapCtrl.SetBgActive(false);
        _reference.DelayInvoke(SoundLater, () => Ctrl.SoundCtrl.PlaySfxByKey(isSpecial ? "sound_blindbox_getspecial" : "sound_blindbox_getnormal"));
    }

    /// <summary>
    /// Does nothing until a box is chosen. The animator is switched off first, because it could
    /// write the heights again during the tween.
    /// </summary>
    public void SetContentHeightByState(int state)
    {
        if (selectedItem == null)
            return;
        float height = BlindBoxState.GetHeightByState(state);
        if (selectedItem.FindDeep("Ani").Alive()?.Get<Animator>() is { IsDestroyed: false } animator)
            animator.Enabled = false;
        // Only Y changes, in world space, and a point that the box doesn't have is left out.
        foreach (var point in new[] { "Point_Content", "Point_ContentEffect" }.Select(Parts.First).Where(p => p != null))
            point.TweenPosition(point.Position with { Y = height }, HeightSeconds);
    }

    /// <summary>Null until a box was chosen.</summary>
    public Transform GetGoodsTransform() => selectedItem == null ? null : Parts.First("Goods");
}
