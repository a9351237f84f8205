/*
 * Shows the guide until it has been closed once. CheckSayHiHIsFirstTime opens it unless
 * LocalStorage holds the flag or it is open already, and CloseMySelf, which is also the close
 * button's handler, sets that flag.
 */
namespace KivoroFramework;

/// <summary>Tells once how a post is answered, until the bar is touched.</summary>
public class SayHiGuidePanel : UIPanelViewRef<APP.SayHiGuidePanelRef>
{
    public static string KeySayHiGuidePanel => DataManager.MyKey("KeySayHiGuidePanel");

    public static void CheckSayHiHIsFirstTime()
    {
        if (!LocalStorage.GetBool(KeySayHiGuidePanel, false) && UIManager.Instance.GetUI(UIType.SayHiGuidePanel) == null)
            UIManager.Instance.ShowUI(UIType.SayHiGuidePanel);
    }

    public static void CloseMySelf()
    {
        // With no guide open nothing is stored, so an early call doesn't use it up.
        if (UIManager.Instance.Alive()?.GetUI(UIType.SayHiGuidePanel) is not { } panel || panel == null)
            return;
        LocalStorage.SetBool(KeySayHiGuidePanel, true);
        panel.Close();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var bubble = viewRef.GuideBubble.Transform;
        // One pulse, up to 1.1, down to 0.95 and back to 1, in 0.167 + 0.133 + 0.333 = 0.633.
        new Sequence().Append(bubble.TweenScale(1.1f, 0.167f)).Append(bubble.TweenScale(0.95f, 0.133f)).Append(bubble.TweenScale(1, 0.333f))
            .SetTarget(bubble);
        viewRef.CloseBtn.OnClick.Add(CloseMySelf);
    }

    public override void OnClose()
    {
        base.OnClose();
        viewRef.CloseBtn.OnClick.Remove(CloseMySelf);
    }
}

/// <summary>Stands between the user and everything below while an answer is made.</summary>
public class SayHiInterceptClickPanel : UIPanelViewRef<APP.SayHiInterceptClickPanelRef>;
