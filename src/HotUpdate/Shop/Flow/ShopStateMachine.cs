/*
 * Leads the shop through its states, each of which names its successor in Update. The path runs
 * from ShopInitState to ShopWaitDataState, which asks for the menus, then to ShopLoadState and
 * ShopWaitInputOperateState; each later preview enters ShopLoadState again from ShopUIFuncCenter.
 * ShopQuitState stops the machine and cleans up as it is left. The states share ShopDataModule,
 * which holds the chosen item and the shop's type.
 */
using System;
using StateType = ShopStateMachine.StateType;

/// <summary>The shop from its opening to its end: its menus come, something is chosen, loads and is shown, again and again.</summary>
public class ShopStateMachine : StateMachine<StateType>
{
    public enum StateType { ShopInitState, ShopErrorState, ShopWaitDataState, ShopLoadState, ShopWaitInputOperateState, ShopQuitState }

    public ShopStateMachine() : base(StateType.ShopInitState)
    {
        AddState(StateType.ShopInitState, new ShopInitState(this));
        AddState(StateType.ShopErrorState, new ShopErrorState(this));
        AddState(StateType.ShopWaitDataState, new ShopWaitDataState(this));
        AddState(StateType.ShopLoadState, new ShopLoadState(this));
        AddState(StateType.ShopWaitInputOperateState, new ShopWaitInputOperateState(this));
        AddState(StateType.ShopQuitState, new ShopQuitState(this));
    }
}

public abstract class ShopState(ShopStateMachine stateMachine) : IState<StateType>
{
    public StateType StateType { get; set; }

    protected static ShopDataModule Data => DataManager.Instance.ShopDataModule;

    protected void Go(StateType next) => stateMachine.Enter(next);

    protected void Stop() => stateMachine.Stop();

    public bool CanEnter() => true;

    public virtual void Enter(params object[] args) { }

    public virtual void Update() { }

    public virtual void Exit() { }
}

public class ShopInitState(ShopStateMachine machine) : ShopState(machine)
{
    public override void Enter(params object[] args)
    {
        ShopResMgr.Instance.Init();
        ShopViewMgr.Instance.Init();
        ItemShopMod.Instance.Init();
    }

    /// <summary>
    /// Moves on only with an update, after Enter has set up the resources, views and data.
    /// </summary>
    public override void Update() => Go(StateType.ShopWaitDataState);
}

public class ShopErrorState(ShopStateMachine machine) : ShopState(machine)
{
    /// <summary>
    /// Once the network is reachable, entering ShopWaitDataState asks for the menus again.
    /// </summary>
    public override void Update() => Go(NetUtility.IsNetworkReachability() ? StateType.ShopWaitDataState : StateType.ShopErrorState);
}

public class ShopWaitDataState(ShopStateMachine machine) : ShopState(machine)
{
    public override void Enter(params object[] args) => NetManager.Instance.ItemShopNet.GetCategoryListFromService((int)Data.ShopType, Data.IsTempFitting);

    public override void Update()
    {
        // SetShopItemUIItem makes DataOk true. A preview enters ShopLoadState by itself; this
        // check also catches an item that was set without one.
        if (Data.DataOk)
            Go(StateType.ShopLoadState);
    }
}

public class ShopLoadState(ShopStateMachine machine) : ShopState(machine)
{
    public override void Enter(params object[] args)
    {
        // What was still loading ends first, which counts as finished.
        ShopResMgr.Instance.Clear();
        ShopViewMgr.Instance.Clear();
        try
        {
            ShopResMgr.Instance.Load();
        }
        catch (Exception e)
        {
            // Of a kind that this shop can't show: its card is free again.
            YLog.Error(e, "ShopLoadState");
            ShopViewMgr.Instance.HideLoading();
        }
    }

    public override void Update()
    {
        if (ShopViewMgr.Instance.ViewLoadFinish)
            Go(StateType.ShopWaitInputOperateState);
    }
}

public class ShopWaitInputOperateState(ShopStateMachine machine) : ShopState(machine)
{
    /// <summary>
    /// The item is dropped once shown, while DataOk stays true. With no Update of its own, this
    /// state is left from outside, by a preview or by quitting.
    /// </summary>
    public override void Enter(params object[] args) => Data.ResetShopItem();
}

public class ShopQuitState(ShopStateMachine machine) : ShopState(machine)
{
    /// <summary>
    /// Lets the cleanup run once, even if one of its steps leads back here. It needs no reset, as
    /// ShopMgr.Init makes a new machine with new states for the next shop.
    /// </summary>
    bool isEnding;

    // Stopping leaves this state, where all is cleaned up.
    public override void Enter(params object[] args) => Stop();

    public override void Exit()
    {
        if (isEnding)
            return;
        isEnding = true;
        // What fails must not keep the rest, or the page would stay.
        Try(ShopViewMgr.Instance.Clear);
        Try(ShopResMgr.Instance.Clear);
        // Ends the requests under way and forgets what was asked, so the next shop can ask for the
        // same menus again.
        Try(NetManager.Instance.ItemShopNet.EndQuestions);
        Try(Data.Clear);
        // Ends the listeners of ShopUIFuncCenter and the updates. A preview still queued for the
        // next frame finds its Lifetime ended and does nothing.
        Try(ShopMgr.Instance.Clear);
        Try(() => UIManager.Instance.CloseUI(UIType.ShopPreviewPanel));
    }

    static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            YLog.Error(e, "the shop ends");
        }
    }
}
