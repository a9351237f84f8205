/*
 * Runs a material's progress from 0 to 1 in 1.6 seconds after each enabling, then parks it at -5
 * and calls onComplete; disabling it midway parks it too, without that call.
 */
using System;

namespace KivoroFramework;

/// <summary>Light that sweeps over the scene once whenever it is switched on.</summary>
public class FloatingScanTagAnim : Behaviour
{
    const string ProgressID = "_Progress";
    const float OutOfSight = -5, Seconds = 1.6f;

    public Material mat;

    [Runtime] public Action onComplete;

    float progress;

    void OnEnable() => progress = 0;

    void Update()
    {
        if (progress >= 1)
            return;
        // Capped at 1, where the check above stops later frames.
        progress = Math.Min(progress + Time.Delta / Seconds, 1);
        Show(progress < 1 ? progress : OutOfSight);
        if (progress >= 1)
            onComplete?.Invoke();
    }

    void OnDisable() => Show(OutOfSight);

    void Show(float at)
    {
        if (mat != null)
            mat.SetFloat(ProgressID, at);
    }
}
