using System;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

public enum WebResult { InProgress, Success, ConnectionError, ProtocolError, DataError }

/// <summary>One GET or POST. It goes out with <see cref="Send"/> and is over on the main thread, once a frame; yield or await it until then.</summary>
public sealed class WebRequest(string url, string method = "GET", byte[] body = null) : Operation, IDisposable
{
    static readonly HttpClient client = new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(15) }) { Timeout = System.Threading.Timeout.InfiniteTimeSpan };

    readonly CancellationTokenSource cancelled = new();
    long received;
    bool sent;

    public string Url => url;

    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>Seconds until it fails; 0 for none.</summary>
    public int Timeout { get; set; }

    public long ReceivedBytes => Interlocked.Read(ref received);

    public WebResult Result { get; private set; }

    public int ResponseCode { get; private set; }

    public string Error { get; private set; }

    /// <summary>What the server sent, also with a failure; empty without an answer.</summary>
    public byte[] Data { get; private set; } = [];

    public string Text => System.Text.Encoding.UTF8.GetString(Data);

    /// <summary>Raised on the main thread, for failures too.</summary>
    public event Action<WebRequest> Completed;

    public WebRequest Send()
    {
        if (sent)
            throw new InvalidOperationException("a request is sent once");
        sent = true;
        if (Timeout > 0)
            cancelled.CancelAfter(TimeSpan.FromSeconds(Timeout));
        System.Threading.Tasks.Task.Run(Run);
        return this;
    }

    /// <summary>Ends it as failed.</summary>
    public void Abort()
    {
        if (!IsDone)
            cancelled.Cancel();
    }

    public void Dispose() => Abort();

    async System.Threading.Tasks.Task Run()
    {
        var result = WebResult.ConnectionError;
        int code = 0;
        string error = null;
        byte[] data = [];
        try
        {
            using var message = new HttpRequestMessage(new HttpMethod(method), url);
            if (body != null)
                message.Content = new ByteArrayContent(body);
            foreach (var (name, value) in Headers)
                if (!message.Headers.TryAddWithoutValidation(name, value))
                    message.Content?.Headers.TryAddWithoutValidation(name, value);
            using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancelled.Token).ConfigureAwait(false);
            code = (int)response.StatusCode;
            data = await Read(response).ConfigureAwait(false);
            result = response.IsSuccessStatusCode ? WebResult.Success : WebResult.ProtocolError;
            if (result != WebResult.Success)
                error = $"HTTP {code} {response.ReasonPhrase}";
        }
        catch (Exception e)
        {
            error = cancelled.IsCancellationRequested ? "Request aborted" : e.Message;
        }
        MainThread.Post(() => End(result, code, error, data));
    }

    async Task<byte[]> Read(HttpResponseMessage response)
    {
        using var stream = await response.Content.ReadAsStreamAsync(cancelled.Token).ConfigureAwait(false);
        var all = new MemoryStream();
        var part = new byte[32 * 1024];
        int count;
        while ((count = await stream.ReadAsync(part, cancelled.Token).ConfigureAwait(false)) > 0)
        {
            all.Write(part, 0, count);
            Interlocked.Add(ref received, count);
        }
        return all.ToArray();
    }

    void End(WebResult result, int code, string error, byte[] data)
    {
        Result = result;
        ResponseCode = code;
        Error = error;
        Data = data;
        IsDone = true;
        cancelled.Dispose();
        Completed?.Invoke(this);
    }
}
