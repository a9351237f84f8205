/*
 * Passes every call it gets on to the tracks below it, in the order in which they were found. The
 * tracks are gathered once, at the first call that needs them, and their own overrides decide what
 * happens. The skill is looked up in the other direction, from the parent upwards. The two derived
 * classes add no behaviour; only their type tells them apart.
 */
using System.Numerics;

namespace Framework;

/// <summary>Tracks of a skill that belong together.</summary>
public class SkillUnit : Behaviour
{
    /// <summary>
    /// Null until GetTracks is first called. It is not filled again, so a track added later gets
    /// none of the calls.
    /// </summary>
    TimelineTrack[] trackCache;

    public Skill Skill
    {
        get
        {
            if (Transform.Parent is not { } parent)
            {
                YLog.Error("[SkillUnit]TrackGroup has no parent!");
                return null;
            }
            if (parent.GetInParents<Skill>(true) is { } skill)
                return skill;
            YLog.Error("[SkillUnit] No Cutscene found on parent!");
            return null;
        }
    }

    public virtual TimelineTrack[] GetTracks() => trackCache ??= [.. GetAllInChildren<TimelineTrack>(true)];

    /// <summary>The first of that kind and name.</summary>
    public virtual T GetTracK<T>(string name) where T : TimelineTrack
    {
        // A track with the right name but another type is passed over, and the search goes on.
        foreach (var track in GetTracks())
            if (track is T found && track.Name == name)
                return found;
        return null;
    }

    public virtual void Initialize()
    {
        foreach (var track in GetTracks())
            track.Initialize();
    }

    public virtual void UpdateTrackGroup(float runningTime, float deltaTime, bool stepUpdate, bool reset)
    {
        foreach (var track in GetTracks())
            track.UpdateTrack(runningTime, deltaTime, stepUpdate, reset);
    }

    public virtual void Pause()
    {
        foreach (var track in GetTracks())
            track.Pause();
    }

    public virtual void Stop()
    {
        foreach (var track in GetTracks())
            track.Stop();
    }

    public virtual void Resume()
    {
        foreach (var track in GetTracks())
            track.Resume();
    }

    public virtual void SetRunningTime(float time)
    {
        foreach (var track in GetTracks())
            track.SetTime(time);
    }

    /// <summary>
    /// Unlike its neighbours this is not virtual: a derived unit changes a reset through GetTracks
    /// or the tracks' own Reset.
    /// </summary>
    public void Reset()
    {
        foreach (var track in GetTracks())
            track.Reset();
    }
}

/// <summary>The avatar's own body and face.</summary>
public class SkillUnitAvatar : SkillUnit;

/// <summary>What the animation brings along: effects, sounds, props.</summary>
public class SkillUnitScene : SkillUnit;
