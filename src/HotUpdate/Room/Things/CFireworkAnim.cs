/// <summary>A firework that goes up once.</summary>
public class CFireworkAnim(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Empty again once its model has been asked for.</summary>
    public string FireWorkAssetID = "";
    public Animator animator;

    /// <summary>Seconds that it has played, and that it lasts.</summary>
    public float duration, animationTime;
    public bool IsInit;
    public SceneObject fireworks;

    /// <summary>The room it was for is gone.</summary>
    public bool IsDestroyed { get; private set; }

    public override bool IsComplete() => duration > 0 && duration >= animationTime;

    public override void Destroy()
    {
        IsDestroyed = true;
        EngineObject.Destroy(fireworks);
    }
}
