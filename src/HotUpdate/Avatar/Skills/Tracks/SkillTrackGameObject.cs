/*
 * Hides the object when the skill is initialized, lets events show and hide it, and gives it back
 * its first state on Stop. The two events also work on an animation track, where they switch its
 * model instead.
 */
namespace Framework;

/// <summary>Shows and hides an object of the animation.</summary>
public class SkillTrackGameObject : TimelineTrack
{
    public SceneObject trackGameObj;

    [Runtime] public bool defaultActive = true;

    /// <summary>
    /// Read before Initialize hides the object; afterwards the state that Stop restores would be
    /// lost.
    /// </summary>
    void Awake()
    {
        if (trackGameObj != null)
            defaultActive = trackGameObj.ActiveSelf;
    }

    public override void Initialize()
    {
        Show(false);
        base.Initialize();
    }

    public void Show(bool isShown)
    {
        if (trackGameObj != null)
            trackGameObj.SetActive(isShown);
    }

    public override void Stop()
    {
        Show(defaultActive);
        base.Stop();
    }
}

public class SkillEventActiveGameObject : RepeatedEvent
{
    public override void Trigger()
    {
        if (TimelineTrack is SkillTrackAnimation { animatorObj: var model } && model != null)
            model.SetActive(true);
        // On other tracks, or without an object, there is nothing more to show.
        if (TimelineTrack is not SkillTrackGameObject { trackGameObj: var shown } track || shown == null)
            return;
        track.Show(true);
        // Takes the animator's current state back to its beginning, so that each showing starts
        // alike.
        if (shown.GetInChildren<Animator>() is { } animator && animator.GetState().Name is { } state)
            animator.Play(state, 0, 0);
    }
}

public class SkillEventUnActiveGameObject : RepeatedEvent
{
    public override void Trigger()
    {
        if (TimelineTrack is SkillTrackAnimation { animatorObj: var model } && model != null)
            model.SetActive(false);
        (TimelineTrack as SkillTrackGameObject)?.Show(false);
    }
}
