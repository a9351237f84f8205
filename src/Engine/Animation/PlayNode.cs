using System;

namespace Engine;

/// <summary>A part of a <see cref="ClipGraph"/>. It plays from the start on; its time moves only when the graph is evaluated and it is connected.</summary>
public abstract class PlayNode
{
    private protected PlayNode(ClipGraph graph) => Graph = graph;

    public ClipGraph Graph { get; }

    /// <summary>Seconds, unlimited; a looping clip wraps them.</summary>
    public double Time { get; set; }

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; } = true;

    public bool IsValid { get; private set; } = true;

    public void Play() => IsPlaying = true;
    public void Pause() => IsPlaying = false;

    /// <summary>Leaves the mixer it is connected to; its own inputs stay alive.</summary>
    public void Destroy() => IsValid = false;

    internal virtual void Advance(float step)
    {
        if (IsPlaying)
            Time += step * Speed;
    }

    /// <summary>Adds its clips to the layer that was begun last.</summary>
    internal abstract void Describe(PoseBuffer pose, float weight);
}

/// <summary>Plays one clip.</summary>
public sealed class ClipNode : PlayNode
{
    internal ClipNode(ClipGraph graph, AnimationClip clip) : base(graph) => Clip = clip;

    public AnimationClip Clip { get; }

    internal override void Advance(float step)
    {
        double before = Time;
        base.Advance(step);
        if (Clip.Events.Count > 0)
            AnimationPlayer.CallEvents(Graph.Root, Clip, before, Time);
    }

    internal override void Describe(PoseBuffer pose, float weight) => pose.AddClip(Clip, Clip.Wrap(Time), weight);
}

/// <summary>Mixes what is connected by weights. Where they add up to less than one, what lies below shows through.</summary>
public class MixerNode : PlayNode
{
    private protected struct Input
    {
        public PlayNode Node;
        public float Weight;
        public BodyMask Mask;
    }

    private protected Input[] inputs;

    internal MixerNode(ClipGraph graph, int count) : base(graph) => inputs = new Input[count];

    public int InputCount
    {
        get => inputs.Length;
        set => Array.Resize(ref inputs, value);
    }

    /// <summary>Null where nothing is connected.</summary>
    public PlayNode GetInput(int index) => inputs[index].Node is { IsValid: true } node ? node : null;

    /// <summary>The weight is that of the input and stays when another node is connected.</summary>
    public void Connect(int index, PlayNode node)
    {
        if (node != null && node.Graph != Graph)
            throw new InvalidOperationException("the node belongs to another graph");
        inputs[index].Node = node;
    }

    public void Disconnect(int index) => inputs[index].Node = null;

    public float GetWeight(int index) => inputs[index].Weight;
    public void SetWeight(int index, float weight) => inputs[index].Weight = Math.Clamp(weight, 0, 1);

    internal override void Advance(float step)
    {
        if (!IsPlaying)
            return;
        base.Advance(step);
        for (int i = 0; i < inputs.Length; i++)
            GetInput(i)?.Advance(step * Speed);
    }

    internal override void Describe(PoseBuffer pose, float weight)
    {
        for (int i = 0; i < inputs.Length; i++)
            GetInput(i)?.Describe(pose, weight * inputs[i].Weight);
    }
}

/// <summary>Lays its inputs over each other, the first at the bottom; each covers those below inside its mask, in proportion to its weight.</summary>
public sealed class LayerNode : MixerNode
{
    internal LayerNode(ClipGraph graph, int count) : base(graph, count) { }

    /// <summary>Null for the whole body. Stays when another node is connected.</summary>
    public void SetMask(int index, BodyMask mask) => inputs[index].Mask = mask;

    internal void DescribeLayers(PoseBuffer pose)
    {
        for (int i = 0; i < inputs.Length; i++)
            if (GetInput(i) is { } node && inputs[i].Weight > 0)
            {
                pose.AddLayer(inputs[i].Weight, inputs[i].Mask);
                node.Describe(pose, 1);
            }
    }
}
