/// <summary>On a stand: whether the weather's shadow has been told of it.</summary>
public class CDunZiShadow(string uid) : RoomBaseComponent(uid)
{
    public bool IsInit { get; set; }

    public override bool IsComplete() => false;

    public override void Destroy() => Messenger.Broadcast(MsgType.DeleteDunZi);
}
