using System;
using System.Collections;
using System.Collections.Concurrent;
using framework.common;

namespace KivoroFramework.TaskControl;

/// <summary>Step-by-step work of everybody who has no update of his own. Driven by the boot object.</summary>
public static class GlobalTask
{
    static readonly TaskSystem.TaskSet tasks = new(), lateTasks = new();
    static readonly ConcurrentQueue<Action> concurrentTasks = new();
    static TaskSystem.TaskMap taskMap = new();

    static GlobalTask() => TestReset.Register(static () =>
    {
        tasks.Clear();
        lateTasks.Clear();
        concurrentTasks.Clear();
        taskMap = new();
    });

    public static void Update()
    {
        tasks.Run();
        taskMap.Run();
        while (concurrentTasks.TryDequeue(out var action))
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                YLog.Error(e, "ConcurrentAddTask");
            }
        }
    }

    public static void LateUpdate() => lateTasks.Run();

    public static void AddTask(TaskSystem.DoTask task) => tasks.Add(task);

    public static void AddLateTask(TaskSystem.DoTask task) => lateTasks.Add(task);

    /// <summary>Takes the place of the task of that name.</summary>
    public static void AddTask(string name, TaskSystem.DoTask task) => taskMap.Set(name, task);

    public static void StopTask(string name) => taskMap.Set(name, null);

    public static bool Running(string name) => taskMap.Contains(name);

    /// <summary>From any thread; runs on the main one in the next update.</summary>
    public static void ConcurrentAddTask(Action action) => concurrentTasks.Enqueue(action);

    /// <summary>The first step comes with the next run of the tasks, not here.</summary>
    public static void StartCoroutine(IEnumerator routine) => AddTask(TaskSystem.ToTask(routine));
}
