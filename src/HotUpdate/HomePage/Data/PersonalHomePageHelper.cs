/*
 * Gathers small helpers for the home page: error reports, panel layout and timing of the opening.
 * The error methods meet in ShowError, which adds the screen type and sends the state machine to
 * its error state, so they need an entered page and a running PersonalHomePageMgr. StartTrace and
 * StopTrace share one static id, so a start must come first and only the latest trace can be
 * stopped. PersonalHomePageExcel reads animation data by asset and node id.
 */
using System.Collections.Generic;
using AssetCfg;
using System.Globalization;
using Vector3 = System.Numerics.Vector3;
using Vector2 = System.Numerics.Vector2;
using App.Data.Models;
using static PersonalHomePageStateMachine;

public static partial class PersonalHomePageHelper
{
    const string MonitorService = "PerformanceMonitorService";

    /// <summary>
    /// Null before the first start, and overwritten by each further one.
    /// </summary>
    static string _traceId;

    internal static ScreenType CurrentScreenType =>
        DataManager.Instance.PersonalHomePageDataModule.EnterParams.IsFullScreen() ? ScreenType.Center : ScreenType.Top;

    /// <summary>
    /// The network is looked at when the error is raised. Offline, both flags are set, and the
    /// error state then reloads by itself once the network is back.
    /// </summary>
    public static void ShowOffIsDelete() => ShowError(new() { ShowOffIsDelete = true, NetError = !NetUtility.IsNetworkReachability() });
    public static void LoadFailed() => ShowError(new() { LoadFailed = true, NetError = !NetUtility.IsNetworkReachability() });
    public static void NetError() => ShowError(new() { NetError = true });

    /// <summary>
    /// Overwrites any ScreenType the caller has put into the reason.
    /// </summary>
    internal static void ShowError(PersonalHomePageErrorStatePanelParams reason)
    {
        reason.ScreenType = CurrentScreenType;
        PersonalHomePageMgr.Instance.PersonalHomePageStateMachine.Enter(StateType.PersonalHomePageErrorState, reason);
    }

    /// <summary>Fills its parent.</summary>
    public static void Center(RectTransform rectTransform) => Fill(rectTransform, 0);

    /// <summary>The part above the phone's own page.</summary>
    public static void Top(RectTransform rectTransform) => Fill(rectTransform, 0.3f);

    /// <summary>
    /// Anchors are fractions of the parent, counted from its bottom. With 0.3 in a parent 1000
    /// high, the rectangle reaches from 300 to 1000 and is 700 high.
    /// </summary>
    static void Fill(RectTransform rect, float from)
    {
        (rect.AnchorMin, rect.AnchorMax) = (new(0, from), Vector2.One);
        // Between anchors that lie apart, SizeDelta is what is added to the anchored area. Zero
        // makes the rectangle match that area exactly and drops offsets it had before.
        rect.AnchoredPosition = rect.SizeDelta = Vector2.Zero;
    }

    public static AnimationCurve GetAnimCurveControlPoint(float f1, float f2, float f3, float f4) =>
        UIManager.Instance.GetAnimCurve(new(f1, f2), new(f3, f4));

    /// <summary>Measures how long a page takes to open.</summary>
    public static ServiceBusCaller.AsyncService StartTrace(string sceneName, string bizType, string bizPage, string bizModule)
    {
        // The fixed culture keeps the form of the id the same whatever language the phone is set
        // to.
        _traceId = $"{sceneName}_{Time.Clock.GetUtcNow().DateTime.ToString(CultureInfo.GetCultureInfo("en-US"))}";
        return NativeManager.SendNativeService(MonitorService, "startTrace", new Dictionary<string, object>
        {
            ["traceId"] = _traceId, ["traceName"] = "openPage", ["bizType"] = bizType, ["bizPage"] = bizPage, ["bizModule"] = bizModule,
            ["cusAttr"] = "", ["cusValue"] = "", ["metrics"] = null,
        });
    }

    /// <summary>
    /// Sends the id of the last start and keeps it, so a second call sends the same id again.
    /// </summary>
    public static void StopTrace() =>
        NativeManager.SendNativeService(MonitorService, "stopTrace",
            new Dictionary<string, object> { ["traceId"] = _traceId, ["metrics"] = null });
}

/// <summary>What the tables know of animations on home pages.</summary>
public static class PersonalHomePageExcel
{
    public static AssetConfArtItem GetRoomPropsDataList(string assetId) => AssetConfig<AssetConfArtItem>.Get(assetId);

    public static Vector3 GetRotation(string assetId, string nodeId) =>
        ShowOffPlayHelper.GetAnimDefaultDirection(assetId, nodeId, true, Vector3.Zero);

    public static float GetRotationY(string assetId, string nodeId) => GetRotation(assetId, nodeId).Y;

    public static float GetRotationYDefault(string assetId, string nodeId) => GetRotationY(assetId, nodeId);
}

/// <summary>Carries nothing.</summary>
public class PersonalHomePageMsg;
