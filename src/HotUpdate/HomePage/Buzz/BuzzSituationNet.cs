/*
 * Sends the requests that read, hide, delete, take back or join a piece of activity, and turns the
 * answers into plain callbacks. Reading a post goes through the page's Lifetime. The other
 * requests go through Ask, directly or by way of Do, and aren't tied to a page, so their callers
 * must check for themselves that they still exist when the answer comes. NetManager holds the
 * instance that pages use.
 */
using System;
using System.Collections.Generic;

/// <summary>What can be done with a piece of somebody's activity. Callbacks get whether it was done, and the server's words.</summary>
public class BuzzSituationNet
{
    const string m_BuzzKivUrl = "api/proxy/moments/buzzkiv/detail", m_BuzzPrivacyUrl = "api/proxy/buzz/content/update/privacy",
        m_KivItemPrivacyUrl = "api/proxy/userspace/real/privacy", m_EventPrivacyUrl = "api/proxy/userspace/event/privacy",
        UpdateContentPrivacyPath = "api/proxy/external/content/update_privacy", m_DeleteBuzz = "api/proxy/moments/buzz/delete",
        JoinEventSpacePath = "api/proxy/userspace/eventspace/enter", RecycleRealPath = "api/proxy/userspace/real/retrieve",
        DeleteKivItemPath = "api/proxy/userspace/real/del", DelEventUrl = "api/proxy/userspace/event/del";
    const double Timeout = 10;

    /// <summary>
    /// When no call could be made, HttpPostRequest gives null and answered never runs. Callers
    /// therefore can't count on a callback, for example to take away a loading sign.
    /// </summary>
    static void Ask(string path, Dictionary<string, object> body, Action<ServiceBusCaller.AsyncService> answered)
    {
        var call = HttpRequest.HttpPostRequest(path, body, Timeout);
        if (call != null)
            call.completed += () => answered(call);
    }

    /// <summary>
    /// Narrows an answer to success and message. Error.msg is read for good answers as well, so the
    /// message may be passed on when nothing failed; look at the bool first.
    /// </summary>
    static void Do(string path, Dictionary<string, object> body, Action<bool, string> callback) =>
        Ask(path, body, call => callback?.Invoke(call.IsValid, call.Error.msg));

    /// <summary>The answer comes only while the page is there that asks.</summary>
    public void GetBuzzKivMessage(Lifetime page, int kivIndexType, string kivIndexId, string kivIndexUserId, Action<bool, BuzzKivPostModel> callback) =>
        page.Fetch<BuzzKivPostModel>(m_BuzzKivUrl, new Dictionary<string, object>
        {
            ["kiv_index_type"] = kivIndexType, ["kiv_index_id"] = kivIndexId, ["kiv_index_userid"] = kivIndexUserId,
        }, answer =>
        {
            // An unknown outcome is passed on as a failure but shows no reason here, since there
            // is no clear refusal from the server to quote.
            if (!answer.IsGood && !answer.IsUnknown)
                UIManager.Instance.ShowReason(answer.Error.msg);
            // Value is handed over even when the answer isn't good, so the bool decides whether
            // the post may be used.
            callback(answer.IsGood, answer.Value);
        }, byPost: true);

    public void SetBuzzPrivacyMessage(int privacyStatus, string buzzId, Action<bool, string> callback) =>
        Do(m_BuzzPrivacyUrl, new() { ["buzz_id"] = buzzId, ["privacy_status"] = privacyStatus }, (success, message) =>
        {
            // The native side hears of the new privacy only once the server has accepted it, and
            // before the caller's own callback runs.
            if (success)
                NativeManager.SendNativeEvent("kBuzzUpdatePrivacyNotification",
                    new Dictionary<string, object> { ["buzz_id"] = buzzId, ["privacy_status"] = privacyStatus });
            callback?.Invoke(success, message);
        });

    public void SetKivItemPrivacyMessage(int privacyStatus, string kivIndexId, Action<bool, string> callback) =>
        Do(m_KivItemPrivacyUrl, new() { ["real_space_id"] = kivIndexId, ["privacy_status"] = privacyStatus }, callback);

    public void SetEventPrivacyMessage(int privacyStatus, string eventId, Action<bool, string> callback) =>
        Do(m_EventPrivacyUrl, new() { ["event_id"] = eventId, ["privacy_status"] = privacyStatus }, callback);

    public void DeleteKivBuzzMessage(string userId, string kivIndexId, Action<bool, string> callback) =>
        Do(m_DeleteBuzz, new() { ["userid"] = userId, ["kiv_index_id"] = kivIndexId }, callback);

    /// <summary>
    /// On success the message is a fixed text key in place of the server's words; on failure it is
    /// the server's message.
    /// </summary>
    public void UpdateContentPrivacy(string contentId, int privacyStatus, Action<bool, string> callback) =>
        Do(UpdateContentPrivacyPath, new() { ["content_id"] = contentId, ["privacy_status"] = privacyStatus },
            (success, message) => callback?.Invoke(success, success ? "content_view_viewpage_toast_changed" : message));

    /// <summary>
    /// Goes to Ask instead of Do because its caller gets the error code, not the message, and can
    /// tell the reasons for a refusal apart.
    /// </summary>
    public void JoinEventSpace(string eventSpaceId, Action<bool, ServiceBusCaller.ErrorCode> callback) =>
        Ask(JoinEventSpacePath, new() { ["event_space_id"] = eventSpaceId }, call => callback?.Invoke(call.IsValid, call.Error.code));

    public void RecycleReal(string realSpaceId, string objectId, Action<bool, string> callback) =>
        Do(RecycleRealPath, new() { ["real_space_id"] = realSpaceId, ["object_id"] = objectId }, callback);

    public void DeleteKivItem(string realSpaceId, Action<bool, string> callback) =>
        Do(DeleteKivItemPath, new() { ["real_space_id"] = realSpaceId }, callback);

    public void DeleteKivEvent(string eventId, Action<bool, string> callback) =>
        Do(DelEventUrl, new() { ["event_id"] = eventId }, callback);
}

public partial class NetManager
{
    public BuzzSituationNet BuzzSituationNet { get; } = new();
}
