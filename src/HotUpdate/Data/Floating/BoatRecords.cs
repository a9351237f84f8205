/*
 * Holds boats, their parts and the tabs and pages that list them, mostly as plain fields for JSON,
 * with JsonProperty where the two names differ. BoatAsset has the logic: it derives suit and asset
 * ids from its card and asks LocalAssets whether the asset may be shown.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// Boats and their parts.
namespace App.Data.Models;

/// <summary>
/// The values are explicit, so reordering the members doesn't change them.
/// </summary>
public enum BoatCategory { head = 1901001, hull = 1901002, tail = 1901003 }

public class FloatingBoatStyle
{
    public FloatingBoatSuit suit;
    public FloatingBoatEquipment head;
    public FloatingBoatEquipment hull;
    public FloatingBoatEquipment tail;
}

/// <summary>
/// A struct can't be null inside FloatingBoatStyle: a suit that was never set shows as a null
/// suit_id and null asset_ids.
/// </summary>
public struct FloatingBoatSuit
{
    public string suit_id;
    public List<string> asset_ids;
}

public struct FloatingBoatEquipment
{
    public string asset_id;
    public bool isVip;
}

public class FloatingChangeBoatStyle
{
    public string userid;
    public FloatingBoatStyle boat_style;
    public string boat_asset_detail_map;
}

public class FloatingBoatAssetsMap
{
    public Dictionary<string, FlaotingBoastEquipAssetInfo> list;

    /// <summary>
    /// Empty text gives null without reaching the parser, so callers must expect null.
    /// </summary>
    public static FloatingBoatAssetsMap Deserialize(string json) => string.IsNullOrEmpty(json) ? null : Json.Read<FloatingBoatAssetsMap>(json);
}

public class FlaotingBoastEquipAssetInfo
{
    public int is_deleted;
    [JsonProperty("path")] public string file_path;
    public string min_uv;
}

public class FloatingBoatTabsData
{
    public string cdn_domain;
    public BoatTabData[] list;
}

public class BoatTabData
{
    [JsonProperty("menu_id")] public int id;
    [JsonProperty("name_key")] public string name;
    [JsonProperty("menu_unit_version")] public long menuVersion;
    public BoatTabIcon icon_list;
    public int menu_type;
    public BoatAsset[] asset_list;
}

public class BoatTabIcon
{
    /// <summary>
    /// The @ just lets a keyword serve as a name; in JSON the field is "default".
    /// </summary>
    public string @default;
    public string @checked;
}

public class FloatingBoatData
{
    [JsonProperty("list")] public BoatAsset[] asset_list;
    public int last_id;
    public string cdn_domain;
}

/// <summary>A card with a boat or a part of one.</summary>
public class BoatAsset : BaseUIItemInfo<BaseItemInfo>
{
    public Dictionary<string, BoatPathUV> file_path_list;

    /// <summary>
    /// Computed from the card and kept out of JSON; any card type but Suit gives null.
    /// </summary>
    [JsonIgnore] public string suit_id => cardType == UICardOrItemType.Suit ? cardId : null;
    [JsonIgnore] public string asset_id => GetFirstAssetId();

    /// <summary>
    /// The card type is tested first, so a card of another type is refused without a lookup and
    /// without the error that CheckAssetIsValid would log.
    /// </summary>
    public override bool GetIsSupport(UIType uiType = UIType.None) =>
        cardType is UICardOrItemType.Ship or UICardOrItemType.Suit or UICardOrItemType.Free or UICardOrItemType.Vip
        && LocalAssets.CheckAssetIsValid(asset_id, LoadAssetDefine.BusinessType.Global);
}

public class BoatPathUV
{
    public string path;
    public string min_uv;
    public int category_three;
    public bool is_vip;
}
