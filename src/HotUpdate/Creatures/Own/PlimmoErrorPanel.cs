using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Instead of a creature that couldn't be loaded: what is wrong, and a button to try again.</summary>
public class PlimmoErrorPanel : UIPanelViewRef<APP.PlimmoErrorPanelRef>
{
    PlimmoErrorPanelParams shown;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.LoadFailedText.Text = Text("global_toast_server_popup_error");
        viewRef.NetErrorText.Text = Text("global_networkerrorpage_network_popup_error");
        viewRef.NetErrorButtonText.Text = viewRef.LoadFailedButtonText.Text = Text("global_content_general_tryagain");
        viewRef.BatckBtn.OnClick.Add(Leave);
        viewRef.NetErrorButton.OnClick.Add(Reload);
        viewRef.LoadFailedButton.OnClick.Add(Reload);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        shown = args.FirstOrDefault() as PlimmoErrorPanelParams;
        viewRef.BgImageNetError.SetActive(shown is { NetError: true });
        viewRef.BgImageLoadFailed.SetActive(shown is { NetError: false, LoadFailed: true });
    }

    void Reload() => shown?.OnReloadAction?.Invoke();

    void Leave()
    {
        PlimmoMgr.Instance.StopOpening();
        Close();
    }

    public override bool OnEscape()
    {
        Leave();
        return true;
    }
}

/// <summary>Asks for leave to know where one is.</summary>
public class LocationRequestPanel : UIPanelViewRef<APP.LocationRequestPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BgMask.OnClick.Add(() => Close());
        UIDraggablePanel.Watch(SceneObject, () => Close());
        viewRef.BottomBtnOpenLoc.OnClick.Add(() =>
        {
            AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Location, "PlimmoWorld");
            Close();
        });
    }
}
