using System;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>
/// Requests and replies as numbered envelopes. Cuts long bodies, answers the host's heartbeat by sending lost replies again
/// and asking for requests that never came. Main thread only.
/// </summary>
public partial class SafePipe
{
    public const string PROTOCOL_VERSION = "2.0";
    public const string SEND = "invokeService", RESPONSE = "invokeCallback", HEARTBEAT = "invokeHeartbeat", RESEND = "invokeRecall";

    /// <summary>Hands one envelope text to the host.</summary>
    public delegate void DoInvoke(string text);

    public delegate void InInvoke(SendInvoker invoker);

    /// <summary>Serves one request of the host.</summary>
    public delegate void Listener(JToken body, SendResponse reply);

    public delegate void SendResponse(object body);

    public delegate void ReceiveResponse(JToken body);

    readonly ChunkLists messageNeedToMerge = new();
    readonly Action<string> doInvoke;
    readonly Sender sender;
    readonly Receiver receiver;

    public SafePipe(DoInvoke doInvoke, Listener listener)
    {
        this.doInvoke = doInvoke.Invoke;
        sender = new Sender(Invoke);
        receiver = new Receiver(Invoke, listener);
    }

    public void Send(object message, ReceiveResponse callBack) => sender.Send(message, callBack);

    public void Incomming(string text)
    {
        try
        {
            var message = SplitMessage.Read(text);
            string body = MergedMessage(message);
            if (body == null)
                return;
            JToken json;
            try
            {
                json = Json.Parse(body);
            }
            catch (Exception e)
            {
                YLog.Error(e, "SafePipeSystem Incomming Parse Body:" + body);
                return;
            }
            var header = new ReceiveInvoker { ver = message.ver, type = message.type, seq = message.seq };
            if (!receiver.Incomming(header, json))
                sender.Incomming(header, json);
        }
        catch (Exception e)
        {
            YLog.Error(e, "SafePipeSystem Incomming");
        }
    }

    string MergedMessage(in SplitMessage message)
    {
        if (message.count == 1)
            return message.bodyString;
        if (message.count < 1)
            return null;
        if (!string.IsNullOrEmpty(message.seq))
            return messageNeedToMerge.MergeMessages(message);
        YLog.Error("invalid message from native!");
        return null;
    }

    void Invoke(SendInvoker invoker) => SplitMessage.Write(invoker, doInvoke);
}
