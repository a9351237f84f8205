/*
 * Ties panels to the room's module and to the node they belong to, and draws the loading screen.
 * SetModule must have given the panel its module before SetData, because the loading panel reaches
 * the loading effect through it. SetData starts the bar at zero, SetProgress moves it, and then
 * either ShowRetry offers another try or PlayAblationAnim fades the background away. OnClose takes
 * the button listener off and stops both tweens.
 */
using System;
using App.Common.Localization;
using VoiceRooms;

namespace KivoroFramework;

/// <summary>A panel that belongs to one room.</summary>
public interface IGeneralRoomBasePanel : IModulePanel
{
    GeneralRoomMdu GeneralRoomMdu { get; set; }

    /// <summary>
    /// An object of another type leaves the panel with a null module instead of throwing.
    /// </summary>
    void IModulePanel.SetModule(object module) => GeneralRoomMdu = module as GeneralRoomMdu;
}

/// <typeparam name="Tk">The node whose panel it is.</typeparam>
public class GeneralRoomBasePanel<T, Tk> : UIPanelViewRef<T>, IGeneralRoomBasePanel where T : IPrefabRef where Tk : GeneralRoomBaseBusinessNode
{
    public virtual GeneralRoomMdu GeneralRoomMdu { get; set; }

    /// <summary>Null, and an error, while another node is on top.</summary>
    public Tk CurrentNode
    {
        // A missing module, manager or node ends in the same way as a wrong node: the test fails
        // for null too, so the error is logged and null returned.
        get
        {
            var node = GeneralRoomMdu?.BusinessNodeManager?.GetCurrentNode();
            if (node is not Tk)
                YLog.Error($"You cant use CurrentBusinessNode when the current node is {node?.GetType().FullName} not a {typeof(Tk).FullName}");
            return node as Tk;
        }
    }
}

public class GeneralRoomMainPanel : GeneralRoomBasePanel<APP.GeneralRoomMainPanelRef, GeneralRoomMainNode>;

public class GeneralRoomLoadingPanel : GeneralRoomBasePanel<APP.GeneralRoomLoadingPanelRef, GeneralRoomLoadingNode>
{
    /// <summary>
    /// Moving is the length of a progress step and also the delay before the fade, so a step begun
    /// just before can finish before the background starts to go.
    /// </summary>
    const float Moving = 0.3f, Fading = 1.5f;

    Tween progressTween, ablationSequence;
    Action actionRetry;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.RetryBtn.OnClick.Add(OnRetryBtn);
        ShowRetryLayout(false);
        viewRef.LoadingProgress.Value = 0;
        SetProgress(0);
    }

    public void SetProgress(float progress)
    {
        // The old tween is stopped and the new one starts from the value now shown, so a change
        // halfway goes on without a jump. The label cuts off fractions: 0.456 shows as 45%.
        progressTween?.Kill();
        string words = LanguageManager.Instance.GetStringForKey("global_content_general_loading");
        progressTween = Tween.Between(viewRef.LoadingProgress.Value, progress, Moving, value =>
        {
            viewRef.LoadingProgress.Value = value;
            viewRef.TmpProgress.Text = $"{words} {(int)(value * 100)}%";
        }).SetEase(Ease.OutQuad).SetTarget(this);
    }

    public void ShowRetry(Action callback)
    {
        actionRetry = callback;
        ShowRetryLayout(true);
    }

    /// <summary>
    /// The progress bar and the retry layout exclude each other, and the loading effect goes with
    /// the bar.
    /// </summary>
    void ShowRetryLayout(bool isShown)
    {
        viewRef.UIRoot.SetVisible(!isShown);
        viewRef.RetryLayout.SetVisible(isShown, true);
        GeneralRoomMdu.CtrlGroup.LoadingCtrl.VisibleLoadingEff(!isShown);
    }

    public void OnRetryBtn()
    {
        // Hidden before the callback runs, so a callback that fails at once and calls ShowRetry
        // again leaves the button visible.
        ShowRetryLayout(false);
        actionRetry?.Invoke();
    }

    public void HideLoadingBar() => viewRef.UIRoot.SetVisible(false);

    public void PlayAblationAnim()
    {
        HideLoadingBar();
        ablationSequence?.Kill();
        var back = viewRef.Bg;
        // The background keeps catching taps during the delay and the fade, and lets them through
        // once the fade completes.
        ablationSequence = Tween.To(() => back.Color.A, a => back.Color = back.Color.WithAlpha(a), 0, Fading).SetDelay(Moving).SetEase(Ease.OutCubic).SetTarget(this)
            .OnComplete(() => back.RaycastTarget = false);
    }

    public override void OnClose()
    {
        base.OnClose();
        viewRef.RetryBtn.OnClick.Remove(OnRetryBtn);
        // Both tweens write to viewRef, so they must not run on after the panel has closed.
        progressTween?.Kill();
        ablationSequence?.Kill();
    }
}
