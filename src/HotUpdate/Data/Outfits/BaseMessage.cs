/*
 * Carries changes of an outfit and loads the equipment data they need. LoadEquipmentInfos gets the
 * assets from LoadEquipmentConfAssetResource, and when that wait completes with a valid result,
 * Load hands the dictionary to a callback that parses it into the message. BaseMessage fills
 * dataParseList this way; AvatarDressupInfoMsgNew overrides the step and fills equipments instead.
 * Callers have to wait for the returned ICallbackWait before they read either.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

/// <summary>A change of the outfit by a card.</summary>
public class BaseMessage
{
    public DressUpUIItemInfo assetItem;

    /// <summary>Null until they are loaded.</summary>
    public List<EquipmentDataParse> dataParseList;

    /// <summary>
    /// assetItem has to be set, as its asset ids are what is loaded.
    /// </summary>
    public ICallbackWait LoadEquipmentInfos(uint priority) => LoadEquipmentInfos(assetItem.GetAssetIds(), priority);

    public virtual ICallbackWait LoadEquipmentInfos(List<string> assetIds, uint priority) => Load(assetIds, priority, loaded => dataParseList = ParseData(loaded, assetIds));

    protected static ICallbackWait Load(List<string> assetIds, uint priority, Action<Dictionary<string, ResourcePool.InfoResource>> take)
    {
        var wait = LoadEquipmentConfAssetResource(assetIds, priority);
        wait.completed += () =>
        {
            // Without a valid result the message's parsed data stays as it was.
            if (wait.IsValid)
                take(wait.Result);
        };
        return wait;
    }

    public static CallbackWaitResult<Dictionary<string, ResourcePool.InfoResource>> LoadEquipmentConfAssetResource(List<string> assetIds, uint priority)
    {
        var result = new CallbackWaitResult<Dictionary<string, ResourcePool.InfoResource>>();
        // Nothing to load is reported through the result's error, so the caller gets a wait here
        // too and no exception.
        if (assetIds is not { Count: > 0 })
        {
            result.SetError("empty param!");
            return result;
        }
        var loaded = new Dictionary<string, ResourcePool.InfoResource>();
        var all = new CallbackWaitList<LocalAssetInfo>();
        // The spread runs the Select at once, so loaded has its entries before AddItems is called.
        // A repeated id keeps one entry, the last.
        all.AddItems([.. assetIds.Where(id => id != null).Select(id =>
        {
            var info = LocalAssets.LoadJsonUrlInfo(id, LoadAssetDefine.BusinessType.Global);
            loaded[id] = info;
            return info;
        })]);
        // Hands over the dictionary itself; an asset whose Info is null is still in it and is
        // dropped after ParseData.
        all.completed += () => result.SetResult(loaded);
        return result;
    }

    public static List<EquipmentDataParse> ParseData(Dictionary<string, ResourcePool.InfoResource> loaded, List<string> assetIds) =>
        [.. (loaded ?? []).Select(l => ParseData(l.Key, l.Value)).Where(p => p != null)];

    /// <summary>Null for what the catalogue doesn't know.</summary>
    public static EquipmentDataParse ParseData(string assetId, ResourcePool.InfoResource loaded)
    {
        if (loaded == null)
            return null;
        if (loaded.Info == null)
        {
            YLog.Error("itemId : " + assetId + " info is null!");
            return null;
        }
        return new() { info = new() { assetId = assetId, dressAssetId = assetId, isSupport = loaded.GetIsSupport() }, conf = loaded.Info };
    }
}

public class ClothingInfoMsg : BaseMessage
{
    /// <summary>1 takes the card's things off.</summary>
    public int isRemove;
    public int clickMenuId;
    public bool isTryOn;
}

public class StickerMessage : BaseMessage
{
    public int isRemove;
    public int clickMenuId;
}

public class FacialMessage : BaseMessage
{
    public int isRemove;
    public int clickMenuId;
}

public class FaceOrnamentMessage : BaseMessage;

/// <summary>A whole outfit.</summary>
public class AvatarDressupInfoMsgNew : BaseMessage
{
    public Equipments property_list;

    /// <summary>Null until it is loaded.</summary>
    [JsonIgnore] public EquipmentsParse equipments;

    public override ICallbackWait LoadEquipmentInfos(List<string> assetIds, uint priority) => Load(assetIds, priority, loaded =>
    {
        // Each loaded asset is parsed once, and the null for an unknown one stays in the
        // dictionary until Of drops it.
        var parsed = loaded.ToDictionary(l => l.Key, l => ParseData(l.Key, l.Value));
        // Keeps the order of ids, drops nulls and repeats, and passes over ids that weren't among
        // the loaded. With [b, a, b] and a unknown, [b] is left.
        List<EquipmentDataParse> Of(List<string> ids) => [.. (ids ?? []).Where(id => id != null).Distinct().Select(id => parsed.GetValueOrDefault(id)).Where(p => p != null)];
        equipments = new()
        {
            facial = Of(property_list.facial),
            sticker = Of(property_list.sticker),
            color_info = property_list.color_info,
            clolor_shade_info = property_list.clolor_shade_info,
            dress = (property_list.dress ?? []).ToDictionary(d => d.Key, d => new DressPropertyItem<EquipmentDataParse> { item = Of(d.Value?.item), style = d.Value?.style, collocation = d.Value?.collocation }),
        };
    });
}

/// <summary>A change of one part's colour.</summary>
public class PartColorMessage
{
    public Color_info colorInfo;
    public Color_info clolor_shade_info;
}
