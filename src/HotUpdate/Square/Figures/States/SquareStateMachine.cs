/*
 * Holds the states of one square item and switches between them. The constructor makes one shared
 * context from the square, the machine and the owner, and hands it to each state, so a state can
 * read its item and send the machine on by itself. Callers use Enter for a plain change and
 * EnterOrTrigger where the wanted state may be the current one, as when a stay follows a stay.
 */
using static SquareItemStateType;

/// <summary>
/// One object per machine, filled before the first state is made. The states hold the same
/// reference, so a field changed here changes for them together.
/// </summary>
public class SquareStateSharedContext
{
    public SquareMdu SquareMdu;
    public SquareStateMachine StateMachine;
    public SquareBaseAgent Owner;
}

/// <summary>One item's states. It has those of every kind; an agent enters only its own.</summary>
public class SquareStateMachine : StateMachine<SquareItemStateType>
{
    /// <summary>
    /// Each value of SquareItemStateType gets one state object, kept for later entries. Fields of a
    /// state therefore survive Exit and must be reset by the state itself. A new enum value has to
    /// be added here as well.
    /// </summary>
    public SquareStateMachine(SquareBaseAgent owner, SquareMdu squareMdu) : base(Unknown)
    {
        var shared = new SquareStateSharedContext { SquareMdu = squareMdu, StateMachine = this, Owner = owner };
        AddState(Unknown, new SquareShowOffUnknownState(shared));
        AddState(Init, new SquareItemInitState(shared));
        AddState(SquareItemStateType.Destroy, new SquareShowOffDestroyState(shared));

        AddState(ShowOffLoading, new SquareShowOffLoadingState(shared));
        AddState(ShowOffStay, new SquareShowOffStayState(shared));
        AddState(ShowOffWalking, new SquareShowOffWalkingState(shared));
        AddState(ShowOffPoke, new SquareShowOffPokeState(shared));
        AddState(ShowOffBirth, new SquareShowOffBirthState(shared));
        AddState(ShowOffHide, new SquareShowOffHideState(shared));
        AddState(ShowOffPlaying, new SquareShowOffPlayingState(shared));
        AddState(ShowOffCustom, new SquareShowOffCustomState(shared));
        AddState(ShowOffFadeIn, new SquareShowOffFadeInState(shared));

        AddState(UserLoading, new SquareUserLoadingState(shared));
        AddState(UserBirth, new SquareUserBirthState(shared));
        AddState(UserStay, new SquareUserStayState(shared));
        AddState(UserWalking, new SquareUserWalkingState(shared));
        AddState(UserPoke, new SquareUserPokeState(shared));
        AddState(UserHide, new SquareUserHideState(shared));
        AddState(UserCustom, new SquareUserCustomState(shared));
        AddState(UserFadeIn, new SquareUserFadeInState(shared));

        AddState(FloatingLoading, new SquareFloatingLoadingState(shared));
        AddState(FloatingBirth, new SquareFloatingBirthState(shared));
        AddState(FloatingHide, new SquareFloatingHideState(shared));
        AddState(FloatingFadeIn, new SquareFloatingFadeInState(shared));
        AddState(FloatingWaitInput, new SquareFloatingWaitInputState(shared));

        AddState(EmptyItemLoading, new SquareEmptyItemLoadingState(shared));
        AddState(EmptyItemBirth, new SquareEmptyItemBirthState(shared));

        AddState(PlimmoLoading, new SquarePlimmoLoadingState(shared));
        AddState(PlimmoBirth, new SquarePlimmoBirthState(shared));
        AddState(PlimmoHide, new SquarePlimmoHideState(shared));
        AddState(PlimmoFadeIn, new SquarePlimmoFadeInState(shared));
        AddState(PlimmoWaitInput, new SquarePlimmoWaitInputState(shared));

        AddState(StatePostLoading, new SquareStatePostLoadingState(shared));
        AddState(StatePostBirth, new SquareStatePostBirthState(shared));
        AddState(StatePostPoke, new SquareStatePostPokeState(shared));
        AddState(StatePostPlay, new SquareStatePostPlayState(shared));
        AddState(StatePostCustom, new SquareStatePostCustomState(shared));
        AddState(StatePostCouple, new SquareStatePostCoupleState(shared));
    }

    /// <summary>A state that is current already begins anew, without the arguments.</summary>
    public void EnterOrTrigger(SquareItemStateType state, params object[] args)
    {
        // In ShowOffStay, a call for ShowOffStay runs TriggerAgain, and a call for ShowOffWalking
        // runs Enter with the arguments. The cast below requires that a state which can be
        // triggered again derives from SquareItemStateBase.
        if (state != CurrentStateType)
            Enter(state, args);
        else
            ((SquareItemStateBase)CurrentState).TriggerAgain();
    }
}
