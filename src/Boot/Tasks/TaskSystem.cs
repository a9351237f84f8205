using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics;
using Engine;
using framework.common;

namespace KivoroFramework.TaskControl;

/// <summary>Tasks: small functions that are called once a frame until they say that they have finished.</summary>
public static partial class TaskSystem
{
    /// <summary>True when finished.</summary>
    public delegate bool DoTask();

    public delegate ICallbackWait FutureCall();

    /// <summary>What <see cref="CoStep"/> answers when the whole stack has ended.</summary>
    public sealed class CoEnd;

    public static readonly CoEnd coEnd = new();

    public static readonly DoTask Nothing = static () => true;

    public class Wait
    {
        public bool finish;

        public bool Done() => finish;
    }

    internal static bool RunTask(DoTask task)
    {
        try
        {
            return task();
        }
        catch (Exception e)
        {
            Report(e, "Task error");
            return true;
        }
    }

    /// <summary>A failure within the features is one line that ends with where it was caught.</summary>
    internal static void Report(Exception error, string where)
    {
        foreach (var frame in new StackTrace(error).GetFrames())
            if (frame.GetMethod()?.Module.Assembly.GetName().Name == "HotUpdate")
            {
                YLog.Error($"{error},{where}");
                return;
            }
        YLog.Error(error, where);
    }

    public static DoTask ToTask(Action action) => () =>
    {
        action();
        return true;
    };

    public static DoTask ToTask(IEnumerator routine)
    {
        List<IEnumerator> stack = [routine];
        return () => CoStep(stack) == coEnd;
    }

    /// <summary>
    /// One step of a routine and what it waits for, the outermost first in the stack. What ends at once costs no step;
    /// an object of a kind that is unknown here is handed back.
    /// </summary>
    public static object CoStep(List<IEnumerator> stack)
    {
        while (true)
        {
            var running = stack[^1];
            if (!running.MoveNext())
            {
                if (stack.Count == 1)
                    return coEnd;
                stack.RemoveAt(stack.Count - 1);
                continue;
            }
            var item = running.Current;
            while (true)
            {
                var nested = item switch
                {
                    IEnumerator routine => routine,
                    Operation operation => ToCoroutine(operation),
                    DoTask task => ToCoroutine(task),
                    _ => null,
                };
                if (nested == null)
                    return item;
                if (!nested.MoveNext())
                    break;
                stack.Add(nested);
                item = nested.Current;
            }
        }
    }

    public static IEnumerator ToCoroutine(Operation operation)
    {
        while (!operation.IsDone)
            yield return null;
    }

    public static IEnumerator ToCoroutine(DoTask task)
    {
        while (!task())
            yield return null;
    }

    /// <summary>Tells the callback once how the routine ended: null, or the exception.</summary>
    public static IEnumerator WrapFinally(IEnumerator routine, Action<Exception> error)
    {
        List<IEnumerator> stack = [routine];
        while (true)
        {
            object item;
            try
            {
                item = CoStep(stack);
            }
            catch (Exception e)
            {
                Report(e, "WrapFinally");
                error(e);
                yield break;
            }
            if (item == coEnd)
            {
                error(null);
                yield break;
            }
            yield return item;
        }
    }

    /// <summary>One after another; entries appended while it runs run too.</summary>
    public static DoTask ToQueue(List<DoTask> tasks) => Queue(tasks);

    public static DoTask ToQueue(params DoTask[] tasks) => Queue(tasks);

    static DoTask Queue(IList<DoTask> tasks)
    {
        int at = 0;
        return () =>
        {
            while (at < tasks.Count && tasks[at]())
                tasks[at++] = null;
            return at >= tasks.Count;
        };
    }

    /// <summary>One after another, empty entries left out; every run looks from the start.</summary>
    public static DoTask WaitList(List<DoTask> tasks) => Rescan(tasks);

    public static DoTask WaitList(params DoTask[] tasks) => Rescan(tasks);

    static DoTask Rescan(IList<DoTask> tasks) => () =>
    {
        for (int i = 0; i < tasks.Count; i++)
        {
            if (tasks[i] == null)
                continue;
            if (!tasks[i]())
                return false;
            tasks[i] = null;
        }
        return true;
    };

    public static DoTask ToTry(DoTask task, Action<Exception> error) => () =>
    {
        try
        {
            return task();
        }
        catch (Exception e)
        {
            Report(e, "ToTry b");
            error(e);
            return true;
        }
    };

    public static DoTask ToTry<T>(DoTask task, Action<T> error) where T : Exception => () =>
    {
        try
        {
            return task();
        }
        catch (T e)
        {
            Report(e, "ToTry");
            error(e);
            return true;
        }
    };

    /// <summary>Tells the callback how the task ended: null, or the exception.</summary>
    public static DoTask ToFinally(DoTask task, Action<Exception> error) => () =>
    {
        try
        {
            if (!task())
                return false;
        }
        catch (Exception e)
        {
            Report(e, "ToTry ToFinally");
            error(e);
            return true;
        }
        error(null);
        return true;
    };

    /// <summary>A second operation behind a first; without one, the first itself.</summary>
    public static ICallbackWait Future(ICallbackWait first, FutureCall future) =>
        future == null ? first : new FutureCalllbackWait(first, future);
}
