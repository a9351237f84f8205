/// <summary>What an item of the square is doing. Each kind knows <see cref="Unknown"/>, <see cref="Init"/> and its own.</summary>
public enum SquareItemStateType
{
    Unknown, Init, Destroy,
    ShowOffLoading, ShowOffStay, ShowOffWalking, ShowOffPoke, ShowOffBirth, ShowOffHide, ShowOffPlaying, ShowOffCustom, ShowOffFadeIn,
    UserLoading, UserBirth, UserStay, UserWalking, UserPoke, UserHide, UserCustom, UserFadeIn,
    FloatingLoading, FloatingBirth, FloatingHide, FloatingFadeIn, FloatingWaitInput,
    EmptyItemLoading, EmptyItemBirth,
    PlimmoLoading, PlimmoBirth, PlimmoHide, PlimmoFadeIn, PlimmoWaitInput,
    StatePostLoading, StatePostBirth, StatePostPoke, StatePostPlay, StatePostCustom, StatePostCouple,
}
