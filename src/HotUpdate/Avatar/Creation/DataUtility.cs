using System.Collections.Generic;

/// <summary>Outfits ready to wear, with the default one for whoever has none.</summary>
public static class DataUtility
{
    /// <summary>The region's; null when it holds nothing.</summary>
    public static Equipments DefaultOutfit =>
        DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass()?.property_list is { dress.Count: > 0 } outfit ? outfit : null;

    public static string GetMyUserId() => DataManager.GetMyUid();

    public static DT_DressUp MakeMyNormalDressUp() =>
        DataManager.GetMyAvatarInfo()?.assetInfo is { } record ? GameUtility.CreateDressUp(GameUtility.Normal, record.GetEquipments(), false) : null;

    public static DT_DressUp MakeMyDressUpWithDefault() => MakeDressUpWithDefault(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), false);

    /// <summary>Without clothes of their own people wear the region's.</summary>
    public static DT_DressUp MakeDressUpWithDefault(Equipments userAsset, bool checkAsset) =>
        Everyday(userAsset, checkAsset) ?? Everyday(DefaultOutfit, checkAsset) ?? GameUtility.CreateDefaultDressUp(GameUtility.Normal);

    static DT_DressUp Everyday(Equipments outfit, bool checkAsset) =>
        outfit?.dress?.GetValueOrDefault(GameUtility.Normal)?.item is { Count: > 0 } ? GameUtility.CreateDressUp(GameUtility.Normal, outfit, checkAsset) : null;
}
