/// <summary>Hands an effect back to its shooter after a while.</summary>
public abstract class EchoTimedObject : Behaviour
{
    [Runtime] public float lifeTime, t;
    [Runtime] public EchoPropShoot spawner;

    protected abstract EchoPropShoot.objectTypes Kind { get; }

    /// <summary>
    /// An effect that is switched on again starts its time afresh instead of ending at once.
    /// </summary>
    void OnEnable() => t = 0;

    void Update()
    {
        // Time runs on without a spawner, so an effect that gets one late may be handed back in
        // the next frame.
        if ((t += Time.Delta) >= lifeTime && spawner != null)
            spawner.DestroyObject(SceneObject, Kind);
    }
}

public class EchoHitObject : EchoTimedObject
{
    protected override EchoPropShoot.objectTypes Kind => EchoPropShoot.objectTypes.hit;
}

public class EchoEndObject : EchoTimedObject
{
    protected override EchoPropShoot.objectTypes Kind => EchoPropShoot.objectTypes.end;
}
