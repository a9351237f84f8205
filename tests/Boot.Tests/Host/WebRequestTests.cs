/*
 * Runs web requests against a small HTTP server inside the test process, and against local files.
 * The constructor finds a free port and starts Serve on the thread pool, where it echoes method,
 * content type and body. The test thread meanwhile drives each request through End, which runs
 * frames until the request is done. Dispose closes the server before the base class cleans up.
 */
using System;
using System.Collections;
using System.IO;
using System.Net;
using System.Threading.Tasks;
using Engine;
using Xunit;
using WebRequest = Engine.WebRequest;

namespace Boot.Tests.Host;

public class WebRequestTests : FreshStart
{
    readonly HttpListener server = new();
    readonly string address;

    public WebRequestTests()
    {
        // A port in use makes Start throw, and the next one is tried. At 18900 the filter no
        // longer matches, so the exception goes out instead of the loop running on.
        for (int port = 18800; ; port++)
        {
            address = $"http://127.0.0.1:{port}/";
            server.Prefixes.Clear();
            server.Prefixes.Add(address);
            try
            {
                server.Start();
                break;
            }
            catch (HttpListenerException) when (port < 18900)
            {
            }
        }
        _ = Task.Run(Serve);
        MainThread.Adopt();
    }

    public override void Dispose()
    {
        // Closing also ends the accept that Serve is waiting in; its exception stays in the
        // discarded task.
        server.Close();
        base.Dispose();
    }

    async Task Serve()
    {
        while (server.IsListening)
        {
            var context = await server.GetContextAsync().ConfigureAwait(false);
            string path = context.Request.Url.AbsolutePath;
            // The request is left without an answer while the loop goes on serving others, which
            // gives the timeout and abort cases something to wait for.
            if (path == "/silent")
                continue;
            context.Response.StatusCode = path == "/missing" ? 404 : 200;
            string body = await new StreamReader(context.Request.InputStream).ReadToEndAsync().ConfigureAwait(false);
            await context.Response.OutputStream.WriteAsync(System.Text.Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {context.Request.ContentType} {body}")).ConfigureAwait(false);
            context.Response.Close();
        }
    }

    static WebRequest End(WebRequest request)
    {
        // The number of rounds is limited, so a request that hangs is returned unfinished and
        // fails the caller's assertion instead of blocking the run.
        for (int i = 0; i < 5000 && !request.IsDone; i++)
        {
            Frame();
            System.Threading.Thread.Sleep(1);
        }
        return request;
    }

    [Fact]
    public void Every_request_ends_with_its_kind_of_result()
    {
        MainThread.Adopt();
        var posted = End(WebRequest.Post(address + "echo", "[1]", "text/plain"));
        // The echo is 4 + 1 + 10 + 1 + 3 = 19 bytes, spaces included.
        Assert.Equal((WebResult.Success, "POST text/plain [1]", 19), (posted.Result, posted.Text, posted.BytesReceived));
        var missing = End(WebRequest.Get(address + "missing"));
        Assert.Equal((WebResult.ProtocolError, 404), (missing.Result, missing.StatusCode));
        // An error status still delivers the body.
        Assert.StartsWith("GET", missing.Text);
        Assert.Equal((WebResult.ConnectionError, "Request timeout"), Outcome(WebRequest.Get(address + "silent", 1)));
        var aborted = WebRequest.Get(address + "silent");
        aborted.Abort();
        Assert.Equal((WebResult.ConnectionError, "Request aborted"), Outcome(aborted));
        Assert.Equal(WebResult.ConnectionError, End(WebRequest.Get("http://127.0.0.1:1/")).Result);

        // Tuple items are evaluated from left to right, so Error is read after End has finished
        // the request.
        static (WebResult, string) Outcome(WebRequest request) => (End(request).Result, request.Error);
    }

    [Fact]
    public void Files_are_read_by_path_and_by_address()
    {
        MainThread.Adopt();
        // The blank and the # must be escaped in an address, where a bare # would begin a
        // fragment, but not in a path.
        string path = Path.Combine(Folder, "a file #1.txt");
        File.WriteAllText(path, "here");
        Assert.Equal("here", End(WebRequest.Get(path)).Text);
        Assert.Equal("here", End(WebRequest.Get(new Uri(path).AbsoluteUri)).Text);
        Assert.Equal(WebResult.ConnectionError, End(WebRequest.Get(path + "x")).Result);

        Run(CommonUtility.CopyFromStreamingAssets(path, path + ".copy"));
        Assert.Equal("here", File.ReadAllText(path + ".copy"));
        // With allowMissing an absent source logs nothing and leaves the earlier copy as it was.
        Run(CommonUtility.CopyFromStreamingAssets(path + "x", path + ".copy", allowMissing: true));
        Assert.Equal("here", File.ReadAllText(path + ".copy"));
        Assert.Empty(Errors);

        static void Run(IEnumerator steps)
        {
            // Steps the coroutine by hand and finishes each request it yields before asking for
            // the next step.
            while (steps.MoveNext())
                if (steps.Current is WebRequest request)
                    End(request);
        }
    }
}
