using System;
using System.Collections.Generic;
using KivoroFramework.Task;

/// <summary>Fetches what belongs to the signed-in user: first the own record, then the rest side by side. Starts anew at every sign-in.</summary>
public static class AvatarInfosRequestTasks
{
    static readonly Dictionary<Type, (Action<object, string> Finish, Action<object, string> Fail)> _taskSuccessAction = [];
    static TaskQueue _taskQueue;
    static Action _successAction, _failAction;
    static CancellableCallback<LocalUserInfoMsg> _localUser;

    static AvatarInfosRequestTasks() => TestReset.Register(static () =>
    {
        _taskQueue = null;
        _localUser = null;
        _successAction = _failAction = null;
        _taskSuccessAction.Clear();
    });

    public static void Init() => QueryLocalUser(Start);

    /// <summary>For somebody who signs in while the program runs.</summary>
    public static void StartAnew()
    {
        Start();
        QueryLocalUser(null);
    }

    static void QueryLocalUser(Action then) => _localUser = NativeServiceUtil.QueryLocalUserInfo(user =>
    {
        if (user == null)
            return;
        DataManager.GetMyModel().SetLocalUserInfoMsg(user);
        then?.Invoke();
    });

    public static void Start()
    {
        Stop();
        _taskQueue = new TaskQueue();
        _taskQueue.Add(new GetMyInfoTask());
        // Started from the last to the first.
        _taskQueue.Add(new TaskList
        {
            new GetMyAccountStateTask(),
            new GetGlobalConfigTask(),
            new GetVipInformationTask(),
            new GetVipSwitchTask(),
            new GetEcoSystemStateTask(),
            new GetEchoItemListTask(),
            new GetAppVersionTask(),
        });
        _taskQueue.Start();
        foreach (var (type, listeners) in _taskSuccessAction)
            _taskQueue.GetTasksList().Find(t => t.GetType() == type)?.AddListener(listeners.Finish, listeners.Fail);
        _taskSuccessAction.Clear();
        _taskQueue.AddListener(
            (_, _) => End(ref _successAction, "Cold Boot AvatarInfosRequestTasks Finished"),
            (_, _) => End(ref _failAction, "Cold Boot AvatarInfosRequestTasks Failed"));
    }

    /// <summary>A queue that is stopped counts as finished.</summary>
    public static void Stop()
    {
        _localUser?.Cancel();
        var queue = _taskQueue;
        _taskQueue = null;
        if (queue?.Status == BaseTask.TaskStatus.Running)
            queue.Stop();
    }

    /// <summary>Run once, for the next queue that ends.</summary>
    public static void OnComplete(Action success, Action fail)
    {
        _successAction = success;
        _failAction = fail;
    }

    /// <summary>Listens to one step of the next queue.</summary>
    public static void OnComplete<T>(Action<object, string> finish, Action<object, string> fail) where T : BaseTask =>
        _taskSuccessAction.TryAdd(typeof(T), (finish, fail));

    static void End(ref Action action, string text)
    {
        var once = action;
        action = null;
        once?.Invoke();
        YLog.Debug(text);
    }
}
