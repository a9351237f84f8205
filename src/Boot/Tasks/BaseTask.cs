using System;

namespace KivoroFramework.Task;

/// <summary>A longer job with a status, a result and listeners. Started once, or driven by the list or queue it is put in.</summary>
public abstract class BaseTask
{
    public enum TaskStatus { None, Running, Finish, Fail }

    public object Result;
    public string ErrorInfo;
    public bool IsChild;

    Action<object, string> _onFinish, _onFail;

    public TaskStatus Status { get; private set; }

    public bool IsFinish => Status == TaskStatus.Finish;
    public bool IsFail => Status == TaskStatus.Fail;

    public static T Create<T>() where T : BaseTask, new() => new();

    public virtual float GetProgress() => 0;
    public abstract void OnStart();
    public abstract void OnStop();
    public abstract void Update();

    public void Start()
    {
        if (IsChild)
            return;
        Status = TaskStatus.Running;
        TaskManager.Instance.Add(this);
        OnStart();
    }

    /// <summary>Ends it as finished, listeners included.</summary>
    public void Stop()
    {
        if (IsChild)
            return;
        TaskManager.Instance.Remove(this);
        Finish();
        OnStop();
    }

    /// <summary>Ends it without telling anybody.</summary>
    public void Cancel()
    {
        if (IsChild)
            return;
        TaskManager.Instance.Remove(this);
        OnStop();
    }

    protected void Finish()
    {
        Status = TaskStatus.Finish;
        _onFinish?.Invoke(Result, ErrorInfo);
    }

    protected void Fail()
    {
        Status = TaskStatus.Fail;
        _onFail?.Invoke(Result, ErrorInfo);
    }

    /// <summary>Listeners get the result and the error text.</summary>
    public void AddListener(Action<object, string> onFinish, Action<object, string> onFail = null)
    {
        _onFinish += onFinish;
        _onFail += onFail;
    }

    public void RemoveListener(Action<object, string> onFinish) => _onFinish -= onFinish;

    public void RemoveListener()
    {
        _onFinish = null;
        _onFail = null;
    }
}
