/// <summary>Waits for the square's avatars before it asks: until someone visits the square it stays unfinished.</summary>
public class GetEchoItemListTask : HostQueryTask
{
    readonly AssetHandleWrapperPool tool = new();

    public override void OnStart() => Messenger.AddListener(MsgType.IntimateSquareAvatarLoadedSuccess, Request);

    public override void OnStop()
    {
        base.OnStop();
        Messenger.RemoveListener(MsgType.IntimateSquareAvatarLoadedSuccess, Request);
        tool.Destroy();
    }

    void Request() => NetManager.Instance.GlobalNet.GetEchoItemList(tool).completed += () => Success = true;
}
