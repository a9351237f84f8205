/*
 * Serves pictures over HTTP on the local machine and records what was asked, so that tests can
 * check loading, failures and simultaneous requests. Serve accepts requests without waiting for
 * their answers, and Answer holds each one back until the delay and the gathering allow it. The
 * counters are changed under the lock on Asked, as answers run beside each other.
 */
using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;

namespace HotUpdate.Tests;

/// <summary>A web server with one file, or those of a folder, which counts.</summary>
public sealed class PictureServer : IDisposable
{
    readonly HttpListener listener = new();
    int open;

    public readonly string Address;
    public readonly List<string> Asked = [];
    public byte[] File = [];
    public string Folder;
    public int Status = 200, MostAtOnce, DelayMilliseconds;

    /// <summary>Nobody has an answer before so many have asked.</summary>
    public int FirstGathers;

    public PictureServer()
    {
        // Port 0 lets the system choose a free port; the probe gives it back so that the listener
        // can take it by number.
        var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Serve();
    }

    /// <summary>Grows with every request and every answer.</summary>
    public int Steps
    {
        get
        {
            // A request adds 2 - 1 and its answer gives back the 1: three asked with one still
            // open make 5.
            lock (Asked)
                return 2 * Asked.Count - open;
        }
    }

    public void Dispose() => listener.Close();

    async Task Serve()
    {
        try
        {
            while (true)
                _ = Answer(await listener.GetContextAsync().ConfigureAwait(false));
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // Closed.
        }
    }

    async Task Answer(HttpListenerContext context)
    {
        lock (Asked)
        {
            Asked.Add(context.Request.RawUrl);
            MostAtOnce = Math.Max(MostAtOnce, ++open);
        }
        try
        {
            // It waits at least once. MostAtOnce is a peak that does not fall, so later requests
            // pass without gathering again.
            do
                await Task.Delay(DelayMilliseconds).ConfigureAwait(false);
            while (Volatile.Read(ref MostAtOnce) < FirstGathers);
            string path = Folder + context.Request.Url.AbsolutePath;
            bool isThere = Folder == null || System.IO.File.Exists(path);
            context.Response.StatusCode = isThere ? Status : 404;
            context.Response.Close(!isThere ? [] : Folder == null ? File : System.IO.File.ReadAllBytes(path), true);
        }
        finally
        {
            lock (Asked)
                open--;
        }
    }
}
