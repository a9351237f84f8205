using Engine;

namespace Boot.Tests;

/// <summary>A run with a host on the other end and the bridge in the scene.</summary>
public abstract class HostedTest : FreshStart
{
    protected FakeHost Host { get; private set; }

    protected HostedTest() => Host = new FakeHost();

    /// <summary>The next start of the program with the same folders; the host forgets its answers.</summary>
    protected void AgainFresh()
    {
        Host.Dispose();
        Clear();
        Host = new FakeHost();
    }

    protected static void AddBridge()
    {
        new SceneObject("NativeSignal").Add<NativeSignal>();
        new SceneObject("driver").Add<Driver>();
    }

    public override void Dispose()
    {
        Host.Dispose();
        base.Dispose();
    }

    /// <summary>Does of the boot object's update what the bridge needs.</summary>
    sealed class Driver : Behaviour
    {
        void Update()
        {
            NativeManager.Update();
            AppBoot.MainThreadCaller.Update();
        }
    }
}
