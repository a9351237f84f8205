using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using SQLitePCL;

namespace Host.Server;

/// <summary>
/// The server behind the phone app. The person at the window and everyone simulated come in through the same two doors;
/// a refused request throws <see cref="ServerError"/>.
/// </summary>
public sealed class PhoneServer
{
    const int LongestRequest = 4_000_000;

    /// <summary>In milliseconds. Nobody tries the same again later.</summary>
    const long Remembered = 600_000;

    /// <summary>Whoever prepares the opening may come in before it.</summary>
    static readonly AsyncLocal<bool> isInside = new();

    readonly TaskCompletionSource door;
    readonly Routes routes = new();
    readonly ServerTools tools;
    readonly Dictionary<(string User, string Attempt), (object Answer, long At)> given = [];
    Doors doors;

    public Faults Faults { get; } = new();

    /// <summary>What has to be done first. Until somebody lets them in, all requests wait.</summary>
    public Task Opening { get; private set; } = Task.CompletedTask;

    public bool IsOpen => door is not { Task.IsCompleted: false };

    /// <summary>Something stored can't be read any more. The next start puts it right.</summary>
    public bool IsDamaged { get; private set; }

    /// <summary>Tells it once.</summary>
    public event Action Damaged;

    /// <summary>Somebody can't have what they asked for.</summary>
    public event Action<string> Refused;

    /// <param name="isOpen">Otherwise <see cref="Open"/> gets it ready.</param>
    public PhoneServer(ServerTools tools, bool isOpen = true)
    {
        this.tools = tools;
        if (isOpen) Furnish();
        else door = new();
    }

    void Furnish()
    {
        var maker = new AreaMaker(tools);
        doors = maker.One<Doors>();
        foreach (var area in maker.All()) area.Map(routes);
        StoreSteps.Run(tools.Store);
        new FormerPictures(tools).Clear();
    }

    /// <summary>Gets everything ready and does this first, aside from the main thread.</summary>
    public void Open(Action first) => Opening = Task.Run(() =>
    {
        isInside.Value = true;
        Furnish();
        first();
        tools.Loop.Post(_ => LetIn(), null);
    });

    public void LetIn() => door.TrySetResult();

    /// <param name="attempt">See <see cref="ServerRequest"/>.</param>
    public async Task<JToken> Request(string user, string method, string path, JObject parameters = null, string attempt = "") =>
        (JToken)await Answer(new ServerRequest(user, method, Clean(path), parameters ?? [], Attempt: attempt));

    /// <inheritdoc cref="Request(string, string, string, JObject, string)"/>
    public async Task<IMessage> Request(string user, string path, byte[] message, string attempt = "") =>
        (IMessage)await Answer(new ServerRequest(user, "POST", Clean(path), [], message, attempt));

    async Task<object> Answer(ServerRequest request)
    {
        try { return await Handle(request); }
        catch (ServerError)
        {
            Refused?.Invoke(request.User);
            throw;
        }
    }

    Task<object> Handle(ServerRequest request)
    {
        if (isInside.Value) return Serve(request);
        if (IsOpen) return Receive(request);
        Task<object> answer = null;
        tools.Loop.Within(() => answer = Later());
        return answer;

        async Task<object> Later()
        {
            await door.Task;
            return await Receive(request);
        }
    }

    async Task<object> Receive(ServerRequest request)
    {
        if (request.User == Faults.CutOff) throw new ServerError(ServerError.TimedOut, "the phone is offline");
        var fault = Faults.Of(request.Path);
        if (fault.Silent) await new TaskCompletionSource().Task;
        if (fault.Delay > 0) await tools.Delay(fault.Delay);
        if (fault.Status >= 400) throw new ServerError(fault.Status, "fault on demand");
        return await Serve(request);
    }

    async Task<object> Serve(ServerRequest request)
    {
        if (!routes.Find(request, out var handler))
        {
            tools.Log.Once($"No server path {request.Method} {request.Path}");
            throw new ServerError(ServerError.NotFound, "no such path: " + request.Path);
        }
        if ((request.Protobuf?.Length ?? Size(request.Parameters)) > LongestRequest) throw new ServerError(ServerError.Malformed, "too long");
        try
        {
            if (!handler.AsksItself && request.Protobuf == null) doors.Ask(request);
            return handler.Now == null ? await handler.Later(request) : handler.IsOnce && request.Attempt != "" ? Once(handler, request) : tools.Store.Transaction(() => handler.Now(request));
        }
        catch (SqliteException e) when (StoreRescue.IsDamage(e))
        {
            tools.Log.Once($"{request.Path}: {e.Message}");
            var isNew = !IsDamaged;
            IsDamaged = true;
            if (isNew) Damaged?.Invoke();
            throw new ServerError(ServerError.Broken, "what is stored can't be read");
        }
        catch (SqliteException e) when (e.SqliteErrorCode is raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY)
        {
            tools.Log.Once($"{request.Path}: {e.Message}");
            throw new ServerError(ServerError.Full, "nothing can be written");
        }
        catch (Exception e) when (e is not (ServerError or SqliteException or OperationCanceledException))
        {
            // One request that goes wrong ends nothing else.
            tools.Log.Error($"{request.Path}: {e}");
            throw new ServerError(ServerError.Broken, "the server met a fault");
        }
    }

    object Once(Routes.Handler handler, ServerRequest request)
    {
        var key = (request.User, request.Attempt);
        if (!given.TryGetValue(key, out var before))
        {
            foreach (var old in given.Where(one => tools.NowMs - one.Value.At > Remembered).ToList()) given.Remove(old.Key);
            given[key] = before = (tools.Store.Transaction(() => handler.Now(request)), tools.NowMs);
        }
        // Whoever gets it may change it.
        return before.Answer is JToken answer ? answer.DeepClone() : before.Answer;
    }

    static string Clean(string path) => (path ?? "").Split('?')[0].Trim('/');

    static int Size(JToken token)
    {
        if (token is JValue value) return value.Value is string text ? text.Length : 8;
        var size = 0;
        foreach (var child in token.Children()) size += 8 + Size(child);
        return size;
    }
}
