/// <summary>On the pier, which has a shade of its own in some weather.</summary>
public class CDunZiShadow(string uid) : RoomBaseComponent(uid)
{
    public override bool IsComplete() => false;

    public override void Destroy() => Messenger.Broadcast(MsgType.DeleteDunZi);
}
