/*
 * Counts a turn down on the clock, while the time itself lives in the panel's BeginTurnCountDown.
 * StartCountDown shows the clock and lets Update subtract each frame's time; PauseCountDown halts
 * it in place, and a later start goes on from the rest. EndCountDown fades the clock out and then
 * resets it, whereas running out resets it at once and tells the panel.
 */
using System;
using KivoroFramework;
using Level = VibrateNativeService.VibrationLevel;

/// <summary>A clock with the seconds that are left of a turn. On one's own turn the last ten are red.</summary>
public class GamePlayingCountDownItem : Behaviour
{
    public enum AnswerType { Enter, Exit }

    const int Hurry = 10;
    const float aphaDuration = .167f, Away = 34;

    static readonly Color usual = Color.Parse("#FFFFFF"), late = Color.Parse("#E8504F"), ink = Color.Parse("#3B2A3A");

    public Label TimerText;
    public Image TimerBg;
    public CanvasGroup Looks;

    [Runtime] public bool isCountDowning;

    LudoGamePlayingPanel _panel;
    /// <summary>
    /// The resting height, NaN until the first animation reads it.
    /// </summary>
    float place = float.NaN;
    bool isVibrated;

    public void StartCountDown(LudoGamePlayingPanel panel)
    {
        if (isCountDowning)
            return;
        (_panel, isCountDowning) = (panel, true);
        SceneObject.SetActive(true);
        Show((int)MathF.Ceiling(panel.BeginTurnCountDown));
        EnterExitAlphaAnimation(AnswerType.Enter);
    }

    public void PauseCountDown() => isCountDowning = false;

    public void EndCountDown()
    {
        if (!SceneObject.ActiveSelf)
            return;
        isCountDowning = false;
        EnterExitAlphaAnimation(AnswerType.Exit).OnComplete(ResetUI);
    }

    public void ResetUI()
    {
        isCountDowning = isVibrated = false;
        Transform.KillTweens();
        Looks.KillTweens();
        SceneObject.SetActive(false);
    }

    void Update()
    {
        if (!isCountDowning)
            return;
        _panel.BeginTurnCountDown -= Time.Delta;
        // Rounded up, so 9.2 seconds read 10 and zero comes only when nothing is left.
        int seconds = (int)MathF.Ceiling(_panel.BeginTurnCountDown);
        if (seconds > 0)
        {
            Show(seconds);
            return;
        }
        ResetUI();
        // The time is still used up while the panel reacts, so IsGoOnCountDown is false for it;
        // only afterwards is a whole turn filled in.
        _panel.CountDownToZero();
        _panel.SetRemainingCountDownSecondsNumber(-1);
    }

    void Show(int seconds)
    {
        string text = seconds.ToString();
        if (TimerText.Text == text)
            return;
        TimerText.Text = text;
        bool isLate = seconds <= Hurry && LudoGamePlayingPanel.IsMyTurn();
        ShowImageText(isLate);
        // Only the step onto 10 vibrates, once until ResetUI; a clock that starts at 7 is red but
        // still.
        if (!isLate || seconds != Hurry || isVibrated)
            return;
        isVibrated = true;
        _panel.PlayHurtVibrate(Level.Level5);
    }

    void ShowImageText(bool isRed) => (TimerBg.Color, TimerText.Color) = isRed ? (late, usual) : (usual, ink);

    /// <summary>Down from the edge, or back behind it.</summary>
    Tween EnterExitAlphaAnimation(AnswerType type)
    {
        bool isEnter = type == AnswerType.Enter;
        var rect = (RectTransform)Transform;
        // Read once, before anything has moved: later the clock may be halfway, and that would
        // become its new resting place.
        if (float.IsNaN(place))
            place = rect.AnchoredPosition.Y;
        float seconds = isEnter ? aphaDuration : aphaDuration / 2;
        Transform.KillTweens();
        Looks.KillTweens();
        if (isEnter)
            (Looks.Alpha, rect.AnchoredPosition) = (0, rect.AnchoredPosition with { Y = place + Away });
        rect.TweenAnchoredY(isEnter ? place : place + Away, seconds).SetEase(Ease.OutQuad);
        return Looks.TweenAlpha(isEnter ? 1 : 0, seconds);
    }
}
