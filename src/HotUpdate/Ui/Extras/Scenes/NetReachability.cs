/// <summary>Shows its hint as long as the phone is offline.</summary>
public class NetReachability : Behaviour
{
    public SceneObject Layout;

    void Update() => Layout.SetActiveIfNeed(UnityNetworkStateManager.Instance.CurrentNetworkStateType == NetworkStateType.Unknown);
}
