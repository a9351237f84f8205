/*
 * Drives a person who acts out a post, from reading the post's action to choosing what follows
 * each state. OnInit fills the context before it enters Init, because the choice of the next state
 * depends on the animation kept there. A request to play that comes too early is remembered and
 * carried out by a later OnUpdate. Whether the person walks depends on CanMove, on the post and on
 * a free place beside them.
 */
using System;
using static SquareItemStateType;

/// <summary>Somebody who acts out their post.</summary>
public class SquareShowOffAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new SquareShowOffAgentContext())
{
    public bool CanMove = true;
    /// <summary>
    /// Null when nothing waits; otherwise the audio choice of the waiting request, so false still
    /// means that it will play, only without sound.
    /// </summary>
    bool? playsLater;

    public override ISquareView View => Displays.SquareShowOffDisplay.TryGetSquareShowOffView(UniqueId, out var view) ? view : null;

    public override void OnInit()
    {
        ReadPost();
        StateMachine.Enter(Init);
    }

    void ReadPost()
    {
        if (SquareItemBase is not SquareShowOffInfo post || AgentContext is not SquareShowOffAgentContext context)
            return;
        try
        {
            // Without action data this is null, and PredictNextState then answers ShowOffCustom. A
            // failure to build it is logged and the agent still enters Init.
            context.StatusAnim = post.ActionData is { } action ? new(action, post.ShowData) : null;
        }
        catch (Exception problem)
        {
            YLog.Error(problem, "This post can't be read: " + UniqueId);
        }
    }

    public override void OnShow() => StateMachine.Enter(ShowOffBirth);
    public override void OnHide(float direction) => HideUnless(ShowOffLoading, ShowOffHide, direction);

    public override void CloakSelf(bool enable)
    {
        // Somebody who was playing when they faded doesn't go back to ShowOffPlaying, but on to
        // whatever would follow it.
        if (!enable && State == ShowOffFadeIn && StateMachine.PrevStateType == ShowOffPlaying)
            StateMachine.Enter(PredictNextState());
        else
            Cloak(enable, ShowOffFadeIn, Unknown, ShowOffStay, ShowOffWalking, ShowOffPoke, ShowOffPlaying, ShowOffCustom);
    }

    public override void Dispose()
    {
        base.Dispose();
        Displays.SquareShowOffDisplay.RemoveSquareShowOffView(UniqueId);
    }

    public override void UpdateSquareItemBase(ISquareItemBase item)
    {
        SquareItemBase = item;
        Displays.SquareShowOffDisplay.RemoveSquareShowOffView(UniqueId);
        StateMachine.Enter(Init);
    }

    /// <summary>As soon as they are there.</summary>
    public void PlayShowOffOnce(bool isPlayAudio)
    {
        if (State is Init or ShowOffLoading)
            playsLater = isPlayAudio;
        else
            StateMachine.EnterOrTrigger(ShowOffPlaying, isPlayAudio);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        // The base update may have changed the state or ended the agent, so both are looked at
        // afresh. The null test must come before State, which reads the machine. Birth is waited
        // for as well.
        if (playsLater is not { } isPlayAudio || StateMachine == null || State is Init or ShowOffLoading or ShowOffBirth)
            return;
        // Cleared before playing, or the request would be repeated on every update.
        playsLater = null;
        PlayShowOffOnce(isPlayAudio);
    }

    public void StopShowOffVoice()
    {
        // A request still waiting is dropped too, else the voice would start after it was stopped.
        playsLater = null;
        if (View is SquareShowOffView view && view.GetAvatar() is { } avatar)
            ShowOffPlayHelper.StopShowOffAudio(avatar);
    }

    public void Poke()
    {
        if (View is SquareShowOffView { PokeEnable: true } && State is not (Init or ShowOffLoading or ShowOffBirth or ShowOffHide or ShowOffFadeIn))
            StateMachine.EnterOrTrigger(ShowOffPoke);
    }

    /// <summary>What follows when something has ended.</summary>
    public SquareItemStateType PredictNextState() =>
        !CanMove || AgentContext is not SquareShowOffAgentContext { StatusAnim: { } post } || !post.GetShowOffMoveable() ? ShowOffCustom
        : TryStep(CanMove) ? ShowOffWalking : ShowOffStay;
}
