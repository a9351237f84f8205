/*
 * Shows one seed icon that its owner can scale and fade, and reports taps by position.
 * SetFlowerSeedData binds seed, index and callback; UpdateIndex can renumber the item afterwards
 * without binding it again. The tween methods only start animations, with target, time and curve
 * given by the caller. The second class fades a seed's texts together through one CanvasGroup.
 */
using System;
using System.Numerics;
using Extension;

namespace KivoroFramework;

/// <summary>A flower in the round of those to begin with.</summary>
public class FlowerSeedSelectItem : UIPanelViewRef<APP.FlowerSeedSelectItemRef>
{
    const float ChosenSize = 2;

    [Runtime] Action<int> _clickCallback;
    [Runtime] int _index;

    [Runtime] public FlowerSeedInfo CurrentFlowerSeedInfo;

    public void SetFlowerSeedData(int index, FlowerSeedInfo seed, Action<int> clicked)
    {
        (_index, CurrentFlowerSeedInfo, _clickCallback) = (index, seed, clicked);
        // The index is read at the tap, so a later UpdateIndex changes what is reported.
        viewRef.Button.onClick = () => _clickCallback?.Invoke(_index);
        _ = viewRef.ImgIcon.LoadImageFromUrlAsync(seed.IconUrl, isShowDefaultImage: false);
    }

    public void UpdateIndex(int index) => _index = index;

    public void SetSelectedState(bool isSelected) => viewRef.ImgIcon.Transform.LocalScale = new(isSelected ? ChosenSize : 1);

    public void UpdateImageScale(float to, float seconds, AnimationCurve curve) => viewRef.ImgIcon.Transform.TweenScale(to, seconds)
        .SetEase(curve);
    public void UpdateImageAlpha(float to, float seconds, AnimationCurve curve) => Fade(viewRef.ImgIcon.SceneObject, to, seconds, curve);
    public void UpdateBgAlpha(float to, float seconds, AnimationCurve curve) => Fade(viewRef.ImgBgUnselect, to, seconds, curve);

    /// <summary>
    /// GetOrAdd supplies the CanvasGroup, so a part may come without one.
    /// </summary>
    static void Fade(SceneObject part, float to, float seconds, AnimationCurve curve) => part.GetOrAdd<CanvasGroup>()
        .TweenAlpha(to, seconds).SetEase(curve);
}

/// <summary>What the flower is called, and what it stands for.</summary>
public class FlowerSeedInfoItem : Component
{
    public Label FlowerLanguageText, FlowerNameText;
    public CanvasGroup CanvasGroup;

    public void UpdateTransparent(float to, float seconds, AnimationCurve curve) => CanvasGroup.TweenAlpha(to, seconds).SetEase(curve);
}
