using System.IO;
using System.Runtime.CompilerServices;
using Xunit;

// Nearly all state of the system belongs to the process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

static class Letters
{
    /// <summary>The program's own, from the first text on: a font that was chosen without them would stay for all tests.</summary>
    [ModuleInitializer]
    internal static void Add() => FontFiles.AddFolder(Path.Combine(HotUpdate.Tests.TestPackage.Repository(), "build", "fonts"));
}
