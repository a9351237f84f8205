/*
 * Collects requests to blend tinted textures over a source and draws them with a material when the
 * frame's rendering ends. BlendTexturePS files a request under its source texture and sets
 * doRender. OnUnityEndFrameRendering, called through BodyController, or a direct call of
 * DoBlendTexturePSManual then takes the requests, has Compose draw each source with its layers
 * into the target, and tells the listeners. The SetMakeup methods don't wait for this and write to
 * the given material at once.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

public struct BlendData
{
    public RenderTexture destTex;
    public Texture addedTex;
    public Color layerColor;

    /// <summary>Corners of its rectangle, measured from the upper left.</summary>
    public Vector2 startUV, endUV;
}

/// <summary>Paints layers over a picture into another: all that was asked for in a frame in one pass at its end.</summary>
public interface IBodyFeatureTextureMakeup : IBodyFeature
{
    void SetMakeupTexture(Material material, string key, Texture texture, Vector2 tiling, Vector2 offset);
    void SetMakeupTexture(Material material, string key, Vector2 tiling, Vector2 offset);
    void SetMakeupTexture(Material material, string key, Texture texture);
    void SetMakeupColor(Material material, string key, Color color);
    void SetMakeupVector4(Material material, string key, Vector4 value);
    void AddBlendEndListener(Action<Texture> listener);
    void RemoveBlendEndListener(Action<Texture> listener);
    RenderTexture BlendTextureCS(Texture originTex, Texture addedTex, Color layerColor, Vector2 startUV, Vector2 endUV);
    void BlendTexturePS(Texture originTex, RenderTexture destTex, Texture addedTex, Color layerColor, Vector2 startUV, Vector2 endUV);
    void DoBlendTexturePSManual();
    void Clear();
}

public class BodyFeatureTextureMakeup : IBodyFeatureTextureMakeup, IUnityOnEndFrameRenderingListener
{
    /// <summary>
    /// The material is fed through numbered slots, _AddedTex1 to _AddedTex6 with a colour for each.
    /// More layers than that take further passes.
    /// </summary>
    const int MostLayers = 6;

    /// <summary>Passes drawn since the start, by all bodies.</summary>
    public static int PassCount { get; private set; }

    /// <summary>
    /// Tells the loader how to give a Material where the asset is a Shader: by wrapping it in a new
    /// one. It has to be known before BlendTexturePS loads its material.
    /// </summary>
    static BodyFeatureTextureMakeup() => AssetLoader.RegisterView<Shader, Material>(static s => new Material(s));

    /// <summary>
    /// Sources are drawn in the order they were first asked for, and a source's layers fill the
    /// slots in the order of its list.
    /// </summary>
    readonly System.Collections.Generic.OrderedDictionary<Texture, List<BlendData>> blendDatas = [];
    Action<Texture> blendEndEvent;
    Material blendMaterial;
    bool doRender;

    public virtual void SetMakeupTexture(Material material, string key, Texture texture, Vector2 tiling, Vector2 offset)
    {
        material.SetTexture(key, texture);
        SetMakeupTexture(material, key, tiling, offset);
    }

    /// <summary>
    /// Tiling goes into x and y of the vector, the offset into z and w.
    /// </summary>
    public virtual void SetMakeupTexture(Material material, string key, Vector2 tiling, Vector2 offset) => material.SetTextureScaleOffset(key, new(tiling, offset.X, offset.Y));

    public virtual void SetMakeupTexture(Material material, string key, Texture texture) => material.SetTexture(key, texture);

    public virtual void SetMakeupColor(Material material, string key, Color color) => material.SetColor(key, color);

    public virtual void SetMakeupVector4(Material material, string key, Vector4 value) => material.SetVector(key, value);

    public virtual void AddBlendEndListener(Action<Texture> listener) => blendEndEvent += listener;

    public virtual void RemoveBlendEndListener(Action<Texture> listener) => blendEndEvent -= listener;

    /// <summary>No device has compute programs here.</summary>
    public virtual RenderTexture BlendTextureCS(Texture originTex, Texture addedTex, Color layerColor, Vector2 startUV, Vector2 endUV) =>
        throw new NotSupportedException(BodyUtils.Tip<BodyFeatureTextureMakeup>("Compute shader Makeup not supported by the current device!"));

    public virtual void BlendTexturePS(Texture originTex, RenderTexture destTex, Texture addedTex, Color layerColor, Vector2 startUV, Vector2 endUV)
    {
        // Loaded on first use. As doRender is set only further down in this method, Compose can
        // rely on the material having been loaded.
        if (blendMaterial == null)
            blendMaterial = BuiltInAssets.Load<Material>("face_makeu_shader/face_makeup_blend");
        if (blendMaterial == null)
            throw new InvalidOperationException(BodyUtils.Tip<BodyFeatureTextureMakeup>("Makeup blend material not found!"));
        var layer = new BlendData { destTex = destTex, addedTex = addedTex, layerColor = layerColor, startUV = startUV, endUV = endUV };
        if (!blendDatas.TryGetValue(originTex, out var layers))
            blendDatas.Add(originTex, layers = []);
        // The same texture in the same rectangle counts as one layer, so a new colour takes over
        // its slot and the layer isn't painted twice.
        int same = layers.FindIndex(l => ReferenceEquals(l.addedTex, addedTex) && l.startUV == startUV && l.endUV == endUV);
        // The limit applies to the squared distance, so colours less than 0.00001 apart count as
        // equal. A change of 0.001 in one channel gives about 1e-6 and replaces the layer. An
        // equal colour returns without asking for a draw.
        if (same < 0)
            layers.Add(layer);
        else if (Vector4.DistanceSquared(AsVector(layers[same].layerColor), AsVector(layerColor)) >= 1e-10f)
            layers[same] = layer;
        else
            return;
        doRender = true;
    }

    static Vector4 AsVector(Color c) => new(c.R, c.G, c.B, c.A);

    public virtual void DoBlendTexturePSManual()
    {
        if (!doRender)
            return;
        doRender = false;
        // The requests are copied out and the table emptied before drawing. A listener that asks
        // for another blend thus fills the empty table and sets doRender for the next run, without
        // disturbing this loop.
        var asked = new List<KeyValuePair<Texture, List<BlendData>>>(blendDatas);
        blendDatas.Clear();
        foreach (var (source, layers) in asked)
        {
            Compose(source, layers);
            blendEndEvent?.Invoke(source);
        }
    }

    void Compose(Texture source, List<BlendData> layers)
    {
        var shown = layers.FindAll(static l => l.addedTex != null);
        // All layers go into one target, that of the first layer with a texture. If none has one,
        // the last request names the target, and the source is drawn there without layers.
        var target = (shown.Count > 0 ? shown : layers)[shown.Count > 0 ? 0 : ^1].destTex;
        if (source == null || target == null || !Drawing.IsReady)
            return;
        var from = source;
        RenderTexture between = null;
        // Runs once even with nothing to show. Eight layers take two passes: six from 0, then two
        // from 6.
        for (int first = 0; first == 0 || first < shown.Count; first += MostLayers)
        {
            int count = Math.Min(shown.Count - first, MostLayers);
            for (int i = 0; i < count; i++)
            {
                var layer = shown[first + i];
                // Keeps the layer from repeating outside its rectangle. It is set on the texture
                // itself, so the texture stays clamped afterwards.
                layer.addedTex.Wrap = TextureWrap.Clamp;
                var (scale, offset) = BodyUtils.startEndUVConvertToScaleOffset(layer.startUV, layer.endUV);
                SetMakeupTexture(blendMaterial, "_AddedTex" + (i + 1), layer.addedTex, scale, offset);
                blendMaterial.SetColor("_LayerColor" + (i + 1), layer.layerColor);
            }
            // Slots past count may still hold textures from an earlier pass and have to be
            // emptied.
            for (int i = count; i < MostLayers; i++)
                blendMaterial.SetTexture("_AddedTex" + (i + 1), null);
            // With a count from 2 to 6 exactly one keyword is on; with 0 or 1 none is.
            for (int i = 2; i <= MostLayers; i++)
                blendMaterial.SetKeyword("_TEXADD" + i, i == count);
            // A pass can't read what it writes.
            if (first > 0)
            {
                // Borrowed once and refilled before each later pass with what the target holds so
                // far, so that the next layers go on top of the earlier ones.
                between ??= RenderTexture.Borrow(target.Width, target.Height);
                Drawing.Copy(target, between);
                from = between;
            }
            Drawing.Blit(from, target, blendMaterial);
            PassCount++;
        }
        between?.Return();
    }

    /// <summary>
    /// Discards what was asked for but not yet drawn, and resets the slots if the material has been
    /// loaded. Listeners stay subscribed, and targets already painted aren't touched.
    /// </summary>
    public virtual void Clear()
    {
        blendDatas.Clear();
        doRender = false;
        for (int i = 1; i <= MostLayers && blendMaterial != null; i++)
        {
            blendMaterial.SetTexture("_AddedTex" + i, null);
            blendMaterial.SetColor("_LayerColor" + i, Color.White);
        }
    }

    public virtual void Dispose() { }

    public virtual void OnUnityEndFrameRendering() => DoBlendTexturePSManual();
}
