/*
 * Closes its object once for each time it is enabled, by countdown, tap or call. OnEnable clears
 * the closed mark and may start the countdown, Update watches taps and time, and all ways end in
 * CloseNode.
 */
using System;
using System.Linq;

namespace KivoroFramework;

/// <summary>Hides or destroys its object after a while, or at the next tap anywhere.</summary>
public class AutoCloseOnCountdownOrClick : Behaviour
{
    public float countdownSeconds = 3;
    public bool enableClickToClose = true;
    public bool destroyOnClose;
    public bool autoStartOnEnable = true;

    float _remainingTime;
    bool _isCountingDown, _isClosed;
    Action _onCloseCallback;

    void OnEnable()
    {
        _isClosed = false;
        // With 0 seconds or less no countdown starts by itself; a tap or ManualClose can still
        // close it.
        if (autoStartOnEnable && countdownSeconds > 0)
            StartCountdown();
    }

    void OnDisable() => _isCountingDown = false;

    void Update()
    {
        if (_isClosed)
            return;
        // Looks at the first touch only, in the frame it begins, and works without a running
        // countdown too.
        if (enableClickToClose && Input.Touches is [{ Phase: TouchPhase.Began }, ..])
        {
            CloseNode();
            return;
        }
        if (!_isCountingDown)
            return;
        _remainingTime -= Time.UnscaledDelta;
        if (_remainingTime <= 0)
            CloseNode();
    }

    public void StartCountdown()
    {
        if (_isClosed)
            return;
        _remainingTime = countdownSeconds;
        _isCountingDown = true;
    }

    public void StartCountdown(float seconds)
    {
        if (_isClosed)
            return;
        // Replaces the configured time, so later starts use it as well.
        countdownSeconds = seconds;
        StartCountdown();
    }

    public void StopCountdown() => _isCountingDown = false;

    public void PauseCountdown() => _isCountingDown = false;

    /// <summary>
    /// Goes on from the time that is left; after closing, or with none left, it stays stopped.
    /// </summary>
    public void ResumeCountdown() => _isCountingDown = !_isClosed && _remainingTime > 0;

    public float GetRemainingTime() => _remainingTime;

    public void SetOnCloseCallback(Action callback) => _onCloseCallback = callback;

    public void ManualClose() => CloseNode();

    void CloseNode()
    {
        if (_isClosed)
            return;
        // Marked closed before the callback runs, so a ManualClose from inside it returns at once.
        _isCountingDown = false;
        _isClosed = true;
        _onCloseCallback?.Invoke();
        if (destroyOnClose)
            Destroy(SceneObject);
        else
            SceneObject.SetActive(false);
    }
}
