/*
 * Holds an outcome that the producer sets from outside. Each setter stores its fields first and
 * calls CallAll last, because CallAll runs callbacks only while IsDone is true, and they may read
 * the outcome at once.
 */
namespace KivoroFramework.TaskControl;

/// <summary>Completed by its producer, who hands it out as <see cref="ICallbackWaitResult{T}"/>. An error text makes it invalid.</summary>
public class CallbackWaitResult<T> : CallbackWaitResultBase<T>
{
    T _result;
    string _error;
    bool finished;

    public override bool IsDone => finished;
    public override bool IsValid => !finished || Error == null;
    public override T Result => _result;
    public override string Error => _error;

    public void SetResult(T result)
    {
        finished = true;
        _result = result;
        CallAll();
    }

    public void SetError(string msg)
    {
        finished = true;
        _error = msg;
        CallAll();
    }
}

/// <summary>The same with an error of its own type.</summary>
public class CallbackWaitResult<T, E> : CallbackWaitResultBase<T, E>
{
    T _result;
    E _error;
    /// <summary>
    /// Kept apart from _error, so that null or the default value of E can be an error too.
    /// </summary>
    bool isError;
    bool finished;

    public override bool IsDone => finished;
    public override bool IsValid => !finished || !isError;
    public override T Result => _result;
    public override E Error => _error;

    public void SetResult(T result)
    {
        finished = true;
        _result = result;
        isError = false;
        CallAll();
    }

    public void SetError(E msg)
    {
        finished = true;
        _error = msg;
        isError = true;
        CallAll();
    }

    /// <summary>
    /// Fails without an error value: Error keeps what it had, default(E) if none was set.
    /// </summary>
    public void SetError()
    {
        isError = true;
        finished = true;
        CallAll();
    }
}
