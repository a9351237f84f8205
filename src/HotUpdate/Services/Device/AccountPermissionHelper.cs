/*
 * Tells whether the account is barred from acting, and asks the phone for access to location and
 * camera. The account checks read the state from DataManager at each call and can show a toast.
 * The permission methods await the phone's answer and report through callbacks, since callers
 * can't await them. Each location answer goes through Learn, which stores it and passes it to
 * GPSLocationMdu, so a request here can start the location service.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

/// <summary>Whether the account may act, and what the phone lets the app see.</summary>
public class AccountPermissionHelper : Singleton<AccountPermissionHelper>
{
    const string Frozen = "mine_ootd_profile_toast_frozen", Banned = "global_toast_account_banned", Page = "PageRadarFind";

    bool _locationAuthorizationAvailable, _cameraAuthorizationAvailable;

    public bool IsValid(bool isShowTip)
    {
        // An unknown account state, or no avatar info at all, gives no reason and so counts as
        // valid.
        string reason = DataManager.GetMyAvatarInfo()?.accountState switch
        {
            AccountState.Muzzled => Banned,
            AccountState.Suspended => Frozen,
            _ => null,
        };
        if (reason != null && isShowTip)
            Toast(reason);
        return reason == null;
    }

    public bool IsSuspended() => IsIn(AccountState.Suspended, Frozen);

    public bool IsMuzzled() => IsIn(AccountState.Muzzled, Banned);

    /// <summary>
    /// Shows its toast whenever the state matches, so use IsValid(false) for a silent check.
    /// </summary>
    static bool IsIn(AccountState state, string toast)
    {
        bool isIn = DataManager.GetMyAvatarInfo()?.accountState == state;
        if (isIn)
            Toast(toast);
        return isIn;
    }

    static void Toast(string key) => UIManager.Instance.ShowMessage(LanguageManager.Instance.GetStringForKey(key));

    /// <summary>Runs one of the two.</summary>
    public async void CheckLocationAndCameraAuthorization(Action granted, Action failed)
    {
        // Location comes first, and a refusal ends the matter: the camera isn't asked for and its
        // field keeps its former value.
        if (!Learn(await AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Location, Page)))
        {
            Track("0");
            failed?.Invoke();
            return;
        }
        _cameraAuthorizationAvailable = IsAvailable(await AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Camera, Page));
        (_locationAuthorizationAvailable && _cameraAuthorizationAvailable ? granted : failed)?.Invoke();
        // Says only that location was allowed; it is sent even if the camera was refused.
        Track("1");
    }

    public async void RequestLocationAuthorization(Action onGrantedLocation) =>
        OnLocation(await AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Location, ""), onGrantedLocation);

    /// <summary>Without asking the user.</summary>
    public async void CheckLocationAuthorization(Action onGrantedLocation) =>
        OnLocation(await AuthorizationServiceHelper.QueryAuthorization(AuthorizationType.Location), onGrantedLocation);

    /// <summary>
    /// A refusal is stored but not reported: the callback simply doesn't run.
    /// </summary>
    void OnLocation(ICallbackWaitResult<AuthorizationStatus> answer, Action granted)
    {
        if (Learn(answer))
            granted?.Invoke();
    }

    /// <summary>Whoever follows the device's place hears of it, too.</summary>
    bool Learn(ICallbackWaitResult<AuthorizationStatus> location) => GPSLocationMdu.GpsCtrl.Authoration = _locationAuthorizationAvailable = IsAvailable(location);

    /// <summary>
    /// Limited access is enough. An answer that isn't valid counts as a refusal, whatever its
    /// Result.
    /// </summary>
    static bool IsAvailable(ICallbackWaitResult<AuthorizationStatus> answer) =>
        answer.IsValid && answer.Result is AuthorizationStatus.Granted or AuthorizationStatus.Limited;

    static void Track(string action) =>
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("location_permission_card").SetActionID(action));
}
