namespace HotUpdate.Application.NAModuleManage;

/// <summary>A page of creatures. It remembers where one was when another page covered it.</summary>
public abstract class CreaturePage<T>(string sceneName, string jsonParams, string containerId) : ShownPage<T>(sceneName, jsonParams, containerId) where T : class, new()
{
    protected override void Show()
    {
        Front.OnEnd(PlimmoMgr.Instance.Clear);
        // From the creatures of one place it leads back to all of them.
        Front.Back(UIManager.Instance.BackGesture);
    }
}

/// <summary>One's own creatures.</summary>
public class PlimmoModuleEntry(string sceneName, string jsonParams, string containerId) : CreaturePage<EnterPlimmoSceneMsg>(sceneName, jsonParams, containerId)
{
    readonly PlimmoMainPanelParams place = new();

    protected override void Show()
    {
        Front.Open(Game.PlimmoWorld);
        base.Show();
        PlimmoMgr.Instance.Init(Front);
        Front.Panel(UIType.PlimmoMainPanel, place);
        Front.OnEnd(static () => PlimmoNet.Instance.RequestUpdatePlimmoUnlockTime(new()));
    }
}

/// <summary>Who lives around a place.</summary>
public class PlimmoNearEntry(string sceneName, string jsonParams, string containerId) : CreaturePage<EnterPlimmoNearMsg>(sceneName, jsonParams, containerId)
{
    protected override void Show()
    {
        Front.Open(Game.PlimmoNearWorld);
        base.Show();
        Front.Panel(UIType.PlimmoNearPanel, new PlimmoNearRequest { pos = Opened.screen });
    }
}

/// <summary>The book of all creatures.</summary>
public class PlimmoIllustratedEntry(string sceneName, string jsonParams, string containerId) : CreaturePage<EnterPlimmoSceneMsg>(sceneName, jsonParams, containerId)
{
    readonly PlimmoIllustratedParams place = new();

    protected override void Show()
    {
        base.Show();
        Front.Panel(UIType.PlimmoIllustratedPanel, place);
    }
}
