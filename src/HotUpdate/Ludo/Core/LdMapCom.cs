using System.Numerics;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

public enum FlyingTileSpecialType { Start, Normal, Fly, End }

public enum FlyingTileLineType { none = -1, outLine, inLine }

/// <summary>A space of the board.</summary>
public class LdMapCom(LogicBoardSpace told)
{
    public readonly int id = told.SpaceId, nextId = told.NextCircleId, jumpId = told.NextFlyId, turnId = told.NextFinalId;
    public readonly FlyingColor color = (FlyingColor)told.SpaceColor, turnColor = (FlyingColor)told.TurnColor;
    public readonly FlyingTileSpecialType specialType = (FlyingTileSpecialType)told.SpaceType;
    readonly FlyingTileLineType lineType = (FlyingTileLineType)told.LaneType;

    /// <summary>Where it is in the scene; null when the model lacks it.</summary>
    public Transform Place;

    public Vector3 Position => Place == null ? default : Place.Position;

    bool IsBetween => specialType is FlyingTileSpecialType.Normal or FlyingTileSpecialType.Fly;

    public bool is_outline => IsBetween && lineType == FlyingTileLineType.outLine;
    public bool is_inline => IsBetween && lineType == FlyingTileLineType.inLine;
}
