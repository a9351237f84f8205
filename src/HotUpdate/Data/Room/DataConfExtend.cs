/*
 * Turns catalogue rows into the objects that the room features work with: furniture, climate,
 * faces and slots. Furniture is put together from two sources, first the art item and then the
 * props row found by its property id, whose stacking flags replace the item's. That lookup goes
 * through a static index, which PropsOf builds on first use and again whenever Conf hands out
 * another table object. GetFunctionType reads the same index, so it agrees with the functionType
 * of a converted item.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Cfg;

/// <summary>Rows of the art catalogue as the features use them.</summary>
public static class DataConfExtend
{
    const int NeverInteractive = 2;

    static RoomPropsDataConf indexed;
    /// <summary>
    /// Belongs to the table held in indexed; the two must change together.
    /// </summary>
    static Dictionary<long, RoomPropsData> propsByProperty;

    /// <summary>
    /// Both fields go back to null together, so the first PropsOf after a reset builds the index
    /// from the table of that moment.
    /// </summary>
    static DataConfExtend() => TestReset.Register(static () => (indexed, propsByProperty) = (null, null));

    /// <summary>The first row of the table for an item; null when it has none.</summary>
    public static RoomPropsData PropsOf(long propertyId)
    {
        var table = Conf.Get<RoomPropsDataConf>();
        if (table != indexed)
        {
            // TryAdd keeps the first row of a PId and ignores later ones, where Add would throw on
            // a duplicate.
            propsByProperty = [];
            foreach (var row in table.Dic.Values)
                propsByProperty.TryAdd(row.PId, row);
            // Set last, so that a failure while filling makes the next call build the index again.
            indexed = table;
        }
        return propsByProperty.GetValueOrDefault(propertyId);
    }

    /// <summary>Null for no row: rooms hold things that the catalogue doesn't know.</summary>
    public static FurnitureConf ConvertToFurniture(this PrivateRoomItem item)
    {
        if (item == null)
            return null;
        var conf = new FurnitureConf
        {
            asset_id = item.ID,
            property_id = item.PropertyId,
            typeID = item.TypeId,
            thickness = item.Thickness,
            zThickness = item.ZThickness,
            privateTar = item.PrivateTar,
            xSize = item.XSize,
            ySize = item.YSize,
            zSize = item.ZSize,
            blockXSize = item.blockXSize,
            blockYSize = item.blockYSize,
            blockZSize = item.blockZSize,
            canRotation = item.CanRotation,
            canStackUpper = item.CanStackUpper,
            canStackBelow = item.CanStackBelow,
            canInteraction = item.CanInteraction,
            interactionFlags = item.InteractionFlags,
            faceDirection = item.FaceDirection,
            furnitureType = item.FurnitureType,
            colorKvs = item.Glows?.Select(glow => new ColorKv { colork = glow.Key, clorv = glow.Value }).ToList(),
            followMat = item.FollowMat,
            ExhibitionStandPaths = item.ExhibitionStandPaths,
            beansPlace = item.BeansPlace,
            beansAnimType = item.BeansAnimType,
            associatedLightAssetId = item.associatedLightAssetId,
            isShowFloorShadow = item.isShowFloorShadow,
            isCouple = item.isCouple,
            compatibleFireworksAssetId = item.compatibleFireworksAssetId,
            rootAtFoot = item.RootAtFoot,
            leftX = item.LeftX,
            leftY = item.LeftY,
            rightX = item.RightX,
            rightY = item.RightY,
            wallColumn = item.WallColumn,
            modelTexture = item.ModelTexture,
            bgBaseTexture = item.BgBaseTexture,
            contentTexture = item.ContenTexture,
            contentWidth = item.ContentWidth,
            contentHeight = item.ContentHeight,
            contentPositionX = item.ContentPositionX,
            contentPositionY = item.ContentPositionY,
        };
        // Without a row the stacking flags stay as the item has them, and the function fields keep
        // their defaults, such as 0 for functionType.
        if (PropsOf(item.PropertyId) is { } props)
        {
            conf.functionType = props.FunctionType;
            conf.functionParams = props.FunctionParams;
            conf.operation = props.Operation;
            conf.op_params = props.OpParams;
            conf.slotId = props.SlotId;
            conf.tip = props.Label;
            (conf.canStackBelow, conf.canStackUpper) = GetStackBelowAndUpper(props.Overlap);
        }
        // Comes after the copy because it overrides CanInteraction: an AnimType of 2 turns it off,
        // while another value or a missing art row leaves it alone.
        if (!string.IsNullOrEmpty(item.ID) && AssetConfig<AssetConfArtItem>.Get(item.ID)?.AnimType == NeverInteractive)
            conf.canInteraction = false;
        return conf;
    }

    public static ClimateConf ConvertToClimate(this PrivateClimateItem item) => item == null ? null : new()
    {
        asset_id = item.ID, property_id = item.PropertyId, climateRoom = item.ClimateRoom, scale = item.Scale,
    };

    /// <summary>
    /// A null BsLists gives a null bsList, not an empty one; the item itself must not be null.
    /// </summary>
    public static FacialItem GetFacialItem(this BlendShapeArtItem item) => new()
    {
        gaFile = item.GaFile, bsList = item.BsLists?.Select(b => new BSParam { bsName = b.BsName, value = b.Value }).ToList(),
    };

    public static SlotBites GetLongSlots(this SlotsConfItem item) => SlotBites.FromString(item.Slots);

    /// <summary>
    /// 0 stands for a null item as well as for an item without a row.
    /// </summary>
    public static int GetFunctionType(this PrivateRoomItem item) => item == null ? 0 : PropsOf(item.PropertyId)?.FunctionType ?? 0;

    /// <summary>
    /// Overlap 2 gives (true, false), so things can stand on it; 3 gives (false, true), so it can
    /// stand on something; 4 gives both, and other numbers neither.
    /// </summary>
    public static (bool, bool) GetStackBelowAndUpper(int overlap) => (overlap is 2 or 4, overlap is 3 or 4);
}
