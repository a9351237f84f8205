/*
 * Each frame picks a clip and a layer, makes the clip play there and sets its time from the
 * timeline, so jumps in the timeline are followed. A record in the role's AniPlayParams takes
 * precedence over the values here. When the graph stops, the layer used last is faded out.
 */
using System;

namespace KivoroFramework.Timelines;

/// <summary>Plays a clip on a role's own layers, at the timeline's time. Bound to the role's <see cref="ClipLayers"/>.</summary>
[Serializable]
public class AnimancerExpandBehaviour : TimelineAction
{
    const float Fade = .15f, LayerFade = .25f;

    public AnimationClip aniClip, mirrorClip;

    /// <summary>Starts over when the timeline's clip is longer; otherwise the last moment holds.</summary>
    public bool isTransition;
    public AnimancerRoleLayer layer;
    public bool mirror;

    ClipLayers animancer;
    AniPlayParams aniParams;
    int _layerIndex;

    /// <summary>
    /// A record replaces all three values together; nothing is mixed with the fields here.
    /// </summary>
    TimelineRecordData Settings(in TimelineMoment moment) =>
        (aniParams == null ? null : aniParams.GetRecord(moment.Player, moment.Track)) ?? new() { layer = layer, mirror = mirror, crossFade = true };

    public override void OnFrame(in TimelineMoment moment)
    {
        if (animancer == null && moment.Bound is ClipLayers bound)
            (animancer, aniParams) = (bound, bound.Get<AniPlayParams>());
        var settings = Settings(moment);
        var clip = settings.mirror && mirrorClip != null ? mirrorClip : aniClip;
        if (animancer == null || clip == null)
            return;
        _layerIndex = (int)settings.layer;
        var role = animancer[_layerIndex];
        var state = role.Mix.GetState(clip);
        role.Mix.Play(state, settings.crossFade ? Fade : 0);
        // Only one of the two fades takes time: either the clips blend within a full layer, or the
        // clip is there at once and the layer comes in.
        role.FadeTo(1, settings.crossFade ? 0 : LayerFade);
        double time = moment.LocalTime;
        // With a clip of 2 seconds, a local time of 5 gives 1 when it starts over and 2 when it
        // holds. The length is tested because a remainder by zero is not a number.
        state.Time = isTransition && clip.Length > 0 ? time % clip.Length : Math.Min(time, clip.Length);
    }

    public override void OnGraphStop(in TimelineMoment moment)
    {
        if (animancer != null && animancer[_layerIndex].Mix.Current is { } playing)
            playing.FadeTo(0, Settings(moment).crossFade ? Fade : 0, thenRemove: true);
    }
}
