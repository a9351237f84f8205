using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using static ServiceBusCaller;

/// <summary>Every question gets exactly one answer, also when the server has nothing to say; none comes once the square has gone.</summary>
public abstract class SquareRequests(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    protected delegate void Answer(bool isSuccess, string text, RemoteError error);

    bool isDisposed;

    public override void Init() { }

    public override void OnDispose() => isDisposed = true;

    protected void Post(string path, Dictionary<string, object> body, Answer answer) =>
        Ask(result => NetUtility.HttpPostRequest(new() { URL = path, NetName = nameof(MapSquareNet), Obj = body }, result), answer);

    protected void Get(string path, Dictionary<string, object> query, Answer answer) =>
        Ask(result => NetUtility.HttpGetRequest(new() { URL = path, NetName = nameof(MapSquareNet), Dic = query }, result), answer);

    /// <summary>A reply that is nothing like a T counts as a failure.</summary>
    protected void Post<T>(string path, Dictionary<string, object> body, Action<bool, T> answer) where T : class => Post(path, body, Typed(answer));

    protected void Get<T>(string path, Dictionary<string, object> query, Action<bool, T> answer) where T : class => Get(path, query, Typed(answer));

    static Answer Typed<T>(Action<bool, T> answer) where T : class => (isSuccess, text, _) =>
    {
        var reply = isSuccess ? Read<T>(text) : null;
        answer?.Invoke(reply != null, reply);
    };

    void Ask(Func<HotUpdate.FrameWork.Utility.RequestResult, AsyncService> send, Answer answer)
    {
        bool isAnswered = false;
        var call = send(new() { ResultAction = reply => Tell(reply.Success, reply.ResultStr, reply.Async?.Error ?? default) });
        if (call == null)
            Tell(false, null, default);
        else
            call.completed += () => Tell(call.IsValid, null, call.Error);

        void Tell(bool isSuccess, string text, RemoteError error)
        {
            if (isAnswered)
                return;
            isAnswered = true;
            if (!isDisposed)
                answer(isSuccess, text, error);
        }
    }

    /// <summary>For what a square shows: until it is there. Entries that can't be read are missing alone.</summary>
    protected static void Fetch<T>(Lifetime life, string path, Dictionary<string, object> query, Action<Answer<T>> then) where T : class =>
        life.Fetch<string>(path, query, answer =>
        {
            var reply = Read<T>(answer.Value);
            then(new(reply, answer.Error, reply != null));
        }, byPost: true);

    /// <summary>For long texts, which would hold up a frame. The answer comes in a later one, unless the square has gone.</summary>
    /// <param name="prepare">What else can be done beside the main thread; not for null.</param>
    protected void ReadAside<T>(string text, Action<T> prepare, Action<T> answer) where T : class => System.Threading.Tasks.Task.Run(() =>
    {
        var reply = Read<T>(text);
        try
        {
            if (reply != null)
                prepare(reply);
        }
        catch (Exception e)
        {
            // Without an answer the square would wait for ever.
            YLog.Error(e, $"Reading a {typeof(T).Name}");
        }
        MainThread.Post(() =>
        {
            if (!isDisposed)
                answer(reply);
        });
    });

    /// <summary>Null for what is nothing like a T.</summary>
    protected static T Read<T>(string text) where T : class
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            return Json.Read<T>(text, static problem => YLog.Error(problem, $"Somebody is missing in a {typeof(T).Name}"));
        }
        catch (JsonException e)
        {
            YLog.Error(e, $"The square got no {typeof(T).Name}");
            return null;
        }
    }
}
