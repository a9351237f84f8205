using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>
/// A tank whose fish sleep when one switches it off, and doze off when nobody has touched anything for long:
/// then nothing in it moves, and nothing is worked out.
/// </summary>
public class TankRest : Behaviour
{
    const float Patience = 120, DozeSeconds = 2, WakeSeconds = .7f, HalfAsleep = .5f;

    [Runtime] readonly List<Animator> fish = [];
    [Runtime] readonly List<Swaying> weeds = [];
    [Runtime] readonly List<ParticleSystem> bubbles = [];

    /// <summary>Where each fish stopped.</summary>
    [Runtime] readonly List<AnimatorState> stopped = [];

    /// <summary>1 awake, 0 asleep.</summary>
    [Runtime] float pace = 1;

    /// <summary>Nobody has switched it off.</summary>
    public bool IsAwake { get; private set; } = true;

    /// <summary>Asleep, or nearly, though nobody has switched it off.</summary>
    public bool IsDozing => IsAwake && pace < HalfAsleep;

    void Start()
    {
        var tank = Transform.Parent.SceneObject;
        fish.AddRange(tank.GetAllInChildren<Animator>(true));
        weeds.AddRange(tank.GetAllInChildren<Swaying>(true));
        bubbles.AddRange(tank.GetAllInChildren<ParticleSystem>(true));
    }

    public void Switch(bool isAwake) => IsAwake = isAwake;

    void Update()
    {
        bool isUp = IsAwake && Input.IdleSeconds < Patience;
        if (pace == (isUp ? 1 : 0))
            return;
        if (isUp && pace == 0)
            Wake();
        if (!isUp && pace == 1)
            bubbles.ForEach(static b => b.Stop());
        pace = isUp ? Math.Min(pace + Time.Delta / WakeSeconds, 1) : Math.Max(pace - Time.Delta / DozeSeconds, 0);
        fish.ForEach(f => f.Speed = pace);
        weeds.ForEach(w => w.Pace = pace);
        if (isUp && pace == 1)
            bubbles.ForEach(static b => b.Play());
        if (pace == 0)
            Sleep();
    }

    void Sleep()
    {
        stopped.Clear();
        stopped.AddRange(fish.Select(static f => f.GetState()));
        fish.ForEach(static f => f.Enabled = false);
        weeds.ForEach(static w => w.Enabled = false);
    }

    /// <summary>They swim on where they were.</summary>
    void Wake()
    {
        for (int i = 0; i < fish.Count; i++)
        {
            fish[i].Enabled = true;
            fish[i].Play(stopped[i].Hash, 0, stopped[i].NormalizedTime);
        }
        weeds.ForEach(static w => w.Enabled = true);
    }
}
