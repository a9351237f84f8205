using System;
using System.Collections.Generic;
using Google.Protobuf;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;
using RequestMethod = DovFramework.HttpUtility.RequestMethod;
using Code = Kivoro.Base.Protobuf.Code;
using Envelope = Kivoro.Base.Protobuf.Result;

/// <summary>
/// The way to ask the server. Every question gets its answer, whatever comes, and never after the end of the life that asked.
/// What can't be read is an error.
/// </summary>
public static class Asking
{
    const double Timeout = 10;

    /// <summary>Until a page has what it shows, it asks again after so many seconds; the last of them counts from then on.</summary>
    static readonly float[] Pauses = [3, 6, 12, 30];

    extension(Lifetime life)
    {
        /// <summary>Sent once: for what pays, posts, gives or changes something. When the answer is unknown, look up what has become of it.</summary>
        /// <param name="again">It may come twice without harm, as entering a room does: after a moment's trouble it is sent again.</param>
        public void Ask<T>(string path, object body, Action<Answer<T>> then, bool again = false) => life.Once(
            () => again ? life.Patiently(() => HttpRequest.HttpPostRequest(path, body, Timeout)) : HttpRequest.HttpPostRequest(path, body, Timeout),
            Read<T>, then);

        /// <inheritdoc cref="Ask{T}(Lifetime, string, object, Action{Answer{T}}, bool)"/>
        public void Ask<T>(string path, IMessage body, Action<Answer<T>> then, ServerFamily family = ServerFamily.Common, RequestMethod method = RequestMethod.Http) where T : class, IMessage, new() =>
            life.Once(() => SendMessage(path, body, family, method), ReadMessage<T>, then);

        /// <summary>
        /// For what a page shows: reads only, and goes on asking until it is there or refused, at once when the network is back. Meanwhile one
        /// answer tells that it is unknown, so that the page can say so; the good one follows.
        /// </summary>
        /// <param name="byPost">For paths that read, but want to be posted to.</param>
        public void Fetch<T>(string path, object query, Action<Answer<T>> then, bool byPost = false) => life.Until(
            () => HttpRequest.HttpServiceRequest(byPost ? "POST" : "GET", path, query, Timeout, () => !life.HasEnded), Read<T>, then);

        /// <inheritdoc cref="Fetch{T}(Lifetime, string, object, Action{Answer{T}}, bool)"/>
        public void Fetch<T>(string path, IMessage query, Action<Answer<T>> then, ServerFamily family = ServerFamily.Common) where T : class, IMessage, new() =>
            life.Until(() => life.Patiently(() => SendMessage(path, query, family, RequestMethod.Http)), ReadMessage<T>, then);

        /// <summary>For what goes on trying by itself: once more after a pause, or as soon as the network is back.</summary>
        /// <param name="failures">How often it has failed before. The pauses grow with it.</param>
        public void Again(int failures, Action go)
        {
            // A life of its own: the network may come back before its end.
            var pause = life.Part();
            pause.HearHost(UnityNetworkStateManager.KNetworkTypeChangedStr, _ => pause.AfterFrames(1, () =>
            {
                if (NetUtility.IsNetworkReachability())
                    Go();
            }));
            pause.After(Pauses[Math.Min(failures, Pauses.Length - 1)], Go);

            void Go()
            {
                pause.End();
                go();
            }
        }

        AsyncService Patiently(Func<AsyncService> send) => PatientCall.Send(send, () => !life.HasEnded);

        void Once<T>(Func<AsyncService> send, Func<AsyncService, Answer<T>> read, Action<Answer<T>> then)
        {
            if (life.HasEnded)
                return;
            if (send() is not { } call)
                then(Unreachable<T>());
            else
                call.completed += life.Guard(() => then(read(call)));
        }

        void Until<T>(Func<AsyncService> send, Func<AsyncService, Answer<T>> read, Action<Answer<T>> then)
        {
            int failures = 0;
            Go();

            void Go() => life.Once(send, read, answer =>
            {
                if (answer.IsUnknown)
                {
                    life.Again(failures++, Go);
                    if (failures > 1)
                        return;
                }
                then(answer);
            });
        }
    }

    static Answer<T> Unreachable<T>() => new(default, new() { code = (ServiceBusCaller.ErrorCode)503, msg = "no way to the server" }, false);

    static Answer<T> Unreadable<T>(string why, object result) => new(default, new() { code = ServiceBusCaller.ErrorCode.PaseError, msg = why, result = result }, false);

    static Answer<T> Read<T>(AsyncService call)
    {
        if (!call.IsValid)
            return new(default, call.Error, false);
        try
        {
            // Who wants just any answer may get an empty one.
            if (call.Result is T token)
                return new(token, default, true);
            if (Json.TextOf(call.Result) is { Length: > 0 } text)
                return new(typeof(T) == typeof(string) ? (T)(object)text : Json.Read<T>(text), default, true);
            return typeof(T) == typeof(JToken) ? new(default, default, true) : Unreadable<T>("a reply without a result", null);
        }
        catch (Exception e) when (e is Newtonsoft.Json.JsonException or FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            YLog.Error(e, $"No {typeof(T).Name} in an answer");
            return Unreadable<T>(e.Message, call.Result);
        }
    }

    static AsyncService SendMessage(string path, IMessage body, ServerFamily family, RequestMethod method) =>
        HttpRequest.HttpServicePbRequest("POST", path, (int)family, (int)method, new Dictionary<string, object> { ["pbString"] = body.ToByteString().ToBase64() }, Timeout);

    static Answer<T> ReadMessage<T>(AsyncService call) where T : class, IMessage, new()
    {
        if (!call.IsValid)
            return new(default, call.Error, false);
        try
        {
            var result = Envelope.Parser.ParseFrom(Convert.FromBase64String((string)call.Result["pbResult"]));
            if (result.Code != (int)Code.ScSuccess)
                return new(default, new() { code = (ServiceBusCaller.ErrorCode)result.Code, msg = result.Msg, tips = result.Reason }, false);
            var message = new T();
            if (result.Data != null && !result.Data.Is(message.Descriptor))
                return Unreadable<T>($"a {result.Data.TypeUrl} instead of a {message.Descriptor.FullName}", null);
            message.MergeFrom(result.Data?.Value ?? ByteString.Empty);
            return new(message, default, true);
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or FormatException or ArgumentException or NullReferenceException or InvalidOperationException)
        {
            YLog.Error(e, $"No {typeof(T).Name} in an answer");
            return Unreadable<T>(e.Message, call.Result);
        }
    }
}
