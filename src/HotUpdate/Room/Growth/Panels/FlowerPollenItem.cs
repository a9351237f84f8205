/*
 * Shows how much pollen of one kind is there against what a seed needs, and offers crafting once
 * it is enough. SetData keeps the pollen and the caller's action, then RefreshUI draws the row and
 * sets the click handlers. Craft plays sound and effect and calls that action, which is left to do
 * the crafting itself.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Pollen of one kind, and how much is still missing for a seed.</summary>
public class FlowerPollenItem : UIPanelViewRef<APP.FlowerPollenItemRef>
{
    const string CraftingSound = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/add_flower.wav", EffectCraftingAssetId = "26011403133010010000160";

    [Runtime] PollenInfo.PollenItem _pollenItem;
    [Runtime] Action _onClickItem;
    [Runtime] ImageLoader _imageLoader;

    public override void SetData(params object[] args)
    {
        if (viewRef == null)
            OnAwake();
        base.SetData(args);
        // Exactly these two are expected, in this order. Anything else, a null action included,
        // leaves the row as it was.
        if (args is not [PollenInfo.PollenItem pollen, Action craft])
            return;
        (_pollenItem, _onClickItem) = (pollen, craft);
        RefreshUI();
    }

    void RefreshUI()
    {
        bool isEnough = _pollenItem.HaveNum >= _pollenItem.Num;
        viewRef.TxtName.Text = LanguageManager.Instance.GetStringForKey(_pollenItem.NameKey);
        viewRef.TxtProcess.Text = $"{_pollenItem.HaveNum}/{_pollenItem.Num}";
        // The cast keeps the fraction: 3 of 4 gives 0.75. 6 of 4 is capped at 1, and a need of 0
        // counts as full instead of dividing by zero.
        viewRef.SDProcess.Value = _pollenItem.Num > 0 ? Math.Min(1, (float)_pollenItem.HaveNum / _pollenItem.Num) : 1;
        viewRef.ImgRedPoint.SceneObject.SetActive(_pollenItem.RedPoint);
        viewRef.BtnCrafting.SceneObject.SetActive(isEnough);
        // Assigned, not added, so drawing again doesn't pile up handlers.
        viewRef.BtnBg.onClick = See;
        viewRef.BtnCrafting.onClick = isEnough ? Craft : null;
        (_imageLoader ??= new()).SetImage(viewRef.ImgIcon, _pollenItem.Image);
    }

    void See()
    {
        // Cleared in the item too, or the next RefreshUI would show the dot again.
        _pollenItem.RedPoint = false;
        viewRef.ImgRedPoint.SceneObject.SetActive(false);
    }

    void Craft()
    {
        See();
        RoomAudioMgr.Instance.PlayAudioByPath(_pollenItem.AssetId, CraftingSound, false, false, .6f, -1, 1, 50, AudioRolloff.Logarithmic);
        PanelBurst.Play(EffectCraftingAssetId, viewRef.ImgIcon.Transform);
        _onClickItem?.Invoke();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _imageLoader?.Dispose();
    }
}
