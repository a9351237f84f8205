using System;
using App.Common.Localization;

public static class SquareHelper
{
    const string Online = "message_chat_privatechat_online_status_";
    const long AnHour = 3600;

    /// <summary>When somebody was last here; null for the user themselves and for whom it was too long ago.</summary>
    public static string GetOnlineStatusText(OnlineStatus status, string userId)
    {
        if (DataManager.IsMe(userId))
            return null;
        if (status == null)
        {
            YLog.Error("OnlineStatus is null");
            return null;
        }
        long ago = Time.Clock.GetUtcNow().ToUnixTimeSeconds() - status.Timestamp;
        return status.Status switch
        {
            1 => Text("now"),
            0 when status.Timestamp >= 1 => Text(ago <= AnHour ? "1h" : "today"),
            _ => null,
        };
    }

    static string Text(string when) => LanguageManager.Instance.GetStringForKey(Online + when);

    /// <summary>Keeps a line within a width, and tells how wide it is then; 0 for a text that isn't laid out.</summary>
    public static float AdjustTextLayout(Label text, float maxWidth)
    {
        if (text.Get<LayoutElement>() is not { } layout || layout == null)
            return 0;
        float width = text.PreferredWidth;
        bool isTooLong = width > maxWidth;
        (text.Wrap, text.Overflow) = (!isTooLong, isTooLong ? TextOverflow.Ellipsis : TextOverflow.Overflow);
        layout.Enabled = isTooLong;
        if (!isTooLong)
            return width;
        layout.PreferredWidth = maxWidth;
        return maxWidth;
    }
}
