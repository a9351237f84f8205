/*
 * Drives an effect's particles and animators by explicit amounts of time. Create finds or builds
 * the list of parts, reads the lifetime from LifeScript and pauses the particles; it has to come
 * first, since nearly all else goes through skinEffectComContainer. Play then puts the effect at a
 * given moment, and DoUpdate moves it on by each frame's time. OnAlloc and OnRecycle switch the
 * object on and off between uses.
 */
using System;
using System.Numerics;

/// <summary>An effect that its user puts to any moment of its life.</summary>
public class SkinEffect : SkinEntity
{
    /// <summary>
    /// Length of one round in seconds: the longest duration among the particle systems. Stays 0 if
    /// there are none.
    /// </summary>
    [Runtime] float _loopTime;

    public bool isLoop { get; set; }

    /// <summary>Its parent may turn; it doesn't.</summary>
    public bool noInheritRotation { get; set; }
    public SkinEffectComContainer skinEffectComContainer { get; private set; }

    /// <summary>0 makes it loop.</summary>
    public new float LifeTime
    {
        get => base.LifeTime;
        set
        {
            base.LifeTime = value;
            // A value of 0 turns looping on, but another value doesn't turn it off, so isLoop set
            // from outside is kept.
            isLoop |= value == 0;
            if (!isLoop || _loopTime != 0)
                return;
            // Measured once, as the check above returns when it is already known. Durations of 2
            // and 3 give 3.
            foreach (var particles in skinEffectComContainer.particleSystemList)
                _loopTime = MathF.Max(_loopTime, particles.Duration);
        }
    }

    public override void Create(int id)
    {
        base.Create(id);
        var life = SceneObject.GetOrAdd<LifeScript>();
        // Only its number is needed here. An effect without the component gets a new one, and with
        // it a lifetime of 1 second.
        life.Enabled = false;
        skinEffectComContainer = Get<SkinEffectComContainer>();
        if (skinEffectComContainer == null)
        {
            skinEffectComContainer = SceneObject.Add<SkinEffectComContainer>();
            skinEffectComContainer.GetCom();
            YLog.Error(Name + "Not added in advance SkinEffectComContainerassembly carry outassemblycache There will be certain performance consumption Please note to add");
        }
        // The container must be set before this, because a lifetime of 0 makes the setter go
        // through its particles.
        LifeTime = life.lifeTime;
        Pause();
    }

    /// <summary>Shows it as it is so many seconds after its start.</summary>
    public virtual void Play(float offTime)
    {
        // Wraps the time for particles only: with a round of 3 seconds, 7.5 becomes 1.5. Animators
        // and the life time get offTime whole.
        float time = isLoop && _loopTime > 0 ? offTime % _loopTime : offTime;
        foreach (var particles in skinEffectComContainer.particleSystemList)
            particles.Simulate(time, true);
        foreach (var animator in skinEffectComContainer.animatorList)
            animator.Advance(offTime);
        SetCurLifeTime(offTime);
    }

    public void Pause()
    {
        foreach (var particles in skinEffectComContainer.particleSystemList)
            particles.Pause();
    }

    public virtual void SetVisible(bool isVisible)
    {
        foreach (var renderer in skinEffectComContainer.renderers)
            renderer.Enabled = isVisible;
    }

    public void SetScale(Vector3 scale) => Transform.LocalScale = scale;

    public override void DoUpdate(float deltaTime)
    {
        foreach (var animator in skinEffectComContainer.animatorList)
            if (animator.IsLive)
                animator.Advance(deltaTime);
        foreach (var particles in skinEffectComContainer.particleSystemList)
            particles.Simulate(deltaTime, false);
    }

    public override void OnAlloc()
    {
        base.OnAlloc();
        SceneObject.SetActive(true);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        SceneObject.SetActive(false);
        // Puts the particles back to their start, so the next user doesn't get them midway.
        foreach (var particles in skinEffectComContainer.particleSystemList)
            particles.Time = 0;
    }

    void LateUpdate()
    {
        // Done after the frame's Update calls, so that a parent's turn in them is cancelled.
        // Without a parent the effect keeps its own rotation.
        if (noInheritRotation && Transform.Parent != null)
            Transform.Rotation = Quaternion.Identity;
    }
}

public class SkinEffectMgr : SkinKindMgr<SkinEffectMgr>
{
    protected override PoolType _poolType => PoolType.CommonPrefab;
    protected override bool PoolsByDefault => false;

    public void Create(int guid, string resName, Vector3 pos, Action<SkinEffect> callback) => Make(guid, resName, pos, callback, E_ResLoadType.Async, true, 0);
}
