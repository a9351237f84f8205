public class DT_Plimmo : DT_FixedThing<CM_Plimmo>
{
    public DT_Plimmo(int skinId, string assetId)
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

public class CM_Plimmo : CM_FixedThing<DT_Plimmo>;

/// <summary>A creature to collect. It may go at any time.</summary>
public class ET_Plimmo : ET_Unit
{
    public override bool IsSkinComplete() => true;
}
