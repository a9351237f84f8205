/*
 * Sends requests to the host and matches the replies by number. Send opens a session that keeps
 * the envelope and the callback; Incomming sends the envelope again on RESEND and completes the
 * session on RESPONSE. A session leaves the dictionary when its reply comes, and goes back to the
 * pool after the callback.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using framework.common;
using Newtonsoft.Json.Linq;

public partial class SafePipe
{
    /// <summary>Requests to the host. Each waits for its reply without limit.</summary>
    public class Sender(InInvoke send)
    {
        public class Session
        {
            public SendInvoker invoker;
            public ReceiveResponse callBack;
        }

        readonly Dictionary<string, Session> sessions = [];
        long seq;

        public void Send(object message, ReceiveResponse callBack)
        {
            // Written before a session is taken, so a message that can't be written leaves nothing
            // behind.
            string body = Json.Write(message);
            var session = SessionPool<Session>.New();
            string number = (++seq).ToString(CultureInfo.InvariantCulture);
            session.invoker = new SendInvoker { ver = PROTOCOL_VERSION, type = SEND, seq = number, body = body };
            session.callBack = callBack;
            // Stored before sending, so that the number is known when the host refers to it.
            sessions[number] = session;
            send(session.invoker);
        }

        public bool Incomming(in ReceiveInvoker header, JToken body)
        {
            switch (header.type)
            {
                case RESEND:
                    // A number already answered or unknown is passed over, but the message still
                    // counts as handled.
                    if (sessions.TryGetValue(header.seq ?? "", out var asked))
                        send(asked.invoker);
                    return true;
                case RESPONSE:
                    Complete(header.seq ?? "", body);
                    return true;
                default:
                    return false;
            }
        }

        void Complete(string number, JToken body)
        {
            // Removed before the callback runs, so a second reply finds nothing and the callback
            // can't run twice.
            if (!sessions.Remove(number, out var session))
            {
                YLog.Warning("Response duplicated");
                return;
            }
            try
            {
                // A failing callback is logged, and the session still reaches the pool.
                session.callBack?.Invoke(body);
            }
            catch (Exception e)
            {
                YLog.Error(e, "SafePipeSystem Sender Incomming");
            }
            session.invoker = default;
            // Otherwise the pooled session would keep alive what the callback holds.
            session.callBack = null;
            SessionPool<Session>.Delete(session);
        }
    }
}
