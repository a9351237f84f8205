using System.Collections.Generic;
using System.Numerics;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

// The countdown and its buttons are large while the sky is free.
namespace KivoroFramework;

public abstract partial class FloatingChatPanel<TNode>
{
    protected const float UpSeconds = 0.8f, DownSeconds = 0.5f;

    /// <summary>Where the large elements and their small counterparts stand.</summary>
    readonly Dictionary<RectTransform, (Vector2 Large, Vector2 Small)> places = [];
    bool isSkyInUse;

    protected bool IsTyping { get; set; }

    protected virtual void Update()
    {
        if (Meeting != null)
            UseSky(isAtOnce: false);
    }

    /// <summary>Whoever writes sees the boats higher up, the lines of a play lie over the boats, and so does what the seagull asks.</summary>
    protected void UseSky(bool isAtOnce)
    {
        var sheet = ScriptPanel;
        bool isNeeded = IsTyping || Ctrls.FloatingNpcCtrl.IsAsking || sheet is { IsUnfolded: true };
        // One that opens while somebody types finds the room made already.
        if (isSkyInUse && sheet is { IsUp: false })
            sheet.MoveUI(true);
        if (isNeeded == isSkyInUse || ActionMenu.ActiveSelf || Meeting.Stage > FloatingStateInfo.Hidden)
            return;
        isSkyInUse = isNeeded;
        HandleAnimaByOpenOrHideKeyboard(isNeeded, isAtOnce);
        ScriptPanel?.MoveUI(isNeeded);
        if (isNeeded)
            ShowLitCountDown();
        else
            HideLitCountDown();
    }

    /// <summary>The small button for another boat, while there is no large one.</summary>
    protected void ShowSmallNext(bool isShown) => viewRef.BtnLitChangeUser.SetIsShowByCanvasGroup(isShown && (isSkyInUse || !viewRef.BtnChangeUser.SceneObject.ActiveSelf));

    /// <summary>Each large element gives way to a small one, and comes back.</summary>
    void HandleAnimaByOpenOrHideKeyboard(bool isShowKeyboard, bool isIgnoreDuration)
    {
        float seconds = isIgnoreDuration ? 0 : isShowKeyboard ? UpSeconds : DownSeconds;
        HandleBehaviourAnima((RectTransform)viewRef.PanelCountdown.Transform, (RectTransform)SmallClock.Transform, isShowKeyboard, isIgnoreDuration ? 0 : DownSeconds);
        foreach (var (large, small) in new[]
        {
            (viewRef.BtnPublicIdentity, viewRef.BtnLitPublicIdentity), (viewRef.BtnInviteIdentity, viewRef.BtnLitInviteIdentity), (viewRef.BtnChangeUser, viewRef.BtnLitChangeUser),
        })
            HandleBehaviourAnima((RectTransform)large.Transform, (RectTransform)small.Transform, isShowKeyboard, seconds);
    }

    void HandleBehaviourAnima(RectTransform large, RectTransform small, bool isShow, float duration)
    {
        if (!places.TryGetValue(large, out var place))
            places.Add(large, place = (large.AnchoredPosition, small.AnchoredPosition));
        large.KillTweens();
        small.KillTweens();
        var (from, to, start, end) = isShow ? (large, small, place.Large, place.Small) : (small, large, place.Small, place.Large);
        from.SetIsShowByCanvasGroup(false, 0);
        to.SetIsShowByCanvasGroup(true);
        Tween.Between(0f, 1f, duration, way =>
        {
            var at = Vector2.Lerp(start, end, way);
            (from.AnchoredPosition, from.LocalScale, from.Get<CanvasGroup>().Alpha) = (at, new(1 - way), 1 - way);
            (to.AnchoredPosition, to.LocalScale, to.Get<CanvasGroup>().Alpha) = (at, new(way), way);
        }).SetEase(Curve("BtnAnima")).SetTarget(large).OnComplete(() => (from.AnchoredPosition, from.LocalScale, to.AnchoredPosition) = (start, Vector3.One, end));
    }
}
