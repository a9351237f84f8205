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

    public static DT_DressUp MakeDressUpWithDefault(Equipments userAsset, bool checkAsset) =>
        (userAsset?.dress is { Count: > 0 } ? GameUtility.CreateDressUp(GameUtility.Normal, userAsset, checkAsset) : null) ?? GameUtility.CreateDefaultDressUp(GameUtility.Normal);
}
