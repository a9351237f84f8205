/*
 * Paints makeup layers over the head's base, metallic and bump textures and shows the result on
 * the head renderers. Each of the three has a slot with the bare texture and a render texture for
 * the painted one, filled when its first layer arrives. FeatureSwitchMakeupPS hands layers to the
 * blend feature, which reports back through UpdateBlendTexture, and that swaps the painted texture
 * in. Init must come first, and Destroy puts the bare textures back on the head and frees the
 * painted ones.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>Keeps the bare face's pictures and shows those with the makeup painted over.</summary>
public class AvatarMakeupController : Behaviour
{
    struct MakeupTexture
    {
        public Texture2D texture;
        public RenderTexture renderTexture;
    }

    const string Base = "_BaseMap", Mso = "_MetallicGlossMap", Bump = "_BumpMap";

    MakeupTexture originBase, originMso, originBump;
    SkinnedRenderer headSkin;
    IBodyFeatureTextureMakeup featureMakeup;
    readonly List<Renderer> mHeadRenders = [];
    /// <summary>
    /// Skin colour type of the last unforced rebind; -1 until there has been one.
    /// </summary>
    int nowSkinColorType = -1;

    public void Init(SkinnedRenderer head, BodyController bodyController)
    {
        mHeadRenders.Clear();
        if (bodyController == null || head == null)
            return;
        headSkin = head;
        // Searches from two levels above the head, so that other renderers whose names start with
        // "head" show the makeup too.
        foreach (var renderer in head.Transform.Parent.Parent.GetAllInChildren<SkinnedRenderer>(true))
            if (renderer.Name.StartsWith("head"))
                mHeadRenders.Add(renderer);
        featureMakeup = bodyController.GetFeature<BodyFeatureTextureMakeup>();
        if (featureMakeup == null)
            return;
        // Removed before it is added, so a repeated Init does not leave the listener registered
        // twice.
        featureMakeup.RemoveBlendEndListener(UpdateBlendTexture);
        featureMakeup.AddBlendEndListener(UpdateBlendTexture);
    }

    public void FeatureSwitchMakeupPS(StickerMakeupTexture baseTex, StickerMakeupTexture msoTex, StickerMakeupTexture bumpTex, Vector2 startUV, Vector2 endUV)
    {
        if (headSkin == null || featureMakeup == null)
            return;
        // The chain stops at the first slot whose bare texture is missing, and later layers are
        // then not blended. A layer without a texture counts as done, so passing only a bump layer
        // still reaches the bump slot.
        _ = Add(ref originBase, Base, baseTex, startUV, endUV) && Add(ref originMso, Mso, msoTex, startUV, endUV) && Add(ref originBump, Bump, bumpTex, startUV, endUV);
    }

    bool Add(ref MakeupTexture slot, string property, StickerMakeupTexture layer, Vector2 startUV, Vector2 endUV)
    {
        if (layer.texture == null)
            return true;
        if (slot.renderTexture == null && !InitMakeupTexture(ref slot, property))
            return false;
        featureMakeup.BlendTexturePS(slot.texture, slot.renderTexture, layer.texture, layer.color, startUV, endUV);
        return true;
    }

    bool InitMakeupTexture(ref MakeupTexture slot, string property)
    {
        slot.texture = Bare(property);
        if (slot.texture == null)
        {
            YLog.Error("BodyFeatureTextureMakeup::" + property + " not found!");
            // Leaves the slot empty, so the next layer for it tries again.
            slot = default;
            return false;
        }
        // The resolution is read once, when the slot is filled. A later change of quality takes
        // effect only after Destroy has emptied the slot.
        int size = Script.Benchmark.QualitySettingMgr.GetMakeupResolution().MakeupSceneResolution;
        slot.renderTexture = new RenderTexture(size, size) { Name = "MakeUpTexInDress" };
        return true;
    }

    /// <summary>
    /// A render texture on the head is copied into a plain texture, so the bare picture does not
    /// change when that target is painted again. Anything else that is no Texture2D gives null.
    /// </summary>
    Texture2D Bare(string property) => headSkin.Material.GetTexture(property) switch
    {
        RenderTexture painted => RenderTextureToTexture2D(painted),
        var texture => texture as Texture2D,
    };

    public Texture2D RenderTextureToTexture2D(RenderTexture from) => from.Read(mipmaps: true);

    public void UpdateBlendTexture(Texture bare)
    {
        // Empty slots hold null as their bare texture, so a null argument would match one of them
        // below.
        if (bare == null)
            return;
        // The bare texture tells which slot was blended. The comparison is by reference, so it
        // must be the same object that Add passed to the blend.
        if (ReferenceEquals(bare, originBase.texture))
            Show(Base, originBase.renderTexture);
        else if (ReferenceEquals(bare, originMso.texture))
            Show(Mso, originMso.renderTexture);
        else if (ReferenceEquals(bare, originBump.texture))
            Show(Bump, originBump.renderTexture);
    }

    void Show(string property, Texture texture)
    {
        foreach (var renderer in mHeadRenders)
            SetMatTexture(renderer, property, texture);
    }

    public void SetMatTexture(Renderer renderer, string property, Texture texture)
    {
        if (renderer != null && renderer.Material is { } material)
            material.SetTexture(property, texture);
    }

    /// <summary>Takes what the head shows now as its bare face.</summary>
    public bool ReBindOriginBase(int skinColorType, bool isForce)
    {
        if (headSkin == null)
            return true;
        // A forced call neither checks nor records the type. If 2 is recorded and a forced call
        // brings 3, the next unforced call with 3 still rebinds.
        if (!isForce)
        {
            if (skinColorType == nowSkinColorType)
                return false;
            nowSkinColorType = skinColorType;
        }
        // The head is showing our own painted texture. Taking that as the bare face would bake the
        // makeup in, so the stored one is kept.
        if (headSkin.Material.GetTexture(Base) is RenderTexture painted && painted == originBase.renderTexture)
            return true;
        originBase.texture = Bare(Base);
        return true;
    }

    public void ResetTexture()
    {
        Reset(Base, originBase);
        Reset(Mso, originMso);
        Reset(Bump, originBump);
    }

    void Reset(string property, MakeupTexture slot)
    {
        // A slot that was never filled has no bare texture, and the renderers keep what they show.
        if (slot.texture != null)
            Show(property, slot.texture);
    }

    public void Restore()
    {
        ResetTexture();
        featureMakeup?.Clear();
    }

    public void Destroy()
    {
        Free(Base, ref originBase);
        Free(Mso, ref originMso);
        Free(Bump, ref originBump);
        // Unsubscribes before the feature is disposed, so that it no longer refers to this object.
        featureMakeup?.RemoveBlendEndListener(UpdateBlendTexture);
        featureMakeup?.Dispose();
    }

    void Free(string property, ref MakeupTexture slot)
    {
        // The bare texture goes back on the head before the painted one is destroyed; otherwise
        // the material would be left pointing at a destroyed texture.
        if (slot.texture != null && headSkin != null)
            SetMatTexture(headSkin, property, slot.texture);
        EngineObject.DestroyNow(slot.renderTexture);
        slot = default;
    }
}
