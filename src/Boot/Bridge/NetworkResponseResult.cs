/// <summary>
/// Holds a success flag, a typed value and a remote error together.
/// </summary>
public struct NetworkResponseResult<T>
{
    public bool success;
    public T Value;
    public ServiceBusCaller.RemoteError error;
}
