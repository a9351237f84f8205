namespace KivoroFramework.TaskControl;

public static class AsyncServiceAwait
{
    /// <summary>Awaiting a host call gives the call, failed or not.</summary>
    public static WaitAwaiter<ServiceBusCaller.AsyncService> GetAwaiter(this ServiceBusCaller.AsyncService call) => new(call);
}
