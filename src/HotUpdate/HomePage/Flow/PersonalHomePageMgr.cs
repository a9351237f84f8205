/*
 * Starts, drives and ends the home page. Init ties messages and the frame update to one lifetime
 * and builds a new state machine; Clear ends that lifetime and closes the panels. Inside such a
 * run each load has its own Opening, renewed by the init state and ended on reload or quit.
 * CheckNaMsg decides from the person's account whether the page goes on or turns to its error
 * state. PersonalHomePageUIFuncCenter answers screen messages with camera changes and the quit
 * message with the quit state.
 */
using System;
using App.Data.Models;

/// <summary>Runs one opening of a home page at a time.</summary>
public class PersonalHomePageMgr : Singleton<PersonalHomePageMgr>
{
    const float LongestWait = 10;
    /// <summary>
    /// ClosePanel closes only these, so a further panel that should go with the page has to be
    /// added here.
    /// </summary>
    static readonly UIType[] panels =
    [
        UIType.PersonalHomePageLoadingPanel, UIType.PersonalHomePagePreviewPanel, UIType.PersonalHomePageErrorStatePanel,
        UIType.CommonConfirmPanel,
        UIType.VisibleRangePanel, UIType.CommonHandlePanel, UIType.EchoSquareDetailPanel, UIType.PersonalHomePageFootPrintsEntryPanel,
        UIType.ContainerPhotoPreviewPanel,
    ];

    /// <summary>
    /// Null while the page isn't running, which makes a second Clear do nothing.
    /// </summary>
    Lifetime _running;
    bool _haveBuryPoint, _haveData, _isUnknownStatus;

    public PersonalHomePageStateMachine PersonalHomePageStateMachine { get; private set; }
    public PersonalHomePageUIFuncCenter PersonalHomePageUIFuncCenter { get; private set; }
    public PersonalHomePageDataModule PersonalHomePageDataModule => DataManager.Instance.PersonalHomePageDataModule;

    /// <summary>
    /// One for each time that the page loads. What the page asks or waits for ends with it, so that nothing late reaches the next one.
    /// </summary>
    public Lifetime Opening { get; private set; } = new();

    public void Init()
    {
        // Ends an earlier run first; otherwise its listeners and frame update would go on beside
        // the new ones.
        Clear();
        _running = new();
        _running.Hear(MsgType.HomePageBuryPointFullScreen, OnHomePageBuryPointFullScreen);
        _running.Hear<bool>(MsgType.HomePageIsUnknownStatus, OnHomePageIsUnknownStatus);
        _running.EachFrame(OnUpdate);
        PersonalHomePageUIFuncCenter = new();
        PersonalHomePageUIFuncCenter.Init();
        PersonalHomePageStateMachine = new();
        // Starts only once the property is set, because helpers called by the states reach the
        // machine through this manager.
        PersonalHomePageStateMachine.Start();
    }

    /// <summary>
    /// The old lifetime ends before it is replaced, since afterwards nothing here could reach it to
    /// end it.
    /// </summary>
    internal void BeginOpening()
    {
        EndOpening();
        Opening = new();
    }

    /// <summary>
    /// The ended lifetime stays in Opening until the next BeginOpening. A reload ends the same one
    /// twice, so End has to bear that.
    /// </summary>
    internal void EndOpening() => Opening.End();

    public void Clear()
    {
        if (_running == null)
            return;
        // Goes first, so that no message or frame comes in while the rest is taken down.
        _running.End();
        _running = null;
        EndOpening();
        _haveBuryPoint = _haveData = false;
        ClosePanel();
        PersonalHomePageUIFuncCenter?.Dispose();
        PersonalHomePageUIFuncCenter = null;
    }

    public void ClosePanel()
    {
        foreach (var panel in panels)
            if (UIManager.Instance.GetUI(panel) != null)
                UIManager.Instance.CloseUI(panel, null, true);
    }

    /// <summary>The waiting view, until the returned action runs, the page has gone or nobody answers.</summary>
    public Action ShowWaiting()
    {
        // Three things can call Hide: the caller, the end of the opening and the time limit. The
        // flag lets only the first through, so a late one can't take down a waiting view shown
        // since by something else.
        bool isShown = true;
        UIManager.Instance.showWaiting(true, true);
        Opening.OnEnd(Hide);
        Opening.After(LongestWait, Hide);
        return Hide;

        void Hide()
        {
            if (!isShown)
                return;
            isShown = false;
            UIManager.Instance.hideWaiting();
        }
    }

    void OnUpdate()
    {
        PersonalHomePageStateMachine?.Update();
        CheckBuryPoint();
    }

    void OnHomePageBuryPointFullScreen() => _haveBuryPoint = true;

    void OnHomePageIsUnknownStatus(bool isUnknownStatus) => (_isUnknownStatus, _haveData) = (isUnknownStatus, true);

    /// <summary>
    /// The two messages can come in either order, even frames apart. The report goes out in the
    /// first update that finds both, and clearing both flags makes the next report wait for a new
    /// pair.
    /// </summary>
    void CheckBuryPoint()
    {
        if (!_haveBuryPoint || !_haveData)
            return;
        _haveBuryPoint = _haveData = false;
        PersonalHomePageUIBuryPoint.ExposePageAvatarFullScreen(!_isUnknownStatus);
    }

    /// <summary>Whether the person's page may be shown; else the page tells why not.</summary>
    /// <param name="isUpdate">The phone has just heard of a change.</param>
    public bool CheckNaMsg(PersonalHomePageNaMsg user, bool isUpdate)
    {
        var data = PersonalHomePageDataModule;
        if (user.IsNormal)
        {
            // True for a private person whom the viewer doesn't follow; false for a followed one,
            // a public one and the viewer's own page. The method returns true even so: the page
            // opens and only the posts are held back.
            data.ShowUnKnown = !data.EnterParams.IsMe() && user.IsPrivate && !user.IsFollow;
            // Only a change that leaves somebody else's posts visible reloads the page; the first
            // check and the viewer's own page don't.
            if (isUpdate && !data.ShowUnKnown && !data.EnterParams.IsMe())
                PersonalHomePageViewMgr.Instance.ReloadHomePage();
            return true;
        }
        data.RemoveRecordData();
        // LoadFailed goes along with whatever the account gives as the reason. NetError is set
        // only when offline, and then makes the error state wait for the network.
        PersonalHomePageHelper.ShowError(new()
        {
            AccountState = (AccountState)user.user_status,
            IsBlock = user.IsBlock,
            LoadFailed = true,
            NetError = !NetUtility.IsNetworkReachability(),
            IsPrivate = user.IsPrivate,
            IsFriend = user.IsFriend,
        });
        return false;
    }
}

/// <summary>Takes the camera along when the page becomes full or half.</summary>
public class PersonalHomePageUIFuncCenter
{
    /// <summary>
    /// Ended by Dispose and not renewed, so each run needs a new object, which Init of the manager
    /// makes.
    /// </summary>
    readonly Lifetime _life = new();

    public void Init()
    {
        _life.Hear(MsgType.HomePageUIFullScreen, OnPersonalHomePageUIFullScreen);
        _life.Hear(MsgType.HomePageUIHalfScreen, OnPersonalHomePageUIFullScreenToBefore);
        _life.Hear(MsgType.HomePageUIQuit, OnPersonalHomePageUIQuit);
    }

    public void Dispose() => _life.End();

    void OnPersonalHomePageUIFullScreen() =>
        Messenger.Broadcast(MsgType.HomePageCameraScreenChange, PersonalHomePageConst.GetFullScreenCamera());

    void OnPersonalHomePageUIFullScreenToBefore() =>
        Messenger.Broadcast(MsgType.HomePageCameraScreenChange, PersonalHomePageConst.GetHalfScreenPersonalHomePageCamera());

    void OnPersonalHomePageUIQuit() =>
        PersonalHomePageMgr.Instance.PersonalHomePageStateMachine?.Enter(PersonalHomePageStateMachine.StateType.PersonalHomePageQuitState);
}
