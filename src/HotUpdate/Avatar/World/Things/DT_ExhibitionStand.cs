/// <summary>
/// Data, component and entity of a stand whose model path is handed in by the caller instead of
/// looked up by asset id.
/// </summary>
public class DT_ExhibitionStand : DT_FixedThing<CM_ExhibitionStand>
{
    public DT_ExhibitionStand(int skinId, string path)
    {
        this.skinId = skinId;
        this.path = path;
    }
}

public class CM_ExhibitionStand : CM_FixedThing<DT_ExhibitionStand>;

/// <summary>What things are shown on.</summary>
public class ET_ExhibitionStand : ET_Entity
{
    public override bool IsSkinComplete() => GetCom<CM_ExhibitionStand>().isSkinComplete;
}
