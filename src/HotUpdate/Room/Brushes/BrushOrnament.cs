/// <summary>Drags what covers a whole wall. It stays where it is for now.</summary>
public class BrushOrnament(DragSession dragSession, string furnitureId, string spaceId) : NormalFace(dragSession)
{
    protected override FurnitureData OnStart(BaseRoomStateMachine.StateType nextState) =>
        new(World.GetCFurnitureData(furnitureId, spaceId).Placement, default, Flag.XZGround | Flag.XZLimit | Flag.Wall, nextState,
            FaceDirection.FaceX | FaceDirection.FaceZ);

    protected override void OnUpdate(FurniturePlacement placement) { }
    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement) { }
}
