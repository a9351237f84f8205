/*
 * Plans and plays the singer's moves and the camera cuts of a chorus. Init stores times and seed
 * and reads the lengths of the camera paths. Start draws both sequences from one seeded generator
 * and lets ProcessSequence run every 0.1 seconds. Each run advances the clock, looks up the
 * current move and cut, and passes them on only when their type has changed. At the end the camera
 * returns to its default and the singer to "ready".
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace VoiceRooms;

/// <summary>Moves of the singer in a chorus, by the names of their animations: to one side and back, and the last pose.</summary>
public enum ChorusAnimType { L0, L1, L2, L3, R0, R1, R2, R3, end }

public record ChorusAnimationItem(int animationType, float startTime, float duration)
{
    public float endTime => startTime + duration;
}

public record ChorusCameraItem(int cameraType, float startTime, float duration)
{
    public float endTime => startTime + duration;
}

/// <summary>
/// The dance of a chorus and the cuts between camera paths. Both follow from the turn's seed and the chorus's length, so that everybody in the room sees the same.
/// </summary>
public class ChorusController(KTVCore core)
{
    const float Step = 0.1f;
    const int Paths = 9, PerDistance = 3;

    /// <summary>As long as the singer's clips are.</summary>
    public static readonly float[] ChorusAnimDuration = [3, 3.667f, 3, 2.833f, 3, 3, 2.833f, 3.667f, 2.3f];

    /// <summary>
    /// Path numbers by distance, in the order near, middle, far: path 4 is a middle one.
    /// </summary>
    static readonly int[][] cameraTypes = [[0, 1, 2], [3, 4, 5], [6, 7, 8]];

    readonly float[] ChorusCameraDuration = new float[Paths];
    readonly List<ChorusAnimationItem> currentAnimationSequence = [];
    readonly List<ChorusCameraItem> currentCameraSequence = [];
    /// <summary>
    /// Null until the first Init, and Start does nothing without it.
    /// </summary>
    SeededRandomUtil randomUtil;
    float chorusStartTime, chorusDuration, currentChorusTime;
    /// <summary>
    /// The last move and cut passed on; ProcessSequence compares with them so as not to start one
    /// again at each step.
    /// </summary>
    ChorusAnimationItem curItem;
    ChorusCameraItem curCamera;
    Lifetime handler;

    /// <summary>
    /// While true, BodyAnimatorContral.SetAnimator ignores the pitch, so the notes don't disturb
    /// the dance.
    /// </summary>
    public bool IsPlaying { get; private set; }

    public IReadOnlyList<ChorusAnimationItem> Moves => currentAnimationSequence;
    public IReadOnlyList<ChorusCameraItem> Cuts => currentCameraSequence;

    KTVCamController Cameras => core.MapMgr.CurMap?.CamController;

    public void Init(float startTime, float duration, int seed)
    {
        (chorusStartTime, chorusDuration, randomUtil) = (startTime, duration, new(seed));
        // Without a map each length is 0, and the chorus gets no cuts. The map has to be there
        // before Init for the camera to move.
        for (int i = 0; i < Paths; i++)
            ChorusCameraDuration[i] = Cameras?.GetClipLength(KTVCamController.Path + i) ?? 0;
        currentAnimationSequence.Clear();
        currentCameraSequence.Clear();
    }

    /// <param name="passed">Seconds of it that others have seen already.</param>
    public void Start(float passed = 0)
    {
        if (IsPlaying || randomUtil == null)
            return;
        // Clears what an earlier chorus left and sets the clock back to 0.
        Destroy();
        // Moves before cuts: both draw from the same generator, so another order would give other
        // results for the same seed.
        GenerateChorusAnimationSequence();
        GenerateChorusCameraSequence();
        IsPlaying = true;
        // Skips whole steps only: with 1.25 seconds passed the clock starts at about 1.2.
        while (currentChorusTime + Step <= passed)
            currentChorusTime += Step;
        core.Life.Instead(ref handler).Every(Step, ProcessSequence);
    }

    public void Destroy()
    {
        handler?.End();
        (currentChorusTime, curItem, curCamera) = (0, null, null);
        currentAnimationSequence.Clear();
        currentCameraSequence.Clear();
    }

    /// <summary>The first two of three moves keep their side; whoever changes it turns first, and all end on the right.</summary>
    public void GenerateChorusAnimationSequence()
    {
        currentAnimationSequence.Clear();
        // The last pose takes 2.3 seconds, so in a chorus of 20 the other moves fill the first
        // 17.7.
        float endStart = chorusDuration - ChorusAnimDuration[(int)ChorusAnimType.end], time = 0;
        bool isLeft = false, wasLeft = false;
        int before = -1, kept = 0;
        while (time < endStart)
        {
            // Counts the moves since the side was last drawn. The first two stay right, the third
            // draws a side, the next two keep it, the sixth draws again.
            if (kept < 2)
                kept++;
            else
                (isLeft, kept) = (randomUtil.NextFloat() < 0.5f, 0);
            var turn = isLeft ? ChorusAnimType.L0 : ChorusAnimType.R0;
            // A change of side takes L0 or R0, the turn. Otherwise one of the side's other three
            // is drawn, without the one just played: after R2 that leaves R1 and R3.
            int type = isLeft != wasLeft ? (int)turn : randomUtil.Choose(Enumerable.Range((int)turn + 1, 3).Where(move => move != before).ToList());
            // The last move is cut short where the final pose begins.
            float duration = MathF.Min(ChorusAnimDuration[type], endStart - time);
            currentAnimationSequence.Add(new(type, time, duration));
            YLog.Debug(FormattableString.Invariant($"副歌动画 - 类型: {(ChorusAnimType)type}, 开始: {time:F2}s, 持续: {duration:F2}s, 方向: {(isLeft ? "左" : "右")}"));
            (time, before, wasLeft) = (time + duration, type, isLeft);
        }
        // If the last move is on the left, R0 takes its place, so that the final pose starts from
        // the right.
        if (currentAnimationSequence is [.., { animationType: <= (int)ChorusAnimType.L3 } last])
            currentAnimationSequence[^1] = new((int)ChorusAnimType.R0, last.startTime, ChorusAnimDuration[(int)ChorusAnimType.R0]);
        currentAnimationSequence.Add(new((int)ChorusAnimType.end, endStart, ChorusAnimDuration[(int)ChorusAnimType.end]));
    }

    /// <summary>From near to far and back: never two of one distance after each other.</summary>
    public void GenerateChorusCameraSequence()
    {
        currentCameraSequence.Clear();
        // Without any path the camera stays where it is.
        if (chorusDuration <= 0 || !Array.Exists(ChorusCameraDuration, static length => length > 0))
            return;
        float time = 0;
        int distance = -1;
        while (time < chorusDuration)
        {
            // The first distance is free; afterwards one of the other two is drawn, so a cut
            // always changes the path too.
            distance = distance < 0 ? randomUtil.NextInt(0, PerDistance) : randomUtil.Choose(Enumerable.Range(0, PerDistance).Where(d => d != distance).ToList());
            int camera = randomUtil.Choose(cameraTypes[distance]);
            // The last cut ends with the chorus. A path of length 0 adds an entry that covers no
            // time, and the loop draws again.
            float duration = MathF.Min(ChorusCameraDuration[camera], chorusDuration - time);
            currentCameraSequence.Add(new(camera, time, duration));
            YLog.Debug(FormattableString.Invariant($"副歌镜头 - 类型: {camera}, 距离: {"近中远"[distance]}, 开始: {time:F2}s, 持续: {duration:F2}s"));
            time += duration;
        }
    }

    public void ProcessSequence()
    {
        currentChorusTime += Step;
        if (IsChorusEnd())
        {
            Stop();
            core.CharacterMgr.Character?.PlayAnimation(nameof(KTVCharacter.AnimState.ready));
            return;
        }
        // The sequences count from the start of the chorus, the clock does not, hence the
        // difference.
        float time = currentChorusTime - chorusStartTime;
        // Who comes into the middle of a move begins there.
        if (GetCurrentAnimation(currentChorusTime) is { } move && move.animationType != curItem?.animationType)
        {
            curItem = move;
            // The part is measured by the full clip, not by a shortened duration: 1.5 seconds into
            // a clip of 3 starts at 0.5.
            core.CharacterMgr.Character?.PlayAnimation(((ChorusAnimType)move.animationType).ToString(), (time - Math.Max(move.startTime, 0)) / ChorusAnimDuration[move.animationType]);
        }
        if (GetCurrentCamera(currentChorusTime) is { } cut && cut.cameraType != curCamera?.cameraType)
        {
            curCamera = cut;
            Cameras?.SwitchCameraPath(cut.cameraType, time - cut.startTime);
        }
    }

    /// <summary>
    /// Ends the chorus early. Unlike the normal end it leaves the singer's animation alone.
    /// </summary>
    public void ForceEnd()
    {
        currentChorusTime = 0;
        Stop();
    }

    void Stop()
    {
        Cameras?.SetCameraToDefault();
        handler?.End();
        IsPlaying = false;
    }

    /// <summary>
    /// Null when no move covers the time. Where two overlap, the earlier in the list wins.
    /// </summary>
    public ChorusAnimationItem GetCurrentAnimation(float time) => currentAnimationSequence.Find(item => Holds(item.startTime, item.endTime, time));

    public ChorusCameraItem GetCurrentCamera(float time) => currentCameraSequence.Find(item => Holds(item.startTime, item.endTime, time));

    /// <summary>
    /// The start belongs to the item and the end to the next one, so neighbours never both hold.
    /// </summary>
    bool Holds(float from, float to, float time) => from <= time - chorusStartTime && time - chorusStartTime < to;

    public bool IsChorusEnd() => currentChorusTime >= chorusStartTime + chorusDuration;

    public bool IsInChorusTime(float time) => Holds(0, chorusDuration, time);

    /// <summary>
    /// For a chorus from 60 with a length of 20, 75 gives 0.75. Before it and from 80 on the result
    /// is 0, not 1.
    /// </summary>
    public float GetChorusProgress(float time) => IsInChorusTime(time) ? Math.Clamp((time - chorusStartTime) / chorusDuration, 0, 1) : 0;
}
