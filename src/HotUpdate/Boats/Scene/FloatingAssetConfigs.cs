/// <summary>What the boat scene loads by an id of the catalogue.</summary>
public static class FloatingAssetConfigs
{
    public sealed record AssetConfig(string assetId);

    /// <summary>
    /// InstantiateByAssetId turns the ids of things into resource paths; one without a path is
    /// logged and yields nothing. The two sitting poses go to an AvatarAnimLoader instead.
    /// </summary>
    public static readonly AssetConfig
        GroupFloatingAnim = new("FloatingGroupAnims"),
        Boat = new("QV_pf_boat01_ani"),
        BoatEffect = new("vfx_floating_boat_01"),
        EventCam = new("000_event_campath"),
        EventTopCam = new("000_event_topcampath"),
        FloatingPoseLie = new("QV_pf_ty_lie_001"),
        FloatingPoseSit = new("QV_pf_ty_sit_002"),
        FloatingPoseSitMirror = new("QV_pf_ty_sit_002_m");
}
