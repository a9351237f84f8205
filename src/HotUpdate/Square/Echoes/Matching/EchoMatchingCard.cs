/*
 * Runs the life of a card that waits for a match and then shows the outcome. SetData takes the
 * task and the callback and has to come before OnStart, which slides the card in, starts the timer
 * and calls Wait. Wait chooses the view by HasFound, which a subclass answers, as it also fills
 * the views. The timer, a subclass's close button and a failed task end in Leave.
 */
using System;
using System.Threading.Tasks;
using Match = SquareModel.EchoMatchingModel;

namespace KivoroFramework;

/// <summary>A card that comes down, looks for somebody, shows who was found, and goes by itself.</summary>
public abstract class EchoMatchingCard<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    const float Above = 130, Below = -72, EnterDuration = 0.5f, ExitDuration = 0.2f, Long = 5, Faint = 0.2f;

    [Runtime] Task<Match> _echoStatusModelTask;
    [Runtime] Action<Match> _onGo;
    [Runtime] Routine _timer;
    [Runtime] bool isLeaving;

    /// <summary>What fades, and what moves.</summary>
    protected abstract (CanvasGroup Fade, RectTransform Moved) Card { get; }

    protected abstract SceneObject Matching { get; }
    protected abstract SceneObject Success { get; }
    protected abstract SceneObject Fail { get; }

    protected abstract bool HasFound(Match match);

    /// <summary>Fills the view of who was found.</summary>
    protected abstract void ShowFound(Match match);

    protected virtual void OnNobody(Match match) { }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // A missing or differently typed argument becomes null here instead of throwing; Wait and
        // Go both allow for that.
        _echoStatusModelTask = args.Length > 0 ? args[0] as Task<Match> : null;
        _onGo = args.Length > 1 ? args[1] as Action<Match> : null;
    }

    public override void OnStart()
    {
        base.OnStart();
        Show(Matching);
        var (fade, moved) = Card;
        fade.Alpha = 0;
        moved.AnchoredPosition = moved.AnchoredPosition with { Y = Above };
        fade.TweenAlpha(1, EnterDuration);
        moved.TweenAnchoredPosition(moved.AnchoredPosition with { Y = Below }, EnterDuration).SetEase(Ease.OutBack);
        // Started before the wait, so a task that never ends can't keep the card open.
        LeaveIn(Long);
        Wait();
    }

    async void Wait()
    {
        if (_echoStatusModelTask == null)
            return;
        Match match = null;
        try
        {
            match = await _echoStatusModelTask;
        }
        catch (Exception e)
        {
            YLog.Notice($"Nobody knows who is there for the post: {e.Message}");
        }
        // The card may have been destroyed, ended or sent off during the await; its views mustn't
        // be touched then.
        if (this == null || Life.HasEnded || isLeaving)
            return;
        if (match == null)
        {
            // That isn't nobody.
            Leave();
            return;
        }
        // Counts anew from the answer: one that comes after 4 seconds keeps the card until second
        // 9, not 5.
        LeaveIn(Long);
        if (HasFound(match))
        {
            ShowFound(match);
            Show(Success);
            return;
        }
        OnNobody(match);
        Show(Fail);
    }

    void Show(SceneObject view)
    {
        foreach (var one in new[] { Matching, Success, Fail })
            one.SetActive(one == view);
        var fade = view.GetOrAdd<CanvasGroup>();
        fade.Alpha = Faint;
        fade.TweenAlpha(1, EnterDuration);
        Layout.Rebuild(Card.Moved);
    }

    protected void Go(Match match) => _onGo?.Invoke(match);

    void LeaveIn(float seconds)
    {
        _timer?.Stop();
        _timer = Life.After(seconds, Leave);
    }

    protected void Leave()
    {
        if (isLeaving)
            return;
        // Set before the tweens: the timer and a tap can both call Leave, and just the first may
        // start the way out.
        isLeaving = true;
        var (fade, moved) = Card;
        fade.TweenAlpha(0, ExitDuration);
        moved.TweenAnchoredPosition(moved.AnchoredPosition with { Y = Above }, ExitDuration).OnComplete(() => Close(true));
    }
}
