/*
 * Asks the phone app whether the user may post now, then makes sure that a position is known. Run
 * Ask to its end first and Locate after it, since Locate does nothing unless Ask has set IsGiven.
 * Read IsGiven only when both are done: Ask can grant it, and Locate can take it back.
 */
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>Whether the user may say something now, and is somewhere. What is missing is told.</summary>
/// <param name="tag">Before each line of the log.</param>
public sealed class PostPermission(string tag)
{
    const string NoPlace = "map_showoff_toast_gps";
    const double LongestSearch = 3;

    /// <summary>So far nothing speaks against it.</summary>
    public bool IsGiven { get; private set; }

    /// <summary>The phone app has asked for the user's language first, which takes its time.</summary>
    public bool HasSelectLanguage { get; private set; }

    public IEnumerator Ask()
    {
        // Without avatar info the state is null, which matches neither case, so the phone app is
        // asked all the same.
        var state = DataManager.GetMyAvatarInfo()?.accountState;
        if (state is AccountState.Suspended or AccountState.Muzzled)
        {
            UIManager.Instance.ShowMessageWithKey(state == AccountState.Suspended ? "global_toast_account_frozen" : "global_toast_account_banned");
            yield break;
        }
        var permission = NativeManager.SendNativeService(NativeServiceUtil.NaSpeechService, "showOffPermission", null);
        if (permission != null)
            yield return permission;
        // A null or invalid request leaves IsGiven false: no answer counts as a refusal.
        if (permission is { IsValid: true })
            Read(permission);
        else
            YLog.Error(tag + "---End. Request failed.");
    }

    void Read(ServiceBusCaller.AsyncService permission)
    {
        try
        {
            var answer = Json.Read<Dictionary<string, bool>>(Json.TextOf(permission.Result)) ?? [];
            HasSelectLanguage = answer.GetValueOrDefault("hasSelectLanguage");
            if (!answer.TryGetValue("hasPermission", out bool isAllowed))
                YLog.Error($"{tag}---End. e: no permission in the answer");
            else if (!isAllowed)
                HomePageLog.Log(tag + "---End. No permission.");
            // A missing key has left isAllowed false, so an incomplete answer refuses too.
            IsGiven = isAllowed;
        }
        catch (JsonException e)
        {
            YLog.Error($"{tag}---End. e: {e}");
        }
    }

    public IEnumerator Locate()
    {
        if (!IsGiven || LocationMgr.Instance.LocationDetail != null)
            yield break;
        double begun = Time.UnscaledNow;
        var search = LocationMgr.Instance.RequestLocation();
        // Looks once a frame until more than 3 seconds have passed. A null search skips the loop
        // and ends in the refusal below.
        while (search is { IsDone: false } && Time.UnscaledNow - begun <= LongestSearch)
            yield return null;
        if (search is { IsDone: true } && LocationMgr.Instance.LocationDetail != null)
            yield break;
        // Takes back what Ask granted, so that a caller has just the one flag to test.
        IsGiven = false;
        YLog.Error(tag + (search is { IsDone: false } ? "---End. Request location timeout." : "---End. No location."));
        UIManager.Instance.ShowMessageWithKey(NoPlace);
    }
}
