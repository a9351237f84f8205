using System;
using System.Collections.Generic;

namespace Framework;

public enum SkillState { Inactive, Playing, PreviewPlaying, Scrubbing, Paused }

/// <summary>Whoever plays a skill.</summary>
public interface IEntity;

/// <summary>
/// An authored animation: a clock and, below it, units with tracks whose events it fires. It runs after the worlds, so that
/// what they start shows at once.
/// </summary>
[UpdateOrder(50)]
public partial class Skill : Behaviour
{
    /// <summary>Seconds of one cycle.</summary>
    public float duration = 5;
    public bool isSkippable = true;

    float runningTime;
    int loopCount;
    bool hasBeenInitialized;
    SkillUnit[] skillUnitCache;

    /// <summary>Endlessly.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Another cycle follows this one.</summary>
    public bool IsRepeating => IsLooping || loopCount > 1;

    public SkillState State { get; private set; }

    /// <summary>For every clip that it starts.</summary>
    public float blendTime { get; set; }

    /// <summary>Where its clips begin; below 0 what runs goes on as it is.</summary>
    public float offsetTime { get; set; }
    public float speed { get; set; } = 1;

    /// <summary>Its clips take everything else off the model first.</summary>
    public bool reset { get; private set; }
    public bool isMuted { get; set; }
    public IEntity owner { get; set; }

    /// <summary>Cycles since it was played last.</summary>
    public int playedTimes { get; private set; }
    public bool isPlayComplete { get; private set; }

    /// <summary>It came to its end; not for what was stopped or skipped.</summary>
    public Action OnComplete { get; set; }

    /// <summary>At the end of every cycle, with their number.</summary>
    public Action<int> OnSkillTimeLineComplete { get; set; }

    public float RunningTime
    {
        get => runningTime;
        set => runningTime = Math.Clamp(value, 0, duration);
    }

    public float Duration
    {
        get => duration;
        set => duration = value <= 0 ? .1f : value;
    }

    public SkillUnit[] GetSkillUnits() => skillUnitCache ??= [.. GetAllInChildren<SkillUnit>(true)];

    public List<T> GetSkillUnits<T>() where T : SkillUnit => GetAllInChildren<T>(true);

    /// <param name="_loopCount">Below 1 for ever.</param>
    /// <param name="offsetTime">Below 0 a running skill goes on and only takes the new values.</param>
    public void Play(int _loopCount, bool reset, float blendTime, float offsetTime, float speed)
    {
        isPlayComplete = false;
        SetLoopCount(_loopCount);
        (this.blendTime, this.offsetTime, this.speed) = (blendTime, offsetTime, speed);
        if (offsetTime >= 0)
            Stop(true);
        Play(reset);
    }

    /// <param name="count">Cycles from this one on; below 1 for ever.</param>
    public void SetLoopCount(int count) => (loopCount, IsLooping) = (count, count < 1);

    /// <summary>A paused one goes on where it stands.</summary>
    public void Play(bool reset = false)
    {
        this.reset = reset;
        isPlayComplete = false;
        playedTimes = 0;
        PreparePlay();
        if (State == SkillState.Paused)
            Resume();
        else if (State == SkillState.Inactive)
            State = SkillState.Playing;
        SceneObject.SetActive(true);
    }

    public void PreparePlay()
    {
        if (hasBeenInitialized)
            return;
        hasBeenInitialized = true;
        foreach (var unit in GetSkillUnits())
            unit.Initialize();
    }

    public void UpdateSkill(float deltaTime, bool stepUpdate = false, bool reset = false)
    {
        RunningTime += deltaTime;
        foreach (var unit in GetSkillUnits())
            unit.UpdateTrackGroup(runningTime, deltaTime, stepUpdate, reset);
        if (State == SkillState.Scrubbing || runningTime < duration)
            return;
        if (IsRepeating)
        {
            if (!IsLooping)
                loopCount--;
            Reset(true);
        }
        else
        {
            Stop(false);
        }
        OnSkillTimeLineComplete?.Invoke(++playedTimes);
    }

    /// <summary>Lets events fire again; those that are due do so with the next update.</summary>
    public void Reset(bool resetTime)
    {
        if (resetTime)
            runningTime = 0;
        foreach (var unit in GetSkillUnits())
            unit.Reset();
        _accTime = 0;
    }

    public void Stop(bool IsAbort)
    {
        State = SkillState.Inactive;
        runningTime = 0;
        foreach (var unit in GetSkillUnits())
            if (unit != null)
                unit.Stop();
        _accTime = 0;
        SceneObject.SetActive(false);
        if (IsAbort)
            return;
        OnComplete?.Invoke();
        isPlayComplete = true;
    }

    public void Pause()
    {
        foreach (var unit in GetSkillUnits())
            unit.Pause();
        State = SkillState.Paused;
    }

    public void Resume()
    {
        foreach (var unit in GetSkillUnits())
            unit.Resume();
        State = SkillState.Playing;
    }

    public void Skip()
    {
        if (!isSkippable)
            return;
        SetRunningTime(duration);
        Stop(true);
    }

    public void ChangeSpeed(float speed)
    {
        if (this.speed == speed)
            return;
        Reset(false);
        this.speed = speed;
    }

    public void SetRunningTime(float time)
    {
        foreach (var unit in GetSkillUnits())
            unit.SetRunningTime(time);
        RunningTime = time;
    }

    /// <summary>Left for right, where the animation has both.</summary>
    public void SetMirror(bool isMir)
    {
        foreach (var unit in GetSkillUnits())
            foreach (var track in unit.GetTracks())
                foreach (var item in track.GetTimelineItems())
                    item.SetMirror(isMir);
    }

    void Update()
    {
        if (State != SkillState.Playing)
            return;
        if (!_splitUpdate)
        {
            UpdateSkill(Time.Delta);
            return;
        }
        AddToSplitBucketsIfNot(this);
        _accTime += Time.Delta;
        if (!CanUpdateThisFrame(this))
            return;
        float gathered = _accTime;
        _accTime = 0;
        UpdateSkill(gathered);
    }

    void OnDisable() => RemoveFormSplitBuckets(this);

    void OnDestroy()
    {
        OnComplete = null;
        OnSkillTimeLineComplete = null;
    }
}
