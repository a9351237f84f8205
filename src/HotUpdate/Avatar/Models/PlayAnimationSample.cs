/*
 * Plays two clips through one mixer in a graph that moves only when it is evaluated by hand. Start
 * builds the graph and has to run before DoUpdate, Remove, Add or Test, which use its nodes.
 * Remove and Add part and rejoin the first clip, and Measure logs the milliseconds each takes.
 */
using System;
using System.Diagnostics;

/// <summary>Two clips on a mixer by hand: shows what joining and parting them costs.</summary>
public class PlayAnimationSample : Behaviour
{
    const int Inputs = 10, Second = 3;

    public AnimationClip[] clips = [];
    public float weight, speed = 1;

    ClipGraph playableGraph;
    MixerNode mixerPlayable;
    ClipNode clipPlayable0, clipPlayable1;

    void Start()
    {
        playableGraph = new(SceneObject);
        playableGraph.Source = mixerPlayable = playableGraph.AddMixer(Inputs);
        // The array needs at least two clips, or Start throws here or at the next one.
        mixerPlayable.Connect(0, clipPlayable0 = playableGraph.AddClip(clips[0]));
        mixerPlayable.Connect(Second, clipPlayable1 = playableGraph.AddClip(clips[1]));
    }

    void Update()
    {
        weight = Math.Clamp(weight, 0, 1);
        mixerPlayable.SetWeight(0, 0.5f);
        mixerPlayable.SetWeight(Second, 0.5f);
    }

    /// <summary>
    /// The graph is still null if Start has not run.
    /// </summary>
    void OnDisable() => playableGraph?.Destroy();

    public void DoUpdate() => playableGraph.Evaluate(Time.Delta * speed);

    public void Remove() => Measure(() => mixerPlayable.Disconnect(0));

    /// <summary>
    /// Joins the node that Start made, so no new clip node is part of the measured time.
    /// </summary>
    public void Add() => Measure(() => mixerPlayable.Connect(0, clipPlayable0));

    public void Test()
    {
        clipPlayable1.Time = 0.5f;
        playableGraph.Evaluate();
    }

    static void Measure(Action step)
    {
        long begun = Stopwatch.GetTimestamp();
        step();
        Log.Info("delta" + Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
    }
}
