/// <summary>Holds the bubbles over the user's avatar back until the host allows them.</summary>
public class TabBubblesMgr : Behaviour
{
    const string Allowed = "EventUnityPopupBegin";

    public TabActivityOrSystemBubbleMgr bubbles;

    void Awake() => this.Life.HearHost(Allowed, _ => bubbles.Alive()?.StartWork());
}
