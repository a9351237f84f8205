using System;
using System.Numerics;

namespace Engine;

/// <summary>Tweens of the properties that are animated most. Each ends with its object.</summary>
public static class TweenHelpers
{
    public static Tween TweenAlpha(this CanvasGroup group, float to, float seconds) =>
        Tween.To(() => group.Alpha, v => group.Alpha = v, to, seconds).SetTarget(group);

    public static Tween TweenAlpha(this Graphic graphic, float to, float seconds) =>
        Tween.To(() => graphic.Color.A, v => graphic.Color = graphic.Color.WithAlpha(v), to, seconds).SetTarget(graphic);

    public static Tween TweenColor(this Graphic graphic, Color to, float seconds) =>
        Tween.To(() => graphic.Color, v => graphic.Color = v, to, seconds).SetTarget(graphic);

    public static Tween TweenAnchoredPosition(this RectTransform rect, Vector2 to, float seconds) =>
        Tween.To(() => rect.AnchoredPosition, v => rect.AnchoredPosition = v, to, seconds).SetTarget(rect);

    public static Tween TweenAnchoredX(this RectTransform rect, float to, float seconds) =>
        Tween.To(() => rect.AnchoredPosition.X, v => rect.AnchoredPosition = rect.AnchoredPosition with { X = v }, to, seconds).SetTarget(rect);

    public static Tween TweenAnchoredY(this RectTransform rect, float to, float seconds) =>
        Tween.To(() => rect.AnchoredPosition.Y, v => rect.AnchoredPosition = rect.AnchoredPosition with { Y = v }, to, seconds).SetTarget(rect);

    public static Tween TweenPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.To(() => transform.Position, v => transform.Position = v, to, seconds).SetTarget(transform);

    public static Tween TweenLocalPosition(this Transform transform, Vector3 to, float seconds) =>
        Tween.To(() => transform.LocalPosition, v => transform.LocalPosition = v, to, seconds).SetTarget(transform);

    public static Tween TweenScale(this Transform transform, Vector3 to, float seconds) =>
        Tween.To(() => transform.LocalScale, v => transform.LocalScale = v, to, seconds).SetTarget(transform);

    public static Tween TweenScale(this Transform transform, float to, float seconds) => transform.TweenScale(new Vector3(to), seconds);

    /// <summary>To angles in the parent's space, each the short way; relative ones and those of a full turn or more go all the way.</summary>
    public static Tween TweenLocalEuler(this Transform transform, Vector3 to, float seconds) =>
        Turn(transform, () => transform.LocalEuler, v => transform.LocalEuler = v, to, seconds);

    public static Tween TweenEuler(this Transform transform, Vector3 to, float seconds) =>
        Turn(transform, () => transform.Euler, v => transform.Euler = v, to, seconds);

    static Tween Turn(Transform transform, Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds)
    {
        Tween tween = null;
        return tween = Tween.To(
            () =>
            {
                var now = get();
                return tween.IsRelative ? now : new(Near(now.X, to.X), Near(now.Y, to.Y), Near(now.Z, to.Z));
            },
            set, to, seconds).SetTarget(transform);
    }

    /// <summary>The same angle within half a turn of where it goes.</summary>
    static float Near(float now, float to) => MathF.Abs(to) >= 360 ? now : to - Angles.Delta(now, to);

    /// <summary>Through all the points, from the first to the last, on a smooth path at even speed.</summary>
    public static Tween TweenLocalPath(this Transform transform, ReadOnlySpan<Vector3> points, float seconds)
    {
        var path = new SmoothPath(points);
        return Tween.Between(0f, 1f, seconds, t => transform.LocalPosition = path.At(t)).SetTarget(transform);
    }

    /// <summary>
    /// Swells or shrinks for a moment, swings to and fro, and is exactly as before. Another one takes its place.
    /// </summary>
    /// <param name="swings">The first goes out, the next back beyond the start.</param>
    /// <param name="elasticity">0 to 1: how far beyond.</param>
    public static Tween TweenPunchScale(this Transform transform, Vector3 by, float seconds, int swings = 4, float elasticity = 1) =>
        Wobble.Start(Wobble.Scales, transform, () => transform.LocalScale, v => transform.LocalScale = v, seconds, t =>
        {
            float whole = MathF.Floor(t * swings), size = 1 - whole / swings;
            return by * (MathF.Sin(MathF.PI * (t * swings - whole)) * size * (whole % 2 == 0 ? 1 : -elasticity));
        });

    /// <summary>Trembles around where it stands and is exactly there again in the end. Another one takes its place.</summary>
    /// <param name="strength">How far at most, along each axis of its parent.</param>
    /// <param name="fades">Weaker and weaker; otherwise it stops all at once.</param>
    public static Tween TweenShake(this Transform transform, Vector3 strength, float seconds, int shakesASecond = 10, bool fades = true) =>
        Wobble.Start(Wobble.Places, transform, () => transform.LocalPosition, v => transform.LocalPosition = v, seconds, t =>
        {
            float at = t * seconds * shakesASecond;
            return strength * (fades ? 1 - t : 1) * new Vector3(Wobble.Noise(at, 0), Wobble.Noise(at, 1), Wobble.Noise(at, 2));
        });

    public static int KillTweens(this EngineObject target, bool complete = false) => Tween.KillAll(target, complete);
}
