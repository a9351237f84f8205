/// <summary>The layers that features know by name; -1 for one that isn't defined.</summary>
public static class LayerUtility
{
    /// <summary>
    /// Each index is looked up on first use and kept here; -1 stands for not looked up yet as well
    /// as for not defined.
    /// </summary>
    static int mUserLayer = -1, mPlayerLayer = -1, mNpcLayer = -1, mObjectLayer = -1, mPointToObjectLayer = -1;
    static int mTerrainLayer = -1, mCameraMoveLayer = -1, mDefaultLayer = -1, mTimelinePartHiddenLayer = -1, mUILayer = -1;

    public static int NpcLayer => Known(ref mNpcLayer, "NPC");
    public static int PlayerLayer => Known(ref mPlayerLayer, "Player");
    public static int UserLayer => Known(ref mUserLayer, "User");
    public static int ObjectLayer => Known(ref mObjectLayer, "Object");
    public static int PointToObjectLayer => Known(ref mPointToObjectLayer, "PointToObject");
    public static int TerrainLayer => Known(ref mTerrainLayer, "Terrain");
    public static int CameraMoveLayer => Known(ref mCameraMoveLayer, "CameraMovement");
    public static int DefaultLayer => Known(ref mDefaultLayer, "Default");
    public static int TimelinePartHiddenLayer => Known(ref mTimelinePartHiddenLayer, "TimelinePartHiddenLayer");
    public static int UILayer => Known(ref mUILayer, "UI");

    public static void SetObjLayer(this Transform tran, int layer, bool recursively = false)
    {
        if (tran == null)
            return;
        // Sets the layer without comparing it first, unlike SetLayer, which may stop early.
        if (recursively)
            tran.SceneObject.SetLayerOfAll(layer);
        else
            tran.SceneObject.Layer = layer;
    }

    /// <summary>Unless forced, a part that has the layer already is left as it is, with everything below.</summary>
    public static void SetLayer(this SceneObject o, int layer, bool isForce = false)
    {
        // An undefined layer, -1, changes nothing. If the parent has layer 5 and a child 0,
        // SetLayer(5) stops at the parent and the child stays at 0; with isForce both end up at 5.
        if (layer == -1 || o == null || !isForce && o.Layer == layer)
            return;
        o.Layer = layer;
        var transform = o.Transform;
        // The same test is made anew at each child, so one branch may be skipped while its sibling
        // is changed.
        for (int i = 0; i < transform.ChildCount; i++)
            transform.GetChild(i).SceneObject.SetLayer(layer, isForce);
    }

    /// <summary>
    /// A name that isn't defined leaves -1 in the field, so it is looked up again at the next read.
    /// </summary>
    static int Known(ref int layer, string name) => layer == -1 ? layer = Layers.Index(name) : layer;
}
