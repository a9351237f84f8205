/*
 * Shows an effect from the start when its event fires and hides it on a stop event or when the
 * track stops. Both ways go through Restart, which first leaves the particles still in flight
 * behind as an object of their own. With stepUpdate the particles are set to the time since the
 * start, so that a moment always looks the same.
 */
using System.Collections.Generic;

namespace Framework;

public class SkillTrackEffect : TimelineTrack
{
    public SceneObject effectObj;

    /// <summary>
    /// Start on the skill's clock; -1 while the effect is stopped.
    /// </summary>
    [Runtime] public float fireTime = -1;

    List<IEffect> _particleSystems;
    SceneObject leaving;

    void Restart(bool isShown)
    {
        if (effectObj == null)
            return;
        // Has to come before the effects are restarted and hidden: Leave copies only what is
        // active and still flying.
        if (LastParticles.Leave(effectObj) is var rest && rest != null)
            leaving = rest;
        foreach (var effect in _particleSystems ??= effectObj.GetAllInChildren<IEffect>(true))
            effect.Restart();
        effectObj.SetActive(isShown);
    }

    public override void Initialize()
    {
        StopEffect();
        base.Initialize();
    }

    public void PlayEffect(float fireTime)
    {
        Restart(true);
        this.fireTime = fireTime;
    }

    public void StopEffect()
    {
        fireTime = -1;
        Restart(false);
    }

    public override void UpdateTrack(float runningTime, float deltaTime, bool stepUpdate, bool reset)
    {
        base.UpdateTrack(runningTime, deltaTime, stepUpdate, reset);
        if (!stepUpdate || fireTime < 0)
            return;
        // For pictures of an exact moment.
        DestroyNow(leaving);
        // An effect fired at 1.0 is simulated to 0.5 when the clock shows 1.5.
        foreach (var effect in _particleSystems)
            if (effect is ParticleSystem particles)
                particles.Simulate(runningTime - fireTime, true);
    }

    public override void Stop()
    {
        StopEffect();
        base.Stop();
    }
}

public class SkillEventPlayEffect : RepeatedEvent
{
    /// <summary>Goes on through all cycles instead of beginning anew in each.</summary>
    public bool isSteady;

    public override void Reset()
    {
        // A steady effect stays marked as triggered, so later cycles leave it running until the
        // track stops.
        if (!isSteady)
            base.Reset();
    }

    public override void Trigger() => (TimelineTrack as SkillTrackEffect)?.PlayEffect(firetime);
}

public class SkillEventStopEffect : RepeatedEvent
{
    public override void Trigger() => (TimelineTrack as SkillTrackEffect)?.StopEffect();
}
