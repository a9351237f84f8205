/*
 * Deletes a published post or changes who may see it. Both requests run through Change, which
 * posts the body and reports success or failure to the callback.
 */
using System;
using System.Collections.Generic;

// Posts that are out already.
public partial class ShowOffNet
{
    const string poi_post_showoff_del = "api/proxy/moments/showoff/del", post_showoff_visibility = "api/proxy/moments/showoff/visibility";

    public void DeleteShowOff(string showOffId, Action<bool> callback) =>
        Change(poi_post_showoff_del, showOffId, new() { ["show_off_id"] = showOffId }, nameof(DeleteShowOff), callback);

    /// <param name="visibility">1 for friends only, 0 for all.</param>
    public void ChangeShowOffVisibility(string showOffId, int visibility, Action<bool> callback) =>
        Change(post_showoff_visibility, showOffId, new() { ["show_off_id"] = showOffId, ["privacy_status"] = visibility }, nameof(ChangeShowOffVisibility), callback);

    /// <summary>
    /// The callback may be null. The user is told nothing here, so showing a failure is up to the
    /// caller.
    /// </summary>
    static void Change(string path, string showOffId, Dictionary<string, object> body, string what, Action<bool> callback)
    {
        // With an empty id nothing is sent and the callback is not called; do not wait for it in
        // that case.
        if (!string.IsNullOrEmpty(showOffId))
            Ask(HttpRequest.HttpPostRequest(path, body, Timeout), call =>
            {
                if (!call.IsValid)
                    YLog.Error($"{what} Error! error code = {call.Error.code}");
                callback?.Invoke(call.IsValid);
            });
    }
}
