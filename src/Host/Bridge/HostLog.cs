using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Host.Bridge;

/// <summary>The phone app's log of this run, "phone.log" in the data folder.</summary>
public sealed class HostLog : IDisposable
{
    const int Longest = 4000;
    readonly StreamWriter file;
    readonly HashSet<string> said = [];

    public HostLog(string folder)
    {
        Directory.CreateDirectory(folder);
        file = new StreamWriter(new FileStream(Path.Combine(folder, "phone.log"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete), new UTF8Encoding(false)) { AutoFlush = true };
    }

    /// <summary>A line, and whether it tells of something that mustn't happen.</summary>
    public event Action<string, bool> Written;

    /// <summary>For what mustn't happen, whatever a person, the network or the 3D part does: a walk or a test fails on it.</summary>
    public void Error(string line) => Write(line, true);

    public void Write(string line) => Write(line, false);

    void Write(string line, bool isError)
    {
        if (line.Length > Longest) line = line[..Longest] + "…";
        try
        {
            lock (said) file.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {line}");
        }
        catch (IOException)
        {
            // A full disk: the app matters more than its log.
        }
        Written?.Invoke(line, isError);
    }

    /// <summary>Writes the line the first time only.</summary>
    public void Once(string line)
    {
        lock (said)
            if (said.Count > 10_000 || !said.Add(line)) return;
        Write(line);
    }

    public void Dispose()
    {
        lock (said) file.Dispose();
    }
}
