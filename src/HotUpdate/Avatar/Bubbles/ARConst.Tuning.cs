// Sizes, distances and times of things that stand in the real world: metres, degrees and seconds.
public static partial class ARConst
{
    /// <summary>
    /// Constants are copied into the code that uses them at compile time, so after a change each
    /// assembly that reads them must be built again.
    /// </summary>
    public const float ARUpdateSpaceDistance = 40, ARUpdateShowOffDistance = 3000, ARShowPOISpaceCheckDis = 20, ARShowOffCheckDis = 4, ARNearestDistanceLimit = 1.75f, ARItemShowDistance = 6,
        ARGyroPlaneMaxDis = 16, ARWorldScale = 1, ARAdsorbRadius = 0.5f, ARLocationCheckIntervalTime = 5, ARMaxSpeedLimit = 33, ARReloadDataDistance = 500, ARReloadDataTime = 60,
        ARUpdateGameObjectDistance = 0.5f, ARFirstPlaneDetectionMinSize = 0, ARGroundCheckMinSize = 0, ARGroundHeightErrorRange = 0.05f, ARSafeDistance = 0.8f, ARJoystickSpeed = 1.1f,
        ARTranparentCheckDis = 0.4f, ARClickObjCheckDis = 0.4f, ARPlayerInterval = 1.5f, ARKivMaxAvailableDistance = 5.8f, ARShowMaxDistance = 6, ARPositionRayRadius = 0.8f, ARPositionSpacing = 0.5f,
        ARPositionGroupRadiu = 6, ARKivShowMaxDistance = 9, ARPositionGroupSpacing = 12.1f, ARFieldRoomPositionCheckMinDistance = 2, UnderPlaneBoxOffset = -0.55f, BubbleNameBoxOffset = 0.2f,
        AdhesiveDistance = 0.8f, ARSummonMaxDistance = 15;
    /// <summary>
    /// Whole numbers: dividing one by another integer drops the fraction, so
    /// ARPositionGroupMaxItemCount / 2 is 4.
    /// </summary>
    public const int HeartbeatIntervalTime = 60, ARPlayTooLongTime = 600, ARMaxItemCount = 20, BigBubbleCheckDis = 4, KivCheckDis = 200, ARPositionGroupMaxItemCount = 9;
    public const string UnderPlane = "UnderPlane", OutlineMat = "Assets/GameRes/SignUp/Rim.mat";

    /// <summary>
    /// Read at run time, unlike the constants above, so other assemblies see a new value without
    /// being rebuilt.
    /// </summary>
    public static readonly float MaxShowOffShowDistanceWhenCreateSummon = 10, MinShowOffShowDistanceWhenCreateSummon = 1, SummoningDeltaTime = 0.5f, SummoningIntervalTime = 2;
    /// <summary>
    /// Unsigned, so subtracting more than is left wraps round to a huge number instead of going
    /// below zero.
    /// </summary>
    public static readonly uint MaxSummoningTimes = 15;

    /// <summary>
    /// Can be changed while the app runs, but is not stored: the next start begins with these
    /// values again.
    /// </summary>
    public static float ARScaleNum = 0.54f, ARPositionCheckMaxDistance = 4, ARPositionCheckMinDistance = 0.8f, ARPositionCheckDistanceMistake = 10, ARPositionCheckAngleMistake = 30,
        ARFloatingHeight = -0.6f, ARGyroCameraHeight = 1.5f;
    /// <summary>
    /// Those without a value start as false: ARPlaneShow, ARForceVPSEnable and ARStreetMeshShow.
    /// </summary>
    public static bool ARPlaneShow, ARGroundShow = true, AROtherPlaneShow = true, ARPositionLogicOpen = true, ARKivShowOpen = true, AROnlineUserShowOpen = true, ARForceVPSEnable, ARStreetMeshShow;

    /// <summary>
    /// Kept in LocalStorage under the property's own name, so renaming the property loses what was
    /// stored. Reads as 20 until a value is set.
    /// </summary>
    public static float OcclusionDetectionDistance
    {
        get => LocalStorage.GetFloat(nameof(OcclusionDetectionDistance), 20);
        set => LocalStorage.SetFloat(nameof(OcclusionDetectionDistance), value);
    }

    /// <summary>
    /// Stored under a key of its own, so it changes independently of the distance above, though
    /// both fall back to 20.
    /// </summary>
    public static float MaxPlacementDistance
    {
        get => LocalStorage.GetFloat(nameof(MaxPlacementDistance), 20);
        set => LocalStorage.SetFloat(nameof(MaxPlacementDistance), value);
    }
}
