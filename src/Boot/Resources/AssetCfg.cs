/*
 * Describes catalogue rows as plain data classes with public fields and almost no behaviour. Rows
 * worn in slots share SlotsConfItem, while room and climate rows stand on their own; small classes
 * such as AnimKeyValue and trans_base are nested in them. Many lists and nested objects start out
 * empty, but others, like the texts, start as null, so a reader has to look at the field before
 * using it. Vector3 converts to and from the numeric type used for calculation.
 */
using System;
using System.Collections.Generic;

// Rows of the art catalogue; names and types are part of its stored form.
namespace AssetCfg;

/// <summary>
/// The numbers are written out and have gaps, as after 17 and 23, so a new member must not shift
/// them. A field left at its default reads as Clothing, since None is 999.
/// </summary>
public enum EquipmentConfType
{
    Clothing = 0, Sticker = 1, Facial = 2, PartColor = 3, Status = 4, FaceOrnament = 5, Animation = 6, AssetList = 7, StatusAnim = 8,
    Dictionary = 9, Unknown = 10, PrivateRoom = 11, Light = 12, Audio = 13, Climate = 14, FloatingPic = 15, FloatingMeeting = 16,
    FloatingScenery = 17, FloatingObj = 23, AnimGraphConf = 25, None = 999,
}

/// <summary>
/// One bit for each part, to be joined with |: UpBody, LeftHand and RightHand give 8 + 16 + 32 =
/// 56, and all eight parts together give 255.
/// </summary>
[Flags]
public enum AvatarPart
{
    None = 0, RightFoot = 1, LeftFoot = 2, DownBody = 4, UpBody = 8, LeftHand = 16, RightHand = 32, Head = 64, Face = 128,
}

/// <summary>
/// Has no members; it only lets slot, room and climate rows be handled as one type, which must be
/// tested or cast before use.
/// </summary>
public interface AbsEquipmentConfItem;

public class AssetItem
{
    public string ID;
    public long PropertyId;
    /// <summary>
    /// These four lists start empty, and nothing here keeps them equally long; compare counts
    /// before using an index from one in another.
    /// </summary>
    public List<string> Keys = [];
    public List<string> Values = [];
    public List<string> LowValues = [];
    public List<string> SuperLowValues = [];
    public int EType;
    public string MinVersion;
}

/// <summary>
/// Carries no ID of its own: FacePasteArtItem and MultiMountArtItem add one, the other two slot
/// rows do not.
/// </summary>
public abstract class SlotsConfItem : AbsEquipmentConfItem
{
    public string Slots;
    public int MainType;
    public int SlotsId;
    public bool HideHair;
    public bool HideHead;
    public bool HideBody;
}

public class ClothArtItem : SlotsConfItem
{
    public int ClothState;
    public string BoneJointName;
    public string HandHoldParams;
    public string FootType;
    public bool NeedHeadBs;
    public bool IsHair;
    public bool IsHat;
    public bool IsNormalOnQVModel;
    public string HeadBsVName;
    /// <summary>
    /// A text here, whereas bs_base holds its Value as a whole number.
    /// </summary>
    public string HeadBsValue;
    /// <summary>
    /// The threshold fields from here to HandThres are texts, null when absent, and need parsing
    /// before any comparison.
    /// </summary>
    public string FootThres;
    public string LegWaistThres;
    public string BodyThres;
    public string BodyThres1;
    public string BodyThres2;
    public string ArmThres;
    public string HandThres;
    public string FurLength;
    public bool DoubleSide;
    public int OutlineX;
    public int OutlineY;
    public int OutlineZ;
    public bool PrHasAnim;
    /// <summary>
    /// Starts empty, so it can be looped over without a null check, unlike prTrans in
    /// EffectMountInfo.
    /// </summary>
    public List<trans_base> PrTrans = [];
    public string EffectListId;
    public List<EffectMountInfo> EffectMountInfoList = [];
}

public class BlendShapeArtItem : SlotsConfItem
{
    public string GaFile;
    public List<bs_base> BsLists = [];
}

public class FacePasteArtItem : SlotsConfItem
{
    public string ID;
    public long PropertyId;
    public List<texture_item> TexturesItems = [];
}

public class MultiMountArtItem : SlotsConfItem
{
    public string ID;
    public List<uv_item> MultiUv = [];
}

/// <summary>
/// Its nested objects are created with the row, so an absent part reads as zeros and null texts and
/// not as a null object.
/// </summary>
public class AssetConfArtItem
{
    public string ID;
    public long PropertyId;
    public string GameObject;
    public int AnimType;
    public List<GraphData> Graphs = [];
    public List<SeatData> Seats = [];
    /// <summary>
    /// A list and not a dictionary: the order is kept, and the same Key may occur twice.
    /// </summary>
    public List<RoomParam> ParamKvs = [];
    public AnimKeyValue HeldItemAnimSetting = new();
    public StateData State = new();
    public Room Room = new();
    public IM Im = new();
    public Floating Floating = new();
    public Dictionary<string, float> NodeDurations = [];
    public Ludo Ludo = new();
}

/// <summary>
/// Stands outside SlotsConfItem and so has no slot fields, but shares its interface.
/// </summary>
public class PrivateRoomItem : AbsEquipmentConfItem
{
    public string ID;
    public long PropertyId;
    public bool Mutual;
    public float Thickness;
    public float ZThickness;
    public string PrivateTar;
    public int XSize;
    public int YSize;
    public int ZSize;
    /// <summary>
    /// Kept apart from XSize, YSize and ZSize; nothing here derives one set from the other.
    /// </summary>
    public int blockXSize;
    public int blockYSize;
    public int blockZSize;
    public bool CanRotation;
    public bool CanStackUpper;
    public bool CanStackBelow;
    public bool CanInteraction;
    public int InteractionFlags;
    public int FaceDirection;
    public string FurnitureType;

    /// <summary>Of a window, by the name of the room's light: hexadecimal digits.</summary>
    public Dictionary<string, string> Glows;

    public bool FollowMat;
    public bool RootAtFoot;
    public int LeftX;
    public int LeftY;
    public int RightX;
    public int RightY;
    public int FunctionType;
    public string FunctionParams;
    public int Tip;
    public int Operation;
    public string OpParams;
    public string WallColumn;
    public string ModelTexture;
    public int ContentWidth;
    public int ContentHeight;
    public int ContentPositionX;
    public int ContentPositionY;
    /// <summary>
    /// Both screen lists start empty, so no entries means none were given.
    /// </summary>
    public List<trans_base> FullScreen = [];
    public List<trans_base> HalfScreen = [];
    public string ContenTexture;
    public string TypeId;
    public int SeatsNum;
    public int PropType;
    public string BgBaseTexture;
    public int BeansPlace;
    public string BeansAnimType;
    /// <summary>
    /// Starts as null, unlike the two screen lists above, so check before looping.
    /// </summary>
    public List<string> ExhibitionStandPaths;
    public string associatedLightAssetId;
    public bool isShowFloorShadow;
    public bool isCouple;
    public string compatibleFireworksAssetId;
}

public class PrivateClimateItem : AbsEquipmentConfItem
{
    public string ID;
    public long PropertyId;
    public string ClimateRoom;
    /// <summary>
    /// A whole number, so it cannot hold a fraction.
    /// </summary>
    public int Scale;
}

public class BeansTypeItem
{
    public string soundPath;
    public int xSize;
    public int ySize;
    public int zSize;
}

public class FloatingPictureItem
{
    public List<floatingobjects_base> FloatingObjects = [];
}

/// <summary>
/// Has no fields, so a list of these tells only how many there are.
/// </summary>
public class floatingobjects_base;

public class LudoPictureItem
{
    public List<LudoPicParam> LudoObjects = [];
}

/// <summary>
/// Both ids are null in a new one; that, and not a null object, is how a missing animation shows in
/// the rows that create it themselves.
/// </summary>
public class AnimKeyValue
{
    public string GraphId;
    public string DefaultNodeId;
}

public class GraphData
{
    public string GraphName;
    public string GroupId;
    public string AvatarMaskSlots;
    public int NewAvatarMaskPart;
    public int AvatarMaskPart;
    public int AvatarShowOffMaskPart;
    public List<NodeData> Nodes = [];
}

public class NodeData
{
    public string NodeName;
    public string NodeId;
    public string NextNode;
    public int LoopCount;
    public string Timeline;
    public string DressUpSlots;
}

public class SeatData
{
    public string SeatName;
    public string SeatId;
    /// <summary>
    /// Each seat creates two separate pairs, so filling one leaves the other alone.
    /// </summary>
    public AnimKeyValue AvatarAnim = new();
    public AnimKeyValue SeatDefaultPropAnim = new();
}

public class RoomParam
{
    public string Key;
    public AnimKeyValue Anim = new();
}

public class StateData
{
    public float ColliderRadius;
    /// <summary>
    /// A float, while Room, Floating and IM keep their RotationY whole: 22.5 fits only here.
    /// </summary>
    public float RotationY;
}

public class Room
{
    public int RotationY;
}

public class Floating
{
    public int RotationY;
}

public class IM
{
    public int RotationY;
    public int AnimationType;
    public bool IsOnceAction;
    public bool IsFragmentAni;
    public AnimKeyValue Trigger = new();
}

public class Ludo
{
    /// <summary>
    /// Null until filled, even though AssetConfArtItem creates the Ludo object around it.
    /// </summary>
    public Dictionary<string, float> SuperLowPolicyAnimStep;
}

public class EffectMountInfo
{
    public string assetPrefabPath;
    public string boneJointName;
    /// <summary>
    /// Null until filled, so an effect without placements needs a null check.
    /// </summary>
    public List<trans_base> prTrans;
}

public class texture_item
{
    public string BaseTexName;
    public string BaseTexColor;
    public string MsTexName;
    public string MsTexColor;
    public string BumpTexName;
    public string BumpTexColor;
    public int LayerTh;
    /// <summary>
    /// The corners are texts, to be parsed before calculating with them.
    /// </summary>
    public string LeftUpX;
    public string LeftUpY;
    public string RightDownX;
    public string RightDownY;
}

/// <summary>
/// Each row creates its own vectors. Vector3 is a class, so starting from the shared Vector3.Zero
/// would let a write to one row show in the others.
/// </summary>
public class trans_base
{
    public Vector3 Position = new();
    public Vector3 Rotation = new();

    /// <summary>Begins as zero: whoever writes a row gives it.</summary>
    public Vector3 Scale = new();
}

public class bs_base
{
    public string BsName;
    public int Value;
}

public class uv_item
{
    public int UvID;
    /// <summary>
    /// Null until filled, although MultiUv around it starts empty.
    /// </summary>
    public List<uv_file> UvList;
}

/// <summary>
/// Keeps nine separate floats, each zero until written, where trans_base has three Vector3 objects.
/// </summary>
public class uv_file
{
    public string PrefabName;
    public float Px;
    public float Py;
    public float Pz;
    public float Rx;
    public float Ry;
    public float Rz;
    public float Sx;
    public float Sy;
    public float Sz;
}

public class LudoPicParam
{
    public int slotIndex;
    public string slotPos;
    /// <summary>
    /// Null until filled, so an entry without timelines needs a null check.
    /// </summary>
    public List<string> RandomTimelines;
}

/// <summary>
/// A class with writable fields: assigning it shares the object, and a later change to X shows
/// through both names. Equals compares identity and not the three numbers.
/// </summary>
public class Vector3
{
    /// <summary>
    /// readonly guards only the references; make a new vector before changing a field, or the
    /// change reaches every user of the constant.
    /// </summary>
    public static readonly Vector3 Zero = new(), One = new(1, 1, 1);

    public float X;
    public float Y;
    public float Z;

    /// <summary>
    /// Must be written out, because the constructor below removes the implicit one that the field
    /// initializers call.
    /// </summary>
    public Vector3() { }

    public Vector3(float x, float y, float z)
    {
        X = x;
        Y = y;
        Z = z;
    }

    /// <summary>
    /// Copies the three numbers, so later changes do not pass between the two; a null vector throws
    /// here.
    /// </summary>
    public static implicit operator System.Numerics.Vector3(Vector3 v) => new(v.X, v.Y, v.Z);
    /// <summary>
    /// Creates a new object at each conversion.
    /// </summary>
    public static implicit operator Vector3(System.Numerics.Vector3 v) => new(v.X, v.Y, v.Z);
}
