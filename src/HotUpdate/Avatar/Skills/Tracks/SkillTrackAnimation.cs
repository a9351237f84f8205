using System;

namespace Framework;

/// <summary>Plays clips on the avatar's body or head, or on an object of the animation itself.</summary>
public class SkillTrackAnimation : TimelineTrack
{
    /// <summary>No clip that starts by itself jumps in.</summary>
    const float ShortestBlend = .25f;

    public SceneObject animatorObj;
    public bool isDeactiveOnstop;
    public BodyMask avatarMask;
    public int layer;
    public bool isLooping;

    /// <summary>Stays still as long as there is no mask.</summary>
    public bool nullNotPlay;

    /// <summary>-1 until a clip has begun.</summary>
    [Runtime] public float fireTime = -1;

    SkinPlayerAnimationLayer _skinPlayerAnimationLayer;
    AnimationClip playing;
    int resetCount;

    /// <summary>The player of the object that it animates. Setting null looks for it anew.</summary>
    public SkinPlayerAnimationLayer SkinPlayerAnimationLayer
    {
        get
        {
            if (_skinPlayerAnimationLayer != null)
                return _skinPlayerAnimationLayer;
            if (animatorObj == null)
            {
                YLog.Warning("animatorObj is null");
                return null;
            }
            _skinPlayerAnimationLayer = animatorObj.GetOrAdd<SkinPlayerAnimationLayer>();
            _skinPlayerAnimationLayer.Create();
            return _skinPlayerAnimationLayer;
        }
        set => _skinPlayerAnimationLayer = value;
    }

    bool HasPlayer => fireTime != -1 && SkinPlayerAnimationLayer != null;

    /// <summary>Nothing else has taken its layer.</summary>
    bool IsOn => HasPlayer && playing != null && SkinPlayerAnimationLayer.GetSkinAnimationBlendTree(layer)?.curAnimationClip == playing;

    void HideWhenStopped()
    {
        if (isDeactiveOnstop && animatorObj != null)
            animatorObj.SetActive(false);
    }

    public override void Initialize()
    {
        HideWhenStopped();
        base.Initialize();
    }

    public override void Stop()
    {
        HideWhenStopped();
        playing = null;
        base.Stop();
    }

    public override void Pause()
    {
        if (IsOn)
            SkinPlayerAnimationLayer.Pause(layer);
    }

    public override void Resume()
    {
        if (!IsOn)
            return;
        SkinPlayerAnimationLayer.Resume(layer);
        if (Skill is { IsRepeating: true } skill)
            SkinPlayerAnimationLayer.GetSkinAnimationBlendTree(layer).Adjust(true, skill.speed);
    }

    public override void UpdateTrack(float runningTime, float deltaTime, bool stepUpdate, bool reset)
    {
        base.UpdateTrack(runningTime, deltaTime, stepUpdate, reset);
        if (!HasPlayer)
            return;
        var player = SkinPlayerAnimationLayer;
        if (playing != null && resetCount != player.ResetCount)
            PutOnAgain(player, runningTime - fireTime);
        if (stepUpdate)
            player.StepUpdate(deltaTime);
        else
            player.DoUpdate(deltaTime);
    }

    /// <summary>Something else on the same model ended and took all clips off.</summary>
    void PutOnAgain(SkinPlayerAnimationLayer player, float time)
    {
        resetCount = player.ResetCount;
        var skill = Skill;
        // The first call puts it on, the second takes it to where it was.
        for (int i = 0; i < 2; i++)
            player.PlayAnimation(layer, playing, avatarMask, skill.IsRepeating, time, ShortestBlend, false, skill.speed, nullNotPlay);
    }

    public void PlayAnimation(AnimationClip clip, float fireTime, bool forceBeginPlay)
    {
        if (SkinPlayerAnimationLayer is { } player)
        {
            if (avatarMask == null && nullNotPlay)
                return;
            animatorObj.SetActive(true);
            var skill = Skill;
            if (skill.reset)
                player.Clear();
            else if (player.GetSkinAnimationBlendTree(layer)?.curAnimationClip == null)
                player.Hold();
            // An exact start is for those who set the time themselves, and for what goes on where another clip ends.
            float blendTime = skill.offsetTime < 0 ? MathF.Max(skill.blendTime, ShortestBlend) : skill.blendTime;
            player.PlayAnimation(layer, clip, avatarMask, skill.IsRepeating, skill.reset ? 0 : skill.offsetTime, blendTime, forceBeginPlay, skill.speed, nullNotPlay);
            // A clip that was left running still has to know whether this cycle is the last.
            if (player.GetSkinAnimationBlendTree(layer) is { } tree && tree.curAnimationClip == clip)
                tree.Adjust(skill.IsRepeating, skill.speed);
            playing = clip;
            resetCount = player.ResetCount;
        }
        this.fireTime = fireTime;
        if (animatorObj != null)
            animatorObj.SetActive(true);
    }
}

public class SkillEventPlayAnimation : RepeatedEvent
{
    public AnimationClip clip, mirrorClip;
    public bool isMirror, forceBeginPlay;

    public override void SetMirror(bool isMirror)
    {
        if (mirrorClip != null)
            this.isMirror = isMirror;
    }

    public override void Trigger()
    {
        if ((clip != null || mirrorClip != null) && TimelineTrack is SkillTrackAnimation track)
            track.PlayAnimation(isMirror && mirrorClip != null ? mirrorClip : clip, firetime, forceBeginPlay);
    }
}
