/*
 * Fills one row with a seed's count, name and picture, and puts a star effect behind it. SetData
 * does the work, and OnDestroy lets the picture loader go. StarEffect gets its object through a
 * callback and checks the place before and after loading, so that repeated calls don't stack
 * effects.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Seeds of one kind that somebody has just got.</summary>
public class FlowerGetSeedItem : UIPanelViewRef<APP.FlowerGetSeedItemRef>
{
    const string EffectAssetId = "26010903414710010000440";
    const float Small = 0.4f;

    [Runtime] public SeedItem SeedItem;
    [Runtime] ImageLoader _imageLoader;

    public override void SetData(params object[] args)
    {
        // Data can come before the view is bound, and the lines below need viewRef.
        if (viewRef == null)
            OnAwake();
        base.SetData(args);
        // Further arguments are ignored; without a seed in front the row stays as it was.
        if (args is not [SeedItem seed, ..])
            return;
        SeedItem = seed;
        viewRef.ATxtCount.text = "+" + FormatUtil.Instance.GetNumberFormat(seed.Count);
        viewRef.TxtName.Text = LanguageManager.Instance.GetStringForKey(seed.NameKey);
        (_imageLoader ??= new()).SetImage(viewRef.ImgIcon, seed.Image);
        StarEffect.Put(EffectAssetId, viewRef.ImgStar, Small);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _imageLoader?.Dispose();
    }
}

/// <summary>Rays behind something new.</summary>
static class StarEffect
{
    public static void Put(string asset, RectTransform place, float scale)
    {
        if (place == null || place.ChildCount > 0)
            return;
        place.LocalScale = new(scale);
        ResourcesMgr.Instantiate(AssetUtility.LoadAssetItemResourcePath(asset), made =>
        {
            if (made == null)
                return;
            // Checked anew, since the place may be gone or filled by now: two calls before the
            // first load ends both pass the earlier check, and the later result is destroyed.
            if (place == null || place.ChildCount > 0)
            {
                SceneObject.Destroy(made);
                return;
            }
            made.Transform.SetParent(place, keepWorld: false);
            made.Transform.LocalPosition = default;
        });
    }
}
