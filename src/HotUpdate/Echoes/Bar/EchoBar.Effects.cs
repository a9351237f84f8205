using System;
using System.Numerics;

// What lies behind the bar, and effects that all bars share: those are made once, by the first one.
public partial class EchoBar
{
    const string blurAssetPath = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_echo/Prefab/Eff_Echo_Blur.prefab";

    /// <summary>The square stays out of focus behind what can be thrown.</summary>
    void LoadBlur() => ResourcesMgr.Instantiate(blurAssetPath, made =>
    {
        if (made == null)
            return;
        if (this == null)
        {
            EngineObject.Destroy(made);
            return;
        }
        made.Transform.SetParent(Transform, keepWorld: false);
        made.Transform.SetFirst();
    });

    void LoadEffects()
    {
        Load(SayHiHelper.SpurtEffectAssetId, PutOnCanvas);
        Load(SayHiHelper._keyboardChangeTextAssetId, PutOnPanels);
        Load(SayHiHelper._voiceEchoAssetId, PutOnPanels);
    }

    void Load(string assetId, Action<SceneObject> made)
    {
        try
        {
            // They stay when the bar goes.
            SayHiHelper.PreLoadEffectIntoPreCachePool(AssetHandleWrapperPool.AssetHandleWrappersStaticCache, assetId, made);
        }
        catch (Exception e)
        {
            YLog.Error(e, nameof(LoadEffects));
        }
    }

    /// <summary>Particles belong to the scene: they need a canvas before a camera, which nested ones can't be.</summary>
    static void PutOnCanvas(SceneObject effect)
    {
        var holder = new SceneObject("vfxCanvas", ui: true);
        holder.KeepAcrossLoads();
        var canvas = holder.Add<Canvas>();
        (canvas.Mode, canvas.PlaneDistance) = (CanvasMode.Camera, 1);
        var root = new SceneObject("vfxRoot", ui: true);
        root.Transform.SetParent(holder.Transform, false);
        root.Rect.AnchorMin = root.Rect.AnchorMax = Vector2.Zero;
        effect.Transform.SetParent(root.Transform, false);
        holder.SetActive(false);
        SayHiHelper.PutShowedEffect(SayHiHelper.SpurtEffectAssetId, holder);
    }

    void PutOnPanels(SceneObject effect)
    {
        effect.Transform.SetParent(UIManager.Instance.Layer2, false);
        effect.SetActive(true);
        effect.Get<EchoPropShoot>().Alive()?.Setup(_uiParam?.Camera, _uiParam?.TargetAvatarGameObject, null);
    }
}
