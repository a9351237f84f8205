/*
 * Remembers what a user has already seen or chosen around AR and spaces, and shows the hints that
 * depend on it. First-time flags read as true until false is stored: some are used up by the
 * question itself, others only by a separate write. The finger hint goes by the first login time,
 * the space guide counts as read once its widget was shown, and the vibration switch keeps a copy
 * in memory in front of local storage.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Threading.Tasks;
using App.Common.Localization;

/// <summary>What somebody does here for the first time.</summary>
public static class ARDiskCacheHelper
{
    const string Muted = "GlobalAudioStatusKey";

    public static bool CheckGlobalAudioStatusIsMute(string userId) => ShowOffAudioManager.Instance.GetGlobalMuteState(Muted);

    public static void SetGlobalAudioStatusMute(string userId, bool value) => ShowOffAudioManager.Instance.SetGlobalMuteState(Muted, value, true);

    /// <summary>
    /// Asking changes nothing here, unlike the checks below that go through Take: the answer stays
    /// true until false is stored under the same key.
    /// </summary>
    public static bool CheckFirstKivARSpace() => LocalStorage.GetBool(DataManager.MyKey("FirstKivARSpace"), true);
    public static bool CheckFirstClickCamera() => LocalStorage.GetBool(DataManager.MyKey("FirstClickCameraARSpace"), true);
    public static bool CheckFirstMultipleARSpaceShow() => LocalStorage.GetBool(DataManager.MyKey("FirstMultipleARSpaceShow"), true);
    public static bool CheckFirstVisitARCapture() => LocalStorage.GetBool(DataManager.MyKey("FirstVisitARCaptureKey"), true);
    public static bool CheckFirstVisitARCamera() => LocalStorage.GetBool(DataManager.MyKey("FirstVisitARCameraKey"), true);

    // True once.
    public static bool CheckFirstCollectPopUp() => Take("FirstCollectPopUpKey");
    public static bool CheckFirstOpenPostPanel() => Take("FirstOpenPostPanelKey");
    public static bool CheckFirstEnterAR() => Take("FirstEnterARKey");

    /// <summary>
    /// Answers and uses up the flag in one go: with nothing stored, the first call stores false and
    /// returns true, the second returns false and writes nothing. Ask only when the thing is really
    /// about to happen.
    /// </summary>
    static bool Take(string key)
    {
        key = DataManager.MyKey(key);
        bool isFirst = LocalStorage.GetBool(key, true);
        if (isFirst)
            LocalStorage.SetBool(key, false);
        return isFirst;
    }

    /// <summary>Null when nobody knows.</summary>
    public static string GetFirstUserLogInTime() => LocalStorage.GetString("FirstUserLogInKey", null);
}

/// <summary>A finger that shows newcomers where to press.</summary>
public static class ARFillerHelper
{
    const string Template = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/ar/vfx_ui_fingertouch_001/vfx_ui_fingertouch_001.prefab";
    const int DaysNew = 5;

    static SceneObject _hintAnimationObj;

    static ARFillerHelper() => TestReset.Register(static () => _hintAnimationObj = null);

    /// <summary>
    /// A missing or unreadable date counts as new, because TryParse fails on null as well. Days
    /// drops the part of a day: 5 days and 23 hours give 5 and still show the hint, 6 full days
    /// don't.
    /// </summary>
    public static bool IsShowHintAnimation() =>
        !DateTime.TryParse(ARDiskCacheHelper.GetFirstUserLogInTime(), CultureInfo.InvariantCulture, out var first) || (Time.Clock.GetLocalNow().DateTime - first).Days <= DaysNew;

    /// <summary>
    /// The location is relative to the parent, as keepWorld is false and LocalPosition is set after
    /// the move.
    /// </summary>
    public static void ShowHintAnimation(SceneObject parent, Vector3 location)
    {
        _hintAnimationObj = ResourcesMgr.InstantiateSync(Template);
        if (_hintAnimationObj == null)
            return;
        _hintAnimationObj.Transform.SetParent(parent.Transform, keepWorld: false);
        _hintAnimationObj.Transform.LocalPosition = location;
    }

    public static void HideHintAnimation()
    {
        if (_hintAnimationObj != null)
            EngineObject.Destroy(_hintAnimationObj);
    }
}

/// <summary>Whoever makes a space for the first time reads what it is.</summary>
public static class NativeHalfScreenGuideWidgetHelper
{
    static string Key => DataManager.MyKey("first_create_space_half_windows_key");

    public static bool IsFirstCreateSpace
    {
        get => SharePreferenceBridge.GetBoolean(Key, true);
        set => SharePreferenceBridge.SaveBoolean(Key, value);
    }

    /// <summary>
    /// True also when no guide was due, so false means that it was due and couldn't be shown; the
    /// flag then stays set and the next call tries again.
    /// </summary>
    public static async Task<bool> ShowGuideIfFirstSpaceCreation(Action<bool> complete = null)
    {
        bool isDone = true;
        if (IsFirstCreateSpace)
        {
            // The callback isn't handed on, or it would run twice: in End and again below.
            isDone = await ShowPoiSpaceCreateFirstGuide();
            // Nobody has read it yet when the phone app couldn't show it.
            IsFirstCreateSpace = !isDone;
        }
        complete?.Invoke(isDone);
        return isDone;
    }

    /// <summary>
    /// Turns the widget's completed event into a task. A path has to reach End exactly once: a
    /// second SetResult would throw, and without one the caller would wait forever.
    /// </summary>
    public static Task<bool> ShowPoiSpaceCreateFirstGuide(Action<bool> complete = null)
    {
        static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
        var shown = new TaskCompletionSource<bool>();
        var call = NativeHalfScreenGuideWidget.Instance.ShowWidget(new(
            Text("space_create_global_popup_guidetitle"), Text("space_create_global_popup_guidecontent"), "poi_space_create_first_guide", Text("global_popupbutton_general_center_known")));
        if (call == null)
            End(false);
        else
            call.completed += () => End(call.IsValid);
        return shown.Task;

        void End(bool isShown)
        {
            shown.SetResult(isShown);
            complete?.Invoke(isShown);
        }
    }
}

/// <summary>Whether the device may tremble.</summary>
public static class StorageHelper
{
    const string KEY_CLOSE_AR_VIBRATE = "key_close_ar_vibrate";

    static readonly Dictionary<string, bool> _vibrateDic = [];

    static StorageHelper() => TestReset.Register(static () => _vibrateDic.Clear());

    /// <summary>
    /// Both are written because the getter asks the dictionary first and would miss a change made
    /// in storage alone.
    /// </summary>
    public static void SetARCloseVibrateFlag(bool isCloseVibrate)
    {
        _vibrateDic[KEY_CLOSE_AR_VIBRATE] = isCloseVibrate;
        LocalStorage.SetBool(KEY_CLOSE_AR_VIBRATE, isCloseVibrate);
    }

    /// <summary>
    /// Storage is read only while the dictionary has no entry; the assignment keeps the value and
    /// is also the result.
    /// </summary>
    public static bool GetARCloseVibrateFlag() =>
        _vibrateDic.TryGetValue(KEY_CLOSE_AR_VIBRATE, out bool isClosed) ? isClosed : (_vibrateDic[KEY_CLOSE_AR_VIBRATE] = LocalStorage.GetBool(KEY_CLOSE_AR_VIBRATE));
}

public static class ARVibrateHelper
{
    public static void PlayVibrate(VibrateNativeService.VibrateStrength strength, bool isForceVibrate)
    {
        if (isForceVibrate || !StorageHelper.GetARCloseVibrateFlag())
            VibrateNativeService.RequestVibrateService(strength);
    }
}
