using System;

namespace Engine;

/// <summary>Clips, mixed as the program says, on one object. It has no time of its own: <see cref="Evaluate"/> moves it on.</summary>
public sealed class ClipGraph : IPoseSource
{
    readonly PoseBuffer pose;

    public ClipGraph(SceneObject root)
    {
        Root = root;
        pose = PoseBuffer.Of(root);
        pose.Add(this);
    }

    public SceneObject Root { get; }

    /// <summary>Until it or its object is destroyed.</summary>
    public bool IsValid => !destroyed && Root != null;

    bool destroyed;

    /// <summary>What shows on the object; null for nothing.</summary>
    public PlayNode Source { get; set; }

    public ClipNode AddClip(AnimationClip clip) => new(this, clip != null ? clip : throw new ArgumentNullException(nameof(clip)));
    public MixerNode AddMixer(int inputs) => new(this, inputs);
    public LayerNode AddLayers(int inputs) => new(this, inputs);

    /// <summary>Moves all playing nodes on by the step times their speed and puts the result on the bones before it returns. A step of 0 does so too.</summary>
    public void Evaluate(float step = 0)
    {
        if (!IsValid)
            return;
        if (Source is { IsValid: true })
            Source.Advance(step);
        pose.Compose();
    }

    /// <summary>Remembers the object's pose, so that it can give way to another one smoothly: see <see cref="KeptWeight"/>.</summary>
    public void Keep() => pose.Keep();

    /// <summary>How much of the remembered pose lies over all that plays.</summary>
    public float KeptWeight
    {
        get => pose.KeptWeight;
        set => pose.KeptWeight = value;
    }

    /// <summary>The object keeps the pose that it has.</summary>
    public void Destroy()
    {
        destroyed = true;
        pose.Remove(this);
    }

    void IPoseSource.Describe(PoseBuffer pose)
    {
        if (Source is not { IsValid: true })
            return;
        if (Source is LayerNode layers)
        {
            layers.DescribeLayers(pose);
            return;
        }
        pose.AddLayer(1, null);
        Source.Describe(pose, 1);
    }
}
