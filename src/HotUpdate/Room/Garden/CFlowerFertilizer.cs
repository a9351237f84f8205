/// <summary>What is seen of fertilizer while it is strewn.</summary>
public class CFlowerFertilizer(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Empty again once its model has been asked for.</summary>
    public string FlowerFertilizerAssetID = "";
    public Animator animator;
    public bool IsInit;

    /// <summary>Seconds that it has been seen.</summary>
    public float duration;
    public SceneObject flowerFertilizer;

    public bool IsDestroyed { get; private set; }

    public override bool IsComplete() => false;

    public override void Destroy()
    {
        IsDestroyed = true;
        EngineObject.Destroy(flowerFertilizer);
    }
}
