/*
 * Leads a home page through its loading as a set of states that mostly poll in Update and enter
 * the next one themselves. The init state waits for the box and the preloaded resources, the load
 * state for the views, and the input state then takes taps. Errors come in through
 * PersonalHomePageHelper and end in the error state, which can ask for a reload. Reload clears the
 * page and starts at init again, while quit stops the machine. The states share the data module,
 * the view manager and the current Opening through their base class.
 */
using static PersonalHomePageStateMachine;

/// <summary>Takes one home page from an empty world to where the viewer can touch it.</summary>
public class PersonalHomePageStateMachine : StateMachine<StateType>
{
    public enum StateType
    {
        PersonalHomePageInitState, PersonalHomePageErrorState, PersonalHomePageWaitDataState, PersonalHomePageLoadState,
        PersonalHomePageWaitInputOperateState, PersonalHomePageQuitState, PersonalHomePageReloadState,
    }

    /// <summary>
    /// The state objects are made once and entered again on each reload, so what a state remembers
    /// must be reset in its Enter. A new StateType needs an AddState here before anything enters
    /// it.
    /// </summary>
    public PersonalHomePageStateMachine() : base(StateType.PersonalHomePageInitState)
    {
        AddState(StateType.PersonalHomePageInitState, new PersonalHomePageInitState(this));
        AddState(StateType.PersonalHomePageErrorState, new PersonalHomePageErrorState(this));
        AddState(StateType.PersonalHomePageWaitDataState, new PersonalHomePageWaitDataState(this));
        AddState(StateType.PersonalHomePageLoadState, new PersonalHomePageLoadState(this));
        AddState(StateType.PersonalHomePageWaitInputOperateState, new PersonalHomePageWaitInputOperateState(this));
        AddState(StateType.PersonalHomePageQuitState, new PersonalHomePageQuitState(this));
        AddState(StateType.PersonalHomePageReloadState, new PersonalHomePageReloadState(this));
    }
}

public abstract class PersonalHomePageState(PersonalHomePageStateMachine machine) : IState<StateType>
{
    protected readonly PersonalHomePageStateMachine stateMachine = machine;

    public StateType StateType { get; set; }

    protected static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;
    protected static PersonalHomePageViewMgr Views => PersonalHomePageViewMgr.Instance;
    /// <summary>
    /// Read anew at each use, because BeginOpening replaces the lifetime; a kept copy would belong
    /// to an earlier load.
    /// </summary>
    protected static Lifetime Opening => PersonalHomePageMgr.Instance.Opening;

    /// <summary>
    /// No state refuses, so the order of states rests on whoever calls Enter.
    /// </summary>
    public bool CanEnter() => true;

    public abstract void Enter(params object[] args);

    public virtual void Exit() { }

    public virtual void Update() { }

    protected static void Progress(float value) => Messenger.Broadcast(MsgType.HomePageLoadingProgressChanged, value);

    /// <summary>
    /// The opening ends first, so answers tied to it can't reach views and data that are being
    /// cleared. The entry message outlives this, which lets a reload open the same page.
    /// </summary>
    protected static void ClearPage()
    {
        PersonalHomePageMgr.Instance.EndOpening();
        Views.Clear();
        Views.Leave();
        PersonalHomePageResRetainPlayerMgr.Instance.Clear();
        PersonalHomePageNet.Instance.Clear();
        Data.Clear();
    }
}

public class PersonalHomePageInitState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    const float BeforeSign = 0.5f;

    bool _needShowLoading = true;

    public override void Enter(params object[] args)
    {
        // Comes first, so that what the following steps ask for belongs to the new load.
        PersonalHomePageMgr.Instance.BeginOpening();
        Data.InitPanelDone = false;
        _needShowLoading = true;
        Progress(PersonalHomePageConst.LoadStartProgressValue);
        PersonalHomePageResRetainPlayerMgr.Instance.Init();
        Views.Init();
        PersonalHomePageNet.Instance.Init();
    }

    public override void Update()
    {
        // Checked before the loading sign, so a page opened offline goes to its error without
        // showing one. The return keeps this state from going on after it has been left.
        if (!NetUtility.IsNetworkReachability())
        {
            PersonalHomePageHelper.NetError();
            return;
        }
        if (_needShowLoading)
            ShowLoading();
        if (Views.Box != null && PersonalHomePageResRetainPlayerMgr.Instance.IsPreLoadAllFinished())
            stateMachine.Enter(StateType.PersonalHomePageWaitDataState);
    }

    void ShowLoading()
    {
        _needShowLoading = false;
        // Even a caller who wants no loading sign gets one when the page takes longer than
        // BeforeSign.
        if (!Data.LoadingParams.NeedLoading)
        {
            // Mostly they are there at once.
            Opening.After(BeforeSign, () =>
            {
                // The page may be ready or failed by now. The loading panel would then come up
                // after the step that closes it and stay on top.
                if (Data.InitPanelDone || stateMachine.CurrentStateType == StateType.PersonalHomePageErrorState)
                    return;
                UIManager.Instance.ShowUI(UIType.PersonalHomePageLoadingPanel, ScreenType.Center_BackBtn);
                // Sent again after the panel is shown, since it wasn't there to hear the value
                // from Enter.
                Progress(PersonalHomePageConst.LoadDataProgressValue);
            });
            return;
        }
        // The action that hides the circle isn't kept, so it is left to the end of the opening or
        // the time limit in ShowWaiting.
        if (Data.LoadingParams.LoadingStyleEnum == LoadingStyle.Circle)
            PersonalHomePageMgr.Instance.ShowWaiting();
        else
            UIManager.Instance.ShowUI(UIType.PersonalHomePageLoadingPanel, PersonalHomePageHelper.CurrentScreenType);
    }
}

/// <summary>Loads the avatar with its post.</summary>
public class PersonalHomePageLoadState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    public override void Enter(params object[] args)
    {
        Progress(PersonalHomePageConst.LoadResProgressValue);
        // Takes away what an earlier load has put up before the new one starts.
        Views.Clear();
        Views.StartLoad();
        PersonalHomePageResRetainPlayerMgr.Instance.Refresh();
    }

    /// <summary>
    /// Asks each frame for the outcome. Finished is looked at first and wins if both are set.
    /// </summary>
    public override void Update()
    {
        if (Views.ViewLoadFinish)
            stateMachine.Enter(StateType.PersonalHomePageWaitInputOperateState);
        else if (Views.ViewLoadFailed)
            PersonalHomePageHelper.LoadFailed();
    }
}

public class PersonalHomePageWaitInputOperateState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    const int WelcomeFrames = 2;

    readonly EntityInputChecker _entityInputChecker = new();

    public override void Enter(params object[] args)
    {
        // The box is there by now, because the init state doesn't go on without it.
        _entityInputChecker.Initial(Views.Box.Camera, Click);
        PersonalHomePageUIBuryPoint.ProfileStopTrace();
        WelcomeOnce();
        // Also stops the delayed loading sign of the init state. It is set before the loading
        // panel closes, so the page already takes gestures when the viewer sees it.
        Data.InitPanelDone = true;
        UIManager.Instance.GetUI<PersonalHomePagePreviewPanel>(UIType.PersonalHomePagePreviewPanel).Alive()?.RefreshMoreBtn();
        UIManager.Instance.CloseUI(UIType.PersonalHomePageLoadingPanel);
    }

    /// <summary>Only what lies open can be tapped.</summary>
    public override void Update()
    {
        // The last check keeps a tap on a button from also reaching a photo behind it.
        if (Views.IsFullScreen && !Views.IsEchoStatus && !RaycastUtility.IsPointerOverUIObject())
            _entityInputChecker.Update();
    }

    static void Click(IRoomObj tapped)
    {
        // Anything else in the room, and null, is ignored.
        if (tapped is PhotoBoard or PhotoFrame)
            ContainerMod.EnterPreview(new HomePagePreviewStrategy().BuilderPhotoStrategy(tapped), false);
    }

    /// <summary>
    /// Once for each user id, and only on the viewer's own page. The flag is written when the
    /// welcome is planned, not when it runs; being tied to Opening, it doesn't run if the page goes
    /// within those two frames.
    /// </summary>
    static void WelcomeOnce()
    {
        string me = DataManager.GetMyUid();
        if (!Data.EnterParams.IsMe() || LocalStorageUtil.GetWelcomeShakeTipFlag(me))
            return;
        LocalStorageUtil.SetWelcomeShakeTipFlag(me);
        Opening.AfterFrames(WelcomeFrames, PersonalHomePageNet.Instance.Welcome);
    }
}

public class PersonalHomePageErrorState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    /// <summary>
    /// Reset on each entry, so an earlier network error can't make a later error of another kind
    /// reload.
    /// </summary>
    bool waitsForNetwork;

    public override void Enter(params object[] args)
    {
        PersonalHomePageNet.Instance.SetBarActive(false, false);
        UIManager.Instance.CloseUI(UIType.PersonalHomePageLoadingPanel);
        waitsForNetwork = false;
        // Without a reason only the loading panel and the bar go; no error panel opens and nothing
        // waits for the network.
        if (args is not [PersonalHomePageErrorStatePanelParams reason, ..])
            return;
        waitsForNetwork = reason.NetError;
        UIManager.Instance.ShowUI(UIType.PersonalHomePageErrorStatePanel, reason);
        PersonalHomePageUIBuryPoint.ProfileStopTrace();
    }

    /// <summary>Nobody has to tap when the network is back.</summary>
    public override void Update()
    {
        // An error raised online, such as a deleted post, doesn't get here and stays until
        // something else moves the page on.
        if (waitsForNetwork && NetUtility.IsNetworkReachability())
            Views.ReloadHomePage();
    }

    public override void Exit() => UIManager.Instance.CloseUI(UIType.PersonalHomePageErrorStatePanel);
}

public class PersonalHomePageReloadState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    /// <summary>
    /// Passes straight on to init within the same call, so there is no frame in which a reload
    /// waits. Panels close before the views and data behind them are cleared.
    /// </summary>
    public override void Enter(params object[] args)
    {
        PersonalHomePageMgr.Instance.ClosePanel();
        ClearPage();
        stateMachine.Enter(StateType.PersonalHomePageInitState);
    }
}

public class PersonalHomePageQuitState(PersonalHomePageStateMachine machine) : PersonalHomePageState(machine)
{
    /// <summary>
    /// The clearing lies in Exit, so it depends on Stop leaving the current state.
    /// </summary>
    public override void Enter(params object[] args) => stateMachine.Stop();

    public override void Exit()
    {
        ClearPage();
    }
}
