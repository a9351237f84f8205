using System;
using System.Numerics;

/// <summary>One avatar of a status: it does one thing after the other, without a jump in between.</summary>
public sealed class StatusActor(ET_Avatar avatar)
{
    const float BlendSeconds = .5f, StepSeconds = .6f, HighestHop = .1f, TryAgainAfter = 3;

    SkillTimeline timeline;
    int plays, failures;
    Tween step;

    public ET_Avatar Avatar { get; } = avatar;

    CM_AvatarSkillPlayController Player => Avatar.RequireCom<CM_AvatarSkillPlayController>();

    bool IsGone => Avatar.data.isDestroy || Avatar.SceneObject == null;

    /// <param name="nodeId">Null for the first.</param>
    /// <param name="loopCount">0 for ever, -1 as often as the animation says.</param>
    /// <param name="onComplete">Not called when something else comes before the end.</param>
    /// <param name="begun">Runs when they move, or can't.</param>
    public void Play(string assetId, string nodeId, int loopCount, Action onComplete, Action begun = null)
    {
        int mine = ++plays;
        if (timeline != null)
            timeline.OnComplete = null;
        var player = Player;
        player.AddSkillGroup(assetId, model =>
        {
            if (mine != plays || IsGone)
                return;
            if (model == null)
            {
                begun?.Invoke();
                // Whatever comes next may fail, too: not in every frame.
                if (failures++ == 0)
                    onComplete?.Invoke();
                else
                    Timers.After(TryAgainAfter, () =>
                    {
                        if (mine == plays && !IsGone)
                            onComplete?.Invoke();
                    });
                return;
            }
            failures = 0;
            // Nobody is seen on their way out of the pose in which they were made.
            float blend = timeline == null ? 0 : BlendSeconds;
            timeline?.Stop();
            player.RemoveAllSkillGraphGroup(assetId);
            timeline = player.PlaySkillTimeline(nodeId ?? GameUtility.GetAssetConfArtFirstNodeId(assetId), true, loopCount, blend);
            begun?.Invoke();
            if (timeline == null)
                onComplete?.Invoke();
            else
                timeline.OnComplete = _ => onComplete?.Invoke();
        });
    }

    /// <summary>Tells when the animation is there, or can't be had.</summary>
    public void Load(string assetId, Action loaded) => Player.AddSkillGroup(assetId, _ => loaded());

    /// <summary>Where a seat of an animation for two is, once that is loaded.</summary>
    public Transform SeatOf(string assetId, string seat) => Player.GetSkillGraphGroup(assetId) is { } model && model != null ? model.Transform.FindDeep(seat) : null;

    /// <summary>Hops there, so that no foot slides; at once when nobody has seen it yet.</summary>
    public static void Put(StatusActor actor, Transform root, Vector3 place, Quaternion facing, bool isAtOnce)
    {
        actor.step?.Kill();
        var (from, turned) = (root.LocalPosition with { Y = place.Y }, root.LocalRotation);
        float way = Vector3.Distance(from, place);
        if (isAtOnce || way < .002f && MathF.Abs(Quaternion.Dot(turned, facing)) > .9999f)
        {
            (root.LocalPosition, root.LocalRotation) = (place, facing);
            return;
        }
        float high = MathF.Min(way * .3f, HighestHop);
        actor.step = Tween.Between(0f, 1, StepSeconds, t =>
        {
            root.LocalPosition = Vector3.Lerp(from, place, t) + new Vector3(0, high * MathF.Sin(MathF.PI * t), 0);
            root.LocalRotation = Quaternion.Slerp(turned, facing, t);
        }).SetEase(Ease.InOutSine).SetTarget(root);
    }
}
