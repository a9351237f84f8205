/*
 * Runs WebRequest against small servers on the loopback address and checks how a request ends when
 * the answer is too long or stops halfway. Each test starts its server first, sends the request
 * and waits until IsDone, with 15 seconds as the outer limit so that a hanging request fails the
 * test instead of blocking it.
 */
using System;
using System.IO;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Xunit;

namespace Engine.Tests;

public class WebRequestTests
{
    [Theory]
    [InlineData(1_000_000, WebResult.Success)]
    [InlineData(999_999, WebResult.DataProcessingError)]
    public async Task An_answer_counts_as_long_as_it_is_unpacked(int most, WebResult expected)
    {
        // A million zero bytes pack into very few, so the limit of 999,999 can be exceeded by the
        // unpacked length alone. Disposing the gzip stream writes its end, which has to happen
        // before the bytes are sent.
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress, leaveOpen: true))
            gzip.Write(new byte[1_000_000]);
        // HttpListener wants a definite port, so the system picks a free one for the probe, which
        // must let go of it before the server starts.
        var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        string address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        using var server = new HttpListener();
        server.Prefixes.Add(address);
        server.Start();
        var answered = Task.Run(async () =>
        {
            var response = (await server.GetContextAsync()).Response;
            response.AddHeader("Content-Encoding", "gzip");
            response.Close(packed.ToArray(), true);
        });

        var request = new WebRequest(address) { MostBytes = most, TimeoutSeconds = 10 }.Send();
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 15_000));
        await answered;
        // An answer one byte over the limit leaves no bytes at all, not a cut-off part.
        Assert.Equal((expected, expected == WebResult.Success ? 1_000_000 : 0), (request.Result, request.Bytes.Length));
    }

    [Theory]
    [InlineData("")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nbegun")]
    public async Task An_answer_that_breaks_off_without_a_word_ends_as_a_failure(string begun)
    {
        var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var request = new WebRequest($"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/") { SilentSeconds = 1 }.Send();
        // The connection stays open until the method ends, so it is the second of silence that
        // ends the request and not a closed socket. One of the answers announces 100 bytes and
        // delivers 5.
        using var connection = await server.AcceptTcpClientAsync();
        connection.GetStream().Write(Encoding.ASCII.GetBytes(begun));
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 15_000));
        Assert.Equal((WebResult.ConnectionError, "Request timeout"), (request.Result, request.Error));
        server.Stop();
    }
}
