public class DT_CommonSkin : DT_FixedThing<CM_CommonSkin>
{
    public DT_CommonSkin(int skinId, string assetId)
    {
        this.skinId = skinId;
        _assetId = assetId;
    }

    readonly string _assetId;

    public override void OnChange(object param = null)
    {
        path = AssetUtility.LoadAssetItemResourcePath(_assetId, 0);
        base.OnChange(param);
    }
}

public class CM_CommonSkin : CM_FixedThing<DT_CommonSkin>;

/// <summary>A plain model.</summary>
public class ET_CommonEntity : ET_Entity
{
    public override bool IsSkinComplete() => GetCom<CM_CommonSkin>().isSkinComplete;
}
