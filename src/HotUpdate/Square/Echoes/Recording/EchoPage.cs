using State = EchoPageStateMachine.StateType;

/// <summary>A page on which a post is answered, and then shown among its answers.</summary>
public class EchoPage
{
    /// <summary>The latest one.</summary>
    public static EchoPage CacheEchoPageForRecord;

    static EchoPage() => TestReset.Register(static () => CacheEchoPageForRecord = null);

    public EchoPageStateMachine EchoMachine { get; private set; }

    public void OnEnter()
    {
        EchoMachine ??= new();
        if (!EchoMachine.Running)
            EchoMachine.Start();
    }

    EchoListState List => EchoMachine is { Running: true, CurrentStateType: State.EchoListState } ? EchoMachine.CurrentState as EchoListState : null;

    public void OnResume() => List?.OnResume();

    public void OnPause() => List?.OnPause();

    public void OnExit()
    {
        if (EchoMachine is { Running: true })
            EchoMachine.Stop();
    }

    public void OpenEchoBorn(EchoRecordModule.CreateParam param)
    {
        OnEnter();
        EchoMachine.Enter(State.EchoRecordState, param);
    }

    /// <param name="showOffInfo">Its first post is the one that is answered.</param>
    public void OpenEchoList(ShowoffRetOfSingleShowoff showOffInfo) => EchoMachine.Enter(State.EchoListState, showOffInfo);

    /// <summary>To the answers if they were there before, else away from the page.</summary>
    public void Pop()
    {
        if (EchoMachine.PrevStateType == State.EchoListState)
            EchoMachine.Enter(State.EchoListState);
        else
            HotUpdate.Application.NAModuleManage.NAModuleMgr.Instance.PopModule(null);
    }
}
