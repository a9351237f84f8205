using System;
using System.Collections.Generic;
using System.Timers;

/// <summary>
/// Events of business outcomes, sent at once or in lists: ten together, or whatever there is after ten minutes.
/// What the host didn't take is kept for the next start.
/// </summary>
public static class BusinessFirebaseTrackHelper
{
    const string bizType = "bizType", bizPage = "bizPage", bizModule = "bizModule", bizCost = "bizCost", bizResult = "bizResult";
    const string _keyFbaList = "key_fbaList";
    const int _maxCount = 10, _maxInterval = 600_000;

    static readonly string[] RequiredParams = [bizType, bizPage, bizModule];
    static readonly List<Dictionary<string, object>> fbaList = [];
    static readonly Timer reportTimer = new(_maxInterval);

    /// <summary>Of the last list that arrived.</summary>
    public static DateTime lastReportTime = Engine.Time.Local;

    static bool isSending;

    static BusinessFirebaseTrackHelper()
    {
        reportTimer.Elapsed += CheckTimeAndReport;
        reportTimer.Start();
        // The host hears nothing any more then.
        Runtime.Quitting += SaveFbaListToLocal;
        TestReset.Register(static () =>
        {
            ClearFbaList();
            isSending = false;
        });
    }

    public static bool isValid => fbaList.Count > 0;

    public static void SendFirebaseTrackMessage(string eventName, BusinessTrackHelper.Builder builder, bool queued)
    {
        var packed = Pack(builder.Build());
        if (!queued)
        {
            BusinessTrackService.SendFirebaseTrackMessage(eventName, packed);
            return;
        }
        fbaList.Add(new() { ["event"] = eventName, ["params"] = packed });
        Check();
    }

    public static void Check()
    {
        YLog.Debug("Check enter, fbaList.Count: " + fbaList.Count);
        if (fbaList.Count < _maxCount && (Engine.Time.Local - lastReportTime).TotalMilliseconds <= _maxInterval)
        {
            YLog.Debug("Check is not valid");
            return;
        }
        if (!isValid)
            return;
        YLog.Debug("Check is  valid");
        SendMultipleTrack();
    }

    /// <summary>One list at a time, so that nothing is counted twice.</summary>
    public static void SendMultipleTrack()
    {
        if (!isValid || isSending)
            return;
        YLog.Debug("SendMultipleTrack enter, fbaList.Count: " + fbaList.Count);
        int count = fbaList.Count;
        isSending = true;
        bool left = BusinessTrackService.SendFirebaseTrackMultipleMessage(fbaList, success =>
        {
            isSending = false;
            YLog.Debug("SendMultipleTrack " + (success ? "successfully" : "failed"));
            if (!success)
            {
                SaveFbaListToLocal();
                return;
            }
            fbaList.RemoveRange(0, Math.Min(count, fbaList.Count));
            lastReportTime = Engine.Time.Local;
            SharePreference.SaveString(_keyFbaList, "");
        });
        if (!left)
            isSending = false;
    }

    public static void SaveFbaListToLocal()
    {
        if (isValid)
            SharePreference.SaveString(_keyFbaList, Json.Write(fbaList));
    }

    public static void LoadFbaListFromPrefs()
    {
        try
        {
            string kept = SharePreference.GetString(_keyFbaList);
            if (string.IsNullOrEmpty(kept))
                return;
            fbaList.InsertRange(0, Json.Read<List<Dictionary<string, object>>>(kept));
            SharePreference.SaveString(_keyFbaList, "");
            SendMultipleTrack();
        }
        catch (Exception e)
        {
            YLog.Error(e.ToString());
        }
    }

    /// <summary>Nobody waits for an answer any more. What was refused before stays for the next start.</summary>
    public static void OnApplicationExit()
    {
        if (!isValid || isSending)
            return;
        if (string.IsNullOrEmpty(SharePreference.GetString(_keyFbaList)))
            BusinessTrackService.SendFirebaseTrackMultipleMessage(fbaList);
        else
            SaveFbaListToLocal();
        ClearFbaList();
    }

    public static void ClearFbaList()
    {
        fbaList.Clear();
        lastReportTime = Engine.Time.Local;
    }

    public static void CheckTimeAndReport(object source, ElapsedEventArgs e) => MainThread.Post(Check);

    public static void GetARCoreTokenEvent(bool success, string message) => SendFirebaseTrackMessage(
        "app_get_arcore_token_state",
        new BusinessTrackHelper.Builder()
            .SetParam(bizType, success ? "success" : "failed: " + message)
            .SetParam(bizPage, "ARInitScanningPanel")
            .SetParam(bizModule, "get_arcore_token_on_ios"),
        true);

    // What isn't a business parameter travels as one text.
    static Dictionary<string, object> Pack(Dictionary<string, object> parameters)
    {
        foreach (string name in RequiredParams)
            if (!parameters.ContainsKey(name))
                throw new KeyNotFoundException(name + " are required");
        Dictionary<string, object> packed = [], extras = [];
        foreach (var (name, value) in parameters)
            (name is bizType or bizPage or bizModule or bizCost or bizResult ? packed : extras)[name] = value;
        if (extras.Count > 0)
            packed["extras"] = Json.Write(extras);
        return packed;
    }
}
