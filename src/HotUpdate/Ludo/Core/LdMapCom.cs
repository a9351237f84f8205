using System.Numerics;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>A space of the board.</summary>
public class LdMapCom(LogicBoardSpace told)
{
    public readonly int id = told.SpaceId, nextId = told.NextCircleId, jumpId = told.NextFlyId, turnId = told.NextFinalId;
    public readonly FlyingColor color = (FlyingColor)told.SpaceColor, turnColor = (FlyingColor)told.TurnColor;

    /// <summary>Where it is in the scene; null when the model lacks it.</summary>
    public Transform Place;

    public Vector3 Position => Place == null ? default : Place.Position;

    public bool IsStart => told.SpaceType == (int)GameBoardSpaceType.SpaceBorn;
    public bool IsEnd => told.SpaceType == (int)GameBoardSpaceType.SpaceFinish;
    public bool IsFlight => told.SpaceType == (int)GameBoardSpaceType.SpaceFly;
    public bool is_outline => !IsStart && !IsEnd && told.LaneType == (int)GameBoardLaneType.Circle;
    public bool is_inline => !IsStart && !IsEnd && told.LaneType == (int)GameBoardLaneType.Final;
}
