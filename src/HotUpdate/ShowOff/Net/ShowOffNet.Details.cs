using System;
using System.Collections.Generic;
using System.Linq;

// Posts that are out already.
public partial class ShowOffNet
{
    const string post_showoff_detail = "api/proxy/moments-service/moments/showoff/batch_detail", poi_post_showoff_del = "api/proxy/moments/showoff/del",
        post_showoff_visibility = "api/proxy/moments/showoff/visibility";

    /// <summary>All of one person.</summary>
    public void GetShowOffDetail(List<string> showOffIds, string userId, Action<bool, ShowOffListURLMsg> callback, int scene)
    {
        if (showOffIds is not { Count: > 0 })
        {
            callback?.Invoke(false, null);
            return;
        }
        var body = new Dictionary<string, object>
        {
            ["show_off_list"] = showOffIds.Select(id => new ShowOffDetailReqParams { show_off_id = id, user_id = userId }).ToList(),
        };
        Ask(HttpRequest.HttpPostRequest(post_showoff_detail, body, Timeout), call =>
        {
            var posts = Read<ShowOffListURLMsg>(call);
            if (posts == null)
                YLog.Error($"GetShowOffDetail Error! error code = {call.Error.code}");
            callback?.Invoke(posts != null, posts);
        });
    }

    public void DeleteShowOff(string showOffId, Action<bool> callback) =>
        Change(poi_post_showoff_del, showOffId, new() { ["show_off_id"] = showOffId }, nameof(DeleteShowOff), callback);

    /// <param name="visibility">1 for friends only, 0 for all.</param>
    public void ChangeShowOffVisibility(string showOffId, int visibility, Action<bool> callback) =>
        Change(post_showoff_visibility, showOffId, new() { ["show_off_id"] = showOffId, ["privacy_status"] = visibility }, nameof(ChangeShowOffVisibility), callback);

    static void Change(string path, string showOffId, Dictionary<string, object> body, string what, Action<bool> callback)
    {
        if (!string.IsNullOrEmpty(showOffId))
            Ask(HttpRequest.HttpPostRequest(path, body, Timeout), call =>
            {
                if (!call.IsValid)
                    YLog.Error($"{what} Error! error code = {call.Error.code}");
                callback?.Invoke(call.IsValid);
            });
    }
}
