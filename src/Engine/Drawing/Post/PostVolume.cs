using System.Collections.Generic;

namespace Engine;

/// <summary>Puts a profile on the pictures of all cameras that see its layer. Of several the highest priority counts.</summary>
public sealed class PostVolume : Component
{
    static readonly List<PostVolume> live = [];

    public PostProfile Profile;
    public float Priority;

    void OnEnable() => live.Add(this);

    void OnDisable() => live.Remove(this);

    internal static PostProfile For(Camera camera)
    {
        PostVolume best = null;
        foreach (var volume in live)
            if (volume.Profile != null && (camera.CullingMask >> volume.SceneObject.Layer & 1) != 0 && (best is null || volume.Priority >= best.Priority))
                best = volume;
        return best is null ? null : best.Profile;
    }
}
