using System;
using System.Collections.Generic;

namespace Framework;

/// <summary>What still flew when an effect was cut off. It stays where it was and is gone soon.</summary>
public class LastParticles : Behaviour
{
    const float Longest = .6f;

    List<ParticleSystem> all;

    /// <returns>Null when nothing flies.</returns>
    public static SceneObject Leave(SceneObject effect)
    {
        var from = effect.GetAllInChildren<ParticleSystem>();
        if (!effect.IsActive || !IsFlying(from))
            return null;
        var rest = Instantiate(effect, effect.Transform.Parent);
        var to = rest.GetAllInChildren<ParticleSystem>();
        for (int i = 0; i < to.Count; i++)
        {
            to[i].TakeOver(from[i]);
            to[i].Speed = MathF.Max(to[i].Speed, to[i].Life.Y / Longest);
        }
        // The head that it flew about may be elsewhere in a moment.
        rest.Transform.SetParent(null);
        rest.Add<LastParticles>().all = to;
        return rest;
    }

    /// <summary>Those that stand still belong to a picture of one moment.</summary>
    static bool IsFlying(List<ParticleSystem> effect)
    {
        foreach (var particles in effect)
            if (particles.IsPlaying && !particles.IsPaused)
                return true;
        return false;
    }

    void Update()
    {
        if (!IsFlying(all))
            Destroy(SceneObject);
    }
}
