/// <summary>
/// Data, component and entity of a plain catalogue thing, whose model path is found by asset id.
/// </summary>
public class DT_CommonSkin(int skinId, string assetId) : DT_CatalogueThing<CM_CommonSkin>(skinId, assetId);

public class CM_CommonSkin : CM_FixedThing<DT_CommonSkin>;

/// <summary>A plain model.</summary>
public class ET_CommonEntity : ET_Entity
{
    public override bool IsSkinComplete() => GetCom<CM_CommonSkin>().isSkinComplete;
}
