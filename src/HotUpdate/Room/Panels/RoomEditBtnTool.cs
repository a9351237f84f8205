/// <summary>Lets the way to furniture and garden go on, as long as its panel shows.</summary>
public class RoomEditBtnTool : Behaviour
{
    void OnEnable()
    {
        Messenger.AddListener(MsgType.CanEnterRoomEditState, EnterEdit);
        Messenger.AddListener(MsgType.CanEnterRoomFlowerEditState, EnterFlowerEdit);
    }

    void OnDisable()
    {
        Messenger.RemoveListener(MsgType.CanEnterRoomEditState, EnterEdit);
        Messenger.RemoveListener(MsgType.CanEnterRoomFlowerEditState, EnterFlowerEdit);
    }

    static void EnterEdit() => Messenger.Broadcast(MsgType.EnterRoomEditState);
    static void EnterFlowerEdit() => Messenger.Broadcast(MsgType.EnterRoomFlowerEditState);
}
