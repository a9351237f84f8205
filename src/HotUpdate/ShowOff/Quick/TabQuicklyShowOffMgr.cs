/*
 * Runs the tab of ready-made posts from loading to teardown. DoStart launches ShowWorkflow, which
 * fetches the list with RequestData while the avatar is being made, preloads the first post's
 * voice, and swaps the regular avatar for this one when the voice begins. The two coroutines share
 * _data and the two request times. Any failure goes through Fail, which sends the user back to the
 * editor. DoDestroyAsync puts the editor's view back, and DoDestroySync drops the player and the
 * data.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using App.Data.Models;
using KivoroFramework;
using Newtonsoft.Json;

/// <summary>Ready-made posts: a copy of the user's avatar acts out whichever is in front, and that one can be published.</summary>
public partial class TabQuicklyShowOffMgr(ShowOffMainPanel editor, QuicklyShowOffPanel panel) : MgrBase
{
    public const string RequestURL = "api/proxy/content-core-server/showoff/conf", PublishURL = "api/proxy/moments/showoff/publish";
    public const float MaxRequestTime = 5;
    const int AnswerSeconds = 10;
    const string LogTag = "[TabQuicklyShowOffMgr.ShowWorkflow]", NoNetwork = "global_networkerrorpage_network_popup_error", Page = "PageFastShowOff";

    /// <summary>How the avatar talks: calmly first, then lively.</summary>
    public static readonly List<int> RecordingIndex = [0, 1];

    public class Data
    {
        public Conf[] conf_list;

        /// <summary>
        /// A missing list counts as 0, so a Count above 0 also proves that conf_list is there.
        /// </summary>
        [JsonIgnore] public int Count => conf_list?.Length ?? 0;
    }

    public class Conf
    {
        public string timbre_id, voice_uri_new, text, content_language_key;
        public PublishActivityInfo activity_info;
        public AnimInfo preceding_action;
        public AnimInfo[] resident_actions;

        /// <summary>
        /// Looked up on each read, with text as the key, so it follows a change of language.
        /// </summary>
        [JsonIgnore] public string TranslateText => LanguageManager.Instance.GetStringForKey(text);
    }

    public class AnimInfo
    {
        public string asset_id, node_id;
    }

    readonly QuicklyShowOffBubbleMgr row = panel.bubbleMgr;
    EtPlayer _etPlayer;
    ET_Avatar _avatar;
    Routine workflow;

    /// <summary>Null until the server has answered.</summary>
    Data _data;

    /// <summary>
    /// Both are in unscaled seconds. An end time of 0 means "no list yet": RequestData sets it only
    /// after the JSON has been read, so a failed request looks like a pending one and ShowWorkflow
    /// ends it as a timeout.
    /// </summary>
    double _requestStartTime, _requestEndTime;

    public Data Templates => _data;

    public SceneObject QuicklyShowoffBubbleParentGo => editor.QuicklyShowoffBubbleParentGo;

    /// <summary>
    /// Needs _avatar, so it can be used only after CreatePlayer has delivered one and before
    /// DoDestroySync.
    /// </summary>
    CM_AvatarSequenceSkillPlayController Player => _avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();

    protected override void DoStart()
    {
        AllowSound(true);
        workflow = CoroutineUtility.StartCoroutine(ShowWorkflow());
    }

    /// <summary>
    /// Sets both flags of the session together: on in DoStart, off in both ways of teardown.
    /// </summary>
    static void AllowSound(bool isAllowed)
    {
        ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.QuicklyShowOff, isAllowed);
        ShowOffAudioManager.Instance.SetSessionLogicMuteFlag(AudioSession.QuicklyShowOff, isAllowed);
    }

    IEnumerator ShowWorkflow()
    {
        ShowRest(false);
        CoroutineUtility.StartCoroutine(RequestData());
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(Page));

        bool isMade = false;
        _etPlayer = new();
        // The callback may deliver null, so isMade records that it has come and the avatar itself
        // is checked further down.
        _etPlayer.CreatePlayer(Game.ShowOffWorld, DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), made => (isMade, _avatar) = (true, made), false, false);
        while (!isMade)
            yield return null;
        if (IsOver)
            yield break;
        if (_avatar?.SceneObject == null)
        {
            Fail("CreatePlayer failed");
            yield break;
        }
        var stage = editor.QuicklyShowoffAvatarParentGo;
        // Kept hidden while the avatar is put in place and the first voice loads; it's switched on
        // again when the voice begins.
        stage.SetActive(false);
        var place = _avatar.Transform;
        place.SetParent(stage.Transform, keepWorld: false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

        while (_requestEndTime == 0)
        {
            // Measured from the start of the request, not of this wait. If the avatar took 4
            // seconds, 1 is left for the list; if it took 6 and there is still no list, this fails
            // at once.
            if (Time.UnscaledNow - _requestStartTime > MaxRequestTime)
            {
                Fail("RequestData timeout");
                yield break;
            }
            yield return null;
            if (IsOver)
                yield break;
        }
        if (_data is not { Count: > 0 })
        {
            Fail("Data is invalid");
            yield break;
        }

        bool isTalking = false, isReady = false, isFinished = false;
        // Registered before the animation is played, so that the beginning of the voice isn't
        // missed.
        Once(voice: () => isTalking = true);
        CoroutineUtility.StartCoroutine(PreloadShowOffAudio(0, true, success => (isFinished, isReady) = (true, success)));
        // This wait has 5 seconds of its own. A callback with success false ends it too, and is
        // told apart by isReady.
        for (double begun = Time.UnscaledNow; !isFinished;)
        {
            if (Time.UnscaledNow - begun > MaxRequestTime)
            {
                Fail("PreloadShowOffAudio timeout");
                yield break;
            }
            yield return null;
            if (IsOver)
                yield break;
        }
        if (!isReady)
        {
            Fail("PreloadShowOffAudio failed");
            yield break;
        }
        PlayAvatarShowoffAnimation(0);
        while (!isTalking)
        {
            yield return null;
            if (IsOver)
                yield break;
        }
        // Both avatars are switched in the same step, so that they don't stand there together and
        // there is no gap between them.
        stage.SetActive(true);
        editor.RegularShowoffAvatarParentGo.SetActive(false);
        row.Enter(this);
    }

    /// <summary>
    /// Also true before ShowWorkflow has made _etPlayer, so it says something only from then on.
    /// </summary>
    bool IsOver => IsDestroyed || _etPlayer == null;

    /// <summary>
    /// Doesn't stop the caller, which has to end its own coroutine afterwards.
    /// </summary>
    void Fail(string reason)
    {
        YLog.Error(LogTag + reason);
        UIManager.Instance.ShowMessageWithKey(NoNetwork);
        editor.ExistQuicklyShowOff(true);
    }

    /// <summary>The editor's own controls make room for the row of posts.</summary>
    void ShowRest(bool isShown)
    {
        // isShown is about the editor's controls; the panel of ready-made posts gets the opposite.
        panel.SceneObject.SetActive(!isShown);
        panel.btnRoot.SetActive(!isShown);
        panel.uiEventBlocker.SetActive(false);
        foreach (var hidden in new[] { editor.UIGoNeededToHideWhenQuicklyShowOff, editor.ActivityListParentGo })
            if (hidden != null)
                hidden.SetActive(isShown);
    }

    IEnumerator RequestData()
    {
        const string tag = "[TabQuicklyShowOffMgr.RequestData]";
        _requestStartTime = Time.UnscaledNow;
        _requestEndTime = 0;
        // If the phone's place isn't known, the request goes out with the language alone.
        var body = new Dictionary<string, object> { ["language"] = LanguageManager.Instance.RawLanguageFromNa };
        if (Game.ShowOffWorld.GetLocationInfo() is { } here)
            (body["country_code"], body["lon"], body["lat"]) = (here.country_code, here.lon, here.lat);
        var call = HttpRequest.HttpPostRequest(RequestURL, body, AnswerSeconds);
        if (call == null)
            yield break;
        yield return call;
        // Teardown stops the workflow but not this coroutine, so it has to notice the end itself
        // before it fills _data.
        if (IsDestroyed)
            yield break;
        if (!call.IsValid || Json.TextOf(call.Result) is not { Length: > 0 } text)
        {
            YLog.Error(tag + "asyncService.Result is null!!!!!!!!!!!!!");
            yield break;
        }
        try
        {
            _data = Json.Read<Data>(text);
            foreach (var post in _data?.conf_list ?? [])
                if (post.activity_info != null)
                    post.activity_info.nameText = post.TranslateText;
            _requestEndTime = Time.UnscaledNow;
        }
        catch (JsonException e)
        {
            YLog.Error($"{tag}e is {e}");
        }
    }

    IEnumerator Hide()
    {
        panel.btnRoot.SetActive(false);
        // When the whole page closes, the editor's objects may be gone before this runs, hence the
        // checks.
        if (editor.QuicklyShowoffAvatarParentGo.Alive() is { } stage)
            stage.SetActive(false);
        if (editor.RegularShowoffAvatarParentGo.Alive() is { } regular)
            regular.SetActive(true);
        row.Exist();
        // ShowRest uses the panel's objects without checking them, so it's left out once the
        // manager is destroyed.
        if (!IsDestroyed)
            ShowRest(true);
        yield break;
    }

    protected override IEnumerator DoDestroyAsync()
    {
        // Stopped before Hide; otherwise the workflow could still swap the avatars or enter the
        // row after everything has been put back.
        CoroutineUtility.StopCoroutine(workflow);
        AllowSound(false);
        yield return Hide();
    }

    protected override void DoDestroySync()
    {
        CoroutineUtility.StopCoroutine(workflow);
        AllowSound(false);
        row.Alive()?.Exist();
        _data = null;
        // With _etPlayer set to null, IsOver becomes true, and a publishing coroutine that is
        // still waiting ends at its next check.
        _etPlayer?.OnDestroy();
        (_etPlayer, _avatar) = (null, null);
    }
}
