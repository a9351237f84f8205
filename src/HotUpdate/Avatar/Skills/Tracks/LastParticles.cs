using System.Collections.Generic;

namespace Framework;

/// <summary>What still flew when an effect was cut off, until it has come down.</summary>
public class LastParticles : Behaviour
{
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
            to[i].TakeOver(from[i]);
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
