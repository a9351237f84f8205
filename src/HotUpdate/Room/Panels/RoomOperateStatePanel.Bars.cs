/*
 * Swaps the main bar for a second one and back, and unfolds the small card menu. OpenBar fades out
 * the main bar with its neighbours and then slides the other in; CloseBar slides that one out and
 * fades the rest in again. Both first set _currentState and stop the sequences still running, so a
 * tap during an animation turns it round instead of fighting with it.
 */
using System.Numerics;

namespace KivoroFramework;

// How the menu and the second bar come and go.
public partial class RoomOperateStatePanel
{
    const float BarAside = -10, BarRest = 0;

    void OnClickSelfMoreMenuBtn()
    {
        if (viewRef.SelfSubjectGroup.ActiveSelf)
            FoldSubject();
        var card = viewRef.SelfCard;
        var curve = viewRef.SelfCardCurve.scaleCurve.curve;
        var group = card.SceneObject.GetOrAdd<CanvasGroup>();
        bool opens = !card.SceneObject.ActiveSelf;
        // The earlier sequence has the card as its target and ends here as well; left alive, a
        // closing one would switch off the card just opened.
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
        // The card must stay active until it has shrunk, or nothing of the closing would be seen.
        if (!opens)
            sequence.OnComplete(() => card.SceneObject.SetActive(false));
    }

    void OnClickSelfInteractionBtn()
    {
        RoomBusinessTrackHelper.ClickSelfInteractCard();
        OpenBar(viewRef.SelfMainBar.SceneObject, viewRef.SelfSubBar);
    }

    void OnClickSelfBackBtn() => CloseBar(viewRef.SelfMainBar.SceneObject, viewRef.SelfSubBar);

    /// <summary>Another bar takes the place of the main one, and of what is beside it.</summary>
    void OpenBar(SceneObject main, RectTransform bar)
    {
        _currentState = BarState.Sub;
        EndBars();
        var sub = bar.SceneObject.GetOrAdd<CanvasGroup>();
        var curve = viewRef.CurveMgr["InteractionBezier"] ?? AnimationCurve.Bezier(0.2f, 0.8f, 0.2f, 1);
        sub.Alpha = 0;
        bar.SceneObject.SetActive(true);
        bar.LocalScale = new(0.9f, 1, 1);
        bar.AnchoredPosition = bar.AnchoredPosition with { X = BarAside };
        var coming = new Sequence().Join(sub.TweenAlpha(1, 0.8f).SetEase(curve)).Join(bar.TweenAnchoredX(BarRest, 0.8f).SetEase(curve))
            .Join(bar.TweenScale(Vector3.One, 0.8f).SetEase(curve));
        // 0.1 s out, then 0.8 s in: the main bar is switched off after 0.9 s, and only if the
        // second bar is still the one wanted.
        _interactionSeq = FadeBeside(main, 0, 0.1f).Append(coming);
        _interactionSeq.OnComplete(() =>
        {
            if (_currentState == BarState.Sub)
                main.SetActive(false);
        });
    }

    void CloseBar(SceneObject main, RectTransform bar)
    {
        _currentState = BarState.Main;
        EndBars();
        var sub = bar.SceneObject.GetOrAdd<CanvasGroup>();
        // Closing starts from the fully open look, however far the opening had come.
        sub.Alpha = 1;
        bar.AnchoredPosition = bar.AnchoredPosition with { X = BarRest };
        _backSeq = new Sequence().Append(Fade(sub, 0, 0.1f)).Join(bar.TweenAnchoredX(BarAside, 0.1f).SetEase(Ease.Linear))
            .AppendCallback(() =>
            {
                bar.SceneObject.SetActive(false);
                // Opening may have been stopped half way; from 0 the groups fade in evenly
                // together.
                foreach (var group in Beside(main))
                    group.Alpha = 0;
                main.SetActive(true);
            })
            .Append(FadeBeside(main, 1, 0.2f));
    }

    /// <summary>
    /// A bar on its way out is still active, so the state has to agree too.
    /// </summary>
    bool IsOpen(RectTransform bar) => _currentState == BarState.Sub && bar.SceneObject.ActiveSelf;

    void EndBars()
    {
        _interactionSeq?.Kill();
        _backSeq?.Kill();
    }

    CanvasGroup[] Beside(SceneObject main) =>
    [
        main.GetOrAdd<CanvasGroup>(), viewRef.VisitRoot.GetOrAdd<CanvasGroup>(), viewRef.FocusSelfBtn.SceneObject.GetOrAdd<CanvasGroup>(),
        viewRef.BtnFriendLike.SceneObject.GetOrAdd<CanvasGroup>(),
    ];

    Sequence FadeBeside(SceneObject main, float to, float seconds)
    {
        var all = new Sequence();
        foreach (var group in Beside(main))
            all.Join(Fade(group, to, seconds));
        return all;
    }

    /// <summary>What can't be seen can't be tapped.</summary>
    static Tween Fade(CanvasGroup group, float to, float seconds)
    {
        // Happens when the tween is built, not when it plays: taps change at the call, ahead of
        // the fade.
        group.BlocksRaycasts = to > 0;
        return group.TweenAlpha(to, seconds).SetEase(Ease.Linear);
    }
}
