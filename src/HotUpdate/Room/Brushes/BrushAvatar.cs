/// <summary>Drags an avatar. It stays where it is for now.</summary>
public class BrushAvatar(DragSession dragSession, RoomPlayer avatar) : NormalFace(dragSession)
{
    protected override FurnitureData OnStart(BaseRoomStateMachine.StateType nextState) =>
        new(World.GetCRoomAvatarView(avatar.Uid, avatar.SpaceId), World.GetCRoomAvatarData(avatar.Uid, avatar.SpaceId), Flag.YGround, nextState);

    protected override void OnUpdate(FurniturePlacement placement) { }
    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement) { }
}
