/*
 * Reports the steps of longer operations as tracking events that share a session id. Each public
 * method fixes an event name, an operation, a session name and its extra values, and hands them to
 * Send. Send asks the host for the id of that session, and only its answer builds and sends the
 * event, so events leave later than the call. The steps of one operation belong together through
 * the session name alone, as no id is kept here. The opening step asks with the start flag and
 * should therefore be called before the others.
 */
using System;
using System.Collections.Generic;

/// <summary>Steps of longer operations, counted in sessions that the host names.</summary>
public static class CheckPoint
{
    /// <summary>
    /// The first is a complete session name, the second a prefix: an anchor "7" gets the session
    /// "resolve_cloud_anchor_7", so several anchors can be resolved side by side without mixing
    /// their steps.
    /// </summary>
    const string CloudAnchor = "host_cloud_anchor", ResolveAnchor = "resolve_cloud_anchor_";

    /// <summary>
    /// Has no id to fall back on, unlike the end of the same operation: a reply without a session
    /// id drops this step.
    /// </summary>
    public static void OpcpAnchorpointCp1() => Send("opcp_anchorpointCP1", "anchorpoint", CloudAnchor, true, ("cp_name", "click_enable"));

    /// <summary>
    /// Falls back on a timestamp when the reply has no session id. The function runs when the
    /// answer arrives, so it is the time of the answer and not of this call.
    /// </summary>
    public static void OpcpAnchorpointCPend(string success, string state, float quality) => Send(
        "opcp_anchorpointCPend", "anchorpoint", CloudAnchor, false, static () => TimeUtility.GetTimeStamp().ToString(),
        ("cp_name", "return_result"), ("cp_status", success), ("cp_info", state), ("cp_score", quality));

    /// <summary>
    /// Start and end both fall back on the anchor's id, so the two events can still be matched when
    /// the host's reply names no session.
    /// </summary>
    public static void OpcpResolveanchorCp1(string id) => Send(
        "opcp_resolveanchorCP1", "resolveanchor", ResolveAnchor + id, true, () => id, ("cp_name", "call_api"), ("cp_cloud_id", id));

    public static void OpcpResolveanchorCPend(string success, string state, string id) => Send(
        "opcp_resolveanchorCPend", "resolveanchor", ResolveAnchor + id, false, () => id,
        ("cp_name", "return_result"), ("cp_status", success), ("cp_info", state), ("cp_cloud_id", id));

    /// <summary>
    /// Closes the "AR" session that OpcpARCP1 opens; the flag only chooses between the two status
    /// words.
    /// </summary>
    public static void OpcpARCPEnd(bool isOverHeated) => Send("opcp_arCPend", "ar", "AR", false, ("cp_status", isOverHeated ? "hot" : "normal"));

    /// <summary>
    /// Only this step carries the start flag. The numbered steps after it, the warning and the end
    /// name the same "AR" session without it.
    /// </summary>
    public static void OpcpARCP1() => Send("opcp_arCP1", "ar", "AR", true);
    public static void OpcpARCP2() => Send("opcp_arCP2", "ar", "AR", false);
    public static void OpcpARCP3() => Send("opcp_arCP3", "ar", "AR", false);
    public static void OpcpARCP4() => Send("opcp_arCP4", "ar", "AR", false);
    public static void OpcpARCP5() => Send("opcp_arCP5", "ar", "AR", false);
    public static void OpcpARWarn() => Send("opcp_arwarn", "ar", "AR", false);
    /// <summary>
    /// The only step of "avatarsave" in this class, so it asks for its session without a start
    /// flag.
    /// </summary>
    public static void OpcpAvatarSaveCPend() => Send("opcp_avatarsaveCPend", "avatarsave", "avatarsave", false, ("cp_name", "call_avatar_api"), ("cp_status", "success"));
    public static void OpcpApartmentCP1() => Send("opcp_apartmentCP1", "apartment", "apartment", true, ("cp_name", "click_save"));
    /// <summary>
    /// The status is a constant here, as in the other steps that send "success": the caller vouches
    /// for it by calling only once the step has succeeded.
    /// </summary>
    public static void OpcpApartmentCP2() => Send("opcp_apartmentCP2", "apartment", "apartment", false, ("cp_name", "pic_shot"), ("cp_status", "success"));
    public static void OpcpApartmentCPend() => Send("opcp_apartmentCPend", "apartment", "apartment", false, ("cp_name", "call_state_api"), ("cp_status", "success"));
    public static void OpcpFloatingCP1() => Send("opcp_floatingCP1", "floating", "floating", true, ("cp_name", "click_floating_card"));
    public static void OpcpFloatingCP2() => Send("opcp_floatingCP2", "floating", "floating", false, ("cp_name", "download_resource"), ("cp_status", "success"));
    public static void OpcpFloatingCP3() => Send("opcp_floatingCP3", "floating", "floating", false, ("cp_name", "call_weather_api"));
    public static void OpcpFloatingCP4() => Send("opcp_floatingCP4", "floating", "floating", false, ("cp_name", "call_floatstate_api"));
    public static void OpcpFloatingCP5() => Send("opcp_floatingCP5", "floating", "floating", false, ("cp_name", "load_people_boat"));
    public static void OpcpFloatingCPend() => Send("opcp_floatingCPend", "floating", "floating", false, ("cp_name", "floating_expose"), ("cp_status", "success"));
    public static void OpcpVideoplayCP1() => Send("opcp_videoplayCP1", "videoplay", "videoplay", true, ("cp_name", "click_video_card"));
    public static void OpcpVideoplayCP2() => Send("opcp_videoplayCP2", "videoplay", "videoplay", false, ("cp_name", "start_play"));
    public static void OpcpVideoplayCP3() => Send("opcp_videoplayCP3", "videoplay", "videoplay", false, ("cp_name", "stagnation_point"));
    public static void OpcpVideoplayCPend() => Send("opcp_videoplayCPend", "videoplay", "videoplay", false, ("cp_name", "end_play"), ("cp_status", "success"));
    public static void OpcpStatesaveCP1() => Send("opcp_statesaveCP1", "statesave", "statesave", true, ("cp_name", "click_save"));
    public static void OpcpStatesaveCP2() => Send("opcp_statesaveCP2", "statesave", "statesave", false, ("cp_name", "pic_shot"), ("cp_status", "success"));
    public static void OpcpStatesaveCPend() => Send("opcp_statesaveCPend", "statesave", "statesave", false, ("cp_name", "call_state_api"), ("cp_status", "success"));
    /// <summary>
    /// The count comes from the caller; nothing is counted here.
    /// </summary>
    public static void OpcpRadarCP1(int resumeCount) => Send("opcp_radarCP1", "radar", "radar", true, ("load_count", resumeCount), ("page_type", "radar"));
    public static void OpcpRadarCP2() => Send("opcp_radarCP2", "radar", "radar", false);
    public static void OpcpRadarCPend() => Send("opcp_radarCPend", "radar", "radar", false);
    /// <summary>
    /// The square's methods are named after what happened, but send CP1, CP2 and CPend in the order
    /// resume, own content loaded, others' content loaded too.
    /// </summary>
    public static void OpcpSquareResume(int resumeCount) => Send("opcp_squareCP1", "square", "square", true, ("load_count", resumeCount));
    public static void OpcpSquareSelfLoaded(int followingCount) => Send("opcp_squareCP2", "square", "square", false, ("follow_cnt", followingCount));
    public static void OpcpSquareSelfAndOthersLoaded(int followingCount) => Send("opcp_squareCPend", "square", "square", false, ("follow_cnt", followingCount));

    /// <summary>
    /// For steps without an id of their own: with no fallback, a reply that lacks a session id ends
    /// in no event.
    /// </summary>
    static void Send(string eventName, string operation, string session, bool start, params (string Name, object Value)[] values) =>
        Send(eventName, operation, session, start, null, values);

    // Without the host's session there is no event, but for those that have an id of their own.
    static void Send(string eventName, string operation, string session, bool start, Func<string> otherwise, params (string Name, object Value)[] values)
    {
        var request = new Dictionary<string, object> { ["sessionName"] = session };
        // The key is left out for later steps instead of being sent as false.
        if (start)
            request["start"] = true;
        // If there is no call to wait for, the callback is not attached and the event is dropped
        // silently.
        NativeManager.SendNativeService(ServiceConstant.SessionGenerateService, ServiceConstant.GenerateSessionAction, request)?.AddCallback(answer =>
        {
            // An empty or unreadable answer ends here, before the fallback is asked. The fallback
            // serves only a reply that could be read but has no "sessionId".
            if (answer == null || Json.Read<Dictionary<string, string>>(Json.TextOf(answer)) is not { } reply)
                return;
            // The fallback is invoked only if the key is missing; a "sessionId" that is present
            // but null leaves id null and drops the event.
            string id = reply.TryGetValue("sessionId", out var given) ? given : otherwise?.Invoke();
            if (id == null)
                return;
            var builder = new BusinessTrackHelper.Builder().SetParam("op_name", operation).SetParam("op_session_id", id);
            foreach (var (name, value) in values)
                builder.SetParam(name, value);
            BusinessTrackHelper.CustomEvent(builder, eventName);
        });
    }
}
