/*
 * Runs one photo edit, starting in the constructor: it loads the mask, then the frame's picture,
 * opens the phone app's page and hands the picked photo to ContainerPhotoEditPreviewPanel. When
 * the page can't be called or gives no photo, it calls ContainerMod.ExitEdit. Dispose may come
 * between these steps, so Open and Take look at isOver first.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Lets the phone app's editor pick a photo for a thing, and shows it there.</summary>
public class ContainerPhotoEditCtr : IRenderCtr
{
    const float UsualRatio = 1.5f;

    readonly RenderContainerPhotoEdit _mData;
    readonly FurnitureConf _assetConf;
    Texture2D bgBaseTexture, borderTexture;
    bool isOver;

    public ContainerPhotoEditCtr(RenderContainerPhotoEdit data)
    {
        _mData = data;
        // Without an object id there is no conf: both loads give null at once, and GetPhotoRatio
        // falls back to UsualRatio.
        _assetConf = string.IsNullOrEmpty(data?.ObjectId) ? null : RoomNewDataUtil.GetConf(data.AssetId);
        Load(_assetConf?.bgBaseTexture, mask =>
        {
            // One load starts in the other's callback, so Open runs once, with both results in
            // place.
            bgBaseTexture = mask;
            Load(_assetConf?.modelTexture, border =>
            {
                borderTexture = border;
                Open();
            });
        });
    }

    /// <summary>
    /// Width by height: a content of 300 by 400 gives .75.
    /// </summary>
    public float GetPhotoRatio() => _assetConf is { contentHeight: > 0 } conf ? conf.contentWidth / (float)conf.contentHeight : UsualRatio;

    void Load(string key, System.Action<Texture2D> back)
    {
        if (string.IsNullOrEmpty(key))
            back(null);
        else
            LocalAssets.LoadAssetInCurrentModule<Texture2D>(_assetConf.asset_id, key, (texture, _) => back(texture), E_ResLoadType.Async);
    }

    void Open()
    {
        if (isOver)
            return;
        var call = NativeManager.SendNativeService("PageRouterService", "openPage", new
        {
            routePath = "container_edit_page", @params = new Dictionary<string, object> { ["previousPage"] = "", ["ratio"] = GetPhotoRatio(), ["texture"] = "" },
        });
        if (call == null)
            ContainerMod.ExitEdit();
        else
            call.completed += () => Take(call.IsValid ? call.Result : null);
    }

    void Take(JToken answer)
    {
        if (isOver)
            return;
        // Only the first photo counts. Null, an empty array or an answer that is no array all mean
        // that nothing was picked.
        var picked = answer is JArray { Count: > 0 } ? Json.Read<List<PhotoAbilityResultClass>>(answer)[0] : null;
        if (string.IsNullOrEmpty(picked?.imagePath))
        {
            ContainerMod.ExitEdit();
            return;
        }
        _mData.isPure = picked.pure_block;
        // The preview goes only now that there is a photo; giving up on the page leaves it open.
        UIManager.Instance.CloseUI(UIType.ContainerPhotoPreviewPanel);
        UIManager.Instance.ShowUI(UIType.ContainerPhotoEditPreviewPanel, _mData, picked.imagePath, borderTexture, bgBaseTexture);
    }

    public void Dispose() => isOver = true;
}
