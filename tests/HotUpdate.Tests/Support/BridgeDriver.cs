using KivoroFramework.Task;

namespace HotUpdate.Tests;

/// <summary>Does of the boot object's update what bridge, tasks and awaits need.</summary>
sealed class BridgeDriver : Behaviour
{
    public static void Add()
    {
        new SceneObject("NativeSignal").Add<NativeSignal>();
        new SceneObject("driver").Add<BridgeDriver>();
    }

    void Update()
    {
        GlobalTask.Update();
        NativeManager.Update();
        AppBoot.MainThreadCaller.Update();
        TaskManager.Instance.Update();
    }
}
