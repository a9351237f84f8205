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

    public void Write(string line)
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
