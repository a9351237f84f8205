/*
 * Keeps wishes for pictures in a list and works them off one at a time. Update starts one when
 * nothing runs; Prepare then builds the queue of steps for its type, with a time limit, and starts
 * it. Success, failure and timeout meet in OnEndingCallBack, which cleans up, tells the caller and
 * goes straight on to the next wish. The steps share one InnerSnapshotData, which holds the camera
 * and collects the response.
 */
using System;
using System.Collections.Generic;
using KivoroFramework.Task;

/// <summary>
/// Pictures of the scene that is open, one after the other; the latest wish comes first. Each passes a list of steps: a camera of its
/// own, perhaps a card around the picture, the picture, perhaps its upload.
/// </summary>
public class InnerSnapshotMgr : Singleton<InnerSnapshotMgr>
{
    /// <summary>
    /// A type without an arm of its own in StepsOf, such as PostState or ReportNote, gets the
    /// common steps with upload.
    /// </summary>
    public enum SnapshotType
    {
        RoomDecoratedDone, RoomSave, RoomShare, POIKiv, POIUpload, GroupChat, ToyCard, Invalid, ARTakePhoto, PostState, KivMapBanner,
        Report, ReportLeaveAMessageBubble, ReportMutter, ReportVideo, ReportDisplayBoard, ReportNote,
        ExamineLeaveAMessageBubble, ExamineMutter, ExamineVideo, ExamineDisplayBoard, HomePagePhoto, PlimmoShare, FloatingMainPanleIcon,
    }

    /// <summary>Seconds for one picture with its upload, so that those behind it get their turn.</summary>
    const float Patience = 20;

    /// <summary>
    /// Added to and taken from at the end: if A, B and C are added while a picture runs, C comes
    /// next, then B, then A.
    /// </summary>
    readonly List<InnerSnapshotData> _snapshotParams = [];
    /// <summary>
    /// True from the moment a wish is taken until Next finds the list empty, so Update can't start
    /// a second one beside it.
    /// </summary>
    bool _isRunning;

    public void Init() => AppEntry.RegisterUpdate(Update);

    /// <param name="callback">Gets null when there is no picture.</param>
    public void SnapshotWithMainCamera(SnapshotType type, ImageRequest request, Action<ImageResponse> callback) =>
        _snapshotParams.Add(new() { SnapshotType = type, ImageRequest = request, Callback = callback });

    /// <summary>From another place than the main camera's.</summary>
    public void Snapshot(SnapshotType type, SnapshotCameraParam camera, ImageRequest request, Action<ImageResponse> callback) =>
        _snapshotParams.Add(new() { CameraParamType = CameraParamType.Custom, SnapshotType = type, CameraParam = camera, ImageRequest = request, Callback = callback });

    void Update()
    {
        if (!_isRunning)
            Next();
    }

    void Next()
    {
        _isRunning = _snapshotParams.Count > 0;
        if (!_isRunning)
            return;
        var request = _snapshotParams[^1];
        _snapshotParams.RemoveAt(_snapshotParams.Count - 1);
        Prepare(request);
    }

    void Prepare(InnerSnapshotData request)
    {
        var queue = new TaskQueue<SnapShotShareData>();
        queue.ShareData.InnerSnapshotData = request;
        // Comes first because the later steps place, use and destroy the camera it stores in the
        // request.
        queue.Add(new CreateCameraGoTask());
        foreach (var task in StepsOf(request.SnapshotType))
            queue.Add(task);
        // When the time is up the queue is failed from outside, which brings the caller null
        // through the same listener as a failing step.
        int limit = Timers.After(Patience, queue.OnFail, unscaled: true);
        void End(ImageResponse response)
        {
            // Otherwise the timer would later fail a queue that has already ended.
            Timers.Cancel(limit);
            OnEndingCallBack(request, queue, response);
        }
        // Set before Start, so that an end during Start is heard too.
        queue.AddListener((_, _) => End(request.ImageResponse), (_, _) => End(null));
        queue.Start();
    }

    /// <summary>
    /// In each list the camera goes right after the picture, so what was hidden shows again while
    /// an upload is still running. Steps that place the camera or bring a card stand before the
    /// picture.
    /// </summary>
    static BaseTask[] StepsOf(SnapshotType type) => type switch
    {
        SnapshotType.RoomDecoratedDone or SnapshotType.RoomSave =>
            [new RoomSaveSetCameraParamsTask(), new InnerDecoratedSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask(), new SendImageToUserSpaceTask()],
        SnapshotType.RoomShare =>
            [new CreateRoomShare2DCanvasTask(), new RoomShareSetCameraParamsTask(), new ShareInnerSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask()],
        SnapshotType.POIKiv => [new POISpaceKivSetCameraParamsTask(), new InnerDecoratedSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask()],
        SnapshotType.POIUpload => PreparePOISpaceUploadTasks(),
        SnapshotType.ARTakePhoto or SnapshotType.KivMapBanner => [new SetCameraParamsTask(), new InnerSnapshotTask(), new DestoryCameraGoTask()],
        SnapshotType.HomePagePhoto => PrepareHomePagePhotoUploadTasks(),
        SnapshotType.PlimmoShare => [new CreatePlimmoShare2DCanvasTask(), new ShareInnerSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask()],
        SnapshotType.FloatingMainPanleIcon => [new CreatePlazaFloatingIconTask(), new ShareInnerSnapshotTask(), new DestoryCameraGoTask()],
        _ => PrepareCommonTasksWithUpload(),
    };

    /// <summary>
    /// Has no step that places the camera, so the picture is taken from where the main camera
    /// stood.
    /// </summary>
    static BaseTask[] PreparePOISpaceUploadTasks() =>
        [new InnerDecoratedSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask(), new SendImageToUserSpaceTask()];

    static BaseTask[] PrepareHomePagePhotoUploadTasks() =>
        [new SetCameraParamsTask(), new InnerSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask(), new SendImageToHomePageTask()];

    static BaseTask[] PrepareCommonTasksWithUpload() =>
        [new SetCameraParamsTask(), new InnerSnapshotTask(), new DestoryCameraGoTask(), new SendImageToNaByQuarnTask(), new SendImageToUserSpaceTask()];

    void OnEndingCallBack(InnerSnapshotData request, TaskQueue<SnapShotShareData> queue, ImageResponse response)
    {
        // Removed first, so a late end of this queue can't call back a second time.
        queue.RemoveListener();
        // A list that fails on the way leaves its camera, and hidden what was hidden for it.
        DestoryCameraGoTask.PutAway(request);
        try
        {
            // The next wish is not yet taken here: one added by the callback is last in the list
            // and so comes first.
            request.Go(() => request.Callback?.Invoke(response));
        }
        catch (Exception e)
        {
            // An error in the caller's callback is logged and goes no further, or the wishes
            // behind it would be stuck.
            YLog.Error(e, request.SnapshotType.ToString());
        }
        Next();
    }
}
