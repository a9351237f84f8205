using System;

namespace Engine;

/// <summary>Clips on ten layers, each with fades, weight and mask. For timelines and other code that sets times itself.</summary>
public sealed class ClipLayers : AnimationPlayer, IPoseSource
{
    public const int Count = 10;

    public sealed class Layer
    {
        float goal, rate;

        public readonly ClipMix Mix = new();
        public float Weight { get; private set; }

        /// <summary>Null for the whole body.</summary>
        public BodyMask Mask;

        public void FadeTo(float weight, float seconds)
        {
            if (seconds <= 0)
            {
                (Weight, goal, rate) = (weight, weight, 0);
                return;
            }
            if (goal == weight && rate > 0)
                return;
            goal = weight;
            rate = MathF.Abs(weight - Weight) / seconds;
        }

        internal void Advance(float delta, SceneObject target)
        {
            if (rate > 0)
            {
                Weight = Weight < goal ? MathF.Min(Weight + rate * delta, goal) : MathF.Max(Weight - rate * delta, goal);
                if (Weight == goal)
                    rate = 0;
            }
            Mix.Advance(delta, target);
        }
    }

    readonly Layer[] layers = new Layer[Count];
    PoseBuffer pose;

    public Layer this[int index] => layers[index] ??= new();

    /// <summary>Fades to the clip on a layer, and the layer in at once.</summary>
    public ClipState Play(AnimationClip clip, int layer = 0, float fade = 0)
    {
        var state = this[layer].Mix.GetState(clip);
        this[layer].Mix.Play(state, fade);
        this[layer].FadeTo(1, 0);
        return state;
    }

    void OnEnable()
    {
        Join();
        pose = PoseBuffer.Of(SceneObject);
        pose.Add(this);
    }

    void OnDisable()
    {
        Leave();
        pose.Remove(this);
    }

    internal override void Frame(float delta)
    {
        bool any = false;
        foreach (var layer in layers)
        {
            any |= layer is { Mix.States.Count: > 0 };
            layer?.Advance(delta, SceneObject);
        }
        if (any)
            pose.Touch();
    }

    void IPoseSource.Describe(PoseBuffer pose)
    {
        foreach (var layer in layers)
            if (layer is { Weight: > 0, Mix.States.Count: > 0 })
            {
                pose.AddLayer(layer.Weight, layer.Mask);
                layer.Mix.Describe(pose);
            }
    }
}
