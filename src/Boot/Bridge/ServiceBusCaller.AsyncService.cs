using System;
using System.Threading;
using framework.common;
using KivoroFramework.TaskControl;
using Newtonsoft.Json.Linq;

public partial class ServiceBusCaller
{
    public enum AsyncServiceState { Waiting, Success, Failed }

    /// <summary>The outcome of one call. There is no time-out: the host always answers.</summary>
    public class AsyncService : CallbackWaitResultBase<JToken, RemoteError>
    {
        readonly ExecutionContext begun = ExecutionContext.Capture();
        RemoteError error;
        JToken result;
        AsyncServiceState state;

        public override bool IsDone => state != AsyncServiceState.Waiting;
        public override bool IsValid => !IsDone || error.code == ErrorCode.Success;
        public override JToken Result => result;
        public override RemoteError Error => error;

        public void SetSuccess(JToken value)
        {
            result = value;
            state = AsyncServiceState.Success;
            CallAll();
        }

        public void SetError(RemoteError value)
        {
            error = value;
            state = AsyncServiceState.Failed;
            string text = value.result switch
            {
                null => "null",
                JToken token => token.Type == JTokenType.Null ? "null" : Json.TextOf(token),
                var other => other.ToString(),
            };
            try
            {
                if (text == "null")
                    result = null;
                else if (text != "")
                    result = Json.Parse(text);
            }
            catch (Exception e)
            {
                YLog.Error($"http Set Error result : {text}   ex : {e}");
            }
            CallAll();
        }

        /// <summary>What comes of an answer is for whom the question was.</summary>
        protected override void CallAll() => ExecutionContext.Run(begun, static call => ((AsyncService)call).CallBack(), this);

        void CallBack() => base.CallAll();

        /// <summary>A success callback that throws counts as a failure.</summary>
        public void AddCallback(Action<JToken> success, Action<RemoteError> failure = null) =>
            completed += () => Guard(() => success?.Invoke(result), failure);

        /// <summary>The result read as a T; a text is handed over without its quotes.</summary>
        public void AddCallback<T>(Action<T> success, Action<RemoteError> failure = null) =>
            completed += () => Guard(() => success?.Invoke(Convert<T>(result)), failure);

        /// <summary>The same, but exceptions reach the log only.</summary>
        public void AppendCallback<T>(Action<T> success, Action<RemoteError> failure = null) =>
            completed += () =>
            {
                if (IsValid)
                    success?.Invoke(Convert<T>(result));
                else
                    failure?.Invoke(error);
            };

        void Guard(Action success, Action<RemoteError> failure)
        {
            if (!IsValid)
            {
                failure?.Invoke(error);
                return;
            }
            try
            {
                success();
            }
            catch (ServiceException e)
            {
                YLog.Error(e, "ServiceBus AddCallback");
                failure?.Invoke(e.Err);
            }
            catch (Exception e)
            {
                string message = e.Message;
                YLog.Error(e, "ServiceBus AddCallback");
                failure?.Invoke(new RemoteError { code = ErrorCode.Unknown, msg = message });
            }
        }

        /// <summary>As the callbacks get it; throws when the result is nothing like a T.</summary>
        public static T Convert<T>(JToken result)
        {
            if (typeof(T) == typeof(string))
                return (T)(object)Json.TextOf(result);
            return result switch
            {
                null or { Type: JTokenType.Null } or JValue { Value: "" } => Activator.CreateInstance<T>(),
                JValue { Value: string json } => Json.Read<T>(json),
                _ => Json.Read<T>(result),
            };
        }
    }
}
