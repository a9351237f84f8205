using System;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Engine;

public enum LoadStatus { Waiting, Succeeded, Failed }

/// <summary>One user's hold on an asset. The asset stays as long as anybody holds it. Can be awaited; always ends.</summary>
public sealed class AssetHandle : Operation
{
    readonly ExecutionContext begun = ExecutionContext.Capture();
    readonly Type type;
    AssetProvider provider;
    Action<AssetHandle> completed;
    Action awaiting;

    internal AssetHandle(AssetProvider provider, Type type)
    {
        this.provider = provider;
        this.type = type;
        Path = provider.Path;
        provider.Retain();
    }

    public string Path { get; }

    /// <summary>Not yet released.</summary>
    public bool IsValid => provider != null && provider.Status != LoadStatus.Failed;

    public LoadStatus Status => provider?.Status ?? LoadStatus.Failed;

    public string Error => provider?.Error ?? "released";

    public override bool IsDone => provider == null || provider.Status != LoadStatus.Waiting;

    /// <summary>Null until loaded, and when it failed or is of another type.</summary>
    public EngineObject Asset => provider?.Get(type);

    /// <summary>Runs at once when it is over already.</summary>
    public event Action<AssetHandle> Completed
    {
        add
        {
            if (IsDone)
                value(this);
            else
                completed += value;
        }
        remove => completed -= value;
    }

    internal void Complete()
    {
        ExecutionContext.Run(begun, static handle => ((AssetHandle)handle).Tell(), this);
        GoOn();
    }

    void Tell()
    {
        var listeners = completed;
        completed = null;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(this);
            }
            catch (Exception e)
            {
                Log.Exception(e, Path);
            }
        }
    }

    void GoOn()
    {
        var awaited = awaiting;
        awaiting = null;
        awaited?.Invoke();
    }

    /// <summary>The asset may go at the next unloading once nobody else holds it. Who listens hears no more; who awaits goes on without it.</summary>
    public void Release()
    {
        var held = provider;
        provider = null;
        completed = null;
        held?.Release(this);
        GoOn();
    }

    /// <summary>Releases and unloads at once what nobody else holds.</summary>
    public void ReleaseAndUnload()
    {
        var package = provider?.Package;
        Release();
        package?.TryUnload(Path);
    }

    public Awaiter GetAwaiter() => new(this);

    public readonly struct Awaiter(AssetHandle handle) : INotifyCompletion
    {
        public bool IsCompleted => handle.IsDone;
        public AssetHandle GetResult() => handle;
        public void OnCompleted(Action continuation) => handle.awaiting += continuation;
    }
}
