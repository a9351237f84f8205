using System.Collections;
using System.Collections.Generic;

namespace VoiceRooms;

/// <summary>How the singer stands to the notes: quiet, low, in the middle or high. One note changes nothing, a few of a kind do.</summary>
public class BodyAnimatorContral
{
    const float muteLine = 3, lowLine = 104, FirstHighLine = 698, Fade = 0.4f, FadeHigh = 0.3f;

    static readonly string[] states = ["ready", "singlow", "singing", "singhighprocess"];
    static readonly int[] needed = [7, 3, 4, 2];
    static readonly int[] counts = new int[states.Length];
    static double fadesUntil;

    static BodyAnimatorContral() => TestReset.Register(static () =>
    {
        System.Array.Clear(counts);
        (currentState, fadesUntil, highLine) = (0, 0, FirstHighLine);
    });

    /// <summary>Hertz; each song has its own.</summary>
    public static float highLine = FirstHighLine;

    public static int currentState { get; private set; }

    public static void SetAnimator(KTVCore core, float pitch, IReadOnlyList<Animator> animators)
    {
        if (core.chorusController.IsPlaying || Time.Now < fadesUntil)
            return;
        int band = UpdateMuteCount(pitch);
        if (counts[band] < needed[band])
            return;
        if (band == 0)
            (counts[1], counts[2], counts[3]) = (0, 0, 0);
        if (currentState == band)
            return;
        currentState = band;
        float fade = band == 3 ? FadeHigh : Fade;
        fadesUntil = Time.Now + fade;
        foreach (var animator in animators)
            animator.CrossFade(states[band], fade);
        core.Effects?.SetLightSpotSize(band);
    }

    /// <summary>Quiet moments leave the other counts as they are: one breathes between notes.</summary>
    public static int UpdateMuteCount(float pitch)
    {
        int band = pitch < muteLine ? 0 : pitch < lowLine ? 1 : pitch < highLine ? 2 : 3;
        for (int other = 0; band > 0 && other < counts.Length; other++)
            if (other != band)
                counts[other] = 0;
        counts[band]++;
        return band;
    }

    /// <summary>Moves the mix of two poses over a second.</summary>
    public static IEnumerator QiehuanAni(float va, float now_va, IReadOnlyList<Animator> animators)
    {
        const int steps = 60;
        for (int i = 1; i <= steps; i++)
        {
            foreach (var animator in animators)
                animator.SetFloat("child_blend", now_va + (va - now_va) / steps * i);
            yield return null;
        }
    }
}
