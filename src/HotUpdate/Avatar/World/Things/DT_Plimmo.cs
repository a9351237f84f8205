public class DT_Plimmo(int skinId, string assetId) : DT_CatalogueThing<CM_Plimmo>(skinId, assetId);

public class CM_Plimmo : CM_FixedThing<DT_Plimmo>;

/// <summary>A creature to collect. It may go at any time.</summary>
public class ET_Plimmo : ET_Unit
{
    public override bool IsSkinComplete() => true;
}
