/*
 * Holds one space of the board: where it leads, its colour and kind, and what lies on it. SetData
 * fills it from a LogicBoardSpace, LdMap then gives it m_obj, and only with that does Position
 * tell a place instead of zero. ClearItem destroys whatever hangs under m_obj, so nothing but an
 * item's model may be put there.
 */
using System.Numerics;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>
/// The order counts: SetData casts SpaceType by number, so 0 is Start and 3 is End.
/// </summary>
public enum FlyingTileSpecialType { Start, Normal, Fly, End }

public enum FlyingTileLineType { none = -1, outLine, inLine }

/// <summary>A space of the board.</summary>
public class LdMapCom : LdComponent
{
    const int Nothing = -1;

    /// <summary>
    /// A turnId of 0 means no turning; otherwise it replaces nextId for turnColor alone.
    /// </summary>
    public int id, nextId, jumpId, turnId;
    public FlyingColor color, turnColor;
    public FlyingTileSpecialType specialType;
    public FlyingTileLineType lineType;

    /// <summary>What lies here; -1 for nothing.</summary>
    public long itemId = Nothing;

    /// <summary>Somebody has taken it.</summary>
    public bool itemUsed;

    public LdMapCom() => m_type = LdComponentType.LdMapCom;

    public Vector3 Position => m_obj == null ? default : m_obj.Transform.Position;

    public bool is_outline => lineType == FlyingTileLineType.outLine;
    public bool is_inline => lineType == FlyingTileLineType.inLine;

    public void SetData(LogicBoardSpace told)
    {
        (id, nextId, jumpId, turnId, itemId) = (told.SpaceId, told.NextCircleId, told.NextFlyId, told.NextFinalId, Nothing);
        (color, turnColor) = ((FlyingColor)told.SpaceColor, (FlyingColor)told.TurnColor);
        (specialType, lineType) = ((FlyingTileSpecialType)told.SpaceType, (FlyingTileLineType)told.LaneType);
    }

    /// <summary>Nothing lies here any more.</summary>
    public void ClearItem()
    {
        (itemUsed, itemId) = (true, Nothing);
        // At once: what comes next looks whether there is room.
        while (m_obj != null && m_obj.Transform.ChildCount > 0)
            EngineObject.DestroyNow(m_obj.Transform.GetChild(0).SceneObject);
    }
}
