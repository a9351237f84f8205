/*
 * Sends the post in front to the server. Publish picks it and starts PublishWorkflow, which takes
 * a snapshot, uploads it, builds the request with Body and hands that to RequestPublish. From
 * there the way leads to Published, to the server's own message, or to a dialog that can send the
 * same body again. _isPublishing is set from the tap until PublishStop, so it stays set while the
 * dialog is open. The coroutines ask IsOver after their waits, because the manager may have been
 * destroyed meanwhile.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;
using KivoroFramework;
using Newtonsoft.Json;

// The post in front goes out.
public partial class TabQuicklyShowOffMgr
{
    const string PublishTag = "[TabQuicklyShowOffMgr.Publish]", RequestTag = "[TabQuicklyShowOffMgr.RequestPublish]";
    const ServiceBusCaller.ErrorCode TooMany = ServiceBusCaller.ErrorCode.ShowOffPublishCountsLimit, Banned = ServiceBusCaller.ErrorCode.ShowOffPublishBanLimit;

    bool _isPublishing;

    public bool IsPublishing => _isPublishing;

    /// <summary>The same for every try with one post, so that a lost answer doesn't make a second one.</summary>
    (Conf Post, string Key) attempt;

    public void Publish()
    {
        int index = row.FocusIndex;
        if (!IsTemplate(index))
        {
            YLog.Error($"{PublishTag}index out of range: {index}");
            return;
        }
        if (_isPublishing)
        {
            YLog.Error(PublishTag + "isPublishing");
            return;
        }
        // Set before the coroutine starts, so that a second tap is turned away during the snapshot
        // and the upload too.
        _isPublishing = true;
        // Picked once and handed on: a later change of focus in the row doesn't alter what goes
        // out.
        var post = _data.conf_list[index];
        CoroutineUtility.StartCoroutine(PublishWorkflow(post));
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageEditShowOff").SetCard("show_off_card").SetActionID("ensure")
            .SetActivityId(post.activity_info?.activityId ?? "").SetActivityType(post.activity_info?.activityType ?? 0)
            .SetParam("is_fast_show_off", 1).SetParam("question_key", post.content_language_key));
    }

    IEnumerator PublishWorkflow(Conf post)
    {
        panel.SetPublish(true);
        string picture = null;
        bool isTaken = false;
        // The callback may bring an empty path, so isTaken tells "answered without a picture" from
        // "not answered yet".
        ShowOffMainPanelSnapshotV2.QuickSnapshot(_avatar, Game.ShowOffWorld.Config.camera, path => (picture, isTaken) = (path, true));
        // Waits at most MaxRequestTime, 5 seconds of unscaled time. After that picture is still
        // null and the post goes out without one.
        for (double begun = Time.UnscaledNow; !isTaken && Time.UnscaledNow - begun < MaxRequestTime;)
            yield return null;
        if (IsOver)
            yield break;
        // Built before the upload, since the picture's address is put into it afterwards. Without
        // a path or an upload service, show_off_image keeps the null that Body gave it.
        var body = Body(post);
        if (!string.IsNullOrEmpty(picture) && NativeManager.SendNativeService("ImageService", "uploadImage", new UploadImageClass { path = picture, type = "poi" }) is { } upload)
        {
            yield return upload;
            if (IsOver)
                yield break;
            // A failed upload, an unreadable result or an empty address each end in null; the
            // picture is optional and doesn't hold the post back.
            body["show_off_image"] = upload.IsValid ? Json.Read<UploadImageResultDataClass>(Json.TextOf(upload.Result))?.url is { Length: > 0 } url ? url : null : null;
        }
        CoroutineUtility.StartCoroutine(RequestPublish(body));
    }

    Dictionary<string, object> Body(Conf post)
    {
        var world = Game.ShowOffWorld;
        var here = world.GetLocationInfo();
        var chosen = editor.SelectLocationInfo;
        // The place chosen in the editor replaces the coordinates alone, and only when it has
        // both; the country code and the place names remain those of the phone. GetLocationInfo
        // builds a new object on each call, so the change stays within this request.
        if (here != null && chosen != null && !string.IsNullOrEmpty(chosen.lon) && !string.IsNullOrEmpty(chosen.lat))
            (here.lon, here.lat) = (chosen.lon, chosen.lat);
        // Another tap on the same post hands its earlier key back in; a different post starts
        // without one. Posts are compared by reference, so equal content from a newly read list
        // counts as a different post.
        attempt = (post, ShowOffHelper.GetUniqKey(attempt.Post == post ? attempt.Key : ""));
        return new()
        {
            ["show_type"] = 1,
            ["show_data"] = Show(post, chosen),
            ["uniq_key"] = attempt.Key,
            ["action_data"] = Action(post),
            ["activity_id"] = post.activity_info?.activityId,
            ["privacy_status"] = 0,
            ["show_off_image"] = null,
            ["dress_data"] = DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(),
            ["ext_data"] = new Dictionary<string, object> { ["location_info"] = here },
            ["show_scene"] = 0,
            ["show_off_type"] = 1,
            ["show_off_scene"] = world.openParam?.flag ?? 0,
        };
    }

    ShowData Show(Conf post, SelectOSMLocationInfo chosen)
    {
        // final_text is looked up by content_language_key, but origin_voice_text and the keywords
        // by the post's text, so the two may differ. The duration is multiplied by 1000 and cut to
        // a whole number: 2.3456 becomes 2345.
        var show = new ShowData
        {
            timbre_id = post.timbre_id,
            voice_uri_new = post.voice_uri_new,
            voice_duration = (int)(ShowOffAudioManager.Instance.GetAudioClip(post.voice_uri_new).Item2 * 1000),
            origin_voice_text = post.TranslateText,
            final_text = LanguageManager.Instance.GetStringForKey(post.content_language_key),
            text_language = LanguageManager.Instance.RawLanguageFromNa,
            voice_volume = "normal",
            voice_text_keywords = [post.TranslateText],
            voice_text_keywords_one = post.TranslateText,
            is_show_location = editor.IsShowLocation,
            place_name = ShowOffNet.GetPlaceName(),
            activity_info = post.activity_info,
        };
        // A place chosen in the editor comes first. Otherwise the last place known from the server
        // is used, with an empty custom name; with neither, the four fields keep their defaults.
        if (chosen != null)
            (show.custom_location_name, show.osm_show_type, show.custom_location_osm_id, show.custom_location_osm_name) =
                (chosen.user_input_name, chosen.osm_show_type, chosen.osm_id, chosen.osm_name);
        else if (LocationMgr.Instance.CurServerLocationInfo is { } known)
            (show.custom_location_name, show.osm_show_type, show.custom_location_osm_id, show.custom_location_osm_name) =
                ("", known.osm_show_type, known.osm_id, known.osm_name);
        return show;
    }

    static AIMatchResult_Action Action(Conf post)
    {
        AnimIdsInfo Ids(AnimInfo a, SequenceSkillType type) => new(a.asset_id, a.node_id, type);
        // A post without resident actions is treated like one with an empty list, so the code
        // below needs no null check.
        var (before, then) = (post.preceding_action, post.resident_actions ?? []);
        var action = new AIMatchResult_Action
        {
            recording_index = RecordingIndex,
            new_version = true,
            recording_min_intensity = 0,
            recording_max_intensity = 1,
            ResActionList = [.. then.Select(a => Ids(a, SequenceSkillType.Resident))],
        };
        if (before != null)
            (action.preceding_id, action.preceding_node_id, action.PreAction) = (before.asset_id, before.node_id, Ids(before, SequenceSkillType.Preceding));
        // The single fields take the first resident action, while ResActionList has them all: for
        // A and B, resident_id is A's and the list holds A and B. An empty list leaves the single
        // fields unset.
        if (then is [var first, ..])
            (action.resident_id, action.resident_node_id) = (first.asset_id, first.node_id);
        return action;
    }

    IEnumerator RequestPublish(Dictionary<string, object> body)
    {
        var call = HttpRequest.HttpPostRequest(PublishURL, body, AnswerSeconds);
        if (call != null)
            yield return call;
        if (IsOver)
            yield break;
        // A limit or a ban ends the attempt, but only if it comes with a message to show. Any
        // other failure, including a call that couldn't be made at all, leads to the dialog, whose
        // retry reuses body with its key and picture and takes no new snapshot.
        if (call is { IsValid: true })
            Published(Json.TextOf(call.Result));
        else if (call is { Error: { code: TooMany or Banned, msg: { Length: > 0 } reason } })
        {
            PublishStop();
            UIManager.Instance.ShowMessageWithKey(reason);
        }
        else
            UIManager.Instance.ShowUI(
                UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "map_showoff_popup_title_nointernet", "map_showoff_popup_content_nointernet",
                (Action)(() => IfThere(() => CoroutineUtility.StartCoroutine(RequestPublish(body)))), (Action)(() => IfThere(PublishStop)),
                "global_content_general_tryagain", "global_popupbutton_general_center_cancel");
    }

    /// <summary>
    /// Guards the dialog's buttons, which can still be pressed after the manager has been
    /// destroyed.
    /// </summary>
    void IfThere(Action then)
    {
        if (!IsOver)
            then();
    }

    /// <summary>Also without a readable answer the post is out: staying would invite a second one.</summary>
    void Published(string text)
    {
        // Stays null if the text can't be read, and then the page is left without going to the
        // square. If it was read but has no list, the broadcast is skipped and the square is still
        // the goal.
        ShowoffRetOfSingleShowoff answer = null;
        try
        {
            answer = Json.Read<ShowoffRetOfSingleShowoff>(text);
            var post = answer.show_off_list[0];
            post.IsQuicklyShowOff = true;
            Messenger.Broadcast(MsgType.ShowOffPublishCompleted, post);
        }
        catch (Exception e) when (e is JsonException or NullReferenceException or ArgumentOutOfRangeException)
        {
            YLog.Error($"{RequestTag}e: {e}");
        }
        PublishStop();
        editor.ExistQuicklyShowOff(false);
        NativeManager.SendNativeEvent("EventShowOffCompleted");
        Game.ShowOffWorld.NoticeNALeaveShowoff(answer != null, answer);
    }

    void PublishStop()
    {
        _isPublishing = false;
        // The panel may already be gone when this runs; the flag above is cleared in either case.
        panel.Alive()?.SetPublish(false);
    }
}
