using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace HotUpdate.Tests;

/// <summary>A run of its own for each test: the real loop, folders, empty scenes; and it keeps what was logged as errors.</summary>
public abstract class RunningTest : IDisposable
{
    protected readonly string Folder = Directory.CreateTempSubdirectory("features-").FullName;
    protected readonly List<string> Errors = [];
    protected readonly List<string> Debugs = [];

    protected RunningTest()
    {
        Clear();
        Runtime.Begin(Directory.CreateDirectory(Path.Combine(Folder, "packaged")).FullName, Path.Combine(Folder, "persistent"), Path.Combine(Folder, "temporary"));
        Log.Received += Keep;
        Log.DebugSink = Debugs.Add;
    }

    public virtual void Dispose()
    {
        Log.Received -= Keep;
        Log.DebugSink = null;
        Clear();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Frames of a thirtieth of a second.</summary>
    protected static void Frame(int count = 1, double seconds = 1 / 30.0)
    {
        for (int i = 0; i < count; i++)
            Loop.Frame(seconds);
    }

    protected static void Until(Func<bool> condition, int frames = 600)
    {
        for (; !condition(); frames--)
        {
            if (frames == 0)
                throw new TimeoutException("it did not happen");
            Frame();
            System.Threading.Thread.Sleep(1);
        }
    }

    static void Clear()
    {
        foreach (var scene in Scene.Loaded.ToArray())
            while (scene.Roots.Count > 0)
                EngineObject.DestroyNow(scene.Roots[^1]);
        TestReset.ResetForTests();
        Time.Scale = 1;
    }

    void Keep(string text, string trace, LogKind kind)
    {
        if (kind >= LogKind.Error)
            lock (Errors)
                Errors.Add(text);
    }
}
