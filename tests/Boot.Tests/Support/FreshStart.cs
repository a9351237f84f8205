using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using framework.common;
using Xunit;

namespace Boot.Tests;

/// <summary>A run of its own for each test: folders, main thread, empty scenes; and it keeps what was logged as errors.</summary>
public abstract class FreshStart : IDisposable
{
    protected readonly string Folder = Directory.CreateTempSubdirectory("boot-tests-").FullName;
    protected readonly List<string> Errors = [];
    protected readonly List<string> Debugs = [];

    protected FreshStart()
    {
        Clear();
        Runtime.LoadingPriority = 2;
        Runtime.Begin(Path.Combine(Folder, "packaged"), Path.Combine(Folder, "persistent"), Path.Combine(Folder, "temporary"));
        Directory.CreateDirectory(Runtime.PackagedFolder);
        Log.Received += OnLog;
        Log.DebugSink = Debugs.Add;
    }

    public virtual void Dispose()
    {
        Log.Received -= OnLog;
        Log.DebugSink = null;
        Clear();
        Directory.Delete(Folder, true);
    }

    protected static void Frame(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Loop.Frame(1 / 30.0);
    }

    protected static void Until(Func<bool> done)
    {
        for (int i = 0; i < 500 && !done(); i++)
        {
            Frame();
            System.Threading.Thread.Sleep(1);
        }
        Assert.True(done());
    }

    protected static void Clear()
    {
        foreach (var scene in Scene.Loaded.ToArray())
            while (scene.Roots.Count > 0)
                EngineObject.DestroyNow(scene.Roots[^1]);
        AssetSystem.Shutdown();
        TestReset.ResetForTests();
    }

    void OnLog(string text, string trace, LogKind kind)
    {
        if (kind >= LogKind.Error)
            lock (Errors)
                Errors.Add(text);
    }
}
