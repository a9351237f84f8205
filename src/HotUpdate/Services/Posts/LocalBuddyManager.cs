/*
 * Takes a new moving picture of the avatar after a change of clothes and puts it into the user's
 * live status post. OnDressUpCompleted asks the server for that post and calls Refresh, which
 * stores the job, runs Publish and clears the stored job on success. Init picks up a job left in
 * LocalStorage and passes it through GoOnSoon to GoOn. The field _stausPost marks the current job:
 * after their waits, methods compare their own post with it and stop when another has taken its
 * place.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using App.Data.Models;
using DovFramework;
using Newtonsoft.Json.Linq;

/// <summary>
/// Keeps the user's status post, a small moving picture of their avatar, in step with what they wear. What was cut short goes on
/// after the next start.
/// </summary>
public class LocalBuddyManager : Singleton<LocalBuddyManager>
{
    /// <summary>
    /// Stored as JSON between runs, so its field names must match what is already on the device.
    /// Jobs are compared by reference: two objects with the same ids are still different jobs.
    /// </summary>
    class StausPost
    {
        public string stateId, showOffID, userId;
        public List<string> assetIds;
    }

    /// <summary>
    /// The number is sent as error_type, from 1 for Snapshot to 4 for Refused, so a new value in
    /// the middle would shift the meaning of those after it.
    /// </summary>
    enum Failure { None, Snapshot, NoSequence, Upload, Refused }

    const string StateOperateUrl = "api/proxy/content-core-server/state/operate";
    const string Pending = "LastSnapshotTaskJson", Bucket = "poi";
    const int DefaultFrameRate = 18, Live = 1, Update = 2;
    const float TimeoutSeconds = 30, ResumeSeconds = 5;

    StausPost _stausPost;
    double _timeFlag;

    static string LastSnapshotTaskJson { get => LocalStorage.GetString(Pending); set => LocalStorage.SetString(Pending, value); }

    public void Init()
    {
        Messenger.AddListener(MsgType.DressUpCompleted, OnDressUpCompleted);
        if (LastSnapshotTaskJson == "")
            return;
        _stausPost = LocalStorage.GetObject<StausPost>(Pending);
        if (!string.IsNullOrEmpty(_stausPost?.stateId))
            GoOnSoon(_stausPost);
    }

    public void Dispose() => Messenger.RemoveListener(MsgType.DressUpCompleted, OnDressUpCompleted);

    void GoOnSoon(StausPost kept) => Timers.After(ResumeSeconds, () => GoOn(kept));

    /// <summary>The status of then may have ended, or been followed by another one.</summary>
    async void GoOn(StausPost kept)
    {
        // Dressed anew since.
        if (kept != _stausPost)
            return;
        // Over a slow network the user is known later.
        string me = DataManager.GetMyUid();
        // Tries again every ResumeSeconds until the user is known or a newer job has replaced this
        // one.
        if (me == "")
        {
            GoOnSoon(kept);
            return;
        }
        // What another user left behind isn't this one's.
        bool isMine = string.IsNullOrEmpty(kept.userId) || kept.userId == me;
        // A job of another user gets an empty post instead of a request, so its stateId is null
        // and the stored job is cleared below. Null means the request failed; then the stored job
        // stays for the next start.
        var live = isMine ? await GetHasStatusPost() : new();
        if (live == null || kept != _stausPost)
            return;
        _stausPost = live;
        if (string.IsNullOrEmpty(live.stateId))
            LastSnapshotTaskJson = "";
        else
            Refresh();
    }

    async void OnDressUpCompleted()
    {
        // Whatever is still on its way shows an older look.
        _stausPost = null;
        _stausPost = await GetHasStatusPost();
        if (!string.IsNullOrEmpty(_stausPost?.stateId))
            Refresh();
    }

    static async Task<StausPost> GetHasStatusPost()
    {
        var reply = await HttpUtility.CommonHttpPostRequest<JObject>(StateOperateUrl, new() { ["type"] = Live });
        // Null stands for a failed request, while a valid reply without a state gives a post with
        // empty ids. GoOn treats the two differently.
        return reply.IsValid ? new() { stateId = (string)reply.Result?["state_id"], showOffID = (string)reply.Result?["show_off_id"] } : null;
    }

    async void Refresh()
    {
        _timeFlag = Time.UnscaledNow;
        if (DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments() is not { } outfit)
            return;
        // Held in a local because _stausPost can change while Publish waits, and the comparison
        // afterwards needs the job this call began with.
        var post = _stausPost;
        post.userId = DataManager.GetMyUid();
        post.assetIds = outfit.GetAssetIds();
        // Stored before the work begins, so that a run cut short in Publish leaves something for
        // Init to find.
        LastSnapshotTaskJson = Json.WriteBrief(post);
        var failure = await Publish(post, outfit);
        // A newer look has taken over, and what is kept is that one's.
        if (post != _stausPost)
            return;
        // After a failure the stored job is left alone and gets another try at the next start.
        if (failure == Failure.None)
            LastSnapshotTaskJson = "";
        Report(failure);
    }

    async Task<Failure> Publish(StausPost post, Equipments outfit)
    {
        var taken = await SnapshotService.Instance.StartSnapshotSequenceFrames(post.stateId, DefaultFrameRate, null, TimeoutSeconds);
        if (taken.Error != null || taken.Value is not JObject paths)
            return Failure.Snapshot;
        return await UpdateStatusData(post, outfit, paths);
    }

    async Task<Failure> UpdateStatusData(StausPost post, Equipments outfit, JObject paths)
    {
        string sequence = (string)paths["sequenceFramesPath"];
        if (string.IsNullOrEmpty(sequence))
            return Failure.NoSequence;
        string cover = await UploadFileToCdn((string)paths["coverPath"], null, ServiceConstant.UploadImageAction);
        if (string.IsNullOrEmpty(cover))
            return Failure.Upload;
        sequence = await UploadFileToCdn(sequence, Guid.NewGuid().ToString(), "uploadWebp");
        if (string.IsNullOrEmpty(sequence))
            return Failure.Upload;
        // The snapshot and both uploads take time, so this last look keeps an outdated outfit from
        // being posted. Refused isn't reported in this case, as Refresh makes the same comparison
        // and returns first.
        if (post != _stausPost)
            return Failure.Refused;
        return await PostStatusNet(post, outfit, cover, sequence) ? Failure.None : Failure.Refused;
    }

    static async Task<bool> PostStatusNet(StausPost post, Equipments outfit, string cover, string sequence)
    {
        var reply = await HttpUtility.CommonHttpPostRequest<JToken>(StateOperateUrl, new()
        {
            ["type"] = Update,
            ["show_off_image"] = cover,
            ["state_image"] = sequence,
            ["show_off_id"] = post.showOffID,
            ["dress_data"] = outfit,
        });
        return reply.IsValid;
    }

    /// <summary>Null when it fails.</summary>
    static async Task<string> UploadFileToCdn(string path, string taskId, string action)
    {
        var upload = await KivHelper.UploadImageToCDN(Bucket, path, true, taskId, action);
        if (!upload.IsValid)
            YLog.Error("UploadPicToCdn failed: " + upload.Error);
        return upload.IsValid ? upload.Result : null;
    }

    void Report(Failure failure)
    {
        // The duration runs from the start of Refresh and loses its fraction in the cast: 12.7 is
        // sent as 12.
        var builder = new BusinessTrackHelper.Builder()
            .SetPage("dressup_update_actionshow")
            .SetDurationTime((long)(Time.UnscaledNow - _timeFlag))
            .SetParam("is_publish_success", failure == Failure.None ? 1 : 0);
        if (failure != Failure.None)
            builder.SetParam("error_type", (int)failure);
        BusinessTrackHelper.PageTime(builder);
    }
}
