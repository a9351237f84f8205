/*
 * Runs queued commands in the order they were appended, at most one start a frame. Append only
 * stores; Update starts the next command once the current one reports IsDone.
 */
using System.Collections.Generic;

public interface IAsyncCommand
{
    bool IsDone { get; }
    void OnStart();
    void OnStop();
}

/// <summary>One command after the other, looked at once a frame.</summary>
public class AsyncCommandRunner : Singleton<AsyncCommandRunner>
{
    readonly Queue<IAsyncCommand> _commands = [];
    IAsyncCommand _currentCommand;

    protected override void InitInstance() => AppEntry.RegisterUpdate(Update);

    public void Append(IAsyncCommand command) => _commands.Enqueue(command);

    public void Clear()
    {
        _commands.Clear();
        // Only a command cut short gets OnStop; one that is done is simply dropped.
        _currentCommand?.OnStop();
        _currentCommand = null;
    }

    /// <summary>Nothing needs fetching again so far.</summary>
    public void RequestMyAvatarInfo() { }

    void Update()
    {
        if (_currentCommand is { IsDone: false })
            return;
        _currentCommand = null;
        // An empty queue sets the field to null.
        if (_commands.TryDequeue(out _currentCommand))
            _currentCommand.OnStart();
    }
}
