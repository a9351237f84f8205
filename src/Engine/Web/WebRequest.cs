/*
 * Runs one HTTP or local file request in the background and keeps its outcome in properties.
 * Limits, body and headers are set first; Send then starts the work, once, and awaiting the
 * request sends it too. Run owns the outcome: it hands Fetch to the thread pool, turns what it
 * throws into a WebResult and finally wakes whoever awaits. Fetch chooses between file and
 * network, and both end in ReadAll, which watches silence and size.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Runtime.CompilerServices;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

public enum WebResult { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError }

/// <summary>
/// Fetches an http address, a file address or a plain path. Ends on the main thread, always; can be yielded and awaited.
/// </summary>
public sealed class WebRequest(string address, string method = "GET") : Operation, IDisposable
{
    /// <summary>
    /// Shared, so that requests reuse pooled connections. Its own timeout is off because each
    /// request brings its deadlines as cancellation tokens.
    /// </summary>
    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        // The phone's file server hangs up after 15 idle seconds, even on a request that has just arrived.
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(5),
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    readonly CancellationTokenSource stop = new();
    readonly Dictionary<string, string> headers = [];
    byte[] body;
    string contentType;
    Action continuations;
    /// <summary>
    /// The pool thread adds to received while others read it, hence Interlocked; expected stays 0
    /// while the length is unknown.
    /// </summary>
    long received, expected;
    bool sent, aborted;

    public string Address => address;

    /// <summary>For all of it; 0 waits as long as something comes.</summary>
    public int TimeoutSeconds { get; set; }

    /// <summary>An answer that pauses longer has broken off: a connection that is gone tells nobody.</summary>
    public int SilentSeconds { get; set; } = 30;

    /// <summary>A longer answer, unpacked, fails.</summary>
    public int MostBytes { get; set; } = 128 << 20;

    public WebResult Result { get; private set; }
    public int StatusCode { get; private set; }
    public string Error { get; private set; } = "";
    /// <summary>
    /// Also filled for an error status, so the server's explanation can be read.
    /// </summary>
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);
    public IReadOnlyDictionary<string, string> ResponseHeaders { get; private set; } = new Dictionary<string, string>();

    /// <summary>So far; any thread.</summary>
    public long BytesReceived => Interlocked.Read(ref received);

    /// <summary>
    /// With 250 of 1000 expected bytes this is 0.25; without a known length it stays 0 until the
    /// end.
    /// </summary>
    public override float Progress => IsDone ? 1 : expected > 0 ? Math.Min(1, BytesReceived / (float)expected) : 0;

    public static WebRequest Get(string address, int timeoutSeconds = 0) => new WebRequest(address) { TimeoutSeconds = timeoutSeconds }.Send();

    public static WebRequest Post(string address, string text, string contentType, int timeoutSeconds = 0) =>
        new WebRequest(address, "POST") { TimeoutSeconds = timeoutSeconds }.SetBody(Encoding.UTF8.GetBytes(text), contentType).Send();

    /// <summary>
    /// Keeps the array itself, not a copy, so it must stay unchanged until it is sent.
    /// </summary>
    public WebRequest SetBody(byte[] bytes, string type)
    {
        body = bytes;
        contentType = type;
        return this;
    }

    public WebRequest SetHeader(string name, string value)
    {
        headers[name] = value;
        return this;
    }

    public WebRequest Send()
    {
        // Nothing resets sent, so one object serves one request.
        if (!sent)
        {
            sent = true;
            Run();
        }
        return this;
    }

    public void Abort()
    {
        // Set before the cancelling, because Run reads it to tell an abort from a timeout.
        aborted = true;
        if (!IsDone)
            stop.Cancel();
    }

    public void Dispose() => Abort();

    async void Run()
    {
        WebResult result;
        string error = "";
        try
        {
            if (TimeoutSeconds > 0)
                stop.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
            // Fetch returns an empty string for success, otherwise the status line. Run resumes on
            // the synchronization context that Send was called on, if there is one.
            error = await Task.Run(Fetch);
            result = error == "" ? WebResult.Success : WebResult.ProtocolError;
        }
        catch (OperationCanceledException)
        {
            // Abort, the total deadline and a silent connection all arrive here; the last two both
            // read as a timeout.
            result = WebResult.ConnectionError;
            error = aborted ? "Request aborted" : "Request timeout";
        }
        catch (InvalidDataException e)
        {
            result = WebResult.DataProcessingError;
            error = e.Message;
        }
        catch (Exception e)
        {
            result = WebResult.ConnectionError;
            error = e.Message;
        }
        Error = error;
        Result = result;
        // Comes after Error and Result, so that whoever sees IsDone finds them filled.
        IsDone = true;
        var waiting = continuations;
        continuations = null;
        waiting?.Invoke();
    }

    async Task<string> Fetch()
    {
        // Cancelling stop cancels silence too, but not the other way round.
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        if (LocalPath(address) is { } path)
        {
            // A buffer size of 1 turns off the stream's own buffering, since ReadAll already reads
            // in large blocks.
            await using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read, 1, useAsync: true);
            expected = file.Length;
            Bytes = await ReadAll(file, silence);
            StatusCode = 200;
            return "";
        }
        using var request = new HttpRequestMessage(new HttpMethod(method), address);
        if (body != null)
        {
            request.Content = new ByteArrayContent(body);
            if (contentType != null)
                request.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(contentType);
        }
        // Headers that belong to the content, such as Content-Encoding, are refused by the request
        // and go to the body; without a body they are dropped.
        foreach (var (name, value) in headers)
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
        // What is sent may take its time.
        if (body == null)
            silence.CancelAfter(TimeSpan.FromSeconds(SilentSeconds));
        // Returns as soon as the headers are in, so that ReadAll can count and limit the body
        // while it comes.
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
        StatusCode = (int)response.StatusCode;
        expected = response.Content.Headers.ContentLength ?? 0;
        var answered = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, values) in response.Headers.NonValidated)
            answered[name] = values.ToString();
        foreach (var (name, values) in response.Content.Headers.NonValidated)
            answered[name] = values.ToString();
        ResponseHeaders = answered;
        await using var stream = await response.Content.ReadAsStreamAsync(stop.Token);
        Bytes = await ReadAll(stream, silence);
        return response.IsSuccessStatusCode ? "" : $"HTTP/1.1 {StatusCode} {response.ReasonPhrase}";
    }

    async Task<byte[]> ReadAll(Stream stream, CancellationTokenSource silence)
    {
        // The announced length only sets the starting capacity, up to 64 MiB; a longer body makes
        // the stream grow.
        var all = new MemoryStream((int)Math.Clamp(expected, 0, 64 << 20));
        var buffer = new byte[64 * 1024];
        while (true)
        {
            // Each read starts the clock anew: a download may last ten minutes if no pause reaches
            // SilentSeconds.
            silence.CancelAfter(TimeSpan.FromSeconds(SilentSeconds));
            int count = await stream.ReadAsync(buffer, silence.Token);
            if (count == 0)
                break;
            // Checked before writing; exactly MostBytes still passes.
            if (all.Length + count > MostBytes)
                throw new InvalidDataException($"more than {MostBytes} bytes");
            all.Write(buffer, 0, count);
            Interlocked.Add(ref received, count);
        }
        // A buffer filled to the brim is handed out without copying; otherwise ToArray cuts off
        // the unused end.
        return all.Length == all.Capacity ? all.GetBuffer() : all.ToArray();
    }

    /// <summary>Null for an address that isn't a file's.</summary>
    static string LocalPath(string address)
    {
        if (!address.Contains("://"))
            return address;
        return Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsFile ? uri.LocalPath : null;
    }

    public Awaiter GetAwaiter() => new(Send());

    public readonly struct Awaiter(WebRequest request) : INotifyCompletion
    {
        public bool IsCompleted => request.IsDone;
        /// <summary>
        /// Doesn't throw for a failed request; the awaiting code has to look at Result.
        /// </summary>
        public WebRequest GetResult() => request;
        /// <summary>
        /// Must run on the thread where Run finishes: a continuation added after Run has taken the
        /// list would not be called.
        /// </summary>
        public void OnCompleted(Action continuation) => request.continuations += continuation;
    }
}
