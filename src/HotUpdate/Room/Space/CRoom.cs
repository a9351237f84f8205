/// <summary>A room's places in the scene.</summary>
public class CRoom(string uid) : RoomBaseComponent(uid)
{
    public SceneObject RoomRoot, FurnitureRoot, RoomSlotRoot, UI_3D_Root, poiRoot, highlightRoot;

    /// <summary>The colour that the ground outside has just now; null until it is known.</summary>
    public Color? Surroundings;

    public readonly RoomBrushController RoomBrushController = new();

    public override void Destroy()
    {
        if (highlightRoot != null)
            SceneObject.Destroy(highlightRoot);
        if (poiRoot != null)
            SceneObject.Destroy(poiRoot);
    }
}
