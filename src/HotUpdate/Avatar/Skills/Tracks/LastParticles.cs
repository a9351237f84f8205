namespace Framework;

/// <summary>What still flew when an effect was cut off, until it has come down.</summary>
public class LastParticles : Behaviour
{
    /// <returns>Null when nothing flies.</returns>
    public static SceneObject Leave(SceneObject effect)
    {
        if (!effect.IsActive || !IsFlying(effect))
            return null;
        var rest = Instantiate(effect, effect.Transform.Parent);
        var (from, to) = (effect.GetAllInChildren<ParticleSystem>(), rest.GetAllInChildren<ParticleSystem>());
        for (int i = 0; i < to.Count; i++)
            to[i].TakeOver(from[i]);
        rest.Add<LastParticles>();
        return rest;
    }

    /// <summary>Those that stand still belong to a picture of one moment.</summary>
    static bool IsFlying(SceneObject effect)
    {
        foreach (var particles in effect.GetAllInChildren<ParticleSystem>())
            if (particles.IsPlaying && !particles.IsPaused)
                return true;
        return false;
    }

    void Update()
    {
        if (!IsFlying(SceneObject))
            Destroy(SceneObject);
    }
}
