using System.Collections.Generic;
using System.Linq;

namespace Kivoro.DynamicPerformance;

/// <summary>A part of the program that is chosen by name and made when it is needed.</summary>
public interface ISubsystem
{
    bool running { get; }
    void Start();
    void Stop();
    void Destroy();
}

public interface ISubsystemDescriptor
{
    string id { get; }

    /// <summary>Null when it can't be made here.</summary>
    ISubsystem Create();
}

/// <summary>All subsystems that could be made.</summary>
public static class SubsystemStore
{
    static readonly List<ISubsystemDescriptor> all = [];

    static SubsystemStore() => TestReset.Register(all.Clear);

    public static void Register(ISubsystemDescriptor descriptor) => all.Add(descriptor);

    public static void GetDescriptors<T>(List<T> into) where T : ISubsystemDescriptor
    {
        into.Clear();
        into.AddRange(all.OfType<T>());
    }
}
