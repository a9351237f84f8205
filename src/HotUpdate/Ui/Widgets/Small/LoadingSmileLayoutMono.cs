/*
 * Init stores the retry callback, hooks up the button and shows a first status; later changes go
 * through SetLayoutStatus. CheckLayoutStatus applies the stored status, with at most one of the
 * three layouts active, and refreshes the skin if Init asked for it.
 */
using System;

/// <summary>Stands where a list will be: loading, empty, or try again.</summary>
public class LoadingSmileLayoutMono : Behaviour
{
    public enum LayoutStatus { None, LoadingSmile, ListEmpty, RetryLayout }

    static readonly Color nearBlack = new(11 / 255f, 11 / 255f, 11 / 255f);

    public SceneObject ListEmptyLayout, RetryLayout, LoadingSmileLayout;
    public Button RetryBtn;
    public Label RetryText, TxtTips;

    bool _isNeedSwitchSkin;
    LayoutStatus _layoutStatus = LayoutStatus.LoadingSmile;
    Action _onClickRetryBtn;

    /// <summary>With skins the retry parts are light at night and dark by day.</summary>
    public void Init(Action onClickRetryBtn, LayoutStatus status = LayoutStatus.LoadingSmile, bool isNeedSwitchSkin = false)
    {
        _isNeedSwitchSkin = isNeedSwitchSkin;
        _onClickRetryBtn = onClickRetryBtn;
        // Keeps a repeated Init from running the callback twice per click; it also drops listeners
        // added elsewhere.
        RetryBtn.OnClick.RemoveAll();
        RetryBtn.OnClick.Add(OnClickRetryBtn);
        SetLayoutStatus(status);
    }

    public void SetLayoutStatus(LayoutStatus status)
    {
        _layoutStatus = status;
        CheckLayoutStatus();
    }

    public void CheckLayoutStatus()
    {
        if (_isNeedSwitchSkin)
            SwitchSkin();
        // None hides the whole object, not just the layouts.
        SceneObject.SetActive(_layoutStatus != LayoutStatus.None);
        LoadingSmileLayout.SetActive(_layoutStatus == LayoutStatus.LoadingSmile);
        ListEmptyLayout.SetActive(_layoutStatus == LayoutStatus.ListEmpty);
        RetryLayout.SetActive(_layoutStatus == LayoutStatus.RetryLayout);
    }

    /// <summary>By the device's clock: night from half past seven to six.</summary>
    public void SwitchSkin()
    {
        var time = Engine.Time.Local.TimeOfDay;
        // Joined by "or" because the night spans midnight: 05:59 and 19:30 are night, 06:00 and
        // 19:29 are day.
        bool isNight = time < TimeSpan.FromHours(6) || time >= TimeSpan.FromHours(19.5);
        if (RetryText != null)
            RetryText.Color = isNight ? nearBlack : Color.White;
        if (RetryBtn == null)
            return;
        // The button's image and the tips get the opposite colour to RetryText. Without a button
        // the tips aren't coloured either.
        RetryBtn.Get<Image>().Color = TxtTips.Color = isNight ? Color.White : nearBlack;
    }

    public void OnClickRetryBtn()
    {
        // Loading is shown before the callback runs, so a status the callback sets at once isn't
        // overwritten.
        SetLayoutStatus(LayoutStatus.LoadingSmile);
        _onClickRetryBtn?.Invoke();
    }

    void OnDestroy()
    {
        if (RetryBtn != null)
            RetryBtn.OnClick.Remove(OnClickRetryBtn);
    }
}
