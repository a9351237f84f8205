using System.Numerics;

namespace KivoroFramework;

// How the menu and the second bar come and go.
public partial class RoomOperateStatePanel
{
    const float BarAside = 142, BarRest = 152;

    void OnClickSelfMoreMenuBtn()
    {
        if (viewRef.SelfSubjectGroup.ActiveSelf)
            FoldSubject();
        var card = viewRef.SelfCard;
        var curve = viewRef.SelfCardCurve.scaleCurve.curve;
        var group = card.SceneObject.GetOrAdd<CanvasGroup>();
        bool opens = !card.SceneObject.ActiveSelf;
        Tween.KillAll(card);
        Tween.KillAll(group);
        if (opens)
        {
            card.SceneObject.SetActive(true);
            card.LocalScale = Vector3.Zero;
            group.Alpha = 0;
        }
        float end = opens ? 1 : 0;
        var sequence = new Sequence().Append(card.TweenScale(end, 0.2f).SetEase(curve)).Join(group.TweenAlpha(end, 0.1f).SetEase(curve));
        sequence.SetTarget(card);
        if (!opens)
            sequence.OnComplete(() => card.SceneObject.SetActive(false));
    }

    void OnClickSelfInteractionBtn()
    {
        RoomBusinessTrackHelper.ClickSelfInteractCard();
        _currentState = BarState.Sub;
        EndBars();
        var (main, sub, visits, focus) = Bars();
        var curve = viewRef.CurveMgr["InteractionBezier"] ?? AnimationCurve.Bezier(0.2f, 0.8f, 0.2f, 1);
        var bar = viewRef.SelfSubBar;
        sub.Alpha = 0;
        bar.SceneObject.SetActive(true);
        bar.LocalScale = new(0.9f, 1, 1);
        bar.AnchoredPosition = bar.AnchoredPosition with { X = BarAside };
        var coming = new Sequence().Join(sub.TweenAlpha(1, 0.8f).SetEase(curve)).Join(bar.TweenAnchoredX(BarRest, 0.8f).SetEase(curve))
            .Join(bar.TweenScale(Vector3.One, 0.8f).SetEase(curve));
        _interactionSeq = new Sequence().Append(Fade(main, 0, 0.1f)).Join(Fade(visits, 0, 0.1f)).Join(Fade(focus, 0, 0.1f)).Append(coming);
        _interactionSeq.OnComplete(() =>
        {
            if (_currentState == BarState.Sub)
                viewRef.SelfMainBar.SceneObject.SetActive(false);
        });
    }

    void OnClickSelfBackBtn()
    {
        _currentState = BarState.Main;
        EndBars();
        var (main, sub, visits, focus) = Bars();
        var bar = viewRef.SelfSubBar;
        sub.Alpha = 1;
        bar.AnchoredPosition = bar.AnchoredPosition with { X = BarRest };
        _backSeq = new Sequence().Append(Fade(sub, 0, 0.1f)).Join(bar.TweenAnchoredX(BarAside, 0.1f).SetEase(Ease.Linear))
            .AppendCallback(() =>
            {
                bar.SceneObject.SetActive(false);
                main.Alpha = visits.Alpha = focus.Alpha = 0;
                viewRef.SelfMainBar.SceneObject.SetActive(true);
            })
            .Append(Fade(main, 1, 0.2f)).Join(Fade(visits, 1, 0.2f)).Join(Fade(focus, 1, 0.2f));
    }

    void EndBars()
    {
        _interactionSeq?.Kill();
        _backSeq?.Kill();
    }

    (CanvasGroup Main, CanvasGroup Sub, CanvasGroup Visits, CanvasGroup Focus) Bars() => (
        viewRef.SelfMainBar.SceneObject.GetOrAdd<CanvasGroup>(), viewRef.SelfSubBar.SceneObject.GetOrAdd<CanvasGroup>(),
        viewRef.VisitRoot.GetOrAdd<CanvasGroup>(), viewRef.FocusSelfBtn.SceneObject.GetOrAdd<CanvasGroup>());

    static Tween Fade(CanvasGroup group, float to, float seconds) => group.TweenAlpha(to, seconds).SetEase(Ease.Linear);
}
