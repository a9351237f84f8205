/*
 * Gathers the kinds of squares and the paths, id flags, distances and angles that their code
 * shares.
 */
using System.Numerics;

public enum SquareMduType { MapSquare, EchoSquare, ShowOffSquare, AmusementPark, IntimateSquare }

public static class SquareConstant
{
    /// <summary>
    /// SquareClusterMgr loads this for each new square and names the scene object after the file
    /// name and the square's id.
    /// </summary>
    public const string PrefabPath = "Assets/GameRes/Prefab/Scene/Square/sc_mapsquare_start.prefab";

    /// <summary>What the parts of town look like.</summary>
    public const string PlacesFolder = "Assets/GameRes/Prefab/Scene/Square/Places/";

    // What the ids of squares begin with.
    public const string MainSquareModuleFlag = "MainSquareModule";
    /// <summary>
    /// This value and the one above end in Module, the other flags in ModuleFlag, so use the
    /// constants rather than retyping them.
    /// </summary>
    public const string ShowOffSquareModuleFlag = "ShowOffSquareModule";
    public const string EchoSquareModuleFlag = "EchoSquareModuleFlag";
    public const string NewEchoSquareModuleFlag = "NewEchoSquareModuleFlag";
    /// <summary>
    /// Serves as the whole id, without a number, in GetAmusementParkMdu.
    /// </summary>
    public const string AmusementParkModuleFlag = "AmusementParkModuleFlag";
    public const string IntimateSquareModuleFlag = "IntimateSquareModuleFlag";

    public const float SquareAgentActorRadiusBuffer = 1, EchoSquareAgentActorRadiusBuffer = 0;
    public const float SquareItemViewHeight = 0;
    public const float SquarePositionCheckDistanceMistake = 10, SquarePositionCheckAngleMistake = 30;
    public const float SquareViewDefaultDegree = 180;
    public const string SquareItemRootObjectName = "ItemRoot", SquareWeatherEnvRootObjectName = "WeatherEnv";
    public const float SquareBoundsMultiplier = 1.4f;
    public const float SwitchAvatarSectorAngle = 30;
    public const string ImagePathRoot = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_squarePlimmo_sprites";

    /// <summary>
    /// Read-only rather than const, because a Vector3 can't be a constant.
    /// </summary>
    public static readonly Vector3 SquareShowOffViewScale = Vector3.One;
}
