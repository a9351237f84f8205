/// <summary>How a murmur looks: the picture of its shell's bubbles, and the bubble once it has come.</summary>
public class CLullenView(string uid) : RoomBaseComponent(uid)
{
    public string AssetId;
    public Texture2D Texture;
    public LullenMonoItem MonoItem;
    public bool Spawned;

    public override void Destroy()
    {
        if (MonoItem != null)
            SceneObject.Destroy(MonoItem.SceneObject);
        MonoItem = null;
    }
}
