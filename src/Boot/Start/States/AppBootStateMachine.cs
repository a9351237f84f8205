/*
 * Runs the start as a chain in which each state enters the next one itself. The way is
 * FirstInitializeState, GetBootConfigState, InitYooAssetState and then GameBootStrapState, or
 * PrepareDataForHybrid first when code modules are enabled. GameBootStrapState calls Stop, which
 * ends the machine and runs the features' entry method.
 */
using Engine;
using framework.common;
using KivoroFramework;

namespace AppBoot.AppBootStateMachine;

/// <summary>Prepares what the features need before they run; its last state hands over to them.</summary>
public class AppBootStateMachine : StateMachine<AppBootStateMachine.StateType>
{
    /// <summary>
    /// The order here isn't the order of the run: InitYooAssetState stands last but comes third.
    /// </summary>
    public enum StateType
    {
        FirstInitializeState,
        GetBootConfigState,
        UpdateAllCatalogsState,
        DownloadMainContentState,
        PrepareDataForHybrid,
        LoadHotAssembliesState,
        SafeCheckState,
        GameBootStrapState,
        InitYooAssetState,
    }

    static AppBootStateMachine() => TestReset.Register(static () =>
    {
        EnableErrorLog = true;
        HasFinished = false;
    });

    public static bool EnableErrorLog = true;

    public static bool HasFinished { get; set; }

    public AppBootStateMachine() : base(StateType.FirstInitializeState, useStopWatch: true, needLogInfo: true)
    {
        HasFinished = false;
        AddState(StateType.FirstInitializeState, new FirstInitializeState(this));
        AddState(StateType.GetBootConfigState, new GetBootConfigState(this));
        AddState(StateType.InitYooAssetState, new InitYooAssetState(this));
        AddState(StateType.PrepareDataForHybrid, new PrepareDatasForHybrid(this));
        AddState(StateType.LoadHotAssembliesState, new LoadHotAssembliesState(this));
        AddState(StateType.GameBootStrapState, new GameBootStrapState(this));
    }

    /// <summary>
    /// Hides the base method, so the hand-over only happens when the call is made through this
    /// type; through the base type the machine would just stop.
    /// </summary>
    public new void Stop()
    {
        base.Stop();
        // Set before the features are looked up, so it stays true when finding or running them
        // throws.
        HasFinished = true;
        AppBoot.Instance.Stopwatch_Mark("AppBootStateMachine stop in GameBootStrapState", GetDInfo());
        var module = MainModule.Find();
        AppBoot.Instance.Stopwatch_Mark("Before GameLoader.Run");
        MainModule.Call(module, "GameLoader", "Run");
    }

    public void Log(string message) => YLog.Debug(Line(message));

    public void LogError(string message)
    {
        // With the flag off, failures still reach the log, at debug level.
        if (EnableErrorLog)
            YLog.Error(Line(message));
        else
            YLog.Debug(Line(message));
    }

    string Line(string message) => $"{Time.Frame}[AppBootSM][{CurrentStateType}] {message}";
}
