using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>A light runs over what can be drawn until it is known what was, and comes to rest there.</summary>
public class FloatingSelectAnim : Behaviour
{
    const int Step = 100, Rest = 1000;
    const float Faded = 0.6f;

    /// <summary>One for each that can be drawn: over all but the lit one, with its picture, round the lit one, and for the one that it is in the end.</summary>
    public List<SceneObject> overlays = [], avatars = [], selectedFrames = [], selectedBGs = [], vfxs = [];

    public int finalIndex, totalCycles = 3;

    /// <summary>How long a step is, from the first to the last.</summary>
    public AnimationCurve speedCurve = new();

    /// <summary>Of the steps once the result is known.</summary>
    public float totalDuration = 2;

    /// <summary>Things, of which none fades.</summary>
    public bool isItem;

    [Runtime] public bool isFinalIndexChanged;

    Lifetime running;

    public event Action OnAnimationEnd;

    public void StartPick() => this.Life.Instead(ref running).Play(Pick);

    public void ChangeFinalIndex(int newIndex) => (finalIndex, isFinalIndexChanged) = (newIndex, true);

    async System.Threading.Tasks.Task Pick()
    {
        int count = overlays.Count;
        while (!isFinalIndexChanged)
            for (int i = 0; i < count; i++)
            {
                Highlight(i);
                await running.Wait(Step);
            }
        // What isn't among them ends on the last.
        int steps = finalIndex + count * totalCycles;
        for (int i = 0; i <= steps; i++)
        {
            int slot = i % count;
            Highlight(slot);
            if (i == steps)
                Settle(slot);
            await running.Wait((int)(1000 * speedCurve.Evaluate(i / (float)steps) * totalDuration / steps));
        }
        await running.Wait(Rest);
        OnAnimationEnd?.Invoke();
    }

    void Highlight(int slot)
    {
        for (int i = 0; i < overlays.Count; i++)
        {
            overlays[i].SetActive(i != slot);
            selectedFrames[i].SetActive(i == slot);
            if (!isItem && avatars[i].Get<Image>() is { } picture)
                picture.SetColorAlpha(i == slot ? 1 : Faded);
        }
    }

    void Settle(int slot)
    {
        if (slot >= vfxs.Count || vfxs[slot] == null)
            return;
        vfxs[slot].SetActive(true);
        selectedBGs[slot].SetActive(true);
        selectedFrames[slot].SetActive(!isItem);
    }
}
