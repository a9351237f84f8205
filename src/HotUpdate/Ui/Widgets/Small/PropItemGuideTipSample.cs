/*
 * Shows one localized text and ends by destroying its own scene object. The timer, Dismiss and an
 * empty key lead to Kill, which tells the caller through the callback given to SetData. isTiming
 * records whether a timer is still pending.
 */
using System;
using App.Common.Localization;

/// <summary>A tip that closes itself after a while, or when told to.</summary>
public class PropItemGuideTipSample : Behaviour
{
    const float Seconds = 5;

    public Label Text;

    Action _onDismissDialog;
    bool isTiming;

    public void SetData(string descKey, Action onDismissDialog, bool autoClose)
    {
        _onDismissDialog = onDismissDialog;
        if (string.IsNullOrEmpty(descKey))
        {
            YLog.Error("descKey is null!!!!!!!!!!");
            Kill();
            return;
        }
        Text.Text = LanguageManager.Instance.GetStringForKey(descKey);
        if (autoClose)
            StartDisappearTimer();
    }

    public void StartDisappearTimer()
    {
        if (isTiming)
            return;
        isTiming = true;
        Timers.After(Seconds, Kill);
    }

    public void Dismiss()
    {
        if (isTiming)
            Timers.Cancel(Kill);
        Kill();
    }

    void Kill()
    {
        // Cleared first, so that OnDestroy doesn't cancel a timer that has already run.
        isTiming = false;
        _onDismissDialog?.Invoke();
        // The callback may have destroyed the tip already.
        if (this != null)
            Destroy(SceneObject);
    }

    void OnDestroy()
    {
        if (isTiming)
            Timers.Cancel(Kill);
    }
}
