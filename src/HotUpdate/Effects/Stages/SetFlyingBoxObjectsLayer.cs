/// <summary>Puts the avatar that it is on into the light of a dark stage, or back among the others.</summary>
public class SetFlyingBoxObjectsLayer : Behaviour
{
    const string Background = "BlackBG";

    public string targetLayerName = "NativeMapCapture", defaultLayerName = "Player";

    /// <summary>Asks for the next frame.</summary>
    public bool setTargetLayer, setDefaultLayer;

    /// <summary>
    /// Kept once found. While it is null, each call that needs the background searches the scene
    /// again.
    /// </summary>
    [Runtime] public MeshRenderer blackBGms;

    void Start() => Find();

    // The stage may come after the avatar.
    MeshRenderer Find() => blackBGms != null ? blackBGms : blackBGms = SceneObject.Find(Background) is { } found ? found.Get<MeshRenderer>() : null;

    void Update()
    {
        // Both flags are cleared once served. If both are set in one frame, the default layer is
        // applied last and stays, while the dark stage has still been begun.
        if (setTargetLayer)
        {
            SetTargetLayer();
            EnableBlackBG();
            setTargetLayer = false;
        }
        if (setDefaultLayer)
        {
            // Moves the avatar back without ending the dark stage; that takes a call to one of the
            // DisableBlackBG methods.
            SetDefaultLayer();
            setDefaultLayer = false;
        }
    }

    /// <summary>
    /// Render queues for the fur, which change together with the layer.
    /// </summary>
    const int InFront = 3100, Usual = 3000;

    public void SetTargetLayer() => SetLayer(targetLayerName, InFront);

    public void SetDefaultLayer() => SetLayer(defaultLayerName, Usual);

    void SetLayer(string name, int furQueue)
    {
        int layer = Layers.Index(name);
        // An unknown name gives a negative index. Returning here leaves both layer and fur queue
        // as they were, so the two don't get out of step.
        if (layer < 0)
        {
            Log.Error($"Layer '{name}' does not exist.");
            return;
        }
        SetLayerRecursively(SceneObject, layer);
        SetFurQueue(SceneObject, furQueue);
    }

    public static void SetFurQueue(SceneObject root, int queue)
    {
        foreach (var fur in root.GetAllInChildren<FurSwitcher>())
            fur.SetQueue(queue);
    }

    public static void SetLayerRecursively(SceneObject root, int layer) => root.SetLayerOfAll(layer);

    public void EnableBlackBG() => Begin(false);

    public void EnableBlackBG_Anim() => Begin(true);

    public void DisableBlackBG() => End(false);

    public void DisableBlackBG_Anim() => End(true);

    void Begin(bool slowly)
    {
        // Without a background in the scene the request is dropped, and it is not repeated when
        // one appears later.
        if (Find() is { } background)
            DarkStage.Begin(background, slowly);
    }

    void End(bool slowly)
    {
        if (Find() is { } background)
            DarkStage.End(background, slowly);
    }
}
