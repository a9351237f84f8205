using System.Collections.Generic;

/// <summary>Tells the phone app's part of the page for a new post what to do.</summary>
public class ShowOffNA : Singleton<ShowOffNA>
{
    public void NACloseLoading() => SendShowOffAction([]);
    public void NAHideTopBtns() => SendShowOffAction([]);
    public void NAShowTopBtns() => SendShowOffAction(new() { ["type"] = "done" });
    public void NACloseShowOff() => SendShowOffAction([]);
    public void NABackToShowOff() => SendShowOffAction([]);

    static void SendShowOffAction(Dictionary<string, object> parameters) =>
        NativeManager.SendNativeService(ServiceConstant.SceneUiUpdateService, "matchDone", parameters, new Dictionary<string, object> { ["sceneName"] = "ShowOffScene" });
}
