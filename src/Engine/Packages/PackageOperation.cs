/*
 * Turns a task into an operation that keeps its failure as text instead of throwing it. Run starts
 * the work at once through Drive, which records the outcome, sets IsDone and then wakes those who
 * await.
 */
using System;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Work on a package: ends with success or an error text. Can be awaited.</summary>
public class PackageOperation : Operation
{
    Action continuations;

    public bool Succeeded { get; private set; }
    public string Error { get; private set; } = "";

    internal static PackageOperation Run(Func<Task> work) => Run(new PackageOperation(), work);

    internal static T Run<T>(T operation, Func<Task> work) where T : PackageOperation
    {
        operation.Drive(work);
        return operation;
    }

    async void Drive(Func<Task> work)
    {
        try
        {
            await work();
            Succeeded = true;
        }
        catch (Exception e)
        {
            Error = e.Message;
        }
        // Comes after the outcome and before the continuations, which read both.
        IsDone = true;
        var waiting = continuations;
        continuations = null;
        waiting?.Invoke();
    }

    public Awaiter GetAwaiter() => new(this);

    public readonly struct Awaiter(PackageOperation operation) : INotifyCompletion
    {
        public bool IsCompleted => operation.IsDone;
        /// <summary>
        /// Doesn't throw after a failure, so whoever awaits must look at Succeeded.
        /// </summary>
        public PackageOperation GetResult() => operation;
        /// <summary>
        /// Continuations run on whichever thread ends Drive.
        /// </summary>
        public void OnCompleted(Action continuation) => operation.continuations += continuation;
    }
}

public sealed class VersionOperation : PackageOperation
{
    public string Version { get; internal set; } = "";
}
