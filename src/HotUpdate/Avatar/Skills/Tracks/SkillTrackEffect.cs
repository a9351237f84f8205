using System.Collections.Generic;

namespace Framework;

public class SkillTrackEffect : TimelineTrack
{
    public SceneObject effectObj;

    [Runtime] public float fireTime = -1;

    List<IEffect> _particleSystems;

    void Restart(bool isShown)
    {
        if (effectObj == null)
            return;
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

    public override void Stop()
    {
        StopEffect();
        base.Stop();
    }
}

public class SkillEventPlayEffect : RepeatedEvent
{
    public override void Trigger() => (TimelineTrack as SkillTrackEffect)?.PlayEffect(firetime);
}

public class SkillEventStopEffect : RepeatedEvent
{
    public override void Trigger() => (TimelineTrack as SkillTrackEffect)?.StopEffect();
}
