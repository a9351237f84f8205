using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>A creature that walks on top of a wall, behind another one or ahead of all.</summary>
public class CPlimmoOnWall(string uid) : RoomBaseComponent(uid)
{
    /// <summary>How many were there before it.</summary>
    public int index;

    /// <summary>Ends of its stretch, in cells.</summary>
    public Vector2 startPos, targetPos;

    /// <summary>Whom it follows; empty for the one ahead.</summary>
    public string prePlimmoId;
    public bool movingToEnd;

    /// <summary>Of the whole queue, shared.</summary>
    public List<PlimmoInfo> AllPlimmoInfos;
    public bool isPause, isInited;

    /// <summary>It stands where it begins, so that its first arrival is none.</summary>
    public bool isBornTarget = true;
    public float speed = 1;
    public bool needTurnAround;

    public bool IsHead => string.IsNullOrEmpty(prePlimmoId);

    /// <summary>Ends of its stretch, on top of the wall.</summary>
    public Vector3 StartPoint => OnTop(startPos);
    public Vector3 EndPoint => OnTop(targetPos);

    public override void InitParam() => CurComState = COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    static Vector3 OnTop(Vector2 cell) => new(cell.X / 4, 4, cell.Y / 4);
}
