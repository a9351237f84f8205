/*
 * Makes two tweens for panels: a shake that dies away and an endless spin. Both are returned
 * running, and whoever starts a spin has to kill it.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

static class BlindBoxMotion
{
    /// <summary>
    /// Directions per second: a shake of 0.5 seconds has 30.
    /// </summary>
    const int Swings = 60;

    /// <summary>To and fro around where it is, less and less.</summary>
    /// <param name="strength">In the canvas' units.</param>
    public static Tween Shake(Transform part, float seconds, float strength)
    {
        var rect = (RectTransform)part;
        var (rest, swing, to) = (rect.AnchoredPosition, -1, Vector2.Zero);
        return Tween.Between(0f, 1f, seconds, way =>
        {
            // Starting swing at -1 makes the first step choose a direction.
            if ((int)(way * Swings * seconds) is var now && now != swing)
            {
                float angle = Random.Shared.NextSingle() * MathF.Tau;
                (swing, to) = (now, new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * strength);
            }
            // The offset shrinks to zero, so the part ends exactly where it rested.
            rect.AnchoredPosition = rest + to * (1 - way);
        }).SetEase(Ease.Linear).SetTarget(part);
    }

    public static Tween Spin(this Transform part)
    {
        part.LocalEuler = Vector3.Zero;
        return part.TweenLocalEuler(new(0, 0, -360), 1).SetRelative().SetEase(Ease.Linear).SetLoops(-1, LoopKind.Incremental);
    }
}
