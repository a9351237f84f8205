/*
 * Shows one kind of seed in a list and passes taps and long presses on to the actions that it was
 * given. SetData takes the seed and the actions, wires the button, starts loading the picture and
 * calls Refresh, which draws the counts and the red dot from CurrentFlowerSeedInfo. After a change
 * to the counts alone, Refresh is enough.
 */
using System;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A kind of seed, with how many of them there are: a tap plants one, held it is drawn over the garden.</summary>
public class FlowerSeedItem : UIPanelViewRef<APP.FlowerSeedItemRef>
{
    const int IsNew = 1;
    const float Faint = .2f;

    [Runtime] Action _clickCallback;
    [Runtime] Action<RawImage> _onLongPressCallback;
    [Runtime] ImageLoader _imageLoader;

    [Runtime] public FlowerInfo.FlowerSeedItem CurrentFlowerSeedInfo;

    /// <param name="args">The kind of seed, what a tap does, and what is done when it is held.</param>
    public override void SetData(params object[] args)
    {
        // Data can come before the view has been set up, and everything below needs viewRef.
        if (viewRef == null)
            OnAwake();
        base.SetData(args);
        // Without a seed in first place, the cell keeps what it showed. The actions are told apart
        // by type, so their order doesn't matter and either may be missing.
        if (args is not [FlowerInfo.FlowerSeedItem seed, .. var actions])
            return;
        CurrentFlowerSeedInfo = seed;
        (_clickCallback, _onLongPressCallback) = (actions.OfType<Action>().FirstOrDefault(),
            actions.OfType<Action<RawImage>>().FirstOrDefault());
        InitUI();
        Refresh();
    }

    void InitUI()
    {
        viewRef.BtnItem.onClick = _clickCallback;
        viewRef.BtnItem.OnUpTriggerLongPress = false;
        viewRef.BtnItem.onLongPress = () =>
        {
            // Once for each press.
            viewRef.BtnItem.ClearState();
            _onLongPressCallback?.Invoke(viewRef.BtnItem.Get<RawImage>());
        };
        // A cell can be given another seed, so the loader of the one before is let go first.
        _imageLoader?.Dispose();
        _imageLoader = new();
        _imageLoader.SetRawImage(viewRef.ImgIcon, CurrentFlowerSeedInfo.Image, _ => Refresh());
    }

    /// <summary>
    /// A limit above zero marks pieces of a seed, shown as owned out of limit, such as 3/10.
    /// </summary>
    public bool IsFragment() => CurrentFlowerSeedInfo.LimitCount > 0;

    public void Refresh()
    {
        var seed = CurrentFlowerSeedInfo;
        bool isPiece = IsFragment(), hasAny = seed.OwnCount > 0;
        viewRef.ATxtName.SceneObject.SetActive(isPiece);
        viewRef.TxtFragmentCount.SceneObject.SetActive(isPiece);
        viewRef.ATxtCount.SceneObject.SetActive(!isPiece && hasAny);
        viewRef.ATxtName.text = LanguageManager.Instance.GetStringForKey(seed.NameKey);
        viewRef.TxtFragmentCount.Text = $"{seed.OwnCount}/{seed.LimitCount}";
        viewRef.ATxtCount.text = seed.OwnCount.ToString();
        // Only a whole seed of which none is owned turns faint, and its count is hidden. Pieces
        // stay at full strength even at 0.
        viewRef.ImgIcon.SetColorAlpha(isPiece || hasAny ? 1 : Faint);
        viewRef.ImgRedPoint.SceneObject.SetActive(seed.RedDotFlag == IsNew);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _imageLoader?.Dispose();
    }
}
