/// <summary>An outgoing message before it is cut into chunks. The body is JSON text, so that it can be sent again unchanged.</summary>
public struct SendInvoker
{
    public string ver, type, seq, body;
}

/// <summary>The header of a complete incoming message.</summary>
public struct ReceiveInvoker
{
    public string ver, type, seq;
}
