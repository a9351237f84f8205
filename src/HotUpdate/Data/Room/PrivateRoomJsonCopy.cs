/*
 * Holds the raw values of furniture and climate as plain public fields, without any logic.
 * DataConfExtend fills them from the catalogue, and FurnitureConf and ClimateConf derive from
 * these classes. Fields that no source fills keep their defaults, and the derived code counts on
 * that, as with an all-zero second box.
 */
using System.Collections.Generic;

namespace Cfg;

/// <summary>What is known of a piece of furniture, from catalogue and tables.</summary>
public class PrivateRoomJsonCopy
{
    public string asset_id;
    public long property_id;
    public string typeID;
    public int mutual;
    public float thickness;
    public float zThickness;
    public string privateTar;

    /// <summary>In cells; y is the height.</summary>
    public int xSize, ySize, zSize;
    public int blockXSize, blockYSize, blockZSize;
    /// <summary>
    /// A second box; FurnitureConf takes three zeros here as "no second box", whatever the offset
    /// below says.
    /// </summary>
    public int xAddSize, yAddSize, zAddSize;
    /// <summary>
    /// Offset from the first box's corner, which may be negative.
    /// </summary>
    public int xAddPosition, yAddPosition, zAddPosition;

    public bool canRotation;
    public bool canStackUpper;
    public bool canStackBelow;
    public bool canInteraction;
    public int interactionFlags;

    /// <summary>1 hangs on a wall, 2 stands.</summary>
    public int faceDirection;

    public string furnitureType;
    public bool followMat;
    public string slotId;
    public List<ColorKv> colorKvs;
    public bool rootAtFoot;
    public int leftX, leftY, rightX, rightY;
    /// <summary>
    /// Decides how functionParams is read: FurnitureConf parses it as murmur settings only for type
    /// 9.
    /// </summary>
    public int functionType;
    public string functionParams;
    public int tip;
    public int operation;
    public string op_params;

    /// <summary>Keys of the asset's resources.</summary>
    public string wallColumn, modelTexture, contentTexture, bgBaseTexture;
    public int contentWidth, contentHeight, contentPositionX, contentPositionY;

    public int beansPlace;
    public string beansAnimType;
    public string associatedLightAssetId;
    public bool isShowFloorShadow;
    public bool isCouple;
    public string compatibleFireworksAssetId;
}

public struct ColorKv
{
    public string colork;

    /// <summary>Hexadecimal digits without "#".</summary>
    public string clorv;
}

public class RoomClimate
{
    public string asset_id;
    public long property_id;
    public string climateRoom;
    public int scale;
}
