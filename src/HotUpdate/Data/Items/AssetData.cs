/*
 * Looks up a card's asset and translated name afresh on each read, and decides whether the card is
 * supported.
 */
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A card that stands for one asset.</summary>
public class AssetData : BaseUIItemInfo<BaseItemInfo>
{
    [JsonIgnore] public string asset_id => GetFirstAssetId();

    [JsonIgnore] public string show_name => Common.Localization.LanguageManager.Instance.GetStringForKey(showNameKey);

    /// <summary>
    /// The asset isn't checked for a Disable card, and uiType plays no part.
    /// </summary>
    public override bool GetIsSupport(UIType uiType = UIType.None) =>
        cardType != UICardOrItemType.Disable && LocalAssets.CheckAssetIsValid(asset_id, LoadAssetDefine.BusinessType.Global);
}
