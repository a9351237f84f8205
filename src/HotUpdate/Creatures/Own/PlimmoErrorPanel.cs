/*
 * Shows one of two error messages with a button that runs the retry action handed in with the
 * data, and holds a second, small panel that asks for the location permission. SetData picks the
 * message; two home page messages then move the bar between centre and top. The back button and
 * escape both go through InnerClose, which calls StopOpening on PlimmoMgr before closing.
 */
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Instead of a creature that couldn't be loaded: what is wrong, and a button to try again.</summary>
public class PlimmoErrorPanel : UIPanelViewRef<APP.PlimmoErrorPanelRef>
{
    /// <summary>
    /// Null when the first argument is missing or of another type; then neither message shows and
    /// the retry buttons do nothing.
    /// </summary>
    PlimmoErrorPanelParams shown;
    /// <summary>
    /// Keeps a repeated message from placing the bar twice. It starts false, so the first SetData
    /// does place it.
    /// </summary>
    bool isInCenter;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.LoadFailedText.Text = Text("global_toast_server_popup_error");
        viewRef.NetErrorText.Text = Text("global_networkerrorpage_network_popup_error");
        viewRef.NetErrorButtonText.Text = viewRef.LoadFailedButtonText.Text = Text("global_content_general_tryagain");
        viewRef.BatckBtn.OnClick.Add(InnerClose);
        viewRef.NetErrorButton.OnClick.Add(OnReload);
        viewRef.LoadFailedButton.OnClick.Add(OnReload);
        Life.Hear(MsgType.HomePageUIHalfScreen, MoveToTop);
        Life.Hear(MsgType.HomePageUIFullScreen, MoveToCenter);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        shown = args.FirstOrDefault() as PlimmoErrorPanelParams;
        // A net error wins: with both flags set only the net message shows.
        viewRef.BgImageNetError.SetActive(shown is { NetError: true });
        viewRef.BgImageLoadFailed.SetActive(shown is { NetError: false, LoadFailed: true });
        MoveToCenter();
    }

    void MoveToCenter()
    {
        if (!isInCenter)
            PersonalHomePageHelper.Center(viewRef.BarContent.Rect);
        isInCenter = true;
        viewRef.BatckBtn.SceneObject.SetActive(true);
    }

    /// <summary>Half of a home page covers the rest.</summary>
    void MoveToTop()
    {
        if (!isInCenter)
            return;
        isInCenter = false;
        PersonalHomePageHelper.Top(viewRef.BarContent.Rect);
        viewRef.BatckBtn.SceneObject.SetActive(false);
    }

    void OnReload() => shown?.OnReloadAction?.Invoke();

    void InnerClose()
    {
        PlimmoMgr.Instance.StopOpening();
        Close();
    }

    public override bool OnEscape()
    {
        InnerClose();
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
            // The panel closes right after asking, without waiting for the answer.
            AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Location, "PlimmoWorld");
            Close();
        });
    }
}
