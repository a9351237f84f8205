/// <summary>Waits for the square's avatars before it asks: until someone visits the square it stays unfinished.</summary>
public class GetEchoItemListTask : HostQueryTask
{
    readonly Lifetime life = new();
    Lifetime asking;

    public override void OnStart() => life.Hear(MsgType.IntimateSquareAvatarLoadedSuccess, Request);

    public override void OnStop()
    {
        base.OnStop();
        life.End();
    }

    void Request() => NetManager.Instance.GlobalNet.FetchEchoItemList(life.Instead(ref asking), answer => Success |= !answer.IsUnknown);
}
