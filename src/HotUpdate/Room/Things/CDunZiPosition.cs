/// <summary>On a stand: whether it has been kept off the flowers.</summary>
public class CDunZiPosition(string uid) : RoomBaseComponent(uid)
{
    public bool IsInit;

    public override void InitParam() => IsInit = false;
}
