/// <summary>The photographer's corner: a place for the avatar, a camera and its lamps, all on a layer of their own.</summary>
public class SkinAPoseSnapshot : SkinGamePrefab
{
    public const string Template = "Assets/GameRes/Prefab/Scene/SnapshotAPosRoot.prefab";

    /// <summary>The same light whatever page is open.</summary>
    internal static RenderEnvironment Surroundings => new() { AmbientIntensity = 0.68f, RimIntensity = 0.3f };

    public Transform avatarRoot { get; private set; }
    public Camera camera { get; private set; }
    public Light mainLight { get; private set; }
    public SceneObject LightGroup { get; private set; }

    protected override void Awake()
    {
        base.Awake();
        avatarRoot = Transform.Find("AvatarRoot");
        mainLight = Of<Light>("LightGroup/MainLight");
        camera = Of<Camera>("APoseCam");
        if (Transform.Find("LightGroup") is { } lights)
            LightGroup = lights.SceneObject;
        if (camera == null)
            return;
        camera.Depth = -10;
        camera.Environment = Surroundings;
    }

    T Of<T>(string path) where T : Component => Transform.Find(path) is { } found ? found.Get<T>() : null;
}
