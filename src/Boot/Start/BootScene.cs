using Engine;
using framework.resourcemgr;

namespace AppBoot;

/// <summary>The first scene, made in code. The host must be plugged in before: the start sends its first messages from in here.</summary>
public static class BootScene
{
    /// <summary>Built-in template of the picture that stands while everything loads.</summary>
    const string LoadingPicture = "BootScreen";

    public static AppBoot Create()
    {
        new SceneObject("NativeSignal").Add<NativeSignal>();
        new SceneObject("EditorDebug").Add<EditorDebugController>();
        new SceneObject("YooAssetLauncher").Add<YooAssetLauncher>();

        var camera = new SceneObject("BgCamera").Add<Camera>();
        camera.Background = new Color(1, 1, 1, 0);
        camera.Depth = -100;
        camera.CullingMask = 0;
        camera.PostProcessing = camera.Shadows = false;
        new SceneObject("CanvasBG").Add<CanvasBG>().bgCamera = camera.SceneObject;

        var uiRoot = BuiltInAssets.Load<SceneObject>(LoadingPicture) is { } picture
            ? EngineObject.Instantiate(picture)
            : new SceneObject(LoadingPicture, ui: true);

        // Its references must be there when it wakes.
        var holder = new SceneObject("AppBoot");
        holder.SetActive(false);
        var boot = holder.Add<AppBoot>();
        boot.BgCamera = camera;
        boot.uiRoot = uiRoot;
        holder.SetActive(true);
        return boot;
    }
}
