using System;
using Engine;
using framework.common;

/// <summary>
/// Asks again when the way to the server failed: a blink of the network spoils no page. Only for what is read, or may come twice without harm.
/// </summary>
public static class PatientCall
{
    static readonly float[] Pauses = [0.4f, 0.8f, 1.6f];

    /// <summary>Who was kept waiting longer than this has waited enough.</summary>
    const double LongestWait = 4;

    /// <summary>Nobody answered, or the server couldn't. All else is an answer: asked again, it would be the same.</summary>
    public static bool IsPassing(ServiceBusCaller.RemoteError error) => (int)error.code is 408 or 429 or >= 500 and <= 599;

    /// <param name="isWanted">Whether somebody still waits for it.</param>
    public static ServiceBusCaller.AsyncService Send(Func<ServiceBusCaller.AsyncService> send, Func<bool> isWanted = null)
    {
        if (send() is not { } first)
            return null;
        var whole = new ServiceBusCaller.AsyncService();
        double began = Time.UnscaledNow;
        int run = TestReset.Run;
        Hear(first, 0);
        return whole;

        void Hear(ServiceBusCaller.AsyncService call, int failures) => call.completed += () =>
        {
            if (call.IsValid)
                whole.SetSuccess(call.Result);
            else if (failures == Pauses.Length || !IsPassing(call.Error) || Time.UnscaledNow - began > LongestWait)
                whole.SetError(call.Error);
            else
                Timers.After(Pauses[failures], () =>
                {
                    if (run != TestReset.Run)
                        return;
                    if (isWanted?.Invoke() != false && send() is { } next)
                        Hear(next, failures + 1);
                    else
                        whole.SetError(call.Error);
                }, unscaled: true);
        };
    }
}
