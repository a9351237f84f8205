using Cfg;

public enum ShopCameraScreenType { FullScreen, HalfScreen }

public enum ShopCameraTargetType { None, Model, Template, InteractiveProp, Lullen }

/// <summary>Whether the panel covers the lower half, and whether the camera glides there.</summary>
public struct ShopCameraScreenTypeParam
{
    public ShopCameraScreenType ScreenType;
    public bool NeedAnim;
}

/// <summary>What is to be seen now, and how.</summary>
public class ShopCameraTargetTypeParam
{
    public ShopCameraTargetType TargetType;

    /// <summary>Null for what isn't a model.</summary>
    public ShopCameraParam CameraParam;

    /// <summary>Run when it has its size and place.</summary>
    public System.Action OnComplete;
}

/// <summary>Where the camera stands.</summary>
public class TransformParam
{
    public Vector3 position, rotation;

    /// <summary>Half of the height that it sees; 0 for the usual one.</summary>
    public float size;

    public float GetSize => size != 0 ? size : ShopConst.CameraSize;
}

/// <summary>How one thing is shown.</summary>
public class ShopCameraParam
{
    public TransformParam fullScreen, halfScreen;
    public Vector3 ModelOffset;

    /// <summary>How far it turns, in degrees; all the way round without one.</summary>
    public Vector2 RotateRange;
    public float InitRotate;

    /// <summary>Of the box that it has to fit into.</summary>
    public float BoxScale;

    /// <summary>For so many frames it is fitted anew, while its animation settles.</summary>
    public int FrameIndex;

    /// <summary>How far from the box's middle its foot may be.</summary>
    public float LockCenterDistance;

    public Vector3 GetModelOffset => ModelOffset ?? ShopConst.GetVector3Default;
    public float GetBoxScale => BoxScale != 0 ? BoxScale : ShopConst.BoxScale;
    public int GetFrameIndex => FrameIndex != 0 ? FrameIndex : ShopConst.FrameIndex;
}

public static class ShopConst
{
    public const long TemplatePId = 100;
    public const float CameraSize = 7.2f, BoxScale = 1, InitRotate = 0, InteractivePropMaxScale = 100, ModelMaxScale = 1000;
    public const int FrameIndex = 1;

    /// <summary>How high the point lies about which things turn.</summary>
    public const float PlayerOffsetPositionY = 1, PropOffsetPositionY = 0;

    public static readonly System.Numerics.Vector3 ShopLightDefaultRotate = new(29.702f, -135.344f, 0), InitPosition = default;

    public static Vector3 GetVector3Default => new();
    public static Vector2 GetVector2Default => new();

    public static TransformParam HalfScreenParam => new() { position = At(19.28f, 12.54f, 19.48f), rotation = At(29.702f, -135.344f, 0), size = CameraSize };

    /// <summary>From the same side, or one would see the back of things; a little nearer, and in the middle.</summary>
    public static TransformParam FullScreenParam => new() { position = At(18.93f, 15.36f, 19.15f), rotation = At(29.702f, -135.344f, 0), size = 6.4f };

    public static ShopCameraParam GetShopCameraParam => new()
    {
        halfScreen = HalfScreenParam, fullScreen = FullScreenParam, ModelOffset = new(), BoxScale = BoxScale, FrameIndex = FrameIndex, InitRotate = InitRotate,
    };

    public static ShopCameraParam GetModelScreenParam => GetShopCameraParam;
    public static ShopCameraParam GetInteractivePropParam => GetShopCameraParam;

    /// <summary>A corner of a room, which can't be turned round.</summary>
    public static ShopCameraParam GetTemplateScreenParam => new()
    {
        halfScreen = HalfScreenParam, fullScreen = FullScreenParam, ModelOffset = At(-2, 0, -2), RotateRange = new() { X = -85, Y = 85 }, BoxScale = 3.4f,
        FrameIndex = FrameIndex, InitRotate = InitRotate,
    };

    public static ShopCameraScreenTypeParam GetHalfScreenShopCamera => new() { ScreenType = ShopCameraScreenType.HalfScreen, NeedAnim = true };
    public static ShopCameraScreenTypeParam GetFullScreenCamera => new() { ScreenType = ShopCameraScreenType.FullScreen, NeedAnim = true };

    static Vector3 At(float x, float y, float z) => new() { X = x, Y = y, Z = z };

    internal static System.Numerics.Vector3 ToNumbers(this Vector3 v) => v == null ? default : new(v.X, v.Y, v.Z);
}

/// <summary>How the table of furniture wants things shown.</summary>
public static class ShopExcel
{
    /// <summary>The first row for the property, or null.</summary>
    public static RoomPropsData GetRoomPropsData(long propertyId) => DataConfExtend.PropsOf(propertyId);

    public static string GetPropsSlotId(long propertyId) => GetRoomPropsData(propertyId)?.SlotId;

    public static ShopCameraParam GetFurnitureShopCameraParam(long propertyId) => GetRoomPropsData(propertyId) is not { } row ? null : Framed(new()
    {
        InitRotate = row.FurnitureShopInitRotate, ModelOffset = row.FurnitureShopModelOffset, RotateRange = row.FurnitureShopRotateRange,
        BoxScale = row.FurnitureShopBoxScale, FrameIndex = row.FurnitureShopFrameIndex, LockCenterDistance = row.FurnitureShopLockCenterDistance,
    });

    public static ShopCameraParam GetToyShopCameraParam(long propertyId) => GetRoomPropsData(propertyId) is not { } row ? null : Framed(new()
    {
        InitRotate = row.ToyShopInitRotate, ModelOffset = row.ToyShopModelOffset, RotateRange = row.ToyShopRotateRange,
        BoxScale = row.ToyShopBoxScale, FrameIndex = row.ToyShopFrameIndex, LockCenterDistance = row.ToyShopLockCenterDistance,
    });

    static ShopCameraParam Framed(ShopCameraParam param)
    {
        (param.fullScreen, param.halfScreen) = (ShopConst.FullScreenParam, ShopConst.HalfScreenParam);
        return param;
    }
}
