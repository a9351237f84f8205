/*
 * Hands a new dress-up to the live map manager, and asks the phone app to show the bubble that
 * invites the user to join in.
 */
using System.Collections.Generic;
using App.Common.Localization;
using NativeMap;

public partial class NativeMapWorld
{
    /// <summary>Of the phone app's bubble that asks to join in.</summary>
    const int JoinIn = 66;

    public void ChangeDressUp(DT_DressUp dress) => (NativeSceneMgr as NativeMapMgr).Alive()?.ChangeDressUp(dress);

    /// <summary>
    /// The bubble is raised by the tab avatar's head height, or by 0 without a live manager or tab.
    /// </summary>
    partial void OpenGuideBubble() => NativeManager.SendNativeService("WidgetService", "bubble_guide_widget", new Dictionary<string, object>
    {
        ["type"] = "show", ["id"] = JoinIn, ["content"] = LanguageManager.Instance.GetStringForKey("map_showoff_bubble_active_participate"), ["arrowType"] = "bottomCenter",
        ["verticalOffset"] = (double)((NativeSceneMgr as NativeMapMgr).Alive()?.TabMgr.Alive()?.TabAvatarHeadHeightOfPixels ?? 0), ["horizontalOffset"] = 0d,
    });
}
