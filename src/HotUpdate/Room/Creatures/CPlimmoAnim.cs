using KivoroFramework.RoomECS;

/// <summary>What moves a creature's body, inside the house and on its walls.</summary>
public class CPlimmoAnim(string uid) : RoomBaseComponent(uid)
{
    public BeanAnimationController beanAnimationController;

    /// <summary>It has climbed out of its hollow.</summary>
    public bool isAtEnd;
    public Transform transStart, transEnd;
    public BeanManager.AniState aniState = BeanManager.AniState.Idle;

    public override void InitParam() => CurComState = COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    public override void Destroy()
    {
        if (beanAnimationController != null)
            beanAnimationController.SetMoveEvent(null, null);
        beanAnimationController = null;
    }
}
