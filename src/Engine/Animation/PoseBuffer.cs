/*
 * Mixes what several sources play on one object and writes each animated value once. Touch queues
 * the buffer with Posing, whose Apply calls Compose: the sources describe their layers and clips,
 * and Write samples the clips, mixes the layers channel by channel and hands the results to the
 * channels. Clips are bound to channels when they are first added, and a channel's index is shared
 * by the arrays here, so Rebind must drop them together. Whoever fills the buffer by hand keeps
 * the order Begin, AddLayer, AddClip, Write.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Something that plays clips on an object.</summary>
interface IPoseSource
{
    /// <summary>Says with <see cref="PoseBuffer.AddLayer"/> and <see cref="PoseBuffer.AddClip"/> what shows now.</summary>
    void Describe(PoseBuffer pose);
}

/// <summary>
/// All that is animated below one object. Whatever plays there says what it wants; the mix is written once.
/// What no layer's mask covers follows the lowest layer that plays, then the rest pose.
/// </summary>
sealed class PoseBuffer
{
    /// <summary>
    /// The keys are weak: an entry doesn't keep its object alive, even though the buffer refers
    /// back to it.
    /// </summary>
    static readonly ConditionalWeakTable<SceneObject, PoseBuffer> all = [];

    struct Layer
    {
        public float Weight;
        public BodyMask Mask;
        public bool[] Allowed;
        public bool IsBase;
        /// <summary>
        /// The layer's clips lie side by side in clips, from First on. This holds because AddClip
        /// serves only the layer added last.
        /// </summary>
        public int First, Count;
    }

    struct Playing
    {
        public AnimationClip Clip;
        public int[] Channels;
        public float Time, Weight;
    }

    readonly SceneObject root;
    /// <summary>
    /// From a track's path, kind and property to its index in channels, or -1 where no channel was
    /// found.
    /// </summary>
    readonly Dictionary<(string, TrackKind, string), int> places = [];
    readonly ConditionalWeakTable<AnimationClip, int[]> bound = [];
    readonly Dictionary<BodyMask, (int Revision, int Count, bool[] Allowed)> masks = [];
    readonly List<PoseChannel> channels = [];
    readonly List<IPoseSource> sources = [];
    Layer[] layers = new Layer[8];
    Playing[] clips = new Playing[8];
    int layerCount, clipCount;
    /// <summary>
    /// One row of channels per layer: with 10 channels, channel 3 of layer 2 is at 23. Here stand
    /// sums of weighted values, in shares the sums of their weights.
    /// </summary>
    Vector4[] values = [];
    float[] shares = [];
    /// <summary>
    /// Whether something reached the channel in the last Write; Mix needs it to bring the channel
    /// back to rest.
    /// </summary>
    bool[] moved = [];
    Vector4[] shown = [], kept = [];
    int shownCount, keptCount;

    PoseBuffer(SceneObject root) => this.root = root;

    public static PoseBuffer Of(SceneObject root)
    {
        if (!all.TryGetValue(root, out var pose))
            all.Add(root, pose = new(root));
        return pose;
    }

    public bool IsWaiting { get; private set; }

    /// <summary>How much of the kept pose lies over everything.</summary>
    public float KeptWeight;

    /// <summary>Remembers the pose that was written last.</summary>
    public void Keep()
    {
        Array.Resize(ref kept, shown.Length);
        // Channels bound later have an index of keptCount or more, and Mix leaves the kept pose
        // out for them.
        Array.Copy(shown, kept, keptCount = shownCount);
    }

    /// <summary>Later ones lie over earlier ones.</summary>
    public void Add(IPoseSource source)
    {
        if (!sources.Contains(source))
            sources.Add(source);
    }

    /// <summary>What it moved stays where it is, until something else moves it.</summary>
    public void Remove(IPoseSource source) => sources.Remove(source);

    /// <summary>Shows with the frame's other poses, or earlier if someone needs to know.</summary>
    public void Touch()
    {
        if (IsWaiting)
            return;
        IsWaiting = true;
        Posing.Wait(this);
    }

    public void Compose()
    {
        // Cleared first, so that a Touch during the composing queues the buffer again.
        IsWaiting = false;
        if (root == null)
            return;
        Begin();
        for (int i = 0; i < sources.Count; i++)
            sources[i].Describe(this);
        Write();
    }

    public void Begin() => layerCount = clipCount = 0;

    public void AddLayer(float weight, BodyMask mask)
    {
        if (layerCount == layers.Length)
            Array.Resize(ref layers, layerCount * 2);
        layers[layerCount++] = new()
        {
            Weight = Math.Clamp(weight, 0, 1),
            Mask = mask,
            IsBase = mask == null || !mask.IsEmpty,
            First = clipCount,
        };
    }

    /// <summary>Into the layer added last; the weights of a layer's clips add up to one at most.</summary>
    public void AddClip(AnimationClip clip, float time, float weight)
    {
        if (clip == null || weight <= 0)
            return;
        if (clipCount == clips.Length)
            Array.Resize(ref clips, clipCount * 2);
        // Bind may add channels, so their number is settled only when all clips are in.
        clips[clipCount++] = new() { Clip = clip, Channels = Bind(clip), Time = time, Weight = weight };
        layers[layerCount - 1].Count++;
    }

    /// <summary>Looks for objects that were missing, and takes the present state of all others as their rest.</summary>
    public void Rebind()
    {
        places.Clear();
        bound.Clear();
        masks.Clear();
        channels.Clear();
        // Channels get new numbers from here on, and the old poses would land on the wrong ones.
        shownCount = keptCount = 0;
    }

    int[] Bind(AnimationClip clip)
    {
        if (bound.TryGetValue(clip, out var found))
            return found;
        found = new int[clip.Tracks.Count];
        for (int i = 0; i < found.Length; i++)
        {
            var track = clip.Tracks[i];
            var place = (track.Path, track.Kind, track.Property);
            if (!places.TryGetValue(place, out int at))
            {
                var channel = PoseChannel.Find(root, track);
                // The miss is remembered as well, so a missing object isn't looked for again until
                // Rebind. Clips that animate the same place get the same index, which is what lets
                // them mix.
                at = channel == null ? -1 : channels.Count;
                if (channel != null)
                    channels.Add(channel);
                places.Add(place, at);
            }
            found[i] = at;
        }
        bound.Add(clip, found);
        return found;
    }

    bool[] Allowed(BodyMask mask)
    {
        // The answer has one entry per channel, so it is out of date when the mask changes and
        // also when channels were added.
        if (masks.TryGetValue(mask, out var known) && known.Revision == mask.Revision && known.Count == channels.Count)
            return known.Allowed;
        var allowed = new bool[channels.Count];
        for (int i = 0; i < channels.Count; i++)
            allowed[i] = mask.Allows(channels[i].Path);
        masks[mask] = (mask.Revision, channels.Count, allowed);
        return allowed;
    }

    public void Write()
    {
        int count = channels.Count;
        if (moved.Length < count)
        {
            Array.Resize(ref moved, count + 32);
            Array.Resize(ref shown, count + 32);
        }
        // New channels start at their rest, so that Keep finds a proper value even for those that
        // Mix never wrote.
        for (; shownCount < count; shownCount++)
            shown[shownCount] = channels[shownCount].Rest;
        int size = count * layerCount;
        if (values.Length < size)
        {
            values = new Vector4[size * 2];
            shares = new float[size * 2];
        }
        // Only the shares need clearing: where a share is 0, Sample overwrites the old value.
        Array.Clear(shares, 0, size);
        for (int l = 0; l < layerCount; l++)
        {
            layers[l].Allowed = layers[l].Mask == null ? null : Allowed(layers[l].Mask);
            for (int i = layers[l].First; i < layers[l].First + layers[l].Count; i++)
                Sample(clips[i], l * count);
        }
        for (int i = 0; i < count; i++)
            Mix(i, count);
    }

    void Sample(in Playing clip, int first)
    {
        var tracks = clip.Clip.Tracks;
        for (int i = 0; i < clip.Channels.Length; i++)
        {
            int at = clip.Channels[i];
            if (at < 0)
                continue;
            var value = tracks[i].Evaluate(clip.Time);
            at += first;
            float before = shares[at];
            if (before == 0)
                values[at] = value * clip.Weight;
            else if (tracks[i].Kind == TrackKind.Rotation && Vector4.Dot(values[at], value) < 0)
                values[at] -= value * clip.Weight;
            else
                values[at] += value * clip.Weight;
            shares[at] = before + clip.Weight;
        }
    }

    void Mix(int channel, int count)
    {
        var target = channels[channel];
        // Masked layers are first blended regardless of their masks, as a ground for channels that
        // no mask covers. The second pass then lays the layers that may move this channel over it,
        // from the bottom up.
        var value = target.Rest;
        bool any = false;
        // From the top down, so that the lowest counts most.
        for (int l = layerCount - 1; l >= 0; l--)
            if (layers[l].IsBase && layers[l].Allowed != null)
                Blend(ref value, ref any, target.IsRotation, l, channel + l * count);
        for (int l = 0; l < layerCount; l++)
            if (layers[l].Allowed == null || layers[l].Allowed[channel])
                Blend(ref value, ref any, target.IsRotation, l, channel + l * count);
        if (KeptWeight > 0 && channel < keptCount)
        {
            any = true;
            value = Between(value, kept[channel], KeptWeight, target.IsRotation);
        }
        // A channel that was moved last time but is reached by nothing now is written once more,
        // with its rest, and then left alone.
        if (!any && !moved[channel])
            return;
        moved[channel] = any;
        target.Write(shown[channel] = value);
    }

    void Blend(ref Vector4 value, ref bool any, bool isRotation, int layer, int at)
    {
        // Clips at x = 2 with weight 0.25 and x = 4 with 0.25 sum up to 1.5 with a share of 0.5:
        // the layer shows 3, and covers half of what lies below. Leaving at a weight of 0 also
        // avoids dividing by a share of 0.
        float share = shares[at], weight = layers[layer].Weight * MathF.Min(share, 1);
        if (weight <= 0)
            return;
        any = true;
        value = Between(value, values[at] / share, weight, isRotation);
    }

    /// <summary>
    /// For rotations of opposite sign it goes towards the negative of the goal, the shorter way.
    /// The result isn't of unit length; RotationChannel.Write takes care of that.
    /// </summary>
    static Vector4 Between(Vector4 from, Vector4 to, float part, bool isRotation) =>
        part >= 1 ? to : isRotation && Vector4.Dot(from, to) < 0 ? from - (to + from) * part : from + (to - from) * part;
}
