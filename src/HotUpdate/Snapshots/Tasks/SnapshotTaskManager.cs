using System;
using System.Collections.Generic;
using System.Threading.Tasks;

/// <summary>Knows the task of every action and runs one at a time, each within its time.</summary>
public class SnapshotTaskManager : Singleton<SnapshotTaskManager>
{
    /// <summary>Seconds.</summary>
    public const float TimeOut = 25;
    const float LongestFrame = 0.1f, WhileDrawing = 0.25f;

    /// <summary>How long a run that was ended may take to clear up before the next one starts.</summary>
    const float ClearUpTime = 1;

    readonly SortedDictionary<string, Func<ServiceBusCaller.Request, ServiceBusCaller.Result, Task>> _moduleCallbacks = new(StringComparer.Ordinal);
    readonly Dictionary<string, string> _cancelActions = new() { ["FinishScreenshot"] = "RawData" };
    bool _isSnapshotRunning, _isCancelled;
    SnapshotTaskBase _currentSnapshotTask;

    public void Init() => RegisterAllSnapshotTask();

    void RegisterAllSnapshotTask()
    {
        _moduleCallbacks.Clear();
        RegisterSnapshotTask<MedianSnapshotTask>();
        RegisterSnapshotTask<GeneralSnapshotTask>();
        RegisterSnapshotTask<ToyCardSnapshotTask>();
        RegisterSnapshotTask<DressUpSnapshotTask>();
        RegisterSnapshotTask<FloatingSnapshotTask>();
        RegisterSnapshotTask<DollStickerSnapshotTask>();
        RegisterSnapshotTask<RatingScoreSnapshotTask>();
        RegisterSnapshotTask<PublishImageSnapshotTask>();
        RegisterSnapshotTask<CreatePoiSpaceSnapshotTask>();
        RegisterSnapshotTask<SequenceFramesSnapshotTask>();
        RegisterSnapshotTask<CoupleSnapshotTask>();
        RegisterSnapshotTask<AmoretTarotCardSnapshotTask>();
    }

    /// <summary>The first one of a name stays.</summary>
    public void RegisterSnapshotTask<T>() where T : SnapshotTaskBase, new()
    {
        var task = new T();
        _moduleCallbacks.TryAdd(task.ActionName, (request, result) => Run(task, request, result));
    }

    /// <summary>Ends with the run, whatever came of it; returns the same result.</summary>
    public async Task<ServiceBusCaller.Result> StartSnapshotTask(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        string action = request.action ?? "";
        if (_cancelActions.TryGetValue(action, out string other))
        {
            TryCancelSnapshotTask(other);
            return result;
        }
        if (TryGetSnapshotTaskOnRunning(action, out var task) && task.SnapshotStartupMode != SnapshotStartupMode.Multiple)
            TryCancelSnapshotTask(action);
        if (!_moduleCallbacks.TryGetValue(action, out var run))
        {
            result.Error = new NotSupportedException($"SnapshotService: Action {action} not found in module callbacks.");
            YLog.Error(result.Error.Message);
            return result;
        }
        while (_isSnapshotRunning)
            await Loop.NextFrame();
        await run(request, result);
        return result;
    }

    async Task Run(SnapshotTaskBase task, ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        _isSnapshotRunning = true;
        _isCancelled = false;
        _currentSnapshotTask = task;
        var work = Task.CompletedTask;
        try
        {
            task.OnEnter(request.param, result);
            work = Work(task);
            await Until(() => work.IsCompleted || _isCancelled, TimeOut);
            if (_isCancelled)
                throw new OperationCanceledException();
            if (!work.IsCompleted)
                throw new TimeoutException($"Snapshot task {task.ActionName} timed out after {TimeOut} seconds.");
            await work;
        }
        catch (Exception e)
        {
            result.Error = e;
            if (e is not OperationCanceledException)
                NativeUtil.LogService(e);
            if (!work.IsCompleted)
                await ClearUp(task, work);
        }
        finally
        {
            task.Dispose();
            _isSnapshotRunning = false;
        }
    }

    static async Task Work(SnapshotTaskBase task)
    {
        await task.OnPrepare();
        await task.OnTake();
    }

    /// <summary>Pictures are drawn between frames: a slow computer, which has fewer of them, gets more time.</summary>
    public static float PatientDelta => MathF.Min(Time.Delta, LongestFrame) * (Drawing.IsBehind ? WhileDrawing : 1);

    static async Task Until(Func<bool> isOver, float seconds)
    {
        for (; !isOver() && seconds > 0; seconds -= PatientDelta)
            await Loop.NextFrame();
    }

    /// <summary>Its scene has to be gone before the next one is built, however many more ask for that.</summary>
    static async Task ClearUp(SnapshotTaskBase task, Task work)
    {
        task.OnTryCancel();
        await Until(() => work.IsCompleted, ClearUpTime);
        // Its error was answered already.
        _ = work.Exception;
    }

    /// <summary>The run's caller gets an error; the next run starts once it has ended.</summary>
    public bool TryCancelSnapshotTask(string action)
    {
        if (!TryGetSnapshotTaskOnRunning(action, out var task))
            return true;
        _isCancelled = _isSnapshotRunning;
        return task.OnTryCancel();
    }

    public bool TryCancelSnapshotTask(SnapshotTaskBase task) => TryCancelSnapshotTask(task.ActionName);

    /// <summary>The task that started last, though its run may be over.</summary>
    public bool TryGetSnapshotTaskOnRunning(string action, out SnapshotTaskBase task)
    {
        task = _currentSnapshotTask;
        return task?.ActionName == action;
    }

    public bool TryGetSnapshotTaskOnRunning(Type type, out SnapshotTaskBase task)
    {
        task = _currentSnapshotTask;
        return task?.GetType() == type;
    }

    public bool TryGetSnapshotTaskOnRunning<T>(out T task) where T : SnapshotTaskBase
    {
        task = _currentSnapshotTask as T;
        return _currentSnapshotTask?.GetType() == typeof(T);
    }
}
