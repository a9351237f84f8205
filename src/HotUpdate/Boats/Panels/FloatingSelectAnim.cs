using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>A light runs over what can be drawn until it is known what was, and comes to rest there.</summary>
public class FloatingSelectAnim : Behaviour
{
    const int Step = 100, Rest = 1000;
    const float Faded = 0.55f;

    public List<SceneObject> selectedFrames = [];
    public List<Image> avatars = [];
    public int totalCycles = 2;

    /// <summary>Seconds from the moment at which the result is known.</summary>
    public float totalDuration = 2.6f;

    int? finalIndex;

    public event Action OnAnimationEnd;

    public void StartPick()
    {
        finalIndex = null;
        this.Life.Play(Pick);
    }

    public void ChangeFinalIndex(int index) => finalIndex = Math.Max(index, 0) % selectedFrames.Count;

    async System.Threading.Tasks.Task Pick()
    {
        int at = 0;
        for (; finalIndex == null; at++)
        {
            Highlight(at % selectedFrames.Count);
            await this.Life.Wait(Step);
        }
        int end = at / selectedFrames.Count * selectedFrames.Count + finalIndex.Value + selectedFrames.Count * totalCycles, steps = end - at;
        for (int i = 0; i <= steps; i++)
        {
            Highlight((at + i) % selectedFrames.Count);
            // Each step is longer than the one before.
            await this.Life.Wait((int)(2000 * totalDuration * (i + 1) / (steps + 1) / (steps + 1)));
        }
        await this.Life.Wait(Rest);
        OnAnimationEnd?.Invoke();
    }

    void Highlight(int index)
    {
        for (int i = 0; i < selectedFrames.Count; i++)
        {
            selectedFrames[i].SetActive(i == index);
            avatars[i].Color = Color.White.WithAlpha(i == index ? 1 : Faded);
        }
    }
}
