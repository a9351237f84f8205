/*
 * Turns an asset id into the description of a status, all of it in the constructor. The catalogue
 * row gives type, rotation and graphs, and a furniture row, if there is one, the size. Each graph
 * found in one of the two state tables becomes a group, and its nodes become clips through the
 * matching Clip overload. Collider radius and dress-up type are then worked out from size and
 * flag.
 */
using System;
using System.Linq;
using AssetCfg;
using Cfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>
/// Catalogue numbers are cast straight to this, so the order of the members is part of the data: 4
/// must stay State.
/// </summary>
public enum AnimType { None, SitItem, HeldItem, Expression, State, Pose }

/// <summary>What several avatars need to know who act a status together.</summary>
public class AvatarGroupAnimInfo
{
    public const float CellSideLength = .25f;

    public float ColliderRadius { get; private set; }
    public int DressUpFlag { get; private set; }
    public string DressUpType { get; private set; }

    /// <summary>
    /// The longer side on the floor counts and the height is ignored: 2 by 6 cells give 6 * .25 =
    /// 1.5.
    /// </summary>
    public void SetGridSize((int X, int Y, int Z) size) => ColliderRadius = Math.Max(size.X, size.Z) * CellSideLength;

    public void SetDressUpType(int dressUpFlag)
    {
        // An unknown flag replaces both values, so that flag and type still match.
        bool isKnown = SkillGraphUtility.AnimDressupSlots.TryGetDressUpType(dressUpFlag, out string key);
        (DressUpFlag, DressUpType) = isKnown ? (dressUpFlag, key) : (1, GameUtility.Normal);
    }
}

/// <summary>A status, as the catalogue and the tables describe it. Without a catalogue row it stays empty.</summary>
public class AvatarAnimGraphResource
{
    const int UsualCells = 4;

    public AvatarAnimGraphResource(string assetId)
    {
        AssetID = assetId;
        // Without a row AnimData and GroupAnimInfo stay null, while Size keeps its four cells each
        // way.
        if (AssetConfig<AssetConfArtItem>.Get(assetId) is not { } row)
            return;
        AnimType = (AnimType)row.AnimType;
        Rotation = new(0, row.State.RotationY, 0);
        if (AssetConfig<PrivateRoomItem>.Get(assetId) is { } furniture)
            Size = (furniture.XSize, furniture.YSize, furniture.ZSize);
        var tables = SkillGraphUtility.AnimDressupSlots;
        AnimData = new()
        {
            AssetId = row.ID,
            DressUpFlag = tables.TryGetStateGroupTypeData(row.PropertyId, out var group) ? group.DressType : 1,
            Groups = [.. row.Graphs.Select(g => Group(row.ID, g, tables)).Where(g => g != null)],
        };
        GroupAnimInfo = new();
        // Needs Size and AnimType set above. Other types get four cells whatever their furniture
        // row says, so a radius of 1.
        GroupAnimInfo.SetGridSize(AnimType is AnimType.State or AnimType.SitItem ? Size : (UsualCells, 0, UsualCells));
        GroupAnimInfo.SetDressUpType(AnimData.DressUpFlag);
    }

    /// <summary>Null when the asset is no animation.</summary>
    public AvatarStatusAnimData AnimData { get; }
    public AnimType AnimType { get; }
    public string AssetID { get; }
    public Vector3 Rotation { get; }
    public AvatarGroupAnimInfo GroupAnimInfo { get; }

    /// <summary>Cells that it takes in a room.</summary>
    public (int X, int Y, int Z) Size { get; } = (UsualCells, UsualCells, UsualCells);

    static AvatarStatusAnimGroupData Group(string assetId, GraphData graph, AnimDressupSlots tables)
    {
        // The built-in table wins if a graph is in both. A graph in neither gives null and is
        // dropped by the constructor; a node without a row is only left out, so a group may end up
        // with no clips.
        Func<NodeData, AvatarStatusAnimClipData?> clip =
            tables.TryGetBuiltinStateGraphData(graph.GroupId, out _) ? n => tables.TryGetBuiltinStateNodeData(n.NodeId, out var row) ? Clip(row) : null
            : tables.TryGetStateGraphData(graph.GroupId, out _) ? n => tables.TryGetActiveStateNodeData(n.NodeId, out var row) ? Clip(row) : null
            : null;
        return clip == null ? null : new()
        {
            Anims = [.. graph.Nodes.Select(clip).Where(c => c != null).Select(c => c.Value with { AssetId = assetId, GraphId = graph.GroupId })],
        };
    }

    /// <summary>
    /// These rows bring no weight or speed, so every clip is equally likely. One direction at most
    /// is taken, which makes both bounds the same: 90 gives 90 to 90, none gives 0 to 0.
    /// </summary>
    static AvatarStatusAnimClipData Clip(BuiltinStateTypeData row) => new()
    {
        NodeId = row.NodeId, PokeId = row.PokeNodeId, Weight = 10, MinLoopCount = 1, Speed = .5f, PokeSpeed = .5f, BlendTime = .4f,
        Direction = AvatarStatusAnimDirection.Of(AvatarStatusAnimDirectionType.PickOne, [.. row.Direction.Take(1)]),
        PokeDirection = AvatarStatusAnimDirection.Of(AvatarStatusAnimDirectionType.PickOne, [.. row.DirectionPoke.Take(1)]),
    };

    static AvatarStatusAnimClipData Clip(StateTypeData row) => new()
    {
        NodeId = row.NodeId, PokeId = row.PokeNodeId, IsMovable = row.Walkable == 1, SupportSayHi = row.GreetSb == 1,
        Weight = row.Weight, MinLoopCount = row.Minloopcount, Speed = row.Speed, PokeSpeed = row.PokeSpeed, BlendTime = row.BlendTime,
        Direction = AvatarStatusAnimDirection.Of((AvatarStatusAnimDirectionType)row.SquareType, row.Direction),
        PokeDirection = AvatarStatusAnimDirection.Of((AvatarStatusAnimDirectionType)row.PokeType, row.DirectionPoke),
    };
}
