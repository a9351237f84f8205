/*
 * Sends share requests to the host application and matches its notifications to the requests that
 * wait for them. SendMsgToNative files the data under its body's hash code and asks the host to
 * open the page. OnNotification reads that number back from the notification, takes the entry out
 * and runs its callback. The host's events are subscribed to only while requests are pending: the
 * first one adds the handlers, and the last answer removes them.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json.Linq;
using static App.Data.Models.ShareEnum;

/// <summary>Opens the host's share page and hears what became of it.</summary>
public static partial class ShareModule
{
    /// <summary>
    /// Requests without an answer yet, keyed by Body.hashCode. A second request with the same
    /// number takes the place of the first, whose callback then never runs.
    /// </summary>
    static readonly Dictionary<int, GlobalShareData> pending = [];

    static ShareModule() => TestReset.Register(static () => pending.Clear());

    public static void SendMsgToNative(GlobalShareData data)
    {
        if (data == null)
            return;
        // Has to be checked before the entry is added; afterwards the count would not be zero and
        // the handlers would never be subscribed.
        if (pending.Count == 0)
            foreach (var type in Enum.GetValues<NotificationType>())
                AddXEvent(type, OnNotification);
        pending[data.Body.hashCode] = data;
        // Keeps the signed-in user's id before the page opens. Shares from other pages leave the
        // kept id as it is.
        if (data.PreviousPage == PreviousPage.PageMySpace)
            UpdateCurShareUserId(false);
        NativeManager.SendNativeService(ServiceConstant.PageRouterService, ServiceConstant.OpenPageAction, new SharePageRouterParams
        {
            @params = new()
            {
                ["previousPage"] = (string)data.AnalyticsContent?["page"] ?? data.PreviousPage.ToString(),
                ["panelType"] = data.PanelType.ToString(),
                ["contentType"] = data.ContentType.ToString(),
                ["sharedPurposeType"] = data.SharedPurposeType.ToString(),
                ["panelTitle"] = data.PanelTitle,
                ["messageType"] = data.MessageType,
                ["userId"] = data.UserId,
                ["content"] = TextOf(data.ShareContent),
                ["extraParams"] = TextOf(data.ExtraParams),
                ["messageContent"] = TextOf(data.MessageContent),
                ["body"] = TextOf(data.Body),
                ["analyticsContent"] = data.AnalyticsContent,
            },
        });
    }

    /// <summary>
    /// A missing part stays null and is not turned into JSON text.
    /// </summary>
    static string TextOf(object part) => part == null ? null : Json.WriteBrief(part);

    static void OnNotification(JToken notification)
    {
        string body = Json.TextOf((notification as JObject)?["body"]);
        // Ignores notifications without a readable body, without a number, or with a number that
        // nobody waits for. Remove also takes the entry out, so a repeated notification does not
        // run the callback twice.
        if (body == "" || Json.Parse(body) is not JObject named || (int?)named["hashCode"] is not { } number || !pending.Remove(number, out var data))
            return;
        // Comes before the callback: if that shares again while nothing is pending,
        // SendMsgToNative subscribes afresh, and handlers still in place would be doubled.
        if (pending.Count == 0)
            foreach (var type in Enum.GetValues<NotificationType>())
                RemoveXEvent(type, OnNotification);
        data.OnShareSuccessAction?.Invoke(notification);
    }

    public static void AddXEvent(NotificationType type, EventBus.EventHandler handler) => NativeManager.AddNativeEvent(type.ToString(), handler);

    public static void RemoveXEvent(NotificationType type, EventBus.EventHandler handler) => NativeManager.RemoveNativeEvent(type.ToString(), handler);

    /// <summary>Whose room is being shared: the signed-in user's, or nobody's.</summary>
    public static void UpdateCurShareUserId(bool clear) => KeepShareUser(clear ? null : DataManager.GetMyUid());

    // Written where the rooms' data is.
    static partial void KeepShareUser(string userId);
}
