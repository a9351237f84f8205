/*
 * Records the chosen status as a still and a moving picture and, if asked, uploads both.
 * SnapshotImageSequenceFrames ends in completed or, through its local Fail, in failed, and reports
 * the time taken either way. After each await it looks at IsLeft and stops without a callback or
 * report if the page is no longer running.
 */
using System;
using System.Threading.Tasks;
using DovFramework;
using Newtonsoft.Json.Linq;

/// <summary>Makes the small moving picture of a status and brings it where friends find it.</summary>
public class StatusPostMainCtrl(StatusPostMdu mdu)
{
    const string Bucket = "poi";
    /// <summary>
    /// Shares of the progress: recording fills 0 to 0.8, the cover is done at 0.9 and the moving
    /// picture at 1.
    /// </summary>
    const float LongestCapture = 30, Captured = .8f, CoverThere = .9f;

    /// <summary>
    /// The numbers go out as error_type (Capture is 1, NoPicture 2, Upload 3), so a new order would
    /// change the meaning of the reports.
    /// </summary>
    enum Failure { None, Capture, NoPicture, Upload }

    /// <summary>The one taken last, on this device.</summary>
    public string sequenceFramesPath { get; private set; }

    /// <summary>
    /// The mdu is shared between visits and Init gives it a new controller. The second test
    /// therefore stops work of an earlier visit although the page runs again. A paused page counts
    /// as left too.
    /// </summary>
    bool IsLeft => !mdu.MduRunning || mdu.StatusPostMainCtrl != this;

    /// <param name="progress">0 to 1, and in words.</param>
    /// <param name="completed">The still and the moving picture.</param>
    public async void SnapshotImageSequenceFrames(
        string assetId, bool upload, Action<float, string> progress, Action<string, string> completed, Action failed, int frameRate)
    {
        double start = Time.UnscaledNow;
        // Recording that is half done, 0.5, is passed on as 0.4.
        Action<float, string> taking = progress == null ? null : (part, text) => progress(part * Captured, text);
        var taken = await SnapshotService.Instance.StartSnapshotSequenceFrames(assetId, frameRate, taking, LongestCapture);
        if (IsLeft)
            return;
        if (taken.Error != null || taken.Value is not JObject paths)
        {
            YLog.Error("Snapshot failed: " + (taken.Error?.Message ?? "Unknown error"));
            Fail(Failure.Capture);
            return;
        }
        // The property keeps the path on the device, while moving may be replaced by an uploaded
        // address below.
        string cover = (string)paths["coverPath"], moving = sequenceFramesPath = (string)paths["sequenceFramesPath"];
        if (string.IsNullOrEmpty(moving))
        {
            Fail(Failure.NoPicture);
            return;
        }
        if (upload)
        {
            progress?.Invoke(Captured, "Uploading cover image...");
            cover = await UploadFileToCdn(cover, Bucket, null, ServiceConstant.UploadImageAction);
            if (IsLeft)
                return;
            progress?.Invoke(CoverThere, "Uploading WebP...");
            // Without a cover the second upload is skipped, and the null ends in the Upload
            // failure.
            moving = cover == null ? null : await UploadFileToCdn(moving, Bucket, Guid.NewGuid().ToString(), "uploadWebp");
            if (IsLeft)
                return;
            if (string.IsNullOrEmpty(moving))
            {
                Fail(Failure.Upload);
                return;
            }
        }
        progress?.Invoke(1, "Completed!");
        completed?.Invoke(cover, moving);
        StatusPostBusinessTrackHelper.PageTimePublishingState(true, null, Time.UnscaledNow - start);

        void Fail(Failure failure)
        {
            StatusPostBusinessTrackHelper.PageTimePublishingState(false, (int)failure, Time.UnscaledNow - start);
            failed?.Invoke();
        }
    }

    /// <summary>Null when it fails.</summary>
    public static async Task<string> UploadFileToCdn(string path, string bucketName, string taskId, string actionName)
    {
        var upload = await KivHelper.UploadImageToCDN(bucketName, path, false, taskId, actionName);
        if (!upload.IsValid)
            YLog.Error("UploadPicToCdn failed: " + upload.Error);
        return upload.IsValid ? upload.Result : null;
    }
}
