using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace framework.common;

/// <summary>Steps every five milliseconds on a thread of its own, from its waking to its end.</summary>
public class TaskMono : Behaviour
{
    const double StepMilliseconds = 5.0;

    readonly ManualResetEventSlim stop = new();
    Task worker;

    /// <summary>On the worker's thread.</summary>
    public virtual void OnTaskUpdate(float delta) { }

    /// <summary>On the main thread, when the worker has left.</summary>
    public virtual void OnTaskDestroy() { }

    public static double GetTimeStampMs() => (Time.Clock.GetUtcNow().UtcDateTime.Ticks - DateTime.UnixEpoch.Ticks) / 10_000;

    protected void Awake() => worker = Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning);

    void Work()
    {
        while (!stop.IsSet)
        {
            double started = GetTimeStampMs();
            OnTaskUpdate((float)(StepMilliseconds / 1000));
            double left = started + StepMilliseconds - GetTimeStampMs();
            if (left > 0)
                stop.Wait(TimeSpan.FromMilliseconds(left));
        }
    }

    protected void OnDestroy()
    {
        stop.Set();
        Task.WhenAny(worker).Wait();
        OnTaskDestroy();
    }
}
