/*
 * Holds the scene object for a floor's underside and edges and paints it on request;
 * `InitLeftRightPart` has to come before `SetFloorColor`, which otherwise just logs an error.
 */
using KivoroFramework.RoomECS;

/// <summary>What a floor shows from below and from the side.</summary>
public class CDownFloorView(string uid) : RoomBaseComponent(uid)
{
    public SceneObject FloorPart;

    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;

    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    public void InitLeftRightPart(SceneObject part)
    {
        FloorPart = part;
        part.Name = COtherObjView.Uncoloured;
    }

    public void SetFloorColor(Color color)
    {
        if (FloorPart == null)
            YLog.Error("FloorPart is null!!");
        else
            FloorPart.PaintAll(color);
    }
}
