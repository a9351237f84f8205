/*
 * Steps through an animation, photographs the avatar on the way and has the phone app join the
 * pictures into a WebP. OnEnter names a folder; OnPrepare reads the options, places rig and camera
 * and empties the folder; OnTake records, waits for the files and asks for the WebP. Drawing
 * overlaps with posing: RecordSequenceFrames may return while files are still being written, so
 * OnTake awaits them before the folder is read. A timer cancels the shared token when the run
 * takes too long.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Cfg;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

/// <summary>A small moving picture of the signed-in user in an animation. The phone app makes it out of single ones.</summary>
public class SequenceFramesSnapshotTask : SnapshotTaskBase
{
    const int Side = 458, UsualFrameRate = 18, HighestFrameRate = 60;
    const float UsualTimeOut = 30;

    /// <summary>Pictures that are drawn while the next pose is taken. More would keep the screen waiting.</summary>
    const int AtOnce = 5;

    static readonly Vector3 rigPlace = new(20, 0, 20), cameraPlace = new(0, 6.29f, -10.8f), cameraAngles = new(25, 0, 0);

    /// <summary>
    /// Comes from the caller in OutputParam.Value; null when nobody wants to hear of the progress.
    /// </summary>
    Action<float, string> _onProcessChange;
    SkinAPoseSnapshot _skinAPoseSnapshot;
    ET_Avatar _etAvatar;
    OnBoardingData _onBoardingData;
    string _assetId;
    int _targetFPS;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "SnapshotSequenceFrames";

    /// <summary>Parts of the way that the progress goes through.</summary>
    public static class ProgressManager
    {
        /// <summary>
        /// Recording runs from .1 to .5 and Saving from .5 to .8. Recording 9 of 18 gives .1 + .4 *
        /// .5 = .3.
        /// </summary>
        public static float Recording(int current, int total) => Of(.1f, .4f, current, total);
        public static float Saving(int current, int total) => Of(.5f, .3f, current, total);

        /// <summary>
        /// A total below 1 gives the start and avoids a division by zero; the clamp keeps a part
        /// within its own stretch.
        /// </summary>
        static float Of(float start, float length, int current, int total) =>
            total < 1 ? start : start + length * Math.Clamp(current / (float)total, 0, 1);
    }

    public override void OnEnter(JToken inputParam, ServiceBusCaller.Result outputParam)
    {
        base.OnEnter(inputParam, outputParam);
        // ImagePath is a folder here, not a file.
        ImageParams = new((Side, Side), SnapshotUtility.GetFilePath("Screenshot", "SequenceFrames"), 75, true);
    }

    void Report(float progress, string message) => _onProcessChange?.Invoke(progress, message);

    public override async Task OnPrepare()
    {
        // Must be read before OnTake, which puts the result in the same place.
        _onProcessChange = OutputParam.Value as Action<float, string>;
        Report(0, "Preparation...");
        _assetId = (string)InputParam?["assetId"];
        // A missing rate gives 18, 0 gives 1 and 100 gives 60. The lower bound matters, as the
        // rate is a divisor later.
        _targetFPS = Math.Clamp((int?)InputParam?["frameRate"] ?? UsualFrameRate, 1, HighestFrameRate);
        Life.After((float?)InputParam?["timeOut"] ?? UsualTimeOut, CancellationTokenSource.Cancel);
        string node = ShowOffAnimHelper.GetDefaultNodeId(_assetId);
        if (!SkillGraphUtility.AnimDressupSlots.TryGetOnBoardingData(node, out _onBoardingData))
            throw new InvalidOperationException($"no animation {_assetId}");
        (_skinAPoseSnapshot, _etAvatar) = await SnapshotUtility.Invite(DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments(), Life);
        _skinAPoseSnapshot.Transform.Position = rigPlace;
        if (DataManager.IsInFrozenState())
            _etAvatar.ShowFrozenEffect();
        else if (DataManager.IsInGlitchState())
            _etAvatar.ShowGlitchEffect();

        float turn = AssetConfig<AssetConfArtItem>.Get(_assetId)?.State?.RotationY + _onBoardingData.CardDirection ?? 0;
        _etAvatar.Transform.LocalEuler = new(0, turn, 0);
        var offset = _onBoardingData.CardPosition;
        // The card's second offset moves the camera in depth, not in height: an offset of [1, 2]
        // gives (1, 6.29, -8.8).
        CameraParams = new(_skinAPoseSnapshot.camera, cameraPlace + new Vector3(offset[0], 0, offset[1]), cameraAngles,
            _onBoardingData.CardSize);
        // The WebP is made from the whole folder, so frames left by a longer run would end up in
        // it.
        if (Directory.Exists(ImageParams.ImagePath))
            Directory.Delete(ImageParams.ImagePath, true);
        Directory.CreateDirectory(ImageParams.ImagePath);
    }

    public override async Task OnTake()
    {
        var (output, token, folder) = (OutputParam, CancellationTokenSource.Token, ImageParams.ImagePath);
        Report(0, "Preparing...");
        SnapshotUtility.SetObjectEulerAngleByWorldLight(_skinAPoseSnapshot.mainLight, _skinAPoseSnapshot);
        // They cost more than all the rest of so small a picture.
        _skinAPoseSnapshot.mainLight.CastsShadow = false;
        if (await SnapshotUtility.GetSkillTimeline(_etAvatar, _assetId, null, token) is not { } timeline)
        {
            Report(0, "Failed to load animation");
            throw new InvalidOperationException("Failed to load skill timeline");
        }
        Report(.1f, "Recording sequence frames...");
        var frames = await RecordSequenceFrames(timeline);
        Report(.5f, "Saving frames to disk...");
        // Awaited in order, so a frame that failed to be drawn or written throws here, before the
        // WebP is asked for.
        for (int i = 0; i < frames.Count; i++)
        {
            await frames[i];
            Report(ProgressManager.Saving(i + 1, frames.Count), $"Saving: {i + 1}/{frames.Count}");
        }
        token.ThrowIfCancellationRequested();
        Report(.8f, "Generating WebP...");
        string moving = Path.Combine(folder, "SequenceFrames.webp");
        await GenerateWebpBySequenceFrames(folder, moving);
        // The first frame serves as the cover.
        output.Value = new JObject { ["coverPath"] = Existing(FramePath(folder, 0)), ["sequenceFramesPath"] = Existing(moving) };
        Report(1, "Completed!");
    }

    /// <summary>
    /// The host gets null rather than a path where no file is.
    /// </summary>
    static string Existing(string path) => File.Exists(path) ? path : null;

    /// <summary>
    /// Four digits keep the names in order when sorted as text: frame_0009 comes before frame_0010.
    /// </summary>
    static string FramePath(string folder, int frame) => Path.Combine(folder, $"frame_{frame:D4}.png");

    /// <summary>Each is over when its file is written.</summary>
    async Task<List<Task>> RecordSequenceFrames(SkillTimeline timeline)
    {
        var (token, folder, camera) = (CancellationTokenSource.Token, ImageParams.ImagePath, CameraParams.Camera);
        float begin = _onBoardingData.SnapTime[0], end = _onBoardingData.SnapTime[1];
        // An end of 0 or less means the end of the timeline.
        if (end <= 0)
            end = timeline.skill.duration;
        float length = end - begin;
        if (length <= 0)
            throw new InvalidOperationException($"Invalid time range: beginTime={begin}s, endTime={end}s, duration={length}s");
        // One second at 18 a second gives 18 steps and 17 pictures. Rounding to three places comes
        // first, or a float error such as 18.00001 would be raised to 19. The lower bound of 1
        // concerns the progress alone.
        int total = (int)MathF.Ceiling(MathF.Round(length * _targetFPS, 3)), expected = Math.Max(total - 1, 1);
        Report(.1f, $"Start recording sequence frames: beginTime={begin}s, endTime={end}s, duration={length}s, fps={_targetFPS}, totalFrames={total}");
        var frames = new List<Task>();
        // The first step only takes the pose.
        for (int i = 0; i < total; i++)
        {
            // Step i stands at begin + i / fps, never past the end. As step 0 isn't drawn,
            // frame_0000 shows the pose at begin + 1 / fps.
            await SnapshotUtility.WaitStepUpdateSkillTimeline(_etAvatar, _assetId, MathF.Min(end, begin + (float)i / _targetFPS), null,
                true, token);
            if (i == 0)
                continue;
            // With five frames started, the first must be finished before the sixth begins, then
            // the second before the seventh. So no more than five are under way.
            if (frames.Count >= AtOnce)
                await frames[^AtOnce];
            token.ThrowIfCancellationRequested();
            // The count before adding is the file's number, which starts at 0 and leaves no gaps.
            frames.Add(CaptureFrame(camera, FramePath(folder, frames.Count)));
            Report(ProgressManager.Recording(frames.Count, expected), $"Recording: {frames.Count}/{expected}");
        }
        return frames;
    }

    static async Task CaptureFrame(Camera camera, string path)
    {
        var picture = await camera.CaptureInTime(Side, Side);
        // Encoding and writing run on a worker thread. The picture is destroyed after that,
        // because the encoder still reads it.
        await Task.Run(() => File.WriteAllBytes(path, picture.EncodePng()));
        EngineObject.Destroy(picture);
    }

    async Task GenerateWebpBySequenceFrames(string folder, string moving)
    {
        var token = CancellationTokenSource.Token;
        Report(.9f, "Generating WebP...");
        var call = NativeManager.SendNativeService(
            ServiceConstant.ImageService, "generateAndSaveWebpFromDirectory", new { directoryPath = folder, outputPath = moving })
            ?? throw new InvalidOperationException("nobody makes moving pictures");
        // The app's answer is polled until it is done; a failed one throws the app's own message,
        // and OnTake then sets no result.
        await SnapshotUtility.Until(() => call.IsDone, token);
        if (!call.IsValid)
            throw new InvalidOperationException(call.Error.msg);
    }
}
