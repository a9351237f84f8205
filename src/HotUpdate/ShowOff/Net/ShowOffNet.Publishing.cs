/*
 * Gathers a finished post into one request and sends it once its pictures are uploaded. The
 * bubble's picture starts uploading when it is chosen, through UploadTheBubbleImage;
 * PublishShowOff fills the world's curShowData and the request body, and ShowOffPublishWorkFlow
 * uploads the snapshot, waits for both pictures and posts. The outcome goes out as
 * ShowOffPublishResult, after ShowOffPublishCompleted if the server returned the post. If the page
 * ends in between, neither message is sent.
 */
using System.Collections;
using System.Collections.Generic;
using App.Data.Models;

// A finished post goes out with its pictures.
public partial class ShowOffNet
{
    public const string CacheMySquareData = "CacheMySquareData";
    const string showoff_publish = "api/proxy/moments/showoff/publish", ImageService = "ImageService", UploadImage = "uploadImage", PostPicture = "poi";
    const float Quiet = 0.4f, Loud = 0.8f;

    /// <summary>Kept until the page closes: however often one attempt is sent, it makes one post.</summary>
    string _uniqKey;

    /// <summary>Told by the square. Null while nobody may know where the phone is.</summary>
    public static string GetPlaceName() =>
        LocationMgr.Instance.LocationDetail == null ? null : DataManager.Instance.GlobalCacheModule.Get<PlaceInfo>(CacheMySquareData)?.PlaceName;

    /// <summary>
    /// A local path without a remote one means that the picture is not uploaded yet, or that the
    /// upload failed.
    /// </summary>
    string _voiceImgRemotePath, _voiceImgLocalPath;
    ServiceBusCaller.AsyncService _imageUpLoadHandle;

    public void UploadTheBubbleImage(string localPath)
    {
        if (string.IsNullOrEmpty(localPath))
        {
            YLog.Error("UploadTheBubbleImage failed, localPath is null");
            return;
        }
        _voiceImgLocalPath = localPath;
        // Cleared at once, or the former picture's address could go out with the new post.
        _voiceImgRemotePath = null;
        var upload = _imageUpLoadHandle = Upload(localPath);
        Ask(upload, call =>
        {
            // Another picture or RemoveBubbleImg has changed the handle by then, and the old
            // upload's address is ignored.
            if (upload == _imageUpLoadHandle && Read<UploadImageResultDataClass>(call)?.url is { Length: > 0 } url)
                _voiceImgRemotePath = url;
        });
    }

    static ServiceBusCaller.AsyncService Upload(string path) =>
        NativeManager.SendNativeService(ImageService, UploadImage, new UploadImageClass { path = path, type = PostPicture });

    public void RemoveBubbleImg()
    {
        _voiceImgLocalPath = _voiceImgRemotePath = null;
        // Without the handle publishing does not wait for the removed picture, and its late answer
        // is dropped.
        _imageUpLoadHandle = null;
    }

    public void PublishShowOff(
        ShowOffInfos info, Equipments outfit, string snapshotPath, SelectOSMLocationInfo selected, CurrentOSMLocationInfo current)
    {
        var world = Game.ShowOffWorld;
        var show = world.curShowData;
        Fill(show, info);
        FillPlace(show, selected, current);
        var here = world.GetLocationInfo();
        // For a chosen activity the coordinates are those of the phone's current place, though
        // FillPlace still writes the activity's names.
        var place = selected is null or { is_activity: true } ? current : selected;
        // Longitude and latitude are replaced together or not at all; half a pair would point to a
        // wrong place.
        if (here != null && !string.IsNullOrEmpty(place?.lon) && !string.IsNullOrEmpty(place.lat))
            (here.lon, here.lat) = (place.lon, place.lat);
        _uniqKey = ShowOffHelper.GetUniqKey(_uniqKey);
        // The body holds show itself and not a copy, so what the workflow writes into it later is
        // sent as well. show_type is 1 with a recording and 0 without.
        var body = new Dictionary<string, object>
        {
            ["show_type"] = string.IsNullOrEmpty(info.audio) ? 0 : 1,
            ["show_data"] = show,
            ["uniq_key"] = _uniqKey,
            ["action_data"] = ActionOf(info),
            ["activity_id"] = info.activity_id,
            ["privacy_status"] = info.privacy_status,
            ["show_off_image"] = info.show_off_image,
            ["dress_data"] = outfit,
            ["ext_data"] = new Dictionary<string, object> { ["location_info"] = here },
            ["show_scene"] = 0,
            ["show_off_scene"] = world.openParam?.flag ?? 0,
        };
        CoroutineUtility.StartCoroutine(ShowOffPublishWorkFlow(body, snapshotPath, show));
    }

    static void Fill(ShowData show, ShowOffInfos info)
    {
        show.timbre_id = info.audioId.ToString();
        show.voice_uri = info.audio_cdn_default;
        show.voice_uri_new = info.audio_cdn_change;
        // The words as first typed or spoken; changes made in the bubble are in final_text.
        show.voice_to_text = show.origin_voice_text = info.showoffTxt;
        show.final_text = info.showoffTxt_cur;
        show.text_language = info.text_language;
        show.voice_icon = info.voice_icon;
        show.voice_emotion_color = info.voice_emotion_color;
        show.activity_info = info.activity_info;
        show.is_show_location = info.is_show_location;
        show.action_text = info.action_text;
        // Written only for a clip of known length, in milliseconds: 2.5 seconds become 2500.
        if (ShowOffAudioManager.Instance.GetAudioClip(info.audio_cdn_change).Item2 is var seconds and > 0)
            show.voice_duration = (int)(seconds * 1000);
        // Typed posts have no measured volume and count as normal.
        show.voice_volume = info.showOffType != 1 ? "normal" : VolumeOf(info.average_volume_intensity);
    }

    /// <summary>
    /// Both bounds belong to the outer names: 0.4 is low, 0.5 normal, 0.8 loud.
    /// </summary>
    public static string VolumeOf(float average) => average <= Quiet ? "low" : average >= Loud ? "loud" : "normal";

    static void FillPlace(ShowData show, SelectOSMLocationInfo selected, CurrentOSMLocationInfo current)
    {
        // The user's choice goes before the phone's current place. With neither, the fields taken
        // from it are null.
        var place = selected ?? current;
        show.custom_location_name = selected == null ? "" : selected.user_input_name;
        show.custom_location_osm_id = place?.osm_id;
        show.custom_location_alias_id = place?.alias_id;
        show.custom_location_osm_name = place?.osm_name;
        show.custom_location_alias_name = place?.alias_name;
        show.osm_show_type = place?.osm_show_type;
        show.place_name = GetPlaceName();
    }

    static AIMatchResult_Action ActionOf(ShowOffInfos info)
    {
        const string asset = CM_AvatarSequenceSkillPlayController.NotZeroAssertId, node = CM_AvatarSequenceSkillPlayController.NotZeroNodeId;
        // Either may be missing. The constants above then stand in, so the request names an asset
        // and a node in any case.
        var (before, first) = (info.preceding_action, info.action_list is { Count: > 0 } list ? list[0] : null);
        return new()
        {
            recording_index = info.recording_index,
            recording_min_intensity = info.recording_min_intensity,
            recording_max_intensity = info.recording_max_intensity,
            PreAction = before,
            ResActionList = info.action_list,
            new_version = true,
            preceding_id = before?.AssetId ?? asset,
            preceding_node_id = before == null ? node : before.NodeId,
            resident_id = first?.AssetId ?? asset,
            resident_node_id = first == null ? node : first.NodeId,
        };
    }

    IEnumerator ShowOffPublishWorkFlow(Dictionary<string, object> body, string snapshotPath, ShowData show)
    {
        // Of a page that was left nothing reaches the next one.
        var page = life;
        // Started before the waiting, so that both pictures upload side by side.
        var snapshot = string.IsNullOrEmpty(snapshotPath) ? null : Upload(snapshotPath);
        // A second chance for a bubble picture whose upload has ended without an address. One
        // still running is left alone.
        if (!string.IsNullOrEmpty(_voiceImgLocalPath) && string.IsNullOrEmpty(_voiceImgRemotePath) && _imageUpLoadHandle is null or { IsDone: true })
            UploadTheBubbleImage(_voiceImgLocalPath);
        while (snapshot is { IsDone: false } || _imageUpLoadHandle is { IsDone: false })
            yield return null;
        // The user has left while the pictures were uploading; nothing is posted.
        if (page.HasEnded)
            yield break;
        // The chosen picture belongs to the post, so without it the publishing fails. A missing
        // snapshot is tolerated and sent as null below.
        if (_voiceImgLocalPath != null && string.IsNullOrEmpty(_voiceImgRemotePath))
        {
            Messenger.Broadcast<bool, string>(MsgType.ShowOffPublishResult, false, null);
            yield break;
        }
        // Replaces what Fill wrote; null if the bubble has no picture.
        show.voice_icon = _voiceImgRemotePath;
        body["show_off_image"] = snapshot == null ? null : Read<UploadImageResultDataClass>(snapshot)?.url;
        var call = HttpRequest.HttpPostRequest(showoff_publish, body, Timeout);
        if (call != null)
            yield return call;
        // Also reached with a null call, which OnPublished treats as a failure.
        if (!page.HasEnded)
            OnPublished(call);
    }

    static void OnPublished(ServiceBusCaller.AsyncService call)
    {
        if (call is not { IsValid: true })
        {
            // The server's words are passed on for these two limits. Other failures give null, so
            // listeners cannot count on a reason.
            bool hasReason = call?.Error.code is ServiceBusCaller.ErrorCode.ShowOffPublishCountsLimit or ServiceBusCaller.ErrorCode.ShowOffPublishBanLimit;
            Messenger.Broadcast(MsgType.ShowOffPublishResult, false, hasReason ? call.Error.msg : null);
            return;
        }
        // The post is out, but the answer does not contain it: success is reported without text,
        // and ShowOffPublishCompleted is left out.
        if (Read<ShowoffRetOfSingleShowoff>(call) is not { show_off_list: [var made, ..] })
        {
            Messenger.Broadcast<bool, string>(MsgType.ShowOffPublishResult, true, null);
            return;
        }
        // Goes first, so the new post is known before listeners hear of the result.
        Messenger.Broadcast(MsgType.ShowOffPublishCompleted, made);
        Messenger.Broadcast(MsgType.ShowOffPublishResult, true, Json.TextOf(call.Result));
    }
}
