/*
 * Appends lines to a file on behalf of callers that should not do the disk work themselves. Log
 * puts each line into a bounded queue, and the one background thread that Init starts takes them
 * out in order and writes them as UTF-8. Before Init succeeds and after Dispose the queue is null,
 * so Log does nothing.
 */
using System;
using System.IO;
using System.Text;
using System.Threading;
using System.Threading.Channels;

/// <summary>Writes lines to a file on a thread of its own. A full queue makes the writer's callers wait; a failed write drops the rest.</summary>
public sealed class AsyncFileLogSink : IDisposable
{
    FileStream logFile;
    Channel<string> logQueue;
    Thread logThread;
    volatile bool _logError;

    public string LogFilePath { get; private set; }

    public bool Init(string path, int bound)
    {
        LogFilePath = path;
        try
        {
            logFile = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite, bufferSize: 1);
        }
        catch (Exception)
        {
            return false;
        }
        logQueue = Channel.CreateBounded<string>(new BoundedChannelOptions(bound) { SingleReader = true });
        logThread = new Thread(LogThreadFunc) { IsBackground = true, Name = "log file" };
        logThread.Start();
        return true;
    }

    public void Log(string line)
    {
        var queue = logQueue;
        while (queue != null && !_logError && !queue.Writer.TryWrite(line))
            if (!queue.Writer.WaitToWriteAsync().AsTask().GetAwaiter().GetResult())
                return;
    }

    /// <summary>Everything queued is written first.</summary>
    public void Dispose()
    {
        logQueue?.Writer.TryComplete();
        // The thread must have emptied the queue and gone before the file is closed below.
        logThread?.Join();
        logThread = null;
        logQueue = null;
        logFile?.Dispose();
        logFile = null;
    }

    void LogThreadFunc()
    {
        try
        {
            while (logQueue.Reader.WaitToReadAsync().AsTask().GetAwaiter().GetResult())
                while (logQueue.Reader.TryRead(out string line))
                    logFile.Write(Encoding.UTF8.GetBytes(line));
        }
        catch (Exception e)
        {
            // Set before the report below: should the engine's log hand that error back to Log on
            // this thread, Log must not wait for room that only this thread can make.
            _logError = true;
            // Whoever waits for room goes on.
            logQueue.Writer.TryComplete();
            Engine.Log.Error(e.Message);
        }
    }
}
