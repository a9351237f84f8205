/*
 * Drives a person with a status, or a couple, and keeps the old view standing while a changed item
 * loads its new one. UpdateSquareItemBase takes the old view out of the display without ending it,
 * and LetGoWhoStoodThere ends it later. From OnInit until Dispose the agent also answers a service
 * callback, which waits for loading and for the greeting during birth.
 */
using System.Collections;
using static SquareItemStateType;

/// <summary>Somebody with a status, alone or with a partner.</summary>
public class SquareStatePostAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new SquareStatePostAgentContext())
{
    const string BirthAction = "BirthAnimatorAction";

    /// <summary>Stands there until the next one can be seen.</summary>
    SquareStatePostView before;

    public override ISquareView View => Displays.SquareStatePostDisplay.TryGetSquareStatePostView(UniqueId, out var view) ? view : null;

    public override void OnInit()
    {
        // Registered before the first state is entered, so a call that comes during loading
        // already finds its handler.
        AddBirthAnimatorAction();
        StateMachine.Enter(Init);
    }

    public override void OnShow() => StateMachine.Enter(StatePostBirth);

    public override void Dispose()
    {
        base.Dispose();
        Displays.SquareStatePostDisplay.RemoveSquareStatePostView(UniqueId);
        // The display no longer knows this view, so removing by id doesn't reach it and it has to
        // be ended here.
        LetGoWhoStoodThere();
        RemoveBirthAnimatorAction();
    }

    public override void UpdateSquareItemBase(ISquareItemBase item)
    {
        SquareItemBase = item;
        var shown = Displays.SquareStatePostDisplay.TakeSquareStatePostView(UniqueId);
        // The first view taken stays until it is let go. If the item changes from A to B and then
        // to C before that, A remains standing and the view of B, if there is one, is disposed.
        if (before == null)
            before = shown;
        else
            shown?.Dispose();
        StateMachine.Enter(Init);
    }

    internal void LetGoWhoStoodThere()
    {
        before?.Dispose();
        before = null;
    }

    public void Poke()
    {
        if (View is SquareStatePostView && State is not (Init or StatePostLoading or StatePostBirth))
            StateMachine.EnterOrTrigger(StatePostPoke);
    }

    public void RefreshActionAnim()
    {
        // Enters or triggers the state it is already in, so that the action is taken up again;
        // other states are left alone.
        if (View is SquareStatePostView && State is StatePostCustom or StatePostCouple)
            StateMachine.EnterOrTrigger(State);
    }

    public void SetIsShowPlayerNameBubble(bool isShow)
    {
        if (View is SquareCoupleView couple)
            couple.SetNameBubbleActive(isShow);
    }

    public void AddBirthAnimatorAction() => MapSquareService.Instance.AddServicesCallBack(BirthAction, OnReceiveIntimateHomePageService);
    public void RemoveBirthAnimatorAction() => MapSquareService.Instance.RemoveServicesCallBack(BirthAction, OnReceiveIntimateHomePageService);

    /// <summary>The phone app learns that somebody stands there when this ends, in time to see them wave.</summary>
    public IEnumerator OnReceiveIntimateHomePageService(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // Checked once a frame. After Dispose the machine is null, both tests fail and the wait
        // ends instead of hanging.
        while (StateMachine?.CurrentStateType is StatePostLoading || StateMachine?.CurrentState is SquareStatePostBirthState { IsGreeting: false })
            yield return null;
    }
}
