/*
 * Puts the pictures of one face-paint asset into the outfit's shared table of makeup layers and
 * has the face's makeup controller paint that table. Arrive brings the texture and its handle,
 * Bind the outfit and the controller; RefreshSticker then fills the layers that the asset's row
 * names and repaints. The table belongs to the outfit's model, so a repaint covers what other
 * stickers put there. Release wipes this part's layers and gives the handle back.
 */
using System.Collections.Generic;
using AssetCfg;

/// <summary>Paint on the face: layers of pictures over the head's texture.</summary>
public class DT_DressUpPartSticker : DT_DressUpPart
{
    const int MustacheLayer = 5;

    AvatarMakeupController _avatarMakeupController;
    Texture _tex;
    AssetHandleWrapper _assetHandle;

    public FacePasteArtItem Info { get; private set; }

    /// <summary>
    /// The copy must not share the handle, or both parts would release it; it needs its own Arrive
    /// and Bind before it can paint.
    /// </summary>
    internal override DT_DressUpPart Copy()
    {
        var copy = (DT_DressUpPartSticker)base.Copy();
        copy._avatarMakeupController = null;
        copy._tex = null;
        copy._assetHandle = null;
        copy.Info = null;
        return copy;
    }

    internal override void Arrive(InstantiateResData entry)
    {
        base.Arrive(entry);
        (_tex, _assetHandle) = (entry.instObj as Texture, entry.AssetHandle);
    }

    public override void Bind(DT_DressUp dressUp)
    {
        dtDressup = dressUp;
        _avatarMakeupController = dressUp.avatarSkeletonController == null ? null : dressUp.avatarSkeletonController.avatarMakeupController;
        if (_avatarMakeupController == null)
            YLog.Error("DT_DressupPartSticker _avatarMakeupController is null !!!");
    }

    public override void OnChange(object value) => RefreshSticker();

    public void RefreshSticker()
    {
        if (dtDressup == null)
            return;
        Info = GetConf<FacePasteArtItem>();
        foreach (var item in Info?.TexturesItems ?? [])
        {
            var layers = dtDressup.Model._aryConf;
            // With the six layers that a model starts with, LayerTh 0 to 5 passes. A bad picture
            // is logged and skipped, and the rest still go in.
            if (item.LayerTh < 0 || item.LayerTh >= layers.Length
                || !TryNumber(item.LeftUpX, out float left) || !TryNumber(item.LeftUpY, out float top)
                || !TryNumber(item.RightDownX, out float right) || !TryNumber(item.RightDownY, out float bottom))
            {
                YLog.Error($"{AssetId}: no layer {item.LayerTh}, or no rectangle");
                continue;
            }
            // The whole entry is replaced, so of two pictures for one layer the later wins.
            layers[item.LayerTh] = new()
            {
                layerIndex = item.LayerTh,
                startUV = new(left, top),
                endUV = new(right, bottom),
                baseTex = Channel(item.BaseTexName, item.BaseTexColor),
                msoTex = Channel(item.MsTexName, item.MsTexColor),
                bumpTex = Channel(item.BumpTexName, item.BumpTexColor),
            };
        }
        EquipSticker(dtDressup.Model.PartColorDatas);
    }

    /// <summary>
    /// The name just decides whether the channel is used; the picture is this part's one texture in
    /// all three channels.
    /// </summary>
    StickerMakeupTexture Channel(string name, string color) =>
        string.IsNullOrEmpty(name) || name == "nosense" ? default : new() { texture = _tex, color = DressupUtility.ParseColor(color) };

    /// <summary>Paints all layers, those of other stickers too.</summary>
    public void EquipSticker(Dictionary<string, ColorInfo> colors)
    {
        bool dyed = colors.TryGetValue("MustacheColor", out var mustache);
        if (Scene.Active.Name.Contains("ApartmentScene") || _avatarMakeupController == null || dtDressup == null)
            return;
        foreach (var entry in dtDressup.Model._aryConf)
        {
            // A copy of the struct: the dye reaches the controller, while the table keeps the
            // row's own colour.
            var layer = entry;
            if (dyed && layer.layerIndex == MustacheLayer)
                layer.baseTex.color = DressupUtility.ParseColor(mustache.firstColor?.select_color);
            _avatarMakeupController.FeatureSwitchMakeupPS(layer.baseTex, layer.msoTex, layer.bumpTex, layer.startUV, layer.endUV);
        }
    }

    public override void Release()
    {
        if (_avatarMakeupController != null)
            _avatarMakeupController.ResetTexture();
        // Info is set only after dtDressup was found, so a part that was never refreshed skips the
        // loop and doesn't touch the outfit.
        foreach (var item in Info?.TexturesItems ?? [])
            if (item.LayerTh >= 0 && item.LayerTh < dtDressup.Model._aryConf.Length)
                dtDressup.Model._aryConf[item.LayerTh] = default;
        if (_assetHandle != null)
            ResourcesMgr.ReleaseAssetHandle(_assetHandle, "DT_DressUpPartSticker.Release");
        _assetHandle = null;
        _tex = null;
        Info = null;
        GiveBack();
    }
}
