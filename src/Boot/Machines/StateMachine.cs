/*
 * Runs one current state out of a table filled by AddState. Start enters the start state, Enter
 * exits the current state before entering the next, Update passes the call on, and Stop exits and
 * ends the run. Outside a run, Enter and Update do nothing. Two constructor flags add timing
 * through DiagnosticsInfo and a log line for each entry.
 */
using System;
using System.Collections.Generic;
using Engine;
using framework.common;

namespace KivoroFramework;

/// <summary>
/// States by the values of an enumeration, one of them current. A change to the current state leaves and enters it again.
/// A state may ask for the next change from its Enter or Update, never from its Exit.
/// </summary>
public partial class StateMachine<T>
{
    readonly Dictionary<T, IState<T>> _stateDicts = [];
    readonly T _startStateType;
    readonly bool _useStopWatch, _needLogInfo;
    IState<T> _currentState, _prevState;
    /// <summary>
    /// Stays null unless the stopwatch is asked for; each Start makes a new one, so times do not
    /// add up over runs.
    /// </summary>
    DiagnosticsInfo _dInfo;
    string _logHead = "[StateMachine<T>] ";

    public StateMachine(T startStateType, bool useStopWatch = false, bool needLogInfo = false)
    {
        _startStateType = startStateType;
        _useStopWatch = useStopWatch;
        _needLogInfo = needLogInfo;
    }

    public bool Running { get; private set; }

    public IState<T> CurrentState => _currentState;

    /// <summary>
    /// Before the first Start this answers the start state's type, although nothing has been
    /// entered.
    /// </summary>
    public T CurrentStateType => _currentState == null ? _startStateType : _currentState.StateType;

    /// <summary>
    /// Throws from Start until the first change, since Start clears the previous state.
    /// </summary>
    public T PrevStateType => _prevState == null ? throw new Exception("Invalid Prev State") : _prevState.StateType;

    /// <summary>
    /// Writes the type into the state, so one object cannot serve under two types; a type added
    /// twice throws.
    /// </summary>
    public void AddState(T type, IState<T> state)
    {
        state.StateType = type;
        _stateDicts.Add(type, state);
    }

    public void Start(params object[] args)
    {
        if (_useStopWatch || _needLogInfo)
            InitLog();
        if (_useStopWatch)
        {
            _dInfo = new DiagnosticsInfo();
            _dInfo.Start(_startStateType);
        }
        if (_needLogInfo)
            Log(">>>>>>>>>>>>>>start.");
        // All fields are set before the state's Enter runs, so that it may ask for the next change
        // at once.
        _prevState = null;
        Running = true;
        _currentState = _stateDicts[_startStateType];
        LogEnter();
        _currentState.Enter(args);
    }

    public void Enter(T type, params object[] args)
    {
        if (Running)
            Enter(_stateDicts[type], args);
    }

    public void Enter(IState<T> state, params object[] args)
    {
        if (!Running)
            return;
        _prevState = _currentState;
        // The old state is still current during its Exit; only afterwards is it replaced.
        _prevState?.Exit();
        if (_useStopWatch)
            _dInfo.ChangeState(state.StateType);
        // Set before Enter, which comes last: a change asked for in there then exits this state
        // and not the old one.
        _currentState = state;
        LogEnter();
        state.Enter(args);
    }

    public void Update()
    {
        if (Running)
            _currentState?.Update();
    }

    public void Stop()
    {
        // Exit still sees Running as true. The state stays in CurrentState after the stop.
        _currentState?.Exit();
        Running = false;
        if (_useStopWatch && _dInfo != null)
        {
            _dInfo.Stop();
            Log("<<<<<<<<<<<<<<stop. DiagnosticsInfo is\n" + _dInfo.Info());
        }
        else if (_needLogInfo)
        {
            Log("<<<<<<<<<<<<<<stop.");
        }
    }

    /// <summary>The timing report, or an empty text.</summary>
    public string GetDInfo() => _dInfo?.Info() ?? "";

    void InitLog()
    {
        // Any colour from 000000 to FFFFFF, to tell machines apart in the log; 255 is written as
        // 0000FF, followed by FF for full opacity.
        int color = Random.Shared.Next(0x1000000);
        _logHead = $"<color=#{color:X6}FF>[{GetType().FullName}] </color>";
    }

    void Log(string message) => YLog.Debug($"{_logHead}[{Time.Frame}]{message}");

    void LogEnter()
    {
        if (_needLogInfo)
            Log($"-------> {_currentState.StateType}.");
    }
}
