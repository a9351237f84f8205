/*
 * Changes the alpha of "_TintColor" and keeps its other channels. TweenTint runs it between two
 * given values, FadeTint takes what lies under an object down to 0.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>Lamps and glitter that come and go by "_TintColor".</summary>
static class BlindBoxTint
{
    const string Tint = "_TintColor";

    public static void SetTint(this Renderer renderer, float alpha) => renderer.Material.SetColor(Tint, renderer.Material.GetColor(Tint) with { A = alpha });

    public static void TweenTint(this Renderer renderer, float from, float to, float seconds) =>
        Tween.Between(from, to, seconds, renderer.SetTint).SetTarget(renderer);

    public static void FadeTint(this SceneObject effect, float seconds)
    {
        if (effect == null)
            return;
        foreach (var renderer in effect.GetAllInChildren<Renderer>().Where(r => r.SharedMaterial != null))
        {
            float alpha = renderer.Material.GetColor(Tint).A;
            // Tweens a share instead of the alpha, so that each renderer fades from its own value:
            // 0.6 stands at 0.3 when the share is 0.5.
            Tween.Between(1f, 0f, seconds, left => renderer.SetTint(alpha * left)).SetTarget(renderer);
        }
    }
}
