/*
 * Ties one animated value to the thing it moves, in the form of a Vector4 whatever its real type
 * is. Find resolves a track's path and picks the channel for its kind, and the constructor reads
 * the present state as Rest, from which PoseBuffer starts its mix. Single numbers travel in X.
 * Write gets the finished mix and does nothing once its target is destroyed, as channels stay in
 * their buffer until it is rebound.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>One animated value of one object.</summary>
abstract class PoseChannel
{
    /// <summary>
    /// Find sets it after the constructor has run; masks decide by it whether a layer may move the
    /// channel.
    /// </summary>
    public string Path;

    /// <summary>What it was before anything played.</summary>
    public Vector4 Rest;

    /// <summary>
    /// True makes the mixing treat a vector and its negative as the same value.
    /// </summary>
    public virtual bool IsRotation => false;

    public abstract void Write(Vector4 value);

    /// <summary>Null when the object isn't there.</summary>
    public static PoseChannel Find(SceneObject root, ClipTrack track)
    {
        var target = track.Path == "" ? root.Transform : root.Transform.Find(track.Path);
        if (target == null)
            return null;
        PoseChannel channel = track.Kind switch
        {
            TrackKind.Position => new PositionChannel(target),
            TrackKind.Rotation => new RotationChannel(target),
            TrackKind.Scale => new ScaleChannel(target),
            TrackKind.Active => new ActiveChannel(target.SceneObject),
            TrackKind.Shape => new ShapeChannel(target.SceneObject, track.Property),
            TrackKind.Material => target.Get<Renderer>() is { } renderer ? new MaterialChannel(renderer, track.Property) : null,
            _ => MemberChannel.Find(target.SceneObject, track.Property),
        };
        if (channel != null)
            channel.Path = track.Path;
        return channel;
    }
}

sealed class PositionChannel : PoseChannel
{
    readonly Transform target;

    public PositionChannel(Transform target)
    {
        this.target = target;
        Rest = new(target.LocalPosition, 0);
    }

    public override void Write(Vector4 value)
    {
        if (!target.IsDestroyed)
            target.LocalPosition = new(value.X, value.Y, value.Z);
    }
}

sealed class RotationChannel : PoseChannel
{
    readonly Transform target;

    public RotationChannel(Transform target)
    {
        this.target = target;
        var turn = target.LocalRotation;
        Rest = new(turn.X, turn.Y, turn.Z, turn.W);
    }

    public override bool IsRotation => true;

    public override void Write(Vector4 value)
    {
        // Mixing shortens quaternions: halfway between (0, 0, 0, 1) and (0, 0, 1, 0) lies (0, 0,
        // 0.5, 0.5), which becomes (0, 0, 0.707, 0.707). One shorter than 0.0001 has no usable
        // direction, and the old rotation stays.
        float length = value.LengthSquared();
        if (length < 1e-8f || target.IsDestroyed)
            return;
        value /= MathF.Sqrt(length);
        target.LocalRotation = new(value.X, value.Y, value.Z, value.W);
    }
}

sealed class ScaleChannel : PoseChannel
{
    readonly Transform target;

    public ScaleChannel(Transform target)
    {
        this.target = target;
        Rest = new(target.LocalScale, 0);
    }

    public override void Write(Vector4 value)
    {
        if (!target.IsDestroyed)
            target.LocalScale = new(value.X, value.Y, value.Z);
    }
}

sealed class ActiveChannel : PoseChannel
{
    readonly SceneObject target;

    public ActiveChannel(SceneObject target)
    {
        this.target = target;
        Rest.X = target.ActiveSelf ? 1 : 0;
    }

    public override void Write(Vector4 value)
    {
        // Being active can't be mixed, so it switches at the half: 0.4 is off, 0.5 is on.
        if (!target.IsDestroyed)
            target.SetActive(value.X >= 0.5f);
    }
}

/// <summary>A shape of one mesh, or of all meshes of an object that has none itself.</summary>
sealed class ShapeChannel : PoseChannel
{
    /// <summary>
    /// Scratch space shared by all channels; it is valid only within one Collect.
    /// </summary>
    static readonly List<SkinnedRenderer> found = [];

    readonly SceneObject target;
    /// <summary>
    /// Alternatives in order of preference, divided by a bar in the track's property.
    /// </summary>
    readonly string[] names;
    readonly List<(SkinnedRenderer Renderer, int Index)> places = [];
    /// <summary>
    /// The state of SkinnedRenderer.Changes at the last Collect; when it differs, places is
    /// gathered anew.
    /// </summary>
    int seen = -1;

    public ShapeChannel(SceneObject target, string name)
    {
        this.target = target;
        names = name.Split('|');
        Collect();
        // One number serves all the meshes, so the first one found speaks for them. With none
        // found the rest is 0.
        if (places.Count > 0)
            Rest.X = places[0].Renderer.GetShapeWeight(places[0].Index);
    }

    void Collect()
    {
        seen = SkinnedRenderer.Changes;
        places.Clear();
        found.Clear();
        // A renderer on the object itself is the only one moved. Otherwise the search starts at
        // the ShapeScope above, if there is one, or else at the object.
        if (target.Get<SkinnedRenderer>() is { } own)
            found.Add(own);
        else
            (target.GetInParents<ShapeScope>(true) is { } scope ? scope.SceneObject : target).GetAllInChildren(found, true);
        foreach (var renderer in found)
        {
            if (renderer.Mesh == null)
                continue;
            // The first name that the mesh knows wins, so a mesh with several of them has just one
            // shape moved.
            foreach (var name in names)
                if (renderer.Mesh.ShapeIndex(name) is >= 0 and var index)
                {
                    places.Add((renderer, index));
                    break;
                }
        }
    }

    public override void Write(Vector4 value)
    {
        if (target.IsDestroyed)
            return;
        if (seen != SkinnedRenderer.Changes)
            Collect();
        foreach (var (renderer, index) in places)
            if (!renderer.IsDestroyed)
                renderer.SetShapeWeight(index, value.X);
    }
}

/// <summary>Goes into the renderer's own values; its materials stay as they are.</summary>
sealed class MaterialChannel : PoseChannel
{
    readonly Renderer target;
    readonly string property;

    public MaterialChannel(Renderer target, string property)
    {
        (this.target, this.property) = (target, property);
        // The rest comes from the shared material, not from values already set on the renderer;
        // without a material it is zero.
        if (target.SharedMaterial is { } material && material)
            Rest = material.GetVector(property);
    }

    public override void Write(Vector4 value)
    {
        if (target.IsDestroyed)
            return;
        // Starts from the values the renderer already has, so that channels for other properties
        // of it keep theirs.
        var block = target.GetProperties() ?? new();
        block.SetVector(property, value);
        target.SetProperties(block);
    }
}
