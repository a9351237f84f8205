/*
 * Serves the host's requests and keeps their answers for repetition. Incomming gives a request to
 * Serve, which opens a session under its number and calls the listener; the listener answers
 * through Reply, at once or later. A heartbeat lists the numbers the host still waits for, and
 * Compare brings the sessions into line with it. Sessions come from a pool and go back when
 * Compare drops them.
 */
using System;
using System.Collections.Generic;
using framework.common;
using Newtonsoft.Json.Linq;

public partial class SafePipe
{
    /// <summary>Requests of the host. Their replies are kept until a heartbeat no longer lists them.</summary>
    public class Receiver(InInvoke send, Listener listener)
    {
        public class Session
        {
            public SendInvoker invoker;
            /// <summary>
            /// Once replied is true, invoker holds the final answer. Visited has meaning just
            /// inside Compare and is false between heartbeats.
            /// </summary>
            public bool replied, visited;
        }

        readonly Dictionary<string, Session> sessions = [];
        /// <summary>
        /// Scratch list of Compare, kept to avoid a new one per heartbeat.
        /// </summary>
        readonly List<string> dropped = [];

        public bool Incomming(in ReceiveInvoker header, JToken body)
        {
            switch (header.type)
            {
                case SEND:
                    Serve(header.seq ?? "", body);
                    return true;
                case HEARTBEAT:
                    Compare((JArray)body);
                    return false;
                default:
                    return false;
            }
        }

        void Serve(string seq, JToken body)
        {
            // A request that comes twice must not run twice; its answer is repeated by Compare if
            // the host still lists it.
            if (sessions.ContainsKey(seq))
                return;
            var session = SessionPool<Session>.New();
            session.invoker = new SendInvoker { ver = PROTOCOL_VERSION, type = RESPONSE, seq = seq };
            // A pooled session may still carry the flags of its last use.
            session.replied = session.visited = false;
            // Added before the listener runs, because it may reply at once and Reply looks the
            // session up.
            sessions.Add(seq, session);
            try
            {
                listener(body, reply => Reply(seq, session, reply));
            }
            catch (Exception e)
            {
                YLog.Error(e, "SafePipeSystem Receiver Incomming");
                // A listener that throws before replying would leave the host waiting, so an empty
                // text is sent.
                if (!session.replied)
                    Reply(seq, session, "");
            }
        }

        void Reply(string seq, Session session, object body)
        {
            // Stops a second reply, and one that comes after the session was dropped and perhaps
            // reused under another number.
            if (!sessions.TryGetValue(seq, out var current) || current != session || session.replied)
            {
                YLog.Warning("Response duplicated!");
                return;
            }
            try
            {
                // Stored as text, so a repeated answer is the same even if the object has changed
                // since.
                session.invoker.body = Json.Write(body);
            }
            catch (Exception e)
            {
                YLog.Error(e, "SafePipeSystem reply");
                session.invoker.body = "\"\"";
            }
            session.replied = true;
            send(session.invoker);
        }

        void Compare(JArray waiting)
        {
            foreach (var element in waiting)
            {
                string seq = Json.TextOf(element);
                if (!sessions.TryGetValue(seq, out var session))
                {
                    // The host waits for a request that has no session here, so it is asked to
                    // send it again.
                    send(new SendInvoker { ver = null, type = RESEND, seq = seq, body = "null" });
                    YLog.Debug("msg__ SafePipe request resend!");
                    continue;
                }
                session.visited = true;
                if (session.replied)
                {
                    send(session.invoker);
                    YLog.Debug("msg__ SafePipe seply send again!");
                }
            }
            // With sessions 1, 2 and 3 and a heartbeat of 2 and 4, the loop above repeats 2 if it
            // was answered and asks for 4; this one marks 1 and 3 for removal.
            foreach (var (seq, session) in sessions)
            {
                if (!session.visited)
                    dropped.Add(seq);
                session.visited = false;
            }
            foreach (string seq in dropped)
            {
                sessions.Remove(seq, out var session);
                // The host stopped waiting before an answer was given.
                if (!session.replied)
                    YLog.Error("Unexpect drop session!");
                session.invoker = default;
                SessionPool<Session>.Delete(session);
            }
            dropped.Clear();
        }
    }
}
