
namespace Engine;

/// <summary>Clips on ten layers, each with fades, weight and mask. For timelines and other code that sets times itself.</summary>
public sealed class ClipLayers : AnimationPlayer, IPoseSource
{
    public const int Count = 10;

    public sealed class Layer
    {
        Fade fade;

        public readonly ClipMix Mix = new();
        public float Weight => fade.Weight;

        /// <summary>Null for the whole body.</summary>
        public BodyMask Mask;

        public void FadeTo(float weight, float seconds) => fade.To(weight, seconds);

        internal void Advance(float delta, SceneObject target)
        {
            fade.Advance(delta);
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
