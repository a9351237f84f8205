/*
 * Init collects the timeline players below a root and hooks those that carry a usable end time
 * sign. When a hooked one starts, Begin marks BlindBoxState as playing and starts a routine on the
 * host; after the sign's time it clears the mark, freezes the timeline at its end and, for an
 * opening, pushes the rewards node. PlayTimeline and SetTimelineTime choose by name among the
 * collected players, so Init has to come first.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;

/// <summary>How long a timeline counts as playing, from its start.</summary>
public class BlindBoxTimelineEndTimeSign : Behaviour
{
    /// <summary>
    /// In seconds. A negative value, as by default, counts as not set, and the manager then does
    /// nothing at the timeline's start or end.
    /// </summary>
    public float time = -1;
}

/// <summary>Plays a scene's timelines by name, one at a time, and goes on to the result when a box has been opened.</summary>
public class BlindBoxTimelineManager(Behaviour host, BlindBoxMdu mdu)
{
    const string OpenBox = "Timeline_OpenBox", Ani = "Ani", Assemble = "assemble";

    readonly List<TimelinePlayer> directorList = [];
    SceneObject timelineRoot;

    public void Init(SceneObject root)
    {
        timelineRoot = root;
        if (timelineRoot == null)
            return;
        directorList.AddRange(root.GetAllInChildren<TimelinePlayer>(true));
        TimelineInit(directorList);
    }

    public void TimelineInit(List<TimelinePlayer> directors)
    {
        foreach (var director in directors)
        {
            var sign = director.Get<BlindBoxTimelineEndTimeSign>();
            if (sign == null)
                YLog.Debug($"Director<{director.Name}> not have End Time Sign");
            else if (sign.time < 0)
                YLog.Debug("Timeline End Time less 0");
            else
                director.Started += _ => Begin(director, sign.time);
        }
    }

    void Begin(TimelinePlayer director, float time)
    {
        if (host == null)
            return;
        // Stops the end routine of the timeline before, which would otherwise clear the mark while
        // this one plays. The host's other routines go with it, those of DelayInvoke included.
        host.StopAllRoutines();
        SetPlaying(true);
        host.StartRoutine(EndAfter(director, time));
    }

    static void SetPlaying(bool isPlaying)
    {
        BlindBoxState.IsTimelinePlaying = isPlaying;
        YLog.Debug($"BlindBoxState.IsTimelinePlaying: {isPlaying}");
    }

    IEnumerator EndAfter(TimelinePlayer director, float time)
    {
        yield return new WaitSeconds(time);
        YLog.Debug("TimelineEnd");
        SetPlaying(false);
        Settle(director);
        // A part of the name is enough, as in SetUpTenBoxTimeline, so several opening timelines
        // can lead to the result.
        if (!director.Name.Contains(OpenBox))
            yield break;
        // The reference component on the host tells which scene this is, and with it the
        // openBoxType: 1 here, 2 for the ten boxes.
        if (host.Get<BlindBoxInteractorOneReference>() != null)
            ShowResult(1);
        if (host.Get<BlindBoxInteractorTenReference>() != null)
            ShowResult(2);
    }

    /// <summary>All stays as it is at the end, and others may move it on.</summary>
    static void Settle(TimelinePlayer director)
    {
        director.Time = director.Duration;
        director.Evaluate();
        director.Pause();
    }

    void ShowResult(int openBoxType) =>
        mdu.BusinessNodeManager.Push(BlindBoxBusinessNodeType.BlindBoxRewardsNode, new BusinessNodeIntent().PutExtra("openBoxType", openBoxType));

    /// <summary>The last one of that name; all others are switched off.</summary>
    TimelinePlayer Find(string name)
    {
        TimelinePlayer found = null;
        foreach (var director in directorList)
        {
            // The one that is found is switched off too: PlayTimeline switches it on again,
            // SetTimelineTime leaves it off. An unknown name still leaves the whole list off.
            director.SceneObject.SetActive(false);
            if (director.Name == name)
                found = director;
        }
        if (found == null)
            YLog.Debug($"No Name {name} In Timeline List");
        return found;
    }

    public void PlayTimeline(string name, SceneObject target = null)
    {
        if (Find(name) is not { IsDestroyed: false } director)
            return;
        // Without a target nothing is bound and Play isn't called here; switching the object on is
        // the only step.
        if (target != null)
            PlayFor(director, target);
        director.SceneObject.SetActive(true);
    }

    /// <summary>Shows a moment of it and plays nothing.</summary>
    public void SetTimelineTime(string name, float time)
    {
        if (Find(name) is not { IsDestroyed: false } director)
            return;
        director.Time = time;
        director.Evaluate();
        // What it moved stays there for others to move on.
        director.Stop();
    }

    public void PlayFor(TimelinePlayer director, SceneObject targetModel)
    {
        if (targetModel == null || director.Timeline == null)
            return;
        // One bound track is enough for one model. If the model has no animator, each track logs
        // the error and the timeline plays all the same.
        foreach (var track in director.Timeline.Tracks.OfType<AnimationTrack>())
            if (Bind(director, track, targetModel))
                break;
        director.Time = 0;
        director.Play();
    }

    static bool Bind(TimelinePlayer director, TimelineTrack track, SceneObject model)
    {
        // The animator is looked for on the object named "Ani" below the model, not on the model
        // itself.
        var animator = model.Transform.FindDeep(Ani).Alive()?.Get<Animator>();
        if (animator == null)
        {
            YLog.Error($"模型 {model.Name} 没有 Animator");
            return false;
        }
        director.Bind(track, animator);
        return true;
    }

    public void PlayForMultiple(TimelinePlayer director, SceneObject[] models)
    {
        if (director == null || models is not { Length: > 0 } || director.Timeline == null)
            return;
        foreach (var track in director.Timeline.Tracks.OfType<AnimationTrack>().Where(t => t.Name.Contains(Assemble)))
        {
            // Track numbers begin at 1, places in the array at 0: "assemble_3" takes models[2]. A
            // name without digits gives -2 and ends in the warning, as does a number beyond the
            // array; the other tracks are still bound.
            int index = ExtractTrackIndex(track.Name) - 1;
            if (index < 0 || index >= models.Length)
                YLog.Warning($"轨道 {track.Name} 没有对应模型");
            else
                Bind(director, track, models[index]);
        }
        director.Time = 0;
        director.Play();
    }

    public void SetUpTenBoxTimeline(SceneObject[] models)
    {
        foreach (var director in directorList.Where(d => d.Name.Contains(OpenBox)))
            PlayForMultiple(director, models);
    }

    /// <summary>
    /// Joins all digits of the name before parsing, so "assemble_3" gives 3 but "assemble2_10"
    /// gives 210. No digits, or more than an int can hold, gives -1.
    /// </summary>
    public static int ExtractTrackIndex(string trackName) => int.TryParse(string.Concat(trackName.Where(char.IsAsciiDigit)), out int index) ? index : -1;
}
